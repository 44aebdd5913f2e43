#include <gmock/gmock.h>

#include "backend/APIHelper.h"
#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "economy/OfflineMgr.h"
#include "economy/RentedWeapon.h"
#include "engine/draw/Screen.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/CheckLayout.h"
#include "engine/ui/Finger.h"
#include "engine/values/Number.h"
#include "framework/SceneConfig.h"
#include "hero_screens/PopupEquipWeapon.h"
#include "hero_screens/PopupItemList.h"
#include "hero_screens/PopupReplaceItem.h"
#include "hero_screens/PopupSkillDetail.h"
#include "hero_screens/PopupSlotItem.h"
#include "hero_screens/SceneEquipment.h"
#include "support/TakePicture.h"

namespace {

class Preparation : public testing::Test {
protected:
    Preparation() {
        OfflineMgr::InitData();
        Preferences::SetInt("show_popup_help", 1); // seen before
    }
    static Rows<DBPlayerWeapon> Win(int number) {
        Rows<DBPlayerWeapon> weapons;
        const int mission = DBHelper::GetMissionConfigByActAndNum(1, number)->missionId;
        APIHelper::CompleteMission(
            mission, "normal", true, true, true,
            [&](bool, int, const CompleteMissionResponse* answer) { weapons = answer->data.weapons; });
        Run(3);
        return weapons;
    }
    static void Prepare(int number) {
        GameDataManager::getInstance()->SetCurMission(*DBHelper::GetMissionModelByActAndNum(1, number));
        SceneEquipment::SHOW_MISSION = true;
        SceneConfig::LoadScene(SceneConfig::SCENE_EQUIPMENT);
        Run(1);
    }
    static void Run(double seconds) { World::Get().Run(seconds); }
    static Text WornWeapon() { return DBHelper::LoadHeroEquipment(DBHelper::GetListPlayerHeros()[0]->uid)->weapon_uid; }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
};

TEST_F(Preparation, ANewWeaponIsOfferedOnceToWhomItHelps) {
    const auto weapons = Win(2);
    ASSERT_EQ(weapons.size(), 1u);
    int left = 0;
    EXPECT_TRUE(PopupEquipWeapon::CheckNewWeapon(weapons, [&] { left++; }));
    Run(0.5);
    const int power = DBHelper::GetListPlayerHeros()[0]->power;
    Finger::Click("EQUIP");
    Finger::Click("CONTINUE");
    EXPECT_EQ(left, 1);
    EXPECT_EQ(WornWeapon(), weapons[0]->uid);
    EXPECT_GT(DBHelper::GetListPlayerHeros()[0]->power, power);

    Rows<DBPlayerWeapon> none;
    EXPECT_FALSE(PopupEquipWeapon::CheckNewWeapon(none, [&] { left++; }));
    EXPECT_EQ(left, 2);
}

TEST_F(Preparation, AWeakHeroMayRentAWeaponForTheMission) {
    const auto own = Win(2);
    APIHelper::EquipWeapon(DBHelper::GetListPlayerHeros()[0]->uid, own[0]->uid);
    const auto save = DBHelper::GetGameData();
    save->ruby = 100;
    Prepare(6);
    Finger::Click("START");
    Run(0.5);
    ASSERT_TRUE(Finger::IsShown("rentRow"));
    Finger::Click("txtRentPrice");
    Run(0.5);
    EXPECT_EQ(save->ruby, 100 - 5 * save->level);
    Finger::Click("EQUIP");
    Run(0.5);
    Finger::Click("CONTINUE");
    Run(3);
    EXPECT_EQ(World::Get().SceneName(), "StoryMode");
    EXPECT_EQ(GameDataManager::getInstance()->m_CurHero->m_HeroEquipment->weapon_uid, WornWeapon());
    EXPECT_GT(GameDataManager::getInstance()->m_CurHero->m_TotalPower, 0); // as strong as levels and items make him
    EXPECT_NE(WornWeapon(), own[0]->uid);
    HeroUtils::ClearRentWeapon();
    EXPECT_EQ(WornWeapon(), own[0]->uid);
    EXPECT_EQ(DBHelper::GetPlayerWeapons().size(), 1u);
}

class AfterTwoMissions : public Preparation {
protected:
    AfterTwoMissions() {
        Win(1);
        Win(2);
        SceneEquipment::SHOW_MISSION = false;
        SceneConfig::LoadScene(SceneConfig::SCENE_EQUIPMENT);
        Run(1);
    }
    static int Power() { return ReadInt(Finger::TextOf("totalPower")).value_or(0); }
    static void Press(std::string_view button) {
        Finger::Click(button);
        Run(2);
    }
};

TEST_F(AfterTwoMissions, ThePlayerCanAffordAStrongerHero) {
    int power = Power();
    const auto isStronger = [&] { return std::exchange(power, Power()) < power; };
    TakePicture("room");
    Press("slotWeapon");
    TakePicture("items");
    EXPECT_THAT(CheckLayout(*PopupItemList::getInstance()->GetObject()), testing::IsEmpty());
    Press("itemWeapon");
    TakePicture("compare");
    EXPECT_THAT(CheckLayout(*PopupReplaceItem::getInstance()->GetObject()), testing::IsEmpty());
    Press("EQUIP");
    EXPECT_TRUE(isStronger());

    Press("slotWeapon");
    TakePicture("item");
    EXPECT_THAT(CheckLayout(*PopupSlotItem::getInstance()->GetObject()), testing::IsEmpty());
    Press("btnUpgrade");
    PopupSlotItem::getInstance()->Hide();
    EXPECT_TRUE(isStronger());
    EXPECT_EQ(DBHelper::GetPlayerWeapons()[0]->level, 2);

    Press("IconSkill");
    TakePicture("skill");
    EXPECT_THAT(CheckLayout(*Object::FindOfType<PopupSkillDetail>()->GetObject()), testing::IsEmpty());
    Press("m_UpgradeBtn");
    Object::FindOfType<PopupSkillDetail>()->Hide();
    EXPECT_TRUE(isStronger());
    Press("btnLevelUp");
    EXPECT_TRUE(isStronger());
    EXPECT_THAT(CheckLayout(*World::Get().Scene()), testing::IsEmpty());
}

}
