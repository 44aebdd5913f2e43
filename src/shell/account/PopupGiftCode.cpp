/*
 * Sends a typed code to the backend and shows the reward it brings. The button and a submit of the
 * field both lead to ClickRedeem, whose answer goes to ShowRedeemed.
 */
#include "shell/account/PopupGiftCode.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/GiftOperations.h"
#include "engine/app/WebPage.h"
#include "services/remote/LinkKeys.h"
#include "shell/header/UIHeader.h"
#include "shell/rewards/RewardShower.h"
#include "shop/chests/PopupChest.h"

REFLECT_COMPONENT(PopupGiftCode, PopupBase, FIELDS(txtName, m_BtnLink), METHODS(ClickRedeem, ClickText))

void PopupGiftCode::OnStart() {
    // Without a configured address, ClickText would have no page to open, so the link is hidden.
    m_BtnLink->SetActive(!GetRemoteConfigString(MyFirebase::FACEBOOK_URL).empty());
    txtName->SetSubmit(this, [this](const Text&) { ClickRedeem(); });
    txtName->Focus();
}

void PopupGiftCode::ClickRedeem() {
    APIHelper::RedeemGiftCode(txtName->GetText(), WhenDone(this, [this](const auto& answer) {
                                                      ShowRedeemed(answer.data);
                                                  }).Behind("Redeem..."));
}

void PopupGiftCode::ShowRedeemed(const BaseRewardData& reward) {
    UIHeader::getInstance()->UpdateUI();
    RewardShower(reward).ShowReward(OnReward);
    RemovePopup();
}

// Static, so that the reward's display can still call it after ShowRedeemed has removed this
// popup.
void PopupGiftCode::OnReward(bool gotoChest) {
    if (gotoChest) PopupChest::CheckShowPopup();
}

void PopupGiftCode::ClickText() { WebPage::Open(GetRemoteConfigString(MyFirebase::FACEBOOK_URL)); }
