/*
 * Checks how ImageCacheMgr fetches pictures ahead of their use and remembers which ones it has. A
 * local server answers with a one-pixel PNG unless a test sets something else, and the tests read
 * progress from GamePlayerPrefs and from the requests the server has counted.
 */
#include "framework/assets/ImageCacheMgr.h"

#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Rows.h"
#include "engine/draw/Picture.h"
#include "engine/http/Network.h"
#include "framework/assets/AssetServer.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "support/Await.h"
#include "support/HttpServer.h"

namespace {

struct ImagePrefetch : testing::Test {
    OpenDatabase database;
    HttpServer server;

    ImagePrefetch() {
        AssetServer::Endpoint = server.Url();
        server.OnAny([](const auto&) { return HttpServer::Answer{.body = Pixels{1, 1, {0xffffffff}}.ToPng()}; });
    }
    // Endpoint and the pretended network state are static and would reach the tests that follow.
    ~ImagePrefetch() override {
        AssetServer::Endpoint = "";
        Network::Pretend(std::nullopt);
    }
    bool Await(std::function<bool()> condition) { return ::Await(World::Get(), condition); }
};

TEST_F(ImagePrefetch, GearComesAFewPiecesAtATimeUntilAllIsThere) {
    for (int id = 1000; id < 1007; id++) {
        auto gear = std::make_shared<DBGearConfig>();
        gear->id = gear->gearId = id;
        // A name that would lead out of the picture folder must never be requested.
        gear->name_code = id == 1003 ? "../secret" : "Gear_" + std::to_string(id);
        DBHelper::AddNewItem<DBGearConfig>(gear);
    }
    // Shortens the waits between the pieces.
    Time::SetScale(20);
    const auto isKept = [](int id) { return GamePlayerPrefs::IsGearImageCache(id); };
    Network::Pretend(false);
    ImageCacheMgr::StartLoadCacheGear(); // nothing without a network
    Network::Pretend(true);
    ImageCacheMgr::StartLoadCacheGear();
    EXPECT_TRUE(Await([&] { return isKept(1004); }));
    // One call goes through five ids, 1000 to 1004, and the refused 1003 uses up its turn. 1005
    // has to wait for the next call.
    EXPECT_FALSE(isKept(1003) || isKept(1005));
    ImageCacheMgr::StartLoadCacheGear();
    EXPECT_TRUE(Await([&] { return std::ranges::all_of(std::array{1000, 1001, 1002, 1005, 1006}, isKept); }));
    EXPECT_EQ(server.Count("/images/Gears/Tanker/Gear_1000.png"), 1);
    // Seven pieces less the refused one. The call without a network and the pieces already kept
    // add no request.
    EXPECT_EQ(server.Requests().size(), 6u);
}

TEST_F(ImagePrefetch, TheSpeakersCountOnlyOnceTheyAreThere) {
    const auto isDone = [] { return GamePlayerPrefs::GetInt("pref_load_cache_images_18") > 0; };
    server.On("/images/Character/jenny.png", {.status = 503});
    ImageCacheMgr::LoadCache();
    EXPECT_TRUE(Await([&] { return server.Count("/images/Character/jenny.png") == 1; }));
    // Lets the 503 be handled, so that the check does not merely come too early.
    World::Get().Run(0.1);
    EXPECT_FALSE(isDone());
    server.On("/images/Character/jenny.png", {.body = Pixels{1, 1, {0xffffffff}}.ToPng()});
    // As the flag was not set, this call asks again and can finish.
    ImageCacheMgr::LoadCache();
    EXPECT_TRUE(Await(isDone));
}

} // namespace
