#include "heroes/run/InGameManager.h"

#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/effects/WarningSingle.h"
#include "engine/core/Make.h"
#include "engine/figures/Skeleton.h"
#include "engine/input/Input.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/settings/GameSetting.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/GamePrefabManager.h"
#include "ingame/mission/InGameBase.h"

REFLECT_COMPONENT(InGameManager, Component, FIELDS(), METHODS())

namespace {
constexpr float kSlowMotion = 0.15f;
constexpr float kVibration = 0.4f, kWarningShows = 3; // seconds
}

// ---- the one instance

InGameManager* InGameManager::getInstance() {
    InGameManager* manager = SingletonObject::getInstance();
    // It is asked for many times a frame; what is missing was missing a moment ago, too.
    if (manager->m_NormalizedAt != Time::Frame()) manager->Normalize();
    return manager;
}

void InGameManager::OnCreate() {
    SingletonObject::OnCreate();
    Normalize();
}

void InGameManager::OnDestroy() {
    if (Existing()) return; // this one came too late to count
    IS_PAUSE = HAS_CHASM = false;
    ResetFakePower();
}

void InGameManager::Normalize() {
    m_NormalizedAt = Time::Frame();
    if (!m_Cam) m_Cam = Object::FindOfType<GameCameraController>();
    if (!m_Hero) m_Hero = Object::FindOfType<HeroController>();
}

// ---- handicaps

bool InGameManager::CheckPowerToPlay(const HeroModel& hero, const MissionModel& mission) {
    const auto needed = static_cast<float>(mission.GetPowerRequire());
    if (needed <= 0) return true;
    if (hero.m_TotalPower >= needed) {
        ResetFakePower();
        return true;
    }
    FAKE_DAM_ENEMY = FAKE_HP_ENEMY = FAKE_HP_HERO = 0;
    const GameDataManager& play = *GameDataManager::getInstance();
    const bool isFirstAct = play.m_GameMode == GameMode::StoryMode && play.m_CurAct && play.m_CurAct->m_Number == 1;
    if (isFirstAct && play.m_Difficulty == MissionDifficulty::Normal) return false;

    const GameConfigManager& tuning = *GameConfigManager::getInstance();
    const float thousandsMissing = (needed - hero.m_TotalPower) / 1000;
    FAKE_DAM_ENEMY = tuning.CF_FAKE_DAM_ENEMY + thousandsMissing * tuning.CF_FAKE_DAM_ENEMY_PER_THOUSAND;
    FAKE_HP_ENEMY = tuning.CF_FAKE_HP_ENEMY + thousandsMissing * tuning.CF_FAKE_HP_ENEMY_PER_THOUSAND;
    FAKE_HP_HERO = tuning.CF_FAKE_HP_HERO;
    return false;
}

bool InGameManager::CheckPowerToPlay(const HeroModel& hero) {
    const auto mission = GameDataManager::getInstance()->GetCurMission();
    return !mission || CheckPowerToPlay(hero, *mission);
}

void InGameManager::ResetFakePower() { FAKE_DAM_ENEMY = FAKE_HP_ENEMY = FAKE_HP_HERO = FAKE_SPEED_ENEMY = 0; }

// ---- time

void InGameManager::PauseGame() {
    IS_PAUSE = true;
    getInstance()->ForgetSlowMotion();
    Tween::PauseAll();
    if (auto* scene = Object::FindOfType<InGameBase>()) scene->PauseGame();
    Time::SetScale(0);
}

void InGameManager::ResumeGame(float wait) {
    auto* scene = IS_PAUSE ? Object::FindOfType<InGameBase>() : nullptr;
    scene ? scene->ResumeGame(wait) : GoOn();
}

void InGameManager::GoOn() {
    IS_PAUSE = false;
    Time::SetScale(1);
    Tween::PlayAll();
}

void InGameManager::DoSlowMotionStart() {
    InGameManager* manager = getInstance();
    manager->ForgetSlowMotion();
    manager->m_IsSlowMotion = true;
    Skeleton::SetAllOnGameTime(true);
    Time::SetScale(kSlowMotion);
}

void InGameManager::DoSlowMotionEnd() {
    getInstance()->ForgetSlowMotion();
    Time::SetScale(1);
}

void InGameManager::DoSlowMotionEndAfter(float realSeconds) {
    InGameManager* manager = getInstance();
    if (!manager->m_IsSlowMotion) return;
    manager->StopRoutine(manager->m_SlowMotionEnd);
    manager->m_SlowMotionEnd = manager->StartRoutine(manager->IEndSlowMotion(realSeconds));
}

Routine InGameManager::IEndSlowMotion(float realSeconds) {
    co_await RealSeconds(realSeconds);
    DoSlowMotionEnd();
}

void InGameManager::ForgetSlowMotion() {
    m_IsSlowMotion = false;
    Skeleton::SetAllOnGameTime(false);
    StopRoutine(m_SlowMotionEnd);
}

// ---- services for the whole scene

void InGameManager::ShakeCam(float intensity, int shakes, float speed) {
    if (!GameSetting::getInstance()->SHAKE_CAM) return;
    GameCameraController* camera = getInstance()->m_Cam.Get();
    if (camera && !camera->m_CamShake->isShaking()) camera->ShakeCam(intensity, shakes, speed);
}
bool InGameManager::CheckPointInsideScreen(float x, float y, float margin) {
    const GameCameraController* camera = getInstance()->m_Cam.Get();
    return !camera || camera->CheckPointInsideScreen(x, y, margin);
}
bool InGameManager::CheckPointInsideCamera(float x, float y) {
    const GameCameraController* camera = getInstance()->m_Cam.Get();
    return camera && camera->CheckPointInsideCamera(x, y);
}

void InGameManager::VibrateDevice() { Input::Vibrate(kVibration); }

void InGameManager::ShowWarning(float x, float y, float delay, float scale) {
    getInstance()->DoShowWarning(x, y, delay, scale);
}
void InGameManager::DoShowWarning(float x, float y, float delay, float scale) {
    StartRoutine(IShowWarning(x, y, delay, scale));
}
Routine InGameManager::IShowWarning(float x, float y, float delay, float scale) {
    co_await Seconds(delay);
    const Ref<Object> original = GamePrefabManager::getInstance()->m_PrefWarningSingle;
    if (original) Need<WarningSingle>(*Pool::Spawn(*original, {x, y})).Show(scale, /*loop*/ false, kWarningShows);
}

void InGameManager::CollectCoin(float value) {
    m_CoinCollected += value;
    m_OnUpdateCoin(m_CoinCollected);
}
