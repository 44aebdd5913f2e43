/*
 * Runs the story campaign's starts, completions, act claims and revives against the local save.
 * Each operation opens a Transaction and turns down what it can't do before it changes a row. It
 * then edits the rows in place and passes its answer through Commit. Rewards go out through
 * GiveReward, for amounts that MissionUtils or the act's config supply; completions and claims
 * also add a sync task for their progress row.
 */
#include "backend/api/LateAnswer.h"
#include "backend/api/LocalOperation.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/state/GameDataManager.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/Price.h"
#include "economy/missions/MissionActions.h"
#include "economy/missions/MissionUtils.h"
#include "heroes/run/InGameManager.h"
#include "services/analytics/GameTracking.h"

namespace OfflineLogic {

// The cost follows the act index that GameDataManager holds, not the mission being started, so
// that index has to be set before StartMission is called.
static int StaminaOfStoryMission() {
    return MissionUtils::GetStoryStamina(GameDataManager::getInstance()->GetStoryModeActIndex());
}

StartMissionResponse StartMission(int missionId, const Text& difficulty) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    if (!DBHelper::GetMissionConfigById(missionId)) return Refusal{ErrorCode::MISSION_NOT_FOUND};
    // Progress is looked up by difficulty too, so normal and hard count their plays apart. A play
    // counts from its start, finished or not.
    const auto mission = DBHelper::GetDBPlayerMission(missionId, difficulty);
    mission->play_count++;
    GameTracking::SpendStamina(*save, StaminaOfStoryMission(), "campaign");
    DBHelper::SaveGameData(save);
    DBHelper::AddNewItem(mission);
    return all.Commit(Done<StartMissionResponse>({.game_data = save, .player_mission = mission}));
}

static CompleteMissionData CreateResultForReward(const OfferData& offer, const Row<DBGameData>& save) {
    CompleteMissionData result;
    result.ImportFrom(GiveReward(offer, save, "mission_complete"));
    result.raw_rewards = offer;
    return result;
}

static CompleteMissionResponse Complete(int missionId, const Text& difficulty, bool quest1, bool quest2, bool quest3) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto config = DBHelper::GetMissionConfigById(missionId);
    if (!config) return Refusal{ErrorCode::MISSION_NOT_FOUND};
    const auto mission = DBHelper::GetDBPlayerMission(missionId, difficulty);

    // A quest this run missed is marked as if it had paid already, so CalculateReward leaves it
    // out. With quest 1 done earlier and quests 1 and 2 met now, the copy reads true, false, true,
    // and only quest 2 pays.
    DBPlayerMission unrewarded = *mission; // a quest pays once, when it is met
    unrewarded.complete_mission1 |= !quest1;
    unrewarded.complete_mission2 |= !quest2;
    unrewarded.complete_mission3 |= !quest3;
    // This has to come before the flags are merged into the row below, and while InGameManager
    // still holds the coins of this run.
    const OfferData offer = MissionUtils::CalculateReward(*config, unrewarded, MissionUtils::GetDifficult(difficulty),
                                                          InGameManager::getInstance()->m_CoinCollected);
    mission->is_complete = true;
    mission->complete_mission1 |= quest1;
    mission->complete_mission2 |= quest2;
    mission->complete_mission3 |= quest3;

    auto result = CreateResultForReward(offer, save);
    result.player_mission = mission;
    DBHelper::AddNewItem(mission);
    TaskCreator::AddTaskUpdateMission(mission);
    // The sum counts the quests met in this run, including those that had paid before.
    DailyMissionUtils::RecordMissionComplete(config->act_ref_id, config->number, MissionUtils::GetDifficult(difficulty),
                                             quest1 + quest2 + quest3);
    return all.Commit(Done<CompleteMissionResponse>(result));
}

// The three flags tell what this run met, not what the player has altogether; Complete merges them
// with the stored ones.
void CompleteMission(int missionId, const Text& difficulty, bool complete_misison1, bool complete_misison2,
                     bool complete_misison3, const ResponseCallback<CompleteMissionResponse>& onFinish) {
    constexpr float kWait = 2; // the victory is celebrated meanwhile
    static constexpr LocalOperation<CompleteMissionResponse(int, const Text&, bool, bool, bool)> s_Complete{Complete};
    s_Complete(missionId, difficulty, complete_misison1, complete_misison2, complete_misison3,
               AnswerAfter<CompleteMissionResponse>(kWait, onFinish));
}

ClaimActRewardResponse ClaimActRewards(int actId, const Text& difficulty, int step) {
    constexpr int kSteps = 3;
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto config = DBHelper::GetFirstWhere<DBActConfig>([&](const auto& act) { return act.actId == actId; });
    if (!config) return Refusal{ErrorCode::ACT_NOT_FOUND};
    // A row with fewer than three claims is filled up with 0, meaning unclaimed, so that the loop
    // can index each step.
    const auto act = DBHelper::GetPlayerAct(actId, difficulty);
    while (act->claims.Count() < kSteps) act->claims.Add(0);

    OfferData offer;
    const auto& bundles = config->data ? config->data->rewards : List<OfferData>();
    // Pays the bundles up to step that are still unclaimed: with claims 1, 0, 0 and a step of 2,
    // only the second is added and the claims become 1, 1, 0. A negative step pays nothing,
    // because cmp_less compares it correctly with the unsigned index.
    const int claimable = std::min({step, kSteps, bundles.Count()});
    for (std::size_t i = 0; std::cmp_less(i, claimable); i++)
        if (std::exchange(act->claims[i], 1) < 1) offer.AddOffer(bundles[i]);

    ClaimActRewardData result;
    result.ImportFrom(GiveReward(offer, save, "act_reward"));
    result.player_act = act;
    DBHelper::AddNewItem(act);
    TaskCreator::AddUpdateAct(act);
    return all.Commit(Done<ClaimActRewardResponse>(result));
}

UsingReviveResponse UsingRevive(const Text& location) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    GameTracking::TakeUpTo(*save, "revive", save->revive, 1, location);
    KeepGameData(save);
    return all.Commit(Done<UsingReviveResponse>({.game_data = save}));
}

UsingReviveResponse UsingReviveRuby(int ruby, int revive_count) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const Price price = Price::Ruby(ruby);
    if (!price.CanPay()) return Refusal{ErrorCode::REVIVE_RUBY_NOT_ENOUGH};
    price.Pay("revive", {{"revive_count", std::to_string(revive_count)}});
    KeepGameData(save);
    return all.Commit(Done<UsingReviveResponse>({.game_data = save}));
}

}
