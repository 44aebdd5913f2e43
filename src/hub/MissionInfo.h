#pragma once
#include <functional>

#include "data/models/HeroModel.h"
#include "data/models/MissionModel.h"
#include "data/records/PlayerProgress.h"
#include "engine/ui/UI.h"

// How the preparation talks to the panel of whichever mode is played.
class MissionInfoInterface {
public:
    virtual ~MissionInfoInterface() = default;
    virtual void SetActionText(const Text& text) = 0;
    virtual void UpdatePower(const Shared<HeroModel>& hero) = 0;
    virtual void ShowPowerRequire(bool isShow) = 0;
    virtual void UpdateHeroUnlock(const HeroModel& hero) = 0;
};

// A star of a mission: lit once it was earned.
class MissionRequirement : public Component {
    COMPONENT(MissionRequirement)
public:
    Ref<Label> txtDesc;
    Ref<Image> imgStar;

    void UpdateText(bool isComplete, const Text& type, float value);
    void UpdateText(bool isComplete, const Text& text);
};

// A story mission before it is played: its stars, what they still pay, its cost and the power that it asks for.
class MissionInfo : public Component, public MissionInfoInterface {
    COMPONENT(MissionInfo)
public:
    std::function<void()> ActionReady;
    Ref<Label> txtButtonAction;
    Shared<MissionStoryModeModel> m_MissionModel;
    Ref<Label> txtMissionId, txtMissionName;
    Ref<Object> listMissionRequirement;
    Ref<MissionRequirement> prefabMissionRequirement;
    Ref<Object> rewardsHolder;
    Ref<Label> txtPower, txtPowerRequire;
    Ref<Button> btnStart;
    bool showPowerRequire = true;
    Ref<Object> powerHolder;
    Ref<Label> txtStamina;
    int stamina_require = 0;

    void SetActionText(const Text& text) override;
    void UpdatePower(const Shared<HeroModel>& hero) override;
    void ShowPowerRequire(bool isShow) override { showPowerRequire = isShow; }
    void UpdateHeroUnlock(const HeroModel& hero) override { btnStart->SetInteractable(hero.m_IsUnlock); }
    void UpdateUI();
    void ClickReady();

private:
    void ShowRequirements(const DBPlayerMission& progress);
    void ShowRewards(const DBPlayerMission& progress);
    void ShowStamina();
};
