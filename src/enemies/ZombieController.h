#pragma once
#include "data/models/ZombieModel.h"
#include "heroes/CharacterBase.h"
#include "weapons/DamModel.h"

enum class ZombieState { None, Appear, Idle, Walk, Run, Jump, Attack, Hitted, Die, Fall };

// Whoever the heroes fight.
class ZombieController : public CharacterBase {
    COMPONENT(ZombieController)
public:
    ZombieState m_CurrentState = ZombieState::None;
    bool CAN_GET_DAM = true;
    Ref<Object> m_HitBox;
    Shared<ZombieModel> m_ZombieData, m_ZombieDataCurrent;
    DamHistory m_DamHistory;

    bool CanHitted() const override { return CanFocus() && m_CurrentState != ZombieState::Die && CAN_GET_DAM; }
    virtual void LoadPrefabs() {} // on the template, before the fight: what its copies will make copies of
    virtual void DoActive() {}    // a hero has its eye on it
    virtual bool DoHitted(const DamModel& dam, Vec2 collidePoint, bool isCorrected);
};
