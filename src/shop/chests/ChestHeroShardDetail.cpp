/*
 * Shows what a hero chest can hold. The ranges of gold and badges are written each time the
 * component is enabled; the list of heroes is built at start, and anew whenever ShowListHeroShard
 * is called.
 */
#include "shop/chests/ChestHeroShardDetail.h"

#include "data/facade/Heroes.h"
#include "economy/chests/HeroShardChest.h"
#include "framework/objects/ObjectUtils.h"
#include "shell/cards/ItemReward.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(ChestHeroShardDetail, Component,
                  FIELDS(m_GoldRewardCount, m_BadgeRewardCount, m_LabelGoldReward, m_LabelBadgeReward, m_ShardContent),
                  METHODS())

static constexpr float kNameSize = 14;

static void ShowRange(Object& line, Label& amount, const std::array<int, 2>& range) {
    // An upper end of 0 means that the chest gives none, so the line is hidden. Otherwise {10, 20}
    // reads "10-20".
    line.SetActive(range[1] > 0);
    amount.SetText(std::to_string(range[0]) + "-" + std::to_string(range[1]));
}

void ChestHeroShardDetail::OnEnable() {
    // The ranges are the defaults of the type; nothing is loaded into it here.
    const ChestHeroShardDataConfig tuning;
    ShowRange(*m_LabelGoldReward, *m_GoldRewardCount, tuning.gold_reward_count);
    ShowRange(*m_LabelBadgeReward, *m_BadgeRewardCount, tuning.badge_reward_count);
}

void ChestHeroShardDetail::ShowListHeroShard() {
    // Emptied first, or a second call would list the heroes twice.
    MyUtils::RemoveAllChildrenObject(*m_ShardContent);
    const auto all = DBHelper::GetListHeroConfigs();
    std::vector heroes(all.begin(), all.end());
    // Lowest rarity first. The sort is stable, so heroes of the same rarity keep the order of the
    // configuration, and it works on a copy of the list.
    std::ranges::stable_sort(heroes, {}, [](const auto& hero) { return hero->rarity; });
    for (const auto& hero : heroes) {
        ItemReward* cell = OfferMgr::CreateRewardItem(*m_ShardContent);
        cell->data = {.type = RewardType::shard, .itemId = hero->heroId};
        cell->UpdateUI();
        // Done after UpdateUI, so that the cell's own drawing can't replace the name, which takes
        // the place of a count.
        cell->txtCount->m_FontSize = kNameSize;
        cell->txtCount->SetText(hero->hero_name);
    }
}
