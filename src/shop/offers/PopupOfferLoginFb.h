#pragma once
#include "data/records/ShopConfig.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"
#include "shell/account/AccountLink.h"

// A gift for the first link with the social network.
class PopupOfferLoginFb : public SingletonPopup<PopupOfferLoginFb> {
    COMPONENT(PopupOfferLoginFb)
public:
    using PopupBase::Show;
    void Show(const Row<DBOffer>& offer);
    void OnLoginFBComplete(bool isNewLink);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ClickLoginFB();
    void ClickClose();
    void OnFBLoginSucess(const FBUserInfo& user);
    void OnLoginFBFail(const Text& error);

    Ref<Label> txtTitle, txtDesc;
    Ref<Object> listRewards;
    Row<DBOffer> m_Offer;
    LoginFBHelper m_Login;
};
