#pragma once
#include "framework/objects/Event.h"

class HeroController;
struct DamModel;

// The bot of a hero in the arena. Four times a second it picks a rival, then jumps to his height, or uses a skill, or
// runs and shoots. It also counts the damage that its hero does.
class AIHeroPvP : public Component {
    COMPONENT(AIHeroPvP)
public:
    Ref<HeroController> m_Hero;
    std::vector<Ref<AIHeroPvP>> m_ListEnemies; // the bots of the other team
    bool ENABLE_AI = false;
    float m_TotalDamPvP = 0;
    Event<AIHeroPvP&> m_OnDamToHero;

    void SetHero(HeroController* hero);
    void SetListEnemy(const std::vector<Ref<AIHeroPvP>>& enemies) { m_ListEnemies = enemies; }
    void EnableAI(bool on); // and with it the hero's control
    void OnDamToHero(const DamModel& dam);

protected:
    void OnFixedUpdate() override { UpdateAI(); }

private:
    void CalcStats();
    void UpdateAI();
    void Decide();

    void UpdateFindTargetAttack();
    bool KeepsTarget();
    HeroController* FindTarget() const;
    void MeasureRanges();
    void Face(Vec2 place) const;

    bool AI_CheckEnemyToJump();
    bool AI_CheckSkill(std::size_t button);
    void AI_CheckMoveAndShoot();
    void SecondJump();
    void ResetActiveSkill() { CAN_ACTIVE_SKILL = true; }

    void OnHitted(const DamModel& dam);
    void OnHeroDie();

    Ref<HeroController> m_CurHeroFocus;
    bool IS_OUT_RANGE_PVP = false, IS_OUT_RANGE_SHOOT = false; // of its skills; of its weapon
    bool CAN_ACTIVE_SKILL = false;
    float m_PvPRange = 10;
    float m_MinDistance = 1.5f; // from a rival who stands
    float m_TimeUpdateAI = 0.25f, m_TimeCount = 0;
};
