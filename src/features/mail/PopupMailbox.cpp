#include "features/mail/PopupMailbox.h"

#include "engine/core/Make.h"
#include "engine/core/Notifications.h"
#include "features/mail/ItemMail.h"
#include "features/mail/MailContent.h"
#include "features/mail/MailUtils.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "hub/map/ItemMapSection.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/MoneyPanel.h"

REFLECT_COMPONENT(PopupMailbox, PopupBase,
                  FIELDS(listMailItem, m_LayoutMailEmpty, m_PrefabItemMail, mailContent, listMailSection, moneyPanel),
                  METHODS(ClickBack))

static int TypeOf(const Text& section) { return section == "mail_news" ? MailUtils::kNews : MailUtils::kSystem; }

void PopupMailbox::Show() {
    PopupBase::Show();
    mailContent->actionHideMail = [this] { RemovePopup(); };
    mailContent->actionReloadUI = [this] { ReloadMail(); };
    for (const auto& tab : listMailSection) {
        tab->OnClickSection = [this](const Text& section) { ClickSection(section); };
        tab->UpdateUI();
    }
    mailType = "mail_system";
    ReloadMail();
}

void PopupMailbox::ReloadMail() {
    ClickSection(mailType);
    CheckTabNotice();
}

void PopupMailbox::ClickSection(const Text& name_code) {
    for (const auto& tab : listMailSection) tab->SetSelected(name_code);
    ShowMail(TypeOf(name_code));
    mailType = name_code;
}

void PopupMailbox::ShowMail(int type) {
    moneyPanel->UpdateUI();
    const auto mails = MailUtils::Listed(type);
    listMailItem->SetActive(true);
    MyUtils::RemoveAllChildrenObject(*listMailItem);
    listItemMails.clear();
    for (const auto& mail : mails) {
        ItemMail* cell = MyUtils::AddCell(m_PrefabItemMail, *listMailItem);
        cell->SetMail(mail);
        cell->onClick = [this](const Row<DBMail>& chosen) { ClickMail(chosen); };
        listItemMails.emplace_back(cell);
    }
    Need<ScrollView>(*listMailItem).ScrollTo(0);
    listMailItem->SetActive(!mails.empty());
    mailContent->SetActive(!mails.empty());
    m_LayoutMailEmpty->SetActive(mails.empty());
    if (!mails.empty()) ClickMail(mails[0]);
}

void PopupMailbox::ClickMail(const Row<DBMail>& mail) {
    mailContent->SetMail(mail);
    for (const auto& cell : listItemMails) cell->SetSelected(mail->id);
    CheckTabNotice();
    HMGameLog::ViewEmail(mail->id);
}

void PopupMailbox::CheckTabNotice() {
    for (const auto& tab : listMailSection) tab->ShowNotice(MailUtils::ShouldNotice(TypeOf(tab->name_code)));
}

void PopupMailbox::ClickBack() {
    RemovePopup();
    Notifications::Post(GameEvent::EVENT_MAIL_CLOSE, {}, this);
}
