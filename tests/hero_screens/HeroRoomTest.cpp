#include "hero_screens/HeroRoom.h"

#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/CheckLayout.h"
#include "framework/LanguageUtils.h"
#include "hero_screens/HeroTabInfo.h"
#include "hero_screens/ItemSkin.h"
#include "hero_screens/PopupInventoryItem.h"
#include "hero_screens/PopupReplaceItem.h"
#include "hero_screens/PopupUnlockHero.h"
#include "hero_screens/SceneEquipment.h"
#include "support/TakePicture.h"

using testing::ElementsAre;
using testing::IsEmpty;

static void PrepareMission() {
    GameDataManager::getInstance()->SetCurMission(*DBHelper::GetMissionModelByActAndNum(1, 1));
    SceneEquipment::SHOW_MISSION = true;
}

TEST_F(HeroRoom, BeginsWithTheStrongestHero) {
    OwnHero(kMia, 9);
    OwnHero(kJenny);
    Enter();
    EXPECT_THAT(Selected(), ElementsAre("Mia"));
    Select(kHank);
    EXPECT_THAT(Selected(), ElementsAre("Hank"));
    EXPECT_EQ(GameDataManager::getInstance()->m_CurHero->m_NameCode, "Hank");
}

TEST_F(HeroRoom, ListsOnlyTheClassThatAStrikeAsksFor) {
    constexpr int kForHitmen = 26, kForSnipers = 27;
    OwnHero(kMia);
    Grow(9, 1);
    PrepareMission();
    GameDataManager& play = *GameDataManager::getInstance();
    play.m_GameMode = GameMode::Strike;
    play.m_CurStrikeMission = DBHelper::GetMissionStrikeModeFromConfig(DBHelper::GetStrikeMission(kForHitmen));
    Enter();
    EXPECT_THAT(Selected(), ElementsAre("Mia"));
    EXPECT_ANY_THROW(CardOf(kHank));

    play.m_CurStrikeMission = DBHelper::GetMissionStrikeModeFromConfig(DBHelper::GetStrikeMission(kForSnipers));
    Enter();
    EXPECT_THAT(Selected(), ElementsAre("Hank")); // the player has no sniper
}

TEST_F(HeroRoom, BackLeadsFromTheHeroToTheMissionButFromALockedOneToTheHub) {
    PrepareMission();
    Enter();
    EXPECT_FALSE(Finger::IsShown("btnPlayNow"));
    Press("btnInventory");
    EXPECT_TRUE(Finger::IsShown("btnLevelUp"));
    Press("m_BtnBack");
    EXPECT_TRUE(Finger::IsShown("missionInfoPanel"));
    EXPECT_TRUE(Finger::IsShown("btnPlayNow"));
    TakePicture("mission");

    Enter();
    Select(kMia);
    EXPECT_TRUE(Finger::IsShown("basicInfo"));
    Press("m_BtnBack");
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
}

TEST_F(HeroRoom, ExplainsItselfAtTheFirstVisitOnly) {
    Preferences::SetInt(SceneEquipment::SHOW_POPUP_HELP, 0);
    Enter();
    EXPECT_EQ(Finger::TextOf("pageText"), "1/3");
    Press("btnPrev");
    EXPECT_EQ(Finger::TextOf("pageText"), "3/3");
    Press("btnNext");
    EXPECT_EQ(Finger::TextOf("pageText"), "1/3");
    Press("Close");
    Enter();
    EXPECT_FALSE(Finger::IsShown("pageText"));
}

TEST_F(HeroRoom, TellsHowFarAHeroHasGrown) {
    const struct {
        int level, stars, shards;
        const char *tier, *bar;
    } cases[] = {{9, 1, 12, "COMMON", "12/30"},
                 {10, 4, 12, "UNCOMMON", "12/210"},
                 {39, 5, 12, "EPIC", "12/12"},
                 {39, 5, 0, "EPIC", "0/0"},
                 {40, 5, 12, "LEGENDARY", ""}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.level);
        Grow(c.level, c.stars);
        OwnShards(kHank, c.shards);
        Enter();
        Press("INFO");
        EXPECT_EQ(Finger::TextOf("txtRarity"), c.tier);
        EXPECT_EQ(TextIn(*Object::FindOfType<HeroUpgradeInfo>(), "displayText"), c.bar);
        EXPECT_EQ(Finger::IsShown("txtHeroMaxUpgrade"), *c.bar == 0);
    }
}

TEST_F(HeroRoom, TellsWhoALockedHeroIs) {
    OwnShards(kJenny, 7);
    Enter();
    Select(kJenny);
    EXPECT_EQ(Finger::TextOf("desc"), LanguageUtils::GetLocalizeShort("hero_jenny_desc"));
    EXPECT_EQ(TextIn(*Object::FindOfType<HeroBasicInfo>(), "displayText"), "7/40");
    for (const char* name : {"heroStar", "EQUIPMENT", "btnLevelUp", "btnUpgrade"})
        EXPECT_FALSE(Finger::IsShown(name)) << name;
}

TEST_F(HeroRoom, ASkinsCardKnowsItsLockAndTellsOfAPress) {
    auto* card = Object::Instantiate(*Resources::LoadTemplate("Prefabs/UI/Items/ItemSkin"), UI::CreateCanvas("c", 0))
                     ->GetComponent<ItemSkin>();
    Text chosen;
    card->m_OnClickSkinAva = [&](const HeroSkin& skin) { chosen = skin.m_NameCode; };
    card->SetSkin({.m_NameCode = "winter", .m_HeroNameCode = "Hank"});
    Press("ItemSkin");
    EXPECT_TRUE(Finger::IsShown("m_ImgLock"));
    EXPECT_EQ(chosen, "winter");
}

// With the longest texts there are: a whole set, the best items, every cost at once.
class FullHeroRoom : public HeroRoom, public testing::WithParamInterface<int> {
protected:
    FullHeroRoom() {
        Screen::SetHeadlessSize({static_cast<float>(GetParam()), GetParam() < 1280 ? 640.0f : 720.0f});
        Grow(9, 3);
        OwnShards(kHank, 160);
        Wear(*hank, GearType::Weapon, OwnWeapon(kIronChoir, 9));
        OwnWeapon(kFieldHand);
        spareWeapon = OwnWeapon(kSunBreaker, 9);
        for (int i = 1; i <= 5; i++)
            Wear(*hank, GearType(i), OwnGear(Gear(HeroClass::Assault, GearType(i), ItemRarity(i - 1)), 2 * i - 1));
        spareGear = OwnGear(Gear(HeroClass::Merc, GearType::Armor, ItemRarity::Legendary), 9);
        Enter();
    }
    void Look(const std::string& name) const {
        World::Get().Run(2);
        TakePicture(name + "_" + std::to_string(GetParam()));
        const auto dialogs = Object::FindAllOfType<PopupBase>();
        Object& top = dialogs.empty() ? *World::Get().Scene() : *dialogs.back()->GetObject();
        EXPECT_THAT(CheckLayout(top), IsEmpty()) << name;
    }
    void Open(std::string_view button, const std::string& name) const {
        Finger::Click(button);
        Look(name);
    }

    Text spareWeapon, spareGear;
};
INSTANTIATE_TEST_SUITE_P(Windows, FullHeroRoom, testing::Values(1136, 1280, 1600), testing::PrintToStringParamName());

TEST_P(FullHeroRoom, FitsWithAllItsDialogs) {
    Look("room");
    for (const auto& [slot, item] : {std::pair{"slotWeapon", "itemWeapon"}, {"btnSlotGearArmor", "itemGear"}}) {
        Open(slot, std::string("worn_") + item);
        Open("btnReplace", std::string("list_") + item);
        Open(item, std::string("compare_") + item);
        Press("Close");
    }
    for (const auto& [button, name] : {std::pair{"IconSkill", "skill"},
                                       {"btnGetShard", "shards"},
                                       {"PASSIVE", "passive"},
                                       {"btnLevelInfo", "levels"}}) {
        Open(button, name);
        Press("Close");
    }
    Open("setItem", "help_sets");
    EXPECT_EQ(Finger::TextOf("pageText"), "2/3");
    Open("btnNext", "help_items");
    Open("btnNext", "help_levels");
    Press("Close");
    Open("INFO", "info");
    Open("btnUpgrade", "evolved");
    Press("OK");
    Select(kMia);
    Look("locked");

    PopupReplaceItem::getInstance()->Show(DBHelper::GetListUnlockedHero(), GearType::Armor, spareGear);
    Look("inventory_compare");
    Press("Close");
    PopupInventoryItem::getInstance()->Show(GearType::Weapon, spareWeapon, nullptr);
    Look("inventory_item");
    Press("Close");
    PopupUnlockHero::getInstance()->Show("unlock_hero", nullptr, {hank, OwnHero(kMia)});
    Look("pictures");
}
