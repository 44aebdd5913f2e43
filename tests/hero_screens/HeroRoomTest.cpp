#include "hero_screens/HeroRoom.h"

#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "engine/resources/Preferences.h"
#include "framework/LanguageUtils.h"
#include "hero_screens/HeroTabInfo.h"
#include "hero_screens/ItemSkin.h"
#include "hero_screens/SceneEquipment.h"
#include "support/TakePicture.h"

using testing::ElementsAre;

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
