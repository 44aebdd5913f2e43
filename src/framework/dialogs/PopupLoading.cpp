/*
 * Covers the screen at once when a wait begins and reveals the message and spinner only after half
 * a second. Hiding is delayed too, so waits that follow each other closely share one unbroken
 * cover. ShowWithMsg and HidePopup meet in hideTask: each stops a pending hide, and HidePopup then
 * starts a new one.
 */
#include "framework/dialogs/PopupLoading.h"

#include "engine/templates/Templates.h"
#include "framework/objects/SimpleLog.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(PopupLoading, Component, FIELDS(m_LbMsg, m_Root, bgTransparent), METHODS())
static const Templates::RegisterFrame s_Frame(reflect::recordOf<PopupLoading>, Templates::Frame::Overlay, 900);

namespace {
constexpr double kSpinnerAfter = 0.5;
// Show at 0 s and hide at 0.2 s takes the cover away at 0.4 s, before the spinner is due at 0.5 s.
// A new show at 0.3 s keeps it up.
constexpr double kHideAfter = 0.2;
}

PopupLoading* PopupLoading::getInstance() {
    return SingletonObject::getInstance("Prefabs/UI/Common/PopupLoading", "PopupLoading");
}

void PopupLoading::ShowWithMsg(const Text& msg) {
    SimpleLog::Log("Show popup", msg, this == Existing());
    // A hide still pending from the last wait would otherwise uncover the screen in the middle of
    // this one.
    StopRoutine(hideTask);
    const Text translated = LanguageUtils::GetLocalizeString(msg, ""); // some say it in the player's language already
    // Text that isn't found as a key comes back empty and is then shown as it was given.
    m_LbMsg->SetText(translated.empty() ? msg : translated);
    SetActive(true);
    GetObject()->SetAsLastSibling();
    bgTransparent->SetActive(true);
    Component* blocker = &UIRect::Of(*bgTransparent);
    UI::PopBackHandler(blocker);
    UI::PushBackHandler(blocker, [] {}); // the back key waits, too
    m_Root->SetActive(false);
    ShowLoadingFX();
}

void PopupLoading::ShowLoadingFX() { showLoadingFXTask = StartRoutine(ShowSpinnerLater()); }

void PopupLoading::HidePopup() {
    StopRoutine(hideTask);
    hideTask = StartRoutine(HideLater());
}

Routine PopupLoading::ShowSpinnerLater() {
    co_await RealSeconds(kSpinnerAfter);
    m_Root->SetActive(true);
}

Routine PopupLoading::HideLater() {
    co_await RealSeconds(kHideAfter);
    // Everything else lies inside this object, so switching it off takes away the message and
    // spinner as well.
    bgTransparent->SetActive(false);
}
