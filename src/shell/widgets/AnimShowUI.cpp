/*
 * Moves or scales an element from a hidden start to its resting place, and back. StartAnim puts it
 * at the start and calls AnimShow after the delay; AnimHide runs the same way in reverse. All of
 * them first need RememberPlace, which records the resting scale and position once, before
 * anything has moved.
 */
#include "shell/widgets/AnimShowUI.h"

#include "engine/core/Time.h"
#include "engine/tween/Tween.h"
#include "framework/settings/GameSetting.h"

REFLECT_COMPONENT(AnimShowUI, Component, FIELDS(m_AnimType, m_DelayAnim, m_TimeAnim), METHODS(AnimShow, AnimHide))

namespace {

using AnimType = AnimShowUI::AnimType;

// A MoveLeft panel 100 wide starts 120 to the right of its place and slides left by that much.
constexpr float kWay = 1.2f; // times its own size

Vec2 DirectionOf(AnimType type) {
    switch (type) {
        case AnimType::MoveLeft:
            return {-1, 0};
        case AnimType::MoveRight:
            return {1, 0};
        case AnimType::MoveUp:
            return {0, 1};
        case AnimType::MoveDown:
            return {0, -1};
        default:
            return {};
    }
}

// A new element has no place before the end of its first frame.
void LayOutNow(const Object& element) {
    const Canvas* canvas = element.GetComponentInParent<Canvas>();
    if (!canvas) return;
    // Run may otherwise take the element as already laid out, so what is known of the layout is
    // dropped first.
    Layout::Forget();
    Layout::Run(*canvas->GetObject());
}

}

void AnimShowUI::StartAnim() {
    // Leaves the element untouched at its resting place, so it is visible without any tween.
    if (Time::Scale() <= 0 || !GameSetting::getInstance()->ANIM_UI) return;
    InitData();
    CallLater(&AnimShowUI::AnimShow, m_DelayAnim);
}

// Once: later it may be under way, or hidden.
void AnimShowUI::RememberPlace() {
    if (std::exchange(m_KnowsPlace, true)) return;
    const Vec2 direction = DirectionOf(m_AnimType);
    // Scale and None travel no distance, so they need no size and skip the layout.
    if (direction != Vec2()) LayOutNow(*GetObject());
    m_FirstScale = GetObject()->LocalScale();
    m_FirstPos = GetObject()->LocalPosition();
    m_DeltaMove = direction * UIRect::Of(*GetObject()).Size() * kWay;
}

void AnimShowUI::InitData() {
    RememberPlace();
    // None also takes the second branch, but its m_DeltaMove is zero, so it stays where it is.
    if (m_AnimType == AnimType::Scale)
        GetObject()->SetLocalScale(0);
    else
        GetObject()->SetLocalPosition(m_FirstPos - m_DeltaMove);
}

void AnimShowUI::AnimShow() {
    RememberPlace();
    TweenTo(m_FirstScale, m_FirstPos);
}

void AnimShowUI::AnimHide() {
    RememberPlace();
    // Drops an AnimShow still waiting for its delay, which would bring the element back after it
    // was hidden.
    CancelCalls();
    TweenTo({}, m_FirstPos - m_DeltaMove);
}

void AnimShowUI::TweenTo(Vec2 scale, Vec2 position) {
    if (m_AnimType == AnimType::None) return;
    // A running tween would pull against the new one, as when hiding begins halfway through
    // showing.
    Tween::Kill(m_Tween);
    Tween tween = Tween::On(this);
    m_Tween = tween.Handle();
    if (m_AnimType == AnimType::Scale)
        tween.Scale(scale, m_TimeAnim, Ease::OutBack);
    else
        tween.MoveLocal(position, m_TimeAnim, Ease::OutBack);
}
