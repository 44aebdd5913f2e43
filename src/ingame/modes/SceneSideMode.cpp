/*
 * Chooses between a revive offer and the ordinary death, and leads a victory to its result.
 * Derived modes supply CanRevive and ShowMissionCompelete, and the sequence between them is the
 * same for each.
 */
#include "ingame/modes/SceneSideMode.h"

#include "economy/daily/DailyMissionUtils.h"
#include "enemies/body/ZombieController.h"
#include "enemies/camera/GameCameraController.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(SceneSideMode, InGameBase, FIELDS(), METHODS())

namespace {
constexpr float kReviveOfferAfter = 2;
constexpr float kWinShown = 1, kBossWinShown = 2.5f, kZoom = 1.2f, kZoomShown = 1;
}

void SceneSideMode::OnLoadMapFinish() {
    SoundConfig::PlayMusicInGame();
    m_IsFixedCam = m_CurMission->m_IsFixedCam;
    InGameBase::OnLoadMapFinish();
}

void SceneSideMode::OnHeroDie() { CanRevive() ? ShowSaveMe(kReviveOfferAfter) : InGameBase::OnHeroDie(); }

bool SceneSideMode::DoMissionComplete() {
    // A completion the base turns down starts no routine, so the victory is not played for it.
    if (!InGameBase::DoMissionComplete()) return false;
    StartRoutine(IOnMissionComplete());
    return true;
}

Routine SceneSideMode::IOnMissionComplete() {
    m_Hero->DoWin();
    // With the zoom's second added, the result comes after 2 seconds, or after 3.5 with a boss.
    co_await Seconds(m_Hero->m_Boss ? kBossWinShown : kWinShown);
    m_CameraController->ZoomCamera(kZoom);
    co_await Seconds(kZoomShown);
    SoundConfig::PlaySoundMissionComplete();
    // Cleared before the result is shown, as the wait it stands for ends here.
    InGameManager::getInstance()->WAIT_SHOW_MISSION_COMPLETE = false;
    ShowMissionCompelete();
    DailyMissionUtils::RecordWinStreak(); // earlier, another device's notice could lead away from the unsaved victory
}
