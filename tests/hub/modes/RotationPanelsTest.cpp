/*
 * Plays the strike and survival panels of the hub, whose missions rotate by the hour, and checks
 * pay, cards, the reward track and the change of period. The fixture fixes the random seed, the
 * wall clock and the stamina, so exact card names and sums can be expected. Tests open a section,
 * start a card or finish missions through the backend, and then compare the save with the cards on
 * screen.
 */
#include <gmock/gmock.h>

#include "backend/operations/ModeOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "engine/resources/Preferences.h"
#include "hero_screens/HeroRoom.h"
#include "hub/map/SceneMission.h"
#include "hub/modes/MissionCards.h"
#include "hub/results/StrikeResults.h"
#include "ingame/modes/Modes.h"
#include "support/RemoteValues.h"
#include "support/Videos.h"

namespace {

using testing::ElementsAre;

class RotationPanels : public HeroRoom {
protected:
    // The clock is set before the stamina is stamped with UtcNow, or the stamp would carry the
    // real time. At 05:00 a period has an hour left, which the panel shows as 59m once a few
    // seconds have passed; EndThePeriod jumps one second beyond its end.
    RotationPanels() {
        Random::Seed(1);
        Time::SetWallClock(*DateTime::Parse("2026-03-01 05:00:00"));
        save->stamina = DBStamina{DBStamina::kRegenerates, 100, Time::UtcNow()};
        DBHelper::SaveGameData(save);
    }
    static void Open(const char* section) {
        SceneMission::Open(section);
        World::Get().Run(2);
    }
    static std::vector<std::string> Cards() {
        std::vector<std::string> names;
        for (const auto* card : Object::FindAllOfType<ItemRotatingMission>())
            names.push_back(card->GetObject()->Name());
        return names;
    }
    template <class Scene>
    static Scene& Start(const std::string& card) {
        // The first btnStart leads from the hub to the equipment screen, the second from there
        // into the mission. The returned scene is valid only while that scene stays loaded.
        Press(card);
        Press("btnStart");
        Press("btnStart");
        return Modes::UntilStarted<Scene>();
    }
    static void EndThePeriod() { Time::SetWallClock(*DateTime::Parse("2026-03-01 06:00:01")); }
    static int Chests() { return DBHelper::GetList<DBPlayerChest>().Count(); }
};

TEST_F(RotationPanels, AWonStrikePaysOnceAndItsCardGoes) {
    Open("strike");
    EXPECT_EQ(Finger::TextOf("txtResetTime"), "RESET IN: 59m");
    Start<SceneStrikeMode>("ItemStrikeMission13");
    EXPECT_EQ(save->stamina->value, 95);
    Modes::Kill();
    ASSERT_TRUE(Modes::UntilShown("btnReceive"));
    Press("btnReceive");
    // A second finish after btnReceive must not pay again: gold rises once, from 5000 to 5160, and
    // there is one chest.
    PopupStrikeComplete::getInstance()->ClickFinish();
    Press("OK");
    EXPECT_FALSE(Finger::IsShown("OK"));
    EXPECT_EQ(save->gold, 5160);
    EXPECT_EQ(Chests(), 1);
    EXPECT_THAT(Cards(), ElementsAre("ItemStrikeMission26", "ItemStrikeMission32", "ItemStrikeMission27"));
    EXPECT_EQ(DBHelper::GetPlayerStrike().row->level[static_cast<int>(HeroClass::Assault) + 1], 2);
}

TEST_F(RotationPanels, EverySecondVictoryWaitsForAnInterstitial) {
    struct Interstitials : Videos {
        int shown = 0;
        bool IsReadyInterstitial() override { return true; }
        void ShowInterstitial() override { shown++; }
    };
    const auto ads = std::make_shared<Interstitials>();
    AdMediationMgr::SetNetwork(ads);
    UseRemoteValues(
        R"({"ads_interval": 0, "user_segment_filter": {"configs": {"default": {"interstitial_end_strike": 2}}}})");
    Open("strike");
    // The configured 2 asks for an ad after every second victory. The count is still 0 when the
    // second round begins and 1 after it, and the game stays in StrikeMode until the ad reports
    // that it was closed.
    for (const char* card : {"ItemStrikeMission13", "ItemStrikeMission26"}) {
        ASSERT_EQ(ads->shown, 0);
        Start<SceneStrikeMode>(card).OnClickFinishNow();
        ASSERT_TRUE(Modes::UntilShown("btnReceive"));
        Press("btnReceive");
        Press("OK");
    }
    EXPECT_EQ(ads->shown, 1);
    EXPECT_EQ(World::Get().SceneName(), "StrikeMode");
    AdMediationMgr::OnInterstitialClosed();
    World::Get().Run(3);
    EXPECT_THAT(Cards(), ElementsAre("ItemStrikeMission32", "ItemStrikeMission27", "ItemStrikeMission14"));
}

TEST_F(RotationPanels, ALostStrikePaysNothingAndItsCardStays) {
    Open("strike");
    Start<SceneStrikeMode>("ItemStrikeMission13").m_Hero->DoHitted(Modes::DeadlyBlow());
    ASSERT_TRUE(Modes::UntilShown("btnReceive"));
    Press("btnReceive");
    EXPECT_EQ(save->gold, 5000);
    EXPECT_EQ(Cards().at(0), "ItemStrikeMission13");
}

TEST_F(RotationPanels, AWonSurvivalLeadsThroughTheBonusToTheChests) {
    UseRemoteValues(R"({"choose_reward": 1, "popup_chest": 0})");
    Open("survival");
    Modes::KillUntilWave(Start<SceneSurvivalMode>("ItemSurvivalMission10"), 10);
    ASSERT_TRUE(Modes::UntilShown("btnReceive"));
    // The pay is already in the save when the result appears, before btnReceive is pressed.
    EXPECT_EQ(save->gold, 5415);
    EXPECT_EQ(save->material->m, 540);
    Press("btnReceive");
    Press("CLAIM");
    Press("btnGotoChest");
    EXPECT_EQ(World::Get().SceneName(), "SceneChest");
}

TEST_F(RotationPanels, ADefeatBeforeTheFirstWavePaysNothingButCountsForTheTrack) {
    Open("survival");
    Press("ItemSurvivalMission10");
    Press("btnStart");
    Finger::Click("btnStart");
    SceneSurvivalMode& run = Modes::UntilStarted<SceneSurvivalMode>();
    ASSERT_EQ(run.m_CurrentWave, 0);
    run.DoMissionFail();
    EXPECT_EQ(Finger::TextOf("txtWaves"), "WAVES: 0/9");
    World::Get().Run(0.1);
    Press("btnReceive");
    EXPECT_EQ(save->gold, 5000);
    EXPECT_TRUE(Finger::IsShown("point1"));
    EXPECT_FALSE(Finger::IsShown("point2"));
}

TEST_F(RotationPanels, TheSixthSurvivalIsBoughtAndFillsTheTrack) {
    const Rotation& rules = SurvivalUtils::kRotation;
    // Finishes the first open mission without playing it and hands over its successor. Five runs
    // use up the free ones; the sixth costs 10 rubies, from 500 to 490, and fills the track for
    // one chest.
    const auto finishOne = [&] {
        const int id = rules.GetOpenMissions().at(0).id;
        APIHelper::FinishSurvivalMission(id, 0, 0, rules.GetNextMission(id));
        Open("survival");
    };
    Open("survival");
    for (int i = 0; i < 5; i++) finishOne();
    EXPECT_TRUE(Cards().empty());
    EXPECT_FALSE(Finger::IsShown("chestNotice"));
    Press("btnUnlock");
    EXPECT_EQ(save->ruby, 490);
    finishOne();
    EXPECT_TRUE(Finger::IsShown("ALL DONE"));
    Press("chestBtn");
    Press("OK");
    EXPECT_EQ(Chests(), 1);
    EXPECT_FALSE(Finger::IsShown("chestNotice"));
}

TEST_F(RotationPanels, ReadyPreparesTheMissionOfItsOwnPanel) {
    Open("strike");
    // The survival card is chosen last, but the strike panel is in view at the start. Each panel
    // has to keep its own choice, so strike mission 26 is prepared.
    for (const char* button :
         {"ItemStrikeMission26", "survivalMapSection", "ItemSurvivalMission10", "strikeMapSection", "btnStart"})
        Press(button);
    EXPECT_EQ(World::Get().SceneName(), "SceneEquipment");
    EXPECT_EQ(Finger::TextOf("txtMissionName"), "OVER THE ROOFS");
}

TEST_F(RotationPanels, AnOpenPanelIsRenewedWithThePeriodAndAPressBeforeThatBuysNothing) {
    Open("strike");
    for (const int id : {13, 26, 32, 27}) APIHelper::FinishStrikeMission(id, 0, 33);
    Open("strike");
    EndThePeriod();
    // Called before the panel has had a frame to notice the new period. The unlock must cost
    // nothing, so the rubies stay at 500, and the fresh period brings three cards.
    Object::FindOfType<ItemMissionLock>()->ActionUnlockMission();
    World::Get().Run(1);
    EXPECT_EQ(save->ruby, 500);
    EXPECT_EQ(Cards().size(), 3u);

    Press(Cards().at(0));
    DBHelper::DeleteItems(Rows<DBStrikeMission>{GameDataManager::getInstance()->m_CurStrikeMission->dbStrikeMission});
    Time::SetWallClock(Time::UtcNow().AddHours(6));
    World::Get().Run(1);
    EXPECT_FALSE(Finger::IsShown("btnStart")) << "the choice is no longer on offer";
}

TEST_F(RotationPanels, EachExplainsItselfToAPlayerWhoHasJustReachedIt) {
    for (const char* section : {"strike", "survival"}) {
        const std::string lesson = section == Text("strike") ? "first_strikes" : "first_survival";
        Preferences::Delete("open_tutorial_1_" + lesson);
        Open(section);
        // The first press is made without a check, so a lesson is expected to be there; up to
        // three pages are turned. Opening the section again must not repeat it.
        for (int i = 0; i < 3 && (i == 0 || Finger::IsShown("btnNext")); i++) Press("btnNext");
        Open(section);
        EXPECT_FALSE(Finger::IsShown("btnNext"));
    }
}

}
