#include "ingame/modes/story/SceneCampaign.h"

#include "data/state/GameDataManager.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/physics/Collider.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/GameTag.h"
#include "framework/scenes/SceneConfig.h"
#include "heroes/body/HeroController.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "ingame/mission/InGameBase.h"
#include "shell/header/UIHeader.h"

REFLECT_COMPONENT(SceneCampaign, MyScene,
                  FIELDS(m_UIGameOver, m_CameraController, m_ClockCameraCollider, m_TriggerDetectHero, m_UIHeroControl,
                         m_HeroStartPos, m_HeroParent, m_HeroControlEventHandler),
                  METHODS(OnClickHome, OnClickReplay))

void SceneCampaign::OnCreate() {
    m_UIHeroControl->SetActive(false);
    if (const auto* before = Object::FindOfType<HeroController>()) Object::Destroy(before->GetObject());
    m_HeroControlEventHandler->ResetControl();
    GameDataManager& play = *GameDataManager::getInstance();
    play.LoadHeroData();
    const HeroModel& model = *play.m_CurHero;
    m_Hero = InGameBase::BringHero(model, GameUtils::LoadPrefabHero(model), *m_HeroControlEventHandler,
                                   m_HeroStartPos->Position(), m_HeroParent.Get());
    m_Hero->m_OnDie.Add(this, &SceneCampaign::OnHeroDie);
    for (EnemyZoneController* zone : Object::FindAllOfType<EnemyZoneController>()) {
        zone->m_Hero = m_Hero;
        m_ListWaveSpawn.emplace_back(zone);
    }
    m_CameraController->StartFollow(m_ClockCameraCollider.Get());
}

void SceneCampaign::OnStart() {
    MyScene::OnStart();
    m_UIGameOver->SetActive(false);
    UIHeader::ForceHide();
}

void SceneCampaign::OnTriggerEnter(Collider& other) {
    if (other.GetObject()->Tag() == GameTag::HERO_HITBOX) StartMission();
}

void SceneCampaign::StartMission() {
    if (std::exchange(m_IsStartMission, true)) return;
    m_CameraController->StopLock();
    m_CameraController->StartFollow(m_Hero->GetObject());
    m_TriggerDetectHero->SetEnabled(false);
    m_Hero->StartControl();
    m_UIHeroControl->SetActive(true);
}

void SceneCampaign::OnHeroDie() { m_UIGameOver->SetActive(true); }
void SceneCampaign::OnClickHome() { SceneConfig::LoadScene(SceneConfig::SCENE_HOME); }
void SceneCampaign::OnClickReplay() { SceneConfig::LoadScene(SceneConfig::SCENE_EQUIPMENT); }
