#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"
#include "shell/FillBar.h"
#include "shell/Star.h"

// How far the shards of a hero are on the way to the next star, or to the hero.
class ShardInfo : public Component {
    COMPONENT(ShardInfo)
public:
    Ref<FillBar> fillBar;

    void SetHero(const HeroModel& hero);
};

// The selected hero at a glance.
class PanelHeroDetails : public Component {
    COMPONENT(PanelHeroDetails)
public:
    Ref<Label> txtRarity, txtLevel, txtHeroName, totalPower, txtHp, txtDmg;
    Ref<Image> heroClass;
    Ref<Star> heroStar;
    Ref<ShardInfo> shardInfo;

    void SetHero(const HeroModel& stats); // with computed stats
};

class HeroStatsItem : public Component {
    COMPONENT(HeroStatsItem)
public:
    Ref<Label> txtName, txtValue;

    void SetValueLocalize(const Text& key, const Text& defaultName, const Text& value);
};

// The second tab: every stat of an owned hero, or who a locked one is.
class HeroTabInfo : public Component {
    COMPONENT(HeroTabInfo)
public:
    Ref<Object> listInfo;
    Ref<HeroStatsItem> m_PrefabHeroStatsItem;
    Ref<Label> desc, txtHeroMaxUpgrade;

    void SetHero(const HeroModel& stats);

private:
    void AddItem(const Text& key, const Text& defaultName, double value);
};
