#pragma once
#include "engine/ui/UI.h"

// A short message above everything: it pops in, stays for its time, fades and is gone, also while the game is paused.
class Toast : public Component {
    COMPONENT(Toast)
public:
    Ref<Label> txt;

    static Toast* getInstance(); // the shared one
    static Toast* newInstance(); // a further one, for a message that must not replace another

    void showToast(const Text& text, float duration);
    void ShowComingShoon();
    void forceHideToast();

    // The same, driven frame by frame in game time.
    Routine showToastCOR(Text text, float duration);
    Routine fadeInAndOut(Ref<Label> targetText, bool fadeIn, float duration);

protected:
    void OnCreate() override;

private:
    static inline Ref<Toast> s_Instance;

    Ref<Object> mainTextHolder; // the part that pops in
    Color currentColor;
};
