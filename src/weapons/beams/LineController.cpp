/*
 * Keeps a line running from one marker to the other, or a set multiple of that way, at every late
 * update.
 */
#include "weapons/beams/LineController.h"

#include "engine/draw/Renderers.h"

REFLECT_COMPONENT(LineController, Component, FIELDS(m_PointStart, m_PointEnd, m_Line, m_CastByLength, m_Length),
                  METHODS())

void LineController::OnStart() {
    if (m_PointStart) m_PointStart->SetActive(true);
    if (m_PointEnd) m_PointEnd->SetActive(true);
}

void LineController::UpdateLine() {
    if (!m_PointStart || !m_PointEnd || !m_Line) return;
    const Vec2 from = m_PointStart->Position(), way = m_PointEnd->Position() - from;
    m_Line->m_From = from;
    // With m_Length 20 and markers 3 apart, the line is 30 long.
    m_Line->m_To = from + (m_CastByLength ? way * (m_Length * 0.5f) : way);
}
