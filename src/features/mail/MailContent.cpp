#include "features/mail/MailContent.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/GiftOperations.h"
#include "engine/app/WebPage.h"
#include "engine/core/Make.h"
#include "engine/core/Notifications.h"
#include "engine/core/UnlessGone.h"
#include "engine/ui/widgets/Theme.h"
#include "features/mail/MailUtils.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/rewards/RewardShower.h"
#include "shop/chests/PopupChest.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(MailContent, Component,
                  FIELDS(txtTitle, txtContent, btnText, rewardHolder, img_claim, btnAction, m_Scrollbar),
                  METHODS(ClickAction))

static const char* StyleOf(const Text& action_color) {
    if (action_color.empty() || action_color == "green") return "good";
    return action_color == "blue" ? "secondary" : "primary";
}

void MailContent::Clear() {
    txtTitle->SetText("");
    txtContent->SetText("");
    MyUtils::RemoveAllChildrenObject(*rewardHolder);
    rewardHolder->SetActive(false);
    btnAction->SetActive(false);
    img_claim->SetActive(false);
}

void MailContent::SetMail(const Row<DBMail>& mail) {
    m_Mail = mail;
    GamePlayerPrefs::SetMailRead(mail->id);
    Clear();
    txtTitle->SetText(mail->getTitle());
    txtContent->SetText(mail->getContent());
    m_Scrollbar->ScrollTo(0);
    const MailData data = MailUtils::DataOf(*mail);
    if (MailUtils::IsReward(*mail) && mail->rewards) ShowReward();
    if (data.action_type == "url" || data.action_type == "go_to")
        ShowButton(data.action_name.empty() ? Text("open") : data.action_name);
}

void MailContent::ShowReward() {
    const bool isCollected = GamePlayerPrefs::IsMailRewardReceive(m_Mail->id);
    rewardHolder->SetActive(true);
    OfferMgr::Show(*m_Mail->rewards, *rewardHolder);
    img_claim->SetActive(isCollected);
    ShowButton(isCollected ? "delete" : "get");
}

void MailContent::ShowButton(const Text& labelKey) {
    const char* style = StyleOf(MailUtils::DataOf(*m_Mail).action_color);
    btnAction->SetActive(true);
    Need<Image>(*btnAction).SetStyle(style);
    btnText->SetColor(Theme::ButtonText(style));
    btnText->SetText(LanguageUtils::Caption(labelKey));
}

void MailContent::ClickAction() {
    const Row<DBMail> mail = m_Mail; // a reload shows another
    const MailData data = MailUtils::DataOf(*mail);
    if (MailUtils::IsReward(*mail) && GamePlayerPrefs::IsMailRewardReceive(mail->id)) {
        GamePlayerPrefs::SetMailDelete(mail->id);
        actionReloadUI();
    } else if (MailUtils::IsReward(*mail)) {
        GetReward();
    } else if (!data.action.empty() && data.action_type == "url") {
        WebPage::Open(data.action);
    } else if (!data.action.empty() && data.action_type == "go_to") {
        MailUtils::GoTo(data.action, actionHideMail);
    }
    HMGameLog::ClickEmail(mail->id);
}

void MailContent::GetReward() {
    const auto show = [this](const auto& answer) { ShowCollected(answer.data); };
    APIHelper::ReceiveMailReward(m_Mail, WhenDone(this, show).Quietly());
}

void MailContent::ShowCollected(const BaseRewardData& reward) {
    Notifications::Post(GameEvent::UPDATE_MONEY); // the header and the mailbox's own counters
    RewardShower(reward).ShowReward(UnlessGone(this, &MailContent::OnReward));
    actionReloadUI();
}

// The mailbox outlives scenes, and would lie over the chests.
void MailContent::OnReward(bool gotoChest) const {
    if (!gotoChest) return;
    actionHideMail();
    Notifications::Post(GameEvent::EVENT_MAIL_CLOSE);
    PopupChest::CheckShowPopup();
}
