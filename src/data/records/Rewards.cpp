/*
 * Registers the reward records with reflection and does the arithmetic on whole bundles of
 * rewards. Clone copies by way of that registration, and AddOffer relies on it to detach both
 * sides before it changes anything. Counters are summed, shards and badges merged by id, tokens
 * summed by key, while chests, gears and weapons stay separate entries.
 */
#include "data/records/Rewards.h"

#include "engine/values/Number.h"
#include "shop/reveal/OfferRewards.h"

REFLECT(ChestData, item_id, item_rand_id, item_type, item_level, item_rarity, fake_type)
REFLECT(ChestReward, data, chest_type, chest_ref_id)
REFLECT(WeaponItem, weapon_id, level, rarity, key, flevel)
REFLECT(GearItem, gear_id, level, rarity, key, flevel)
REFLECT(ShardItem, id_shard, num_shard)
REFLECT(BadgeItem, id_badge, num_badge)
REFLECT(ItemRewardData, type, itemId, e_name_code, count, level, rarity, chestType, tokenName, stamina_type)
REFLECT(OfferData, exp, gold, ruby, revive, stamina, trophy, arena_token, material, skill_point, bp_token, chests,
        shards, badges, gears, weapons, medals, tokens)

namespace {
// CountItems and AddOffer both walk this list, so a new number member of OfferData that is missing
// here is neither counted nor added.
constexpr int OfferData::*kCounters[] = {
    &OfferData::exp,    &OfferData::gold,        &OfferData::ruby,     &OfferData::revive,      &OfferData::stamina,
    &OfferData::trophy, &OfferData::arena_token, &OfferData::material, &OfferData::skill_point, &OfferData::bp_token};

template <class T>
void Append(List<T>& to, const List<T>& from) {
    for (const T& item : from) to.Add(item);
}

// Adds the counts of entries with the same id; the others are appended.
template <class T>
void Merge(List<T>& to, const List<T>& from, int T::*id, int T::*count) {
    for (const T& item : from) {
        // The search runs over `to` as it grows, so two entries of one id within `from` also end
        // up as one.
        auto same = std::find_if(to.begin(), to.end(), [&](const T& own) { return own.*id == item.*id; });
        if (same != to.end())
            (*same).*count = AddHeld((*same).*count, item.*count);
        else
            to.Add(item);
    }
}
}

OfferData OfferData::Clone() const {
    OfferData copy;
    reflect::CopyDeep(reflect::TypeOf<OfferData>::value, &copy, this);
    return copy;
}

// A counter above 0 is one item whatever its size: 500 gold, 20 rubies and two shard entries make
// 4.
int OfferData::CountItems() const {
    int count = chests.Count() + shards.Count() + badges.Count() + gears.Count() + weapons.Count() + tokens.Count();
    for (auto counter : kCounters) count += this->*counter > 0;
    return count;
}

void OfferData::AddOffer(const OfferData& other) {
    // Cloned before this offer changes, so an offer can also be added to itself.
    const OfferData added = other.Clone();
    *this = Clone(); // a plain copy still shares its lists with the configuration
    for (auto counter : kCounters) this->*counter = AddHeld(this->*counter, added.*counter);
    Append(chests, added.chests);
    Merge(shards, added.shards, &ShardItem::id_shard, &ShardItem::num_shard);
    Merge(badges, added.badges, &BadgeItem::id_badge, &BadgeItem::num_badge);
    Append(gears, added.gears);
    Append(weapons, added.weapons);
    for (const auto& token : added.tokens) tokens[token.key] = AddHeld(tokens.Get(token.key), token.value);
}

List<ItemRewardData> OfferData::GetListItems() const { return OfferMgr::GetListItemRewardData(*this); }
