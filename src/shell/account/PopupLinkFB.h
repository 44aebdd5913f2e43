#pragma once
#include "data/records/PlayerProgress.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// The progress that the backend holds for an account. An answer to a link tells neither gold nor missions.
struct LinkFBInfo {
    int slevel = 0;
    int sexp = 0;
    int sruby = 0;
    std::optional<std::int64_t> gold;
    Rows<DBPlayerMission> missions;
};

// The account has another game already: that one goes on, or the one of this device.
class PopupLinkFB : public SingletonPopup<PopupLinkFB> {
    COMPONENT(PopupLinkFB)
public:
    Ref<Label> txtLevel;
    std::function<void()> ActionSyncServer, ActionOverrideServer, ActionClose;

    void ShowInfo(const LinkFBInfo& info);

private:
    void OnClickSyncServer() { Answer(ActionSyncServer); }
    void OnClickOverrideServer() { Answer(ActionOverrideServer); }
    void ClickClose() { Answer(ActionClose); }
    void Answer(const std::function<void()>& action);

    Ref<Label> txtRuby, m_TxtGold, m_TxtMissions;
    Ref<Label> m_TxtOwnLevel, m_TxtOwnRuby, m_TxtOwnGold, m_TxtOwnMissions;
    List<Ref<Object>> m_More; // gold and missions of both
};
