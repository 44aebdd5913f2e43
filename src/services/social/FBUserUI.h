#pragma once
#include "framework/assets/RemoteImage.h"
#include "services/social/MyFacebookUtil.h"

// The linked account, or a button to link one.
// Nothing uses it yet.
class FBUserUI : public Component {
    COMPONENT(FBUserUI)
public:
    void LoadFBUserInfoFromCache();
    void OnClickLogin();

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    Ref<Label> m_LbUserName;
    Ref<RemoteImage> m_ImgAvatar;
    Ref<Button> m_BtnLogin;
};
