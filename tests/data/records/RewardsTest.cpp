/*
 * Checks how offers are added up, read from JSON and listed as rows. Shown turns gold, shards and
 * tokens into one text, in the order of the lists, so a comparison also notices entries that
 * moved.
 */
#include <gtest/gtest.h>

#include "data/records/Rewards.h"
#include "engine/json/Json.h"

namespace {
std::string Shown(const OfferData& offer) {
    std::string text = std::to_string(offer.gold) + " gold";
    for (const auto& s : offer.shards) text += ", " + std::to_string(s.num_shard) + " of " + std::to_string(s.id_shard);
    for (const auto& t : offer.tokens) text += ", " + std::to_string(t.value) + " " + t.key;
    return text;
}
}

TEST(OfferData, AddsAnotherWithoutTouchingIt) {
    OfferData configured;
    configured.gold = 100;
    configured.shards = {{7, 5}, {9, 1}};
    configured.tokens = {{"a", 1}, {"b", 2}};
    OfferData more;
    more.gold = 20;
    more.shards = {{7, 10}, {12, 3}};
    more.tokens = {{"b", 3}, {"c", 4}};
    more.medals = {3};

    OfferData sum = configured; // shares the lists of the configuration
    sum.AddOffer(more);
    // The second round meets shard 12 and token "c" already in the sum: 3 + 3 = 6 and 4 + 4 = 8.
    // Had the first round put the entries of `more` itself into the sum, this one would change
    // them there, and the check of `more` would fail.
    sum.AddOffer(more);
    EXPECT_EQ(Shown(sum), "140 gold, 25 of 7, 1 of 9, 6 of 12, 1 a, 8 b, 8 c");
    EXPECT_EQ(Shown(configured), "100 gold, 5 of 7, 1 of 9, 1 a, 2 b");
    EXPECT_EQ(Shown(more), "20 gold, 10 of 7, 3 of 12, 3 b, 4 c");
    // Medals aren't carried over by AddOffer.
    EXPECT_TRUE(sum.medals.empty());
}

TEST(OfferData, TakesListsGivenAsNull) {
    auto sparse = json::Parse<OfferData>(R"({"gold": 5, "shards": null, "tokens": null, "chests": null})");
    OfferData sum;
    sum.shards = {{1, 0}};
    sum.AddOffer(sparse);
    sparse.AddOffer(sum);
    // The two are the gold and the shard entry, although that entry holds 0 shards.
    EXPECT_EQ(sum.CountItems(), 2); // a shard entry counts as it stands
    EXPECT_EQ(Shown(sparse), "10 gold, 0 of 1");
}

TEST(OfferData, KeepsTheRarityThatJsonLeavesOut) {
    const auto offer = json::Parse<OfferData>(R"({"weapons": [{"weapon_id": 3}, {"rarity": 0}]})");
    // -1 means that no rarity was given, which must stay apart from 0, a rarity of its own.
    EXPECT_EQ(offer.weapons[0].rarity, -1);
    EXPECT_EQ(offer.weapons[1].rarity, 0);
}

TEST(OfferData, GivesARowForEachThingInIt) {
    OfferData offer;
    offer.gold = 100;
    offer.ruby = 5;
    std::string rows;
    for (const ItemRewardData& row : offer.GetListItems())
        rows += std::to_string(row.count) + (row.type == RewardType::gold ? " gold;" : " else;");
    // One row for each currency, gold before ruby, with the amount as its count.
    EXPECT_EQ(rows, "100 gold;5 else;");
}
