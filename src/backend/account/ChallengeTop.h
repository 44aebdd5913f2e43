#pragma once
#include "backend/api/BaseResponse.h"
#include "data/records/Boards.h"
#include "data/records/PlayerFeatures.h"

// The boards of a pack's missions. Any of the lists may be absent.
struct TopChallengeData {
    Rows<DBTopChallenge> top, top_1;
    Rows<DBPlayerRankReward> player_rewards;
    Map<Text, float> score_this_week, score_last_week; // the player's own, by mission id
};
using GetTopChallengeResponse = ResponseWith<TopChallengeData>;

namespace APIHelper {
// The answer's rows take the place of the pack's stored ones.
void GetTopChallenge(int pack, const ResponseCallback<GetTopChallengeResponse>& callback);
}
