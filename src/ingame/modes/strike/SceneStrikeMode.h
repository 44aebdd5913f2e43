#pragma once
#include "ingame/modes/rotating/SceneRotatingMode.h"

class MissionStrikeModeController;

// A strike: the hero drops by parachute among enemies who are all there already, and wins when none is left.
class SceneStrikeMode : public SceneRotatingMode {
    COMPONENT(SceneStrikeMode)
public:
    // ---- parts of the scene
    Ref<Object> m_WarningLastEnemy; // the marker; it points to the right

    void UpdateHeroStartPos() override;
    void LoadMap() override;
    void OnLoadMapFinish() override;
    void StartMission() override;
    void ShowAnimStartMission() override { ShowBanner("strike"); }
    void SetupCameraStartMission() override;
    void OnZombieDie(ZombieController& enemy) override;
    void OnHeroRespawn() override;
    void ShowUIMissionFail() override;
    bool DoMissionComplete() override;

protected:
    void OnCreate() override;
    void OnDestroy() override;
    void OnTriggerEnter(Collider&) override {} // the landing starts it
    Text ChooseLevel(const MissionModel& mission) const override;
    bool CanRevive() const override;
    void ShowMissionCompelete() override;

private:
    void SetupStrikeMode();
    void FollowTheDrop();
    void TeachTheDrop();
    void OnHeroLand();
    void UpdateKilledEnemiesCount();

    void SetupCamLimit();
    Routine IAfterEachStep();
    void UpdateKeepCamPos();
    void CheckZombieOnScreen();
    void CountTheAgeOfThoseInView();
    void UpdateWarningLastEnemy();

    Shared<MissionStrikeModeModel> m_Mission;
    Ref<MissionStrikeModeController> m_MissionController;
    float m_CamMinPos = -100, m_CamMaxPos = 100; // of the camera's x
    Ref<ZombieController> m_LastEnemy;           // the marker points to it
    Ref<Label> m_LbKilledCount;
    Ref<Object> m_TimePanel; // for testers
    bool m_IsTaught = false; // in this run
};
