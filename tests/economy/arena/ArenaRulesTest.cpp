#include "arena/ArenaPlayer.h"
#include "backend/operations/ArenaOperations.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Arena.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Heroes.h"
#include "data/state/ArenaManager.h"
#include "data/state/PlayerToken.h"
#include "economy/arena/ArenaActions.h"
#include "economy/arena/ArenaShopUtils.h"
#include "economy/arena/BotUtils.h"
#include "economy/arena/EnemyUtils.h"
#include "economy/heroes/HeroCosts.h"
#include "support/LoggedErrors.h"
#include "support/RemoteValues.h"

using Boards::Rival;
using testing::ElementsAre;

namespace {

struct ArenaRules : ArenaPlayer {
    static std::vector<int> Ids(const Rows<DBTopArena>& rows) {
        std::vector<int> ids;
        for (const auto& row : rows) ids.push_back(row->playerId);
        return ids;
    }
    static ArenaMatchData Fight(const Row<DBTopArena>& enemy, bool isWin, int survivors = 2) {
        ArenaManager::getInstance()->m_Enemy = enemy;
        const int myRank = std::max(ArenaUtils::FindMyRank(), 0);
        return OfflineLogic::FinishArenaMatch(isWin, enemy->playerId, survivors, myRank, enemy->rank, Mine()->board)
            .data;
    }
    static std::string Queued(const char* task) {
        std::string all;
        for (const auto& row : DBService::GetPendingUpdateTask(0))
            if (row->name_code == task) all += row->data;
        return all;
    }
    static Row<DBArenaShopGenerateItem> Item(const char* market, int shopId) {
        const auto stock = ArenaShopUtils::GetListShopItems(market);
        const auto found = std::ranges::find(stock, shopId, &DBArenaShopGenerateItem::shop_id);
        return found == stock.end() ? nullptr : *found;
    }
};

TEST_F(ArenaRules, ATicketComesWithEveryFrameEntered) {
    const struct {
        const char* now;
        int held, tickets;
    } steps[] = {
        {"2026-03-02 10:30:00", 0, 3}, // the first look fills them
        {"2026-03-02 11:59:00", 0, 0}, {"2026-03-02 12:01:00", 0, 1}, {"2026-03-02 17:30:00", 0, 2},
        {"2026-03-02 18:00:01", 5, 3}, {"2026-03-09 00:00:00", 1, 3},
    };
    for (const auto& step : steps) {
        SetClock(step.now);
        Mine()->ticket = step.held;
        ArenaUtils::CheckTicketTime();
        EXPECT_EQ(Mine()->ticket, step.tickets) << step.now;
    }
}

TEST_F(ArenaRules, AFightAgainstABotIsSettledAndTheBotReplaced) {
    const struct {
        bool isWin;
        int survivors, trophies, tokens;
    } fights[] = {{false, 3, 0, 4}, {true, 3, 16, 16}, {true, 1, 28, 28}, {false, 1, 20, 32}};
    for (const auto& fight : fights) {
        const auto before = ArenaUtils::GetListEnemy();
        const Text fought = before[0]->id, waiting = before[1]->id;
        Fight(before[0], fight.isWin, fight.survivors);
        ArenaUtils::UpdateCurrentHeros();
        DBHelper::ForgetEverything();
        EXPECT_EQ(Mine()->trophy, fight.trophies);
        EXPECT_EQ(Mine()->token, fight.tokens);
        const auto after = ArenaUtils::GetListEnemy();
        EXPECT_EQ(after.Count(), 3);
        EXPECT_EQ(std::ranges::count(after, fought, &DBTopArena::id), 0);
        EXPECT_EQ(std::ranges::count(after, waiting, &DBTopArena::id), 1);
    }
    EXPECT_EQ(Queued("task_update_enemy_trophy"), "");
    EXPECT_EQ(Mine()->heros->arena_win, 2);
    SetClock("2026-03-02 12:00:01");
    ArenaUtils::GetListEnemy();
    EXPECT_EQ(Mine()->heros->arena_win + Mine()->heros->arena_lose, 0);
}

TEST_F(ArenaRules, ARankedMatchMovesBothPlayersTrophies) {
    Backend backend;
    Mine()->board = 1;
    Download(backend, {.top = {Rival{.id = Me(), .rank = 20}, Rival{.id = 30, .rank = 10, .trophies = 5}}});
    const auto enemies = ArenaUtils::GetListEnemy();
    ASSERT_THAT(Ids(enemies), ElementsAre(30));

    const ArenaMatchData result = Fight(enemies[0], /*isWin*/ true);
    EXPECT_THAT((std::vector{result.scoreA, result.scoreB, result.arena_token}), ElementsAre(17, 9, 13));
    EXPECT_EQ(result.enemy_arena->arena->trophy, 0);
    EXPECT_EQ(Queued("task_update_enemy_trophy"), R"({"player_id":30,"trophy_change":-9})");
}

TEST_F(ArenaRules, OpponentsComeFromThreeWindowsOfPower) {
    Backend backend;
    UseRemoteValues(R"({"arena_competitor_normal": 10, "arena_competitor_hard": 100, "arena_competitor_easy": 50})");
    const struct {
        std::vector<int> stronger; // than the player, for the players from id 10 on
        std::vector<int> drawn;    // normal, hard, easy
    } cases[] = {
        {{-61, -60, -11, 10, 11, 89, 110, 111}, {13, 16, 11}},
        {{-20, 50, 500}, {10, 12, 11}}, // somebody weaker, somebody stronger, anybody
    };
    for (const auto& c : cases) {
        Boards::League league{.top = {Rival{.id = Me(), .rank = 40}}};
        const int power = ToInt(ArenaUtils::GetMyBestPower());
        for (int id = 10; const int more : c.stronger) league.top.push_back(Rival{.id = id++, .power = power + more});
        Download(backend, league);
        EXPECT_EQ(Ids(EnemyUtils::RandomNewEnemy()), c.drawn);
    }
}

TEST_F(ArenaRules, WhoIsAloneMeetsTheArenasOwnTeamsAndNewOpponentsCostOnlyWhenTheyAreNew) {
    Backend backend;
    UseRemoteValues(R"({"arena_matching_power": 1})");
    Mine()->power = 1;
    const Rival me{.id = Me(), .rank = 1}, other{.id = 10}, noTeam{.id = 11, .heroes = {}};
    const struct {
        Boards::League league;
        std::vector<int> opponents;
        int price;
    } cases[] = {
        {{.top = {me}}, {-1, -1, -1}, 50},
        {{.top = {me, noTeam}, .byPower = {me}}, {-1, -1, -1}, 50},
        {{.top = {me}, .byPower = {me, other}}, {10}, 0},
        {{.top = {me, other}}, {10}, 0},
    };
    for (const auto& c : cases) {
        Download(backend, c.league);
        EnemyUtils::RandomNewEnemy();
        EXPECT_EQ(Ids(ArenaUtils::GetListEnemy()), c.opponents);
        const int before = save->ruby;
        EXPECT_EQ(Ids(OfflineLogic::ResetArena(/*needRuby*/ true).data.list_enemy), c.opponents);
        EXPECT_EQ(before - save->ruby, c.price);
    }
}

TEST_F(ArenaRules, AStrongPlayerWithoutARankMeetsEachOfThePowerBoardOnce) {
    Backend backend;
    UseRemoteValues(R"({"arena_matching_power": 40000})");
    Download(backend, {.top = {Rival{.id = Me(), .rank = 41}, Rival{.id = 10}},
                       .byPower = {Rival{.id = 10}, Rival{.id = 11}, Rival{.id = 12}, Rival{.id = 13}}});
    EXPECT_EQ(DBHelper::GetTopArena(0).Count(), 2) << "one player is on both boards";
    Mine()->power = 39999;
    EXPECT_THAT(Ids(ArenaUtils::GetListEnemy()), ElementsAre(-1, -1, -1));
    Mine()->power = 40000;
    EnemyUtils::RandomNewEnemy();
    std::set<int> met;
    for (const int offered : {3, 3, 2, 1}) {
        const auto enemies = ArenaUtils::GetListEnemy();
        ASSERT_EQ(enemies.Count(), offered);
        met.insert(enemies[0]->playerId);
        Fight(enemies[0], /*isWin*/ true);
    }
    EXPECT_THAT(met, ElementsAre(10, 11, 12, 13));
}

TEST_F(ArenaRules, AnybodyOfTheBoardTakesThePlaceOfAFoughtOpponent) {
    Backend backend;
    UseRemoteValues(R"({"arena_matching_power": 1, "arena_competitor_normal": 100, "arena_competitor_easy": 500,
                        "arena_competitor_hard": 500})");
    const int power = Mine()->power = ToInt(ArenaUtils::GetMyBestPower());
    Download(backend, {.top = {Rival{.id = Me(), .rank = 41}},
                       .byPower = {Rival{.id = 10, .power = power}, Rival{.id = 11, .power = power + 500},
                                   Rival{.id = 12, .power = power - 500}, Rival{.id = 13, .power = 50 * power}}});
    const auto enemies = ArenaUtils::GetListEnemy();
    EXPECT_THAT(Ids(enemies), testing::UnorderedElementsAre(10, 11, 12));
    Fight(enemies[0], /*isWin*/ true);
    EXPECT_THAT(Ids(ArenaUtils::GetListEnemy()), testing::Contains(13));
}

TEST_F(ArenaRules, TheTeamsThatComeWithTheGameFightWithThePowerThatTheyShow) {
    Mine()->power = 20'000;
    const auto enemies = EnemyUtils::RandomNewEnemy();
    ASSERT_EQ(enemies.Count(), 3);
    for (const auto& enemy : enemies) {
        int power = 0;
        for (DBArenaHero hero : enemy->arena->heros->hero_list) {
            const auto mine = DBHelper::GetHeroFromConfig(DBHelper::GetHeroConfigById(hero.heroId));
            for (const auto& skill : mine->m_ListSkill) DBHelper::SetHeroSkillLevel(*skill, 20); // that's his own
            hero.power = 0;
            power += ToInt(ArenaUtils::GetArenaHero(hero, /*bot*/ 0)->m_TotalPower);
        }
        EXPECT_EQ(enemy->arena->heros->total_power, power);
        EXPECT_GT(power, 3000);
    }
}

TEST_F(ArenaRules, BrokenTeamsAreMendedOrNeverDrawn) {
    using Boards::Hero;
    Backend backend;
    const std::string items = R"([{"type":0,"item_id":9999},{"type":0,"item_id":41,"item_level":-3}])";
    Download(
        backend,
        {.top = {Rival{.id = Me(), .rank = 1}, R"({"playerId":10})", Rival{.id = 11, .heroes = {Hero(99), Hero(0)}},
                 R"({"playerId":12,"arena":{"bot":1,"heros":{"hero_list":[{"heroId":4,"hp":0}]}}})",
                 Rival{.id = 13, .heroes = {Hero(77), Hero(4, -2, 9, items), Hero(1), Hero(2), Hero(3)}}}});
    EXPECT_THAT(Ids(DBHelper::GetTopArena(0)), ElementsAre(Me(), 10, 11, 12, 13));
    const auto enemies = ArenaUtils::GetListEnemy();
    ASSERT_THAT(Ids(enemies), ElementsAre(13));
    const auto team = enemies[0]->arena->heros->hero_list;
    ASSERT_EQ(team.Count(), 3);
    const auto first = ArenaUtils::GetArenaHero(team[0], 0);
    EXPECT_THAT((std::vector{first->m_HeroConfigId, first->m_Level, first->m_Evolve, first->m_Weapon->m_WeaponConfigId,
                             first->m_Weapon->m_Level}),
                ElementsAre(4, 1, 5, 41, 1));
}

TEST_F(ArenaRules, TheLastListServesAgainButNotAnotherPlayer) {
    Backend backend;
    Download(backend, {.myRank = 7, .myBoard = 2});
    EXPECT_EQ(Mine()->board, 2);
    Boards::Serve(backend, {.myRank = 8, .myBoard = 99});
    const auto rank = [] {
        std::optional<int> told;
        APIHelper::GetArenaTop(3, 0, 0, [&](bool ok, int, const auto* r) { told = ok ? r->data.player_rank : -1; });
        Await(World::Get(), [&] { return told.has_value(); });
        return told;
    };
    EXPECT_EQ(rank(), 7);
    APIHelper::SetPlayerToken("another");
    EXPECT_EQ(rank(), 8);
    EXPECT_EQ(Mine()->board, 2) << "99 is no league";
}

TEST_F(ArenaRules, TheLeaderboardsRankByThePowerOfNow) {
    Grow(9, 1);
    const std::string sent = TaskCreator::AddTaskUpdateGameData.body("");
    EXPECT_THAT(sent, testing::HasSubstr("\"total_power\":" + std::to_string(ToInt(ArenaUtils::GetMyBestPower()))));
}

TEST_F(ArenaRules, BotsComeFromTheRemoteTableUnlessItIsBroken) {
    const int known = DBHelper::GetListHeroConfigs().Count();
    const struct {
        int heroes;
        const char *level, *weapon;
        bool isUsed;
    } tables[] = {{3, "77,77", "11", true},
                  {3, "77", "11", false},
                  {3, "77,77", "9999", false},
                  {known + 1, "77,77", "11", false}};
    for (const auto& t : tables) {
        std::string weights = "1";
        for (int i = 1; i < t.heroes; i++) weights += ",1";
        UseRemoteValues(R"({"arena_hero_bot": {"hero_popular": [)" + weights + R"(], "level": [)" + t.level +
                        R"(], "weapon": [)" + t.weapon + R"(], "weapon_level": [1,1], "hp": [5,6]}})");
        const auto bot = BotUtils::CreateFakeEnemy(BotUtils::ENEMY_BOARD);
        std::set<int> heroes;
        for (const DBArenaHero& hero : bot->arena->heros->hero_list) {
            heroes.insert(hero.heroId);
            EXPECT_EQ(hero.level == 77 && hero.hp == 5, t.isUsed)
                << t.heroes << " heroes " << t.level << " " << t.weapon;
        }
        EXPECT_EQ(heroes.size(), 3u);
    }
}

TEST_F(ArenaRules, AStockLastsForItsFrameOrUntilItIsRenewed) {
    const auto buy = [](const char* market, int shopId) {
        return OfflineLogic::BuyArenaShopItem(Item(market, shopId)).success;
    };
    EXPECT_FALSE(ArenaShopUtils::CanBuy("arena"));
    Mine()->token = 48;
    const int shards = DBHelper::GetHeroShard(7)->count;
    EXPECT_TRUE(buy("arena", 5));
    EXPECT_TRUE(buy("black_market", 15));
    DBHelper::ForgetEverything();
    EXPECT_EQ(DBHelper::GetHeroShard(7)->count, shards + 3) << "a fixed row of shards";
    EXPECT_EQ(Item("black_market", 15)->item_level, HeroUtils::GetMaxLevel() / 2);
    EXPECT_FALSE(buy("arena", 5));
    EXPECT_EQ(Mine()->token, 24);
    EXPECT_TRUE(ArenaShopUtils::CanBuy("arena"));

    APIHelper::ResetArenaShop("arena");
    EXPECT_EQ(DBHelper::GetGameData()->ruby, 500 - 72 - 100);
    EXPECT_EQ(Item("arena", 5)->status, 0);
    EXPECT_EQ(Item("black_market", 15)->status, 1);
    SetClock("2026-03-02 12:00:01");
    EXPECT_EQ(Item("black_market", 15)->status, 0);
}

TEST_F(ArenaRules, WhatCannotBePaidOrGivenIsRefused) {
    save->gold = save->ruby = 10;
    const auto nothing = std::make_shared<DBArenaShopGenerateItem>(*Item("black_market", 15));
    nothing->item_type = "pony";
    nothing->price = 1;
    const struct {
        BaseResponse answer;
        int code, missing;
    } cases[] = {
        {OfflineLogic::BuyArenaShopItem(Item("arena", 5)), 2001, 0},
        {OfflineLogic::BuyArenaShopItem(Item("black_market", 12)), 3000, 1110},
        {OfflineLogic::BuyArenaShopItem(Item("black_market", 15)), 3001, 62},
        {OfflineLogic::BuyArenaShopItem(nothing), 500, 0},
        {OfflineLogic::BuyArenaTicket(), 2002, 40},
        {OfflineLogic::ResetArena(/*needRuby*/ true), 2002, 40},
        {OfflineLogic::ResetShop("black_market"), 2002, 90},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(c.answer.error_code, c.code);
        EXPECT_EQ(c.answer.gold_need + c.answer.ruby_need, c.missing) << c.code;
    }
    EXPECT_EQ(save->gold + save->ruby, 20);
}

TEST_F(ArenaRules, ARowWithoutGoodsOrWithABrokenPriceSellsNothing) {
    DBHelper::GetItemById<DBArenaShop>(2)->data->rarity = 17;
    DBHelper::GetItemById<DBArenaShop>(3)->price = "50+";
    ExpectError("row of a market");
    EXPECT_FALSE(Item("arena", 2));
    EXPECT_FALSE(Item("arena", 3));
    EXPECT_TRUE(Item("arena", 4));
}

}
