#include "features/mail/ItemMail.h"

#include "engine/values/Number.h"
#include "features/mail/MailUtils.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(ItemMail, Component,
                  FIELDS(txtTitle, txtTime, bg_selected, icon_notice, background, m_ImgKind, c_normal, c_read),
                  METHODS(OnClickMail))
REFLECT_COMPONENT(ItemMailEmpty, Component, FIELDS(), METHODS())

static Text TimeLeft(const DBMail& mail) {
    const double minutes = MailUtils::MinutesLeft(mail);
    if (minutes <= 0) return "";
    return LanguageUtils::GetLocalizeString("delete_in", "Delete In") + " " +
           MyUtils::FormatTimeDayOrHour(ToInt(minutes));
}

void ItemMail::SetMail(const Row<DBMail>& mail) {
    m_Mail = mail;
    const bool isNew = MailUtils::CanNotice(*mail);
    txtTitle->SetText(mail->getTitle());
    txtTime->SetText(TimeLeft(*mail));
    m_ImgKind->SetPicture(Text(MailUtils::IsReward(*mail) ? "Images/Mail/parcel" : "Images/Mail/letter"));
    background->SetColor(isNew ? c_normal : c_read);
    ShowNotice(isNew);
}

void ItemMail::SetSelected(int mailId) {
    const bool isSelected = m_Mail->id == mailId;
    bg_selected->SetActive(isSelected);
    if (isSelected) ShowNotice(MailUtils::CanNotice(*m_Mail));
}

void ItemMail::OnClickMail() {
    if (onClick) onClick(m_Mail);
}
