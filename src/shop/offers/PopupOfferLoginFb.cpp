#include "shop/offers/PopupOfferLoginFb.h"

#include "engine/core/Notifications.h"
#include "engine/core/UnlessGone.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/objects/Notices.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/social/MyFacebookUtil.h"
#include "shop/offers/OfferMgr.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(PopupOfferLoginFb, PopupBase, FIELDS(txtTitle, txtDesc, listRewards),
                  METHODS(ClickLoginFB, ClickClose))

static constexpr char kLocation[] = "offer_fb";

void PopupOfferLoginFb::OnEnable() {
    MyFacebookUtil* network = MyFacebookUtil::getInstance();
    network->OnLoginSuccess.Add(this, &PopupOfferLoginFb::OnFBLoginSucess);
    network->OnLoginFail.Add(this, &PopupOfferLoginFb::OnLoginFBFail);
}

void PopupOfferLoginFb::OnDisable() {
    MyFacebookUtil* network = MyFacebookUtil::Existing();
    if (!network) return;
    network->OnLoginSuccess.Remove(this);
    network->OnLoginFail.Remove(this);
}

void PopupOfferLoginFb::Show(const Row<DBOffer>& offer) {
    m_Offer = offer;
    OfferMgr::Show(offer->data.value_or(OfferData()), *listRewards);
    txtTitle->SetText(LanguageUtils::GetLocalizeShort(offer->title));
    txtDesc->SetText(LanguageUtils::GetLocalizeShort(offer->desc));
    Show();
}

void PopupOfferLoginFb::ClickLoginFB() {
    HMGameLog::LogClickLoginFB(kLocation);
    m_Login.LoginFacebook(UnlessGone(this, &PopupOfferLoginFb::OnLoginFBComplete));
}

void PopupOfferLoginFb::OnFBLoginSucess(const FBUserInfo& user) {
    m_Login.OnFBLoginSucess(user);
    HMGameLog::LogLinkFbSuccess(kLocation);
}

void PopupOfferLoginFb::OnLoginFBComplete(bool isNewLink) {
    if (!isNewLink) return ClickClose();
    OfferMgr::GetOffer(m_Offer); // the home goes on once the gift has been shown
    RemovePopup();
}

void PopupOfferLoginFb::OnLoginFBFail(const Text& error) {
    if (!error.empty()) PopupMessage::Show(error, LanguageUtils::GetLocalizeShort("error"));
    ClickClose();
}

void PopupOfferLoginFb::ClickClose() {
    if (GetObject()->IsDying()) return; // a log-in may both fail and complete
    RemovePopup();
    Notifications::Post(GameEvent::EVENT_CLOSE_OFFER, {}, this);
}
