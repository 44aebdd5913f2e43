#include "arena/ArenaPlayer.h"
#include "arena/leaderboard/LeaderBoardPanels.h"
#include "arena/league/ArenaTopPlayer.h"
#include "arena/league/PopupChooseEnemy.h"
#include "arena/league/SceneArena.h"
#include "data/state/ArenaManager.h"
#include "framework/dialogs/PopupError.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/scenes/SceneConfig.h"
#include "support/LoggedErrors.h"

using Boards::Rival;
using Finger::IsShown;
using Finger::TextOf;

namespace {

struct LeagueScreens : ArenaPlayer {
    static void Visit(const char* scene) {
        SceneConfig::LoadScene(scene, /*showLoading*/ false);
        World::Get().Run(2);
    }
    static void WaitFor(const char* element) {
        ASSERT_TRUE(Await(World::Get(), [&] { return IsShown(element); })) << element;
        World::Get().Run(1);
    }
    static Text FirstOpponent() {
        return TextIn(*PopupChooseEnemy::Existing()->enemyList->GetComponentInChildren<ArenaEnemy>(), "txtName");
    }
};

TEST_F(LeagueScreens, WithoutABackendTheListIsEmptyAndBotsWait) {
    Visit("SceneArena");
    EXPECT_TRUE(IsShown("m_EmptyHint"));
    EXPECT_EQ(TextOf("txtIndex"), "--");
    Press("btnStart");
    const Text first = FirstOpponent();
    Finger::Click("btnReset");
    World::Get().Run(0.2);
    Press("btnReset"); // a double click
    const Text bought = FirstOpponent();
    EXPECT_NE(bought, first);
    EXPECT_EQ(save->ruby, 450);
    SetClock("2026-03-02 12:00:01");
    World::Get().Run(2);
    EXPECT_NE(FirstOpponent(), bought) << "the open dialog renews them";

    Press("btnAttack3");
    EXPECT_EQ(ArenaManager::Existing()->enemyRank, ArenaUtils::GetListEnemy()[2]->rank);
    EXPECT_EQ(Mine()->ticket, 3);
}

TEST_F(LeagueScreens, ATicketIsBoughtOrWaitedFor) {
    ArenaUtils::CheckTicketTime();
    Mine()->ticket = 0;
    Visit("SceneArena");
    EXPECT_EQ(TextOf("txtStart"), "BUY A TICKET");
    Press("btnStart");
    Press("btnBuyTicket");
    EXPECT_EQ(save->ruby, 450);
    EXPECT_EQ(TextOf("txtTicket"), "1/3");
    SetClock("2026-03-02 12:00:01");
    World::Get().Run(2);
    EXPECT_EQ(TextOf("txtTicket"), "2/3");
}

TEST_F(LeagueScreens, AFailedBoardBlocksTheFightUntilItsTabLoadsIt) {
    Backend backend;
    Visit("SceneArena");
    ASSERT_TRUE(Await(World::Get(), [] { return PopupError::Existing() != nullptr; }));
    PopupError::Existing()->RemovePopup();
    World::Get().Run(1);
    Press("btnStart");
    EXPECT_FALSE(PopupChooseEnemy::Existing());
    PopupError::Existing()->RemovePopup();

    const std::string big = "<size=90>Big" + std::string(20'000, '!');
    Boards::Serve(backend,
                  {.top = {Rival{.id = Me(), .rank = 2}, Rival{.id = 9, .rank = 1, .name = big}}, .myRank = 2});
    Press("TIN");
    WaitFor("myArena");
    const auto* scene = Object::FindOfType<SceneArena>();
    EXPECT_EQ(scene->arenaTopAdapter->GetObject()->GetComponentInChildren<ArenaTopPlayer>()->txtName->GetText(),
              Label::Escape(big.substr(0, 60)));
    EXPECT_EQ(TextIn(*scene->myArena, "txtIndex"), "2");
    Press("btnStart");
    EXPECT_TRUE(IsShown("btnAttack1"));
}

TEST_F(LeagueScreens, WhomASeasonHasMovedSeesHisNewLeagueAtOnce) {
    Backend backend;
    Download(backend, {.top = {Rival{.id = 9, .rank = 1}}, .myBoard = 4}); // as the home does
    Boards::Serve(backend, {.top = {Rival{.id = Me(), .rank = 3}}, .myRank = 3, .myBoard = 4});
    Visit("SceneArena");
    WaitFor("myArena");
    const auto* scene = Object::FindOfType<SceneArena>();
    EXPECT_EQ(TextIn(*scene->myArena, "txtIndex"), "3");
    EXPECT_EQ(scene->arenaTopAdapter->GetObject()->GetComponentsInChildren<ArenaTopPlayer>().size(), 1u);
}

TEST_F(LeagueScreens, TheListThatTheHomeAsksForLiftsNobodysVeil) {
    PopupLoading::Show("somebody else waits");
    ArenaUtils::PreloadTopList();
    World::Get().Run(1);
    EXPECT_TRUE(IsShown("bgTransparent"));
}

TEST_F(LeagueScreens, AMarketSellsOnceAndRenewsWhileItIsOpen) {
    Mine()->token = 1000;
    Visit("SceneArena");
    Press("btnShopArena");
    ExpectError("readonly database"); // a full disk sells nothing, and the same press works once there is room
    Database::Get().Run("pragma query_only = on");
    Press("bgBuy");
    Press("OK");
    Database::Get().Run("pragma query_only = off");
    Press("bgBuy");
    World::Get().Run(2);
    Press("OK");
    const int left = Mine()->token;
    EXPECT_LT(left, 1000);
    Press("SOLD");
    EXPECT_TRUE(IsShown("You can buy this only once."));
    EXPECT_EQ(Mine()->token, left);
    SetClock("2026-03-02 12:00:01");
    World::Get().Run(2);
    EXPECT_FALSE(IsShown("SOLD"));
}

TEST_F(LeagueScreens, LeaderboardsLoadOnceAFrameAndFindThePlayerByHisId) {
    Backend backend;
    const auto player = std::make_shared<DBPlayer>();
    player->id = Me();
    player->username = "Guest";
    DBHelper::SavePlayer(player);
    Boards::ServeLeaders(backend, 200, Me(), 150);
    Visit("SceneLeaderBoard");
    WaitFor("myScore");
    EXPECT_EQ(TextIn(*Object::FindOfType<BaseLeaderBoardPanel>()->myScore, "txtIndex"), "150");
    EXPECT_EQ(TextIn(*Object::FindOfType<BaseLeaderBoardPanel>()->myScore, "txtScore"),
              Grouped(ArenaUtils::GetMyBestPower()));
    Press("tabGold");
    EXPECT_EQ(TextOf("txtRecord"), "3B");
    Press("750.00M");
    EXPECT_FALSE(Object::FindOfType<LDHeroItem>()) << "his only hero is unknown";
    Visit("SceneLeaderBoard");
    EXPECT_EQ(TextOf("txtRecord"), "999,999");
    EXPECT_EQ(backend.Count("/v2/leaderboard/get_top"), 1);
}

}
