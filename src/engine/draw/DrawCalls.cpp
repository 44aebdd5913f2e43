#include "engine/draw/DrawCalls.h"

static Rect Around(Rect a, Rect b) {
    const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.Right(), b.Right()) - x, std::max(a.Top(), b.Top()) - y};
}

static bool Touches(const DrawCalls::Call& call, Rect area) {
    return call.bounds.Overlaps(area) &&
           std::ranges::any_of(call.areas, [&](const Rect& other) { return other.Overlaps(area); });
}

DrawCalls::Call& DrawCalls::Find(const Kind& kind, Rect area) {
    for (std::size_t i = m_Count; i-- > 0;) {
        if (m_Calls[i].kind == kind) return m_Calls[i];
        if (Touches(m_Calls[i], area)) break;
    }
    if (m_Count == m_Calls.size()) m_Calls.emplace_back();
    Call& call = m_Calls[m_Count++];
    call.kind = kind;
    call.bounds = area;
    call.areas.clear();
    call.patches.clear();
    return call;
}

void DrawCalls::Add(const Kind& kind, Rect area, std::size_t patch) {
    Call& call = Find(kind, area);
    call.bounds = Around(call.bounds, area);
    call.areas.push_back(area);
    call.patches.push_back(patch);
}
