#pragma once
#include "data/records/MissionConfig.h"
#include "data/records/Rewards.h"

// The rules of challenges: in each period there are three missions, one of each pack. Stars count within the period.
namespace ChallengeUtils {

Text GetCurrentChallengeTimeFrame(); // the period's name
bool ShouldReloadChallenge();        // the known missions are those of another period
Rows<DBChallengeMission> GetListMission(bool forceReload);
void SaveChallengeMissionsData();
bool HasReward(); // every three stars earn a chest, and one of them waits

struct StarReward {
    OfferData offer;
    bool hasReward = false;
};
StarReward BuildRewardFor(const DBChallengeMission& mission, int stars, int oldStars); // new stars pay
List<OfferData> GetListChallengeRewards(const Rows<DBChallengeMission>& missions);     // for every three stars together

}
