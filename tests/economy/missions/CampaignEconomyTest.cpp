/*
 * Walks through the configured missions in their order, wins each one and spends what it paid, so
 * that unlock rules, power and toughness are checked at the moment each mission is due. A separate
 * test wins everything on normal and then tries to unlock each configured hero.
 */
#include "economy/missions/CampaignEconomy.h"

namespace {

// Enemies' damage grows along the road as their health does, so the hero's health has to keep up with his damage.
TEST_F(CampaignEconomy, PaysForThePowerOfEveryMissionWithoutReplaying) {
    const auto toughness = [&] { return Hank()->m_HP / Hank()->GetDPS(); };
    const float atFirst = toughness();
    const auto play = [&](const DBMissionConfig& mission, MissionDifficulty difficulty, int power) {
        SCOPED_TRACE(mission.map);
        EXPECT_TRUE(MissionUtils::CheckMissionUnlocked(mission, difficulty).isUnlocked);
        EXPECT_GE(Hank()->m_TotalPower, power);
        // The ratio of health to damage may dip, but not below three quarters of its starting
        // value.
        EXPECT_GE(toughness(), 0.75f * atFirst);
        Win(mission, MissionUtils::GetDifficultString(difficulty));
        Spend();
    };
    for (const auto& mission : Missions()) {
        // Hard missions up to normal_require come first, because the normal mission stays locked
        // until they are done.
        for (int hard = 1; hard <= mission->normal_require; hard++) {
            const auto required = DBHelper::GetMissionConfigById(hard);
            play(*required, MissionDifficulty::Hard, required->power_hard);
        }
        if (mission->missionId > 1)
            EXPECT_LE(Hank()->m_TotalPower, 1.5 * mission->power) << mission->map << " asks for next to nothing";
        play(*mission, MissionDifficulty::Normal, mission->power);
    }
}

TEST_F(CampaignEconomy, UnlocksEveryHeroOnNormal) {
    for (const auto& mission : Missions()) Win(*mission, "normal");
    for (const auto& hero : DBHelper::GetListHeroConfigs()) {
        OfflineLogic::UnlockHero(hero->heroId);
        EXPECT_TRUE(DBHelper::GetDBPlayerHeroByNamecode(hero->hero_name_code))
            << "the rewards in assets/tables/campaign/ have too few shards of " << hero->hero_name_code;
    }
}

}
