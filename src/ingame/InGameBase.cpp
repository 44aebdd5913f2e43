/*
 * Pauses and resumes the characters of a running mission. Either call first stops a countdown that
 * is still waiting, so a new pause isn't undone by an earlier resume.
 */
#include "ingame/InGameBase.h"

#include "heroes/CharacterBase.h"
#include "heroes/InGameManager.h"

REFLECT_COMPONENT(InGameBase, MyScene, FIELDS(), METHODS())

void InGameBase::PauseGame() {
    StopRoutine(m_Resume);
    for (CharacterBase* combatant : Object::FindAllOfType<CharacterBase>()) combatant->DoPause();
}

void InGameBase::ResumeGame(float countdown) {
    StopRoutine(m_Resume);
    m_Resume = StartRoutine(IDoResumeGame(countdown));
}

Routine InGameBase::IDoResumeGame(float countdown) {
    // A countdown of 0 resumes without waiting.
    for (m_TimerResume = countdown; m_TimerResume > 0; m_TimerResume--) co_await RealSeconds(1);
    InGameManager::GoOn();
    for (CharacterBase* combatant : Object::FindAllOfType<CharacterBase>()) combatant->DoResume();
}
