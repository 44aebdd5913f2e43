#pragma once
#include "hero_screens/room/HeroStatsItem.h"
#include "hero_screens/room/ShardInfo.h"
#include "shell/cards/Star.h"

// Who a locked hero is, and what is missing to get them.
class HeroBasicInfo : public Component {
    COMPONENT(HeroBasicInfo)
public:
    void SetHero(const HeroModel& hero);

private:
    Ref<ShardInfo> shardInfo;
    Ref<Label> desc;
};

// Every stat of an owned hero, and the way to the next star.
class HeroUpgradeInfo : public Component {
    COMPONENT(HeroUpgradeInfo)
public:
    void SetHero(const HeroModel& stats);

private:
    void AddItem(const Text& icon, const Text& key, const Text& defaultName, double value);
    void ShowGrowth(const HeroModel& hero);

    Ref<Star> star;
    Ref<ShardInfo> shardInfo;
    Ref<Object> listInfo;
    Ref<HeroStatsItem> m_PrefabHeroStatsItem;
    Ref<Label> txtHeroMaxUpgrade;
};

// The second tab of the hero room: one of the two.
class HeroTabInfo : public Component {
    COMPONENT(HeroTabInfo)
public:
    void SetHero(const HeroModel& stats); // with computed stats

private:
    Ref<HeroBasicInfo> basicInfo;
    Ref<HeroUpgradeInfo> upgradeInfo;
};
