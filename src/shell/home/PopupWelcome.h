#pragma once
#include "framework/dialogs/SingletonPopup.h"

class AnimShowUI;

// Greets a new player beside whatever else is there. It takes neither clicks nor the back key, and leaves by itself.
class PopupWelcome : public SingletonPopup<PopupWelcome> {
    COMPONENT(PopupWelcome)
public:
    void Show() override;
    void Hide() override;

protected:
    void OnUpdate() override;

private:
    void OnHideFinish() { PopupBase::Hide(); }

    Ref<AnimShowUI> m_Card;
    std::string m_Scene; // on any other it would be in the way
};
