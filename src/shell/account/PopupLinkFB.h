#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// The progress that the backend holds for an account.
struct LinkFBInfo {
    int slevel = 0;
    int sexp = 0;
    int sruby = 0;
};

// The social account has a player already: that one goes on, or the one of this device.
class PopupLinkFB : public SingletonPopup<PopupLinkFB> {
    COMPONENT(PopupLinkFB)
public:
    Ref<Label> txtLevel;
    std::function<void()> ActionSyncServer, ActionOverrideServer;

    void ShowInfo(const LinkFBInfo& info);

private:
    void OnClickSyncServer() { Answer(ActionSyncServer); }
    void OnClickOverrideServer() { Answer(ActionOverrideServer); }
    void ClickClose() { RemovePopup(); }
    void Answer(const std::function<void()>& action);

    Ref<Label> txtRuby, m_TxtOwnLevel, m_TxtOwnRuby;
};
