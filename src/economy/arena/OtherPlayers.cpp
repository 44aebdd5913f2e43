/*
 * Makes rows from other devices fit for this one: names are shortened, levels held in range, and
 * heroes or items without a config here removed. The checks change the row they are given and
 * store nothing. ComputePowers comes later, for rows that have a team but no total, and does store
 * what it changed.
 */
#include "economy/arena/OtherPlayers.h"

#include <algorithm>
#include <cmath>

#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/heroes/HeroCosts.h"
#include "framework/text/PlayerNames.h"

namespace OtherPlayers {

static void KeepInRange(auto& hero) {
    hero.level = std::max(hero.level, 1);
    hero.evolve = std::clamp(hero.evolve, 1, HeroUtils::kMostEvolved);
}

// Weapons have a table of their own; every other type is looked up among the gear.
static bool IsKnown(const DBArenaHeroItem& item) {
    if (static_cast<GearType>(item.type) == GearType::Weapon) return DBHelper::GetWeaponById(item.item_id) != nullptr;
    return DBHelper::GetGearConfigById(item.item_id) != nullptr;
}

static std::optional<DBArenaHero> Checked(DBArenaHero hero, int bot) {
    KeepInRange(hero);
    std::erase_if(hero.hero_items.Items(), [](const DBArenaHeroItem& item) { return !IsKnown(item); });
    for (DBArenaHeroItem& item : hero.hero_items) item.item_level = std::max(item.item_level, 1);
    // The model is built from what is left after the repairs, so unknown items have no part in the
    // stats.
    const auto model = ArenaUtils::GetArenaHero(hero, bot);
    // NaN would pass the comparison with 0, so finiteness is tested as well.
    if (!model || !std::isfinite(model->m_HP) || model->m_HP <= 0) return std::nullopt;
    return hero;
}

void CheckTeam(DBTopArena& row) {
    row.username = PlayerNames::Shorten(row.username);
    if (!row.arena) row.arena.emplace();
    if (!row.arena->heros) row.arena->heros = DBArenaHeroData();
    auto team = List<DBArenaHero>::Empty();
    for (const DBArenaHero& hero : row.arena->heros->hero_list) {
        // Counts accepted heroes only: if the first of four is unusable, the other three make the
        // team.
        if (team.Count() == ArenaUtils::kTeamSize) break;
        if (const auto fit = Checked(hero, row.arena->bot)) team.Add(*fit);
    }
    row.arena->heros->hero_list = team;
}

void CheckHeroes(DBLeaderBoard& row) {
    row.username = PlayerNames::Shorten(row.username);
    std::erase_if(row.hero_list.Items(),
                  [](const PlayerHeroItem& hero) { return !DBHelper::GetHeroConfigById(hero.hero_ref_id); });
    for (PlayerHeroItem& hero : row.hero_list) {
        KeepInRange(hero);
        // An unknown weapon costs the hero only the weapon, while an unknown hero is removed
        // altogether.
        if (hero.weapon && !DBHelper::GetWeaponById(hero.weapon->weapon_id)) hero.weapon.reset();
        if (hero.weapon) hero.weapon->level = std::max(hero.weapon->level, 1);
    }
}

// Each row needs an arena record and heros, as HasTeam tests. A hero for whom no model can be
// built keeps the power he came with.
void ComputePowers(const Rows<DBTopArena>& rows) {
    Rows<DBTopArena> computed;
    for (const auto& row : rows) {
        if (row->arena->heros->total_power > 0) continue;
        List<DBArenaHero> team = row->arena->heros->hero_list;
        for (DBArenaHero& hero : team)
            if (const auto model = ArenaUtils::GetArenaHero(hero, row->arena->bot))
                hero.power = ToInt(model->m_TotalPower);
        ArenaUtils::SetTeam(*row->arena, team);
        row->arena->power = row->arena->heros->total_power;
        computed.Add(row);
    }
    DBHelper::AddNewItems(computed);
}

bool HasTeam(const DBTopArena& row) { return row.arena && row.arena->heros && !row.arena->heros->hero_list.empty(); }

}
