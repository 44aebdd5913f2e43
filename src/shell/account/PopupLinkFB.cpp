#include "shell/account/PopupLinkFB.h"

#include "data/facade/Account.h"

REFLECT_COMPONENT(PopupLinkFB, PopupBase, FIELDS(txtLevel, txtRuby, txtOwnLevel, txtOwnRuby),
                  METHODS(OnClickSyncServer, OnClickOverrideServer, ClickClose))

void PopupLinkFB::ShowInfo(const LinkFBInfo& info) {
    const auto save = DBHelper::GetGameData();
    txtLevel->SetText(std::to_string(info.slevel));
    txtRuby->SetText(std::to_string(info.sruby));
    txtOwnLevel->SetText(std::to_string(save ? save->level : 0));
    txtOwnRuby->SetText(std::to_string(save ? save->ruby : 0));
    Show();
}

void PopupLinkFB::Answer(const std::function<void()>& action) {
    if (action) action();
    RemovePopup();
}
