#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class Skeleton;
class TutorialShade;

// Points at one button of whatever screen is there; the rest is dark. Pressing it there presses the button itself and
// leads on. It works in real time: the game may be paused.
class PopupTutorialMask2 : public SingletonPopup<PopupTutorialMask2> {
    COMPONENT(PopupTutorialMask2)
public:
    Color background_normal_color = Color::Hex(0x101628, 0.72f);
    Color background_skip_color = Color::Hex(0x101628, 0.55f);

    using SingletonPopup::Show;
    void ShowDelay(const Text& targetName, bool canSkip, const Text& msg); // once the screen has settled
    void ShowSkipButton();

    void OnButtonMaskClick();
    void OnClickOutSide();
    void Skip();

protected:
    void OnLateUpdate() override { Follow(); }

private:
    Routine IShow(Text targetName, bool canSkip, Text msg);
    void PointAt(Object& target, const Text& msg);
    void Follow();

    Ref<Object> targetTut, btnSkip;
    Ref<TutorialShade> backGroundImage;
    Ref<Button> btnMask; // lies over the target
    Ref<Button> button_reference;
    Ref<Skeleton> m_AnimHighlight;
    Text m_ClickOutSideMsg;
};
