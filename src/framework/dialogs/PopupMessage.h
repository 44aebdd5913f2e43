#pragma once
#include "framework/dialogs/MessageBox.h"

// A box that grows in and shrinks away, also while the game is paused. It is gone after each closing.
class Popup : public MessageBox {
    COMPONENT(Popup)
public:
    void Show() override;
    void Hide() override;
    void AddSoundClickForButtons();

protected:
    void OnStart() override { AddSoundClickForButtons(); }
    bool IsClosing() const { return m_IsClosing; }
    int Showing() const { return m_Showing; } // counts them

private:
    void EndAnimations();

    Ref<Image> popup;   // the box that scales
    Ref<Image> popupBG; // the dim layer behind it
    bool m_IsClosing = false;
    int m_Showing = 0;
};

// The game's message box.
class PopupMessage : public SingletonPopup<PopupMessage, Popup> {
    COMPONENT(PopupMessage)
public:
    static PopupMessage* getInstance();
    // With disableHide a click runs its action and the box stays.
    static void Show(const Text& msg, const Text& title, const Text& lbMiddle, Action onClickMiddle = nullptr,
                     bool disableHide = false);
    static void Show(const Text& msg, const Text& title, Action onOk = nullptr); // with OK
    static void Show2Btns(const Text& msg, const Text& lbLeft, Action onClickLeft, const Text& lbRight,
                          Action onClickRight, bool disableHide = false);
    static void HidePopup();

    void ShowWithMsg(const Text& msg, const Text& title, const Text& lbMiddle, Action onClickMiddle, bool disableHide);
    void ShowWith2Btns(const Text& msg, const Text& lbLeft, Action onClickLeft, const Text& lbRight,
                       Action onClickRight, bool disableHide);

protected:
    void Answer(Action action) override;

private:
    bool disableHide = false;
};
