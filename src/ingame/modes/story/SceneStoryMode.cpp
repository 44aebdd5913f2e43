#include "ingame/modes/story/SceneStoryMode.h"

#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "data/store/DBService.h"
#include "economy/missions/MissionUtils.h"
#include "enemies/body/ZombieController.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/ui/UI.h"
#include "engine/values/Number.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/TextUtils.h"
#include "framework/tutorial/TutorialMgr.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/run/InGameManager.h"
#include "ingame/mission/GuideText.h"
#include "ingame/modes/story/MissionStoryModeController.h"
#include "ingame/tutorial/InGameTutorialController.h"
#include "ingame/tutorial/TutTrigger.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/MissionKeys.h"
#include "shell/dialogs/PopupSettings.h"

REFLECT_COMPONENT(SceneStoryMode, InGameBase, FIELDS(m_LbCoinCollected, m_ListStarUI), METHODS(DoShowTutMove))

namespace {
constexpr float kReviveOfferAfter = 2;
constexpr float kWinShown = 1, kBossWinShown = 3.5f, kZoom = 1.2f, kZoomShown = 1;
constexpr std::size_t kStars = 3;
}

void SceneStoryMode::OnCreate() {
    GameDataManager& play = *GameDataManager::getInstance();
    play.m_GameMode = GameMode::StoryMode;
    if (!play.m_CurMission->m_MissionId) // nobody has chosen one
        if (const auto first = DBHelper::GetMissionModelByActAndNum(1, 1)) play.SetCurMission(*first);
    const auto save = DBHelper::GetGameData();
    IS_ON_TUTORIAL = !save || GetRemoteConfigInt(MyFirebase::TUT_LEVEL) >= save->level;
    InGameBase::OnCreate();
    m_Mission = play.m_CurMission;
    m_Mission->Normalize();
}

void SceneStoryMode::OnDestroy() {
    InGameBase::OnDestroy();
    if (auto* run = InGameManager::Existing()) run->m_OnUpdateCoin.Remove(this);
    if (auto* lessons = InGameTutorialController::Existing()) lessons->ReleaseInstance();
    if (auto* text = GuideText::Existing()) text->ForceHideGuideText();
}

// ---- the map

void SceneStoryMode::LoadMap() {
    if (IS_TEST_MAP) {
        m_MissionController = Object::FindOfType<MissionStoryModeController>();
    } else {
        const Object* map = PlaceMap(GameUtils::LoadMapStory(m_Mission->m_Act->m_Number, m_Mission->m_Number));
        if (!map) return;
        m_MissionController = map->GetComponent<MissionStoryModeController>();
    }
    const MissionStoryModeModel& authored = *m_MissionController->m_Mission;
    TakeSettings(*m_Mission, authored);
    const Text level = authored.m_EnemyData;
    m_MissionController->m_Mission = m_Mission->Clone();
    m_MissionController->m_Mission->m_EnemyData = level;
    m_CurMission = m_Mission->Clone();
    LoadHero();
    m_MissionController->m_Hero = m_Hero;
    ExtractMapData();
}

void SceneStoryMode::ExtractMapData() {
    const bool isBuilt = m_MissionController->ExtractMapData();
    m_MissionController->GetObject()->SetName("Story_" + std::to_string(m_Mission->m_Act->m_Number) + "_" +
                                              std::to_string(m_Mission->m_Number) + (isBuilt ? "_TRUE" : ""));
    FindLastZone(*m_MissionController);
    OnLoadMapFinish();
}

void SceneStoryMode::OnLoadMapFinish() {
    SoundConfig::PlayMusicInGame();
    m_IsFixedCam = m_Mission->m_IsFixedCam;
    const bool isHard = m_Mission->m_Difficulty == MissionDifficulty::Hard;
    InGameManager::FAKE_SPEED_ENEMY = isHard ? GameConfigManager::getInstance()->CF_FAKE_SPEED_ENEMY_HARDMODE : 0;
    InitQuestInGameCounter();
    InGameBase::OnLoadMapFinish();
    if (isHard) ShowTutTrigger(false);
    SetupGameMode();
}

void SceneStoryMode::SetupGameMode() {
    InGameManager& run = *InGameManager::getInstance();
    run.ResetData();
    m_TotalEnemies = m_KilledEnemies = 0;
    for (const auto& zone : m_Mission->m_ListZoneData) m_TotalEnemies += zone->m_TotalEnemies;
    m_Hero->Aim().SetShootableObjects(m_MissionController->GetListShootableObjectForHero());
    SetupCoins();
    run.m_OnUpdateCoin.Add(
        this, [this](float total) { m_LbCoinCollected->SetText(AbbrevationUtils::AbbreviateNumber(total)); });
}

void SceneStoryMode::ReloadHeroTest() {
    InGameBase::ReloadHeroTest();
    m_MissionController->m_Hero = m_Hero;
    ExtractMapData();
    m_CameraController->StartFollow(m_Hero->GetObject());
}

// ---- the start

void SceneStoryMode::StartMission() {
    if (m_IsStartMission || std::exchange(m_IsStarting, true)) return;
    const Ref<SceneStoryMode> scene = this;
    const auto goOn = [scene] {
        if (!scene) return;
        scene->ResumeGame(0);
        scene->DoStartMission();
    };
    try {
        TutorialMgr::SetupCallback([scene] { scene->PauseGame(); }, goOn);
        if (!TutorialTrigger::TriggerStartMission(m_Mission)) DoStartMission();
    } catch (const std::exception& error) { // a broken tutorial keeps nobody from playing
        Log::Warning(error.what());
        InGameBase::StartMission();
    }
}
void SceneStoryMode::DoStartMission() {
    InGameBase::StartMission();
    CheckShowInGameTut();
}

// The boxes on the way teach only those who have to learn.
void SceneStoryMode::CheckShowInGameTut() {
    if (IS_ON_TUTORIAL)
        m_Hero->Health().m_OnHitted.Add(this,
                                        [this](const DamModel&) { InGameTutorialController::HelpInNeed(*m_Hero); });
    if (m_Mission->m_Act->m_Number != 1 || m_Mission->m_Difficulty != MissionDifficulty::Normal) return;
    const auto isNew = [&](int number, const char* preference) {
        return m_Mission->m_Number == number && GamePlayerPrefs::GetInt(preference) <= 0 &&
               !MissionUtils::CheckMissionComplete(1, number); // won on another device, or left under VICTORY
    };
    IS_FIRST_MISSION = isNew(1, "first_tut");
    IS_SECOND_MISSION = isNew(2, "second_tut");
    IS_THIRD_MISSION = isNew(3, "third_tut");
    if (IS_THIRD_MISSION) GamePlayerPrefs::SetInt("third_tut", 1);
    if (m_Mission->m_Number <= 2) ShowTutTrigger(IS_FIRST_MISSION || IS_SECOND_MISSION);
    if (IS_FIRST_MISSION) {
        m_Hero->StopControl();
        m_HeroControlEventHandler->ShowAllControlBtn(false);
        CallLater(&SceneStoryMode::DoShowTutMove, 0);
    } else if (IS_SECOND_MISSION) {
        StartLessons();
        m_HeroControlEventHandler->ShowAllControlBtn(true);
    }
}

void SceneStoryMode::DoShowTutMove() {
    StartLessons();
    InGameTutorialController::getInstance()->OnStartTut(m_Hero.Get(), TutCode::Move, 0);
}
void SceneStoryMode::StartLessons() {
    m_Hero->StartControl();
    auto* lessons = InGameTutorialController::getInstance();
    lessons->Hide();
    lessons->SetHero(m_Hero.Get());
}

void SceneStoryMode::ShowTutTrigger(bool on) {
    if (const auto* first = Object::FindOfType<TutTrigger>()) first->GetObject()->Parent()->SetActive(on);
}

void SceneStoryMode::ShowAnimStartMission() {
    if (IS_FIRST_MISSION) return; // the first lesson has the stage
    InGameBase::ShowAnimStartMission();
    if (!m_LbMissionName) return;
    const bool isHard = m_Mission->m_Difficulty == MissionDifficulty::Hard;
    m_LbMissionName->SetText(LanguageUtils::Caption("mission") + " " + std::to_string(m_Mission->m_Act->m_Number) +
                             "-" + std::to_string(m_Mission->m_Number) +
                             (isHard ? " " + LanguageUtils::Caption("hard") : ""));
}

void SceneStoryMode::UpdateTimer() {
    InGameBase::UpdateTimer();
    if (m_CountQuest_Time) UpdateStarsState(InGameQuest::time);
}

void SceneStoryMode::ShowSettings() {
    InGameBase::ShowSettings();
    PopupSettings::getInstance()->UpdateOntutorial(IS_ON_TUTORIAL);
}

// ---- the hero's death

void SceneStoryMode::OnHeroRespawn() {
    InGameBase::OnHeroRespawn();
    if (!m_CountQuest_NoFall) return;
    m_FallCount++;
    UpdateStarsState(InGameQuest::nofall);
}

void SceneStoryMode::OnHeroDie() {
    if (m_CountSaveMe < GameConfigManager::getInstance()->CF_SAVE_ME_STORYMODE_MAX)
        ShowSaveMe(kReviveOfferAfter);
    else
        InGameBase::OnHeroDie();
}

// ---- victory

void SceneStoryMode::OnBossDie(ZombieController& boss) {
    InGameBase::OnBossDie(boss);
    DropCoinsOf(boss);
    StopHeroWhileTaught([this] { DoMissionComplete(); });
    if (!TutorialTrigger::TriggerKillBoss(boss.m_ZombieData->GetEnemyClass(), m_Mission)) DoMissionComplete();
}

bool SceneStoryMode::DoMissionComplete() {
    if (!InGameBase::DoMissionComplete()) return false;
    UpdateStarsState(InGameQuest::None);
    StartRoutine(IOnMissionComplete());
    return true;
}

Routine SceneStoryMode::IOnMissionComplete() {
    co_await Seconds(m_Hero->m_Boss ? kBossWinShown : kWinShown);
    m_Hero->DoWin();
    std::array<bool, kStars> results{};
    for (std::size_t i = 0; i < std::min(kStars, m_Mission->m_ListReward.size()); i++)
        results[i] = CheckQuestState(m_Mission->m_ListReward[i]) == QuestState::Finish;
    m_CameraController->ZoomCamera(kZoom);
    co_await Seconds(kZoomShown);
    OnMissionComplete(results[0], results[1], results[2]);
}

void SceneStoryMode::OnMissionComplete(bool quest1, bool quest2, bool quest3) {
    StopHeroWhileTaught([=, this] { InGameBase::OnMissionComplete(quest1, quest2, quest3); });
    if (!TutorialTrigger::TriggerEndMission(m_Mission)) InGameBase::OnMissionComplete(quest1, quest2, quest3);
}
