#pragma once
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieController.h"
#include "engine/resources/Resources.h"
#include "engine/ui/pointer/Finger.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"
#include "ingame/modes/strike/SceneStrikeMode.h"
#include "ingame/modes/survival/SceneSurvivalMode.h"
#include "weapons/damage/DamModel.h"

// Short cuts through the runs of strike and survival.
namespace Modes {

template <class F>
bool Until(F&& isSo, double atMost = 20) {
    for (double seconds = 0; seconds < atMost && !isSo(); seconds += 0.1) World::Get().Run(0.1);
    return isSo();
}
inline bool UntilShown(const char* element) {
    return Until([&] { return Finger::IsShown(element); });
}

template <class Scene>
Scene& Load(const char* name) {
    Resources::LoadScene(name);
    World::Get().Run(0.1);
    return *Object::FindOfType<Scene>();
}
inline SceneStrikeMode& EnterStrike(int id) {
    GameDataManager::getInstance()->m_CurStrikeMission =
        DBHelper::GetMissionStrikeModeFromConfig(DBHelper::GetStrikeMission(id));
    return Load<SceneStrikeMode>("StrikeMode");
}
inline SceneSurvivalMode& EnterSurvival(int id) {
    GameDataManager::getInstance()->m_CurSurvivalMission =
        DBHelper::GetMissionSurvivalModeFromConfig(DBHelper::GetSurvivalMission(id));
    return Load<SceneSurvivalMode>("SurvivalMode");
}
template <class Scene>
Scene& UntilStarted() {
    const auto hasStarted = [] { return Object::FindOfType<Scene>() && Object::FindOfType<Scene>()->m_IsStartMission; };
    if (!Until(hasStarted)) throw std::runtime_error("no run has started");
    return *Object::FindOfType<Scene>();
}

inline DamModel DeadlyBlow() {
    return {.m_Dam = 1e6f, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()};
}
inline void Kill(int atMost = 1000) {
    for (ZombieController* enemy : Object::FindAllOfType<ZombieController>())
        if (enemy->CanHitted() && atMost-- > 0) enemy->DoHitted(DeadlyBlow(), enemy->Position(), /*isCorrected*/ false);
}
inline void KillUntilWave(const SceneSurvivalMode& scene, int wave) {
    Until(
        [&] {
            if (scene.m_CurrentWave >= wave || scene.IS_ENDED_GAME) return true;
            Kill();
            return false;
        },
        400);
}

}
