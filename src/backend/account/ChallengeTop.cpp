#include "backend/account/ChallengeTop.h"

#include "backend/api/APIService.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "framework/objects/SimpleLog.h"

REFLECT(TopChallengeData, top, top_1, player_rewards, score_this_week, score_last_week)
REFLECT_DERIVED(GetTopChallengeResponse, BaseResponse, data)

static constexpr char API_GET_TOP_PACK[] = "/challenge/get_top_pack";

static void Store(int pack, const TopChallengeData& boards) {
    auto rows = Rows<DBTopChallenge>::Empty();
    for (const auto& list : {boards.top, boards.top_1})
        for (const auto& row : list) rows.Add(row);
    DBWrites::SaveTopChallenge(pack, rows);
    for (const auto& reward : boards.player_rewards) DBHelper::AddNewItem(reward);
}

void APIHelper::GetTopChallenge(int pack, const ResponseCallback<GetTopChallengeResponse>& callback) {
    APIService::getInstance()->SendBaseRequest<GetTopChallengeResponse>(
        APIService::Url(API_GET_TOP_PACK, {{"token", GetPlayerToken()}, {"pack", std::to_string(pack)}}),
        [pack, callback](bool ok, int errorCode, const GetTopChallengeResponse* response) {
            SimpleLog::Log("GetTopChallenge result: ", ok, errorCode);
            if (ok) Store(pack, response->data);
            if (callback) callback(ok, errorCode, response);
        });
}
