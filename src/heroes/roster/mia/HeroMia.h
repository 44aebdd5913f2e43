#pragma once
#include "heroes/body/HeroController.h"

class TrailRenderer;

// Mia's skills, beside her HeroController: she blinks through enemies and blinds them, slashes on the spot, and every
// fourth shot is a critical hit.
class HeroMia : public Component {
    COMPONENT(HeroMia)
public:
    Ref<HeroController> m_HeroController;
    Ref<TrailRenderer> m_Trail; // of a blink
    SkillRef m_SkillBlink, m_SkillSilentSlash, m_SkillCritical;
    float m_TimeBlink = 0.15f; // seconds
    float m_SpeedBlink = 35;
    float m_BlinkCooldown = 0; // a share that its level takes off
    float m_SilentSlashDamRatio = 1;
    float m_SilentSlashBonusDamRatio = 0;
    bool IS_BLINK = false;

    float GetDamSilentSlash() const;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnFixedUpdate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void LoadSkillData();
    void ShortenCooldown();
    void DoStartSkill(const SkillRef& skill, const SkillCallback& onStarted);
    void DoEndSkill(const SkillRef& skill, const SkillCallback&);
    void OnShoot();
    void UndoSkills();

    void DoPrepareBlink();
    void DoStartSkillBlink();
    void DoEndSkillBlink();
    void OnBlinkFinish();
    void ShowTraces(bool on);

    void DoStartSkillSilentSlash();
    void DoEndSkillSilentSlash();
    void CheckFinishesBoss();

    float m_BlinkLeft = 0; // seconds
    bool m_IsSlashing = false;
};
