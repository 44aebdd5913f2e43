#pragma once
#include "heroes/body/HeroController.h"

class TrailRenderer;

// Mia's skills, beside her HeroController: she blinks through enemies and blinds them, slashes on the spot, and every
// fourth shot is a critical hit.
class HeroMia : public Component {
    COMPONENT(HeroMia)
protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void LoadSkillData();
    void OnShoot();
    void DoStartSkillBlink(RunningSkill& skill);
    void DoStartSkillSilentSlash(RunningSkill& skill);
    float GetDamSilentSlash() const;

    Ref<HeroController> m_HeroController;
    Ref<TrailRenderer> m_Trail; // of a blink
    SkillRef m_SkillBlink, m_SkillSilentSlash;
    float m_TimeBlink = 0.15f; // seconds
    float m_SpeedBlink = 35;
    float m_BlinkCooldown = 0; // a share that its level takes off
    float m_SilentSlashDamRatio = 1;
    float m_SilentSlashBonusDamRatio = 0;
    bool IS_BLINK = false;
};
