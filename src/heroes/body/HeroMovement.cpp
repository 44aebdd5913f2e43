// How a hero runs, jumps, drops, falls, lands and flies by parachute.
#include "data/state/GameConfigManager.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "engine/core/Notifications.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/resources/Resources.h"
#include "engine/tween/Tween.h"
#include "framework/objects/GameTag.h"
#include "framework/objects/Notices.h"
#include "framework/objects/Show.h"
#include "framework/objects/SimpleLog.h"
#include "heroes/body/FXHeroTrail.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/hud/AimTargetController.h"
#include "heroes/run/InGameManager.h"
#include "heroes/run/PlatformController.h"

namespace {
constexpr char kTrail[] = "Prefabs/GamePlay/Characters/CommonEffect/FXHeroTrail";
// Used twice: ApplyJumpVelocity limits a jump to this factor, and UpdateMoving cuts a rise that
// reaches it back to the plain jump speed.
constexpr float kFastestRise = 1.2f;                  // times the speed of a jump
constexpr float kFallsFrom = -2, kSinksFrom = -0.5f;  // vertical speeds
constexpr float kRests = 0.1f;                        // below this speed it lies on something
constexpr float kSureOnGround = 0.15f;                // seconds after take-off
constexpr float kLooksAgain = 0.2f, kDropsFor = 0.5f; // seconds
constexpr float kDropSpeed = 3;
constexpr float kTrailLasts = 3, kTrailGap = 0.5f; // seconds
constexpr float kParachuteGravity = 0.06f, kParachuteTilt = 14, kParachuteSwing = 0.02f;

constexpr float kAimsAfterTurn = 0.1f, kShadowAfterLanding = 0.1f, kParachuteStays = 1.2f; // seconds

// The numeric values of MoveDirect serve directly as factors for velocity, tilt and horizontal
// scale, so renumbering them changes running, facing and the parachute together.
float Sign(MoveDirect direction) { return static_cast<float>(direction); }

// Does three jobs: the height from which GroundBelow looks down, the reach to both sides that
// needs ground, and the width of a step in FindFooting.
constexpr float kStance = 0.4f;

// The ray starts a little above the place, so that a point lying exactly on the surface still
// finds it. With no ground within 20 units of that start the result is empty.
Ref<Collider> GroundBelow(Vec2 place) {
    constexpr float kDeepest = 20;
    return Physics::RayCast(place + Vec2{0, kStance}, {0, -1}, kDeepest, OnPlatformDetect::GroundLayers()).collider;
}
// False for missing ground as well as for ground without a PlatformController, so a caller that
// needs ground must test for it separately, as FindFooting does.
bool MayGoAway(const Ref<Collider>& ground) {
    const auto* platform = ground ? ground->GetComponent<PlatformController>() : nullptr;
    return platform && platform->MayGoAway();
}

// The nearest place from which a hero drops onto firm ground: from a brink he would fall again and again.
Vec2 FindFooting(Vec2 place) {
    // Ten steps of 0.4 reach 4 units to either side.
    constexpr int kStepsAside = 10;
    const auto isAboveGround = [](Vec2 p) {
        const Ref<Collider> ground = GroundBelow(p);
        return ground && !MayGoAway(ground);
    };
    // Searches outwards, left before right at equal distance, so the first hit is the nearest.
    // From x = 5 it needs ground at 4.6 and 5.4; if 5.4 hangs over a gap, the next try is x = 4.6
    // with ground at 4.2 and 5.
    for (int step = 0; step <= kStepsAside; step++)
        for (const int side : {-step, step}) {
            const Vec2 at = place + Vec2{kStance * static_cast<float>(side), 0};
            if (isAboveGround(at - Vec2{kStance, 0}) && isAboveGround(at + Vec2{kStance, 0})) return at;
        }
    // Without footing in reach the place comes back unchanged, so the caller can't tell this from
    // a success.
    return place;
}
}

bool HeroController::IsOnGround() const { return m_OnPlatformDetect->IsOnPlatform(); }

// Such that a whole jump takes m_TimeJump and goes as high and as far as configured.
void HeroController::CalcJumpSpeed() {
    // Rising and falling take half of m_TimeJump each, and height = gravity * time² / 2 is solved
    // for the gravity. With height 2, time 1 and gravity 10 the scale is 4 / (0.25 * 10) = 1.6 and
    // the take-off speed is sqrt(2 * 2 * 16) = 8, which 16 per second uses up in the 0.5 seconds
    // to the top. Both m_TimeJump and gravity must be above zero.
    const GameConfigManager& tuning = *GameConfigManager::getInstance();
    const float height = tuning.CF_JUMP_HEIGHT, gravity = Physics::Gravity().Length(), toTheTop = m_TimeJump / 2;
    m_GravityScale = 2 * height / (toTheTop * toTheTop * gravity);
    m_JumpSpeedY = std::sqrt(2 * height * gravity * m_GravityScale);
    m_JumpSpeedX = tuning.CF_JUMP_WIDTH / m_TimeJump;
    m_RigidBody->SetGravityScale(m_GravityScale);
}

// ---- running

void HeroController::DoStartMove(MoveDirect direction) {
    if (!m_CanControl || !CanMove() || m_CurrentState == HeroState::Crouch) return;
    // A call without a direction takes it from the stick; a stick at zero counts as left.
    if (direction == MoveDirect::None && m_HeroControlEventHandler)
        direction = m_HeroControlEventHandler->m_AxisX > 0 ? MoveDirect::Right : MoveDirect::Left;
    // Stored before the checks below, because UpdateMoving steers by it in the air too, where no
    // run begins. A hero that runs already needs nothing more than the new direction.
    m_MoveDirect = direction;
    if (m_IsRunning) return;
    DoEndSkill();
    // In the air this stays false and the Run state is not entered; OnLanding calls this method
    // again if the stick is still held.
    m_IsRunning = IsOnGround();
    if (!m_IsRunning) return;
    HandleStateChanged(HeroState::Run);
    m_OnStartMove();
}

void HeroController::DoEndMove() {
    if (!CanMove()) return;
    m_OnMoveEnd();
    m_MoveDirect = MoveDirect::None;
    if (m_CurrentState == HeroState::Win && m_IsRunning) StandAsWinner();
    DoIdle();
}

void HeroController::DoAutoMove(MoveDirect direction) {
    m_Gun->DoEndShootImmediate();
    HideShadow();
    // The old state is dropped and Run is forced, so the walk begins whatever the hero was doing.
    // From here on UpdateMovingAuto drives it.
    m_CurrentState = HeroState::None;
    IS_INGAME = m_AutoMove = m_IsRunning = true;
    SetObeying(false);
    m_MoveDirect = direction;
    HandleStateChanged(HeroState::Run, /*isForced*/ true);
}

void HeroController::UpdateMovingAuto() {
    // A hero caught in the air first comes down; its horizontal speed is set only once it touches
    // ground.
    if (!m_AutoMove || !IsOnGround()) return;
    m_RigidBody->SetVelocity({m_MoveSpeed * Sign(m_MoveDirect), 0});
    HandleStateChanged(HeroState::Run);
}

// The order of the checks matters: landing comes first, then the choice of speed for ground or
// air, then turning round, and only then is a velocity written. A step that has handled the hero
// itself ends the call, so that its result isn't overwritten.
void HeroController::UpdateMoving() {
    const bool isOnGround = IsOnGround(), isCrouching = m_CurrentState == HeroState::Crouch;
    if (!m_RigidBody->IsSimulated() || IsDead() || !m_CanControl || !CanMove()) return;
    // A crouching hero is left alone except on a movable platform, which has to carry it along.
    if (isCrouching && !m_OnPlatformDetect->IsOnMovablePlatform()) return;
    // OnLanding may already have called this method to resume a run, so the outer call must stop
    // here.
    if (isOnGround && !UpdateOnGround()) return;
    const bool slidesOff = !isOnGround && m_OnPlatformDetect->IsOnPhysicsObject() && m_MoveDirect == MoveDirect::None;
    if (slidesOff) return; // but who steers gets away from a wall
    // In the air the speed comes from the configured jump width. UpdateOnGround puts the running
    // speed back.
    if (!isOnGround) m_MoveSpeed = m_JumpSpeedX;
    if (UpdateMoveBack()) return;

    Vec2 velocity = m_RigidBody->Velocity();
    // With a jump speed of 8, a rise of 9.6 or more is cut to 8, while 9.5 stays as it is.
    if (velocity.y >= kFastestRise * m_JumpSpeedY) velocity.y = m_JumpSpeedY;
    // Standing on a movable platform means moving with it: the horizontal speed is the platform's
    // own, not zero.
    const bool standsStill = isCrouching || (m_HeroControlEventHandler && m_HeroControlEventHandler->m_AxisX == 0);
    if (standsStill && m_OnPlatformDetect->IsOnMovablePlatform()) {
        velocity.x = m_OnPlatformDetect->m_CurPlatform->m_Velocity.x;
    } else {
        // On the ground a hero that doesn't run keeps its velocity, except in Idle, where the
        // horizontal part is cleared.
        if (isOnGround && !m_IsRunning) {
            if (m_CurrentState == HeroState::Idle) m_RigidBody->SetVelocityX(0); // something may have pushed it
            return;
        }
        // The buff is a share that counts only on the ground: speed 4 with a buff of 0.25 and a
        // direction scale of 1 gives 5 there. In the air it is left out, so jumps keep their
        // width.
        velocity.x = m_MoveSpeed * GetSpeedScaleByDirect() * Sign(m_MoveDirect) * (isOnGround ? 1 + m_SpeedBuff : 1);
        // Comes after the velocity is computed, so the direction taken from the facing has its
        // effect at the next call.
        if (isOnGround && m_MoveDirect == MoveDirect::None) m_MoveDirect = m_TowardDirect;
    }
    m_RigidBody->SetVelocity(velocity);
}

// False when it has only just come down.
bool HeroController::UpdateOnGround() {
    // Only these two states are turned into a landing here. OnLanding changes the state, so the
    // next call goes on to the steps below.
    if (m_CurrentState == HeroState::FlyParachute || m_CurrentState == HeroState::Fall) {
        OnLanding();
        return false;
    }
    FinishRespawn(); // put back right onto the ground, it has no landing
    // The hero stands, as its shadow shows, but the roll still plays: the pose has to be put
    // right.
    if (IsShadowShown() && m_SkeletonAnim->Current(kRollTrack)) ResetAnim(/*endsAim*/ true);
    // Undoes the jump speed that UpdateMoving sets in the air.
    m_MoveSpeed = m_HeroDataCurrent->m_MoveSpeed;
    // The respawn place moves on once the point 2 units left of it is off the screen.
    // SetRespawnPos may still refuse the new one.
    const bool leavesRespawnPoint = !InGameManager::CheckPointInsideScreen(m_RespawnPos.x - 2, m_RespawnPos.y);
    if (leavesRespawnPoint) SetRespawnPos(Position() + Vec2{0, 2}, /*isForced*/ false);
    return true;
}

// True when it has turned to run the other way round.
bool HeroController::UpdateMoveBack() {
    // Facing may follow the aim while the feet go the other way. Factors of opposite sign give a
    // negative product, which means running backwards.
    const bool isBack = Sign(m_MoveDirect) * Sign(m_TowardDirect) < 0 && m_CurrentState != HeroState::Crouch;
    // Acts on a change only, or the run would start anew at each update.
    if (isBack == m_IsMoveBack) return false;
    m_IsMoveBack = isBack;
    if (m_IsRunning) {
        DoIdle();
        DoStartMove(m_MoveDirect);
    }
    SimpleLog::Log("MoveBack: toward:", m_TowardDirect, " move:", m_MoveDirect);
    return true;
}

void HeroController::StartMoveBack(float duration) {
    // Half the running speed, against the direction of movement, until EndPushBack clears it.
    m_RigidBody->SetVelocityX(-m_MoveSpeed / 2 * Sign(m_MoveDirect));
    CallLater(&HeroController::EndPushBack, duration);
}
void HeroController::EndPushBack() { m_RigidBody->SetVelocityX(0); }

// ---- crouching and facing

void HeroController::DoCrouchStart() {
    if (!IsOnGround() || IsDead() || m_CurrentState == HeroState::Crouch) return;
    HandleStateChanged(HeroState::Crouch);
    m_IsRunning = false;
    // Stops the slide of a run at once; UpdateMoving then leaves a crouching hero alone unless its
    // platform moves.
    m_RigidBody->SetVelocity({});
}
void HeroController::DoCrouchEnd() {
    if (m_CurrentState != HeroState::Crouch) return;
    // Crouch is left before DoIdle, so that the change to idle doesn't start from the crouching
    // state.
    m_CurrentState = HeroState::None;
    DoIdle();
}

void HeroController::UpdateDirectToward() {
    if (!m_CanControl) return;
    const MoveDirect before = m_TowardDirect;
    // A target decides the facing before the direction of movement does, which is how a hero comes
    // to run backwards. A target at exactly the same x counts as left.
    if (HasAim())
        m_TowardDirect = m_AimTarget->Position().x > Position().x ? MoveDirect::Right : MoveDirect::Left;
    else if (m_MoveDirect != MoveDirect::None)
        m_TowardDirect = m_MoveDirect;
    if (m_TowardDirect == before) return;
    // With flipping forbidden the direction still changes, and so do aiming and UpdateMoveBack;
    // just the figure isn't mirrored.
    if (m_CanFlipTowardDirect) Flip();
    CallLater<HeroController>(&HeroController::DoStartAim, kAimsAfterTurn);
}

// Ignores the target and the permission to flip, unlike UpdateDirectToward.
void HeroController::DoUpdateDirectToward() {
    if (m_MoveDirect != MoveDirect::None) m_TowardDirect = m_MoveDirect;
    Flip();
}

// Mirrors the holder of the skeleton, not the hero's own object, and sets the vertical scale to 1.
void HeroController::Flip() { m_SkeletonHolder->SetLocalScale({Sign(m_TowardDirect), 1}); }

// ---- jumping

bool HeroController::CheckCanJump() const { return IsOnGround() || m_JumpCount < m_HeroDataCurrent->m_JumpCount; }
bool HeroController::IsRollingJump() const { return !IsOnGround() && m_SkeletonAnim->Current(kRollTrack); }

void HeroController::DoJump() {
    if (IsDead()) return;
    if (m_CurrentState == HeroState::Crouch) return DoJumpDown();
    if (IsOnGround()) {
        // Cleared before the jump, which then counts itself as the first.
        m_JumpCount = 0;
        ApplyJumpVelocity(1);
    } else if (CheckCanJump()) {
        ApplyJumpVelocity(GameConfigManager::getInstance()->CF_SECOND_JUMP_HEIGH_RATIO);
        m_OnDoubleJump();
    }
}

void HeroController::ApplyJumpVelocity(float ratio) {
    if (IsDead()) return;
    SpawnTrail(&FXHeroTrail::PlayJumpFX);
    // The roll bypasses HandleStateChanged, so state, hit box and take-off are set here by hand.
    if (m_CanResetPose && m_SkeletonAnim->HasAnimation("rolling")) {
        m_CurrentState = HeroState::Jump;
        m_SkeletonAnim->SetAnimation(kRollTrack, "rolling", true).mixSeconds = 0;
        ScaleHitBox(m_ScaleHitBoxRoll);
        // A second jump in the air is no new take-off and must not restart the clock that
        // OnLanding reads.
        if (IsOnGround()) OnTakeOff();
    } else {
        HandleStateChanged(HeroState::Jump);
    }
    const float push = ratio * m_JumpSpeedY;
    // The present speed is added, within limits. With a push of 8, falling at -5 would give 3 and
    // is raised to 8, rising at 1 gives 9, and rising at 6 would give 14 and is held at 9.6.
    m_RigidBody->SetVelocityY(std::clamp(m_RigidBody->Velocity().y + push, push, kFastestRise * push));
    m_OnJump();
    m_JumpCount++;
    HideShadow();
}

void HeroController::DoJumpDown() {
    if (IsDead() || !m_OnPlatformDetect->CanJumpDown() || !m_PhysicsCollider->IsEnabled()) return;
    // It must run before the list is replaced, otherwise the platforms of that drop would stay
    // ignored.
    OnJumpDownFinish(); // an earlier drop
    // Remembered, because the same colliders have to be made solid again later, when the hero no
    // longer touches them.
    m_ListGroundCollider = m_OnPlatformDetect->GetListGroundOnLanding();
    if (const auto& platform = m_OnPlatformDetect->m_CurPlatform) m_ListGroundCollider.push_back(platform->m_Collider);
    IgnorePlatforms(true);
    CallLater(&HeroController::OnJumpDownFinish, kDropsFor);
    m_RigidBody->SetVelocity({0, -kDropSpeed});
    HideShadow();
    // Crouch must end before OnFall, so that the fall is the last state set.
    DoCrouchEnd();
    OnFall();
    CallLater(&HeroController::CheckShowShadow, kLooksAgain);
    m_OnJump();
    m_OnJumpDown();
}

void HeroController::IgnorePlatforms(bool ignore) {
    // A platform may be gone by the time the drop ends, hence the check.
    for (const Ref<Collider>& platform : m_ListGroundCollider)
        if (platform) Collider::Ignore(*m_PhysicsCollider, *platform, ignore);
}
void HeroController::OnJumpDownFinish() {
    // Without this, the timer of an earlier drop could end a later one too soon.
    CancelCalls(&HeroController::OnJumpDownFinish);
    IgnorePlatforms(false);
    m_ListGroundCollider.clear();
}

// The caller chooses the effect by passing the method to play. The object goes back to the pool by
// itself, and without a template nothing happens.
void HeroController::SpawnTrail(void (FXHeroTrail::*play)()) {
    const Ref<FXHeroTrail> original = Resources::LoadTemplate<FXHeroTrail>(kTrail);
    if (!original) return;
    FXHeroTrail* trail = Pool::Spawn(original, Position());
    (trail->*play)();
    Pool::Return(trail->GetObject(), kTrailLasts);
}

// ---- in the air

void HeroController::OnTakeOff() {
    if (IsDead()) return;
    m_IsRunning = false;
    // Cleared at once, so that the hero counts as airborne before the detector reports again.
    m_OnPlatformDetect->m_IsOnPlatform = false;
    HideShadow();
    // Starts the clock by which OnLanding tells a real landing from ground still felt right after
    // the jump.
    m_TimeTakeOff = Time::Now();
}

void HeroController::OnFall() {
    // A jump keeps its state on the way down, so a roll isn't replaced by the falling pose.
    const bool isInTheAir = m_CurrentState == HeroState::Jump || m_CurrentState == HeroState::Fall;
    if (!isInTheAir && !IsDead() && m_CurrentState != HeroState::FlyParachute) HandleStateChanged(HeroState::Fall);
}

void HeroController::UpdateDetectOnTheAir() {
    if (IsOnGround()) return;
    const float speed = m_RigidBody->Velocity().y;
    // Stands in for a missed landing report. A fall at -3 sets the state, a further call while
    // sinking arms m_NeedCheckLand, and a speed of 0.05 afterwards means that something holds the
    // hero up. The top of a first jump is just as slow, but nothing is armed yet.
    if (speed < kFallsFrom && m_CurrentState != HeroState::Fall) {
        OnFall();
    } else if (speed < kSinksFrom) {
        m_NeedCheckLand = true;
    } else if (m_NeedCheckLand && std::abs(speed) <= kRests && m_RigidBody->IsSimulated() &&
               m_RigidBody->m_GravityScale > 0) {
        SimpleLog::Log("Force land");
        CallLater(&HeroController::Land, 0);
    }
}

// ---- landing

void HeroController::Land() { OnLanding(); }

bool HeroController::OnLanding() {
    if (IsDead() || !m_PhysicsCollider->IsEnabled() || m_RigidBody->m_GravityScale == 0) return false;
    if (m_IsAnimWin) ShowShadow(); // it won in the air, and dances on
    if (HasLanded()) return false;
    SimpleLog::Log("OnLanded");
    CancelCalls(&HeroController::Land);
    // Less than 0.15 seconds after take-off, or with no take-off noted, the landing is
    // unconfirmed: it skips the test for ground and StandUp, and keeps the vertical speed.
    const bool isConfirmed = m_TimeTakeOff && Time::Now() - *m_TimeTakeOff >= kSureOnGround;
    if (isConfirmed && !IsAboveGround()) {
        // Nothing has been changed yet, so the hero stays in its airborne state and tries again
        // shortly.
        CallLater(&HeroController::Land, kLooksAgain);
        return false;
    }
    // The pending call already counts as landed in HasLanded, which keeps a second report out
    // during the delay.
    CallLater(&HeroController::ShowShadow, kShadowAfterLanding);
    if (IsOnGround()) {
        SetRespawnPos(Position() + Vec2{0, 0.25f}, /*isForced*/ false);
        m_JumpCount = 0;
    }
    m_NeedCheckLand = m_IsRunning = false;
    m_SkeletonAnim->ClearTrack(kRollTrack);
    m_CurrentState = HeroState::None;
    // Must be set before DoStartMove below, which starts a run only on the ground. The state is no
    // longer Fall, so UpdateMoving doesn't land a second time.
    m_OnPlatformDetect->m_IsOnPlatform = true;
    EnablePhysicsCollider();
    if (isConfirmed)
        StandUp();
    else
        m_RigidBody->SetVelocity(m_OnPlatformDetect->IsOnMovablePlatform()
                                     ? m_OnPlatformDetect->m_CurPlatform->m_Velocity
                                     : Vec2{0, m_RigidBody->Velocity().y});
    // With the stick still held, the run goes on in the same call instead of pausing in idle.
    if (m_HeroControlEventHandler && m_HeroControlEventHandler->m_AxisX != 0) {
        DoStartMove(m_MoveDirect);
        UpdateMoving();
    }
    DoStartAim();
    UpdateAiming();
    FinishRespawn();
    m_OnLand();
    return true;
}

void HeroController::StandUp() {
    DoIdle(/*isForced*/ true);
    // Reset before the early return, so that the next landing without a take-off counts as
    // unconfirmed even when no dust is shown.
    m_TimeTakeOff.reset();
    if (Time::Now() - m_TimeLanding < kTrailGap) return;
    m_TimeLanding = Time::Now();
    SpawnTrail(&FXHeroTrail::PlayLandingFX);
}

// Several may report the same landing, and the shadow comes a moment later.
bool HeroController::HasLanded() const {
    // An airborne state outweighs what the detector says. The pending call is looked up by its
    // name as text, so renaming ShowShadow means changing it here too.
    const bool isInTheAir = m_CurrentState == HeroState::Fall || m_CurrentState == HeroState::Jump ||
                            m_CurrentState == HeroState::FlyParachute;
    return IsOnGround() && !isInTheAir && (IsShadowShown() || IsCallPending("ShowShadow"));
}

// The probe may have touched a wall.
bool HeroController::IsAboveGround() const {
    const auto isOn = [&](float size, std::uint32_t layers) {
        // The box starts half a unit above the position and travels one unit straight down.
        // Physics objects get a narrower box than the ground.
        return bool(Physics::BoxCast(Position() + Vec2{0, 0.5f}, {size, size}, 0, {0, -1}, 1, layers));
    };
    return isOn(0.5f, OnPlatformDetect::GroundLayers()) || isOn(0.25f, Layers::Mask({GameTag::PHYSICS_OBJECT}));
}

void HeroController::FinishRespawn() {
    // Both UpdateOnGround and OnLanding call this; taking the flag away makes the rest happen once
    // for one respawn.
    if (!std::exchange(m_WaitRespawnFinish, false)) return;
    Notifications::Post(NotificationKey::OnHeroRespawnFinish, {}, this);
    m_RigidBody->SetGravityScale(m_GravityScale);
    StartControl();
}

bool HeroController::IsShadowShown() const { return m_Shadow && m_Shadow->IsActive(); }
void HeroController::ShowShadow() { Show(m_Shadow, true); }
void HeroController::HideShadow() {
    // A jump right after landing would otherwise get its shadow in mid-air, and HasLanded would
    // take the pending call for a landing.
    CancelCalls(&HeroController::ShowShadow);
    Show(m_Shadow, false);
}
void HeroController::CheckShowShadow() {
    if (IsOnGround()) ShowShadow();
}
void HeroController::EnablePhysicsCollider() {
    CancelCalls(&HeroController::EnablePhysicsCollider);
    m_PhysicsCollider->SetEnabled(true);
}
void HeroController::DisablePhysicsCollider() {
    CancelCalls(&HeroController::DisablePhysicsCollider);
    m_PhysicsCollider->SetEnabled(false);
}

void HeroController::SetRespawnPos(Vec2 position, bool isForced) {
    const auto isOnScreen = [](Vec2 p) { return InGameManager::CheckPointInsideScreen(p.x, p.y); };
    // A zero vector stands for no place yet. An old place that is still on the screen is kept.
    const bool keepsOldOne = m_RespawnPos != Vec2{} && isOnScreen(m_RespawnPos);
    const auto& platform = m_OnPlatformDetect->m_CurPlatform;
    const bool isCarried = platform && platform->MayGoAway(); // the place would stay in the air
    // A forced place is taken exactly as given, without the search for footing or a look at the
    // ground.
    if (isForced)
        m_RespawnPos = position;
    else if (!keepsOldOne && isOnScreen(position) && !isCarried && !MayGoAway(GroundBelow(position)))
        m_RespawnPos = FindFooting(position);
}

// ---- the parachute

void HeroController::DoFlyParachuteStart() {
    StartControl();
    // Uses up the jumps, so that CheckCanJump refuses one under the parachute.
    m_JumpCount = m_HeroDataCurrent->m_JumpCount;
    if (m_HeroControlEventHandler) Show(m_HeroControlEventHandler->m_LayoutAttackControl, false);
    m_IsFlying = true;
    UpdatePermissions();
    AllowAttacks(false);
    m_RigidBody->SetGravityScale(kParachuteGravity);
    if (m_AnimParachute) {
        m_AnimParachute->SetActive(true);
        m_AnimParachute->ClearTracks();
        m_AnimParachute->SetAnimation(0, "idle", true);
    }
    ShowUIInfo(false);
    HandleStateChanged(HeroState::FlyParachute, /*isForced*/ true);
}

void HeroController::UpdateParachuteFlying() {
    if (m_CurrentState != HeroState::FlyParachute || !m_IsFlying) return;
    const float tilt = Sign(m_MoveDirect) * kParachuteTilt;
    // A call covers 2% of the remaining angle: from 0 towards 14 it goes to 0.28, then to about
    // 0.55. The swing therefore slows down as it nears its end.
    GetObject()->SetLocalRotation(Lerp(GetObject()->LocalRotation(), tilt, kParachuteSwing));
}

void HeroController::DoFlyParachuteEnd() {
    // Ending twice does nothing, so the parachute is thrown off once for one flight.
    if (!std::exchange(m_IsFlying, false)) return;
    m_RigidBody->SetGravityScale(m_GravityScale);
    if (m_HeroControlEventHandler) Show(m_HeroControlEventHandler->m_LayoutAttackControl, true);
    m_CurrentState = HeroState::None;
    StartControl();
    GetObject()->SetLocalRotation(0);
    if (m_AnimParachute) {
        // Hung beside the hero, so that it no longer moves with it while it sinks and breaks. It
        // is hidden after 1.2 seconds, when the sinking of 1 second is over.
        m_AnimParachute->GetObject()->SetParent(GetObject()->Parent());
        m_AnimParachute->ClearTracks();
        m_AnimParachute->SetAnimation(0, "broke", false);
        Tween::On(m_AnimParachute.Get()).MoveBy({0, -2}, 1);
    }
    DoIdle();
    CallLater(&HeroController::HideParachute, kParachuteStays);
}

void HeroController::HideParachute() { Show(m_AnimParachute, false); }

// ---- changes of speed

void HeroController::ApplySpeedBuff(const Text& nameCode, float share, float duration) {
    if (duration <= 0) return;
    // The share is what UpdateMoving adds to 1: 0.25 makes a run a quarter faster.
    m_ListSpeedBuff.AddOrRenew({.m_NameCode = nameCode, .m_SpeedBuff = share, .m_Duration = duration});
    CheckSpeedBuff();
}
void HeroController::CheckSpeedBuff() {
    // One timer serves the whole list: it is set to the next end of a buff, and this method then
    // sums up again. A new buff replaces the timer, and an empty list sets none.
    CancelCalls(&HeroController::CheckSpeedBuff);
    m_SpeedBuff = m_ListSpeedBuff.Update();
    Show(m_FXSpeedUp, m_ListSpeedBuff.Has(SpeedBuffs::kItem));
    if (m_ListSpeedBuff.IsEmpty()) return ResetSpeedBuff();
    CallLater(&HeroController::CheckSpeedBuff, m_ListSpeedBuff.SecondsToNextEnd());
}
void HeroController::ResetSpeedBuff() {
    CancelCalls(&HeroController::CheckSpeedBuff);
    m_SpeedBuff = 0;
    m_ListSpeedBuff.Clear();
    Show(m_FXSpeedUp, false);
}
