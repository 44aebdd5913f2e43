/*
 * Runs a survival fight in one arena, from loading the map to the popup for victory or defeat. The
 * zone's wave events drive it: OnNextWave counts a wave as it starts, and OnFinishWave fills the
 * progress bar and then picks the next-wave banner, a checkpoint or the end. The last wave and the
 * death of a boss both lead to ClearArena, which stops the spawning, kills whoever is left and
 * schedules the completion. The chosen mission and the checkpoint count live in GameDataManager,
 * where code outside the scene can reach them too.
 */
#include "ingame/modes/survival/SceneSurvivalMode.h"

#include "data/facade/Missions.h"
#include "data/rules/ModeRules.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "economy/daily/DailyMissionUtils.h"
#include "enemies/body/ZombieController.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/figures/Skeleton.h"
#include "engine/tween/Tween.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/sound/SoundConfig.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/run/InGameManager.h"
#include "hub/results/SurvivalResults.h"
#include "ingame/modes/survival/MissionSurvivalModeController.h"
#include "shell/cards/ItemReward.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(SceneSurvivalMode, SceneRotatingMode,
                  FIELDS(m_LbWave, m_Proccess, m_Star1, m_Star2, m_Star3, m_Chest1, m_Chest2, m_Chest3, listRewards,
                         m_AnimNextWave, m_AnimCheckPoint),
                  METHODS())

namespace {

constexpr int kWavesToCheckPoint = 3;
constexpr float kFirstWaveAfter = 1.5f, kBannerAfter = 0.5f, kVictoryAfter = 2, kVictoryAfterTutorial = 1;
constexpr float kChestAfter = 0.5f, kChestSwellsTo = 2.5f, kChestSwellsIn = 0.3f;

// The banner has to be switched on first, because OnCreate turned it off.
void Announce(Skeleton& banner, const char* animation) {
    banner.SetActive(true);
    banner.PlayOnce(animation);
}

}

void SceneSurvivalMode::OnCreate() {
    GameDataManager& play = *GameDataManager::getInstance();
    play.m_GameMode = GameMode::Survival;
    if (!play.m_CurSurvivalMission) { // nobody has chosen one
        // Without a choice the first mission of the table is played, or a blank model if the table
        // is empty.
        const auto table = DBHelper::GetListSurvivalMission();
        play.m_CurSurvivalMission = table.empty() ? std::make_shared<MissionSurvivalModeModel>()
                                                  : DBHelper::GetMissionSurvivalModeFromConfig(table[0]);
    }
    InGameBase::OnCreate();
    // This is the same object as the chosen mission, not a copy, so a number written to it by the
    // arena's controller is seen here as well.
    m_Mission = play.m_CurSurvivalMission;
    m_Mission->Normalize();
    ShowWave();
    m_Proccess->SetActive(false);
    m_AnimNextWave->SetActive(false);
    m_AnimCheckPoint->SetActive(false);
}

void SceneSurvivalMode::ResetData() {
    InGameBase::ResetData();
    // The count starts at 1, not 0, and OnFinishWave raises it: after waves 3 and 6 it stands at 2
    // and 3.
    GameDataManager::getInstance()->m_SurvivalCheckPoint = 1;
}

void SceneSurvivalMode::LoadMap() {
    m_MissionController = BuildMap<MissionSurvivalModeController>(GameUtils::LoadMapSurvival, *m_Mission, "Survival");
    // Without an arena there is no zone to listen to, so the load ends here and OnLoadMapFinish is
    // not called.
    if (!m_MissionController) return;
    m_LastZoneController->m_OnNextWave.Add(this, [this](EnemyWaveController&) { OnNextWave(); });
    m_LastZoneController->m_OnFinishWave.Add(this, [this](EnemyWaveController&) { OnFinishWave(); });
    OnLoadMapFinish();
}

// ---- the start

void SceneSurvivalMode::StartMission() {
    // A second call would record another start for the daily missions and send the hero into the
    // zone again.
    if (m_IsStartMission) return;
    InGameBase::StartMission();
    DailyMissionUtils::RecordSurvivalStart(m_Mission->m_Number);
    LoadItemReward();
    m_Proccess->SetActive(true);
    // Zero waves passed empties the bar and shows all three stars.
    UpdateProccess(0);
    // The delay must be set before the hero joins the zone, as joining is what sets the waves
    // going.
    m_LastZoneController->m_DelaySpawnEnemies = kFirstWaveAfter;
    m_LastZoneController->OnHeroJoinZone();
}

void SceneSurvivalMode::SetupCameraStartMission() {
    InGameBase::SetupCameraStartMission();
    m_CameraController->m_CamProps->m_LockY = false;
    m_CameraController->SetupCameraProps();
    // The view is tied to the zone's object, not to the hero.
    m_CameraController->StartFollow(m_LastZoneController->GetObject());
}

void SceneSurvivalMode::LoadItemReward() {
    const auto& config = m_Mission->dbSurvivalMission;
    if (!config) return;
    const OfferData all = SurvivalUtils::BuildRewardForMission(*config, config->require_class);
    // Each slot gets an offer with a single kind of reward in it, so listRewards needs at least
    // three entries, in this order.
    OfferMgr::ShowOneItem(OfferData{.gold = all.gold}, listRewards[0].Get());
    OfferMgr::ShowOneItem(OfferData{.material = all.material}, listRewards[1].Get());
    OfferMgr::ShowOneItem(OfferData{.chests = all.chests}, listRewards[2].Get());
}

// ---- the waves

void SceneSurvivalMode::OnNextWave() {
    m_CurrentWave++;
    ShowWave();
}

void SceneSurvivalMode::OnFinishWave() {
    if (IS_ENDED_GAME) return;
    // This comes before the check for the last wave, so that the bar also fills up on victory: 9 /
    // 9 = 1.
    UpdateProccess(m_CurrentWave);
    if (m_CurrentWave >= m_TotalWave) {
        ClearArena(kVictoryAfter);
        return ShowAnimChest();
    }
    if (!InGameManager::getInstance()->CAN_SPAWN_ENEMY) return; // a boss has fallen, and no wave follows
    if (m_CurrentWave % kWavesToCheckPoint != 0) return CallLater(&SceneSurvivalMode::ShowAnimNextWave, kBannerAfter);
    ShowAnimCheckPoint();
    ShowAnimChest();
    GameDataManager& play = *GameDataManager::getInstance();
    // The count goes up before the enemies' scale is worked out anew, so that the waves to come
    // are matched to the new checkpoint.
    play.m_SurvivalCheckPoint++;
    play.CalcEnemyScaleStats();
}

void SceneSurvivalMode::ShowWave() { m_LbWave->SetText(WavesText("WAVE:", m_CurrentWave, m_TotalWave)); }

// Both the bar and the icons follow from the waves passed. After 7 of 9 the bar stands at about
// 0.78 and reached is 7 / 3 = 2, so two chests and the third star are switched on.
void SceneSurvivalMode::UpdateProccess(int wavesPassed) {
    m_Proccess->SetValue(static_cast<float>(wavesPassed) / static_cast<float>(m_TotalWave), /*isTrailing*/ false);
    const int reached = wavesPassed / kWavesToCheckPoint;
    (reached >= 1 ? m_Chest1 : m_Star1)->SetActive(true);
    (reached >= 2 ? m_Chest2 : m_Star2)->SetActive(true);
    (reached >= 3 ? m_Chest3 : m_Star3)->SetActive(true);
}

void SceneSurvivalMode::ShowAnimChest() {
    const int reached = m_CurrentWave / kWavesToCheckPoint;
    Object& chest = reached == 3 ? *m_Chest3 : reached == 2 ? *m_Chest2 : *m_Chest1;
    // The usual size is read before the chest shrinks to nothing; otherwise the tween would end at
    // 0. A chest of size 1 waits half a second, swells to 2.5 and settles back at 1.
    const float usual = chest.LocalScale().x;
    chest.SetLocalScale(0);
    Tween::On(&chest).Wait(kChestAfter).Scale(kChestSwellsTo * usual, kChestSwellsIn).Scale(usual, kChestSwellsIn);
}

void SceneSurvivalMode::ShowAnimNextWave() { Announce(*m_AnimNextWave, "new_wave"); }
void SceneSurvivalMode::ShowAnimCheckPoint() {
    Announce(*m_AnimCheckPoint, "check_point");
    SoundConfig::PlaySoundCheckPointSurvival();
}

// ---- the end

void SceneSurvivalMode::ClearArena(float victoryAfter) {
    // Spawning is barred before the kills, so that a wave short of the last which ends through
    // them gets no banner and no checkpoint from OnFinishWave.
    InGameManager::getInstance()->CAN_SPAWN_ENEMY = false;
    m_Hero->CountAsWinner();
    InGameManager::getInstance()->WAIT_SHOW_MISSION_COMPLETE = m_Hero->HasWon(); // the dead may be revived first
    ForceKillAllZombies();
    CompleteAfter(victoryAfter);
}

void SceneSurvivalMode::ShowSettings() {
    if (!m_Hero->HasWon()) InGameBase::ShowSettings(); // nobody leaves a victory by it
}

void SceneSurvivalMode::OnBossDie(ZombieController& boss) {
    InGameBase::OnBossDie(boss);
    // The callback is handed over before the trigger is asked. If TriggerKillBoss returns true,
    // clearing the arena is left to that callback, with 1 second to the victory; if false, it
    // happens below, with 2.
    StopHeroWhileTaught([this] { ClearArena(kVictoryAfterTutorial); });
    const Text kind = boss.m_ZombieData->GetEnemyClass();
    if (!TutorialTrigger::TriggerKillBoss(kind, GameDataManager::getInstance()->m_CurMission))
        ClearArena(kVictoryAfter);
}

void SceneSurvivalMode::ShowMissionCompelete() {
    // A victory reports the full number of waves, even when a boss's death cleared the arena
    // before the last one.
    PopupSurvivalComplete::getInstance()->Show(m_Mission->m_MissionId, m_TotalWave, PlayedClass());
}

bool SceneSurvivalMode::CanRevive() const {
    const GameConfigManager& config = *GameConfigManager::getInstance();
    const bool hasComeFar = static_cast<float>(m_CurrentWave) >= config.CF_SAVE_ME_SURVIVAL_MIN_WAVE;
    // The count is compared strictly: a maximum of 2 allows a revive at counts 0 and 1, but not at
    // 2.
    return m_CountSaveMe < config.CF_SAVE_ME_SURVIVAL_MAX && hasComeFar;
}

void SceneSurvivalMode::DoHeroRespawn() {
    // The hero returns to where the mission started, so that place is set before he respawns.
    m_Hero->Legs().SetRespawnPos(m_PosStartMission, /*isForced*/ false);
    m_Hero->DoRespawn(0, /*isForced*/ true);
}

void SceneSurvivalMode::ShowUIMissionFail() {
    // The last wave started is not counted: a fall in wave 5 reports 4. Before the first wave the
    // result is held at 0 instead of -1.
    PopupSurvivalFail::getInstance()->Show(m_Mission->m_MissionId, std::max(m_CurrentWave - 1, 0), PlayedClass());
}
