#include "arena/battle/Battle.h"
#include "arena/league/SceneArena.h"
#include "arena/market/ArenaShopItem.h"
#include "backend/api/ErrorMgr.h"
#include "data/facade/Rooms.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/items/NewItems.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "hero_screens/room/SceneEquipment.h"
#include "shell/home/RoomController.h"
#include "support/LoggedErrors.h"
#include "support/Road.h"

namespace {

// A player of level 9 with three well-trained heroes and no backend, through the real buttons. He meets bots, and wins.
class ArenaRoad : public Road {
protected:
    static constexpr int kBob = 5, kSkar = 7;

    ArenaRoad() : Road("arena") {
        m_StartsAt = DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = 13}, DateTime::Kind::Utc);
        Configure(R"({"arena_matching_power": 100000})");
        ComeHome();
        Save()->level = 9;
        Save()->gold = 5000;
        DBHelper::SaveGameData(Save());
        for (const int id : {2, kBob}) DBHelper::SavePlayerHero(NewItems::Hero(id));
        for (const auto& hero : DBHelper::GetListPlayerHeros()) {
            hero->level = 40;
            DBHelper::SavePlayerHero(hero);
        }
        GamePlayerPrefs::SetInt(SceneEquipment::SHOW_POPUP_HELP, 1);
        GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_PLAY_FIRST_GAME, 1); // else a restart begins a new game
        ComeHome();
        Random::Seed(1);
    }

    static RoomController& Room() {
        const auto rooms = Object::FindAllOfType<RoomController>();
        return **std::ranges::find(rooms, static_cast<int>(HomeRoom::Pvp), &RoomController::roomId);
    }

    int Fight() {
        Press("btnStart", "PopupChooseEnemy");
        Press("btnAttack1", "SceneArenaPrepare");
        Press("btnSuggest", "SceneArenaPrepare");
        Press("btnStart", "SceneArenaMode");
        const int survivors = Battle::ToTheEnd().value().aliveHeros;
        Expect("PopupArenaVictory");
        Press("btnContinue", "PopupChestOpen");
        Press("OK", "SceneArena");
        return survivors;
    }
};

TEST_F(ArenaRoad, TwoVictoriesBuyShardsAndAllIsThereAfterARestart) {
    Finger::Click(*Room().btnUpgrade->GetObject());
    ComeHome(/*minutesLater*/ 60);
    Finger::Click(*Room().btnComplete->GetObject());
    Expect("SceneHome");
    Finger::Click(*Room().GetObject());
    Expect("SceneArena");
    const int trophies = 2 * 10 + 2 * (Fight() + Fight());
    EXPECT_EQ(Finger::TextOf("txtTicket"), "1/3");

    Press("btnShopArena", "PopupArenaShop");
    Finger::Click(*Object::FindAllOfType<ArenaShopItem>().back()->bgBuy);
    Expect("PopupChestOpen");
    Press("OK", "PopupArenaShop");

    ComeHome();
    const auto arena = ArenaUtils::MyArena();
    EXPECT_EQ(arena->trophy, trophies);
    EXPECT_EQ(arena->token, 0);
    EXPECT_EQ(arena->ticket, 1);
    EXPECT_EQ(arena->heros->arena_win, 2);
    EXPECT_EQ(DBHelper::GetHeroShard(kSkar)->count, 3);
}

TEST_F(ArenaRoad, AFullDiskIsExplainedAndTheSamePressWorksOnceThereIsRoom) {
    ExpectError("readonly database");
    const auto fill = [](bool on) { Database::Get().Run(on ? "pragma query_only = on" : "pragma query_only = off"); };
    const auto press = [](const char* button) {
        Finger::Click(button);
        World::Get().Run(3);
    };
    SceneArena::Open();
    Expect("SceneArena");
    fill(true);
    press("btnStart");
    EXPECT_EQ(Finger::TextOf("m_LbMsg"), ErrorMgr::getErrorCodeString(ErrorCode::kLocalFailure));
    press("OK");
    fill(false);
    for (const char* button : {"btnStart", "btnAttack1", "btnSuggest"}) press(button);
    fill(true);
    press("btnStart");
    EXPECT_EQ(Finger::TextOf("m_LbMsg"), ErrorMgr::getErrorCodeString(ErrorCode::kLocalFailure));
    press("OK");
    fill(false);
    press("btnStart");
    EXPECT_EQ(World::Get().SceneName(), "ArenaMode");

    fill(true);
    Battle::ToTheEnd();
    World::Get().Run(5);
    press("btnContinue");
    TakePicture("arena-unsaved");
    EXPECT_EQ(Finger::TextOf("m_LbMsg"), ErrorMgr::getErrorCodeString(ErrorCode::kLocalFailure));
    fill(false);
    press("RETRY");
    EXPECT_TRUE(Finger::IsShown("RESULT") || Finger::IsShown("OK"));
    EXPECT_EQ(ArenaUtils::MyArena()->heros->arena_win, 1);
}

}
