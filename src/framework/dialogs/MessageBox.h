#pragma once
#include <functional>

#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// A dialog with a message, a title and one or two buttons.
class MessageBox : public PopupBase {
    COMPONENT(MessageBox)
public:
    using Action = std::function<void()>;

    Ref<Label> m_LbMsg, m_LbTitle;
    Ref<Button> m_BtnMiddle;

    void OnClickLeft() { Answer(m_OnClickLeft); }
    void OnClickRight() { Answer(m_OnClickRight); }
    void OnClickMiddle() { Answer(m_OnClickMiddle); }

protected:
    // An empty title hides its label.
    void Ask(const Text& msg, const Text& title, const Text& lbMiddle, Action onClickMiddle);
    // Leaves the title as it is.
    void Ask(const Text& msg, const Text& lbLeft, Action onClickLeft, const Text& lbRight, Action onClickRight);
    // The action is a copy: it may fill this very box anew.
    virtual void Answer(Action action);

private:
    Ref<Button> m_BtnLeft, m_BtnRight;
    Ref<Label> m_LbLeft, m_LbRight, m_LbMiddle;
    Action m_OnClickLeft, m_OnClickRight, m_OnClickMiddle;
};
