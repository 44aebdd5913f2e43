#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

// Blocks all input while the game waits; the spinner appears only when the wait lasts. Its waits run in real time.
class PopupLoading : public SingletonObject<PopupLoading> {
    COMPONENT(PopupLoading)
public:
    Ref<Label> m_LbMsg;
    Ref<Object> m_Root;        // the message and the spinner
    Ref<Object> bgTransparent; // takes every touch; everything else lies in it

    static PopupLoading* getInstance();
    static void Show(const Text& msg) { getInstance()->ShowWithMsg(msg); }
    static void Hide() { getInstance()->HidePopup(); }

    void ShowWithMsg(const Text& msg);
    void HidePopup(); // a little later, unless it is shown again meanwhile
    void ShowLoadingFX();

private:
    Routine ShowSpinnerLater();
    Routine HideLater();

    RoutineId showLoadingFXTask, hideTask;
};
