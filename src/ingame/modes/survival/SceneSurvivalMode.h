#pragma once
#include "ingame/modes/rotating/SceneRotatingMode.h"

class ItemReward;
class MissionSurvivalModeController;

// Nine waves in one arena. Every third is a checkpoint: it earns more, and those who come after it are stronger.
class SceneSurvivalMode : public SceneRotatingMode {
    COMPONENT(SceneSurvivalMode)
public:
    int m_CurrentWave = 0; // so many have started

    void ResetData() override;
    void LoadMap() override;
    void StartMission() override;
    void ShowAnimStartMission() override { ShowBanner("survival"); }
    void SetupCameraStartMission() override;
    void ShowSettings() override;
    void OnBossDie(ZombieController& boss) override;
    void DoHeroRespawn() override;
    void ShowUIMissionFail() override;

protected:
    void OnCreate() override;
    Text ChooseLevel(const MissionModel&) const override { return m_LocalZoneData; }
    bool CanRevive() const override;
    void ShowMissionCompelete() override;

private:
    void LoadItemReward();
    void OnNextWave();
    void OnFinishWave();
    void ShowWave();
    void UpdateProccess(int wavesPassed);
    void ShowAnimChest();
    void ShowAnimNextWave();
    void ShowAnimCheckPoint();
    void ClearArena(float victoryAfter);

    Shared<MissionSurvivalModeModel> m_Mission;
    Ref<MissionSurvivalModeController> m_MissionController;
    int m_TotalWave = 9;

    // ---- parts of the scene
    Ref<Label> m_LbWave;
    Ref<BloodBar> m_Proccess;
    Ref<Object> m_Star1, m_Star2, m_Star3;    // the checkpoints
    Ref<Object> m_Chest1, m_Chest2, m_Chest3; // each covers its star once that is reached
    List<Ref<ItemReward>> listRewards;        // gold, material, chests
    Ref<Skeleton> m_AnimNextWave, m_AnimCheckPoint;
};
