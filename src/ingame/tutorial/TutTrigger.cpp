/*
 * Reacts to the hero walking into boxes on the way: a lesson box passes its code and phase to the
 * tutorial controller, a hint box puts a text on the guide display. Both note their use in the
 * player preferences, look there when they are created, and switch themselves off after acting.
 * Lesson boxes also hold beam traps, which go off when the box starts and come on when the hero
 * enters a box of the start phase.
 */
#include "ingame/tutorial/TutTrigger.h"

#include "engine/physics/Collider.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"
#include "framework/objects/GameTag.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "heroes/body/ColliderDetector.h"
#include "heroes/body/HeroController.h"
#include "ingame/mission/GuideText.h"
#include "ingame/traps/BeamTrap.h"
#include "ingame/tutorial/InGameTutorialController.h"

REFLECT_COMPONENT(TutTrigger, Component,
                  FIELDS(m_TutCode, m_TriggerPhase, m_DelayTime, CAN_LOOP, m_IsLockControl, m_ListTrap), METHODS())
REFLECT_COMPONENT(TipTrigger, Component, FIELDS(m_TipCode, m_TimeShow, FORCE_SHOW), METHODS())

static HeroController* FindHero(const Collider& other) {
    return other.GetObject()->Tag() == GameTag::HERO ? other.GetComponent<HeroController>() : nullptr;
}

// ---- lessons

std::string TutTrigger::Preference() const { return "show_tut_" + std::string(EnumName(m_TutCode)); }

// The key depends on the code alone, so boxes with the same code share it: once a start box was
// used, its end box is hidden too at the next creation, unless CAN_LOOP is set.
void TutTrigger::HideIfKnown() { SetActive(CAN_LOOP || GamePlayerPrefs::GetInt(Preference()) <= 0); }

void TutTrigger::OnStart() {
    // With the box at x 10 and a reach of 5, a beam at 14 joins (ahead is 4) and so does one at
    // 15; those at 10 or 16 don't. A reach of 0 adds none.
    for (BeamTrap* trap : Object::FindAllOfType<BeamTrap>()) {
        const float ahead = trap->Position().x - Position().x;
        if (ahead > 0 && ahead <= m_BeamsWithin) m_ListTrap.Add(trap);
    }
    ActiveTrap(false);
}

void TutTrigger::OnTriggerEnter(Collider& other) {
    HeroController* hero = FindHero(other);
    if (!hero || !hero->IS_ALIVE) return;
    if (m_TriggerPhase == TriggerPhase::StartTut) {
        // Asked again here, because another box with the same code may have been used since this
        // one was created. An end box must not ask: its start box has already stored the 1.
        if (!CAN_LOOP && GamePlayerPrefs::GetInt(Preference()) > 0) return;
        GamePlayerPrefs::SetInt(Preference(), 1);
        ActiveTrap(true);
    }
    InGameTutorialController::getInstance()->OnTriggerTut(hero, m_TutCode, m_TriggerPhase, m_DelayTime,
                                                          m_IsLockControl);
    SetActive(false);
}

// From now on the lesson switches them, not the hero who comes near.
void TutTrigger::ActiveTrap(bool on) const {
    for (const Ref<BeamTrap>& trap : m_ListTrap) {
        if (!trap) continue;
        if (trap->m_DetectCollider) trap->m_DetectCollider->m_BoxCollider->SetEnabled(false);
        trap->CancelCalls(); // its rhythm begins anew, and not a second time beside the first
        trap->StopAllRoutines();
        // Has to follow the cancelling above, which would otherwise drop whatever the switching on
        // has scheduled.
        on ? trap->ActiveTrap() : trap->DeActiveTrap();
        on ? trap->DoOn() : trap->DoOff();
    }
}

// ---- hints

int TipTrigger::TimesShown() const { return GamePlayerPrefs::GetInt(m_TipCode); }

void TipTrigger::OnCreate() { SetActive(FORCE_SHOW || TimesShown() <= 0); }

void TipTrigger::OnTriggerEnter(Collider& other) {
    const HeroController* hero = FindHero(other);
    if (!hero || (TimesShown() > 0 && !FORCE_SHOW)) return;
    // Counted before the text is looked up, so a code without a text is used up as well.
    GamePlayerPrefs::SetInt(m_TipCode, AddHeld(TimesShown(), 1));
    const Text text = InGameTutorialController::GetTutString(m_TipCode, *hero);
    if (!text.empty()) GuideText::getInstance()->showGuideText(text, m_TimeShow);
    SetActive(false);
}
