#pragma once
#include <functional>

#include "data/models/HeroModel.h"
#include "shell/header/PanelCurrency.h"

// How the preparation talks to the panel of whichever mode is played.
class MissionInfoInterface {
public:
    virtual ~MissionInfoInterface() = default;
    virtual void SetActionText(const Text& text) = 0;
    virtual void UpdatePower(const Shared<HeroModel>& hero) = 0;
    virtual void ShowPowerRequire(bool isShow) = 0;
    virtual void UpdateHeroUnlock(const HeroModel& hero) = 0;
};

// A goal of a mission: its star is lit once it was reached.
class MissionRequirement : public Component {
    COMPONENT(MissionRequirement)
public:
    void UpdateText(bool isComplete, const Text& type, float value);
    void UpdateText(bool isComplete, const Text& text);

private:
    Ref<Label> txtDesc;
    Ref<Image> imgStar;
};

// A mission that asks for power, before it is played: what it pays and costs, and whether the hero is up to it.
class MissionInfoBase : public Component, public MissionInfoInterface {
    COMPONENT(MissionInfoBase)
public:
    std::function<void()> ActionReady;
    int stamina_require = 0;

    void SetActionText(const Text& text) override;
    void UpdatePower(const Shared<HeroModel>& hero) override;
    void ShowPowerRequire(bool isShow) override { showPowerRequire = isShow; }
    void UpdateHeroUnlock(const HeroModel& hero) override { btnStart->SetInteractable(hero.m_IsUnlock); }
    void UpdateUI();
    void ClickReady();

    virtual bool HasMission() const = 0;
    virtual int GetPowerRequire() const = 0;
    virtual int GetRequireClass() const { return -1; } // any hero may play

protected:
    virtual void ShowMission() = 0;
    MissionRequirement& AddRequirement();
    void ShowStamina(int cost);

    Ref<Label> txtMissionName;
    Ref<Object> rewardsHolder;

private:
    Ref<Label> txtButtonAction;
    Ref<Object> listMissionRequirement;
    Ref<MissionRequirement> m_PrefabMissionRequirement;
    Ref<Label> txtPower, txtPowerRequire;
    Ref<Button> btnStart;
    bool showPowerRequire = true;
    Ref<Object> powerHolder;
    Ref<IconStamina> iconStamina;
};
