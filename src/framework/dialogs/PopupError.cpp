/*
 * Shows an error or a question in a shared box and runs the action of the button that was chosen.
 * The static forms fetch the instance and pass on to ShowWithMsg or ShowWith2Btns, and both end in
 * the latter, which sets every label, action and button anew so that nothing of the last message
 * remains. An answer removes the box before its action runs.
 */
#include "framework/dialogs/PopupError.h"

#include "engine/core/Make.h"
#include "engine/ui/widgets/Theme.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(PopupError, PopupBase, FIELDS(m_LbMsg, m_LbTitle, m_BtnLeft, m_BtnRight, m_LbLeft, m_LbRight, btnX),
                  METHODS(ClickLeft, ClickRight, ClosePopup))

void PopupError::Show(const Text& msg, const Text& title, const Text& lbButton, Action onClick, bool disableXClose) {
    getInstance()->ShowWithMsg(msg, title, lbButton, std::move(onClick), disableXClose);
}
void PopupError::Show(const Text& msg, const Text& title, Action onOk, bool disableXClose) {
    Show(msg, title, LanguageUtils::Caption("ok"), std::move(onOk), disableXClose);
}
void PopupError::Show2Btns(const Text& msg, const Text& title, const Text& lbLeft, Action onClickLeft,
                           const Text& lbRight, Action onClickRight, bool disableXClose) {
    getInstance()->ShowWith2Btns(msg, title, lbLeft, std::move(onClickLeft), lbRight, std::move(onClickRight),
                                 disableXClose);
}

// The single button is the left one: the right is filled with nothing and then hidden, which has
// to come after the call because that switches it on.
void PopupError::ShowWithMsg(const Text& msg, const Text& title, const Text& lbButton, Action onClick,
                             bool disableXClose) {
    ShowWith2Btns(msg, title, lbButton, std::move(onClick), "", nullptr, disableXClose);
    m_BtnRight->SetActive(false);
}

void PopupError::ShowWith2Btns(const Text& msg, const Text& title, const Text& lbLeft, Action onClickLeft,
                               const Text& lbRight, Action onClickRight, bool disableXClose) {
    m_LbMsg->SetText(msg);
    m_LbTitle->SetText(title);
    m_LbTitle->SetActive(!title.empty());
    m_LbLeft->SetText(lbLeft);
    m_LbRight->SetText(lbRight);
    m_OnClickLeft = std::move(onClickLeft);
    m_OnClickRight = std::move(onClickRight);
    // Cleared with each message, so a caller that wants an action for the X must set m_OnClose
    // after showing.
    m_OnClose = nullptr;
    m_BtnRight->SetActive(true);
    // The left button is the default choice; a caller that prefers the right one calls Recommend
    // after showing.
    Recommend(*m_BtnLeft);
    disableCloseX = disableXClose;
    btnX->SetActive(!disableXClose);
    // The qualified name is needed, as the static Show overloads of this class hide the inherited
    // one.
    PopupBase::Show();
}

void PopupError::Recommend(const Button& choice) {
    for (const auto& [button, label] : {std::pair(m_BtnLeft, m_LbLeft), std::pair(m_BtnRight, m_LbRight)}) {
        // Compared by address, so it must be one of this box's own buttons; with another one both
        // turn plain.
        const char* style = &*button == &choice ? "primary" : "plain";
        Need<Image>(*button).SetStyle(style);
        label->SetColor(Theme::ButtonText(style));
    }
}

// It goes first: the action may ask the next question.
void PopupError::Answer(Action action) {
    RemovePopup();
    if (action) action();
}
void PopupError::ClosePopup() {
    // With the X disabled a call does nothing, and the box can be left only through its buttons.
    if (!disableCloseX) Answer(m_OnClose);
}
