#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class TutorialShade;

// Leaves one button of the screen within reach, which the player presses itself.
class PopupTutorialMask : public SingletonPopup<PopupTutorialMask> {
    COMPONENT(PopupTutorialMask)
public:
    using SingletonPopup::Show;
    void ShowDelay(const Text& targetName, bool canSkip); // once the screen has settled
    void ShowSkipButton() { btnSkip->SetActive(true); }
    void Next();
    void Skip();

protected:
    void OnLateUpdate() override;
    void OnDisable() override { ClearButtonListener(); }

private:
    Routine IShow(Text targetName, bool canSkip);
    void ClearButtonListener();

    Ref<TutorialShade> unmask;
    Ref<Object> btnSkip;
    int showSkipDelay = 5; // seconds, where skipping isn't offered at once
    Ref<Object> m_Target;
    Ref<Component> buttonClick; // on the target
};
