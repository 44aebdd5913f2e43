/*
 * Adds shards to a hero's row and at once puts them to use: enough of them unlock a hero not yet
 * owned, and those of a fully grown one all become shop tokens.
 */
#include "economy/heroes/ShardGain.h"

#include "data/facade/Heroes.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/items/NewItems.h"

ShardGain OfflineLogic::GainShards(int heroId, int count, DBGameData& save) {
    ShardGain gain{.held = DBHelper::GetHeroShard(heroId)};
    int& held = gain.held->count;
    held = AddHeld(held, count);

    const auto heroes = DBHelper::GetListPlayerHeros();
    const auto owned = std::ranges::find(heroes, heroId, [](const auto& hero) { return hero->hero_ref_id; });
    const int price = DBHelper::GetHeroUnlockShardRequireById(heroId);
    // With 25 held, 10 gained and a price of 30, the hero is unlocked and 5 shards stay.
    if (owned == heroes.end() && held >= price) {
        gain.unlocked = NewItems::Hero(heroId);
        held = AddHeld(held, -std::int64_t(price));
    } else if (owned != heroes.end() && HeroUtils::IsFullyGrown(**owned)) {
        gain.areExchanged = true;
        gain.shopTokens = std::exchange(held, 0);
        save.shop_token = AddHeld(save.shop_token, gain.shopTokens);
    }
    DBHelper::SaveHeroShard(gain.held);
    return gain;
}
