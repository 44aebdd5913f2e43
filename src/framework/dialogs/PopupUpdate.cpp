/*
 * Puts the one update notice on screen or takes it away. The static calls fetch the shared
 * instance, which is built at its first use, and hand their arguments on; the instance methods
 * fill the box through Ask and only then call PopupBase::Show. That call is qualified because the
 * static Show declared in this class hides the inherited one.
 */
#include "framework/dialogs/PopupUpdate.h"

REFLECT_COMPONENT(PopupUpdate, MessageBox, FIELDS(), METHODS())

void PopupUpdate::Show(const Text& msg, const Text& title, const Text& lbMiddle, Action onClickMiddle) {
    getInstance()->ShowWithMsg(msg, title, lbMiddle, std::move(onClickMiddle));
}
void PopupUpdate::Show2Btns(const Text& msg, const Text& lbLeft, Action onClickLeft, const Text& lbRight,
                            Action onClickRight) {
    getInstance()->ShowWith2Btns(msg, lbLeft, std::move(onClickLeft), lbRight, std::move(onClickRight));
}
void PopupUpdate::HidePopup() {
    // Existing() never builds a dialog, so hiding a notice that was never shown does nothing.
    if (PopupUpdate* notice = Existing()) notice->Hide();
}

void PopupUpdate::ShowWithMsg(const Text& msg, const Text& title, const Text& lbMiddle, Action onClickMiddle) {
    Ask(msg, title, lbMiddle, std::move(onClickMiddle));
    PopupBase::Show();
}
void PopupUpdate::ShowWith2Btns(const Text& msg, const Text& lbLeft, Action onClickLeft, const Text& lbRight,
                                Action onClickRight) {
    Ask(msg, lbLeft, std::move(onClickLeft), lbRight, std::move(onClickRight));
    PopupBase::Show();
}
