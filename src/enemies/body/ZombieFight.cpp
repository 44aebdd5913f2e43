// How an enemy hunts, attacks, takes hits and dies.
#include "enemies/body/ZombieController.h"
#include "enemies/body/ZombieDamBox.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/effects/FXBoomSeri.h"
#include "engine/core/Notifications.h"
#include "engine/core/Random.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "engine/values/Number.h"
#include "framework/objects/Notices.h"
#include "framework/objects/Show.h"
#include "framework/settings/Constants.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/hud/TextDamEffect.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"

namespace {
// Apart from track 0, where idle and run play, so a hit reaction doesn't replace an attack.
constexpr int kAttackTrack = 3, kHitTrack = 5;
constexpr float kAttackAtMost = 3.5f; // seconds
constexpr float kReachesUp = 1.5f;    // times its range
constexpr float kAboveOrBelow = 0.2f; // times its range: no use running
constexpr float kBloodLasts = 5;      // seconds
constexpr float kWorldPasses = -35;   // in a race

// A hero who has melted away has hers switched off.
ZombieTargetAttack* FindLiveMark() {
    // The first live mark is taken, not the nearest.
    for (ZombieTargetAttack* mark : Object::FindAllOfType<ZombieTargetAttack>())
        if (mark->IsLive()) return mark;
    return nullptr;
}
}

// The exception for bosses lifts only the test for life. EndFight clears CAN_FOCUS and
// CAN_GET_DAM, so a dead boss can be hit again only after something like Expose.
bool ZombieController::CanHitted() const { return CAN_FOCUS && ((!IsDead() && IS_ALIVE) || IsBoss()) && CAN_GET_DAM; }

bool ZombieController::IsOnScreen() const { return InGameManager::CheckPointInsideScreen(Position().x, Position().y); }

// ---- hunting

void ZombieController::OnFixedUpdate() {
    // Blindness isn't tested here: a blinded enemy goes on updating, but DoFindTargetAttack takes
    // its target away and it idles.
    if (IS_PAUSE || !IS_ALIVE || !IS_APPEAR_FINISH || IS_SLEEPING) return;
    UpdateFindTargetAttack();
    UpdateKeepMoving();
    if (m_Shadow && m_Shadow->IsActive() && !IsOnGround()) HideShadow();
}

void ZombieController::DoFindTargetAttack() {
    // Only an enemy that has attacked at least once loses its target by being off screen. Before
    // that it may come in from outside.
    const bool hasLeft = m_CountAttack > 0 && !CAN_ATTACK_OVER_SCREEN && !IsBoss() && !IsOnScreen();
    if (hasLeft || IS_BLINDING)
        m_TargetAttack = nullptr;
    else if (!m_TargetAttack || !m_TargetAttack->IsLive())
        m_TargetAttack = FindLiveMark();
}

ZombieTargetAttack* ZombieController::Target() const { return m_TargetAttack.Get(); }

// Whoever fights hand to hand goes for the hero, others aim at the mark.
Vec2 ZombieController::WayToTarget() const {
    // Needs a target, as aim is used unchecked; callers test m_TargetAttack first.
    const Component* aim = m_TargetAttack.Get();
    if (m_ZombieData->m_AttackType == AttackType::Melee)
        if (const Component* hero = aim->GetComponentInParent<HeroController>()) aim = hero;
    return aim->Position() - Position();
}

void ZombieController::DoTurnTowardTarget() {
    DoFindTargetAttack();
    const Vec2 way = m_TargetAttack ? WayToTarget() : Vec2{};
    const float sees = m_ZombieDataCurrent->m_RangeDetect;
    // Both sides are squared, which spares the root. CAN_ATTACK isn't asked here, unlike in
    // UpdateFindTargetAttack.
    IS_DETECT_ENEMY = m_TargetAttack && way.LengthSquared() <= sees * sees;
    if (IS_DETECT_ENEMY)
        SetDirectToward(DirectionOf(way), /*force*/ false);
    else
        DoIdle();
}

bool ZombieController::IsInReach(Vec2 way) const {
    const ZombieModel& now = *m_ZombieDataCurrent;
    const float range = now.m_Range;
    // An enemy that can't run counts as near at any distance, since it could never come closer.
    const bool isNear = way.LengthSquared() <= range * range || now.m_RunSpeed <= 0;
    if (now.m_AttackType == AttackType::Gunner) return isNear;
    // Runners are measured by a box instead of a circle. With range 2, a hero 1.9 to the side and
    // 2.9 up is in reach, though about 3.5 away.
    if (now.m_MoveType == MoveType::Runner ? std::abs(way.y) <= kReachesUp * range && std::abs(way.x) <= range : isNear)
        return true;
    // A broad hero can be touched before its middle is near.
    const BoxCollider* box = m_TargetAttack->m_BoxCollider.Get();
    // With a box 4 wide, the hero's middle may be at most 2 to the side. The level ray then has to
    // meet the hero's layer within the range.
    if (!box || std::abs(way.x) > box->m_Size.x / 2) return false;
    return bool(Physics::RayCast(Middle(), {way.x, 0}, range, m_LayerTargetAttack));
}

void ZombieController::UpdateFindTargetAttack() {
    // CAN_MOVE is false during an attack, so hunting rests until OnAttackFinish.
    if (IsDead() || !CAN_MOVE || !IS_ALIVE || IS_SLEEPING) return;
    // Decisions are made at intervals, not at each physics step: with m_TimeUpdate 0.05 and steps
    // of 0.02, at every third step. The surplus of 0.01 is dropped.
    timeUpdateCount += Time::Delta();
    if (timeUpdateCount < m_ZombieDataCurrent->m_TimeUpdate) return;
    timeUpdateCount = 0;

    DoFindTargetAttack();
    const ZombieModel& now = *m_ZombieDataCurrent;
    const Vec2 way = m_TargetAttack ? WayToTarget() : Vec2{};
    IS_DETECT_ENEMY =
        m_TargetAttack && m_TargetAttack->CAN_ATTACK && way.LengthSquared() <= now.m_RangeDetect * now.m_RangeDetect;
    if (!IS_DETECT_ENEMY) return DoIdle();

    const MoveDirect direction = DirectionOf(way);
    SetDirectToward(direction, /*force*/ false);
    const bool isOnScreen = IsOnScreen();
    // Off screen, being in reach isn't enough: it goes on below and, if it can run, comes closer.
    if (isOnScreen && IsInReach(way)) {
        DoIdle();
        return UpdateAttack();
    }
    // With range 2, a hero 1 to the side and 2 up was in reach above and is attacked. One 4 up
    // gets here, and the enemy stands still, as running sideways wouldn't help.
    const bool isAboveOrBelow = now.m_AttackType == AttackType::Melee && now.m_MoveType == MoveType::Runner &&
                                isOnScreen && std::abs(way.x) <= now.m_Range &&
                                std::abs(way.y) >= kAboveOrBelow * now.m_Range;
    if (isAboveOrBelow || now.m_RunSpeed <= 0)
        DoIdle();
    else
        UpdateMove(direction);
}

void ZombieController::UpdateMove(MoveDirect direction) {
    if (IsDead()) return;
    SetDirectToward(direction, /*force*/ false);
    m_RigidBody->SetSimulated(true);
    // Speed is set only at the start of a run or on a turn. DoIdle clears IS_MOVING, so the next
    // run in the same direction starts afresh.
    if (!CAN_MOVE || (IS_MOVING && m_CurrentDirect == direction) || !IS_DETECT_ENEMY) return;
    m_CurrentDirect = direction;
    m_CurrentState = ZombieState::Run;
    m_RigidBody->SetVelocity({m_ZombieData->m_RunSpeed * static_cast<float>(direction), 0});
    // On a turn in mid-run the animation simply continues.
    if (!std::exchange(IS_MOVING, true)) DoAnimMove();
}

bool ZombieController::HasSpeedFor(MoveDirect direction) const {
    constexpr float kSame = 0.01f;
    const float wanted = IS_DETECT_ENEMY ? m_ZombieData->m_RunSpeed : m_ZombieData->m_WalkSpeed;
    return std::abs(m_RigidBody->Velocity().x - wanted * static_cast<float>(direction)) < kSame;
}

void ZombieController::DoAnimMove() { Play(0, GetAnimMove(), /*isLoop*/ true); }

void ZombieController::DoIdle(bool isForce) {
    if (IsDead()) return;
    m_RigidBody->SetSimulated(true);
    // Force gets past this test, but an enemy already in Idle keeps its animation and is merely
    // stopped. To restart the animation, set m_CurrentState to None first, as OnAttackFinish and
    // DoAnimWin do.
    if (!isForce && (!IS_ALIVE || m_CurrentState == ZombieState::Idle)) return;
    if (m_CurrentState != ZombieState::Idle) {
        // Clears the attack and hit tracks too, so going idle from another state cuts off an
        // attack animation.
        m_SkeletonAnim->ClearTracks();
        if (isForce) m_SkeletonAnim->SetToSetupPose();
        m_SkeletonAnim->SetAnimation(0, "idle", true);
    }
    IS_MOVING = false;
    m_CurrentState = ZombieState::Idle;
    m_RigidBody->SetVelocity({});
}

void ZombieController::SetDirectToward(MoveDirect direction, bool force) {
    // Force applies the scale again even if the direction is unchanged. A sleeping enemy doesn't
    // turn even then.
    if (IS_SLEEPING || (m_TowardDirect == direction && !force)) return;
    m_TowardDirect = direction;
    m_SkeletonHolder->SetLocalScale({static_cast<float>(direction), 1});
}

void ZombieController::SetBorders(float left, float right) {
    m_MinPosX = left;
    m_MaxPosX = right;
}

void ZombieController::UpdateFixPosition() {
    // std::clamp needs its lower bound not above the upper one, hence the max: borders 5 and 2 put
    // the enemy at 5.
    SetPosition({std::clamp(Position().x, m_MinPosX, std::max(m_MinPosX, m_MaxPosX)), Position().y});
}

// Those who still climb out of the ground finish that first.
void ZombieController::OnHeroDie() {
    if (IS_APPEAR_FINISH) DoIdle(/*isForce*/ true);
}

void ZombieController::DoAnimWin() {
    if (IsDead() || !IsExistAnim("idle_special")) return;
    // None makes DoIdle clear the tracks. It leaves the state at Idle, so later unforced calls
    // don't replace the special animation.
    m_CurrentState = ZombieState::None;
    DoIdle(/*isForce*/ true);
    m_SkeletonAnim->SetAnimation(0, "idle_special", true);
}

// ---- attacking

void ZombieController::UpdateAttack() {
    if (IsDead() || !CAN_MOVE || !IS_ALIVE || IS_SLEEPING) return;
    DoIdle();
    // timeAttack is set at both the start and the end of an attack, so the pause counts from the
    // end: one that ends at 11 with a cooldown of 2 is followed by the next at 13 or later.
    if (Time::Now() - timeAttack >= m_ZombieDataCurrent->m_CoolDownATK) DoAttack();
}

void ZombieController::DoAttack() {
    if (IsDead() || IS_SLEEPING) return;
    DoTurnTowardTarget();
    // Set before the tests below, so an attempt given up off screen also costs a full cooldown.
    timeAttack = Time::Now();
    if (!CAN_MOVE || !IS_ALIVE) return;
    DoIdle(/*isForce*/ true);
    if (!CAN_ATTACK_OVER_SCREEN && !IsBoss() && !IsOnScreen()) return;
    // From here on, hunting and further attacks are blocked until OnAttackFinish. The delayed call
    // guarantees that end even if the animation never reports its own.
    CAN_MOVE = false;
    CallLater(&ZombieController::OnAttackFinish, kAttackAtMost);
    // The blow needs its new ID before the animation can show the box.
    if (m_ZombieDamBox) m_ZombieDamBox->ResetData();
    DoAnimAttack();
    SoundConfig::PlaySoundEnemyAttack(*m_ZombieData);
    m_CountAttack++;
}

void ZombieController::DoAnimAttack() { Play(kAttackTrack, GetAnimAttack(), /*isLoop*/ false); }

void ZombieController::OnAttackFinish() {
    if (IsDead()) return;
    // Otherwise the time limit of this attack could cut the next one short.
    CancelCalls(&ZombieController::OnAttackFinish);
    // The state was Idle throughout the attack; without this, DoIdle would return early and leave
    // the attack track as it is.
    m_CurrentState = ZombieState::None;
    CAN_MOVE = true;
    DoIdle();
    timeAttack = Time::Now();
}

// ---- taking hits

bool ZombieController::DoHitted(const DamModel& dam, Vec2, bool) {
    // A dead boss still stops bullets, while they fly on through other dead enemies.
    if (IsDead() && IsBoss()) return true;
    if (!CAN_FOCUS || IsDead() || (!IS_ALIVE && !IsBoss())) return false;
    if (!m_DamHistory.ReceiveDam(dam.m_InstanceID)) return false;
    if (!CAN_GET_DAM) return false;
    // Once the hero is dead, hits count as landed but do no damage.
    if (m_Hero && !m_Hero->IS_ALIVE) return true;
    try {
        TakeDamage(dam);
    } catch (const std::exception& error) {
        Log::Caught(GetRecord().name, error.what());
        ForceDie(); // rather than one that nobody can kill
    }
    return true;
}

void ZombieController::TakeDamage(const DamModel& dam) {
    // Health may fall below zero: 30 left and a hit of 45 give -15, which the test below takes as
    // death.
    m_ZombieDataCurrent->m_HP -= dam.m_Dam;
    UpdateGetDamEffect(dam.m_Dam, dam.m_IsCrit);
    if (m_ZombieDataCurrent->m_HP <= 0) {
        DoDie(dam.m_Dam, dam.m_DamType, /*animDie*/ true);
        // Posted after DoDie, so listeners find the enemy already dead. DoDie itself posts
        // nothing, so other ways to die must do it where a scene needs it.
        PostKill(dam);
    } else {
        m_SkeletonAnim->SetEmptyAnimation(kHitTrack, 0);
        if (IsExistAnim("hitted") && !IsPlayingAnim("hitted")) m_SkeletonAnim->SetAnimation(kHitTrack, "hitted", false);
    }
    if (IsBoss()) m_OnHitted(this);
    // Any damage taken wakes it.
    DoSleepEnd();
}

bool ZombieController::IsPlayingAnim(const Text& animName) const {
    return m_SkeletonAnim->CurrentAnimation(kHitTrack) == animName;
}

void ZombieController::PostKill(const DamModel& dam) {
    Notifications::Post(NotificationKey::OnBulletKillEnemy, EnemyKill{this, dam}, this);
}

void ZombieController::UpdateGetDamEffect(float dam, bool isCrit) {
    if (m_BloodBar) {
        // An announced boss doesn't get this bar shown, though its value is kept up to date.
        if (Constants::SHOW_TEXT_DAM && !(IsBoss() && m_Spawned.NEED_WARNING)) m_BloodBar->Show();
        m_BloodBar->SetValue(GetHPRatio(), /*isTrailing*/ true);
    }
    TextDamEffect::Spawn(GetTextFXPosition(), ToInt(-dam), isCrit, /*isBySkill*/ false);
}

float ZombieController::GetHPRatio() const {
    // m_ZombieData holds the full health, m_ZombieDataCurrent what is left. Full health of 0 gives
    // 0 instead of a division by zero.
    return m_ZombieData->m_HP > 0 ? m_ZombieDataCurrent->m_HP / m_ZombieData->m_HP : 0;
}

// ---- death

// A scene waits for its boss to die, whatever killed it.
void ZombieController::ForceDie() {
    CancelCalls(&ZombieController::ForceDie);
    // Must be read before DoDie, which clears IS_ALIVE. It also keeps a boss that is already dead
    // from being reported twice.
    const bool isLosingBoss = IsBoss() && IS_ALIVE;
    DoDie(0, DamType::Bullet, /*animDie*/ true);
    if (isLosingBoss) PostKill({});
}

void ZombieController::DoDie(float, DamType, bool animDie) {
    // Lets only the first call through, so m_OnDie is raised once per life.
    if (!IS_ALIVE || IsDead()) return;
    // Has to come before anything is scheduled, as it cancels all calls, routines and tweens, and
    // would take DoDisappear and IBoomDie with it.
    EndFight();
    // Before ClearCallback, so that the listeners still hear of it.
    m_OnDie(this);
    ClearCallback();
    // Must precede SpawnBloodDieFX, which in a race may start a tween on this very enemy.
    Tween::KillOn(GetObject());
    CallLater(&ZombieController::DoDisappear, m_TimeWaitDisappear);
    SpawnBloodDieFX();
    if (animDie)
        ShowDeath();
    else
        Show(m_SkeletonHolder, false);
    DoSleepEnd();
}

void ZombieController::EndFight() {
    if (m_Hero) m_Hero->Aim().RemoveEnemyFromList(this);
    if (IS_BLINDING) DoBlindEnd();
    // A boss's body stays visible, whatever its template says.
    if (IsBoss()) NEED_ANIM_DIE = true;
    Show(m_HitBox, false);
    Tween::KillOn(GetObject());
    StopAllRoutines();
    CancelCalls();
    CAN_GET_DAM = CAN_MOVE = IS_ALIVE = CAN_FOCUS = false;
    // Remembered before ShowDeath may switch the simulation off.
    m_PhysicsSimulateCache = m_RigidBody->IsSimulated();
    m_RigidBody->SetVelocity({});
    m_CurrentState = ZombieState::Die;
    UpdateRenderOrder();
    if (m_BloodBar) m_BloodBar->Hide();
    PlaySoundDie();
}

void ZombieController::ShowDeath() {
    const bool hasOwn = IsBoss() && IsExistAnim("die_boss");
    PlayAlone(hasOwn ? "die_boss" : "die", /*isLoop*/ false);
    // A body that is to lie there and is still in the air stays simulated, so it can fall. Any
    // other is frozen where it is.
    if (!NEED_ANIM_DIE || IsOnGround()) m_RigidBody->SetSimulated(false);
    if (!NEED_ANIM_DIE) {
        // Only the figure is hidden; the object stays active, since the explosion has yet to run
        // on it.
        Show(m_SkeletonAnim, false);
        HideShadow();
    }
    StartRoutine(IBoomDie());
}

Routine ZombieController::IBoomDie() {
    // For all but bosses this delay must stay below m_TimeWaitDisappear, 1.5 seconds by default,
    // or the enemy is back in the pool before the explosion.
    co_await Seconds(m_TimeDelayBoomDieFX);
    if (m_AnimBoomDie) {
        Show(m_AnimBoomDie, true);
        m_AnimBoomDie->ClearTracks();
        m_AnimBoomDie->SetAnimation(0, m_AnimBoomDieName, false);
    }
    if (m_FXBoomSeri) m_FXBoomSeri->DoBoom();
}

void ZombieController::SpawnBloodDieFX() {
    const Object* original = GamePrefabManager::getInstance()->GetZombieBloodFX(m_BloodFXType);
    // Without a blood effect the body doesn't drift in a race either.
    if (!original) return;
    Object* blood = Pool::Spawn(*original, Middle() + Vec2{Random::Range(-0.2f, 0.2f), Random::Range(-0.3f, 0.3f)});
    Pool::Return(blood, kBloodLasts);
    if (m_Spawned.m_PlayType != PlayType::JetRace) return;
    // 35 units to the left in 5 seconds are 7 per second, and the blood goes back to the pool as
    // the move ends. A body in the air takes 6 seconds, about 5.8 per second.
    Tween::On(blood).MoveBy({kWorldPasses, 0}, kBloodLasts, Ease::Linear);
    if (!IsOnGround()) Tween::On(this).MoveBy({kWorldPasses, 0}, kBloodLasts + 1, Ease::Linear);
}

void ZombieController::PlaySoundDie() { SoundConfig::PlaySoundEnemyDie(*m_ZombieData); }

void ZombieController::DoDisappear() {
    // A boss isn't returned to the pool here; its body remains.
    if (IsBoss()) return;
    HideShadow();
    Tween::KillOn(GetObject()); // in a race it would drift on into its next life
    Pool::Return(GetObject());
}

// ---- changes of speed

void ZombieController::ApplySpeedBuff(const Text& nameCode, float speedbuff, float duration) {
    if (duration <= 0) return;
    m_ListSpeedBuff.AddOrRenew({.m_NameCode = nameCode, .m_SpeedBuff = speedbuff, .m_Duration = duration});
    CheckSpeedBuff();
}

void ZombieController::CheckSpeedBuff() {
    // Keeps at most one check pending, however many changes are added.
    CancelCalls(&ZombieController::CheckSpeedBuff);
    m_SpeedBuff = m_ListSpeedBuff.Update();
    UpdateSpeed();
    // Each check plans the next: with changes ending in 2 and 5 seconds it runs again at 2, then
    // at 5, and then stops.
    if (!m_ListSpeedBuff.IsEmpty()) CallLater(&ZombieController::CheckSpeedBuff, m_ListSpeedBuff.SecondsToNextEnd());
}

void ZombieController::ResetSpeedBuff() {
    CancelCalls(&ZombieController::CheckSpeedBuff);
    m_ListSpeedBuff.Clear();
    m_SpeedBuff = 0;
    UpdateSpeed();
}

void ZombieController::UpdateSpeed() {
    // Reckoned from m_OriginSpeed each time, so changes don't pile up: 4 with a sum of -0.25 gives
    // 3, and 4 again when it ends. Both models are written because UpdateMove reads one and the
    // hunt the other. A sum of -1 gives 0, and the hunt then treats it as one that can't run.
    m_ZombieData->m_RunSpeed = m_ZombieDataCurrent->m_RunSpeed = m_OriginSpeed * (1 + m_SpeedBuff);
    // A run sets its speed only when it begins.
    if (m_CurrentState == ZombieState::Run && IsOnGround())
        m_RigidBody->SetVelocityX(m_ZombieData->m_RunSpeed * static_cast<float>(m_TowardDirect));
}
