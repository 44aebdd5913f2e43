/*
 * Runs AssetBundleManager against a local HTTP server and checks what it downloads, keeps, loads
 * and reports. The fixture's Answer sets what the server sends, and Run goes through sizing and
 * downloading with callbacks that write each step into `told`, which the tests compare as text.
 * Tests of the background download call the manager directly, yet still rely on callbacks that an
 * earlier Run has left in place. The manager is fetched through getInstance and some switches are
 * static, so several tests put back what they change.
 */
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Rows.h"
#include "engine/resources/Archive.h"
#include "engine/resources/BundleCache.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/assets/AssetBundleManager.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/scenes/SceneConfig.h"
#include "support/Await.h"
#include "support/Configure.h"
#include "support/HttpServer.h"

namespace {

// A server with every bundle; each holds a template that is named after it.
struct AssetBundles : testing::Test {
    OpenDatabase database;
    HttpServer server;
    AssetBundleManager* manager;
    std::string told;

    AssetBundles() {
        AssetBundleManager::BASE_URL = server.Url("/assets");
        Answer();
        manager = AssetBundleManager::getInstance();
    }
    // The address is static and would outlive the server it points to.
    ~AssetBundles() override { AssetBundleManager::BASE_URL = ""; }
    // Some paths otherwise, by their ends. The server's thread has these to itself.
    void Answer(std::map<std::string, HttpServer::Answer> special = {}) {
        // The first matching end wins, in the order of the map's keys. An empty end fits every
        // path, which one test uses to answer all requests alike.
        server.OnAny([special = std::move(special)](const HttpServer::Request& request) {
            for (const auto& [end, answer] : special)
                if (request.path.ends_with(end)) return answer;
            return HttpServer::Answer{.body = Archive::Write({{NameIn(request.path) + ".ui", "object Sample\n"}})};
        });
    }
    // "/Android/boss/boss_act_2" gives "boss_act_2". A path without a slash comes back whole, as
    // npos + 1 is 0.
    static std::string NameIn(const std::string& path) { return path.substr(path.rfind('/') + 1); }

    // As the screen that waits for the content does it.
    std::string Run(bool isAdditional = false) {
        // The result reads "sized complete", "sized failed" or "unsized complete", so it tells
        // both whether the sizes were known and how the download ended.
        told.clear();
        manager->m_OnPrepareSuccess = [this] {
            told += "sized ";
            manager->StartDownloadAssets(0);
        };
        manager->m_OnPrepareFail = [this](auto*) {
            told += "unsized ";
            // Without sizes the run goes on only if an earlier one left something on the device.
            // Otherwise no download is started from here.
            if (manager->m_HasCache) manager->StartDownloadAssets(0);
        };
        manager->m_OnDownloadComplete = [this] { told += "complete"; };
        manager->m_OnDownloadFail = [this](auto*) { told += "failed"; };
        isAdditional ? manager->DownloadAdditionalAssets() : manager->DownloadCommonAssets();
        EXPECT_TRUE(Await(World::Get(), [&] { return told.ends_with("complete") || told.ends_with("failed"); }));
        return told;
    }
    int Fetched() const {
        int count = 0;
        // Sizes are asked with HEAD, so only GET counts as fetching a bundle.
        for (const auto& request : server.Requests()) count += request.method == "GET";
        return count;
    }
};

TEST_F(AssetBundles, HaveAnAddressForEachVersion) {
    const std::string all = server.Url("/assets") + "/v_64/";
    EXPECT_EQ(AssetBundleManager::GetAssetBundleURL("ui", "", 1), all + "v_64_1/Android/ui");
    EXPECT_EQ(AssetBundleManager::GetAssetBundleURL("boss_act_2", "boss", 2), all + "v_64_2/Android/boss/boss_act_2");
}

TEST_F(AssetBundles, ComeOnceAndThenFromTheDevice) {
    for (const char* name : {"Hank", "../evil"}) {
        auto hero = std::make_shared<DBHeroConfig>();
        // The length of the name serves as a distinct id: 4 for Hank, 7 for the other.
        hero->id = hero->heroId = static_cast<int>(std::strlen(name));
        hero->hero_name_code = name;
        DBHelper::AddNewItem<DBHeroConfig>(hero);
    }
    EXPECT_EQ(Run(), "sized complete");
    const int count = static_cast<int>(manager->m_ListABDownload.size());
    // The hero named "../evil" adds nothing to the list, since a name that could leave its folder
    // gets no bundle.
    EXPECT_EQ(count, 9 + 2); // with Hank and the jet
    EXPECT_EQ(Fetched(), count);
    EXPECT_EQ(manager->m_CurDownloadedBytes, manager->m_TotalDownloadBytes);
    EXPECT_TRUE(manager->LoadUIAsset("ui"));
    EXPECT_FALSE(manager->LoadUIAsset("../ui"));
    EXPECT_TRUE(manager->LoadHeroAsset("VizaduzOvu", "vizaduzovu"));
    EXPECT_FALSE(manager->LoadMap(GameMode::StoryMode, 2, 1));

    // The prefab path leads nowhere, so the template can only come from the bundle. The switch is
    // static and is turned back right after.
    Constants::USE_ASSET_BUNDLE = true;
    EXPECT_EQ(GameUtils::LoadPrefabUI("ui", "Prefabs/nothing"), manager->LoadUIAsset("ui"));
    Constants::USE_ASSET_BUNDLE = false;

    EXPECT_EQ(Run(), "sized complete");
    EXPECT_EQ(manager->m_TotalDownloadBytes, 0);
    server.GoDown();
    // The sizes cannot be asked any more, but the bundles on the device are enough, and the number
    // of GET requests stays as it was.
    EXPECT_EQ(Run(), "unsized complete");
    EXPECT_EQ(Fetched(), count);
}

TEST_F(AssetBundles, TheLastGoodVersionServesWhenANewOneFails) {
    EXPECT_EQ(Run(), "sized complete");
    Configure("ui_version", "2");
    // Version 2 arrives but is no archive, so version 1 has to be loaded in its place and the run
    // still counts as complete.
    Answer({{"v_64_2/Android/ui", {.body = "not what it should be"}}});
    EXPECT_EQ(Run(), "sized complete");
    EXPECT_TRUE(manager->LoadUIAsset("ui"));
    EXPECT_EQ(manager->m_ListAB["ui"]->m_VersionCode, 1);

    // Now falling back to the old version is not allowed, and the same broken bundle fails the
    // run.
    Configure("force_update_bundle", "1");
    EXPECT_EQ(Run(), "sized failed");
    Answer();
    EXPECT_EQ(Run(), "sized complete");
    // The cache knows a bundle by name and version, so the old one has to be looked up by the
    // address of version 1.
    const auto [name, old] = AssetBundleModel::GetCacheFormat("ui", AssetBundleManager::GetAssetBundleURL("ui", "", 1));
    EXPECT_FALSE(BundleCache::Has(name, old)); // gone once the new one is there
}

TEST_F(AssetBundles, AStalledDownloadEndsOnceAndTheNextRunIsUndisturbed) {
    const std::string whole = Archive::Write({{"enemy.ui", "object Sample\n"}});
    constexpr double kStall = HttpServer::kUntilReleased;
    // Four ways to stall: after the whole body, the same without a stated length, before any
    // answer, and with a body cut short.
    const HttpServer::Answer stalls[] = {
        {.body = whole, .pause = kStall},
        {.body = whole, .pause = kStall, .hidesLength = true},
        {.body = whole, .delay = kStall}, // not a single byte
        {.body = "x", .pause = kStall},   // nothing but the headers
    };
    const std::string path = AssetBundleManager::GetAssetBundleURL("enemy", "", 1).substr(server.Url().size());
    // Shortens the wait before a silent download is given up. The manager outlives this test, so
    // the usual value is put back below.
    const float usualPatience = std::exchange(manager->m_TimeCheckOffline, 0.3f);
    for (const HttpServer::Answer& stall : stalls) {
        server.On(path, [=](const HttpServer::Request& request) {
            // HEAD is answered at once, so sizing succeeds and only the download itself stalls.
            // The handler holds copies, because it runs on the server's thread.
            return request.method == "HEAD" ? HttpServer::Answer{.body = whole} : stall;
        });
        EXPECT_EQ(Run(), "sized failed") << &stall - stalls;
        server.Release(); // the rest comes too late
    }
    manager->m_TimeCheckOffline = usualPatience;
    server.On(path, {.body = whole});
    EXPECT_EQ(Run(), "sized complete");
    // Gives late callbacks of the stalled runs time to arrive. One of them would add a word to
    // `told`.
    World::Get().Run(1);
    EXPECT_EQ(told, "sized complete");
}

TEST_F(AssetBundles, TheActsComeWhenTheyAreNeededOrInTheBackground) {
    EXPECT_EQ(Run(), "sized complete");
    EXPECT_EQ(Run(/*isAdditional*/ true), "sized complete");
    EXPECT_EQ(manager->m_ListABDownload.size(), 12u);
    EXPECT_TRUE(manager->LoadBossAsset("boss_act_5"));
    EXPECT_TRUE(manager->IsAssetLoaded("ui"));

    manager->ClearCaches();
    // The slash matters: "/act_3" does not fit "boss_act_3", so that bundle is still served.
    Answer({{"/weapon", {.status = 404}}, {"/act_3", {.hangsUp = true}}});
    told.clear();
    manager->m_OnDownloadFail = [this](auto*) { told += "failed"; };
    manager->StartDownloadAsync();
    // The callback for completion is the one Run has set. Two bundles fail, yet a background run
    // skips them, reports no failure and loads the rest.
    EXPECT_TRUE(Await(World::Get(), [&] { return told == "complete"; }));
    EXPECT_FALSE(manager->IsAssetLoaded("weapon") || manager->IsAssetLoaded("act_3"));
    EXPECT_TRUE(manager->IsAssetLoaded("act_7"));
}

TEST_F(AssetBundles, ScenesWithoutTheirPartsAreLeftAsideButKept) {
    EXPECT_EQ(Run(), "sized complete");
    // Only the images have to be fetched again, and they fail. The scenes are whole on the device
    // but need them, so they are not loaded, while their file is kept for a later run.
    BundleCache::Remove("images");
    Answer({{"/images", {.status = 404}}});
    told.clear();
    manager->StartDownloadAsync();
    EXPECT_TRUE(Await(World::Get(), [&] { return told == "complete"; }));
    EXPECT_FALSE(manager->IsAssetLoaded("scene"));
    EXPECT_TRUE(manager->m_ListAB["scene"]->IsCached());
}

TEST_F(AssetBundles, ADownloadedSceneReplacesTheBuiltInOneWhileItIsLoaded) {
    const auto showsDownloaded = [](const char* scene) {
        SceneConfig::LoadScene(scene, /*showLoading*/ false);
        World::Get().Run(0.1);
        EXPECT_EQ(World::Get().SceneName(), scene);
        return World::Get().Scene()->FindBelow("Downloaded") != nullptr;
    };
    // The archive holds SceneEvent alone, so the intro keeps its built-in scene. The extra object
    // marks the downloaded one.
    Answer({{"/scene", {.body = Archive::Write({{"SceneEvent.ui", "object Scene\n  object Downloaded\n"}})}}});
    EXPECT_EQ(Run(), "sized complete");
    EXPECT_TRUE(showsDownloaded(SceneConfig::SCENE_EVENT));
    EXPECT_FALSE(showsDownloaded(SceneConfig::SCENE_INTRO));
    manager->UnloadAllScenes();
    EXPECT_FALSE(showsDownloaded(SceneConfig::SCENE_EVENT));
}

TEST_F(AssetBundles, SizesAskedInTurnEndAtTheFirstFailure) {
    const auto askInTurn = [this] {
        // Empty until the callback has come, which keeps "no answer yet" apart from "failed".
        std::optional<bool> outcome;
        // Fills the list whose sizes the next call asks for, so it has to come first.
        manager->InitListAssets(/*forDownloadAsync*/ false, /*isAdditionalAsset*/ true);
        manager->PrepareDownloadAssets([&](bool isSuccess) { outcome = isSuccess; });
        EXPECT_TRUE(Await(World::Get(), [&] { return outcome.has_value(); }));
        return outcome == true;
    };
    Answer({{"/act_2", {.status = 404}}});
    EXPECT_FALSE(askInTurn());
    // The second request fails and the other ten are not sent any more.
    EXPECT_EQ(server.Requests().size(), 2u);
    Answer({{"", {.body = "12345"}}});
    EXPECT_TRUE(askInTurn());
    // Twelve bundles of five bytes each make 60.
    EXPECT_EQ(manager->m_TotalDownloadBytes, 12 * 5);
}

TEST_F(AssetBundles, MayComeAllAtOnceOrAlone) {
    manager->DOWNLOAD_MULTI_TASK = true;
    Constants::USE_ASSET_BUNDLE = true;
    manager->m_OnDownloadComplete = [this] { told += "all "; };
    manager->StartDownloadAsync();
    EXPECT_TRUE(Await(World::Get(), [&] { return told == "all "; }));
    Constants::USE_ASSET_BUNDLE = false;
    EXPECT_TRUE(manager->IsAssetLoaded("act_7"));

    // A name that is not known has to report its failure and must not hinder the download after
    // it.
    for (const char* name : {"unheard_of", "ui"})
        manager->StartDownloadSingleBundle(
            name, [this](auto*) { told += "none "; }, [this] { told += "one"; });
    EXPECT_TRUE(Await(World::Get(), [&] { return told == "all none one"; })) << told;

    told.clear();
    manager->ClearCaches();
    Answer({{"/ui", {.status = 404}}});
    manager->StartDownloadSingleBundle(
        "ui", [this](auto*) { told += "failed"; }, [this] { told += "one"; });
    EXPECT_TRUE(Await(World::Get(), [&] { return !told.empty(); }));
    EXPECT_EQ(told, "failed") << "only a run in the background skips what fails";
}

TEST_F(AssetBundles, AModeWaitsForItsContent) {
    Constants::USE_ASSET_BUNDLE = true;
    World& world = World::Get();
    // One failing bundle is enough to keep the mode from opening.
    Answer({{"/act_2", {.status = 500}}});
    SceneConfig::LoadScene(SceneConfig::SCENE_SURVIVAL_MODE);
    world.Run(0.1);
    Time::SetScale(10); // it tries again by itself first
    EXPECT_TRUE(Await(world, [] { return Finger::IsShown("RETRY"); }));
    // The server recovers before the button is pressed, so the retry can succeed.
    Answer();
    World::Get().Run(0.5);
    Finger::Click("RETRY");
    EXPECT_TRUE(Await(world, [&] { return world.SceneName() == SceneConfig::SCENE_SURVIVAL_MODE; }));
    EXPECT_TRUE(Await(world, [&] { return world.SceneName() == SceneConfig::SCENE_SPLASH; })) << "there is no hero";

    SceneConfig::LoadScene(SceneConfig::SCENE_HOME); // has all it needs
    world.Run(0.1);
    EXPECT_EQ(world.SceneName(), SceneConfig::SCENE_HOME);
    Constants::USE_ASSET_BUNDLE = false;
}

} // namespace
