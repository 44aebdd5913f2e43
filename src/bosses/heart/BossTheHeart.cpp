/*
 * Starts and stops the machinery of a chamber in step with the life of its boss. OnStart gathers
 * the traps and grounds, holds back the zone's first wave and shows the heart at once.
 * StartAttack, which takes effect a single time, releases the wave and sets the grounds moving.
 * Hits lead through the wound states, the last of which starts the racing wheel, and OnDeath shuts
 * down what the lists hold.
 */
#include "bosses/heart/BossTheHeart.h"

#include "enemies/waves/EnemyZoneController.h"
#include "engine/tween/AutoRotate.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/Show.h"
#include "ingame/pieces/MovableGround.h"
#include "ingame/traps/BeamTrap.h"

REFLECT_COMPONENT(BossTheHeart, BossController,
                  FIELDS(m_AnimRotatioMachine, m_SmokeParticle1, m_SmokeParticle2, m_FakeHeartParent, m_RotationMachine,
                         m_ParticleDieFX),
                  METHODS())

namespace {
constexpr int kOrder = 99, kWoundTrack = 3;
constexpr float kHurt = 0.7f, kFailing = 0.4f;         // of its health
constexpr float kGroundStands = 10, kGroundIsGone = 2; // seconds
constexpr float kCalm = 12, kWindsUp = 2, kRaces = 5;  // seconds
constexpr float kRacingWheel = 4, kHotPistons = 1.5f, kCoolPistons = 0.5f;
constexpr float kForGood = 100000, kBurstsAfter = 1; // seconds
}

void BossTheHeart::OnCreate() {
    m_ZombieData->m_BossClass = BossClass::TheHeart;
    BossController::OnCreate();
    // Decoys that are switched off at this moment are gathered too.
    for (Skeleton* decoy : m_FakeHeartParent->GetComponentsInChildren<Skeleton>(/*withInactive*/ true))
        m_ListFakeHeart.emplace_back(decoy);
    m_AutoRotate = m_RotationMachine->GetComponent<AutoRotate>();
    // Kept before anything changes the rate, since IFastSpin multiplies it and later returns to
    // it.
    m_Rotation = m_AutoRotate->m_Rate;
    m_SoundBeat =
        GameUtils::LoadAudio("effect_boss_heart_heartbeat", "Audio/Character/enemy/effect_boss_heart_heartbeat");
}

// A map makes its traps after its enemies, so they aren't there before now. The reset arms them.
void BossTheHeart::OnStart() {
    for (BeamTrap* trap : Object::FindAllOfType<BeamTrap>()) m_ListTraps.emplace_back(trap);
    for (MovableGround* ground : Object::FindAllOfType<MovableGround>()) m_ListMovableGround.emplace_back(ground);
    // Has to come after the lists are filled: LoadConfig hands the damage to the traps in
    // m_ListTraps and would pass over an empty list.
    BossController::OnStart();
    m_Zone = Spawned().m_CurZone;
    // StartAttack lifts this again, so no wave comes while the heart is still waiting.
    if (m_Zone) m_Zone->CAN_START_FIRST_WAVE = false;
    Appear();
    StartRoutine(IPlayFakeHearts("idle", /*isLoop*/ true));
    RunMachine(/*isHot*/ false);
    m_AnimRotatioMachine->SetAnimation(0, "idle", true);
    LoopUntilDeath(m_SoundBeat);
}

void BossTheHeart::LoadConfig() {
    BossController::LoadConfig();
    for (const Ref<BeamTrap>& trap : m_ListTraps)
        if (trap) trap->m_Dam = m_ZombieData->m_Dmg;
}

void BossTheHeart::UpdateRenderOrder() { m_SkeletonAnim->m_SortingOrder = kOrder; }

// There is no entrance to play, so the appearance is shown and finished within one call.
void BossTheHeart::Appear() {
    Show(m_SkeletonHolder, true);
    TriggerAnimAppearFinish();
    OnAppearFinish();
}

// It leaves the other tracks alone: one of them shows its wounds.
void BossTheHeart::ShowIdle(bool) {
    // A heart that is idle already keeps its animation running instead of starting it over.
    if (IsDead() || m_CurrentState == ZombieState::Idle) return;
    m_CurrentState = ZombieState::Idle;
    m_SkeletonAnim->SetAnimation(0, "idle", true);
}

void BossTheHeart::StartAttack() {
    // The flag is read and set in one step, so a second call does nothing. A dead heart returns
    // before the flag is touched.
    if (IsDead() || std::exchange(START_ATTACK, true)) return;
    Expose();
    m_RigidBody->SetSimulated(true);
    if (m_Zone) {
        // Must be allowed before the wave is started on the next line.
        m_Zone->CAN_START_FIRST_WAVE = true;
        m_Zone->StartFirstWave();
    }
    for (const Ref<MovableGround>& ground : m_ListMovableGround)
        if (ground) ground->StartMove(kGroundStands, kGroundIsGone, MovableGround::MoveType::AutoMove);
}

// ---- its wounds

bool BossTheHeart::DoHitted(const DamModel& dam, Vec2 collidePoint, bool isCorrected) {
    const bool counts = BossController::DoHitted(dam, collidePoint, isCorrected);
    // Read after the base has dealt with the hit, so the ratio is the new one. The limits belong
    // to the milder state: exactly 0.7 is still 1, 0.65 is 2, exactly 0.4 is still 2, and 0.39 is
    // 3.
    if (!IsDead()) SetBloodState(GetHPRatio() >= kHurt ? 1 : GetHPRatio() >= kFailing ? 2 : 3);
    return counts;
}

void BossTheHeart::SetBloodState(int state) {
    // Without the test for an unchanged state, each further hit below 40 % would start another
    // IFastSpin beside the first. One heavy hit may lead straight from 1 to 3.
    if (std::exchange(m_BloodState, state) == state || state == 1) return;
    m_SkeletonAnim->SetAnimation(kWoundTrack, state == 2 ? "idle2" : "idle3", true);
    if (state == 3) StartRoutine(IFastSpin());
}

Routine BossTheHeart::IFastSpin() {
    while (true) {
        // A round lasts 12 + 2 + 5 + 2 = 21 seconds. Smoke and fast pistons come 2 seconds before
        // the wheel races and stay 2 seconds after it, so the player is warned.
        co_await Seconds(kCalm);
        RunMachine(/*isHot*/ true);
        co_await Seconds(kWindsUp);
        m_AutoRotate->m_Rate = kRacingWheel * m_Rotation;
        co_await Seconds(kRaces);
        m_AutoRotate->m_Rate = m_Rotation;
        co_await Seconds(kWindsUp);
        RunMachine(/*isHot*/ false);
    }
}

void BossTheHeart::RunMachine(bool isHot) {
    m_SmokeParticle1->SetEmitting(isHot);
    m_SmokeParticle2->SetEmitting(isHot);
    m_AnimRotatioMachine->m_TimeScale = isHot ? kHotPistons : kCoolPistons;
}

Routine BossTheHeart::IPlayFakeHearts(Text animation, bool isLoop) {
    for (const Ref<Skeleton>& decoy : m_ListFakeHeart) {
        // The wait lies between the decoys, so they fall out of step with each other. Ten of them
        // take 2 to 5 seconds in all.
        co_await Seconds(Random::Range(0.2f, 0.5f));
        decoy->SetAnimation(0, animation, isLoop);
    }
}

void BossTheHeart::OnDeath() {
    StartRoutine(IPlayFakeHearts("die", /*isLoop*/ false));
    RunMachine(/*isHot*/ false);
    m_AutoRotate->m_Rate = 0;
    // The idle loop is cleared first, so that nothing of it plays on beside the death.
    m_AnimRotatioMachine->ClearTracks();
    m_AnimRotatioMachine->PlayOnce("die");
    for (const Ref<BeamTrap>& trap : m_ListTraps) {
        // A trap may be gone by now, so each reference is tested before use.
        if (!trap) continue;
        trap->CancelCalls(); // a switch-on or a warm-up would light it once more
        trap->StopAllRoutines();
        // Set before DoOff, so that an off time counted from there is the long one, more than a
        // day.
        trap->m_TimeOff = kForGood;
        trap->DoOff();
    }
    for (const Ref<MovableGround>& ground : m_ListMovableGround)
        if (ground) ground->StopMove();
    ShakeCamera(Shake::Strong);
    ShowParticleDieFXIn(kBurstsAfter);
}
