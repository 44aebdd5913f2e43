/*
 * Plays animations on a skeleton, with one pending callback that the end of an animation uses up,
 * or that a new call replaces.
 */
#include "shell/startup/LogoAnim.h"

REFLECT_COMPONENT(LogoAnim, Component, FIELDS(skelGraphic), METHODS())

void LogoAnim::OnCreate() {
    if (skelGraphic) skelGraphic->OnComplete(this, [this](const TrackEntry&) { HandleEvent(); });
}

void LogoAnim::HandleEvent() {
    // Empties the member before the call, so a callback may set a new one without losing it.
    if (const auto finish = std::exchange(OnAnimFinish, nullptr)) finish();
}

void LogoAnim::ShowAnim(const Text& animation, std::function<void()> onFinish) {
    OnAnimFinish = std::move(onFinish);
    skelGraphic->SetAnimation(0, animation, false);
}

void LogoAnim::SetRepeatAnim(const Text& animation) {
    OnAnimFinish = nullptr;
    skelGraphic->SetAnimation(0, animation, true).mixSeconds = 0;
}

void LogoAnim::ShowAnimAndRepeat(const Text& first, const Text& looped) {
    ShowAnim(first, [this, looped] { SetRepeatAnim(looped); });
}
