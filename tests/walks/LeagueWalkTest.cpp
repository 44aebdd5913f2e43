/*
 * Walks the arena and the leaderboards. ArenaAlone runs without a served backend, while Boards
 * first looks at the leaderboard that way and then again with prepared rivals. The prepared boards
 * place the player at rank 3, so the own row can be found and waited for.
 */
#include "arena/Boards.h"
#include "arena/leaderboard/SceneLeaderBoard.h"
#include "arena/league/SceneArena.h"
#include "economy/arena/ArenaUtils.h"
#include "support/Await.h"
#include "support/RemoteValues.h"
#include "walks/ScreenWalk.h"

WALK(ArenaAlone, "SceneArena", "PopupArenaLeague", "PopupChooseEnemy", "PopupArenaTicket", "PopupArenaShop") {
    OwnHero(kMia, 12, 2);
    OwnHero(kJenny, 50, 5);
    Visit("SceneArena", "SceneArena");
    Finger::Click("btnShopArena");
    Look("PopupArenaShop");
    Press("Close");
    // The league is clicked by its visible text, which depends on the language at the end of the
    // device name.
    Finger::Click(GetParam().ends_with("en") ? "LEGEND" : "HUYỀN THOẠI");
    Glance("PopupArenaLeague");
    Finger::Click("btnStart");
    Glance("PopupChooseEnemy");
    // With no tickets left, the same start button asks for tickets instead of offering enemies.
    ArenaUtils::MyArena()->ticket = 0;
    Finger::Click("btnStart");
    Glance("PopupArenaTicket");

    UseRemoteValues(R"({"lv_show_offer": 99})");
    Visit("Home", "SceneHome");
    Open("btnBlackMarket", "PopupArenaShop");
    Finger::Click("bgBuy");
    Look("PopupChestOpen", 3);
    PressWords("OK");
    Glance("PopupArenaShop");
}

WALK(Boards, "SceneArena", "SceneLeaderBoard") {
    UseRemoteValues(R"({"lv_show_offer": 99})");
    Visit("Home", "SceneHome");
    // Board rows can arrive later than the scene, so the picture waits until the player's own row
    // is shown.
    const auto lookWhenLoaded = [&](const char* screen, const char* ownRow) {
        Wait(1);
        Await(World::Get(), [&] { return Finger::IsShown(ownRow); });
        Look(screen);
    };
    Finger::Click("btnLeaderBoard");
    lookWhenLoaded("SceneLeaderBoard", "myScore");
    Open("myScore", "SceneLeaderBoard");

    // Lives until the end of the walk, because the screens opened below are served from it.
    Backend backend;
    const int me = DBHelper::GetPlayerId();
    Boards::ServeLeaders(backend, 200, me, 3);
    SceneLeaderBoard::Open();
    lookWhenLoaded("SceneLeaderBoard", "myScore");
    for (const char* tab : {"tabHero", "tabGold"}) Open(tab, "SceneLeaderBoard");

    Boards::League league{.myRank = 3};
    // Both numbers fall with the rank: rank 1 has 2500000 power and 12000 trophies, rank 3 has
    // 833333 and 4000, rank 50 has 50000 and 240. Rank 3 gets the player's id and has to agree
    // with myRank.
    for (int rank = 1; rank <= 50; ++rank)
        league.top.push_back(Boards::Rival{
            .id = rank == 3 ? me : 100 + rank, .rank = rank, .power = 2'500'000 / rank, .trophies = 12000 / rank});
    Boards::Serve(backend, league);
    const auto arena = ArenaUtils::MyArena();
    arena->board = 7;
    DBHelper::AddNewItem(arena);
    SceneArena::Open();
    lookWhenLoaded("SceneArena", "myArena");
}
