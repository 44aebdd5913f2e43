#pragma once
#include "data/records/TextConfig.h"
#include "engine/ui/UI.h"

struct BaseRewardData;

// The mailbox's reading pane: a mail's words, its reward and its button.
class MailContent : public Component {
    COMPONENT(MailContent)
public:
    std::function<void()> actionHideMail, actionReloadUI;

    void SetMail(const Row<DBMail>& mail); // it counts as read from then on
    void Clear();

private:
    void ShowReward();
    void ShowButton(const Text& labelKey);
    void ClickAction();
    void GetReward();
    void ShowCollected(const BaseRewardData& reward);
    void OnReward(bool gotoChest) const;

    Ref<Label> txtTitle, txtContent, btnText;
    Ref<Object> rewardHolder, img_claim;
    Ref<Button> btnAction;
    Ref<ScrollView> m_Scrollbar;
    Row<DBMail> m_Mail;
};
