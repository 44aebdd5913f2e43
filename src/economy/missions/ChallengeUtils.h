#pragma once
#include "data/records/Boards.h"
#include "data/records/MissionConfig.h"
#include "data/records/Rewards.h"
#include "framework/rules/TimeFrames.h"

// The rules of challenges: in each period there are three missions, one of each pack. Stars count within the period.
namespace ChallengeUtils {

constexpr int kMostStars = 3; // of a mission; as many together earn a chest

TimeFrame GetPeriod();
Text GetCurrentChallengeTimeFrame(); // the period's name
bool ShouldReloadChallenge();        // the known missions are those of another period
Rows<DBChallengeMission> GetListMission(bool forceReload);
void SaveChallengeMissionsData();
Row<DBPlayerChallengeMission> GetProgress(int missionId); // the player's in this period
int StarsOf(const DBChallengeMission& mission);
int StarsOf(const Rows<DBChallengeMission>& missions);
bool CanPlayMission(const DBChallengeMission& mission, const Rows<DBChallengeMission>& list); // all before have a star
bool HasReward(); // every three stars earn a chest, and one of them waits

struct StarReward {
    OfferData offer;
    bool hasReward = false;
};
StarReward BuildRewardFor(const DBChallengeMission& mission, int stars, int oldStars); // new stars pay
List<OfferData> GetListChallengeRewards(const Rows<DBChallengeMission>& missions);     // for every three stars together

// ---- each mission has a board for every week, from Monday in UTC

// The player's own times by mission id; absent until the boards were loaded.
inline Map<Text, float>& score_this_week = Resettable(Map<Text, float>());
inline Map<Text, float>& score_last_week = Resettable(Map<Text, float>());

Text GetThisWeekBoard(const DBChallengeMission& mission);
Text GetLastWeekBoard(const DBChallengeMission& mission);
DateTime GetEndOfWeek();
void LoadChallengeTop(int pack);
float getMyscore(const Text& board, const DBChallengeMission& mission); // 0 for none
bool IsPlayerInTop(int playerId, const Rows<DBTopChallenge>& entries);

}
