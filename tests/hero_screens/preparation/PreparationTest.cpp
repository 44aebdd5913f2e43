#include <gmock/gmock.h>

#include "backend/api/APIHelper.h"
#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "economy/heroes/RentedWeapon.h"
#include "economy/kit/OfflineMgr.h"
#include "engine/draw/Screen.h"
#include "engine/http/Network.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/layout/CheckLayout.h"
#include "engine/ui/pointer/Finger.h"
#include "engine/values/Number.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "hero_screens/items/PopupItemList.h"
#include "hero_screens/items/PopupReplaceItem.h"
#include "hero_screens/items/PopupSlotItem.h"
#include "hero_screens/preparation/PopupEquipWeapon.h"
#include "hero_screens/preparation/PopupGetBonusWeapon.h"
#include "hero_screens/preparation/PopupPowerRequire.h"
#include "hero_screens/room/PopupPowerUp.h"
#include "hero_screens/room/SceneEquipment.h"
#include "hero_screens/skills/PopupSkillDetail.h"
#include "shop/shortages/PopupBuyRuby.h"
#include "support/LoggedErrors.h"
#include "support/RemoteValues.h"
#include "support/TakePicture.h"
#include "support/ToldEvents.h"
#include "support/Videos.h"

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
        EnterRoom(GameMode::StoryMode);
    }
    static void EnterRoom(GameMode mode) {
        GameDataManager::getInstance()->m_GameMode = mode;
        SceneEquipment::SHOW_MISSION = true;
        SceneConfig::LoadScene(SceneConfig::SCENE_EQUIPMENT);
        Run(1);
    }
    static void PrepareSurvival(int id) {
        GameDataManager::getInstance()->m_CurSurvivalMission =
            DBHelper::GetMissionSurvivalModeFromConfig(DBHelper::GetSurvivalMission(id));
        EnterRoom(GameMode::Survival);
    }
    static void PrepareStrike(int id) {
        GameDataManager::getInstance()->m_CurStrikeMission =
            DBHelper::GetMissionStrikeModeFromConfig(DBHelper::GetStrikeMission(id));
        EnterRoom(GameMode::Strike);
    }
    static void PrepareChallenge(int id) {
        GameDataManager::getInstance()->m_CurChallengeMission =
            DBHelper::GetMissionChallengeModeFromConfig(DBHelper::GetChallengeMissionById(id));
        EnterRoom(GameMode::Challenge);
    }
    static Text SceneAfterStart() {
        Finger::Click("START");
        Run(4);
        return Text(World::Get().SceneName());
    }
    static int& Stamina() { return DBHelper::GetGameData()->stamina->value; }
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
    TakePicture("weapon_offer");
    EXPECT_THAT(CheckLayout(*PopupEquipWeapon::getInstance()->GetObject()), testing::IsEmpty());
    EXPECT_FALSE(Finger::IsShown("m_HeroFigure"));
    EXPECT_EQ(UI::FindElement("m_WeaponSprite")->GetComponent<Image>()->GetPicture(),
              GameUtils::LoadWeaponSprite(*DBHelper::GetPlayerWeaponByUId(weapons[0]->uid)));
    Finger::Click("EQUIP");
    Run(1);
    TakePicture("weapon_worn");
    EXPECT_TRUE(Finger::IsShown("m_HeroFigure"));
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
    TakePicture("power_require");
    EXPECT_THAT(CheckLayout(*PopupPowerRequire::getInstance()->GetObject()), testing::IsEmpty());
    Finger::Click("RENT");
    Run(0.5);
    EXPECT_THAT(ToldEvents().Names(), testing::HasSubstr("rwp"));
    EXPECT_EQ(save->ruby, 100 - 5 * save->level);
    EXPECT_EQ(Finger::TextOf("m_LbDiamond"), std::to_string(save->ruby));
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

TEST_F(Preparation, AWeakerWeaponIsOnlyShownAndASecondCopyNotAtAll) {
    const auto weak = Win(2), strong = Win(6);
    ASSERT_TRUE(PopupEquipWeapon::CheckNewWeapon(strong, nullptr, /*shouldEquip*/ true));
    EXPECT_EQ(WornWeapon(), strong[0]->uid);
    ASSERT_TRUE(PopupEquipWeapon::CheckNewWeapon(weak, nullptr, /*shouldEquip*/ true));
    Run(0.5);
    EXPECT_FALSE(Finger::IsShown("EQUIP"));
    Finger::Click("CONTINUE");
    EXPECT_EQ(WornWeapon(), strong[0]->uid);
    EXPECT_TRUE(PopupEquipWeapon::CheckNewWeapon(weak[0]->uid, nullptr));
    EXPECT_FALSE(PopupEquipWeapon::CheckNewWeapon("sold", nullptr));
    APIHelper::GetBonusWeapon(WeaponItem{.weapon_id = weak[0]->weapon_ref_id, .level = 1});
    EXPECT_FALSE(PopupEquipWeapon::CheckNewWeapon(weak, nullptr));
}

TEST_F(Preparation, ARentNeedsItsRubiesOrAWholeVideo) {
    Videos::Offer();
    DBHelper::GetGameData()->ruby = 1;
    Prepare(6);
    SceneAfterStart();
    Finger::Click("RENT");
    Run(0.5);
    PopupBuyRuby::Existing()->RemovePopup();
    for (const bool isWatched : {false, true}) {
        EXPECT_THAT(DBHelper::GetPlayerWeapons(), testing::IsEmpty());
        PopupPowerRequire::getInstance()->RentWeapon("ad", 0);
        Videos::End(isWatched);
    }
    EXPECT_TRUE(Finger::IsShown("EQUIP"));
    EXPECT_EQ(DBHelper::GetGameData()->ruby, 1);
}

TEST_F(Preparation, ASecondRentRemembersTheHerosOwnWeapon) {
    const auto own = Win(2);
    APIHelper::EquipWeapon(DBHelper::GetListPlayerHeros()[0]->uid, own[0]->uid);
    DBHelper::GetGameData()->ruby = 100;
    for (int rents = 0; rents < 2; rents++) {
        Prepare(6);
        SceneAfterStart();
        for (const char* button : {"RENT", "EQUIP", "CONTINUE"}) {
            Finger::Click(button);
            Run(3);
        }
        EXPECT_EQ(DBHelper::GetPlayerWeapons().size(), 2u);
    }
    HeroUtils::ClearRentWeapon();
    EXPECT_EQ(WornWeapon(), own[0]->uid);
}

TEST_F(Preparation, TheBonusWeaponCanBeRefusedAfterAMomentAndNeedsTheWholeVideo) {
    Videos::Offer();
    int left = 0;
    const auto offer = [&] {
        PopupGetBonusWeapon::getInstance()->Show({.weapon_id = 43, .level = 1}, [&](const auto&) { left++; });
        Run(1.4);
    };
    offer();
    EXPECT_FALSE(Finger::IsShown("btnCancel"));
    Run(0.2);
    Finger::Click("btnCancel");
    EXPECT_EQ(left, 1);
    offer();
    Finger::Click("WATCH");
    Videos::End(/*isWatched*/ false);
    EXPECT_EQ(left, 2);
    EXPECT_THAT(DBHelper::GetPlayerWeapons(), testing::IsEmpty());
}

TEST_F(Preparation, ABonusWeaponThatNobodyCanUseYetIsShownOnceItIsWon) {
    Videos::Offer();
    int left = 0;
    PopupGetBonusWeapon::getInstance()->Show({.weapon_id = 22, .level = 2}, [&](const auto&) { left++; });
    Run(0.5);
    Finger::Click("WATCH");
    Videos::End(/*isWatched*/ true);
    Run(2);
    EXPECT_TRUE(Finger::IsShown("REWARDS"));
    EXPECT_EQ(left, 0);
    Finger::Click("OK");
    Run(1);
    EXPECT_EQ(left, 1);
}

TEST_F(Preparation, TheBonusWeaponWaitsForAVideoThatComesLate) {
    Network::Pretend(true);
    const auto videos = Videos::Offer();
    videos->hasOne = false;
    PopupGetBonusWeapon::getInstance()->Show({.weapon_id = 43, .level = 1}, nullptr);
    Run(0.5);
    Finger::Click("WATCH");
    Run(1);
    videos->hasOne = true;
    Run(2);
    Videos::End(/*isWatched*/ true);
    Network::Pretend(std::nullopt);
    EXPECT_EQ(DBHelper::GetPlayerWeapons().size(), 1u);
}

TEST_F(Preparation, WithoutAWeaponToRentItsRowIsGone) {
    ExpectError("rent offer: JSON");
    Prepare(6);
    for (const char* values :
         {R"({"rent_gear": ""})", R"({"rent_gear": "{\"frarity\": \"0-5\"}"})", R"({"rent_gear": "{broken"})"}) {
        UseRemoteValues(values);
        Finger::Click("START");
        Run(0.5);
        EXPECT_TRUE(Finger::IsShown("levelRow")) << values;
        EXPECT_FALSE(Finger::IsShown("rentRow")) << values;
        PopupPowerRequire::getInstance()->Hide();
    }
}

TEST_F(Preparation, AWeakHeroIsLedToGrowOrPlaysAnyway) {
    Prepare(6);
    const auto buttonOf = [](const char* row) { return UI::FindElement(row)->GetComponent<ItemPowerUp>()->btnAction; };
    EXPECT_EQ(SceneAfterStart(), "SceneEquipment");
    EXPECT_FALSE(buttonOf("craftRow")->m_Interactable); // the workshop isn't built
    Finger::Click(*buttonOf("levelRow")->GetObject());
    Run(0.5);
    EXPECT_TRUE(Finger::IsShown("btnLevelUp"));

    Prepare(6);
    SceneAfterStart();
    Finger::Click("PREPARE");
    Run(0.5);
    EXPECT_FALSE(Finger::IsShown("levelRow"));
    EXPECT_EQ(SceneAfterStart(), "SceneEquipment");
    const ToldEvents earlier;
    Finger::Click("btnPlayAnyway");
    Run(3);
    EXPECT_EQ(World::Get().SceneName(), "StoryMode");
    EXPECT_THAT(ToldEvents().Names(), testing::ContainsRegex("B1 .*_1_p "));
    EXPECT_EQ(GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_CAMPAIGN_LEVEL_RECENT), "1_6_normal");
}

TEST_F(Preparation, OperatorsMayWaiveThePowerButNotTheStamina) {
    UseRemoteValues(R"({"disable_power_require": 1})");
    Prepare(6);
    Stamina() = 5;
    EXPECT_FALSE(Finger::IsShown("powerHolder"));
    EXPECT_EQ(SceneAfterStart(), "SceneEquipment");
    Finger::Click("Close");
    Run(0.5);
    DBHelper::GetGameData()->stamina->type = DBStamina::kRegenerates + 1; // unlimited
    EXPECT_EQ(SceneAfterStart(), "StoryMode");
}

TEST_F(Preparation, EachModeHasItsPanelItsCostAndItsScene) {
    const struct {
        std::function<void()> prepare;
        std::vector<const char*> texts;
        int stamina;
        const char* scene;
    } cases[] = {
        {[] { PrepareSurvival(11); },
         {"FREIGHT STATION", "Assault Mission", "Pass 6 waves", "415"},
         10,
         "SurvivalMode"},
        {[] { PrepareStrike(13); }, {"THE BRIDGEHEAD", "ASSAULT", "160"}, 5, "StrikeMode"},
        {[] { PrepareStrike(27); }, {"SIGNAL TOWER", "ALL"}, 6, "StrikeMode"}, // the player has no sniper
        {[] { PrepareChallenge(1); }, {"CREEK RUN", "650"}, 6, "ChallengeMode"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.texts[0]);
        c.prepare();
        TakePicture(std::string("prepare_") + c.scene);
        for (const char* text : c.texts) EXPECT_TRUE(Finger::IsShown(text)) << text;
        EXPECT_FALSE(Finger::IsShown("txtMissionId"));
        EXPECT_THAT(CheckLayout(*World::Get().Scene()), testing::IsEmpty());
        Run(1); // the header has added what came with time
        Stamina() = c.stamina - 1;
        EXPECT_EQ(SceneAfterStart(), "SceneEquipment");
        Finger::Click("Close");
        Run(0.5);
        Stamina() = c.stamina;
        EXPECT_EQ(SceneAfterStart(), c.scene);
        EXPECT_EQ(Stamina(), 0);
        Run(1);
    }
}

TEST_F(Preparation, AHeroOfAnotherClassIsTurnedAway) {
    PrepareStrike(13);
    const auto other = DBHelper::GetCurrentHero()->Clone();
    other->m_HeroClass = HeroClass::Sniper;
    Object::FindOfType<MissionInfoAdapter>()->UpdatePower(other);
    Finger::Click("START");
    Run(0.5);
    EXPECT_EQ(Finger::TextOf("Toast"), "This mission needs a hero of class Assault");
    Run(3);
    EXPECT_EQ(World::Get().SceneName(), "SceneEquipment");
}

TEST_F(Preparation, TheNewPowerGoesByItself) {
    Prepare(1);
    for (const bool isLevelUp : {true, false, true}) {
        PopupPowerUp::Show(1250.126f, 35, isLevelUp);
        Run(0.8);
        TakePicture("power_up");
        EXPECT_TRUE(Finger::IsShown("1250.13"));
        EXPECT_EQ(Finger::IsShown("logoAnim"), isLevelUp);
        Run(0.8);
        EXPECT_FALSE(Finger::IsShown("+35"));
    }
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
