#pragma once
#include "backend/api/BaseResponse.h"
#include "backend/sync/SyncTask.h"
#include "data/records/Boards.h"
#include "data/records/PlayerFeatures.h"
#include "data/records/PlayerProgress.h"

// Tells the backend what changed on this device, sooner or later: each call queues a row, in the transaction of the
// change. The table in TaskCreator.cpp says where it goes.
//
//     TaskCreator::AddTaskUpdateWeapon({weapon});
namespace TaskCreator {

template <class... Changed> // the rows as they are now; every one is sent
using Change = QueuedTask<TaskConstant::TYPE_INCREMENT, Changed...>;
template <class... Key> // what is there when it is sent
using State = QueuedTask<TaskConstant::TYPE_OVERRIDE, Key...>;

void UpdateReward(const BaseRewardData& reward); // all that a grant changed

// What is queued while one lives is nobody's play: a new day, stamina, the jobs and tickets of a new period.
class TimePasses {
public:
    TimePasses() : m_Before(std::exchange(s_IsOn, true)) {}
    ~TimePasses() { s_IsOn = m_Before; }
    TimePasses(const TimePasses&) = delete;
    static bool IsOn() { return s_IsOn; }

private:
    inline static bool s_IsOn = false; // never reset: each one that ends does it
    bool m_Before;
};

// Account and save row
extern const State<> AddTaskCreatePlayer;
extern const State<Map<Text, Text>> AddTaskUpdatePlayerData; // fields by name
extern const State<> AddTaskUpdateGameData;

// Owned things
extern const Change<Rows<DBPlayerWeapon>> AddTaskUpdateWeapon;
extern const Change<Rows<DBPlayerGear>> AddTaskUpdateGear;
extern const Change<Rows<DBPlayerChest>> AddTaskUpdateChest;
extern const State<Text> AddTaskUpdateHeroId;          // by uid
extern const State<Text> AddTaskUpdateHeroEquipmentID; // by the hero's uid
extern const State<Text> AddTaskUpdateHeroShardID;     // by hero_ref_id
extern const Change<Row<DBPlayerRoom>> AddTaskUpdateRoom;
extern const Change<Row<DBPlayerStamina>> AddTaskUpdateStamina;
extern const Change<Row<DBPlayerOffer>> AddTaskAddOfferItem;
extern const Change<Row<DBPlayerComposeMaterial>> AddUpdateCraftMaterial;
extern const Change<Row<DBPlayerComposeGear>> AddUpdateCraftGear;
void AddDecomposeItems(const List<Text>& listGears, const List<Text>& listWeapons); // uids

// Campaign and modes
extern const Change<Row<DBPlayerMission>> AddTaskUpdateMission;
extern const Change<Row<DBPlayerAct>> AddUpdateAct;
extern const Change<Row<DBPlayerSurvivalMission>> AddUpdateSurvivalMission;
extern const Change<Row<DBPlayerSurvival>> AddUpdateSurvivalData;
extern const Change<Row<DBPlayerStrikeMission>> AddUpdateStrikeMission;
extern const Change<Row<DBPlayerStrike>> AddUpdateStrikeData;
extern const Change<Row<DBPlayerChallengeMission>> AddUpdateChallengeMission;
extern const Change<Row<DBPlayerChallengeReward>> AddUpdateChallengeReward;
extern const State<> AddUpdatePlayerArena;
extern const Change<DBEnemyTrophy> AddUpdateEnemyTrophy;

// Features that come back each period
extern const Change<Rows<DBPlayerDailyMissionTask>> AddRecordDailyMisisonTask;
extern const Change<Rows<DBPlayerDailyMission>> AddUpdateDailyMission;
extern const Change<Row<DBPlayerAssignment>> AddUpdatePlayerAssignment;
extern const Change<Row<DBPlayerAssignmentData>> AddUpdatePlayerAssignmentData;
extern const Change<Rows<DBPlayerEventTask>> AddEventUpdateTask;
extern const Change<Row<DBPlayerGiftCode>> AddUpdatePlayerGiftCode;
extern const State<Text> AddUpdatePlayerDailyGift; // by type
extern const Change<Rows<DBPlayerBPTask>> AddBPUpdateTask;
extern const Change<Row<DBPlayerBPReward>> AddBPUpdateReward;
}
