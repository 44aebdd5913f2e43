#include "backend/account/ChallengeTop.h"

#include "backend/api/APIService.h"
#include "backend/api/Keeping.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "framework/objects/SimpleLog.h"
#include "framework/text/PlayerNames.h"

REFLECT(TopChallengeData, top, top_1, player_rewards, score_this_week, score_last_week)
REFLECT_DERIVED(GetTopChallengeResponse, BaseResponse, data)

static constexpr char API_GET_TOP_PACK[] = "/challenge/get_top_pack";

static void Store(int pack, const TopChallengeData& boards) {
    auto rows = Rows<DBTopChallenge>::Empty();
    for (const auto& list : {boards.top, boards.top_1})
        for (const auto& row : list) rows.Add(row)->username = PlayerNames::Shorten(row->username);
    Transaction all;
    DBWrites::SaveTopChallenge(pack, rows);
    for (const auto& reward : boards.player_rewards) DBHelper::AddNewItem(reward);
    all.Commit();
}

void APIHelper::GetTopChallenge(int pack, const ResponseCallback<GetTopChallengeResponse>& callback) {
    const Text token = GetPlayerToken();
    const auto keep = [pack, token](const GetTopChallengeResponse& answer) {
        if (token != GetPlayerToken()) return false; // its rewards and times are of a player who has left
        Store(pack, answer.data);
        return true;
    };
    APIService::getInstance()->SendBaseRequest<GetTopChallengeResponse>(
        APIService::Url(API_GET_TOP_PACK, {{"token", token}, {"pack", std::to_string(pack)}}),
        [tell = Keeping<GetTopChallengeResponse>(callback, keep)](bool ok, int errorCode,
                                                                  const GetTopChallengeResponse* answer) {
            SimpleLog::Log("GetTopChallenge result: ", ok, errorCode);
            tell(ok, errorCode, answer);
        });
}
