#include "ingame/modes/strike/SceneStrikeMode.h"

#include "data/facade/Missions.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "economy/daily/DailyMissionUtils.h"
#include "enemies/body/ZombieController.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/ui/UI.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/Show.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/run/InGameManager.h"
#include "hub/results/StrikeResults.h"
#include "ingame/mission/GuideText.h"
#include "ingame/modes/strike/MissionStrikeModeController.h"
#include "ingame/tutorial/InGameTutorialController.h"

REFLECT_COMPONENT(SceneStrikeMode, SceneRotatingMode, FIELDS(m_LbKilledCount, m_WarningLastEnemy, m_TimePanel),
                  METHODS())

namespace {

constexpr Vec2 kHeroStart{0, 10}, kDropsFrom{0, 15};
constexpr Vec2 kHeroInView{0.5f, 0.7f};         // high up, so that he sees where he will land
constexpr float kLooksEvery = 2, kOldAge = 120; // seconds
constexpr float kMarkerInset = 1.5f;
constexpr char kDropWasTaught[] = "show_tut_FlyParachute";

bool IsInView(Vec2 place) { return InGameManager::CheckPointInsideScreen(place.x, place.y); }

}

void SceneStrikeMode::OnCreate() {
    GameDataManager& play = *GameDataManager::getInstance();
    play.m_GameMode = GameMode::Strike;
    if (!play.m_CurStrikeMission) { // nobody has chosen one
        const auto table = DBHelper::GetListStrikeMission();
        play.m_CurStrikeMission = table.empty() ? std::make_shared<MissionStrikeModeModel>()
                                                : DBHelper::GetMissionStrikeModeFromConfig(table[0]);
    }
    InGameBase::OnCreate();
    m_Mission = play.m_CurStrikeMission;
    m_Mission->Normalize();
    m_WarningLastEnemy->SetActive(false);
    Show(m_TimePanel, Constants::TEST_MODE);
}

void SceneStrikeMode::OnDestroy() {
    if (auto* text = GuideText::Existing()) text->ForceHideGuideText();
    if (auto* lessons = InGameTutorialController::Existing()) lessons->ReleaseInstance();
    InGameBase::OnDestroy();
}

void SceneStrikeMode::UpdateHeroStartPos() { m_HeroStartPos->SetPosition(kHeroStart); }

void SceneStrikeMode::LoadMap() {
    m_MissionController = BuildMap<MissionStrikeModeController>(GameUtils::LoadMapStrike, *m_Mission, "Strike");
    if (m_MissionController) OnLoadMapFinish();
}

Text SceneStrikeMode::ChooseLevel(const MissionModel& mission) const {
    return mission.m_EnemyData.empty() ? m_LocalZoneData : mission.m_EnemyData;
}

void SceneStrikeMode::OnLoadMapFinish() {
    SceneRotatingMode::OnLoadMapFinish();
    SetupStrikeMode();
    SetupCamLimit();
    StartRoutine(IAfterEachStep());
}

// ---- the drop

void SceneStrikeMode::SetupStrikeMode() {
    m_Hero->SetPosition(kDropsFrom);
    m_Hero->Legs().DoFlyParachuteStart();
    m_Hero->Legs().m_OnLand.Add(this, &SceneStrikeMode::OnHeroLand);
    InGameManager::getInstance()->CAN_SPAWN_ENEMY = true;
    FollowTheDrop();
    TeachTheDrop();

    m_KilledEnemies = 0;
    m_TotalEnemies = m_LastZoneController->m_ZoneData->m_TotalEnemies;
    UpdateKilledEnemiesCount();
    const MissionStrikeModeController& map = *m_MissionController;
    for (const auto& enemy : m_LastZoneController->m_ListZombies) {
        enemy->m_OnDie.Add(this, [this](ZombieController* dead) { OnZombieDie(*dead); });
        if (map.m_WallLeft && map.m_WallRight)
            enemy->SetBorders(map.m_WallLeft->Position().x, map.m_WallRight->Position().x);
    }
}

// The camera's height is locked only at the landing.
void SceneStrikeMode::FollowTheDrop() {
    GameCameraController& camera = *m_CameraController;
    CameraProperty settings = *m_LastZoneController->m_ZoneData->m_CamProps;
    settings.m_RatioX = kHeroInView.x;
    settings.m_RatioY = kHeroInView.y;
    settings.m_CanMoveBack = true;
    camera.StartFollow(m_Hero->GetObject());
    camera.SetCameraProperties(settings);
    camera.JumpToTarget();
}

void SceneStrikeMode::TeachTheDrop() {
    m_IsTaught = GamePlayerPrefs::GetInt(kDropWasTaught) <= 0;
    if (!m_IsTaught) return;
    GamePlayerPrefs::SetInt(kDropWasTaught, 1);
    auto* lessons = InGameTutorialController::getInstance();
    lessons->SetHero(m_Hero.Get());
    lessons->StartTut(m_Hero.Get(), TutCode::FlyParachute);
}

void SceneStrikeMode::OnHeroLand() {
    m_Hero->Legs().DoFlyParachuteEnd();
    StartMission();
    m_LastZoneController->ActiveAutoSpawnZombies();
}

void SceneStrikeMode::StartMission() {
    if (m_IsStartMission || IS_ENDED_GAME) return;
    InGameBase::StartMission();
    if (m_IsTaught) m_HeroControlEventHandler->ShowAllControlBtn(true); // the lesson had left only the steering
    DailyMissionUtils::RecordStrikeStart(m_Mission->m_Number);
    CheckZombieOnScreen();
}

// ---- the camera

void SceneStrikeMode::SetupCameraStartMission() {
    GameCameraController& camera = *m_CameraController;
    camera.m_CamProps->m_RatioX = kHeroInView.x;
    camera.m_CamProps->m_LockY = true;
    camera.SetupCameraProps();
    camera.StartFollow(m_Hero->GetObject());
    camera.SetCanMoveBack(true);
    SetupCamLimit();
}

void SceneStrikeMode::SetupCamLimit() {
    const MissionStrikeModeController& map = *m_MissionController;
    if (!map.m_WallLeft || !map.m_WallRight) return;
    const float half = m_LastZoneController->m_ZoneData->m_CamProps->m_CameraWidth / 2;
    m_CamMinPos = map.m_WallLeft->Position().x + half;
    m_CamMaxPos = map.m_WallRight->Position().x - half;
}

// The follower has moved by then.
Routine SceneStrikeMode::IAfterEachStep() {
    while (true) {
        co_await FixedStep();
        UpdateKeepCamPos();
        UpdateWarningLastEnemy();
    }
}

void SceneStrikeMode::UpdateKeepCamPos() {
    const Vec2 at = m_CameraController->Position();
    m_CameraController->SetPosition({std::max(m_CamMinPos, std::min(at.x, m_CamMaxPos)), at.y});
}

// ---- who is left

// A shot enemy is reported twice: by itself, and by the bullet.
void SceneStrikeMode::OnZombieDie(ZombieController& enemy) {
    const auto isIt = [&](const Ref<ZombieController>& other) { return other.Get() == &enemy; };
    auto& left = m_LastZoneController->m_ListZombies;
    if (std::erase_if(left, isIt) == 0) return;
    m_ListKilledEnemiesID.emplace_back(&enemy);
    m_KilledEnemies++;
    UpdateKilledEnemiesCount();
    if (m_KilledEnemies + 1 == m_TotalEnemies && !left.empty() && left[0] && !left[0]->IsDead()) m_LastEnemy = left[0];
}

void SceneStrikeMode::UpdateKilledEnemiesCount() {
    if (IS_ENDED_GAME) return;
    if (m_KilledEnemies >= m_TotalEnemies) {
        m_KilledEnemies = m_TotalEnemies;
        CompleteAfter(0);
    }
    m_LbKilledCount->SetText(std::to_string(m_KilledEnemies) + "/" + std::to_string(m_TotalEnemies));
}

void SceneStrikeMode::CheckZombieOnScreen() {
    const auto& left = m_LastZoneController->m_ListZombies;
    if (IS_ENDED_GAME || left.empty()) return;
    CallLater(&SceneStrikeMode::CheckZombieOnScreen, kLooksEvery);
    CountTheAgeOfThoseInView();
    const bool isAnySeen = std::ranges::any_of(left, [](const auto& one) { return one && IsInView(one->Position()); });
    m_LastEnemy = isAnySeen ? nullptr : left[0].Get();
}

// Enemies die of age, so that a stuck one ends no fight. Here all have stood there from the start: who hides at a wall
// would win.
void SceneStrikeMode::CountTheAgeOfThoseInView() {
    for (const auto& enemy : m_LastZoneController->m_ListZombies) {
        if (!enemy || enemy->IsDead() || enemy->IsBoss()) continue;
        if (!IsInView(enemy->Position()))
            enemy->CancelCalls(&ZombieController::ForceDie);
        else if (!enemy->IsCallPending("ForceDie"))
            enemy->CallLater(&ZombieController::ForceDie, kOldAge);
    }
}

void SceneStrikeMode::UpdateWarningLastEnemy() {
    if (IS_ENDED_GAME) return;
    const bool isUnseen = m_LastEnemy && !m_LastEnemy->IsDead() && !IsInView(m_LastEnemy->m_HitBox->Position());
    m_WarningLastEnemy->SetActive(isUnseen);
    if (!isUnseen) return;
    const Vec2 enemy = m_LastEnemy->m_HitBox->Position();
    const float middle = m_CameraController->Position().x, reach = m_CameraController->m_WidthToView / 2 - kMarkerInset;
    m_WarningLastEnemy->SetPosition({std::clamp(enemy.x, middle - reach, middle + reach), enemy.y});
    m_WarningLastEnemy->SetLocalScale({enemy.x < middle ? -1.0f : 1.0f, 1});
}

// ---- the end

void SceneStrikeMode::OnHeroRespawn() {
    InGameBase::OnHeroRespawn();
    if (m_Hero->Legs().IsFlying()) m_Hero->m_ZombieTargetAttack->CAN_ATTACK = false;
}

bool SceneStrikeMode::CanRevive() const {
    const GameConfigManager& config = *GameConfigManager::getInstance();
    const float share = static_cast<float>(m_KilledEnemies) / static_cast<float>(std::max(m_TotalEnemies, 1));
    return m_CountSaveMe < config.CF_SAVE_ME_STRIKE_MAX && share >= config.CF_SAVE_ME_STRIKE_MIN_KILL;
}

void SceneStrikeMode::ShowUIMissionFail() {
    m_WarningLastEnemy->SetActive(false);
    PopupStrikeFail::getInstance()->Show(m_Mission->m_MissionId, m_TotalEnemies, m_KilledEnemies, PlayedClass());
}

bool SceneStrikeMode::DoMissionComplete() {
    m_WarningLastEnemy->SetActive(false);
    if (!SceneRotatingMode::DoMissionComplete()) return false;
    m_CameraController->m_CamProps->m_LockY = false;
    m_CameraController->SetupCameraProps(); // the zoom must find him on a roof, too
    return true;
}

void SceneStrikeMode::ShowMissionCompelete() {
    PopupStrikeComplete::getInstance()->Show(m_Mission->m_MissionId, m_TotalEnemies, m_KilledEnemies, PlayedClass());
}
