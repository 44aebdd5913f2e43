#pragma once
#include "ingame/modes/SceneSideMode.h"

class FillBar;
class ItemHeroAva;
class ItemReward;
class LogoAnim;
class MissionChallengeModeController;

// A run that any hit ends. Each third of the way to the last zone earns a star.
class SceneChallengeMode : public SceneSideMode {
    COMPONENT(SceneChallengeMode)
public:
    Shared<MissionChallengeModeModel> m_Mission;
    int star = 0;

    // ---- parts of the scene
    List<Ref<ItemReward>> listRewards;

    void LoadMap() override;
    void LoadHero() override;
    void OnLoadMapFinish() override;
    void StartMission() override;
    void ShowAnimStartMission() override;
    void OnSaveMeSuccess() override;
    void OnSaveMeSkip() override;
    void OnBossDie(ZombieController& boss) override;
    bool DoMissionComplete() override;
    void ShowUIMissionFail() override { ShowResult(star); }

protected:
    void OnCreate() override;
    void OnFixedUpdate() override { UpdatePlayProccess(); }
    bool CanRevive() const override;
    void ShowMissionCompelete() override;

private:
    void ExtractMapData();
    void MakeHeroFrail() const;
    void ShowOpenRewards() const;
    void UpdatePlayProccess();
    void ShowResult(int stars) const;

    Ref<MissionChallengeModeController> m_MissionController;
    Ref<FillBar> m_Proccess;
    Ref<ItemHeroAva> m_ItemAvaHero; // it moves along the bar
    List<Ref<LogoAnim>> listStar;
    Vec2 m_PosStart, m_PosEnd;
    float m_LengthMove = 0;
    float m_Covered = 0; // of that way
    int m_LitStars = 0;  // they stay lit when the hero walks back
};
