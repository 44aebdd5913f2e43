/*
 * Holds all bosses to two rules by walking the enum and the enemy tables instead of a list of its
 * own. A boss whose prefab loads must have its EveryBoss suite in this test program, and an enemy
 * of class Boss must be named in one of Hank's English lines.
 */
#include <gmock/gmock.h>

#include "data/StarterTables.h"
#include "data/records/CombatConfig.h"
#include "data/records/MissionConfig.h"
#include "enemies/Arena.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "framework/assets/TemplateLoaders.h"

TEST_F(Arena, EveryBossThatHasATemplateHasJoinedTheTestsOfAll) {
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    std::set<std::string> suites;
    for (int i = 0; i < all.total_test_suite_count(); i++) suites.insert(all.GetTestSuite(i)->name());
    // The walk stops at the first value without a name, so a gap in the enum would leave the
    // bosses after it unchecked.
    for (int i = 1; !EnumName(static_cast<BossClass>(i)).empty(); i++) {
        const auto boss = static_cast<BossClass>(i);
        if (GameUtils::LoadPrefabBoss(boss))
            EXPECT_THAT(suites, testing::Contains(std::string(EnumName(boss)) + "/EveryBoss"))
                << "JOIN_EVERY_BOSS is missing in its own test file, in tests/bosses/";
    }
}

TEST(BossNames, AreSaidByHank) {
    StarterTables tables;
    std::string lines;
    for (const auto& step : tables.All<DBTutorialAction>())
        if (step->character_name == "Hank") lines += *step->languages.Find("en") + "\n";
    for (const auto& enemy : tables.All<DBEnemyConfig>()) {
        // Only the last word is looked for; without a space, npos + 1 wraps to 0 and the whole
        // name is.
        const std::string name = enemy->name;
        if (enemy->enemy_class == "Boss")
            EXPECT_TRUE(lines.find(name.substr(name.rfind(' ') + 1)) != std::string::npos)
                << "Hank never speaks of " << name << ": a tutorial that meet_boss_" << ToLower(enemy->name_code)
                << "_ACT_MISSION_normal starts is missing in its act's file in assets/tables/campaign/";
    }
}
