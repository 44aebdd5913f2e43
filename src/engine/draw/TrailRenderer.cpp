/*
 * Remembers where its object has been and draws a band through those points that changes width and
 * colour with age.
 */
#include "engine/draw/Renderers.h"

REFLECT_COMPONENT(TrailRenderer, Renderer, FIELDS(m_Seconds, m_StartWidth, m_EndWidth, m_EndColor), METHODS())

void TrailRenderer::OnLateUpdate() {
    const double now = Time::Now();
    std::erase_if(m_Points, [&](const Point& p) { return now - p.time > m_Seconds; });
    const Vec2 head = GetObject()->DrawnPosition();
    // An object at rest adds no points, so its trail runs out as the old ones expire.
    if (m_Points.empty() || m_Points.back().position != head) m_Points.push_back({head, now});
}

void TrailRenderer::Draw(Batch& batch, const Affine& worldToCanvas) const {
    struct Rib { // across the trail
        Vec2 left, right;
        Color color;
    };
    const auto ribAt = [&](std::size_t i) {
        // The direction runs from the point before to the point after, or to the point itself at
        // either end. Neighbouring quads share the rib between them, so bends leave no gaps.
        const Vec2 along =
            m_Points[std::min(i + 1, m_Points.size() - 1)].position - m_Points[i > 0 ? i - 1 : 0].position;
        const float age = Clamp01(static_cast<float>(Time::Now() - m_Points[i].time) / m_Seconds);
        const Vec2 half = Vec2{-along.y, along.x}.Normalized() * (Lerp(m_StartWidth, m_EndWidth, age) / 2);
        const Vec2 center = m_Points[i].position;
        return Rib{worldToCanvas.Point(center + half), worldToCanvas.Point(center - half),
                   Color::Lerp(m_Color, m_Color * m_EndColor, age)};
    };
    // Fewer than two points draw nothing.
    for (std::size_t i = 1; i < m_Points.size(); i++) {
        const Rib older = ribAt(i - 1), newer = ribAt(i);
        batch.GradientQuad(*Picture::White(), {older.left, older.right, newer.right, newer.left}, newer.color,
                           older.color);
    }
}
