/*
 * Holds the arena's rules around the player's own row: tickets that come back with time, the
 * stakes of a match, the team and the rank. Functions that change the row fetch it with MyArena,
 * alter it in place and pass it to KeepArena, which stores it and queues the update for the
 * backend in one transaction. SetTeam only alters the row it is given and leaves the storing to
 * its caller. Tickets are not counted in the background: CheckTicketTime adds those that are due
 * when it is called, so it has to run before the count is relied on.
 */
#include "economy/arena/ArenaUtils.h"

#include <algorithm>
#include <numeric>

#include "backend/boards/BoardCalls.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Arena.h"
#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "data/tuning/ArenaTuning.h"
#include "economy/arena/ArenaActions.h"
#include "economy/arena/ArenaShopUtils.h"
#include "engine/core/World.h"
#include "framework/rules/Formulas.h"
#include "framework/rules/TimeFrames.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/analytics/Analytics.h"

namespace ArenaUtils {

namespace {

constexpr int kLastListedRank = 50;
constexpr int kSecondsPerHour = 3600;

// The values must stand in the order in which the formula names its variables. A result below 1 is
// raised to 1, so no stake is ever zero or negative.
int Evaluate(const Tuning::FormulaKey& key, const Match& match) {
    const double value = MyUtils::ParseConfigFunc(key)(
        {double(match.myRank), double(match.aliveHeroes), double(match.enemyRank), double(match.board)});
    return std::max(ToInt(value), 1);
}

// The pointer leads into the hero and is valid no longer than the hero is. Weapons and unknown
// types get null; Equip deals with weapons before it asks.
Shared<GearModel>* SlotOf(HeroModel& hero, GearType type) {
    switch (type) {
        case GearType::Helmet:
            return &hero.m_Helmet;
        case GearType::Gloves:
            return &hero.m_Gloves;
        case GearType::Armor:
            return &hero.m_Armor;
        case GearType::Bag:
            return &hero.m_Bag;
        case GearType::Belt:
            return &hero.m_Belt;
        default:
            return nullptr;
    }
}

void Equip(HeroModel& hero, const DBArenaHeroItem& item) {
    const auto put = [&](auto& slot, const auto& model) {
        // An item whose config is gone leaves the slot as it was.
        if (!model) return;
        model->m_Level = item.item_level;
        slot = model;
    };
    const auto type = static_cast<GearType>(item.type);
    if (type == GearType::Weapon) return put(hero.m_Weapon, DBHelper::GetWeaponConfig(item.item_id));
    if (auto* slot = SlotOf(hero, type)) put(*slot, DBHelper::GetGearConfig(item.item_id));
}

}

Row<DBPlayerArena> MyArena() { return DBHelper::GetPlayerArena(/*forceReload*/ false); }

void KeepArena(const Row<DBPlayerArena>& arena) {
    Transaction all;
    DBHelper::AddNewItem(arena);
    TaskCreator::AddUpdatePlayerArena();
    all.Commit();
}

TicketTime CheckTicketTime() {
    const int most = DBHelper::GetConfigInt(Tuning::ARENA_MAX_TICKET);
    const int hours = DBHelper::GetConfigInt(Tuning::ARENA_TICKET_TIME_FRAME);
    const DateTime now = Time::UtcNow();
    const TimeFrame current = MyUtils::GetTimeFrame(hours, now);
    // With no remembered date, as on a first visit, the player starts with the full number.
    int tickets = most;
    if (const auto lastChange = GamePlayerPrefs::GetDate(GamePlayerPrefs::PREF_ARENA_LAST_TIME_FRAME)) {
        const TimeFrame last = MyUtils::GetTimeFrame(hours, *lastChange);
        // Within the same frame nothing is due, and neither the row nor the date is touched.
        if (last.key == current.key) return {.secondsLeft = current.end - now};
        // One ticket for each frame begun since: with frames of 4 hours, from the one starting at
        // 0:00 to the one at 12:00 gives 12 / 4 = 3. Hours below 1 count as 1 to avoid dividing by
        // zero.
        const int frames = ToInt((current.start - last.start) / kSecondsPerHour) / std::max(hours, 1);
        // The keys differ here, so at least one ticket is due, even if the clock went backwards.
        // The maximum caps the sum: 4 held and 3 due with a maximum of 5 gives 5.
        tickets = std::min(most, AddHeld(MyArena()->ticket, std::max(frames, 1)));
    }
    const auto arena = MyArena();
    arena->ticket = tickets;
    KeepArena(arena);
    TaskCreator::AddTaskUpdateGameData(); // it carries the time
    GamePlayerPrefs::SetDate(GamePlayerPrefs::PREF_ARENA_LAST_TIME_FRAME, now);
    return {.secondsLeft = current.end - now, .changed = true};
}

Price PriceOfTicket() { return Price::Ruby(DBHelper::GetConfigInt(Tuning::ARENA_TICKET_PRICE)); }
Price PriceOfNewOpponents() { return Price::Ruby(std::max(DBHelper::GetConfigInt(Tuning::ARENA_RESET_PRICE), 0)); }

Stakes GetStakes(const Match& match, int listedRank) {
    using namespace Tuning;
    // Both sides must be listed for the first set of formulas. A listed player against rank 60
    // gets the second set, as does a player whose rank is -1 against rank 10.
    if (listedRank > 0 && match.enemyRank <= kLastListedRank)
        return {.win = {Evaluate(WIN_TROPHY_REWARD, match), Evaluate(WIN_TOKEN_REWARD, match)},
                .defeat = {Evaluate(LOSE_TROPHY_REWARD, match), Evaluate(LOSE_TOKEN_REWARD, match)}};
    return {.win = {Evaluate(WIN_TROPHY_REWARD_50, match), Evaluate(WIN_TOKEN_REWARD_50, match)},
            .defeat = {Evaluate(LOSE_TROPHY_REWARD_50, match), Evaluate(LOSE_TOKEN_REWARD_50, match)}};
}

Loot GetLoots(int myRank, int enemyRank, int board) {
    // A preview of a win with one hero left alive; the given rank also serves as the listed one.
    return GetStakes({.myRank = myRank, .aliveHeroes = 1, .enemyRank = enemyRank, .board = board}, myRank).win;
}

int FindMyRank() {
    const auto arena = MyArena();
    for (const auto& row : DBHelper::GetTopArena(arena->board))
        if (row->playerId == arena->playerId) return row->rank;
    // Callers take a rank that isn't positive as not listed.
    return -1;
}

double GetMyBestPower() {
    std::vector<double> powers;
    for (const auto& hero : DBHelper::GetListUnlockedHero()) powers.push_back(hero->CalcStats()->m_TotalPower);
    std::ranges::sort(powers, std::greater());
    // Cuts the list to the strongest team, or fills it with zeros when the player owns fewer
    // heroes. The sort must come first, or the cut would drop strong heroes.
    powers.resize(kTeamSize);
    return std::accumulate(powers.begin(), powers.end(), 0.0);
}

Rows<DBTopArena> GetListEnemy() { return OfflineLogic::GetListArenaEnemy(); }

Shared<HeroModel> GetArenaHero(const DBArenaHero& hero, int bot) {
    const auto model = DBHelper::GetHeroFromConfig(DBHelper::GetHeroConfigById(hero.heroId));
    if (!model) return nullptr;
    model->m_Level = hero.level;
    model->m_Evolve = hero.evolve;
    model->m_ArenaBotHp = hero.hp;
    model->m_ArenaBotPower = hero.power;
    model->arena_bot = bot;
    for (const DBArenaHeroItem& item : hero.hero_items) Equip(*model, item);
    // Stats are worked out last, once level, evolve, the bot's values and the items are all in
    // place.
    return model->CalcStats();
}

DBArenaHero GetPlayerArenaHero(const Shared<HeroModel>& hero) { return hero->GetArenaHero(); }

void SetTeam(DBPlayerArena& arena, const List<DBArenaHero>& heroes) {
    // The wins and losses are copied first because the whole record is replaced next; without this
    // each change of team would lose them.
    const DBArenaHeroData before = arena.heros.value_or(DBArenaHeroData());
    arena.heros = {.arena_win = before.arena_win, .arena_lose = before.arena_lose, .hero_list = heroes};
    for (const DBArenaHero& hero : heroes) arena.heros->total_power = AddHeld(arena.heros->total_power, hero.power);
}

void EnterFight(const List<DBArenaHero>& team) {
    const auto arena = MyArena();
    // Entering without tickets is not refused here; the count just stays at zero.
    if (arena->ticket > 0) arena->ticket--;
    SetTeam(*arena, team);
    KeepArena(arena);
}

void UpdateCurrentHeros() {
    const auto arena = MyArena();
    if (!arena->heros) return;
    const auto owned = DBHelper::GetListUnlockedHero();
    auto team = List<DBArenaHero>::Empty();
    // The new team is gathered in a list of its own, as SetTeam replaces the one being read.
    // Heroes the player no longer owns drop out, and the others keep their order.
    for (const DBArenaHero& member : arena->heros->hero_list) {
        const auto hero = std::ranges::find(owned, member.heroId, &HeroModel::m_HeroConfigId);
        if (hero != owned.end()) team.Add(GetPlayerArenaHero(*hero));
    }
    SetTeam(*arena, team);
    // Unlike EnterFight, this also carries the team's total over to the power of the row itself.
    arena->power = arena->heros->total_power;
    KeepArena(arena);
}

void StartAnew() {
    const auto arena = MyArena();
    // Four values are copied from the reloaded row; others, such as tokens and board, are not
    // copied.
    const auto fresh = DBHelper::GetPlayerArena(/*forceReload*/ true);
    arena->trophy = fresh->trophy;
    arena->power = fresh->power;
    arena->ticket = fresh->ticket;
    arena->heros = fresh->heros;
    KeepArena(arena);
}

void UpdatePlayerArenaProperty() {
    const DBArenaHeroData team = MyArena()->heros.value_or(DBArenaHeroData());
    Analytics::SetUserProperty("arena_win", std::to_string(team.arena_win));
    Analytics::SetUserProperty("arena_lose", std::to_string(team.arena_lose));
}

bool ShouldNoticeArena() {
    if (ArenaShopUtils::CanBuy(ArenaShopUtils::MARKET_ARENA)) return true;
    // Has to run before the count is read, or tickets that came due meanwhile would be missed.
    CheckTicketTime();
    return MyArena()->ticket > 0;
}

void PreloadTopList() {
    APIHelper::PreloadArenaTop(MyArena()->board, ToInt(GetMyBestPower()), kBoardTimeOut,
                               [](bool ok, int /*errorCode*/, const V2_ArenaTopResponse* answer) {
                                   // A failed call keeps the rank stored by an earlier one.
                                   if (ok)
                                       GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_MY_ARENA_RANK,
                                                               answer->data.player_rank);
                               });
}

}
