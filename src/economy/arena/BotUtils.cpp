/*
 * Makes up a complete arena opponent on the device from a table of ranges and weights. The remote
 * table is tested as a whole and gives way to the built-in one if a range or an id in it can't be
 * used, so the drawing code indexes the ranges without tests of its own. Heroes are drawn one
 * after another with the team so far at hand, which keeps those already in it out of the next
 * draw.
 */
#include "economy/arena/BotUtils.h"

#include <algorithm>

#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "economy/arena/ArenaUtils.h"
#include "engine/core/Random.h"
#include "engine/values/Guid.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/rules/StatFormula.h"
#include "services/remote/ArenaHeroBotConfig.h"
#include "services/remote/MyFirebase.h"

namespace BotUtils {

namespace {

// The upper end is exclusive, so a bot's rank lies between 100 and 999.
constexpr int kBestRank = 100, kBelowWorstRank = 1000;
constexpr int kPlayerLevel = 10;

// A hero's id is its place in hero_popular counted from 1, so each weight needs a hero that is
// known here.
bool IsUsable(const ArenaHeroBotConfig& table) {
    for (const List<int>& range : {table.level, table.weapon_level, table.hp})
        if (range.Count() < 2 || range[0] < 1) return false;
    for (int heroId = 1; heroId <= table.hero_popular.Count(); ++heroId)
        if (!DBHelper::GetHeroConfigById(heroId)) return false;
    return std::ranges::all_of(table.weapon, [](int id) { return DBHelper::GetWeaponById(id) != nullptr; });
}

ArenaHeroBotConfig BotTable() {
    const ArenaHeroBotConfig remote = MyFirebase::GetArenaHeroBotConfig();
    return IsUsable(remote) ? remote : MyFirebase::GetBuiltInArenaHeroBotConfig();
}

// Both ends can be drawn: Random::Range leaves out its upper end, hence the added one. {3, 5}
// gives 3, 4 or 5.
int Between(const List<int>& range) { return Random::Range(range[0], AddHeld(range[1], 1)); }

// A weighted draw among the heroes that are known and not taken. With weights 2, 3, 5 and hero 2
// taken, the sum is 7; a random 0.5 makes rest 3.5, hero 1 uses up 2 of it, and the 1.5 left falls
// to hero 3.
int DrawHeroId(const List<float>& weights, const List<DBArenaHero>& taken) {
    std::vector<std::pair<int, float>> open;
    float sum = 0;
    for (int heroId = 1; heroId <= weights.Count(); ++heroId) {
        if (std::ranges::count(taken, heroId, &DBArenaHero::heroId) || !DBHelper::GetHeroConfigById(heroId)) continue;
        sum += open.emplace_back(heroId, weights[heroId - 1]).second;
    }
    float rest = Random::Value() * sum;
    for (const auto& [heroId, weight] : open) {
        if (rest <= weight) return heroId;
        rest -= weight;
    }
    // Reached when no hero is open, or when rounding leaves a rest beyond the last weight.
    return 1;
}

// Null when no listed weapon fits the class; RandomBot then leaves the hero without one.
Row<DBWeaponConfig> DrawWeapon(const List<int>& ids, int heroClass) {
    Rows<DBWeaponConfig> fitting;
    for (const int id : ids)
        if (const auto weapon = DBHelper::GetWeaponById(id); weapon && weapon->hero_class == heroClass)
            fitting.Add(weapon);
    return fitting.empty() ? nullptr : fitting[Random::Range(0, fitting.Count())];
}

std::optional<DBArenaHero> RandomBot(const ArenaHeroBotConfig& table, const List<DBArenaHero>& taken) {
    const auto config = DBHelper::GetHeroConfigById(DrawHeroId(table.hero_popular, taken));
    if (!config) return std::nullopt;
    DBArenaHero hero{.heroId = config->heroId,
                     .level = Between(table.level),
                     .evolve = 1,
                     .hp = Random::Range(table.hp[0], table.hp[1]),
                     .hero_items = List<DBArenaHeroItem>::Empty()};
    float power = GameUtils::CalcStat(static_cast<float>(config->base_state), hero.level, 1);
    if (const auto weapon = DrawWeapon(table.weapon, config->hero_class)) {
        const int level = Between(table.weapon_level);
        hero.hero_items.Add({static_cast<int>(GearType::Weapon), weapon->weaponId, level});
        power += GameUtils::CalcStat(static_cast<float>(weapon->base_power), level, 1);
    }
    // Hero and weapon are summed as floats and converted once, so their fractions count together.
    hero.power = ToInt(power);
    return hero;
}

}

Row<DBTopArena> CreateFakeEnemy(int board) {
    const ArenaHeroBotConfig table = BotTable();
    auto team = List<DBArenaHero>::Empty();
    for (int place = 0; place < ArenaUtils::kTeamSize; ++place)
        if (const auto hero = RandomBot(table, team)) team.Add(*hero);

    const auto bot = std::make_shared<DBTopArena>();
    bot->id = "enemy_" + NewGuid();
    bot->type = "enemy";
    bot->playerId = -1;
    bot->game_id = bot->username = "Guest" + MyUtils::RandomName();
    bot->board = board;
    bot->rank = Random::Range(kBestRank, kBelowWorstRank);
    bot->avatar = "";
    bot->level = kPlayerLevel;
    DBPlayerArena& arena = bot->arena.emplace();
    // The arena record is new, so heros can be read only after SetTeam has filled it.
    ArenaUtils::SetTeam(arena, team);
    arena.power = arena.heros->total_power;
    arena.board = board;
    arena.bot = 1;
    arena.enemy = "";
    return bot;
}

}
