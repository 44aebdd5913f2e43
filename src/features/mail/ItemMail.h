#pragma once
#include "data/records/TextConfig.h"
#include "engine/ui/UI.h"

// A mail in the mailbox's list.
class ItemMail : public Component {
    COMPONENT(ItemMail)
public:
    std::function<void(const Row<DBMail>&)> onClick;

    void SetMail(const Row<DBMail>& mail);
    void SetSelected(int mailId);
    void ShowNotice(bool isShown) { icon_notice->SetActive(isShown); }

private:
    void OnClickMail();

    Ref<Label> txtTitle, txtTime;
    Ref<Object> bg_selected, icon_notice;
    Ref<Image> background, m_ImgKind;
    Color c_normal, c_read;
    Row<DBMail> m_Mail;
};

// What stands in place of the list while there is no mail.
class ItemMailEmpty : public Component {
    COMPONENT(ItemMailEmpty)
};
