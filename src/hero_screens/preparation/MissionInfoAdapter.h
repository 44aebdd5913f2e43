#pragma once
#include "hub/info/MissionInfo.h"

class ChallengeMissionInfo;
class StrikeMissionInfo;
class SurvivalMissionInfo;

// The preparation of a mission in the hero room: the panel of what is played, and the checks before the start.
class MissionInfoAdapter : public Component {
    COMPONENT(MissionInfoAdapter)
public:
    Ref<MissionInfo> missionInfo;
    std::function<void()> ActionLevelUp;

    void ShowMissionInfo();
    void UpdatePower(const Shared<HeroModel>& hero);
    void UpdateHeroUnlock(const HeroModel& hero);
    void ClickPlayNowShortCut();

    void OnClickPlay();
    void OnClickPlaySurvival();
    void OnClickPlayStrike();
    void OnClickPlayChallenge();
    // They check nothing. needPower: the hero is weaker than the mission asks for.
    void DoPlayMission(bool needPower);
    void DoPlaySurvival(bool needPower);
    void DoPlayStrike(bool needPower);
    static void LoadGearCache(); // for the rewards at the mission's end

private:
    using Play = void (MissionInfoAdapter::*)(bool needPower);

    void ShowPanel(MissionInfoBase& panel);
    void ShowSurvival(const MissionSurvivalModeModel& mission);
    void ShowChallenge(const MissionChallengeModeModel& mission);
    void CheckAndPlay(const MissionInfoBase& panel, const Text& section, Play play);
    void ShowPowerRequire(Play play);
    void TakeHero(bool needPower);
    int ClassSlot() const { return static_cast<int>(_currentHero->m_HeroClass) + 1; } // 0 stands for no class

    Ref<ChallengeMissionInfo> challengeMissionInfo;
    Ref<SurvivalMissionInfo> survivalMissionInfo;
    Ref<StrikeMissionInfo> strikeMissionInfo;
    MissionInfoInterface* baseMissionInfo = nullptr; // one of the four, which live as long as this does
    Shared<HeroModel> _currentHero;
    bool disable_power_require = false;
};
