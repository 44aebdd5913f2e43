/*
 * Finds the running mission at each click instead of holding on to one, then asks it to finish or
 * kills its hero.
 */
#include "shell/testers/UITestInGame.h"

#include "heroes/body/HeroController.h"
#include "ingame/mission/InGameBase.h"

REFLECT_COMPONENT(UITestInGame, Component, FIELDS(), METHODS(OnClickFinishNow, OnClickHeroDie))

UITestInGame* UITestInGame::getInstance() {
    return SingletonObject::getInstance("Prefabs/Test/UITestInGame", "UITestInGame");
}

void UITestInGame::OnClickFinishNow() {
    if (auto* mission = Object::FindOfType<InGameBase>()) mission->OnClickFinishNow();
}

void UITestInGame::OnClickHeroDie() {
    const auto* mission = Object::FindOfType<InGameBase>();
    // A hero may be absent or already dead; the check keeps DoDie from running twice for one
    // death.
    if (mission && mission->m_Hero && !mission->m_Hero->IsDead()) mission->m_Hero->DoDie();
}
