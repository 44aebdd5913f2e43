/*
 * Fills chests with hero shards, gold and badges by bounds from the configuration. The constructor
 * of ChestHeroShardDataConfig reads the bounds, DrawCounts settles how many shards of each rarity
 * there are, and GetListHeroShardByRarity spreads them over heroes. CreatAndOpenHeroShard does
 * this for each chest and adds everything up into one reward, which the caller has to give to the
 * player.
 */
#include "economy/chests/HeroShardChest.h"

#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/tuning/ChestTuning.h"
#include "economy/chests/ChestRoll.h"
#include "economy/kit/OfflineLogic.h"
#include "engine/core/Random.h"
#include "engine/values/Number.h"
#include "framework/rules/AnyOf.h"

// What is missing in the configured list, or no number, counts 0.
template <std::size_t Count>
static std::array<int, Count> ReadNumbers(const Tuning::TextKey& key, char between) {
    const auto pieces = Pieces(DBHelper::GetConfigString(key), between);
    std::array<int, Count> numbers{};
    // Stops at the shorter of the two, so surplus pieces are ignored and numbers that are not
    // configured keep their 0.
    for (std::size_t i = 0; i < std::min(Count, pieces.size()); i++) numbers[i] = ReadInt(pieces[i]).value_or(0);
    return numbers;
}

// The gold bounds are split at a different character than the badge and shard bounds, and the
// configured texts have to match.
ChestHeroShardDataConfig::ChestHeroShardDataConfig()
    : gold_reward_count(ReadNumbers<2>(Tuning::CHEST_HERO_SHARD_REWARD_GOLD, '|')),
      badge_reward_count(ReadNumbers<2>(Tuning::CHEST_HERO_SHARD_REWARD_BADGE, ',')) {
    // The least and the most of each rarity, then of all together.
    const auto bounds = ReadNumbers<2 * kRarities + 2>(Tuning::CHEST_HERO_SHARD_REWARD, ',');
    // The list holds 12 numbers for the five rarities: those of rarity 2 are at places 4 and 5,
    // and the bounds for all together at 10 and 11.
    for (std::size_t rarity = 0; rarity < kRarities; rarity++) {
        min_reward_count[rarity] = bounds[2 * rarity];
        max_reward_count[rarity] = bounds[2 * rarity + 1];
    }
    min_reward_shard = bounds[2 * kRarities];
    max_reward_shard = bounds[2 * kRarities + 1];
}

namespace OfflineLogic {

// Shards by rarity. Common ones fill up what is missing, and the rarest go first where there are too many.
static CountByRarity DrawCounts(const ChestHeroShardDataConfig& config) {
    CountByRarity counts{};
    int total = 0;
    for (std::size_t rarity = 0; rarity < counts.size(); rarity++) {
        counts[rarity] = Random::Range(config.min_reward_count[rarity], config.max_reward_count[rarity] + 1);
        total += counts[rarity];
    }
    // Say 10 are needed and 3 common and 1 of the next rarity were drawn. With a most of 8 the
    // common ones rise to 8, which makes 9, and the next rarity gives the last one. If every
    // rarity is at its most, the total stays short.
    for (std::size_t rarity = 0; rarity < counts.size(); rarity++)
        for (; total < config.min_reward_shard && counts[rarity] < config.max_reward_count[rarity]; total++)
            counts[rarity]++;
    // No rarity falls below its own least, so the total may stay above the limit. Testing before
    // the decrement lets the unsigned index reach 0 without wrapping round.
    for (std::size_t rarity = counts.size(); rarity-- > 0;)
        for (; total > config.max_reward_shard && counts[rarity] > config.min_reward_count[rarity]; total--)
            counts[rarity]--;
    return counts;
}

// Of heroes of the rarity; of the next lower one that has any, where the tables have none.
static void GetListHeroShardByRarity(int rarity, int count, OfferData& reward) {
    auto heroes = DBHelper::GetHeroConfigByRarity(rarity);
    while (heroes.empty() && rarity > 0) heroes = DBHelper::GetHeroConfigByRarity(--rarity);
    // AnyOf needs something to pick from; without heroes the shards of this rarity are dropped.
    if (heroes.empty()) return;
    OfferData drawn;
    // Every shard draws its hero anew, so three shards may go to one hero or to three.
    for (int i = 0; i < count; i++) drawn.shards.Add({.id_shard = AnyOf(heroes)->heroId, .num_shard = 1});
    reward.AddOffer(drawn);
}

static OfferData OpenHeroShardChest(const ChestHeroShardDataConfig& config) {
    // The + 1 lets the configured most come out too, as in DrawCounts.
    const auto draw = [](const std::array<int, 2>& range) { return Random::Range(range[0], range[1] + 1); };
    OfferData reward;
    const auto counts = DrawCounts(config);
    // A signed index, because the loop ends by going below 0.
    for (int rarity = static_cast<int>(counts.size()) - 1; rarity >= 0; rarity--)
        GetListHeroShardByRarity(rarity, counts[static_cast<std::size_t>(rarity)], reward);
    reward.gold = draw(config.gold_reward_count);
    reward.badges = {{.id_badge = kBadgeOfAnyClass, .num_badge = draw(config.badge_reward_count)}};
    return reward;
}

OpenManyChestHeroShard CreatAndOpenHeroShard(int num, const DBChestConfig& config) {
    // Read once, so all chests of a call share the same bounds.
    const ChestHeroShardDataConfig shards;
    OpenManyChestHeroShard all;
    for (int i = 0; i < num; i++) {
        const auto chest = NewBoughtChest(config);
        // These chests do not pass through DoOpenChest, so they are marked as opened here.
        chest->is_opened = true;
        all.list_chest.Add(chest);
        all.reward.AddOffer(OpenHeroShardChest(shards));
    }
    return all;
}

}
