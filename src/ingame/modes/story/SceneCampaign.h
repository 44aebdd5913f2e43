#pragma once
#include "framework/scenes/MyScene.h"

class EnemyZoneController;
class GameCameraController;
class HeroControlEventHandler;
class HeroController;

// A level that stands in its scene as it is, without a mission around it: the hero walks in, fights and may fall.
// Nothing uses it yet.
class SceneCampaign : public MyScene {
    COMPONENT(SceneCampaign)
public:
    Ref<Object> m_UIGameOver;
    Ref<GameCameraController> m_CameraController;
    bool m_IsStartMission = false;
    Ref<Object> m_UIHeroControl;
    Ref<HeroController> m_Hero;

    void StartMission();
    void OnHeroDie();
    void OnClickHome();
    void OnClickReplay();

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<Object> m_ClockCameraCollider; // the camera looks here until the start
    Ref<Collider> m_TriggerDetectHero;
    Ref<Object> m_HeroStartPos, m_HeroParent;
    Ref<HeroControlEventHandler> m_HeroControlEventHandler;
    std::vector<Ref<EnemyZoneController>> m_ListWaveSpawn;
};
