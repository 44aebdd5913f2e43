#pragma once
#include "framework/dialogs/SingletonPopup.h"

// The terms, once after the second mission. Agreeing leads home, past the question for a network.
class PopupTerm : public SingletonPopup<PopupTerm> {
    COMPONENT(PopupTerm)
public:
    void Show() override;
    void ClickAgree();
    void ClickPrivacy();
    void ClickTOS();

private:
    void GoToHome();
    static void DoGoToHome();

    bool import_ok = false; // the player had an account when it opened
};
