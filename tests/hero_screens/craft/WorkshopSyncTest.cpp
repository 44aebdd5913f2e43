#include "backend/account/AccountCalls.h"
#include "backend/api/APIHelper.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "economy/craft/CraftActions.h"
#include "economy/craft/CraftUtils.h"
#include "hero_screens/HeroRoom.h"
#include "support/Await.h"
#include "support/Backend.h"

namespace {

class WorkshopSync : public HeroRoom {
protected:
    WorkshopSync() {
        APIHelper::SetPlayerToken(Backend::TokenOf(Backend::kFirstId));
        save->playerId = Backend::kFirstId;
        DBHelper::ReplaceGameData(save);
        UpdateTaskMgr::getInstance()->Init();
        Time::SetWallClock(DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = 12}, DateTime::Kind::Utc));
    }
    ~WorkshopSync() override { APIHelper::ClearPlayerToken(); }

    std::string LastSent(std::string_view pathEnd) const {
        std::string body = "[]";
        for (const Backend::Change& change : backend.Changes())
            if (change.path.ends_with(pathEnd)) body = change.body;
        return body;
    }
    // The device forgets its jobs and gear, and the backend gives back what it was sent last.
    void SendAndReload() {
        std::optional<bool> isSent, isLoaded;
        UpdateTaskMgr::getInstance()->SendAll([&](bool ok) { isSent = ok; });
        ASSERT_TRUE(Await(World::Get(), [&] { return isSent.has_value(); }) && *isSent);
        for (const char* loss :
             {"delete from DBPlayerComposeGear", "delete from DBPlayerGear", "update DBPlayerHero set busy_status = 9"})
            Database::Get().Run(loss);
        backend.On(
            "/v2/player/load_player_data",
            {.body = R"({"success":1,"data":{"game_data":)" + LastSent("update_game_data") + R"(,"player_heros":)" +
                     LastSent("add_new_hero") + R"(,"gears":)" + LastSent("add_new_gear") +
                     R"(,"player_compose_gears":[)" + LastSent("update_craft_gear") + "]}}"});
        APIHelper::LoadPlayerData("", "", [&](bool ok, int, const auto*) { isLoaded = ok; });
        ASSERT_TRUE(Await(World::Get(), [&] { return isLoaded.has_value(); }) && *isLoaded);
    }
    int Busy() const { return DBHelper::GetDBPlayerHeroById(hank->uid)->busy_status; }

    Backend backend;
};

TEST_F(WorkshopSync, AReloadBringsBackTheRunningJobAndLaterItsItem) {
    constexpr int kUnCommon = 2, kVideoMinutes = 30;
    const auto started = OfflineLogic::ComposeGear(kUnCommon, hank->uid, static_cast<int>(HeroClass::Assault),
                                                   static_cast<int>(GearType::Helmet));
    ASSERT_TRUE(started.success);
    const Text job = started.data.player_compose_gear->uid;
    const auto gold = save->gold;
    OfflineLogic::OpenGear(job, "ads");
    Time::SetWallClock(Time::UtcNow().AddMinutes(10));
    SendAndReload();
    const auto running = DBHelper::GetListPendingComposeGears();
    ASSERT_EQ(running.Count(), 1);
    EXPECT_NEAR(CraftUtils::ProgressOf(*running[0], *DBHelper::GetComposeGearConfig(kUnCommon)).passed,
                10 + kVideoMinutes, 1);
    EXPECT_EQ(DBHelper::GetGameData()->gold, gold);
    EXPECT_EQ(Busy(), 1);

    const auto made = OfflineLogic::OpenGear(job, "ruby").data.new_item.gear;
    ASSERT_TRUE(made);
    SendAndReload();
    EXPECT_TRUE(DBHelper::GetListPendingComposeGears().empty());
    EXPECT_TRUE(DBHelper::getDBPlayerGearByUId(made->uid));
    EXPECT_EQ(Busy(), 0);
}

}
