#include "hero_screens/HeroRoom.h"

#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "engine/resources/Preferences.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/HeroTabInfo.h"
#include "hero_screens/room/ItemSkin.h"
#include "hero_screens/room/PopupGetShard.h"
#include "hero_screens/room/SceneEquipment.h"
#include "shell/cards/ItemHero.h"
#include "support/TakePicture.h"

using testing::ElementsAre;
using testing::EndsWith;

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

TEST_F(HeroRoom, OpensWithTheSelectedHeroInSight) {
    constexpr int kLast = 15;
    for (int id = 1; id <= kLast; id++)
        if (id != kHank) OwnHero(Hero(id), id == kLast ? 40 : 1);
    Enter();
    const Object& card = *CardOf(Hero(kLast)).GetObject();
    EXPECT_EQ(Finger::WhatCovers(card), &card);
}

TEST_F(HeroRoom, TheHeroDancesOnThroughActionsAndAppearsAgainWithAFirstWeapon) {
    OwnWeapon(kFieldHand);
    OwnWeapon(kIronChoir); // held in the same way
    Enter();
    Skeleton& figure = *Object::FindOfType<SceneEquipment>()->m_Hero;
    const auto after = [&](const char* button) {
        Finger::Click(button);
        World::Get().Run(0.2);
        const std::string animation = figure.CurrentAnimation(0);
        World::Get().Run(2);
        return animation;
    };
    EXPECT_THAT(after("btnLevelUp"), EndsWith("dance"));
    EXPECT_THAT(after("btnAutoEquip"), EndsWith("appear"));
    Press("slotWeapon");
    Press("btnReplace");
    Press("itemWeapon");
    EXPECT_THAT(after("REPLACE"), EndsWith("dance"));
}

TEST_F(HeroRoom, OthersCanRedrawOneCardOrSelectAHero) {
    const auto mia = OwnHero(kMia);
    Grow(9, 1);
    Enter();
    SceneEquipment& room = *Object::FindOfType<SceneEquipment>();
    const auto grown = DBHelper::GetHeroFromPlayerHero(mia)->Clone();
    grown->m_Level = 7;
    room.UpdateHeroItemForId(mia->uid, grown);
    EXPECT_EQ(TextIn(CardOf(kMia), "txtLevel"), "LV 7");
    EXPECT_THAT(Selected(), ElementsAre("Hank"));
    room.ReloadUIForHero(mia->uid);
    EXPECT_EQ(TextIn(CardOf(kMia), "txtLevel"), "LV 1");
    EXPECT_THAT(Selected(), ElementsAre("Mia"));
}

TEST_F(HeroRoom, WhereBadgesAreAbolishedItTradesThemForGold) {
    GameConfigManager::getInstance()->CF_ENABLE_HERO_BADGE = false;
    Enter();
    EXPECT_EQ(save->gold, 5000);
    Press("OK");
    EXPECT_GT(save->gold, 5000);
    EXPECT_FALSE(Finger::IsShown("badgeRequire"));
}

TEST_F(HeroRoom, PointsToTheChestsForShards) {
    Enter();
    Select(kMia);
    Press("btnGetShard");
    EXPECT_EQ(TextIn(*PopupGetShard::getInstance(), "txtHeroName"), "MIA");
    Press("TO THE CHESTS");
    EXPECT_EQ(World::Get().SceneName(), "SceneChest");
    EXPECT_FALSE(PopupGetShard::Existing());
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
    const auto canPlay = [] { return UI::FindElement("btnPlayNow")->GetComponent<Button>()->m_Interactable; };
    EXPECT_TRUE(canPlay());
    TakePicture("mission");

    Enter();
    Select(kMia);
    EXPECT_TRUE(Finger::IsShown("basicInfo"));
    EXPECT_FALSE(canPlay());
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

TEST_F(HeroRoom, ALineOfStatsShowsAnyPictureOrTheGold) {
    auto* line =
        Object::Instantiate(*Resources::LoadTemplate("Prefabs/UI/Equipment/HeroStatsItem"), UI::CreateCanvas("c", 0))
            ->GetComponent<HeroStatsItem>();
    for (const Text icon : {"gold", "ic_stat_hp", "gold"}) {
        line->SetRawValue(icon, "Images/stats_icons/" + icon, "power", "1250");
        World::Get().Run(0.1);
        EXPECT_EQ(Finger::IsShown("gold"), icon == "gold");
        EXPECT_EQ(Finger::IsShown("img"), icon != "gold");
        EXPECT_EQ(TextIn(*line, "txtName") + " " + TextIn(*line, "txtValue"), "POWER 1250");
    }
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
