/*
 * Rolls a backdrop to the left without end by passing three copies round: one that has reached
 * m_LeftPos is put behind the last. Nothing moves until StartRolling has made the other two and
 * named the last.
 */
#include "ingame/race/ScrollBG.h"

#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(ScrollBG, Component, FIELDS(m_LeftPos, m_Range, m_MoveSpeed, m_Instance0, m_Instance1, m_Instance2),
                  METHODS())

void ScrollBG::OnCreate() {
    if (m_Instance0) m_FirstPos = m_Instance0->Position();
}

void ScrollBG::StartRolling() {
    if (!m_Instance0) return;
    m_Instance0->SetPosition(m_FirstPos);
    Place(m_Instance1, 1);
    Place(m_Instance2, 2);
    m_LastInstance = m_Instance2;
}

void ScrollBG::Place(Ref<Object>& copy, int number) {
    // Copies are made once; a later StartRolling only puts them back in their places.
    if (!copy) {
        copy = Object::Instantiate(*m_Instance0, m_Instance0->Parent());
        copy->SetName(m_Instance0->Name() + "_" + std::to_string(number));
    }
    copy->SetPosition(m_FirstPos + Vec2{m_Range * static_cast<float>(number), 0});
}

// All move before one joins the end: else a seam as wide as a frame's way would open.
void ScrollBG::OnUpdate() {
    if (!m_LastInstance || InGameManager::IS_PAUSE) return;
    const std::array copies{m_Instance0, m_Instance1, m_Instance2};
    for (const Ref<Object>& copy : copies) copy->SetPosition(copy->Position() - Vec2{m_MoveSpeed * Time::Delta(), 0});
    for (const Ref<Object>& copy : copies) {
        if (copy->Position().x > m_LeftPos) continue;
        // Measured from the last copy, so that the overshoot isn't lost: with a range of 45 and
        // copies at -45.1, -0.1 and 44.9, the first goes to 89.9.
        copy->SetPosition(m_LastInstance->Position() + Vec2{m_Range, 0});
        m_LastInstance = copy;
    }
}
