/*
 * Bites a target close by and leaps at one further off. A leap runs through animation and physics:
 * the end of slam_start launches it, UpdateKeepMoving follows its rise and fall, and OnLanding
 * plays the end and schedules the shutting of the jaws and the finish of the attack.
 * m_WaitAttackLand tells such a landing from an ordinary one, while m_SlamState tracks the flight.
 * No new target decisions are taken off the ground, so the leap is not steered.
 */
#include "enemies/kinds/Z_Dog.h"

#include "data/models/EnemyKinds.h"
#include "enemies/body/ZombieDamBox.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/sound/SoundManager.h"

REFLECT_COMPONENT(Z_Dog, Z_Chaser, FIELDS(m_MaxSpeed, m_MinSpeed), METHODS())

namespace {
constexpr int kOrder = 104;
constexpr float kGravity = 4.5f;
constexpr float kBites = 3;                    // so near, both ways
constexpr float kSteepness = 1.5f;             // of the leap: up for each forward
constexpr float kWeakestLeap = 4;              // where no leap gets there
constexpr float kJawsShut = 0.1f, kGetsUp = 1; // seconds after landing

void PlayClip(const ClipRef& clip) { SoundManager::getInstance()->PlaySound(clip); }
}

void Z_Dog::OnCreate() {
    m_TimeWaitDisappear = 3;
    Z_Chaser::OnCreate();
    m_GravityScale = kGravity;
    // The base OnCreate worked out the jump speed with the earlier gravity scale, so it is done
    // again.
    CalcJumpSpeed();
    m_DistanceToJumpUp = 100; // it leaps instead
}

void Z_Dog::LoadPrefabs() {
    Z_Chaser::LoadPrefabs();
    LoadAudio();
}
void Z_Dog::LoadAudio() {
    const auto load = [](ClipRef& clip, const Text& name) {
        // Loads only clips that are still empty, which lets ResetData call this on each reuse.
        if (!clip) clip = GameUtils::LoadAudio(name, "Audio/Character/boss/garm/" + name);
    };
    load(m_SoundDie, "garm_death");
    load(m_SoundSlam, "slam");
    load(m_SoundSlamWarning, "slam_warning");
    load(m_SoundHowl, "dog_howl");
    load(m_SoundAttack, "attack");
}

void Z_Dog::UpdateRenderOrder() {
    Z_Chaser::UpdateRenderOrder();
    if (!IsDead() && IS_APPEAR_FINISH) m_SkeletonAnim->m_SortingOrder = kOrder;
}

void Z_Dog::LoadConfig() {
    // This copy also keeps the random think time, written in ResetTimeUpdate, from reaching other
    // dogs.
    m_ZombieData = m_ZombieData->Clone();
    m_ZombieData->m_Class = EnemyClass::Dog;
    Z_Chaser::LoadConfig();
    CAN_ATTACK_OVER_SCREEN = true;
}

void Z_Dog::ResetData() {
    Z_Chaser::ResetData();
    LoadAudio();
    ResetTimeUpdate();
    m_SlamState = SlamState::None;
    m_WaitAttackLand = false;
}
void Z_Dog::ResetTimeUpdate() {
    // A random interval keeps a pack from acting in step. Both copies get it: the base timer reads
    // one, and OnLanding rescales the other from it.
    m_ZombieData->m_TimeUpdate = m_ZombieDataCurrent->m_TimeUpdate = Random::Range(0.1f, 0.3f);
}

void Z_Dog::ActionAppearFinish() {
    Z_Chaser::ActionAppearFinish();
    m_FirstPos = Position();
}

void Z_Dog::PlaySoundDie() { PlayClip(m_SoundDie); }
Text Z_Dog::GetAnimJumpUp() const { return m_SkeletonAnim->HasAnimation("slam_loop2") ? "slam_loop2" : GetAnimMove(); }

// ---- attacking

void Z_Dog::UpdateFindTargetAttack() {
    if (IsOnGround()) Z_Chaser::UpdateFindTargetAttack();
}

void Z_Dog::UpdateAttack() {
    if (IsDead() || !CAN_MOVE || !IS_ALIVE || IS_SLEEPING) return;
    if (Time::Now() - timeAttack < m_ZombieDataCurrent->m_CoolDownATK) return;
    DoIdle();
    DoAttack();
}

void Z_Dog::DoAnimAttack() {
    const Vec2 way = m_TargetAttack ? m_TargetAttack->Position() - Position() : Vec2{};
    // A box rather than a circle: a target at (2.5, 2.8) is bitten although it is about 3.75 away,
    // while one at (1, 3.5) is leapt at. Without a target the offset is zero, which gives a bite.
    if (std::abs(way.x) <= kBites && std::abs(way.y) <= kBites) {
        Z_Chaser::DoAnimAttack();
        return PlayClip(m_SoundAttack);
    }
    m_SkeletonAnim->SetAnimation(0, "slam_start", false);
    PlayClip(m_SoundSlamWarning);
}

void Z_Dog::OnAnimComplete(const TrackEntry& entry) {
    Z_Chaser::OnAnimComplete(entry);
    if (entry.animation == "slam_start" && !IsDead()) DoJumpToTarget();
}

// ---- the leap

void Z_Dog::DoJumpToTarget() {
    // Keeps UpdateMove from replacing the speed of the leap with running speed.
    CAN_MOVE = false;
    m_WaitAttackLand = true;
    if (m_ZombieDamBox) m_ZombieDamBox->RefreshDamBox();
    m_SkeletonAnim->SetAnimation(0, m_SkeletonAnim->HasAnimation("slam_loop1") ? "slam_loop1" : "slam_loop", true);
    // Fixed at take-off, so a target that moves afterwards can be missed.
    m_TargetPos = m_TargetAttack ? m_TargetAttack->Position() : Position();
    PlayClip(m_SoundSlam);
    ApplyJumpForce();
}

// The speed at which a body thrown up at this steepness comes down on the target.
void Z_Dog::ApplyJumpForce() {
    const float facing = static_cast<float>(m_TowardDirect);
    const Vec2 way = m_TargetPos - Position();
    const float gravity = m_RigidBody->m_GravityScale * Physics::Gravity().Length();
    // From x = vt and y = 1.5vt - gt²/2, with v the forward speed. With a gravity of 32 and a
    // target 12 ahead and 2 up, it is 32 * 144 / (2 * (18 - 2)) = 144, so 12 forward and 18 up.
    // The two uses of facing make the sum come out the same to the left.
    const float square = gravity * way.x * way.x / (2 * facing * (kSteepness * way.x - way.y * facing));
    // A target above the line of the leap, such as 4 ahead and 8 up, gives a negative square, and
    // one at the same spot gives 0/0. Both take the weakest leap, which the default limits then
    // raise from 4 to 10.
    const float wanted = std::isfinite(square) && square > 0 ? std::sqrt(square) : kWeakestLeap;
    const float speed = std::max(std::min(wanted, m_MaxSpeed), m_MinSpeed);
    m_RigidBody->SetSimulated(true);
    m_RigidBody->SetVelocity({speed * facing, kSteepness * speed});
    m_SlamState = SlamState::Up;
}

void Z_Dog::UpdateKeepMoving() {
    Z_Chaser::UpdateKeepMoving();
    if (m_SlamState == SlamState::None) return;
    // Read before RegainSpeed, so that above the target's height only the sideways speed is
    // regained.
    const float rises = m_RigidBody->Velocity().y;
    RegainSpeed();
    if (Position().y > m_TargetPos.y) m_RigidBody->SetVelocityY(rises); // or it would fly on along a wall
    // Passes once per leap, when the rise has ended; without the state check the falling animation
    // would restart on each update.
    if (m_RigidBody->Velocity().y >= 0 || m_SlamState == SlamState::Down) return;
    m_SlamState = SlamState::Down;
    if (m_SkeletonAnim->HasAnimation("slam_loop2")) m_SkeletonAnim->SetAnimation(0, "slam_loop2", true);
}

void Z_Dog::OnLanding() {
    Z_Chaser::OnLanding();
    if (IsDead()) return;
    // Scales the unchanged base value, so landings don't shorten it further and further: 0.2
    // becomes 0.1 to 0.16 each time.
    m_ZombieDataCurrent->m_TimeUpdate = m_ZombieData->m_TimeUpdate * Random::Range(0.5f, 0.8f);
    m_SlamState = SlamState::None;
    // Clears the flag as it reads it; a landing after a plain fall or drop stops here.
    if (!std::exchange(m_WaitAttackLand, false)) return;
    CAN_MOVE = false;
    m_SkeletonAnim->SetAnimation(0, "slam_end", false);
    // The cooldown counts from the landing, not from the warning.
    timeAttack = Time::Now();
    CallLater(&Z_Dog::OnJumpFinish, kJawsShut);
    CallLater(&Z_Dog::OnAttackFinish, kGetsUp);
}

void Z_Dog::OnJumpFinish() {
    if (m_ZombieDamBox) m_ZombieDamBox->DisableDamBox();
}
