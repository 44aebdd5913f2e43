#pragma once
#include <gmock/gmock.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/records/PlayerInventory.h"
#include "engine/ui/pointer/Finger.h"
#include "support/Configure.h"

class ItemHero;

// A player of level 12 with Hank, in a hero room that trains to level 50, and with enough of everything.
class HeroRoom : public testing::Test {
protected:
    // Of the starter tables.
    enum Hero : int { kMia = 2, kJenny = 3, kHank = 4 };
    enum Weapon : int { kShotgun = 11, kFieldHand = 41, kIronChoir = 43, kSunBreaker = 45 };
    static int Gear(HeroClass gearClass, GearType slot, ItemRarity rarity = ItemRarity::Common);

    HeroRoom();

    static Row<DBPlayerHero> OwnHero(Hero id, int level = 1, int stars = 1);
    static Text OwnWeapon(Weapon id, int level = 1);
    static Text OwnGear(int id, int level = 1);
    static void OwnShards(Hero id, int count);
    static void Wear(const DBPlayerHero& hero, GearType slot, const Text& uid);
    void Rent(Weapon id, const Text& inPlaceOf) const; // for Hank
    void Grow(int level, int stars);                   // Hank
    Text Worn(GearType slot) const;

    void Enter();
    static void Press(std::string_view button);
    static void Press(std::string_view button, const Component& within);
    static void Select(Hero id);
    static ItemHero& CardOf(Hero id);
    static std::vector<std::string> Selected(); // the names on the marked cards
    static Text TextIn(const Component& within, std::string_view name);
    static bool IsRed(std::string_view label);

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    Row<DBGameData> save = std::make_shared<DBGameData>();
    Row<DBPlayerHero> hank;
};
