/*
 * Animates a message box in and out and closes it after an answer. The static calls of
 * PopupMessage reach the one instance, fill it through Ask and then start Popup::Show; a click
 * comes back through Answer, which runs the action and hides the box unless it is to stay or has
 * been shown again. Two values carry this: m_Showing, raised at each showing, and m_IsClosing, set
 * while the box shrinks.
 */
#include "framework/dialogs/PopupMessage.h"

#include "engine/tween/Tween.h"
#include "engine/ui/UI.h"
#include "framework/sound/SoundButton.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(Popup, MessageBox, FIELDS(popup, popupBG), METHODS())
REFLECT_COMPONENT(PopupMessage, Popup, FIELDS(), METHODS())

namespace {
constexpr float kDim = 150 / 255.0f;
constexpr float kDimSeconds = 0.5f;
constexpr float kSwollen = 1.2f;
}

// ---- Popup

void Popup::EndAnimations() {
    Tween::KillOn(popup->GetObject());
    Tween::KillOn(popupBG->GetObject());
}

void Popup::Show() {
    EndAnimations(); // also a closing one: the box belongs to the new showing
    m_IsClosing = false;
    m_Showing++;
    PopupBase::Show();
    popup->GetObject()->SetLocalScale(0);
    // Grows from 0 to 1.2 in 0.2 s and settles at 1 by 0.3 s. Real time keeps it moving while the
    // game is paused.
    Tween::On(popup.Get()).Scale(kSwollen, 0.2f).Scale(1, 0.1f).RealTime();
    popupBG->SetColor({0, 0, 0, 0});
    Tween::On(popupBG.Get()).Fade(kDim, kDimSeconds).RealTime();
}

void Popup::Hide() {
    // A second Hide would kill the running tweens and start the shrinking over, putting off the
    // destruction at its end.
    if (m_IsClosing) return;
    // An opening that is still running would pull the scale and the dim layer the other way.
    EndAnimations();
    m_IsClosing = true;
    Tween::On(popup.Get())
        .Scale(kSwollen, 0.1f)
        .Scale(0, 0.1f)
        .Then([this] { Object::Destroy(GetObject()); })
        .RealTime();
    Tween::On(popupBG.Get()).Fade(0, kDimSeconds).RealTime();
}

void Popup::AddSoundClickForButtons() { SoundButton::AddBelow(*GetObject()); }

// ---- PopupMessage

PopupMessage* PopupMessage::getInstance() {
    return SingletonPopup::getInstance("Prefabs/UI/Common/PopupMessage", "PopupMessage");
}

void PopupMessage::Show(const Text& msg, const Text& title, const Text& lbMiddle, Action onClickMiddle,
                        bool disableHide) {
    getInstance()->ShowWithMsg(msg, title, lbMiddle, std::move(onClickMiddle), disableHide);
}
void PopupMessage::Show(const Text& msg, const Text& title, Action onOk) {
    Show(msg, title, LanguageUtils::Caption("ok"), std::move(onOk));
}
void PopupMessage::Show2Btns(const Text& msg, const Text& lbLeft, Action onClickLeft, const Text& lbRight,
                             Action onClickRight, bool disableHide) {
    getInstance()->ShowWith2Btns(msg, lbLeft, std::move(onClickLeft), lbRight, std::move(onClickRight), disableHide);
}
void PopupMessage::HidePopup() {
    // Existing and not getInstance: with no box there is nothing to hide, and null is simply
    // skipped.
    if (PopupMessage* box = Existing()) box->Hide();
}

void PopupMessage::ShowWithMsg(const Text& msg, const Text& title, const Text& lbMiddle, Action onClickMiddle,
                               bool keepsOpen) {
    // Filled before it is shown, so the new text and buttons are in place when the box starts to
    // grow.
    Ask(msg, title, lbMiddle, std::move(onClickMiddle));
    disableHide = keepsOpen;
    Popup::Show();
    // A box that stays open keeps the back handler that PopupBase::Show has registered.
    if (keepsOpen) return;
    m_BtnMiddle->m_IsWayOut = true;
    // Has to come after Popup::Show, which registers the general handler under the same owner;
    // this swaps it for one that clicks the middle button.
    UI::PopBackHandler(this); // it has no X: the back key gives its only answer
    UI::PushBackHandler(this, [this] { m_BtnMiddle->Click(); });
}
void PopupMessage::ShowWith2Btns(const Text& msg, const Text& lbLeft, Action onClickLeft, const Text& lbRight,
                                 Action onClickRight, bool keepsOpen) {
    Ask(msg, lbLeft, std::move(onClickLeft), lbRight, std::move(onClickRight));
    disableHide = keepsOpen;
    Popup::Show();
}

void PopupMessage::Answer(Action action) {
    // Buttons can still be clicked while the box shrinks; without this a double click would run
    // the action twice.
    if (IsClosing()) return;
    const int showing = Showing();
    // Read before the action, which may show the next message in this same box with another
    // disableHide.
    const bool closes = !disableHide;
    MessageBox::Answer(std::move(action));
    // If showing 1 is answered and its action asks again, the count is 2 and the box stays for the
    // new question.
    if (closes && showing == Showing()) Hide(); // else the action asked the next question
}
