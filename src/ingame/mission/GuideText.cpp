#include "ingame/mission/GuideText.h"

#include "engine/tween/Tween.h"

REFLECT_COMPONENT(GuideText, Component, FIELDS(txt, m_Holder), METHODS())

namespace {
constexpr float kFadeIn = 0.1f, kFadeOut = 0.5f;
}

GuideText* GuideText::getInstance() { return SingletonObject::getInstance("Prefabs/Utils/GuideText", "GuideText"); }

void GuideText::showGuideText(const Text& text, float duration, float line) {
    SetActive(true);
    txt->SetText(text);
    UIRect::Of(*m_Holder).SetAnchors({0.5f, line}, {0.5f, line});
    Tween::KillOn(m_Holder.Get());
    Tween::On(m_Holder.Get()).Fade(1, kFadeIn).Wait(duration).Fade(0, kFadeOut).Then([this] { SetActive(false); });
}

void GuideText::ForceHideGuideText() {
    Tween::KillOn(m_Holder.Get());
    SetActive(false);
}
