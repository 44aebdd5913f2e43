/*
 * Steps the world through given spans of time and compares the scene's name, the overlay and the
 * loading screen at chosen moments. Changes start either from SceneConfig, which covers them with
 * PopupLoading, or from ScreenLoading, which shows a progress bar and may stay longer for a
 * banner. The expectations hang on the lengths given to Run, so a new delay in either class has to
 * fit them.
 */
#include "framework/scenes/SceneConfig.h"

#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/scenes/RectUtils.h"
#include "framework/scenes/ScreenLoading.h"
#include "framework/settings/Constants.h"
#include "services/ads/AdMediationMgr.h"
#include "support/LoggedErrors.h"
#include "support/TakePicture.h"

namespace {

struct Scenes : testing::Test {
    OpenDatabase database;
    World& world = World::Get();
};

TEST_F(Scenes, ChangeFromAPauseUnderTheOverlay) {
    Time::SetScale(0);
    SceneConfig::LoadScene("SceneIntro", true);
    // Checked before a frame has run: the pause must end within LoadScene itself, not once the
    // scene is there.
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_TRUE(PopupLoading::Existing());
    world.Run(0.5);
    EXPECT_EQ(world.SceneName(), "SceneIntro");
    // The overlay is hidden, not destroyed, since Existing() is still dereferenced here.
    EXPECT_FALSE(PopupLoading::Existing()->bgTransparent->IsActive());
}

TEST_F(Scenes, TheLoadingScreenShowsTheWayAndGoes) {
    Time::SetScale(0);
    ScreenLoading* screen = ScreenLoading::getInstance();
    screen->LoadScene("SceneIntro", true);
    EXPECT_TRUE(screen->m_Root->IsActive());
    float shown = 0;
    // The time limit ends the loop if the scene never comes. The bar may stand still between
    // frames but not go back.
    while (world.SceneName() != "SceneIntro" && Time::Now() < 2) {
        world.Frame(0.01);
        EXPECT_GE(screen->m_PrgBar->m_FillAmount, shown);
        shown = screen->m_PrgBar->m_FillAmount;
    }
    // Without this a bar that stayed at 0 would pass the loop's comparison.
    EXPECT_GT(shown, 0.2f);
    Time::SetScale(0); // the scene begins with a pause
    world.Run(0.3);
    EXPECT_EQ(screen->m_PrgBar->m_FillAmount, 1);
    EXPECT_TRUE(screen->m_Root->IsActive());
    // With the scale at 0 the screen must still close, between 0.3 and 0.7 seconds after the scene
    // came.
    world.Run(0.4);
    EXPECT_FALSE(screen->m_Root->IsActive());
}

TEST_F(Scenes, ALoadOutlivesItsLoadingScreen) {
    ScreenLoading::getInstance()->LoadScene("SceneIntro", true);
    world.Run(0.25);
    ASSERT_GT(ScreenLoading::getInstance()->m_PrgBar->m_FillAmount, 0);
    // Counted just before the screen is removed, so only errors caused by its absence matter.
    const int errors = Log::ErrorCount();
    MyUtils::RemoveAllObjectsUI(); // as a log-out does
    world.Run(1);
    EXPECT_EQ(world.SceneName(), "SceneIntro");
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST(ScreenLoading, ShowsABannerLongerButNotToBeginners) {
    const struct {
        int level;
        bool disableAds, waits;
    } cases[] = {{3, false, false}, {4, false, true}, {4, true, false}};
    Constants::TEST_BANNER = true;
    for (const auto& c : cases) {
        // Opened anew in each pass: the first case ends in the intro, yet the second expects not
        // to be there after 1 second.
        OpenDatabase database;
        DBHelper::cache_gameData = std::make_shared<DBGameData>();
        DBHelper::cache_gameData->playerId = DBHelper::GetPlayerId();
        DBHelper::cache_gameData->level = c.level;
        ScreenLoading::getInstance()->LoadScene(SceneConfig::SCENE_INTRO, c.disableAds);
        World::Get().Run(1);
        EXPECT_EQ(World::Get().SceneName() != SceneConfig::SCENE_INTRO, c.waits) << c.level;
        World::Get().Run(2);
        EXPECT_EQ(World::Get().SceneName(), SceneConfig::SCENE_INTRO);
    }
    Constants::TEST_BANNER = false;
}

TEST(ScreenLoading, HasABannerOnlyWhereBannersAreOnAndOneIsLoaded) {
    OpenDatabase database;
    DBHelper::cache_gameData = std::make_shared<DBGameData>();
    DBHelper::cache_gameData->playerId = DBHelper::GetPlayerId();
    DBHelper::cache_gameData->level = 4;
    AdMediationMgr::InitAds();
    // The order matters, as a banner loaded in one pass serves the next. The fourth entry shows
    // that a loaded banner stays hidden once they are off, and it leaves SHOW_BANNER off.
    const struct {
        bool areOn, isShown;
    } loads[] = {{false, false}, {true, false}, {true, true}, {false, false}}; // the second one loads it
    Constants::TEST_BANNER = true;
    for (const auto& load : loads) {
        AdMediationMgr::SHOW_BANNER = load.areOn;
        ScreenLoading::getInstance()->LoadScene(SceneConfig::SCENE_INTRO, /*disableAds*/ false);
        World::Get().Run(1);
        EXPECT_EQ(Finger::IsShown("ADVERTISEMENT"), load.isShown);
        if (load.isShown) TakePicture("banner");
        World::Get().Run(4);
        EXPECT_FALSE(Finger::IsShown("ADVERTISEMENT"));
    }
    Constants::TEST_BANNER = false;
}

TEST_F(Scenes, AnUnknownOneLeavesThePlayerWhereHeIs) {
    ExpectError("there is no scene a scene that nobody knows");
    world.LoadScene("Somewhere", [] {});
    world.Frame(0.1);
    SceneConfig::LoadScene("a scene that nobody knows");
    world.Run(1);
    EXPECT_EQ(world.SceneName(), "Somewhere");
    EXPECT_FALSE(PopupLoading::Existing()->bgTransparent->IsActive());
}

TEST_F(Scenes, TheWayBackToTheStartLeavesNothingOfTheScreens) {
    PopupLoading::Show("an overlay that stayed");
    SceneConfig::GoToSplash();
    const auto until = [&](auto&& isSo) { // the splash screen soon goes on
        // At most 150 steps of 0.01, so 1.5 seconds; longer steps could miss the splash screen.
        for (int i = 0; i < 150 && !isSo(); i++) world.Run(0.01);
        return isSo();
    };
    EXPECT_TRUE(until([&] { return world.SceneName() == "SplashScreen"; }));
    EXPECT_FALSE(PopupLoading::Existing());
    EXPECT_TRUE(until([] { return !ScreenLoading::getInstance()->m_Root->IsActive(); }));
}

} // namespace
