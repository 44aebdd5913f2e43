/*
 * Offers a static and an instance form of the same notice, with one button or with two. The static
 * Show hides the inherited Show() by name, so showing the box again with its old content takes a
 * qualified PopupBase::Show().
 */
#pragma once
#include "framework/dialogs/MessageBox.h"

// A notice that its buttons never close: a new version, maintenance.
class PopupUpdate : public SingletonPopup<PopupUpdate, MessageBox> {
    COMPONENT(PopupUpdate)
public:
    static void Show(const Text& msg, const Text& title, const Text& lbMiddle, Action onClickMiddle);
    static void Show2Btns(const Text& msg, const Text& lbLeft, Action onClickLeft, const Text& lbRight,
                          Action onClickRight);
    static void HidePopup();

    void ShowWithMsg(const Text& msg, const Text& title, const Text& lbMiddle, Action onClickMiddle);
    void ShowWith2Btns(const Text& msg, const Text& lbLeft, Action onClickLeft, const Text& lbRight,
                       Action onClickRight);
};
