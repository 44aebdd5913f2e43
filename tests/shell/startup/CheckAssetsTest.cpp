/*
 * Checks what happens when content can't be downloaded: common content leads back to the splash
 * screen, additional content asks the player in the story and is passed over in another mode.
 * FailUntilItAsks starts each case and stops either at a RETRY button or once the callback has set
 * hasGoneOn; the tests then tell the two apart.
 */
#include "data/state/GameDataManager.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/Constants.h"
#include "shell/Menus.h"
#include "shell/startup/SceneCheckAssets.h"
#include "support/HttpServer.h"

namespace {

// The server has none of the content.
class CheckAssets : public Menus {
protected:
    CheckAssets() {
        // Members are constructed before this body runs, so the server's address is known here.
        Constants::USE_ASSET_BUNDLE = true;
        AssetBundleManager::BASE_URL = server.Url("/assets");
    }
    void FailUntilItAsks(bool isAdditional) {
        SceneCheckAssets::DownloadAsset(isAdditional, [this] { hasGoneOn = true; });
        ASSERT_TRUE(Until([&] { return hasGoneOn || Finger::IsShown("RETRY"); }));
        Run(1);
    }
    static bool Until(auto condition) {
        return Await(World::Get(), [&] {
            World::Get().Frame(0.02); // the waits between tries pass faster
            return condition();
        });
    }

    HttpServer server;
    bool hasGoneOn = false;
};

TEST_F(CheckAssets, CommonContentEndsAtTheSplashScreenAfterTheThirdRetry) {
    FailUntilItAsks(/*isAdditional*/ false);
    EXPECT_FALSE(Finger::IsShown("LATER"));
    Finger::Click("RETRY");
    EXPECT_TRUE(Until([] { return World::Get().SceneName() == SceneConfig::SCENE_SPLASH; }));
    EXPECT_FALSE(hasGoneOn);
}

TEST_F(CheckAssets, TheStoryRetriesUntilThePlayerSaysLater) {
    FailUntilItAsks(/*isAdditional*/ true);
    Finger::Click("RETRY");
    Run(0.9);
    // The question must have gone after RETRY; otherwise the wait below would end at once on the
    // old one.
    ASSERT_FALSE(Finger::IsShown("LATER"));
    ASSERT_TRUE(Until([] { return Finger::IsShown("LATER"); }));
    Run(1);
    EXPECT_TRUE(Finger::IsShown("DOWNLOAD FAILED!"));
    Finger::Click("LATER");
    Run(1);
    EXPECT_EQ(World::Get().SceneName(), "Home");
    EXPECT_FALSE(hasGoneOn);
}

TEST_F(CheckAssets, OtherModesGoOnWithoutAsking) {
    GameDataManager::getInstance()->m_GameMode = GameMode::Strike;
    FailUntilItAsks(/*isAdditional*/ true);
    EXPECT_TRUE(hasGoneOn);
    EXPECT_FALSE(Finger::IsShown("RETRY"));
}

}
