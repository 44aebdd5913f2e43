/*
 * Presses the two buttons of the loader scene and checks where each leads: one to the scene in a
 * locally mounted bundle, the other to downloads from a test server. The constructor loads the
 * scene and lets it run before a test clicks. Bundle makes content that can be recognised
 * afterwards, a Level_1 scene with one object.
 */
#include "shell/startup/Loader.h"

#include "data/OpenDatabase.h"
#include "engine/resources/Archive.h"
#include "engine/ui/pointer/Finger.h"
#include "support/Await.h"
#include "support/HttpServer.h"
#include "support/LoggedErrors.h"

namespace {

class LevelLoader : public testing::Test {
protected:
    static constexpr char kAll[] = "/assets/StandaloneWindows/leveldesign";
    static constexpr char kShared[] = "/assets/StandaloneWindows/leveldesign_share";

    LevelLoader() {
        Resources::LoadScene("SceneLoader");
        World::Get().Run(0.5);
    }
    static std::string Bundle() { return Archive::Write({{"Level_1.ui", "object Sample\n"}}); }

    OpenDatabase database;
    HttpServer server;
};

TEST_F(LevelLoader, OpensTheSceneOfTheLocalBundleOrSaysThatThereIsNone) {
    ExpectError("Failed to load AssetBundle!");
    // Nothing is mounted yet, so this click must only log the error and stay in the scene.
    Finger::Click("OPEN THE LOCAL LEVEL");
    World::Get().Run(0.5);
    EXPECT_EQ(World::Get().SceneName(), "SceneLoader");

    Resources::Mount("StreamingAssets", {{"level_1", Bundle()}});
    Finger::Click("OPEN THE LOCAL LEVEL");
    World::Get().Run(0.5);
    Resources::Unmount("StreamingAssets");
    EXPECT_EQ(World::Get().SceneName(), "Level_1");
    EXPECT_TRUE(World::Get().Scene()->FindBelow("Sample"));
}

TEST_F(LevelLoader, DownloadsTheSharedBundleAfterTheLevelsAndTellsOfAFailure) {
    ExpectError("the download of leveldesign_share failed: status 404");
    Loader::SERVER_URL = server.Url("");
    server.On(kAll, {.body = Bundle()});
    server.On(kShared, {.status = 404});
    // Counted before the click, so that the wait below ends at the failure of the shared bundle.
    const int errors = Log::ErrorCount();
    Finger::Click("DOWNLOAD ALL");
    Await(World::Get(), [&] { return Log::ErrorCount() > errors; });
    EXPECT_EQ(server.Count(kAll), 1);
    EXPECT_EQ(server.Count(kShared), 1);
}

TEST_F(LevelLoader, NeedsItsServer) {
    ExpectError("level_design_url is empty");
    // No Run follows, so the click itself must log the error.
    Finger::Click("DOWNLOAD ALL");
}

}
