/*
 * Shows who plays and announces a change of medal. Show is the way in and fills the fields; the
 * private handlers answer the buttons and the social network's login, which is listened to only
 * between OnEnable and OnDisable.
 */
#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"
#include "framework/objects/Event.h"

class Avatar;
class FillBar;
class MedalItem;
struct FBUserInfo;
struct PlayerMedalModel;

using MedalChange = Event<int>; // to the medal of this id

// Who plays: name, level, medals and account.
class PopupUserProfile : public SingletonPopup<PopupUserProfile> {
    COMPONENT(PopupUserProfile)
public:
    // Raised when an unlocked medal is pressed, before the backend has answered.
    MedalChange changeMedal;

    void Show() override;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowName();
    void ShowExperience(const DBGameData& save);
    void ShowMedals();
    void SelectMedal(const PlayerMedalModel& medal);
    void OnClickUpdate();
    void OnClickCopyID();
    void LinkWithFacebook();
    void OnFBLoginSucess(const FBUserInfo& user);
    void OnClickLogOut();

    Ref<Object> m_GridList, btnLinkFB, btnLogout;
    Ref<MedalItem> prefab_MedalItem;
    Ref<Avatar> avatar;
    Ref<Label> txtLevel, txtProfileName, m_LbAppVersion;
    Ref<FillBar> fillBar;
};
