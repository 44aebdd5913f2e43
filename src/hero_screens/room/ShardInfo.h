#pragma once
#include "data/models/HeroModel.h"
#include "shell/widgets/FillBar.h"

// How far the shards of a hero are on the way to the next star, or to the hero.
class ShardInfo : public Component {
    COMPONENT(ShardInfo)
public:
    void SetShard(int count, int required) { fillBar->SetValue(count, required); }
    void SetHero(const HeroModel& hero);

    static int HeldBy(const HeroModel& hero) { return hero.m_HeroShard ? hero.m_HeroShard->count : 0; }

private:
    Ref<FillBar> fillBar;
};
