#include "shell/account/PopupLinkFB.h"

#include "data/facade/Account.h"

REFLECT_COMPONENT(PopupLinkFB, PopupBase, FIELDS(txtLevel, txtRuby, m_TxtOwnLevel, m_TxtOwnRuby),
                  METHODS(OnClickSyncServer, OnClickOverrideServer, ClickClose))

void PopupLinkFB::ShowInfo(const LinkFBInfo& info) {
    const auto save = DBHelper::GetGameData();
    txtLevel->SetText(std::to_string(info.slevel));
    txtRuby->SetText(std::to_string(info.sruby));
    m_TxtOwnLevel->SetText(std::to_string(save ? save->level : 0));
    m_TxtOwnRuby->SetText(std::to_string(save ? save->ruby : 0));
    Show();
}

void PopupLinkFB::Answer(const std::function<void()>& action) {
    if (action) action();
    RemovePopup();
}
