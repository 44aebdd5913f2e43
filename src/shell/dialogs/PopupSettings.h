#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

struct FBUserInfo;

// Music, sound, language and links. In a mission it is the pause, and the way out.
class PopupSettings : public SingletonPopup<PopupSettings> {
    COMPONENT(PopupSettings)
public:
    void ShowSettings(bool isInMission);
    void UpdateOntutorial(bool isTutorial); // nobody leaves the first missions
    void Hide() override { RemovePopup(); }
    void RemovePopup() override; // a paused mission goes on after a countdown
    void OnClickActionButton(const Text& action);
    void OnClickExit();
    void LinkWithFacebook();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowLinks();
    void OnLocalizeChange();
    void OnFBLoginSucess(const FBUserInfo& user);

    Ref<Toggle> m_ToggleMusic, m_ToggleSound;
    Ref<Label> txtLanguage;
    Ref<Button> m_BtnLocalize, m_BtnExitBattle, m_BtnLoginFB;
    Ref<Object> layoutIngame, Links, m_BtnSupport, m_BtnFacebook, m_BtnDiscord;
    List<Ref<Object>> btnHideIngames;
};
