#pragma once
#include "framework/objects/Event.h"
#include "weapons/damage/DamModel.h"

class BloodBar;
class HeroController;
class Skeleton;

// What hits do to a hero, what heals it, and the shield after a revive.
class HeroHealth : public Component {
    COMPONENT(HeroHealth)
public:
    // ---- orders
    void SetHPChange(float change, bool showsNumber);
    void Heal(); // little by little, by what was picked up
    void DoImmortal(float duration);
    void DoEndImmortal();
    void SetCanHitted(bool can) { m_CanHitted = can; }
    void Spare(float seconds);               // nothing hurts so long
    void SetFallen() { m_HasFallen = true; } // it died in a chasm, whatever hit it last
    void ShowHealth(bool isTrailing);

    // ---- questions
    bool IsImmortal() const { return m_IsImmortal; }
    bool HasFallen() const { return m_HasFallen; }
    bool HasTaken(int instanceID) const { return !m_DamHistory.CheckCanReceiveDam(instanceID); }

    // ---- news
    Event<const DamModel&> m_OnHitted;
    Event<> m_OnHeal;

    // ---- for its hero
    void SetHero(HeroController& hero);
    void LoadPrefabs();
    bool DoHitted(const DamModel& dam);                                          // whether the hit counts
    bool TakeHit(int instanceID) { return m_DamHistory.ReceiveDam(instanceID); } // false when it was taken before
    void SetImmortal(bool on) { m_IsImmortal = on; }                             // hits count but take nothing
    void ShowBar(bool on);
    void FillBar(); // as somebody who is back
    void ShowBloodOnScreen();
    void EndHeal();

private:
    void AnimHitted();
    void HealABit();
    void WarnOfShieldEnd();
    void CloseShield();

    HeroController* m_Hero = nullptr;
    DamHistory m_DamHistory;
    bool m_CanHitted = false; // beside CAN_HITTED: both must allow a hit
    double m_SparedUntil = 0; // game time
    bool m_IsImmortal = false;
    bool m_HasFallen = false;
    Ref<BloodBar> m_BloodBar;
    Ref<Object> m_FXHPUp;
    Ref<Skeleton> m_AnimImmortalShield;
};
