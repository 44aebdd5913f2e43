/*
 * Checks, on the built database file, which weapons bought chests can yield and that loading a
 * ship's skill leaves no player row behind.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Chests.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "data/models/SkillCodes.h"
#include "economy/chests/ChestRoll.h"
#include "economy/kit/OfflineMgr.h"

namespace {

class StarterRows : public testing::Test {
protected:
    StarterRows() {
        // The fixed seed makes the chest rolls repeatable.
        Random::Seed(1);
        OfflineMgr::InitData();
        DBHelper::GetAllPlayersHeroModels();
    }

    // As a member it is opened before the constructor's body, which already needs the data.
    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
};

TEST_F(StarterRows, ChestsHoldTheWeaponsWithBulletsOfTheirOwn) {
    constexpr int kGoldChest = 4;
    std::set<int> found;
    for (int heroClass = 0; heroClass < 5; heroClass++)
        for (int i = 0; i < 200; i++) {
            const auto chest = OfflineLogic::NewBoughtChest(*DBHelper::GetChestConfigById(kGoldChest));
            const auto opened = OfflineLogic::DoOpenChest(chest, {heroClass}, 1);
            if (opened->weapon) found.insert(opened->weapon->weapon_ref_id);
        }
    // 200 chests for each of five classes must turn up these five at least once; other weapons may
    // appear as well.
    EXPECT_THAT(found, testing::IsSupersetOf({16, 26, 36, 46, 56}));
}

TEST_F(StarterRows, TheJetsSkillsGetNoRowAmongThePlayers) {
    HeroSkill shield(HeroSkill::NameCode::IonShield_Ship, 10);
    shield.m_Class = HeroClass::Ship;
    shield.m_HeroNameCode = "VizaduzOvu";
    shield.GetLevelFromDB();
    EXPECT_FALSE(DBHelper::GetItemByKey<DBPlayerHeroSkill>("IonShield_Ship"));
}

}
