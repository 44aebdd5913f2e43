/*
 * Takes an enemy from its template to its first fight, and holds what its kinds share: stats,
 * colliders, shadow, pauses and animations. DoAppear resets and hides it, and after a delay Appear
 * lets it rise. Animation events and timers then lead through TriggerAnimAppearFinish, which makes
 * it alive and solid, and OnAppearFinish to ActionAppearFinish, where it starts to idle. Several
 * of them may report the same stage, so IS_ALIVE, IS_APPEAR_FINISH and cancelled calls keep a late
 * one from starting the fight again.
 */
#include "enemies/body/ZombieController.h"

#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieDamBox.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/effects/FXBoomSeri.h"
#include "engine/core/Notifications.h"
#include "engine/core/Random.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "engine/values/EnumName.h"
#include "framework/objects/GameTag.h"
#include "framework/objects/Notices.h"
#include "framework/objects/Show.h"
#include "framework/objects/SimpleLog.h"
#include "framework/settings/Constants.h"
#include "framework/tutorial/TutorialMgr.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(ZombieController, CharacterBase,
                  FIELDS(m_RigidBody, m_PhysicsCollider, m_Collider, m_Shadow, m_OnPlatformDetect, m_BloodFXType,
                         m_ZombieData, m_TimeAutoDie, NEED_ANIM_DIE, m_TimeDelayBoomDieFX, m_BloodBar, m_TextDamSpawner,
                         m_HitBox, m_ZombieDamBox, m_SkeletonHolder, m_SkeletonAnim, m_AnimBoomDie, m_FXBoomSeri,
                         m_TimeWaitDisappear),
                  METHODS(OnHeroDie, ForceDie, DoActive, ActionAppearFinish, OnAttackFinish))

namespace {
constexpr int kOrder = 102, kDeadOrder = 99, kRisingOrder = -101 /* behind the ground */, kBoomOrder = 123,
              kShadowOrder = 20;
constexpr float kHalfZone = 22; // where no zone has said anything
constexpr float kRisesAfter = 0.1f, kAppearsAtMost = 2, kBossAppearsAfter = 1, kFightsAfter = 0.1f; // seconds
constexpr float kBossBannerAfter = 3, kAfterTutorial = 1;
constexpr float kShadowAfter = 0.2f, kSureInAir = 0.15f;
}

// ---- from the template to the first fight

void ZombieController::OnCreate() {
    GetObject()->SetTag(GameTag::ZOMBIE);
    m_PlayTeam = PlayTeam::Team_B;
    // LoadConfig reads through this pointer, so a template without data gets a default model
    // first.
    if (!m_ZombieData) m_ZombieData = std::make_shared<ZombieModel>();
    LoadConfig();
    m_GravityScale = CommonConfig::GRAVITY_SCALE;
    InitGroundDetect();
    if (m_AnimBoomDie) m_AnimBoomDieName = m_AnimBoomDie->m_InitialAnimation;
    UpdateRenderOrder();
    Notifications::Observe(this, NotificationKey::OnHeroDie);
    m_LayerTargetAttack = Layers::Mask({GameTag::HERO_HITBOX});
}

// Matches the Observe in OnCreate, so that no notice goes to an enemy that is gone.
void ZombieController::OnDestroy() { Notifications::Leave(this); }

void ZombieController::OnStart() {
    Show(m_SkeletonHolder, false);
    if (m_ZombieDamBox) m_ZombieDamBox->m_ZombieController = this;
    if (m_BloodBar) m_BloodBar->SetColor(m_PlayTeam);
    InitAnim();
    ResetData();
}

// Without a detector there are no landing calls, and IsOnGround stays false.
void ZombieController::InitGroundDetect() {
    if (!m_OnPlatformDetect) return;
    m_OnPlatformDetect->SetBody(m_RigidBody, m_PhysicsCollider);
    m_OnPlatformDetect->m_OnLanding.Add(this, [this] { OnLanding(); });
    m_OnPlatformDetect->m_OnTakeOff.Add(this, [this] { OnTakeOff(); });
}

// Called from OnStart and not from ResetData, which runs at each appearance and would add the
// listeners again.
void ZombieController::InitAnim() {
    m_SkeletonAnim->OnEvent(this, [this](const TrackEntry& entry, const Text& event) { OnAnimEvent(entry, event); });
    m_SkeletonAnim->OnComplete(this, [this](const TrackEntry& entry) { OnAnimComplete(entry); });
}

void ZombieController::LoadPrefabs() { SimpleLog::Log("LoadPrefabs: enemy - " + std::string(GetRecord().name)); }

// Nothing calls this by itself when a flag changes: whoever sets IS_APPEAR_FINISH has to call it
// afterwards. The dead lie at 99, behind the living at 102.
void ZombieController::UpdateRenderOrder() {
    m_SkeletonAnim->m_SortingOrder = IsDead() ? kDeadOrder : IS_APPEAR_FINISH ? kOrder : kRisingOrder;
    if (m_AnimBoomDie) m_AnimBoomDie->m_SortingOrder = kBoomOrder;
    if (auto* shadow = m_Shadow ? m_Shadow->GetComponent<SpriteRenderer>() : nullptr)
        shadow->m_SortingOrder = kShadowOrder;
}

// ---- configuration

void ZombieController::CalcScaleStats() {
    const GameDataManager& play = *GameDataManager::getInstance();
    // A scale of 0 or below counts as not set and becomes 1.
    m_EnemyDMGScaleStats = play.m_EnemyDMGScaleStats > 0 ? play.m_EnemyDMGScaleStats : 1;
    m_EnemyHPScaleStats = play.m_EnemyHPScaleStats > 0 ? play.m_EnemyHPScaleStats : 1;
}

// From the table each time, so that nothing is scaled twice.
void ZombieController::LoadConfig() {
    CalcScaleStats();
    const MoveType moveType = m_ZombieData->m_MoveType;
    const AttackType attackType = m_ZombieData->m_AttackType;
    // The result replaces the model, so the two types are saved above and put back below.
    m_ZombieData = m_ZombieData->CalcStats();
    m_ZombieData->m_MoveType = moveType;
    m_ZombieData->m_AttackType = attackType;
    const float scale = m_Spawned.m_ScaleHP > 0 ? m_Spawned.m_ScaleHP : 1;
    // With 100 in the table, a FAKE_HP_ENEMY of 0.2 and a spawn scale of 2, CalcHpAfterScale is
    // given 240.
    m_ZombieData->m_HP = CalcHpAfterScale(m_ZombieData->m_HP * (1 + InGameManager::FAKE_HP_ENEMY) * scale);
    if (m_Spawned.m_CustomRange > 0) m_ZombieData->m_RangeDetect = m_Spawned.m_CustomRange;
    m_ZombieData->m_Dmg = CalcDmgAfterScale(m_ZombieData->m_Dmg);
    m_ZombieData->m_RunSpeed *= 1 + InGameManager::FAKE_SPEED_ENEMY;
    m_OriginSpeed = m_ZombieData->m_RunSpeed;
}

void ZombieController::ResetData() {
    m_Life++;
    // Has to come before the flags are cleared: once IS_SLEEPING is false, DoSleepEnd returns
    // without doing anything.
    DoSleepEnd();
    LoadConfig();
    // The fight works on a copy, so m_ZombieData keeps the full values.
    m_ZombieDataCurrent = m_ZombieData->Clone();
    ResetSpeedBuff();
    IS_PAUSE = IS_SLEEPING = IS_ALIVE = IS_APPEAR_FINISH = CAN_GET_DAM = CAN_MOVE = m_HasSetOut = false;
    timeAttack = 0;
    timeUpdateCount = 0;
    m_CurrentState = ZombieState::None;
    EnableHitCollider(false);
    m_DamHistory.ResetData();
    m_RigidBody->SetVelocity({}); // it may have died falling
    // It hangs where it was put until TriggerAnimAppearFinish gives it its gravity back.
    m_RigidBody->SetGravityScale(0);
    Show(m_SkeletonAnim, true);
    m_SkeletonAnim->ClearTracks();
    m_SkeletonAnim->SetToSetupPose();
    if (m_BloodBar) m_BloodBar->Hide();
    Show(m_HitBox, true);
    HideShadow();
    Show(m_AnimBoomDie, false);
    UpdateRenderOrder();
    // The time limit of an earlier life must not kill this one.
    CancelCalls(&ZombieController::ForceDie);
}

void ZombieController::ClearCallback() {
    m_OnDie.Clear();
    m_OnHitted.Clear();
}

// ---- appearing

void ZombieController::DoAppear(const Spawning& spawning) {
    // Stored before the reset, because LoadConfig takes the health scale and the custom range from
    // it.
    m_Spawned = spawning;
    ResetData();
    m_Hero = spawning.m_Hero;
    m_TargetAttack = m_Hero ? m_Hero->m_ZombieTargetAttack : nullptr;
    CAN_ATTACK_OVER_SCREEN = spawning.CAN_ATTACK_OVER_SCREEN;
    // Two borders of 0 mean that no zone was given: an enemy at x = 50 may then move between 28
    // and 72.
    const bool isAnywhere = spawning.m_MinPosX == 0 && spawning.m_MaxPosX == 0;
    SetBorders(isAnywhere ? Position().x - kHalfZone : spawning.m_MinPosX,
               isAnywhere ? Position().x + kHalfZone : spawning.m_MaxPosX);
    SetDirectToward(spawning.m_Direct, /*force*/ true);

    Show(m_SkeletonHolder, false);
    // The state says Appear during the delay already; m_HasSetOut tells DoResume whether the rise
    // has really begun.
    m_CurrentState = ZombieState::Appear;
    CAN_MOVE = IS_ALIVE = m_HasSetOut = false;
    EnableHitCollider(false);
    m_RigidBody->SetGravityScale(0);
    CallLater(IsBoss() ? &ZombieController::AppearBoss : &ZombieController::Appear, spawning.m_Delay);
}

void ZombieController::AppearBoss() {
    // A boss that was spawned automatically is announced by DoActive instead.
    if (!m_Spawned.IS_AUTO_SPAWN) SendBossAppear();
    CallLater(&ZombieController::Appear, kBossAppearsAfter);
}

void ZombieController::Appear() {
    // Spawning may have been stopped during the delay. The enemy then stays hidden and never
    // becomes alive, unless it was spawned automatically.
    if (!InGameManager::getInstance()->CAN_SPAWN_ENEMY && !m_Spawned.IS_AUTO_SPAWN) return;
    m_CurrentState = ZombieState::Appear;
    m_HasSetOut = true;
    Show(m_SkeletonHolder, true);
    Play(0, GetAnimAppear(), /*isLoop*/ false);
    // Its first frame would show it standing.
    m_SkeletonHolder->SetLocalScale({m_SkeletonHolder->LocalScale().x, 0});
    Tween::On(m_SkeletonHolder.Get()).OwnedBy(this).Wait(kRisesAfter).Then([this] {
        m_SkeletonHolder->SetLocalScale({m_SkeletonHolder->LocalScale().x, 1});
    });
    // Pushes on a common enemy whose animation hasn't reported in time. TriggerAnimAppearFinish
    // cancels it.
    if (!IsBoss()) CallLater(&ZombieController::ForceAppearFinish, kAppearsAtMost);
}

// Falls back to the plain animation if the numbered one is missing. The chosen name is kept,
// because OnAnimComplete recognises the end of the appearance by it.
Text ZombieController::GetAnimAppear() {
    m_AnimAppearName = "appear_" + std::to_string(Random::Range(1, 3));
    if (IsBoss() && m_SkeletonAnim->HasAnimation("appear_boss"))
        m_AnimAppearName = "appear_boss";
    else if (!IsExistAnim(m_AnimAppearName))
        m_AnimAppearName = "appear";
    return m_AnimAppearName;
}

void ZombieController::OnAnimEvent(const TrackEntry&, const Text& event) {
    // The event comes during the animation, so a common enemy is alive before it has fully risen.
    // A boss waits for the animation's end.
    if (event == ZombieAnimEvent::AppearFinish && !IsBoss()) TriggerAnimAppearFinish();
}

void ZombieController::OnAnimComplete(const TrackEntry& entry) {
    constexpr float kSettles = 0.05f; // seconds
    if (entry.animation == m_AnimAppearName) {
        // Makes up for an event that never came: IS_ALIVE is still false then.
        if (!IS_ALIVE || m_Spawned.IS_AUTO_SPAWN) TriggerAnimAppearFinish();
        OnAppearFinish();
    } else if (entry.animation == GetAnimAttack()) {
        CallLater(&ZombieController::OnAttackFinish, kSettles);
    }
}

void ZombieController::ForceAppearFinish() {
    // With the state cleared, a later DoResume no longer takes the enemy for one that is rising.
    m_CurrentState = ZombieState::None;
    TriggerAnimAppearFinish();
    // Comes well before the two-second call to OnAppearFinish that the line above has planned, and
    // that one then finds IS_APPEAR_FINISH set.
    CallLater(&ZombieController::ActionAppearFinish, kFightsAfter);
}

void ZombieController::TriggerAnimAppearFinish() {
    CancelCalls(&ZombieController::ForceAppearFinish);
    // The event, the animation's end and the timer can all lead here. After the first, an enemy
    // that wasn't spawned automatically is alive and must not be set up again.
    if (IsDead() || (IS_ALIVE && !m_Spawned.IS_AUTO_SPAWN)) return;
    // One spawned automatically goes without this flag here and in ActionAppearFinish, so DoActive
    // gets past its first check and exposes it.
    if (!m_Spawned.IS_AUTO_SPAWN) CAN_GET_DAM = true;
    CAN_MOVE = IS_ALIVE = CAN_FOCUS = true;
    EnableHitCollider(true);
    EnablePhysicsCollider();
    m_RigidBody->SetSimulated(true);
    m_RigidBody->SetGravityScale(m_GravityScale);
    ShowShadow();
    if (m_Hero) m_Hero->Aim().AddEnemyToList(this);
    // A fallback, in case the end of the animation isn't reported.
    CallLater(&ZombieController::OnAppearFinish, kAppearsAtMost);
}

void ZombieController::OnAppearFinish() {
    EnableHitCollider(true);
    // Whichever call arrives first removes those still planned, or the enemy would be thrown back
    // into idle in the middle of its fight.
    CancelCalls(&ZombieController::ActionAppearFinish);
    CancelCalls(&ZombieController::OnAppearFinish);
    if (IsDead() || IS_APPEAR_FINISH) return;
    m_CurrentState = ZombieState::None; // a pause during the tutorial changes nothing any more
    // If the tutorial starts, its callback makes this call later, and IS_APPEAR_FINISH stays false
    // until then.
    if (!IsBoss() || !MeetsItsTutorial()) ActionAppearFinish();
}

// The fight waits for the tutorial about this boss, the first time.
bool ZombieController::MeetsItsTutorial() {
    if (m_Hero && m_Hero->IsDead()) return false; // it would lie over the defeat; the next run has it
    // The boss may be gone by the time the tutorial ends, so the reference is tested before use.
    const auto goOn = [boss = Ref<ZombieController>(this)] {
        InGameManager::ResumeGame();
        if (boss) boss->CallLater(&ZombieController::ActionAppearFinish, kAfterTutorial);
    };
    // Set before the trigger, so that a tutorial which starts at once finds both callbacks.
    TutorialMgr::SetupCallback(InGameManager::PauseGame, goOn);
    return TutorialTrigger::TriggerMeetBoss(m_ZombieData->GetEnemyClass(),
                                            GameDataManager::getInstance()->GetCurMission());
}

void ZombieController::ActionAppearFinish() {
    // It could be hit since TriggerAnimAppearFinish and may have died before this call.
    if (IsDead()) return;
    if (!m_Spawned.IS_AUTO_SPAWN) CAN_GET_DAM = true;
    IS_APPEAR_FINISH = true;
    // Needs the flag set above: the figure moves from behind the ground, at -101, to 102.
    UpdateRenderOrder();
    EnableHitCollider(true);
    EnablePhysicsCollider();
    m_RigidBody->SetSimulated(true);
    m_SkeletonAnim->ClearTracks();
    m_SkeletonAnim->SetToSetupPose();
    DoIdle(/*isForce*/ true);
    if (IsBoss() && !m_Spawned.IS_AUTO_SPAWN) SendBossAppearFinish();
    // The time limit starts only now, so the delay and the rise don't use it up. Bosses have none.
    if (!IsBoss()) CallLater(&ZombieController::ForceDie, m_TimeAutoDie);
    // While spawning is off, an automatic arrival can't be focused. An enemy tied to its zone is
    // left waiting for a later DoActive.
    if (m_Spawned.IS_AUTO_SPAWN && !InGameManager::getInstance()->CAN_SPAWN_ENEMY)
        CAN_FOCUS = false;
    else if (!m_Spawned.ACTIVE_WITH_ZONE)
        DoActive();
}

void ZombieController::DoActive() {
    // An enemy with both flags is active already, which also keeps the boss's announcement below
    // from being sent for it.
    if (CAN_GET_DAM && CAN_FOCUS) return;
    Expose();
    if (!m_Spawned.IS_AUTO_SPAWN || !IsBoss()) return;
    SendBossAppear();
    CallLater(&ZombieController::SendBossAppearFinish, kBossBannerAfter);
}

void ZombieController::SendBossAppear() {
    if (m_Spawned.NEED_WARNING) Notifications::Post(NotificationKey::OnBossAppear, Ref<ZombieController>(this), this);
}
void ZombieController::SendBossAppearFinish() {
    if (m_Spawned.NEED_WARNING)
        Notifications::Post(NotificationKey::OnBossAppearFinish, Ref<ZombieController>(this), this);
}

// ---- pause and status effects

void ZombieController::DoPause() {
    // A second pause must not get through: it would store the body as not simulated, and DoResume
    // would leave it frozen.
    if (IS_PAUSE) return;
    CharacterBase::DoPause();
    m_PhysicsSimulateCache = m_RigidBody->IsSimulated();
    m_RigidBody->SetSimulated(false);
}

// Only whoever was on its way out of the ground is through at once; the others still wait for their turn.
void ZombieController::DoResume() {
    if (!IS_PAUSE) return;
    CharacterBase::DoResume();
    m_RigidBody->SetSimulated(m_PhysicsSimulateCache);
    if (m_CurrentState != ZombieState::Appear || !m_HasSetOut) return;
    TriggerAnimAppearFinish();
    OnAppearFinish();
}

Vec2 ZombieController::GetTextFXPosition() const {
    return m_TextDamSpawner ? m_TextDamSpawner->Position() : CharacterBase::GetTextFXPosition();
}

void ZombieController::DoSleepStart(float timeSleep) {
    if (IsBoss() || m_ZombieData->IS_ELITE) return;
    CharacterBase::DoSleepStart(timeSleep);
    // Breaks off whatever it was doing, but a dead enemy must keep its state.
    m_CurrentState = IsDead() ? ZombieState::Die : ZombieState::None;
    DoIdle(/*isForce*/ true);
}
void ZombieController::DoSleepEnd() {
    // ResetData calls this for enemies that are awake too, and those must not be sent into idle.
    if (!IS_SLEEPING) return;
    CharacterBase::DoSleepEnd();
    DoIdle(/*isForce*/ true);
}
void ZombieController::DoBlindStart(float timeBlind) {
    // Bosses and elites can't be blinded, just as they can't be put to sleep.
    if (IsBoss() || m_ZombieData->IS_ELITE) return;
    CharacterBase::DoBlindStart(timeBlind);
    m_CurrentState = IsDead() ? ZombieState::Die : ZombieState::None;
    DoIdle(/*isForce*/ true);
}

// ---- ground and colliders

bool ZombieController::IsOnGround() const { return m_OnPlatformDetect && m_OnPlatformDetect->IsOnPlatform(); }

void ZombieController::OnTakeOff() {
    HideShadow();
    // OnLanding measures the time in the air from here.
    m_TimeTakeOff = Time::Now();
}

void ZombieController::OnLanding() {
    // Contact while the collider is off or gravity is 0, as during the rise, is no landing.
    if ((m_PhysicsCollider && !m_PhysicsCollider->IsEnabled()) || m_RigidBody->m_GravityScale == 0) return;
    CallLater(&ZombieController::ShowShadow, kShadowAfter);
    // A body that reaches the ground ends its fall here and must not go on to idle.
    if (IsDead()) return OnDieFallEnd();
    EnablePhysicsCollider();
    // A short loss of contact doesn't interrupt the enemy: after a take-off at 10.0 s, a landing
    // at 10.1 changes nothing, while one at 10.2 sends it into idle. A time of 0 means that no
    // take-off is waiting for its landing.
    if (m_TimeTakeOff == 0 || Time::Now() - m_TimeTakeOff < kSureInAir) return;
    m_CurrentState = ZombieState::None;
    DoIdle(/*isForce*/ true);
    m_TimeTakeOff = 0;
}

void ZombieController::ShowShadow() {
    // A delayed call may arrive after gravity was taken away, and must not show a shadow then.
    if (m_RigidBody->m_GravityScale == 0) return;
    CancelCalls(&ZombieController::ShowShadow);
    Show(m_Shadow, true);
}
void ZombieController::HideShadow() {
    // Otherwise a shadow planned by the last landing would come up under an enemy in the air.
    CancelCalls(&ZombieController::ShowShadow);
    Show(m_Shadow, false);
}

void ZombieController::EnableHitCollider(bool on) {
    if (m_Collider) m_Collider->SetEnabled(on);
}
void ZombieController::DisablePhysicsCollider() {
    CancelCalls(&ZombieController::DisablePhysicsCollider);
    if (m_PhysicsCollider) m_PhysicsCollider->SetEnabled(false);
}
void ZombieController::EnablePhysicsCollider() {
    CancelCalls(&ZombieController::EnablePhysicsCollider);
    if (m_PhysicsCollider) m_PhysicsCollider->SetEnabled(true);
}

// ---- animations

bool ZombieController::IsExistAnim(const Text& animName) const {
    if (m_SkeletonAnim->HasAnimation(animName)) return true;
    SimpleLog::LogWarning("Anim not found: " + animName + " - " + m_ZombieData->m_Name);
    return false;
}

// Clears just this track, so the others play on, and starts without a blend.
void ZombieController::Play(int track, const Text& animName, bool isLoop) {
    m_SkeletonAnim->ClearTrack(track);
    m_SkeletonAnim->SetAnimation(track, animName, isLoop).mixSeconds = 0;
}
// Stops every track and restores the setup pose, so that nothing an earlier animation moved stays
// out of place.
void ZombieController::PlayAlone(const Text& animName, bool isLoop) {
    m_SkeletonAnim->SetToSetupPose();
    m_SkeletonAnim->ClearTracks();
    m_SkeletonAnim->SetAnimation(0, animName, isLoop).mixSeconds = 0;
}
