#pragma once
#include "engine/ui/UI.h"

// What a hero chest can hold: the shards of every hero, and so much gold and so many badges.
class ChestHeroShardDetail : public Component {
    COMPONENT(ChestHeroShardDetail)
public:
    void ShowListHeroShard();

protected:
    void OnEnable() override;
    void OnStart() override { ShowListHeroShard(); }

private:
    Ref<Label> m_GoldRewardCount, m_BadgeRewardCount;
    Ref<Object> m_LabelGoldReward, m_LabelBadgeReward, m_ShardContent;
};
