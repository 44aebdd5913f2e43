/*
 * Runs a boss's fight as a chain of skills and rests. BeginFight measures the arena and starts the
 * chain; NextSkill picks a skill, DoSkill starts its routine, and Rest ends it and schedules the
 * next NextSkill. Step, NoteEvent and NoteEnd feed physics steps and animation signals into the
 * running skill. What a skill switches on is recorded in m_Undo, and EndSkill is the one place
 * that takes it back, whether the skill rests, gives way to another, or the boss dies or is reset.
 */
#include "bosses/kit/BossKit.h"

#include "enemies/body/ZombieDamBox.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "engine/core/Routines.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Body.h"
#include "framework/objects/Show.h"
#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"

namespace {
constexpr float kSecondPhase = 0.5f;                                              // of its health
constexpr float kRestsAfterMishap = 1, kLooksForResume = 0.05f;                   // seconds
constexpr float kLongestForEvent = 10, kShakesEvery = 0.25f, kFootprintLasts = 3; // seconds
constexpr int kShakesAtEntrance = 10;
}

// ---- its life

void BossKit::ResetFight() {
    // Comes first, for the undo steps of a skill cut short may still change what the lines below
    // reset.
    EndSkill();
    m_OldSkill = m_NextSkill = {};
    m_Arena.m_IsLockCam = BossArena::IsCameraLocked();
    Show(m_ParticleDieFX, false);
    for (const Ref<Skeleton>& boom : m_ListBoomDie) Show(boom, false);
    SetPhase(1);
}

void BossKit::BeginFight() {
    m_Arena.FindEdges(m_Boss, m_ArenaMargin);
    m_LastAim = m_Arena.m_FirstPos;
    StartFight();
}

void BossKit::Step() {
    // A skill that has thrown, or left before its last line, must not end the fight.
    if (m_IsInSkill && !m_Boss.IsRunning(m_Routine)) Rest(kRestsAfterMishap);
    if (m_Boss.m_TargetAttack && !m_Boss.m_TargetAttack->IsLive()) m_Boss.DoFindTargetAttack(); // a clone came or went
    if (IsDashing()) {
        // Set again at each step, so the dash keeps its speed until StopDash, whatever else has
        // changed the velocity meanwhile.
        m_Boss.m_RigidBody->SetVelocity({m_DashSpeed * static_cast<float>(m_Dash.m_Direct), 0});
        m_Arena.KeepInside(m_Boss);
    }
    if (const auto step = m_EachStep) step(); // a copy, for it may end the skill
}

void BossKit::SetPhase(int phase) {
    m_CurPhase = phase;
    OnPhase(phase);
}

void BossKit::NoteHit() {
    // In phase 1, a hit that leaves half of the health or less opens phase 2. Later hits call
    // OnPhase(2) again only with m_RenewsSecondPhase.
    if (m_Boss.GetHPRatio() <= kSecondPhase && (m_CurPhase == 1 || m_RenewsSecondPhase)) SetPhase(2);
}

void BossKit::EndWithDeath() {
    EndSkill();
    StopLoops();
    for (ZombieDamBox* box : m_Boss.GetObject()->GetComponentsInChildren<ZombieDamBox>()) box->DisableDamBox();
}

// ---- the order of skills

void BossKit::NextSkill() {
    if (m_Boss.IsDead()) return;
    // m_NextSkill is handed back to Rest, which would otherwise overwrite it with None and lose
    // the skill that was planned.
    if (m_Boss.IS_PAUSE) return Rest(kLooksForResume, m_NextSkill); // after a fall time runs while all stand still
    if (m_NextSkill != BossSkill()) return DoSkill(m_NextSkill);
    // With m_WaitsForTarget at 0 the boss chooses a skill even if there is nobody to attack. Above
    // 0 it rests that long and comes back here.
    if (m_WaitsForTarget <= 0 || HasTarget()) return DoSkill(ChooseSkill());
    m_Boss.IS_DETECT_ENEMY = false;
    Rest(m_WaitsForTarget);
}

void BossKit::DoSkill(BossSkill skill) {
    if (m_Boss.IsDead()) return;
    // Must come before the new state is set, since it clears m_CurSkill and m_IsInSkill. Clearing
    // m_NextSkill then makes a planned skill count only once.
    EndSkill();
    m_NextSkill = {};
    m_CurSkill = m_OldSkill = skill;
    m_IsInSkill = true;
    // Tells this start from one nested in it. If skill number 4 of the fight calls DoSkill before
    // its first wait, the counter is 5 on return; the outer call then stops its own routine and
    // leaves m_Routine to the inner one.
    const int started = ++m_SkillsStarted;
    const RoutineId routine = m_Boss.StartRoutine(m_Skills.at(skill.number)());
    // It may have rested or handed over before its first wait.
    if (m_IsInSkill && started == m_SkillsStarted)
        m_Routine = routine;
    else
        m_Boss.StopRoutine(routine);
}

BossSkill BossKit::DrawSkill() const {
    BossSkill skill;
    do {
        // Skills must be numbered from 1 without gaps, and there must be at least one. With 4
        // skills a roll of 7 gives 7 % 4 + 1 = 4. The loop rolls again on a repeat, unless there
        // is only one skill to draw.
        skill.number = Random::Range(1, 100) % SkillCount() + 1;
    } while (skill == m_OldSkill && SkillCount() > 1);
    return skill;
}

void BossKit::Rest(float seconds, BossSkill next) {
    if (m_Boss.IsDead()) return;
    // Read before EndSkill clears it. A rest that follows a rest, as while paused or without a
    // target, thus doesn't start the idle animation over.
    const bool wasInSkill = m_IsInSkill;
    EndSkill();
    if (wasInSkill) Idle();
    m_NextSkill = next;
    // After EndSkill, which cancels any call that is still pending.
    NextSkillIn(seconds);
}

void BossKit::EndSkill() {
    CancelNextSkill();
    m_Boss.StopRoutine(m_Routine);
    m_CurSkill = {};
    m_IsInSkill = m_FightsAsItsKind = false;
    m_EachStep = nullptr;
    m_SkillHandlers.clear();
    if (IsDashing()) StopDash();
    // The list is moved out first, so an undo step that adds to m_Undo or ends the skill again
    // can't disturb this loop. Going backwards restores the first state: for a part shown and
    // later hidden, the hiding is undone first, then the showing, and it ends up hidden.
    const auto undos = std::exchange(m_Undo, {});
    for (auto undo = undos.rbegin(); undo != undos.rend(); ++undo) World::Guard(m_Boss, "end of a skill", *undo);
}

// ---- animations

void BossKit::Idle() {
    if (m_Boss.IsDead()) return;
    m_Boss.m_CurrentState = ZombieState::None; // for its kind it may have been idle all the time
    ShowIdle(/*isForce*/ true);
}

void BossKit::Animate(const Text& animation, bool isLoop) {
    if (m_Boss.IsDead()) return;
    Skeleton& figure = *m_Boss.m_SkeletonAnim;
    // Track 0 carries the whole figure, so everything starts afresh. On a higher track only that
    // track is cleared, and the animations on the others play on.
    if (m_SkillTrack == 0) {
        figure.SetToSetupPose();
        figure.ClearTracks();
    } else {
        figure.ClearTrack(m_SkillTrack);
    }
    figure.SetAnimation(m_SkillTrack, animation, isLoop).mixSeconds = 0;
}

// The wait keeps the address of the counter, not a copy. That holds because the counters live in a
// std::map, whose entries stay where they are when others are added; they must not be erased while
// a routine waits.
AnimationWait BossKit::WaitFor(const int& count) const {
    AnimationWait wait;
    wait.m_Figure = m_Boss.m_SkeletonAnim;
    wait.m_Track = m_SkillTrack;
    wait.m_Count = &count;
    wait.m_CountBefore = count;
    return wait;
}

AnimationWait BossKit::PlayToEnd(const Text& animation) {
    Animate(animation);
    // Keeps the count if there is one already. The wait points at the map's own key, since the
    // argument may be gone before the wait is over.
    const auto& [name, ends] = *m_Ends.try_emplace(animation).first;
    AnimationWait wait = WaitFor(ends);
    wait.m_Animation = &name;
    return wait;
}

AnimationWait BossKit::EndOfAnimation() {
    return WaitFor(m_Ends[m_Boss.m_SkeletonAnim->CurrentAnimation(m_SkillTrack)]);
}

// A looping animation that lacks the event would never end.
AnimationWait BossKit::NextEvent(const Text& event) { return WaitFor(m_Events[event]).AtMost(kLongestForEvent); }

AnimationWait AnimationWait::AtMost(float seconds) const {
    AnimationWait wait = *this;
    wait.m_Until = Time::Now() + seconds;
    return wait;
}

// Done when the counter has moved, the time is up or the track is empty. Failing these, a wait for
// a named animation ends once another one plays on the track, and a wait for any animation ends
// once a non-looping one has reached its length.
bool AnimationWait::operator()() const {
    if (*m_Count != m_CountBefore || Time::Now() >= m_Until) return true;
    const TrackEntry* playing = m_Figure->Current(m_Track);
    if (!playing) return true;
    return m_Animation ? playing->animation != *m_Animation : !playing->isLooping && playing->time >= playing->length;
}

void BossKit::NoteEnd(const Text& animation) {
    // Entries are made by the waits, so an animation that no routine has ever waited for is
    // neither counted nor wakes anything.
    const auto ends = m_Ends.find(animation);
    if (ends == m_Ends.end()) return;
    ends->second++;
    WakeRoutines();
}

void BossKit::NoteEvent(const Text& event) {
    const int started = m_SkillsStarted;
    // Both loops run over copies, because a step may add handlers or end the skill, which clears
    // them. The check of m_SkillsStarted keeps the remaining steps of an ended skill from running
    // within its successor.
    for (const auto& [name, step] : Handlers(m_LifeHandlers))
        if (name == event && !m_Boss.IsDead()) step();
    for (const auto& [name, step] : Handlers(m_SkillHandlers))
        if (name == event && m_IsInSkill && started == m_SkillsStarted) step();
    const auto seen = m_Events.find(event);
    if (seen == m_Events.end()) return;
    seen->second++;
    WakeRoutines();
}

// At once, while the figure is in the pose that was waited for.
void BossKit::WakeRoutines() const { World::Get().Module<Routines>().Wake(m_Boss); }

// ---- what lasts as long as a skill

void BossKit::Whenever(const Text& event, std::function<void()> step) {
    m_LifeHandlers.emplace_back(event, std::move(step));
}
void BossKit::When(const Text& event, std::function<void()> step) {
    m_SkillHandlers.emplace_back(event, std::move(step));
}
void BossKit::EachStep(std::function<void()> step) { m_EachStep = std::move(step); }
void BossKit::AtSkillEnd(std::function<void()> undo) { m_Undo.push_back(std::move(undo)); }

void BossKit::FightAsItsKind(bool on) {
    m_FightsAsItsKind = on;
    if (on) m_Boss.CAN_MOVE = true;
}

RoutineId BossKit::Meanwhile(Routine routine) {
    const RoutineId id = m_Boss.StartRoutine(std::move(routine));
    AtSkillEnd([this, id] { m_Boss.StopRoutine(id); });
    return id;
}

Tween BossKit::TweenForSkill(Object* target) {
    const Tween tween = Tween::On(target);
    AtSkillEnd([handle = tween.Handle()] { Tween::Kill(handle); });
    return tween;
}

void BossKit::LoopForSkill(const ClipRef& clip) {
    SoundManager::getInstance()->PlaySound(clip, /*isLoop*/ true);
    AtSkillEnd([clip] { SoundManager::getInstance()->StopSoundLoop(clip); });
}

// ---- damage and aim

void BossKit::ReadSkillDamages(std::initializer_list<std::pair<const char*, float&>> skills) const {
    const ZombieModel& model = *m_Boss.m_ZombieData;
    const auto find = [&](const char* key) {
        return model.m_EnemyData ? model.m_EnemyData->skills.Find(key) : nullptr;
    };
    // All or nothing: with a damage of 20 and factors 1.5 and 2 the skills do 30 and 40, but if
    // either is missing both do 20.
    const bool hasAll = std::ranges::all_of(skills, [&](const auto& skill) { return find(skill.first) != nullptr; });
    for (const auto& [key, damage] : skills) damage = model.m_Dmg * (hasAll ? find(key)->dmg : 1);
}

void BossKit::SetDamage(float damage) const { m_Boss.m_ZombieDataCurrent->m_Dmg = damage; }

void BossKit::TakeStance(float damage, float range) const {
    m_Boss.timeAttack = 0;
    SetDamage(damage);
    m_Boss.m_ZombieData->m_Range = m_Boss.m_ZombieDataCurrent->m_Range = range;
}

bool BossKit::HasTarget() const { return m_Boss.m_TargetAttack && m_Boss.m_TargetAttack->CAN_ATTACK; }

// With neither target nor hero it answers the last point found, which BeginFight sets to the
// arena's m_FirstPos.
Vec2 BossKit::AimPoint() {
    if (m_Boss.m_TargetAttack)
        m_LastAim = m_Boss.m_TargetAttack->Position();
    else if (m_Boss.m_Hero)
        m_LastAim = m_Boss.m_Hero->Position();
    return m_LastAim;
}

// ---- dashes

void BossKit::ChooseDash() {
    m_Dash = m_Arena.ChooseDash(m_Boss, m_Dash.m_Direct);
    m_Boss.SetDirectToward(m_Dash.m_Direct, /*force*/ false);
}

Wait BossKit::StartDash(float speed) {
    // 12 units at a speed of 6 give a wait of 2 seconds. The wait itself doesn't stop the boss:
    // Step drives it on until StopDash, or EndSkill, which calls it.
    const float way = std::abs(m_Dash.m_EndPos.x - m_Boss.Position().x);
    m_DashSpeed = speed;
    m_Boss.m_RigidBody->SetVelocity({speed * static_cast<float>(m_Dash.m_Direct), 0});
    return Seconds(speed > 0 ? way / speed : 0);
}

void BossKit::StopDash() {
    m_Arena.KeepInside(m_Boss); // its last step may have been too long
    m_Boss.m_RigidBody->SetVelocity({});
    m_DashSpeed = 0;
}

// ---- effects

void BossKit::ShakeCamera(Shake shake, int count, float delay) const {
    const auto once = shake == Shake::Strong ? InGameManager::ShakeCamBig : InGameManager::ShakeCamSmall;
    if (count == 1 && delay <= 0) return once();
    Tween::On(&m_Boss).Delay(delay).Then(once).Wait(kShakesEvery).Loops(count);
}

void BossKit::ShakeAtEntrance() const { ShakeCamera(Shake::Soft, kShakesAtEntrance); }

Object* BossKit::Footstep(const Ref<Skeleton>& dust) const {
    ShakeCamera(Shake::Strong);
    SoundConfig::PlaySoundBossFootStep();
    // The shake and the sound come even without dust; callers must then expect null.
    if (!dust) return nullptr;
    Skeleton* copy = Pool::Spawn(dust, dust->Position());
    copy->ClearTracks();
    copy->PlayOnce(dust->m_InitialAnimation);
    Pool::Return(copy->GetObject(), kFootprintLasts);
    return copy->GetObject();
}

void BossKit::PlayOwnSound(const Text& name) {
    if (const ClipRef clip = Clip::Load("Audio/Character/boss/" + name))
        SoundManager::getInstance()->PlaySound(clip);
    else
        Log::Error("there is no sound " + name);
}

void BossKit::LoopUntilDeath(const ClipRef& clip) {
    SoundManager::getInstance()->PlaySound(clip, /*isLoop*/ true);
    m_Loops.push_back(clip);
}
void BossKit::StopLoops() {
    for (const ClipRef& clip : std::exchange(m_Loops, {})) SoundManager::getInstance()->StopSoundLoop(clip);
}

void BossKit::ShowParticleDieFX() const {
    SoundConfig::PlaySoundRocketBoom();
    Show(m_ParticleDieFX, true);
    if (m_ParticleDieFX) m_ParticleDieFX->Play();
}
void BossKit::ShowParticleDieFXIn(float seconds) const {
    Tween::On(&m_Boss).Wait(seconds).Then([this] { ShowParticleDieFX(); });
}

void BossKit::SpawnBoomDie(std::size_t index) const {
    if (index >= m_ListBoomDie.size() || !m_ListBoomDie[index]) return;
    Skeleton& boom = *m_ListBoomDie[index];
    boom.SetActive(true);
    boom.ClearTracks();
    boom.PlayOnce(boom.m_InitialAnimation);
}
