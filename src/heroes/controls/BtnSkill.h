#pragma once
#include "data/models/HeroSkill.h"
#include "framework/objects/Event.h"
#include "heroes/controls/HeroControlBtn.h"

class CountDownProgress;
class Image;
class Joystick;
class Label;

// The button of one skill: its charges, its cooldown, and a stick for skills that want a direction.
class BtnSkill : public HeroControlBtn {
    COMPONENT(BtnSkill)
public:
    Shared<HeroSkill> m_SkillData; // its own copy
    int m_CurCharge = 0;           // ready ones
    bool IS_ONE_TIME = false;      // no more uses in a run than it has charges
    Ref<CountDownProgress> m_Progress;
    Ref<Image> m_ProgressNormal;    // while no charge is ready
    Ref<Image> m_ProgressHighlight; // while one is ready and another one is on its way
    Ref<Joystick> m_Joystick;
    Ref<Label> m_LbCountTimeNormal, m_LbCharge;
    Event<> OnActiveSkill, OnPrepareSkill;

    void SetSkillData(const HeroSkill& skill);
    void Setup(); // all charges ready
    void UpdateChargeState();
    void UpdateTimeCount(float seconds);
    void StartCoolDown(float startPart);
    void SetCanActive(bool on);
    void SetEnable(bool on);
    bool CanActive() const;
    void ShowJoystick(bool on);
    void DoPrepareSkill();
    void DoActiveSkill();
    void Press(); // as a finger or a key does: the skill starts now, or at the release when it is aimed
    void Release();
    bool IsPressed() const { return m_IsPressed; }
    void ResetControl();
    void UpdateUI();

protected:
    void OnStart() override;

private:
    void ShowStick(bool on);
    void UseRing(bool isEmpty);
    void HideRings();
    bool IsSpent() const { return IS_ONE_TIME && m_CountUseSkill <= 0; }

    int m_CountUseSkill = -1; // left for a one-time button
    bool CAN_ACTIVE = false;  // no other skill is in use
    bool IS_ENABLE = false;   // the hero obeys
    Ref<Image> m_ImgSkill, m_ImgCountTimeSmallBG, m_ImgCharge, m_ImgShadow;
    Ref<Label> m_LbCountTimeSmall;
    Ref<Label> m_LbCountTime; // that of the two which is in use
    bool m_IsPressed = false; // until the release, or until the controls are taken away
};
