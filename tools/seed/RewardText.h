#pragma once
#include "data/records/Rewards.h"
#include "seed/Names.h"

// "gold 200, shard Mia 10, badge Assault 2, chest wood, weapon Falcon 3, gear any Rare, token snow 5, medal 1".
// A random item takes its level from the player, or from a last word such as "max_level/2".
class RewardText {
public:
    RewardText(const Names& names, std::string keyPrefix) : m_Names(names), m_KeyPrefix(std::move(keyPrefix)) {}

    OfferData Parse(std::string_view text);
    ChestReward Chest(std::string_view type) const;

private:
    void Add(OfferData& offer, const std::vector<std::string_view>& words);
    template <class Item>
    Item RandomOrNamed(const std::vector<std::string_view>& words, std::string_view record, int Item::*id);

    const Names& m_Names;
    std::string m_KeyPrefix;
    int m_RandomItems = 0;
};
