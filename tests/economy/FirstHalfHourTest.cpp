#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Missions.h"
#include "economy/Economy.h"
#include "economy/kit/OfflineMgr.h"

class FirstHalfHour : public testing::Test {
protected:
    OpenDatabase m_Database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
};

// What a new player of the starter content does first must pay for itself.
TEST_F(FirstHalfHour, TwoMissionsPayForASecondHeroAndEveryKindOfUpgrade) {
    OfflineMgr::InitData();
    const auto mustWork = [](const char* what) {
        return [what](bool ok, int errorCode, const auto*) { EXPECT_TRUE(ok) << what << ": " << errorCode; };
    };
    for (int number : {1, 2}) {
        const int mission = DBHelper::GetMissionConfigByActAndNum(1, number)->missionId;
        APIHelper::StartMission(mission, "normal", mustWork("start"));
        APIHelper::CompleteMission(mission, "normal", true, true, false, mustWork("victory"));
        World::Get().Run(3);
    }
    EXPECT_EQ(DBHelper::GetListPlayerHeros().size(), 1u);
    APIHelper::ClaimActRewards(1, "normal", 1, mustWork("reward of the act"));
    EXPECT_EQ(DBHelper::GetListPlayerHeros().size(), 2u);

    DBHelper::ForgetEverything();
    const auto hank = DBHelper::GetDBPlayerHeroByNamecode("Hank");
    const auto weapons = DBHelper::GetPlayerWeapons();
    ASSERT_TRUE(hank && !weapons.empty());
    APIHelper::EquipWeapon(hank->uid, weapons[0]->uid, mustWork("equip"));
    const int power = hank->power;
    APIHelper::UpgradeItem(0, weapons[0]->uid, {.gold_price = 100, .material = 10}, mustWork("a better weapon"));
    APIHelper::LevelUpHero(hank->uid, static_cast<int>(HeroClass::Assault), mustWork("a better hero"));
    const auto skills = DBHelper::GetHeroFromPlayerHero(hank)->m_ListSkill;
    const auto skill = std::ranges::find_if(skills, [](const auto& s) { return !s->IsPassive(); });
    ASSERT_NE(skill, skills.end());
    APIHelper::UpgradeSkill(**skill, {.skill_point_cost = DBHelper::GetHeroSkillRequire((*skill)->m_Level)},
                            mustWork("a better skill"));
    EXPECT_GT(hank->power, power);
    EXPECT_GE(DBHelper::GetGameData()->gold, 0);
}

TEST_F(FirstHalfHour, FreeChestsKeepComingAfterIt) {
    OfflineMgr::InitData();
    for (int week = 1; week <= 8; week++) {
        Time::SetWallClock(Time::UtcNow().AddHours(7 * 24));
        for (const char* type : {"wood", "iron", "gold"})
            APIHelper::OpenFreeChest(type, [&](bool, int errorCode, const auto*) {
                EXPECT_EQ(errorCode, 0) << type << " in week " << week;
            });
    }
}
