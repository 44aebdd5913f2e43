#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"
#include "hero_screens/room/ShardInfo.h"
#include "shell/cards/Star.h"
#include "shell/cards/UIHeroClass.h"

// The selected hero at a glance.
class PanelHeroDetails : public Component {
    COMPONENT(PanelHeroDetails)
public:
    void SetHero(const HeroModel& stats); // with computed stats
    void ShowLevelUpDetail();             // how the room limits the levels

private:
    Ref<Label> txtRarity, txtLevel, txtHeroName, totalPower, txtHp, txtDmg;
    Ref<UIHeroClass> heroClass;
    Ref<Star> heroStar;
    Ref<ShardInfo> shardInfo;
};
