/*
 * Shows the linked account from the stored data, or the button to link one, and draws itself anew
 * after each successful log-in.
 */
#include "services/social/FBUserUI.h"

#include "framework/sound/SoundConfig.h"

REFLECT_COMPONENT(FBUserUI, Component, FIELDS(m_LbUserName, m_ImgAvatar, m_BtnLogin), METHODS(OnClickLogin))

void FBUserUI::OnStart() {
    LoadFBUserInfoFromCache();
    MyFacebookUtil::getInstance()->OnLoginSuccess.Add(this, [this](const FBUserInfo&) { LoadFBUserInfoFromCache(); });
}
void FBUserUI::OnDestroy() {
    // The handler holds a bare this, so it must be gone before the component is.
    if (MyFacebookUtil* network = MyFacebookUtil::Existing()) network->OnLoginSuccess.Remove(this);
}

void FBUserUI::LoadFBUserInfoFromCache() {
    const FBUserInfo user = MyFacebookUtil::GetFBUserInfo();
    const bool isLinked = !user.m_FBID.empty();
    m_LbUserName->SetText(Label::Escape(user.m_FBName));
    m_LbUserName->SetActive(isLinked);
    m_ImgAvatar->SetActive(isLinked);
    m_BtnLogin->SetActive(!isLinked);
    // Without an id there is no address to load from.
    if (isLinked) m_ImgAvatar->LoadImageFromURL(user.getAvatarURL(128));
}

void FBUserUI::OnClickLogin() {
    SoundConfig::PlaySoundClick();
    MyFacebookUtil::getInstance()->DoLoginFB();
}
