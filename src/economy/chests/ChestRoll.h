#pragma once
#include "data/records/PlayerInventory.h"
#include "data/records/ShopConfig.h"

// What chests of weapons and gear hold. Rolling marks a chest as opened and saves nothing.
namespace OfflineLogic {

constexpr int kAnyRarity = -1;

struct OpenChestItem {
    Row<DBPlayerWeapon> weapon; // at most one of these two
    Row<DBPlayerGear> gear;
    Row<DBPlayerChest> chest;
    int item_rarity = 0;
};
struct OpenManyChestItem {
    Rows<DBPlayerWeapon> list_weapon = Rows<DBPlayerWeapon>::Empty();
    Rows<DBPlayerGear> list_gear = Rows<DBPlayerGear>::Empty();
    Rows<DBPlayerChest> list_chest = Rows<DBPlayerChest>::Empty();

    void Add(const OpenChestItem& opened);
};

// The workshop draws as chests do.
struct DrawnItem {
    int id = 0;
    int rarity = 0;
};
// A weapon, or gear of any of the slots. Where the tables have none of the rarity, one of the next lower that has any.
std::optional<DrawnItem> DrawItem(const List<int>& slots, const List<int>& classes, int wantedRarity);
bool IsSlotExcluded(int slot); // at the player's level

struct ChestWish {
    int rarity = kAnyRarity;
    bool no_legendary = false;
    bool no_epic = false;
};
// None for a chest that was opened before.
std::optional<OpenChestItem> DoOpenChest(const Row<DBPlayerChest>& chest, const List<int>& classes, int roomLevel,
                                         const ChestWish& wish = {});
// New ones. Ten golden ones hold a legendary item, ten iron ones an epic one.
OpenManyChestItem CreateAndOpenChest(int num, const DBChestConfig& config, int roomLevel);
Row<DBPlayerChest> NewBoughtChest(const DBChestConfig& config);

bool check_value_in_range(int value, const Text& ranges); // as in "1,3|7,9"
}
