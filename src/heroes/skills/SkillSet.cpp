/*
 * Keeps a hero's skills and carries button presses, figure events and fixed steps to them. A touch
 * may prepare a skill, which then waits until StartSkill asks for it; a skill without a prepare
 * step begins and is asked in one go. The ends all pass through EndWhere or End, each with its own
 * choice of skills. Two things are shared between skills: what they hold together, and the list of
 * changed numbers, which lets overlapping skills end in either order.
 */
#include "heroes/skills/SkillSet.h"

#include "engine/figures/Skeleton.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/skills/RunningSkill.h"

// Constructor and destructor stand here because destroying the unique_ptrs needs the full
// RunningSkill, which the header only declares.
SkillSet::SkillSet(HeroController& hero) : m_Hero(hero) {}
SkillSet::~SkillSet() = default;

RunningSkill& SkillSet::Register(Code code, Step prepare, Step start) {
    // Each skill has its own place on the heap, so references to it stay valid when a later
    // registration makes the vector grow.
    return *m_All.emplace_back(std::make_unique<RunningSkill>(m_Hero, code, std::move(prepare), std::move(start)));
}
void SkillSet::RegisterPassive(Code code, Step start) { Register(code, {}, std::move(start)).m_IsPassive = true; }

RunningSkill* SkillSet::Find(Code code) const {
    const auto found = std::ranges::find_if(m_All, [&](const auto& skill) { return skill->m_Code == code; });
    return found == m_All.end() ? nullptr : found->get();
}

RunningSkill* SkillSet::Running(Code code) const {
    RunningSkill* skill = Find(code);
    return skill && skill->IsRunning() ? skill : nullptr;
}

bool SkillSet::IsAnyRunning() const {
    return std::ranges::any_of(m_All, [](const auto& skill) { return skill->IsRunning() && !skill->m_IsPassive; });
}
void SkillSet::UpdateHeld() {
    // Built anew from all skills, since two may hold the same thing: taking out the bits of one
    // that ends would also release the other's. m_Held is as fresh as the last call, so a change
    // to m_Holds must be followed by one.
    m_Held = Hold::Nothing;
    for (const auto& skill : m_All) m_Held = m_Held | skill->m_Holds;
    m_Hero.Gun().UpdateCanShoot();
}
bool SkillSet::KeepsTrack(int track) const {
    return std::ranges::any_of(m_All, [&](const auto& skill) { return skill->m_Run.tracks.contains(track); });
}

// ---- beginnings. Skills are walked by index: whatever they call may begin a new one.

void SkillSet::Connect() {
    m_Hero.m_OnPrepareSkill.Add(&m_Hero, std::bind_front(&SkillSet::PrepareSkill, this));
    m_Hero.m_OnStartSkill.Add(&m_Hero, std::bind_front(&SkillSet::StartSkill, this));
    m_Hero.m_SkeletonAnim->OnEvent(&m_Hero, [this](const TrackEntry&, const Text& event) {
        for (std::size_t i = 0; i < m_All.size(); i++) m_All[i]->Tell(m_All[i]->m_Run.onEvent, event);
    });
    m_Hero.m_SkeletonAnim->OnComplete(&m_Hero, [this](const TrackEntry& entry) {
        for (std::size_t i = 0; i < m_All.size(); i++) m_All[i]->Tell(m_All[i]->m_Run.onComplete, entry.animation);
    });
}

RunningSkill& SkillSet::Begin(Code code) {
    RunningSkill* skill = Find(code);
    // A code that nobody added gets an empty start step. It stays registered, so the next Begin
    // finds it again.
    if (!skill) skill = &Register(code, {}, [](RunningSkill&) {});
    skill->Begin();
    skill->Ask();
    return *skill;
}

void SkillSet::PrepareSkill(const SkillRef& skill, const SkillCallback& onPrepared) {
    RunningSkill* own = Find(skill->m_NameCode);
    if (!own || !own->m_Prepare) return;
    // Another skill whose button is still down gives way first, so that two don't wait at the same
    // time.
    EndWaiting();
    own->Begin();
    // A skill that is already over after Begin reports nothing as prepared.
    if (own->IsRunning()) onPrepared();
}

void SkillSet::StartSkill(const SkillRef& skill, const SkillCallback& onStarted) {
    RunningSkill* own = Find(skill->m_NameCode);
    if (!own || m_Hero.IsDead()) return;
    if (!own->IsWaiting()) { // its button may have gone down while it still cooled
        EndWaiting();
        own->Begin();
    }
    own->Ask();
    onStarted();
    if (!own->IsCasting()) m_Hero.FreeSkillButtons(own->m_Code); // it was over at once, and onStarted has locked them
}

void SkillSet::Update() {
    const bool fights = m_Hero.IS_INGAME && m_Hero.m_HeroDataCurrent && !m_Hero.IsDead() && !m_Hero.IsAnimWin();
    // The size is read anew in each round, so a skill registered by an earlier one still gets its
    // turn in this step. A passive skill that has ended, for whatever reason, begins again here as
    // soon as the hero fights.
    for (std::size_t i = 0; i < m_All.size(); i++) {
        RunningSkill& skill = *m_All[i];
        if (skill.IsRunning())
            skill.Update();
        else if (skill.m_IsPassive && fights)
            Begin(skill.m_Code);
    }
}

// ---- ends

void SkillSet::End(Code code) {
    if (RunningSkill* skill = Find(code)) skill->End();
}

void SkillSet::EndWhere(const std::function<bool(const RunningSkill&)>& isMeant) {
    // The question is put right before each end, so it sees what the ends before it have changed.
    for (std::size_t i = 0; i < m_All.size(); i++)
        if (isMeant(*m_All[i])) m_All[i]->End();
}
void SkillSet::EndWaiting() { EndWhere(&RunningSkill::IsWaiting); }
void SkillSet::EndCasts() {
    EndWhere([](const RunningSkill& skill) { return skill.IsCasting() && !skill.m_Run.outlastsFalls; });
}
void SkillSet::EndAll() { EndWhere(&RunningSkill::IsRunning); }
void SkillSet::EndHolding(Hold anyOf) {
    EndWhere([&](const RunningSkill& skill) { return HasAny(skill.m_Holds, anyOf); });
}

// ---- changed numbers

void SkillSet::Remember(Change change) {
    // One entry for each skill and variable: if a skill takes a number from 5 to 7 and then to 9,
    // the second entry is dropped and its end goes back to 5.
    const bool isKnown = std::ranges::any_of(
        m_Changes, [&](const Change& old) { return old.skill == change.skill && old.variable == change.variable; });
    if (!isKnown) m_Changes.push_back(std::move(change));
}

// Where another skill has changed the same number since, that one restores the first value when it ends.
void SkillSet::Restore(const RunningSkill& skill) {
    for (auto change = m_Changes.begin(); change != m_Changes.end(); ++change) {
        if (change->skill != &skill) continue;
        // Say A took a number from 5 to 7 and B from 7 to 9. If A ends first, B's entry inherits
        // the way back to 5 and the number stays 9 until B ends. If B ends first, it goes back to
        // 7, and A later to 5. This relies on the list being oldest first.
        const auto later = std::ranges::find(std::next(change), m_Changes.end(), change->variable, &Change::variable);
        if (later == m_Changes.end())
            change->restore();
        else
            later->restore = change->restore;
    }
    // Erased only after the walk, which still needs its iterators.
    std::erase_if(m_Changes, [&](const Change& change) { return change.skill == &skill; });
}
