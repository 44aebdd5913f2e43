#include "heroes/body/HeroAim.h"

#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieController.h"
#include "engine/core/Make.h"
#include "engine/draw/Camera.h"
#include "engine/figures/Skeleton.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/resources/Resources.h"
#include "engine/tween/Tween.h"
#include "framework/objects/GameTag.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/objects/Show.h"
#include "framework/rules/StatFormula.h"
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

REFLECT_COMPONENT(HeroAim, Component,
                  FIELDS(m_DefaultAimTarget, m_AimController, m_AimingLine, m_OutOfRange, m_PrefabAimTarget), METHODS())

namespace {
constexpr double kLooksEvery = 0.2; // seconds
constexpr float kFarAway = 1000;

bool IsOnScreen(Vec2 p) { return InGameManager::CheckPointInsideScreen(p.x, p.y); }
float SquaredDistance(Vec2 a, Vec2 b) { return (a - b).LengthSquared(); }
}

void HeroAim::SetHero(HeroController& hero) {
    m_Hero = &hero;
    if (m_DefaultAimTarget)
        m_DefaultAimTarget->SetPosition({kFarAway, m_Hero->m_SkeletonAnim->BonePosition(kBoneAimRoot).y});
}

void HeroAim::LoadPrefabs() {
    if (!m_PrefabAimTarget)
        m_PrefabAimTarget = Resources::LoadTemplate<AimTargetController>("Prefabs/GamePlay/Common/AimTarget");
    if (m_PrefabAimTarget) {
        m_AimTarget = Make<AimTargetController>(m_PrefabAimTarget->GetObject());
        m_AimTarget->SetTarget(nullptr);
    }
    ShowAimingLine(false);
}

void HeroAim::OnDestroy() {
    if (m_AimTarget) Object::Destroy(m_AimTarget->GetObject());
}

void HeroAim::CalcRangeDetect() {
    constexpr float kWithoutWeapon = 35;
    const auto& weapon =
        m_Hero->Gun().CurrentWeapon() ? m_Hero->Gun().CurrentWeapon() : m_Hero->m_HeroDataCurrent->m_Weapon;
    m_DetectRange = weapon ? GameUtils::CalcEnemyDetectRange(weapon->m_Range, m_Hero->m_HeroDataCurrent->m_RangeDetect)
                           : kWithoutWeapon;
}

// ---- whom it knows

// Each once, although its zone and the enemy itself both report it: a lone boss must count as alone.
void HeroAim::AddEnemyToList(ZombieController* enemy) {
    if (std::ranges::find(m_ListEnemies, Ref(enemy)) == m_ListEnemies.end()) m_ListEnemies.push_back(enemy);
    UpdateListEnemies();
}

void HeroAim::RemoveEnemyFromList(ZombieController* enemy) {
    if (enemy && enemy->m_HitBox && m_CurAimTarget == enemy->m_HitBox) m_CurAimTarget = nullptr;
    std::erase(m_ListEnemies, Ref(enemy));
    UpdateListEnemies();
}

void HeroAim::RemoveShootableObject(ShootableObjectController* object) {
    std::erase(m_ListShootableObjectControl, Ref(object));
    UpdateListShootableObj();
    if (object && m_CurAimTarget == object->GetObject()) ForgetTarget();
}

void HeroAim::UpdateListEnemies() {
    std::erase_if(m_ListEnemies, [](const Ref<ZombieController>& enemy) {
        return !enemy || enemy->m_CurrentState == ZombieState::Die || !enemy->GetObject()->IsActiveInTree();
    });
}
void HeroAim::UpdateListShootableObj() {
    std::erase_if(m_ListShootableObjectControl,
                  [](const Ref<ShootableObjectController>& object) { return !object || object->m_HP <= 0; });
}

HeroAim::Enemies HeroAim::GetListZombieInRange() const {
    Enemies found = m_ListEnemies;
    std::erase_if(found, [&](const Ref<ZombieController>& enemy) {
        return !enemy || SquaredDistance(enemy->Position(), Position()) > m_DetectRange * m_DetectRange;
    });
    return found;
}

void HeroAim::SwitchZombieSortType() {
    m_ZombieSortType = m_ZombieSortType == ZombieSortType::HP ? ZombieSortType::Distance : ZombieSortType::HP;
    DoEndAim();
}

// ---- what stands in the way

// A lone enemy is aimed at through anything.
bool HeroAim::AimToGround(Vec2 target) const {
    if (m_Hero->Gun().CanShootOverGround() || m_ListEnemies.size() <= 1) return false;
    return CheckAimToGround(target, OnPlatformDetect::GroundLayers()) ||
           CheckAimToGround(target, Layers::Mask({GameTag::PHYSICS_OBJECT}));
}

bool HeroAim::CheckAimToGround(Vec2 target, std::uint32_t layers) const {
    const Vec2 from = m_Hero->GetFireDirect().m_FirePoint;
    const float distance = Vec2::Distance(from, target);
    for (const PhysicsHit& hit :
         Physics::RayCastAll(from, target - from, m_Hero->Gun().CurrentWeapon()->m_Range, layers)) {
        if (hit.distance >= distance) break;
        const auto* platform = hit.collider->GetComponent<PlatformController>();
        if (!platform || !platform->CanJumpDown()) return true;
    }
    return false;
}

// ---- by itself

bool HeroAim::AimsByItself() const {
    return !m_Hero->m_HeroControlEventHandler || m_Hero->m_HeroControlEventHandler->IsAutoAim();
}

void HeroAim::Update() {
    if (!m_Hero->CanControl() || !m_Hero->Gun().CanShoot() || !m_Hero->m_HeroControlEventHandler) return;
    if (AimsByItself())
        UpdateAimAuto(/*checksGround*/ true);
    else
        UpdateAimManual();
}

void HeroAim::UpdateAimAuto(bool checksGround) {
    if (checksGround && Time::Now() - m_TimeFindNewEnemy < kLooksEvery) return;
    m_TimeFindNewEnemy = Time::Now();
    if (GameDataManager::IsPvP() || !m_AimTarget) return; // in the arena the bot aims
    if (m_Hero->CanControl()) ShowAimingLine(false);
    if (!m_CurAimTarget || !m_CurAimTarget->IsActiveInTree()) m_CurAimTarget = m_DefaultAimTarget;
    if (!KeepsAim()) {
        const Found found = FindBestTarget(checksGround);
        AimAt(found.target);
        if (!found.target) {
            // The shot that was asked for still leaves.
            if (m_Hero->Gun().IsShooting() && !m_Hero->Gun().IsEndingShoot()) m_Hero->Gun().ControlEndShoot();
            return ShowOutOfRange(found.isOneTooFar);
        }
        m_AimTarget->Show();
        DoStartAim(/*isForced*/ false);
    }
    ShowOutOfRange(false);
    if (m_Hero->IS_AUTO_SHOOT && m_Hero->CanControl()) m_Hero->Gun().DoStartShoot();
}

Object* HeroAim::FindAutoTarget() { return FindBestTarget(/*checksGround*/ true).target; }

// One behind the ground is better than none.
HeroAim::Found HeroAim::FindBestTarget(bool checksGround) {
    UpdateListEnemies();
    UpdateListShootableObj();
    const Found found = FindTarget(checksGround);
    return found.target || !checksGround ? found : FindTarget(/*checksGround*/ false);
}

bool HeroAim::KeepsAim() {
    if (m_CurAimTarget == m_DefaultAimTarget || !IsAiming()) return false;
    m_AimTarget->SetTarget(m_CurAimTarget.Get());
    const Vec2 target = m_CurAimTarget->Position();
    return SquaredDistance(target, Position()) <= m_DetectRange * m_DetectRange && IsOnScreen(target) &&
           !AimToGround(target);
}

HeroAim::Found HeroAim::FindTarget(bool checksGround) {
    Found found = FindEnemy(checksGround);
    if (found.target) return found;
    float best = m_DetectRange * m_DetectRange;
    for (const Ref<ShootableObjectController>& object : m_ListShootableObjectControl) {
        const float distance = SquaredDistance(object->Position(), Position());
        if (distance > best || !object->IsLive() || !IsOnScreen(object->Position())) continue;
        best = distance;
        found.target = object->GetObject();
    }
    return found;
}

// The nearest one in range or, by health, the weakest one at any distance; of equal ones the last.
HeroAim::Found HeroAim::FindEnemy(bool checksGround) {
    const bool isByHealth = m_ZombieSortType == ZombieSortType::HP;
    float best = isByHealth ? std::numeric_limits<float>::max() : m_DetectRange * m_DetectRange;
    Found found;
    for (const Ref<ZombieController>& enemy : std::vector(m_ListEnemies)) {
        if (!enemy || !enemy->CanHitted() || !enemy->CanFocus() || !enemy->m_HitBox) continue;
        const Vec2 at = enemy->m_HitBox->Position();
        if (!enemy->m_HitBox->IsActiveInTree() || !IsOnScreen(at) || (checksGround && AimToGround(at))) continue;
        const float rank = isByHealth ? enemy->m_ZombieDataCurrent->m_HP : SquaredDistance(at, Position());
        found.isOneTooFar |= rank > best;
        if (rank > best) continue;
        best = rank;
        found.target = enemy->m_HitBox.Get();
        enemy->DoActive();
    }
    return found;
}

// ---- by hand

void HeroAim::UpdateAimManual() {
    if (!m_Hero->m_HeroControlEventHandler || !m_AimTarget) return;
    if (m_Hero->CanControl())
        ShowAimingLine(m_Hero->CanFlipTowardDirect()); // in a swing or a throw the barrel points anywhere
    const HeroControlEventHandler& controls = *m_Hero->m_HeroControlEventHandler;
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

void HeroAim::AimAt(Object* target) {
    m_CurAimTarget = target ? target : m_DefaultAimTarget.Get();
    m_AimTarget->SetTarget(m_CurAimTarget.Get());
}
void HeroAim::PointNow() { m_AimController->UpdateAimPos(); }
void HeroAim::ForgetTarget() { m_CurAimTarget = m_DefaultAimTarget; }

Vec2 HeroAim::Point() const { return m_AimTarget->Position(); }

Object& HeroAim::AimedAt() const {
    if (!AimsByItself() && m_AimTarget) return *m_AimTarget->GetObject();
    return m_CurAimTarget ? *m_CurAimTarget : *m_DefaultAimTarget;
}

// ---- the pose

bool HeroAim::IsAiming() const { return m_AimController && m_AimController->m_IsAiming; }
bool HeroAim::HasAim() const { return IsAiming() && m_AimTarget && m_AimTarget->m_Target != m_DefaultAimTarget; }
bool HeroAim::HasTarget() const { return HasAim() && m_AimTarget->m_Target; }

void HeroAim::DoStartAim(bool isForced) {
    if (!m_Hero->CanControl() || m_Hero->m_CurrentState == HeroState::Win || !m_AimTarget) return;
    if (IsAiming() && !isForced) return;
    if (m_AimController->SetTargetAim(m_AimTarget->GetObject())) m_Hero->PlayAtOnce(kAimTrack, "aim_on");
    if (AimsByItself()) UpdateAimAuto(/*checksGround*/ true);
}

void HeroAim::DoEndAim() {
    if (!IsAiming() || m_Hero->KeepsAiming()) return;
    m_AimController->SetTargetAim(nullptr);
    if (m_AimTarget && (!m_CurAimTarget || m_CurAimTarget == m_DefaultAimTarget)) {
        m_AimTarget->SetTarget(m_DefaultAimTarget.Get());
        m_AimTarget->Hide();
    }
    m_Hero->PlayAtOnce(kAimTrack, "aim_off");
}

void HeroAim::ShowAimingLine(bool on) {
    if (!m_AimingLine) return;
    m_AimingLine->SetActive(on);
    Show(m_AimingLine->m_PointStart, on);
    Show(m_AimingLine->m_PointEnd, on);
}

void HeroAim::FadeInAimingLine(float seconds) {
    ShowAimingLine(true);
    if (!m_AimingLine || !m_AimingLine->m_Line) return;
    m_AimingLine->m_Line->m_Color.a = 0;
    Tween::On(m_AimingLine->m_Line.Get()).Fade(1, seconds);
}

void HeroAim::UpdateLine() {
    if (!m_AimingLine || !m_AimingLine->IsLive()) return;
    const FireDirect barrel = m_Hero->GetFireDirect();
    if (m_AimingLine->m_PointStart) m_AimingLine->m_PointStart->SetPosition(barrel.m_FirePoint);
    if (m_AimingLine->m_PointEnd) m_AimingLine->m_PointEnd->SetPosition(barrel.m_GunDirect);
}

void HeroAim::ShowShot() {
    if (m_AimTarget) m_AimTarget->DoShoot();
}
void HeroAim::HideMarker() { Show(m_AimTarget->m_Anim, false); }

void HeroAim::ShowOutOfRange(bool on) { Show(m_OutOfRange, on && !m_Hero->Gun().IsReloading()); }
