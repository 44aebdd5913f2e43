/*
 * Puts foes to sleep as they enter a trigger region and wakes them together. StartSkill opens the
 * region and sets the timer for EndSkill; OnTriggerEnter lists each sleeper, and EndSkill works
 * through that list. The region can be closed earlier without waking anyone.
 */
#include "heroes/roster/bob/SkillEnterSandmanController.h"

#include "engine/physics/Collider.h"
#include "framework/objects/Show.h"
#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(SkillEnterSandmanController, Component, FIELDS(m_Collider, m_Waves, m_Range), METHODS())

namespace {
constexpr float kHeroesSleep = 4, kEnemiesSleep = 6; // seconds, at most
}

void SkillEnterSandmanController::OnCreate() {
    SetRange(m_Range);
    EnableSleepRegion(false);
}

void SkillEnterSandmanController::SetRange(float range) {
    m_Range = range;
    GetObject()->SetLocalScale(range);
}

void SkillEnterSandmanController::StartSkill(float timeSleep) {
    m_ListSleepEnemy.clear();
    // An end still due from an earlier lullaby would otherwise cut this one short.
    CancelCalls(&SkillEnterSandmanController::EndSkill);
    CallLater(&SkillEnterSandmanController::EndSkill, timeSleep);
    EnableSleepRegion(true);
}

void SkillEnterSandmanController::EndSkill() {
    CancelCalls(&SkillEnterSandmanController::EndSkill);
    EnableSleepRegion(false);
    // The list is taken out first, so it is already empty while the sleepers are being woken.
    for (const Target& sleeper : std::exchange(m_ListSleepEnemy, {}))
        if (CharacterBase* character = sleeper.Character()) character->DoSleepEnd();
}

void SkillEnterSandmanController::EnableSleepRegion(bool on) {
    m_Collider->SetEnabled(on);
    Show(m_Waves, on);
}

// Also a rival who can't be hit falls asleep.
void SkillEnterSandmanController::OnTriggerEnter(Collider& other) {
    const Target foe = Target::Of(other);
    if (!foe.IsOfOtherTeam(m_Hero.Get())) return;
    // An upper limit: an enemy who walks in 1 second into a lullaby of 4.5 is woken after 3.5, not
    // 6.
    foe.Character()->DoSleepStart(foe.Hero() ? kHeroesSleep : kEnemiesSleep);
    if (HeroController* rival = foe.Hero()) rival->DoHittedBySkillFX();
    m_ListSleepEnemy.push_back(foe);
}
