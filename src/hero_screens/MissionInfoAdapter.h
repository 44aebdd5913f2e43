#pragma once
#include "hub/MissionInfo.h"

// The preparation of a mission in the hero room: the panel of what is played, and the checks before the start.
class MissionInfoAdapter : public Component {
    COMPONENT(MissionInfoAdapter)
public:
    Ref<MissionInfo> missionInfo;
    std::function<void()> ActionLevelUp;

    void ShowMissionInfo();
    void UpdatePower(const Shared<HeroModel>& hero);
    void UpdateHeroUnlock(const HeroModel& hero) { missionInfo->UpdateHeroUnlock(hero); }
    void ClickPlayNowShortCut() { OnClickPlay(); }
    void OnClickPlay();
    void DoPlayMission(bool needPower);

    static void TellStaminaIsShort();

private:
    void ShowPowerRequire();

    Shared<HeroModel> _currentHero;
    bool disable_power_require = false;
};
