#include "heroes/body/FollowedShadow.h"

REFLECT_COMPONENT(FollowedShadow, Component, FIELDS(m_Target, m_ScaleWhenJump), METHODS())

namespace {
constexpr float kGoneAbove = 2;
constexpr float kShrinksPerUnit = 1 / 5.0f, kSmallest = 0.3f;
}

// Hidden by its scale: a switched off object would not come back by itself.
void FollowedShadow::OnUpdate() {
    if (!m_Target) return GetObject()->SetLocalScale(0);
    const float height = m_Target->Position().y;
    SetPosition({m_Target->Position().x, 0});
    GetObject()->DrawWith(m_Target.Get(), /*axes*/ {1, 0});
    if (m_ScaleWhenJump)
        GetObject()->SetLocalScale(std::clamp(1 - height * kShrinksPerUnit, kSmallest, 1.0f));
    else
        GetObject()->SetLocalScale(height <= kGoneAbove ? 1 : 0);
}
