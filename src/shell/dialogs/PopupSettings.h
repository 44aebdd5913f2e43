#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// Music, sound and language. In a mission it is the pause, and the way out.
class PopupSettings : public SingletonPopup<PopupSettings> {
    COMPONENT(PopupSettings)
public:
    Ref<Toggle> m_ToggleMusic, m_ToggleSound;
    Ref<Label> txtLanguage;
    Ref<Button> m_BtnLocalize, m_BtnFeedback, m_BtnExitBattle;

    void ShowSettings(bool isInMission);
    void UpdateOntutorial(bool isTutorial); // nobody leaves the first missions
    void Hide() override { RemovePopup(); }
    void RemovePopup() override; // a paused mission goes on after a countdown
    void OnClickLanguage();
    void OnClickFeedback();
    void OnClickExit();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnLocalizeChange();
};
