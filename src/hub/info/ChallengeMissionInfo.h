/*
 * Joins the challenge panel to the interface that every mode's panel answers, with the power calls
 * left empty, so that of the hero only the lock affects the start button.
 */
#pragma once
#include "data/models/MissionModel.h"
#include "hub/info/MissionInfoBase.h"

// A challenge before it is played. It asks for no power.
class ChallengeMissionInfo : public Component, public MissionInfoInterface {
    COMPONENT(ChallengeMissionInfo)
public:
    // May stay unset: OnClickStart tests it before the call.
    std::function<void()> ActionStart;

    void SetChallengeMisison(const MissionChallengeModeModel& mission);
    void OnClickStart();

    void SetActionText(const Text&) override {}
    void UpdatePower(const Shared<HeroModel>&) override {}
    void ShowPowerRequire(bool) override {}
    void UpdateHeroUnlock(const HeroModel& hero) override { btnStart->SetInteractable(hero.m_IsUnlock); }

private:
    Ref<Object> listRewards, m_ImgMission;
    Ref<Label> txtName, txtDesc;
    Ref<Button> btnStart;
    Ref<IconStamina> iconStamina;
};
