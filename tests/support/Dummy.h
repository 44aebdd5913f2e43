/*
 * Gives tests a bare enemy to hit: its engine callbacks are empty, and a hit only lowers its
 * health until it dies.
 */
#pragma once
#include "enemies/body/ZombieController.h"

// An enemy that stands there and takes damage: it needs no body and no figure.
class Dummy : public ZombieController {
public:
    static Dummy* Place(Object* object, float health) {
        auto* dummy = object->AddComponent<Dummy>();
        dummy->IS_ALIVE = dummy->CAN_FOCUS = true;
        dummy->m_HitBox = object;
        // Both pointers share one model, so damage to the current data shows in the other too.
        dummy->m_ZombieData = dummy->m_ZombieDataCurrent = std::make_shared<ZombieModel>();
        dummy->m_ZombieDataCurrent->m_HP = health;
        return dummy;
    }
    bool DoHitted(const DamModel& dam, Vec2, bool) override {
        // A hit that the damage history refuses by its ID returns false and costs no health.
        if (!CanHitted() || !m_DamHistory.ReceiveDam(dam.m_InstanceID)) return false;
        m_ZombieDataCurrent->m_HP -= dam.m_Dam;
        if (m_ZombieDataCurrent->m_HP > 0) return true;
        // Health of exactly 0 is death too.
        m_CurrentState = ZombieState::Die;
        IS_ALIVE = CAN_FOCUS = false;
        return true;
    }
    void DoSleepStart(float seconds) override { CharacterBase::DoSleepStart(seconds); }
    void DoSleepEnd() override { CharacterBase::DoSleepEnd(); }
    void DoBlindStart(float seconds) override { CharacterBase::DoBlindStart(seconds); }

protected:
    void OnCreate() override {}
    void OnDestroy() override {}
    void OnStart() override {}
    void OnFixedUpdate() override {}
};
