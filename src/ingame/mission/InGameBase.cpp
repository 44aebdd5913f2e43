#include "ingame/mission/InGameBase.h"

#include "bosses/kit/BossBanners.h"
#include "data/facade/Heroes.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "economy/daily/DailyMissionUtils.h"
#include "enemies/body/ZombieController.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/core/Make.h"
#include "engine/core/Notifications.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/resources/Resources.h"
#include "engine/tween/Tween.h"
#include "engine/ui/UI.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/GameTag.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/objects/Show.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/DurationTexts.h"
#include "framework/tutorial/TutorialMgr.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"
#include "hub/map/SceneMission.h"
#include "ingame/map/ChasmController.h"
#include "ingame/map/MapController.h"
#include "ingame/mission/GuideText.h"
#include "ingame/pickups/CoinDrop.h"
#include "ingame/results/UIGameOver.h"
#include "ingame/results/UIMissionComplete.h"
#include "services/ads/AdMediationMgr.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/testers/BuildModes.h"
#include "shell/testers/MyMiniProfiler.h"

REFLECT_COMPONENT(InGameBase, MyScene,
                  FIELDS(m_MapParent, m_HeroParent, m_HeroStartPos, m_WallStart, m_TriggerDetectHero,
                         m_LockCameraCollider, m_UIHeroControl, m_UIInGame, m_UITimerResume, m_LbTimer, m_LbTimerResume,
                         m_LbMissionName, m_StarPanel, m_BossBloodBar, m_UIBossWarning, m_AnimStartMission,
                         m_PrefabCoinDrop),
                  METHODS(ShowAnimStartMission, StartCooldownRespawn, OnHeroRespawn, OnHeroRespawnFinish,
                          OnShootableObjBreak, OnBulletKillEnemy, OnBossAppear, OnBossAppearFinish, DoShowSaveMe,
                          DoHeroDieAction, ForceKillAllZombies, ShowSettings, BossIntroFinish, OnClickFinishNow,
                          ReloadHeroTest, OnClickStarPanel, ShowStarPanel, HideStartPanel))

namespace {

constexpr float kLeftoverPause = 3; // seconds until the run goes on
constexpr float kBannerAfter = 0.1f, kFirstWaveAfter = 1.5f, kDefeatAfter = 2, kKillAgainAfter = 2;
constexpr float kPanelFades = 0.2f;
constexpr int kCoinsReady = 30;
constexpr float kDeadly = 1000;
constexpr Vec2 kHeroStart{-7, 3};

// Who walks in doesn't drop into the picture. Who comes by parachute is far above it.
Vec2 OnTheRoad(Vec2 start) {
    const PhysicsHit road = Physics::RayCast(start, {0, -1}, kHeroStart.y + 1, OnPlatformDetect::GroundLayers());
    return road ? road.point : start;
}

constexpr const char* kObserved[] = {NotificationKey::OnHeroRespawn,      NotificationKey::OnHeroRespawnFinish,
                                     NotificationKey::OnBulletKillEnemy,  NotificationKey::OnBossAppear,
                                     NotificationKey::OnBossAppearFinish, NotificationKey::OnShootableObjBreak};

}

// ---- loading

void InGameBase::OnCreate() {
    m_CameraController = Make<GameCameraController>(Resources::LoadTemplate("Prefabs/GamePlay/GameCamera"));
    m_HeroControlEventHandler = HeroControlEventHandler::MakeForPlayer();
    m_UIHeroControl = m_HeroControlEventHandler->GetObject();
    MakeRoomForThumbs();
    GameDataManager& play = *GameDataManager::getInstance();
    ResetData();
    m_CurMission = play.GetCurMission();
    play.LoadHeroData();
    if (play.m_CurHero) InGameManager::CheckPowerToPlay(*play.m_CurHero, *m_CurMission);
    play.CalcEnemyScaleStats();
    InGameManager::ResumeGame(kLeftoverPause);
    AdMediationMgr::CheckReloadRewardVideo();
    GameConfigManager::SetupFPS();
    GamePrefabManager::getInstance()->LoadPrefabs();
    LoadPrefabs();
    PrepareInterface();
    for (const char* name : kObserved) Notifications::Observe(this, name);
    m_IsComplete = true;
}

void InGameBase::PrepareInterface() {
    Show(m_UITimerResume, false);
    Show(m_UIBossWarning, false);
    if (m_BossBloodBar) {
        m_BossBloodBar->SetColor(PlayTeam::Team_B);
        m_BossBloodBar->Hide();
    }
    Show(m_WallStart, false);
    Show(m_AnimStartMission, false);
    for (const auto& canvas : {m_UIInGame, m_UIHeroControl})
        if (canvas) canvas->GetOrAddComponent<UIHideByCheatMode>();
    HideUIInGame();
    UIMissionComplete::getInstance()->Hide();
}

void InGameBase::LoadPrefabs() {
    if (!m_PrefabCoinDrop)
        if (const Object* original = Resources::LoadTemplate("LevelDesign/Items/CoinDrop"))
            m_PrefabCoinDrop = original->GetComponent<CoinDrop>();
    if (m_PrefabCoinDrop) GamePrefabManager::CreateRecyleBin(m_PrefabCoinDrop->GetObject(), kCoinsReady);
}

void InGameBase::OnStart() {
    MyScene::OnStart();
    if (!m_IsComplete) { // its text lacks something that every mission needs; the log says what
        SetEnabled(false);
        return SceneMission::Open("campaign");
    }
    if (auto* header = UIHeader::Existing()) header->ClearButtonBack();
    UIHeader::ForceHide();
    InGameManager* run = InGameManager::getInstance();
    run->Normalize();
    run->CAN_SPAWN_ENEMY = false;
    if (!GameDataManager::getInstance()->m_CurHero) return FailToLoadMap();
    LoadMap();
}

void InGameBase::OnDestroy() {
    for (const char* name : kObserved) Notifications::Leave(this, name);
    InGameManager::ResetFakePower();
    InGameManager::HAS_CHASM = false;
    if (auto* run = InGameManager::Existing()) run->WAIT_SHOW_MISSION_COMPLETE = false;
    if (auto* templates = GamePrefabManager::Existing()) templates->ClearAllPrefabs();
    MyMiniProfiler::HideIfThere();
}

void InGameBase::ResetData() {
    UpdateHeroStartPos();
    m_Timer = 0;
    ShowTimer();
    if (!m_Hero) m_Hero = Object::FindOfType<HeroController>();
    if (m_Hero) Object::Destroy(m_Hero->GetObject());
    m_Hero = nullptr;
    m_HeroControlEventHandler->ResetControl();
    Show(m_UIHeroControl, false);
}
void InGameBase::UpdateHeroStartPos() { m_HeroStartPos->SetPosition(kHeroStart); }

Object* InGameBase::PlaceMap(const Object* original) {
    Object* parent = &*m_MapParent;
    MyUtils::RemoveAllChildrenObject<Component>(parent);
    if (original) return Object::Instantiate(*original, {}, parent);
    FailToLoadMap();
    return nullptr;
}

void InGameBase::FailToLoadMap() {
    HMGameLog::LogLoadMapFailed(*m_CurMission);
    SceneConfig::LoadScene(SceneConfig::SCENE_SPLASH);
}

void InGameBase::TakeSettings(MissionModel& mission, const MissionModel& authored) {
    mission.m_IsFixedCam = authored.m_IsFixedCam;
    mission.m_MissionType = authored.m_MissionType;
    mission.m_PlayType = authored.m_PlayType;
    mission.m_EvnType = authored.m_EvnType;
}

void InGameBase::FindLastZone(const MapController& map) {
    m_LastZoneController = map.m_LastZone;
    if (!m_LastZoneController) m_LastZoneController = map.FindLastZone();
    if (m_LastZoneController) m_LastZoneController->m_OnFinish.Add(this, [this] { DoMissionComplete(); });
}

void InGameBase::LoadHero() {
    GameDataManager& play = *GameDataManager::getInstance();
    InGameManager::CheckPowerToPlay(*play.m_CurHero, *m_CurMission);
    const Shared<HeroModel> model = play.m_CurHero->Clone();
    model->m_HP += model->m_HP * InGameManager::FAKE_HP_HERO;
    PutHeroOnStart(*model);
    play.CalcEnemyScaleStats();
}

void InGameBase::PutHeroOnStart(const HeroModel& model) {
    const bool flies = m_CurMission->m_PlayType == PlayType::JetRace;
    const Vec2 start = m_HeroStartPos->Position();
    m_Hero = BringHero(model, flies ? GameUtils::LoadPrefabShip() : GameUtils::LoadPrefabHero(model),
                       *m_HeroControlEventHandler, flies ? start : OnTheRoad(start), m_HeroParent.Get());
    InGameManager::getInstance()->m_Hero = m_Hero;
    m_CameraController->ShowHero(m_Hero.Get());
    m_Hero->m_MissionData = m_CurMission->Clone();
    m_Hero->m_OnDie.Add(this, [this] {
        m_HeroDiePos = m_Hero->Position();
        OnHeroDie();
    });
}

HeroController* InGameBase::BringHero(const HeroModel& model, const Object* original, HeroControlEventHandler& controls,
                                      Vec2 place, Object* parent) {
    if (!original) throw std::runtime_error("there is no template for the hero " + model.m_NameCode);
    auto* hero = Make<HeroController>(original, place, parent);
    hero->IS_INGAME = true;
    hero->SetHeroControl(&controls);
    hero->SetHeroData(model);
    hero->StopControl();
    hero->Legs().DoAutoMove(MoveDirect::Right);
    return hero;
}

void InGameBase::ReloadHeroTest() {
    GameDataManager& play = *GameDataManager::getInstance();
    const Vec2 place = m_Hero->Position(), velocity = m_Hero->Legs().Velocity();
    Object::Destroy(m_Hero->GetObject());
    for (const auto& hero : DBHelper::GetListHero())
        if (hero->m_NameCode == play.m_CurHero->m_NameCode) play.m_CurHero = hero;
    LoadHero();
    m_Hero->SetPosition(place);
    m_Hero->Legs().SetVelocity(velocity);
    m_Hero->StartControl();
    m_CameraController->StartFollow(m_Hero->GetObject());
}

void InGameBase::OnLoadMapFinish() {
    m_ListEnemyZone.clear();
    for (EnemyZoneController* zone : Object::FindAllOfType<EnemyZoneController>()) {
        zone->m_Hero = m_Hero;
        m_ListEnemyZone.emplace_back(zone);
    }
    InitCamera();
    InGameManager::HAS_CHASM = Object::FindOfType<ChasmController>() != nullptr;
    GamePrefabManager::getInstance()->LoadAllPrefabs();
    HMGameLog::LogMissionLoadMapFinish(*m_CurMission);
}

// ---- the start

void InGameBase::OnTriggerEnter(Collider& other) {
    if (other.GetObject()->Tag() == GameTag::HERO_HITBOX) StartMission();
}

void InGameBase::StartMission() {
    if (std::exchange(m_IsStartMission, true)) return;
    if (m_Hero) m_PosStartMission = m_Hero->Position();
    ShowUIInGame();
    CallLater(&InGameBase::ShowAnimStartMission, kBannerAfter);
    Show(m_WallStart, true);
    if (m_TriggerDetectHero) m_TriggerDetectHero->SetEnabled(false);
    Show(m_UIHeroControl, true);
    InGameManager::getInstance()->CAN_SPAWN_ENEMY = true;

    const bool isFixed = m_LastZoneController && m_LastZoneController->m_MissionData->m_IsFixedCam;
    if (isFixed && m_ListEnemyZone.size() == 1) {
        m_ListEnemyZone[0]->m_DelaySpawnEnemies = kFirstWaveAfter;
        m_ListEnemyZone[0]->OnHeroJoinZone();
    } else {
        SetupCameraStartMission();
    }
    m_Hero->Legs().SetRespawnPos(m_PosStartMission, /*isForced*/ true); // where he first landed is behind the wall now
    m_Hero->StartMission();
    Notifications::Post(NotificationKey::OnMissionStart, m_CurMission, this);
    HMGameLog::LogMissionStartInGame(*m_CurMission);
}

void InGameBase::ShowAnimStartMission() {
    CancelCalls(&InGameBase::ShowAnimStartMission);
    Show(m_AnimStartMission, true);
    m_AnimStartMission->ClearTracks();
    m_AnimStartMission->PlayOnce("mission_started");
}

void InGameBase::InitCamera() {
    GameCameraController& camera = *m_CameraController;
    camera.SetFixed(m_IsFixedCam);
    if (m_IsFixedCam && m_LastZoneController) {
        camera.SetPosition({m_LastZoneController->Position().x, camera.Position().y});
        camera.m_CamProps = m_LastZoneController->m_ZoneData->m_CamProps;
    } else {
        camera.StartFollow(m_LockCameraCollider.Get());
        camera.m_CamProps->m_LockX = camera.m_CamProps->m_LockY = false;
        camera.m_CamProps->m_Damping = 0;
    }
    camera.SetupCameraProps();
    camera.SetupCamera();
    camera.JumpToTarget();
}

void InGameBase::SetupCameraStartMission() {
    GameCameraController& camera = *m_CameraController;
    camera.SetFixed(m_IsFixedCam);
    camera.StopLock();
    camera.StartFollow(m_Hero->GetObject());
    camera.SetupCameraProps();
    camera.SetCanMoveBack(false);
    camera.HoldHeight(); // until the first zone
}

void InGameBase::OnUpdate() {
    UpdateTimer();
    MakeRoomForThumbs();
    PauseUnattended();
}
void InGameBase::MakeRoomForThumbs() {
    m_CameraController->MakeRoomForThumbs(m_HeroControlEventHandler->m_InputType == InputType::MobileTouch);
}

void InGameBase::UpdateTimer() {
    if (m_IsStartMission && !InGameManager::IS_PAUSE && !IS_ENDED_GAME) m_Timer += Time::Delta();
    ShowTimer();
}
void InGameBase::ShowTimer() {
    if (m_LbTimer) m_LbTimer->SetText(MyUtils::ConvertSecondsToTime(m_Timer));
}

void InGameBase::FadeStarPanel(bool isShown) {
    m_IsShowStarPanel = isShown;
    Tween::KillOn(m_StarPanel.Get());
    Tween::On(m_StarPanel.Get()).Fade(isShown ? 1 : 0, kPanelFades);
}

void InGameBase::HideUIInGame() { Show(m_UIInGame, false); }
void InGameBase::ShowUIInGame() { Show(m_UIInGame, true); }

// ---- the end

bool InGameBase::EndGame(EndGameType how) {
    if (std::exchange(IS_ENDED_GAME, true)) return false;
    m_EndGameType = how;
    // What a death had set going would pause a run that was won meanwhile.
    CancelCalls(&InGameBase::DoShowSaveMe);
    CancelCalls(&InGameBase::DoHeroDieAction);
    InGameManager::getInstance()->CAN_SPAWN_ENEMY = false;
    SoundConfig::StopAllMusic();
    HideUIInGame();
    if (auto* lesson = GuideText::Existing()) lesson->ForceHideGuideText(); // it would lie over the result
    return true;
}

void InGameBase::DoMissionFail() {
    if (!EndGame(EndGameType::MissionFail)) return;
    InGameManager::DoSlowMotionEnd(); // time runs on, also after a declined revive
    DailyMissionUtils::ResetWinStreak();
    Notifications::Post(NotificationKey::OnMissionFail, m_CurMission, this);
    ShowUIMissionFail();
}
void InGameBase::ShowUIMissionFail() {
    UIGameOver::getInstance()->Show();
    SoundConfig::PlaySoundMissionFail();
}

bool InGameBase::DoMissionComplete() {
    if (!EndGame(EndGameType::MissionComplete)) return false;
    m_Hero->CountAsWinner();
    ForceKillAllZombies();
    CallLater(&InGameBase::ForceKillAllZombies, kKillAgainAfter); // those who were on their way
    InGameManager::getInstance()->WAIT_SHOW_MISSION_COMPLETE = true;
    Notifications::Post(NotificationKey::OnMissionComplete, m_CurMission, this);
    return true;
}

void InGameBase::OnMissionComplete(bool quest1, bool quest2, bool quest3) {
    InGameManager::getInstance()->CAN_SPAWN_ENEMY = false;
    if (m_Hero) m_Hero->DoWin();
    SoundConfig::PlaySoundMissionComplete();
    UIMissionComplete::getInstance()->Show(quest1, quest2, quest3);
}

void InGameBase::StopHeroWhileTaught(std::function<void()> next) {
    const Ref<InGameBase> scene = this;
    const auto stop = [scene] {
        scene->m_Hero->Legs().DoIdle();
        scene->m_Hero->StopControl();
        scene->m_Hero->CountAsWinner();
    };
    TutorialMgr::SetupCallback(stop, [scene, next = std::move(next)] {
        if (scene) next();
    });
}

void InGameBase::ForceKillAllZombies() {
    for (ZombieController* enemy : Object::FindAllOfType<ZombieController>())
        enemy->DoDie(kDeadly, DamType::Bullet, /*animDie*/ true);
}

// ---- the hero's death

void InGameBase::OnHeroDie() {
    InGameManager::DoSlowMotionEnd();
    m_Hero->DoDieFX();
    CallLater(&InGameBase::DoHeroDieAction, kDefeatAfter);
}
void InGameBase::DoHeroDieAction() {
    Time::Scale() == 0 ? CallLater(&InGameBase::DoHeroDieAction, 0) : DoMissionFail(); // a pause comes first
}
