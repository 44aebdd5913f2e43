#include <gmock/gmock.h>

#include "enemies/Arena.h"
#include "engine/values/EnumName.h"
#include "framework/assets/TemplateLoaders.h"

TEST_F(Arena, EveryBossThatHasATemplateHasJoinedTheTestsOfAll) {
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    std::set<std::string> suites;
    for (int i = 0; i < all.total_test_suite_count(); i++) suites.insert(all.GetTestSuite(i)->name());
    for (int i = 1; !EnumName(static_cast<BossClass>(i)).empty(); i++) {
        const auto boss = static_cast<BossClass>(i);
        if (GameUtils::LoadPrefabBoss(boss))
            EXPECT_THAT(suites, testing::Contains(std::string(EnumName(boss)) + "/EveryBoss"));
    }
}
