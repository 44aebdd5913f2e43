/*
 * Goes through the testers' panel as a tester would: the entrance by the profile's avatar, the
 * editor of game data, the ads, the log console, the frame rate and the tools inside a mission.
 * The first test passes the check of the player's name; the others open the panel with OpenPanel,
 * or load the scene of the test dialog. Press runs the world for a moment before and after its
 * click, so that a check after it sees the result.
 */
#include "engine/core/RecentLog.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/Constants.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "ingame/mission/InGameBase.h"
#include "shell/Menus.h"
#include "shell/account/PopupUserProfile.h"
#include "shell/testers/LogConsole.h"
#include "shell/testers/MyMiniProfiler.h"
#include "shell/testers/TestDialog.h"
#include "shell/testers/UITestGame.h"
#include "shell/testers/UITestGameData.h"
#include "support/Videos.h"

namespace {

using testing::HasSubstr;

class Testers : public Menus {
protected:
    // Saves a new row under the current id with nothing but the name set, so the other fields take
    // their default values.
    static void Name(const Text& name) {
        const auto player = std::make_shared<DBPlayer>();
        player->id = DBHelper::GetPlayerId();
        player->username = name;
        DBHelper::SavePlayer(player);
    }
    static void Press(std::string_view button) {
        Run(0.3);
        Finger::Click(button);
        Run(0.3);
    }
    static void OpenPanel() { UITestGame::getInstance()->Expand(); }
};

TEST_F(Testers, OnlyTheyOpenThePanel) {
    // Names are compared as a whole: "Ann" must not pass because the list holds "Anna", while "Bo"
    // is found behind the comma.
    const struct {
        const char *name, *list;
        bool opens;
    } cases[] = {{"", "", false}, {"Ann", "Anna,Bo", false}, {"Bo", "Anna,Bo", true}};
    PopupUserProfile::getInstance()->Show();
    for (const auto& c : cases) {
        Name(c.name);
        UseRemoteValues(std::string(R"({"list_tester": ")") + c.list + "\"}");
        Press("avatar");
        EXPECT_EQ(Finger::IsShown("m_PanelExpand"), c.opens) << c.name;
    }
    Press("avatar");
    EXPECT_FALSE(Finger::IsShown("TESTERS"));
}

TEST_F(Testers, TheEditorTakesWholeNumbersAndQueuesNothing) {
    OpenPanel();
    Press("GAME DATA");
    const auto editor = UITestGame::getInstance()->m_LayoutTestGameData;
    // A fraction is refused as a whole. The rubies stay at 0 and don't become 1.
    editor->m_EdtRuby->SetText("1.5");
    Press("btnSetRuby");
    EXPECT_EQ(save->ruby, 0);
    editor->m_EdtEventToken_Silver->SetText("40");
    Press("btnSetEventToken_Silver");
    Run(1);
    EXPECT_TRUE(Finger::IsShown("Set data complete!"));
    DBHelper::ForgetEverything();
    EXPECT_EQ(DBHelper::GetGameData()->GetTokenCount("silver"), 40);
    // The tokens are in the database, yet no task waits for the backend: what a tester sets stays
    // on the device.
    EXPECT_TRUE(DBService::GetPendingUpdateTask(0).empty());
}

TEST_F(Testers, EachAdButtonPlaysWhatItNames) {
    Videos::Offer(); // and no interstitial
    OpenPanel();
    Press("ADS");
    Press("REWARDED VIDEO");
    Videos::End(/*isWatched*/ true);
    EXPECT_TRUE(Finger::IsShown("Rewarded video show True"));
    Press("INTERSTITIAL");
    // The answer may take a while when no interstitial is on offer, so the loop looks every half
    // second, for up to 20 seconds.
    for (int i = 0; i < 40 && !Finger::IsShown("Interstitial show False"); i++) Run(0.5);
    EXPECT_TRUE(Finger::IsShown("Interstitial show False"));
}

TEST_F(Testers, TheConsoleShowsTheLatestLinesAsTheyAre) {
    Constants::CHEAT_MODE = true;
    OpenPanel();
    Press("m_ToggleShowLog");
    // Logs as many lines as the log keeps, which pushes out whatever was there before. The tag in
    // each line has to appear as plain text and must not change the size of the letters.
    for (std::size_t i = 0; i < RecentLog::kMostLines; i++) Log::Info("<size=90>" + std::to_string(i));
    Run(0.1);
    EXPECT_THAT(Finger::TextOf("m_Lines"), HasSubstr("<size=90>79"));
    EXPECT_EQ(RecentLog::Lines().size(), RecentLog::kMostLines);
    EXPECT_FLOAT_EQ(LogConsole::Existing()->m_Scroll->Fraction(), 1);
}

TEST_F(Testers, TheFrameRateShowsInTestBuildsOnly) {
    OpenPanel();
    Press("m_ToggleShowFPS");
    EXPECT_FALSE(Finger::IsShown("lbFPS"));
    Constants::TEST_MODE = true;
    // Setting the flag alone changes nothing on the screen; the panel applies it in UpdateUI.
    UITestGame::getInstance()->UpdateUI();
    // Sixty frames of 1/25.5 seconds take about 2.35 seconds. The label must then begin with 25:
    // the rate of 25.5 is cut, not rounded up to 26.
    for (int frame = 0; frame < 60; frame++) World::Get().Frame(1 / 25.5);
    EXPECT_THAT(Finger::TextOf("lbFPS"), testing::StartsWith("25/60"));
    EXPECT_EQ(MyMiniProfiler::Existing()->lbFPS->m_Color, MyMiniProfiler::Existing()->colorBad);
}

TEST_F(Testers, InAMissionTheyHideItsInterfaceAndEndIt) {
    Constants::CHEAT_MODE = true;
    SceneConfig::LoadScene("SceneLevelDesign");
    Run(5);
    const auto* mission = Object::FindOfType<InGameBase>();
    ASSERT_TRUE(mission && mission->m_IsStartMission);
    OpenPanel();
    // The first press hides the interface and the second brings it back. Both the mission's own
    // canvas and that of the hero's controls have to follow.
    for (const float alpha : {0.0f, 1.0f}) {
        Press("m_ToggleHideGameUI");
        for (const Object* canvas : {mission->GetObject()->FindBelow("m_UIInGame"),
                                     Object::FindOfType<HeroControlEventHandler>()->GetObject()})
            EXPECT_EQ(canvas->GetComponent<CanvasGroup>()->m_Alpha, alpha);
    }
    // The finishing button belongs to the small in-game tools, which are switched on here before
    // the large panel is folded away.
    Press("m_ToggleShowUITestInGame");
    Press("btnCollapse");
    Press("FINISH NOW");
    EXPECT_EQ(mission->m_EndGameType, InGameBase::EndGameType::MissionComplete);
}

TEST_F(Testers, TheTestDialogIsAcceptedByOneButtonOnly) {
    SceneConfig::LoadScene("TestDialog", /*showLoading*/ false);
    for (const std::string button : {"ButtonAccept", "ButtonClose", "CANCEL THE WAIT"}) {
        Press("START THE WAIT");
        Press(button);
        // The dialog logs its answer, so the last line tells how the wait ended. Closing the
        // dialog and cancelling the wait must both give "False".
        EXPECT_EQ(RecentLog::Lines().back().text, button == "ButtonAccept" ? "True" : "False") << button;
    }
}

}
