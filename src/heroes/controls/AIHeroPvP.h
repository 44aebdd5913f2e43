#pragma once
#include "framework/objects/Event.h"

class HeroController;
struct DamModel;

// The bot of a hero in the arena: so far it knows its rivals and counts the damage that its hero does.
class AIHeroPvP : public Component {
    COMPONENT(AIHeroPvP)
public:
    Ref<HeroController> m_Hero;
    std::vector<Ref<AIHeroPvP>> m_ListEnemies; // the bots of the other team
    float m_TotalDamPvP = 0;
    Event<AIHeroPvP&> m_OnDamToHero;

    void SetHero(HeroController* hero);
    void OnDamToHero(const DamModel& dam);
};
