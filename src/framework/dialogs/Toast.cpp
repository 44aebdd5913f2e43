/*
 * Shows a short message either with tweens on its holder (showToast) or with a routine that
 * recolours the label (showToastCOR). Both ways end by destroying the toast's own object, so
 * getInstance makes a new one for the next message. Until then the object survives scene loads.
 */
#include "framework/dialogs/Toast.h"

#include "engine/templates/Templates.h"
#include "engine/tween/Tween.h"
#include "engine/values/Case.h"
#include "framework/objects/SimpleLog.h"
#include "framework/objects/SingletonObject.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(Toast, Component, FIELDS(mainTextHolder, txt), METHODS(ShowComingShoon, forceHideToast))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<Toast>, Templates::Frame::Overlay, 950);

namespace {
constexpr float kPopFrom = 2.5f, kPopSeconds = 0.2f;
constexpr float kFadeSeconds = 0.1f;
}

void Toast::OnCreate() {
    Object::KeepAcrossScenes(GetObject());
    // The base colour of later fades, taken before fadeInAndOut can change the label.
    currentColor = txt->m_Color;
}

Toast* Toast::newInstance() { return Singletons::CopyTemplate("Prefabs/Utils/Toast", "Toast")->GetComponent<Toast>(); }

Toast* Toast::getInstance() {
    // A toast that has finished may still be reachable while it is dying, and it must not take
    // another message.
    if (!s_Instance || s_Instance->GetObject()->IsDying()) s_Instance = newInstance();
    return s_Instance.Get();
}

void Toast::showToast(const Text& text, float duration) {
    SimpleLog::Log("Show toast", duration);
    // After forceHideToast the shared toast can still exist, but inactive.
    SetActive(true);
    txt->SetText(text);
    Object* holder = mainTextHolder.Get();
    Tween::KillOn(holder); // an earlier message would end this one
    holder->SetLocalScale(kPopFrom);
    Tween::On(holder).Scale(1, kPopSeconds).RealTime();
    // Runs beside the scaling, not after it. With a duration of 0.5 the toast lasts 0.1 + 0.5 +
    // 0.1 = 0.7 seconds.
    Tween::On(holder)
        .Fade(1, kFadeSeconds)
        .Wait(duration)
        .Fade(0, kFadeSeconds)
        .Then([this] { Object::Destroy(GetObject()); })
        .RealTime();
}

void Toast::ShowComingShoon() {
    getInstance()->showToast(ToUpper(LanguageUtils::GetLocalizeString("coming_soon", "coming soon")), 0.5f);
}

void Toast::forceHideToast() {
    StopAllRoutines();
    SetActive(false);
}

// The text is taken by value because the routine goes on after the caller's argument may be gone.
Routine Toast::showToastCOR(Text text, float duration) {
    const Color before = txt->m_Color;
    txt->SetText(text);
    txt->SetEnabled(true);
    for (float shown = 0; shown < duration; shown += Time::Delta()) co_await NextFrame();
    RoutineId fade = StartRoutine(fadeInAndOut(txt, false, 0.2f));
    co_await fade;
    txt->SetEnabled(false);
    txt->SetColor(before);
    Object::Destroy(GetObject());
}

Routine Toast::fadeInAndOut(Ref<Label> targetText, bool fadeIn, float duration) {
    for (float elapsed = 0; elapsed < duration;) {
        // Time is added before the colour is set, so the last step reaches a progress of exactly
        // 1. Fading out over 0.2 seconds, a first frame of 0.05 gives progress 0.25 and alpha
        // 0.75. A duration of 0 never enters the loop and so never divides.
        elapsed += Time::Delta();
        const float progress = Clamp01(elapsed / duration);
        Color color = currentColor;
        color.a = fadeIn ? progress : 1 - progress;
        targetText->SetColor(color);
        co_await NextFrame();
    }
}
