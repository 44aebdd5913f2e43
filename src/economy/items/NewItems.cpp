/*
 * Builds rows for new weapons, gears, heroes and chests. Each starts in Owned, which stamps the
 * current player's id and a fresh GUID, and is then filled with its reference id and other values.
 * Nothing here saves a row or queues a backend task, so the caller has to do both.
 */
#include "economy/items/NewItems.h"

#include "data/facade/Account.h"
#include "engine/values/Guid.h"

namespace NewItems {

Text Uid() { return NewGuid(); }

template <class T>
static Row<T> Owned() {
    const auto row = std::make_shared<T>();
    row->playerId = DBHelper::GetPlayerId();
    row->uid = Uid();
    return row;
}

Row<DBPlayerWeapon> Weapon(int weaponId, int level) {
    const auto weapon = Owned<DBPlayerWeapon>();
    weapon->weapon_ref_id = weaponId;
    weapon->level = level;
    return weapon;
}
Row<DBPlayerGear> Gear(int gearId, int level) {
    const auto gear = Owned<DBPlayerGear>();
    gear->gear_ref_id = gearId;
    gear->level = level;
    return gear;
}
Row<DBPlayerHero> Hero(int heroId) {
    const auto hero = Owned<DBPlayerHero>();
    hero->hero_ref_id = heroId;
    hero->level = 1;
    hero->evolve = 1;
    return hero;
}
Row<DBPlayerChest> Chest(const ChestReward& reward) {
    const auto chest = Owned<DBPlayerChest>();
    chest->chest_ref_id = reward.chest_ref_id;
    chest->chest_type = reward.chest_type;
    chest->data = reward.data;
    return chest;
}

}
