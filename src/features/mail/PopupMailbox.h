#pragma once
#include "data/records/TextConfig.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class ItemMail;
class ItemMapSection;
class MailContent;
class MoneyPanel;

// What the backend has written to the player, in two sections: a list, and the chosen mail beside it.
class PopupMailbox : public SingletonPopup<PopupMailbox> {
    COMPONENT(PopupMailbox)
public:
    void Show() override;
    void ReloadMail();

private:
    void ClickSection(const Text& name_code);
    void ShowMail(int type);
    void ClickMail(const Row<DBMail>& mail);
    void CheckTabNotice();
    void ClickBack();

    Ref<Object> listMailItem, m_LayoutMailEmpty;
    Ref<ItemMail> m_PrefabItemMail;
    Ref<MailContent> mailContent;
    List<Ref<ItemMapSection>> listMailSection;
    Ref<MoneyPanel> moneyPanel;
    Text mailType = "mail_system";
    std::vector<Ref<ItemMail>> listItemMails;
};
