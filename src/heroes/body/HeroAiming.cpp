// Whom a hero aims at, by itself or as the player points.
#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieController.h"
#include "engine/draw/Camera.h"
#include "engine/figures/Skeleton.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/objects/Show.h"
#include "heroes/body/HeroAimController.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/hud/AimTargetController.h"
#include "heroes/run/InGameManager.h"
#include "heroes/run/PlatformController.h"
#include "weapons/beams/LineController.h"
#include "weapons/damage/ShootableObjectController.h"
#include "weapons/effects/GunEffect.h"

namespace {
constexpr double kLooksEvery = 0.2; // seconds
constexpr float kFarAway = 1000;

bool IsOnScreen(Vec2 p) { return InGameManager::CheckPointInsideScreen(p.x, p.y); }
float SquaredDistance(Vec2 a, Vec2 b) { return (a - b).LengthSquared(); }
}

// ---- whom it knows

// Each once, although its zone and the enemy itself both report it: a lone boss must count as alone.
void HeroController::AddEnemyToList(ZombieController* enemy) {
    if (std::ranges::find(m_ListEnemies, Ref(enemy)) == m_ListEnemies.end()) m_ListEnemies.push_back(enemy);
    UpdateListEnemies();
}

void HeroController::RemoveEnemyFromList(ZombieController* enemy) {
    if (enemy && enemy->m_HitBox && m_CurAimTarget == enemy->m_HitBox) m_CurAimTarget = nullptr;
    std::erase(m_ListEnemies, Ref(enemy));
    UpdateListEnemies();
}

void HeroController::RemoveShootableObject(ShootableObjectController* object) {
    std::erase(m_ListShootableObjectControl, Ref(object));
    UpdateListShootableObj();
    if (object && m_CurAimTarget == object->GetObject()) m_CurAimTarget = m_DefaultAimTarget;
}

void HeroController::UpdateListEnemies() {
    std::erase_if(m_ListEnemies, [](const Ref<ZombieController>& enemy) {
        return !enemy || enemy->m_CurrentState == ZombieState::Die || !enemy->GetObject()->IsActiveInTree();
    });
}
void HeroController::UpdateListShootableObj() {
    std::erase_if(m_ListShootableObjectControl,
                  [](const Ref<ShootableObjectController>& object) { return !object || object->m_HP <= 0; });
}

std::vector<Ref<ZombieController>> HeroController::GetListZombieInRange() const {
    std::vector<Ref<ZombieController>> found = m_ListEnemies;
    std::erase_if(found, [&](const Ref<ZombieController>& enemy) {
        return !enemy || SquaredDistance(enemy->Position(), Position()) > m_DetectRange * m_DetectRange;
    });
    return found;
}

void HeroController::SwitchZombieSortType() {
    m_ZombieSortType = m_ZombieSortType == ZombieSortType::HP ? ZombieSortType::Distance : ZombieSortType::HP;
    DoEndAim();
}

// ---- what stands in the way

bool HeroController::CanShootOverGround() const { return !m_Gun->CurrentWeapon()->m_CollideWithGround; }

// A lone enemy is aimed at through anything.
bool HeroController::AimToGround(Vec2 target) const {
    if (CanShootOverGround() || m_ListEnemies.size() <= 1) return false;
    return CheckAimToGround(target, OnPlatformDetect::GroundLayers()) ||
           CheckAimToGround(target, Layers::Mask({GameTag::PHYSICS_OBJECT}));
}

bool HeroController::CheckAimToGround(Vec2 target, std::uint32_t layers) const {
    const Vec2 from = GetFireDirect().m_FirePoint;
    const float distance = Vec2::Distance(from, target);
    for (const PhysicsHit& hit : Physics::RayCastAll(from, target - from, m_Gun->CurrentWeapon()->m_Range, layers)) {
        if (hit.distance >= distance) break;
        const auto* platform = hit.collider->GetComponent<PlatformController>();
        if (!platform || !platform->CanJumpDown()) return true;
    }
    return false;
}

// ---- by itself

bool HeroController::AimsByItself() const {
    return !m_HeroControlEventHandler || m_HeroControlEventHandler->IsAutoAim();
}

void HeroController::UpdateAiming() {
    if (!m_CanControl || !m_Gun->CanShoot() || !m_HeroControlEventHandler) return;
    if (AimsByItself())
        UpdateAimAuto(/*checksGround*/ true);
    else
        UpdateAimManual();
}

void HeroController::UpdateAimAuto(bool checksGround) {
    if (checksGround && Time::Now() - m_TimeFindNewEnemy < kLooksEvery) return;
    m_TimeFindNewEnemy = Time::Now();
    if (GameDataManager::IsPvP() || !m_AimTarget) return; // in the arena the bot aims
    if (m_CanControl) ShowAimingLine(false);
    if (!m_CurAimTarget || !m_CurAimTarget->IsActiveInTree()) m_CurAimTarget = m_DefaultAimTarget;
    if (!KeepsAim()) {
        bool isOneTooFar = false;
        Object* target = FindBestTarget(checksGround, isOneTooFar);
        m_CurAimTarget = target ? target : m_DefaultAimTarget.Get();
        m_AimTarget->SetTarget(m_CurAimTarget.Get());
        if (!target) {
            // The shot that was asked for still leaves.
            if (m_Gun->IsShooting() && !m_Gun->IsEndingShoot()) m_Gun->ControlEndShoot();
            return ShowOutOfRange(isOneTooFar);
        }
        m_AimTarget->Show();
        DoStartAim(/*isForced*/ false);
    }
    ShowOutOfRange(false);
    if (IS_AUTO_SHOOT && m_CanControl) m_Gun->DoStartShoot();
}

Object* HeroController::FindAutoTarget() {
    bool isOneTooFar = false;
    return FindBestTarget(/*checksGround*/ true, isOneTooFar);
}

// One behind the ground is better than none.
Object* HeroController::FindBestTarget(bool checksGround, bool& isOneTooFar) {
    UpdateListEnemies();
    UpdateListShootableObj();
    Object* target = FindTarget(checksGround, isOneTooFar);
    return target || !checksGround ? target : FindTarget(false, isOneTooFar);
}

bool HeroController::KeepsAim() {
    if (m_CurAimTarget == m_DefaultAimTarget || !IsAiming()) return false;
    m_AimTarget->SetTarget(m_CurAimTarget.Get());
    const Vec2 target = m_CurAimTarget->Position();
    return SquaredDistance(target, Position()) <= m_DetectRange * m_DetectRange && IsOnScreen(target) &&
           !AimToGround(target);
}

Object* HeroController::FindTarget(bool checksGround, bool& isOneTooFar) {
    if (Object* enemy = FindEnemy(checksGround, isOneTooFar)) return enemy;
    const ShootableObjectController* nearest = nullptr;
    float best = m_DetectRange * m_DetectRange;
    for (const Ref<ShootableObjectController>& object : m_ListShootableObjectControl) {
        const float distance = SquaredDistance(object->Position(), Position());
        if (distance > best || !object->IsLive() || !IsOnScreen(object->Position())) continue;
        best = distance;
        nearest = object.Get();
    }
    return nearest ? nearest->GetObject() : nullptr;
}

// The nearest one in range or, by health, the weakest one at any distance; of equal ones the last.
Object* HeroController::FindEnemy(bool checksGround, bool& isOneTooFar) {
    const bool isByHealth = m_ZombieSortType == ZombieSortType::HP;
    float best = isByHealth ? std::numeric_limits<float>::max() : m_DetectRange * m_DetectRange;
    Object* found = nullptr;
    for (const Ref<ZombieController>& enemy : std::vector(m_ListEnemies)) {
        if (!enemy || !enemy->CanHitted() || !enemy->CanFocus() || !enemy->m_HitBox) continue;
        const Vec2 at = enemy->m_HitBox->Position();
        if (!enemy->m_HitBox->IsActiveInTree() || !IsOnScreen(at) || (checksGround && AimToGround(at))) continue;
        const float rank = isByHealth ? enemy->m_ZombieDataCurrent->m_HP : SquaredDistance(at, Position());
        isOneTooFar |= rank > best;
        if (rank > best) continue;
        best = rank;
        found = enemy->m_HitBox.Get();
        enemy->DoActive();
    }
    return found;
}

// ---- by hand

void HeroController::UpdateAimManual() {
    if (!m_HeroControlEventHandler || !m_AimTarget) return;
    if (m_CanControl) ShowAimingLine(m_CanFlipTowardDirect); // in a swing or a throw the barrel points anywhere
    const HeroControlEventHandler& controls = *m_HeroControlEventHandler;
    const bool usesMouse = controls.m_InputType == InputType::PC_Keyboard, isAhead = !usesMouse && controls.m_AutoAim;
    m_AimTarget->SetTarget(isAhead ? m_DefaultAimTarget.Get() : nullptr);
    if (usesMouse) {
        m_AimTarget->SetPosition(MyUtils::GetWorldPosition(Input::MousePosition()));
        if (const Camera* camera = Camera::Main()) m_AimTarget->GetObject()->DrawWith(camera->GetObject());
    } else if (!isAhead) {
        m_AimTarget->SetPosition(Position() +
                                 Vec2{controls.m_AxisX_Fire, controls.m_AxisY_Fire}.Normalized() * kFarAway);
    }
    DoStartAim(/*isForced*/ false);
}

// ---- the pose

bool HeroController::IsAiming() const { return m_AimController && m_AimController->m_IsAiming; }

// Whether it points somewhere in particular rather than straight ahead.
bool HeroController::HasAim() const { return IsAiming() && m_AimTarget && m_AimTarget->m_Target != m_DefaultAimTarget; }
bool HeroController::HasTarget() const { return HasAim() && m_AimTarget->m_Target; } // none while the player points

void HeroController::DoStartAim(bool isForced) {
    if (!m_CanControl || m_CurrentState == HeroState::Win || !m_AimTarget) return;
    CancelCalls(&HeroController::DoEndAim);
    if (IsAiming() && !isForced) return;
    if (m_AimController->SetTargetAim(m_AimTarget->GetObject())) PlayAtOnce(kAimTrack, "aim_on");
    if (AimsByItself()) UpdateAimAuto(/*checksGround*/ true);
}

void HeroController::DoEndAim() {
    CancelCalls(&HeroController::DoEndAim);
    if (!IsAiming()) return;
    m_AimController->SetTargetAim(nullptr);
    if (m_AimTarget && (!m_CurAimTarget || m_CurAimTarget == m_DefaultAimTarget)) {
        m_AimTarget->SetTarget(m_DefaultAimTarget.Get());
        m_AimTarget->Hide();
    }
    PlayAtOnce(kAimTrack, "aim_off");
}

void HeroController::ShowAimingLine(bool on) {
    if (!m_AimingLine) return;
    m_AimingLine->SetActive(on);
    Show(m_AimingLine->m_PointStart, on);
    Show(m_AimingLine->m_PointEnd, on);
}

// The line goes on where the barrel points.
void HeroController::OnLateUpdate() {
    if (!m_AimingLine || !m_AimingLine->IsLive()) return;
    const FireDirect barrel = GetFireDirect();
    if (m_AimingLine->m_PointStart) m_AimingLine->m_PointStart->SetPosition(barrel.m_FirePoint);
    if (m_AimingLine->m_PointEnd) m_AimingLine->m_PointEnd->SetPosition(barrel.m_GunDirect);
}

void HeroController::ShowOutOfRange(bool on) { Show(m_OutOfRange, on && !m_Gun->IsReloading()); }
