#include "heroes/skills/RunningSkill.h"

#include "engine/figures/Skeleton.h"
#include "engine/physics/Body.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/WeaponDamBox.h"

namespace {
constexpr float kSlack = 1e-4f; // seconds lost to rounding
}

RunningSkill::RunningSkill(HeroController& hero, HeroSkill::NameCode code, SkillSet::Step prepare, SkillSet::Step start)
    : m_Hero(hero), m_Code(code), m_Prepare(std::move(prepare)), m_Start(std::move(start)) {}

// ---- its course

void RunningSkill::Begin() {
    End();
    m_Run = {.isReady = !m_Prepare};
    m_Stage = Stage::Preparing;
    if (m_Prepare) m_Prepare(*this);
}

void RunningSkill::Ask() {
    m_Run.isAsked = true;
    StartIfDue();
}

void RunningSkill::ReadyAfter(float seconds) {
    After(seconds, [this] {
        m_Run.isReady = true;
        StartIfDue();
    });
}

void RunningSkill::StartIfDue() {
    if (m_Stage != Stage::Preparing || !m_Run.isAsked || !m_Run.isReady) return;
    m_Stage = m_IsPassive ? Stage::Lingering : Stage::Casting;
    m_Start(*this);
}

void RunningSkill::Linger() {
    if (!IsCasting()) return;
    m_Stage = Stage::Lingering;
    EndCast();
}

void RunningSkill::EndCast() {
    const Hold held = m_Holds;
    if (std::exchange(m_Run.dash, {})) m_Hero.Legs().SetVelocity({});
    GiveBack(held);
    m_Hero.FreeSkillButtons(m_Code);
    m_Hero.RecoverFrom(held);
}

void RunningSkill::End() {
    if (!IsRunning()) return;
    const bool wasCasting = IsCasting();
    m_Stage = Stage::Off;
    m_Ends++;
    const OneRun run = std::exchange(m_Run, {.dash = m_Run.dash});
    for (const RoutineId routine : run.routines) m_Hero.StopRoutine(routine);
    for (const int track : run.tracks)
        if (!m_Hero.m_Skills.KeepsTrack(track)) m_Hero.m_SkeletonAnim->ClearTrack(track);
    m_Hero.m_Skills.Restore(*this);
    wasCasting ? EndCast() : GiveBack(m_Holds);
    for (const Action& action : run.onEnd) World::Guard(m_Hero, "end of a skill", action);
}

void RunningSkill::EndAfter(float seconds) {
    After(seconds, [this] { End(); });
}
void RunningSkill::EndWith(const Text& animation) {
    OnComplete(animation, [this] { End(); });
}
void RunningSkill::OnEnd(Action action) { m_Run.onEnd.push_back(std::move(action)); }

// ---- what it waits for

void RunningSkill::After(float seconds, Action action) {
    m_Run.timers.push_back({.left = seconds, .action = std::move(action)});
}
void RunningSkill::Every(float seconds, Action action) {
    m_Run.timers.push_back({.left = seconds, .period = seconds, .action = std::move(action)});
}
void RunningSkill::When(std::function<bool()> isSo, Action action) {
    m_Run.timers.push_back({.condition = std::move(isSo), .action = std::move(action)});
}
void RunningSkill::OnEvent(const Text& event, Action action) { m_Run.onEvent.emplace_back(event, std::move(action)); }
void RunningSkill::OnComplete(const Text& animation, Action action) {
    m_Run.onComplete.emplace_back(animation, std::move(action));
}

void RunningSkill::Run(Routine routine) {
    const int ends = m_Ends;
    const RoutineId started = m_Hero.StartRoutine(std::move(routine));
    if (ends == m_Ends)
        m_Run.routines.push_back(started);
    else
        m_Hero.StopRoutine(started);
}

void RunningSkill::Update() {
    RunTimers();
    if (IsCasting() && m_Run.dash) m_Hero.Legs().SetVelocity(*m_Run.dash);
    const bool pointsByHand = HasAny(m_Holds, Hold::Aim) && m_Hero.CanControl() && !m_Hero.Aim().AimsByItself();
    if (pointsByHand && !m_Hero.Gun().CanShoot()) m_Hero.Aim().UpdateAimManual();
}

// Timers that an action adds begin with the next step.
void RunningSkill::RunTimers() {
    const int ends = m_Ends;
    const std::size_t count = m_Run.timers.size();
    for (std::size_t i = 0; i < count && ends == m_Ends; i++) {
        Timer& timer = m_Run.timers[i];
        timer.left -= Time::Delta();
        if (timer.isDone || timer.left > kSlack || (timer.condition && !timer.condition())) continue;
        timer.isDone = !timer.period;
        timer.left += timer.period.value_or(0);
        const Action action = timer.action; // it may end the skill, and the timer with it
        World::Guard(m_Hero, "step of a skill", action);
    }
    std::erase_if(m_Run.timers, [](const Timer& timer) { return timer.isDone; });
}

void RunningSkill::Tell(const Listeners& listeners, const Text& name) {
    const int ends = m_Ends;
    for (const auto& [awaited, action] : Listeners(listeners))
        if (awaited == name && ends == m_Ends) action();
}

// ---- what it holds

void RunningSkill::Take(Hold holds) {
    if (!IsRunning()) throw std::logic_error("a skill that has ended can't take anything");
    m_Holds = m_Holds | holds;
    m_Hero.m_Skills.UpdateHeld();
    if (HasAny(holds, Hold::Gravity)) m_Hero.Legs().SetGravity(false);
    if (HasAny(holds, Hold::Shooting) && m_Hero.Gun().IsShooting())
        m_Hero.Gun().DoEndShoot(); // a held trigger fires again later
}

void RunningSkill::GiveBack(Hold holds) {
    const Hold before = std::exchange(m_Holds, Without(m_Holds, holds));
    m_Hero.m_Skills.UpdateHeld();
    const auto isFreed = [&](Hold hold) { return HasAny(before, hold) && !m_Hero.m_Skills.Holds(hold); };
    if (isFreed(Hold::Gravity)) m_Hero.Legs().SetGravity(true);
    if (isFreed(Hold::Turning)) m_Hero.Legs().Flip();
}

void RunningSkill::HoldInPlace() {
    Take(Hold::Control | Hold::Pose);
    m_Hero.Gun().DoEndShootImmediate();
    m_Hero.Legs().DoIdle(/*isForced*/ true);
}

void RunningSkill::Dash(Vec2 velocity) {
    m_Run.dash = velocity;
    m_Hero.Legs().SetVelocity(velocity);
}

void RunningSkill::FollowAim() {
    Take(m_Hero.Aim().AimsByItself() ? Hold::Aim : Hold::Aim | Hold::Shooting);
    if (m_Hero.Aim().AimsByItself()) m_Hero.Aim().DoStartAim();
}

void RunningSkill::Swing(float damage, bool isCrit) {
    WeaponDamBox& box = *m_Hero.m_HeroDamBox;
    Set(box.m_SwingDam, damage);
    Set(box.m_IsCrit, isCrit);
    box.Refresh();
}

void RunningSkill::Remember(const void* variable, Action restore) {
    if (!IsRunning()) throw std::logic_error("a skill that has ended can't change anything");
    m_Hero.m_Skills.Remember({this, variable, std::move(restore)});
}

// ---- what it shows

void RunningSkill::Play(int track, const Text& animation) {
    m_Run.tracks.insert(track);
    m_Hero.PlayAtOnce(track, animation);
}
void RunningSkill::Play(int track, const Text& first, const Text& loop) {
    Play(track, first);
    m_Hero.m_SkeletonAnim->AddAnimation(track, loop, true);
}
void RunningSkill::Loop(int track, const Text& animation) {
    m_Run.tracks.insert(track);
    m_Hero.m_SkeletonAnim->SetAnimation(track, animation, true).mixSeconds = 0;
}

void RunningSkill::Show(const Ref<Object>& part) {
    if (!part) return;
    Remember(part.Get(), [part] {
        if (part) part->SetActive(false);
    });
    part->SetActive(true);
}
void RunningSkill::Show(const Ref<Component>& part) {
    if (part) Show(Ref(part->GetObject()));
}

void RunningSkill::Emit(const Ref<Particles>& particles) {
    if (!particles) return;
    Remember(particles.Get(), [particles] {
        if (particles) particles->Stop();
    });
    particles->SetActive(true);
    particles->Play();
}

void RunningSkill::ShowAfterimages() { Set(m_Hero.m_SkeletonAnim->m_IsAfterimageOn, true); }
