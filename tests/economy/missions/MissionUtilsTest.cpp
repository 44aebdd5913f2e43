/*
 * Checks the rules that decide which mission is open, which one is offered next and what a win
 * pays. The campaign fixture writes its own acts and missions, tests add progress rows for a
 * difficulty, and the functions under test work out their answer from those rows. The reward tests
 * also make sure that adding things up doesn't alter the inputs, since configuration rows and
 * earlier results are used again afterwards.
 */
#include "backend/api/BaseResponse.h"
#include "data/Content.h"
#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "economy/missions/MissionUtils.h"

namespace {

using MissionUtils::MissionPlace;
constexpr MissionDifficulty kNormal = MissionDifficulty::Normal, kHard = MissionDifficulty::Hard;

// Two acts of six missions; hard opens with the end of the first act, the last mission of all with a hard one.
class Campaign : public Content {
protected:
    Campaign() {
        for (int act = 1; act <= 2; act++) {
            DBActConfig config;
            config.actId = act;
            config.status = 1;
            Add(config);
            for (int number = 1; number <= 6; number++) {
                DBMissionConfig mission;
                mission.act_ref_id = act;
                mission.number = number;
                mission.missionId = IdOf({act, number});
                // Hard missions open once mission 6 is done on normal.
                mission.hard_mode_require = 6;
                // Mission 12 on normal also needs hard mission 3, which is the only place where
                // normal depends on hard.
                if (mission.missionId == 12) mission.normal_require = 3;
                Add(mission);
            }
        }
    }
    // Missions are numbered through from 1 with six to an act, so {2, 1} is 7.
    static int IdOf(MissionPlace place) { return (place.act - 1) * 6 + place.number; }
    // Adds rows without removing any, so a test that goes through several states has to clear the
    // progress first. A last of 0 adds nothing.
    void Complete(int first, int last, MissionDifficulty difficulty) {
        for (int id = first; id <= last; id++) {
            DBPlayerMission progress;
            // Both difficulties share one table, so hard rows get their own range of ids: mission
            // 3 is row 3 on normal and row 103 on hard.
            progress.id = id + (difficulty == kHard ? 100 : 0);
            progress.playerId = DBHelper::GetPlayerId();
            progress.mission_ref_id = id;
            progress.difficulty = NameOf(difficulty);
            progress.is_complete = true;
            DBHelper::AddNewItem(std::make_shared<DBPlayerMission>(progress));
        }
    }
    static DBMissionConfig Mission(int id) { return *DBHelper::GetMissionConfigById(id); }
};

TEST_F(Campaign, OpensInOrderAndNamesWhatIsMissing) {
    // The place in first is the condition that was looked at, and it is filled in even when that
    // condition is met: mission 7 names {1, 6} both before and after mission 6 is done. A mission
    // without a condition gives an empty place. Mission 12 after eleven normal ones names hard {1,
    // 3}, because its normal predecessor is already done.
    const struct {
        int normal, hard; // missions done so far
        int mission;
        MissionDifficulty difficulty;
        bool isUnlocked;
        MissionPlace first;
        MissionDifficulty firstDifficulty;
    } cases[] = {
        {0, 0, 1, kNormal, true, {}, kNormal},      {0, 0, 2, kNormal, false, {1, 1}, kNormal},
        {5, 0, 7, kNormal, false, {1, 6}, kNormal}, {6, 0, 7, kNormal, true, {1, 6}, kNormal},
        {11, 0, 12, kNormal, false, {1, 3}, kHard}, {11, 3, 12, kNormal, true, {1, 3}, kHard},
        {5, 0, 1, kHard, false, {1, 6}, kNormal},   {6, 0, 1, kHard, true, {}, kNormal},
        {6, 0, 2, kHard, false, {1, 1}, kHard},     {6, 1, 2, kHard, true, {1, 1}, kHard},
    };
    for (const auto& c : cases) {
        DBHelper::ReplaceItems<DBPlayerMission>({});
        Complete(1, c.normal, kNormal);
        Complete(1, c.hard, kHard);
        const auto unlock = MissionUtils::CheckMissionUnlocked(Mission(c.mission), c.difficulty);
        const std::string name = std::to_string(c.normal) + " done, mission " + std::to_string(c.mission);
        EXPECT_EQ(unlock.isUnlocked, c.isUnlocked) << name;
        EXPECT_EQ(unlock.first, c.first) << name;
        EXPECT_EQ(unlock.difficulty, c.firstDifficulty) << name;
    }
}

TEST_F(Campaign, OffersTheNextMission) {
    // When the next normal mission waits for a hard one, that hard one is offered: after eleven
    // normal missions and no hard one the answer is hard {1, 3}, not hard {1, 1}. Once all twelve
    // are done on normal, a question for normal turns to hard.
    const struct {
        int normal, hard;
        MissionDifficulty asked;
        MissionPlace next;
        MissionDifficulty difficulty;
    } cases[] = {{0, 0, kNormal, {1, 1}, kNormal}, {4, 0, kNormal, {1, 5}, kNormal}, {6, 0, kNormal, {2, 1}, kNormal},
                 {11, 0, kNormal, {1, 3}, kHard},  {12, 3, kNormal, {1, 1}, kHard},  {12, 3, kHard, {1, 4}, kHard},
                 {12, 12, kHard, {2, 1}, kHard}};
    for (const auto& c : cases) {
        DBHelper::ReplaceItems<DBPlayerMission>({});
        Complete(1, c.normal, kNormal);
        Complete(1, c.hard, kHard);
        const auto next = MissionUtils::GetLastMissionCanPlay(c.asked);
        EXPECT_EQ(next.place, c.next) << c.normal << " and " << c.hard;
        EXPECT_EQ(next.difficulty, c.difficulty) << c.normal << " and " << c.hard;
    }
}

class Rewards : public Campaign {
protected:
    Rewards() {
        Configure("mission_default_gold", "40");
        for (int quest = 1; quest <= 3; quest++) {
            DBMissionReward reward;
            reward.mission_ref_id = 1;
            reward.rewardId = quest;
            // Normal and hard pay different amounts, so a mix-up of the two would show in the gold
            // total.
            reward.reward_normal =
                OfferData{.gold = quest, .trophy = 9, .shards = {{.id_shard = 12, .num_shard = quest}}};
            reward.reward_hard = OfferData{.gold = 100 * quest};
            Add(reward);
        }
    }
    static DBPlayerMission Has(bool quest1, bool quest2, bool quest3) {
        DBPlayerMission progress;
        progress.complete_mission1 = quest1;
        progress.complete_mission2 = quest2;
        progress.complete_mission3 = quest3;
        return progress;
    }
};

TEST_F(Rewards, PayForNewStarsElseTheUsualGoldAndTheCoins) {
    // A quest pays while its flag in the progress is still false, and coins lose their fraction.
    // With only quest 2 done on hard that is 100 + 300 + 7 = 407. With all done it is the usual 40
    // + 7 = 47, and a first full win on normal gives 1 + 2 + 3 = 6.
    const struct {
        DBPlayerMission progress;
        MissionDifficulty difficulty;
        float coins;
        int gold;
    } cases[] = {{Has(false, true, false), kHard, 7.9f, 407},
                 {Has(true, true, true), kHard, 7.9f, 47},
                 {Has(false, false, false), kNormal, 0, 6}};
    for (const auto& c : cases)
        EXPECT_EQ(MissionUtils::CalculateReward(Mission(1), c.progress, c.difficulty, c.coins).gold, c.gold);
    // A mission without reward rows pays nothing at all, not even the 50 coins.
    EXPECT_EQ(MissionUtils::CalculateReward(Mission(2), Has(false, false, false), kNormal, 50).gold, 0) << "no quests";
}

TEST_F(Rewards, MergeShardsAndLeaveTheConfigurationAsItIs) {
    // The second round shows whether the first one wrote into the stored rewards. Shards of one
    // hero are merged into a single entry of 1 + 2 + 3 = 6, which would grow if the sum were kept
    // in a configuration row.
    for (int round = 0; round < 2; round++) {
        const OfferData reward = MissionUtils::CalculateReward(Mission(1), Has(false, false, false), kNormal, 0);
        ASSERT_EQ(reward.shards.Count(), 1);
        EXPECT_EQ(reward.shards[0].num_shard, 6) << "round " << round;
        // The rows hold 9 trophies each, but the result doesn't pass them on.
        EXPECT_EQ(reward.trophy, 0);
    }
}

TEST(CombinedRewards, LeaveBothPartsAsTheyAre) {
    const auto owned = std::make_shared<DBHeroShard>();
    owned->hero_ref_id = 12;
    owned->count = 5;
    BaseRewardData run, bonus;
    run.gold = bonus.gold = 10;
    // The run holds the very row that the test keeps, while the bonus gets a copy, so a merge that
    // wrote through the pointer would change owned.
    run.shards.Add(owned);
    // What was gained is counted apart from the row, under the hero's id as text.
    run.shard_inc["12"] = 2;
    bonus.shards.Add(std::make_shared<DBHeroShard>(*owned));
    bonus.shard_inc["12"] = 3;
    const BaseRewardData all = MissionUtils::CombineReward(run, bonus);
    EXPECT_EQ(all.gold, 20);
    EXPECT_EQ(all.shards.Count(), 1);
    EXPECT_EQ(owned->count, 5);
    EXPECT_EQ(run.shard_inc["12"], 2);
    const ChestResultData shown = MissionUtils::GetRewards(all);
    // The gains 2 and 3 make the 5 that is shown.
    EXPECT_EQ(shown.listShards[0]->count, 5) << "what was gained";

    OfferData extra;
    extra.shards.Add({.id_shard = 12, .num_shard = 2});
    EXPECT_EQ(MissionUtils::CombineReward(shown, extra).shards[0].num_shard, 7);
    EXPECT_EQ(extra.shards[0].num_shard, 2);
    // Adding a result to itself is the hardest case for shared entries: if the sum reused an entry
    // of the input, shown would turn to 10 as well.
    const ChestResultData twice = MissionUtils::CombineReward(shown, shown);
    EXPECT_EQ(twice.gold, 40);
    EXPECT_EQ(twice.listShards[0]->count, 10);
    EXPECT_EQ(shown.listShards[0]->count, 5);
}

TEST(CombinedRewards, ShowAllThatTheRunAndItsBonusGave) {
    BaseRewardData run, bonus;
    run.skill_point = 4;
    bonus.shop_token = 2;
    // Each value is set in only one of the two parts, so a field that the merge skips would be
    // lost. The run's own list of heroes has to stay empty.
    bonus.unlock_heros.Add(std::make_shared<DBPlayerHero>());
    const BaseRewardData all = MissionUtils::CombineReward(run, bonus);
    EXPECT_EQ(all.skill_point, 4);
    EXPECT_EQ(all.shop_token, 2);
    EXPECT_EQ(all.unlock_heros.Count(), 1);
    EXPECT_TRUE(run.unlock_heros.empty());
}

TEST_F(Campaign, OnlyCountedStaminaRunsOut) {
    const struct {
        DBStamina stamina;
        int required;
        bool isEnough;
    } cases[] = {{{.type = 1, .value = 4}, 5, false}, {{.type = 1, .value = 5}, 5, true}, {{.type = 2}, 5, true}};
    for (const auto& c : cases) {
        const auto player = std::make_shared<DBGameData>();
        player->id = 1;
        player->playerId = DBHelper::GetPlayerId();
        player->stamina = c.stamina;
        DBHelper::ReplaceGameData(player);
        EXPECT_EQ(MissionUtils::CheckStamina(c.required), c.isEnough) << c.stamina.value;
    }
}

TEST(Missions, FollowEachOtherAcrossActs) {
    EXPECT_EQ(MissionUtils::getMissionNext(1, 5), (MissionPlace{1, 6}));
    // After the sixth mission the number returns to 1 and the act goes up by one.
    EXPECT_EQ(MissionUtils::getMissionNext(1, 6), (MissionPlace{2, 1}));
}

TEST(ChestKinds, RankFromWoodToGoldAboveAllOthers) {
    // The rank counts up with the list, so silver, which has no rank of its own, gives 0 and gold
    // gives 3.
    for (int rank = 0; const char* kind : {"silver", "wood", "iron", "gold"})
        EXPECT_EQ(MissionUtils::GetChestValue(kind), rank++) << kind;
}

}
