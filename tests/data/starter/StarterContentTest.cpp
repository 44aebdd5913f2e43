/*
 * Checks that the starter tables hold the rows that code refers to by a fixed id, and that random
 * draws find a candidate in each combination. Both tests gather the columns they need into sets
 * first and then look up what must be there, so additional rows never fail them.
 */
#include <gtest/gtest.h>

#include "data/StarterTables.h"
#include "data/records/CombatConfig.h"
#include "data/records/MissionConfig.h"
#include "data/records/ShopConfig.h"

namespace {
template <class T>
std::set<int> Ids(StarterTables& tables, int T::*id) {
    // A set, because a column such as pack_ref_id may repeat; only its presence counts.
    std::set<int> ids;
    for (const auto& row : tables.All<T>()) ids.insert((*row).*id);
    return ids;
}
void ExpectAll(const std::set<int>& ids, std::initializer_list<int> known, const char* what) {
    for (const int id : known) EXPECT_TRUE(ids.contains(id)) << what << " " << id;
}
}

TEST(StarterContent, HoldsWhatTheGameKnowsByNumber) {
    StarterTables tables;
    ExpectAll(Ids(tables, &DBHeroConfig::heroId), {1, 2, 3, 4, 5, 6, 7, 8, 9}, "hero");
    ExpectAll(Ids(tables, &DBRoomConfig::roomId), {1, 2, 3, 4, 5, 6, 7, 8}, "room");
    ExpectAll(Ids(tables, &DBChestConfig::chestId), {2, 3, 4, 5, 6}, "chest");
    ExpectAll(Ids(tables, &DBShopItem::itemId), {12}, "shop item"); // the price of gold
    ExpectAll(Ids(tables, &DBStrikeMission::missionId), {13, 14, 26, 27, 32}, "strike mission");
    ExpectAll(Ids(tables, &DBSurvivalMission::missionId), {10}, "survival mission");
    ExpectAll(Ids(tables, &DBChallengeMission::pack_ref_id), {1, 2, 3}, "challenge of pack");
}

// Chests, the workshop and the arena's bots draw from these, and have no other answer for an empty place.
TEST(StarterContent, LeavesNoDrawWithoutACandidate) {
    StarterTables tables;
    std::set<std::array<int, 3>> gear;
    std::set<std::array<int, 2>> weapons;
    std::set<int> heroRarities;
    // The order class, slot, rarity must match the lookup below. All three are plain ints, so a
    // swap would still compile and ask for the wrong place.
    for (const auto& row : tables.All<DBGearConfig>()) gear.insert({row->hero_class, row->slot, row->rarity});
    for (const auto& row : tables.All<DBWeaponConfig>())
        if (row->special_type == 0) weapons.insert({row->hero_class, row->rarity});
    for (const auto& row : tables.All<DBHeroConfig>()) heroRarities.insert(row->rarity);

    // Asks for 5 hero rarities, 5 * 5 = 25 kinds of weapon and 5 * 5 * 5 = 125 of gear. Slots
    // count from 1, classes and rarities from 0. Heroes are checked by rarity alone, whatever
    // their class.
    for (int rarity = 0; rarity < 5; rarity++) {
        EXPECT_TRUE(heroRarities.contains(rarity)) << rarity;
        for (int heroClass = 0; heroClass < 5; heroClass++) {
            EXPECT_TRUE(weapons.contains({heroClass, rarity})) << heroClass << " " << rarity;
            for (int slot = 1; slot <= 5; slot++)
                EXPECT_TRUE(gear.contains({heroClass, slot, rarity})) << heroClass << " " << slot << " " << rarity;
        }
    }
}
