#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// The message box of errors, retries and questions. A second message takes the place of an open one.
class PopupError : public SingletonPopup<PopupError> {
    COMPONENT(PopupError)
public:
    using Action = std::function<void()>;

    Ref<Label> m_LbMsg, m_LbTitle;
    Ref<Button> m_BtnRight;
    Action m_OnClose; // by its X; until the next message

    static void Show(const Text& msg, const Text& title, const Text& lbButton, Action onClick = nullptr,
                     bool disableXClose = false);
    static void Show(const Text& msg, const Text& title, Action onOk = nullptr, bool disableXClose = false); // with OK
    static void Show2Btns(const Text& msg, const Text& title, const Text& lbLeft, Action onClickLeft,
                          const Text& lbRight, Action onClickRight, bool disableXClose = false);

    void ShowWithMsg(const Text& msg, const Text& title, const Text& lbButton, Action onClick, bool disableXClose);
    void ShowWith2Btns(const Text& msg, const Text& title, const Text& lbLeft, Action onClickLeft, const Text& lbRight,
                       Action onClickRight, bool disableXClose);
    void Recommend(const Button& choice); // it is the gold one until the next message
    void ClickLeft() { Answer(m_OnClickLeft); }
    void ClickRight() { Answer(m_OnClickRight); }
    void ClosePopup();

private:
    void Answer(Action action);

    Ref<Button> m_BtnLeft;
    Ref<Label> m_LbLeft, m_LbRight;
    Action m_OnClickLeft, m_OnClickRight;
    Ref<Button> btnX;
    bool disableCloseX = false;
};
