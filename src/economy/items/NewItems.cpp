#include "economy/items/NewItems.h"

#include <unistd.h>

#include <system_error>

#include "data/facade/Account.h"

namespace NewItems {

// Uids of all players meet at the backend, so they come from the system and not from the game's random source.
Text Uid() {
    std::uint32_t bits[4];
    if (::getentropy(bits, sizeof bits) != 0) throw std::system_error(errno, std::generic_category(), "uid");
    bits[1] = (bits[1] & 0xffff0fffu) | 0x4000u; // version 4
    bits[2] = (bits[2] & 0x3fffffffu) | 0x80000000u;
    char text[37];
    std::snprintf(text, sizeof text, "%08x-%04x-%04x-%04x-%04x%08x", bits[0], bits[1] >> 16, bits[1] & 0xffff,
                  bits[2] >> 16, bits[2] & 0xffff, bits[3]);
    return text;
}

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
