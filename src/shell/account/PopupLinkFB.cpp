/*
 * Shows the account's progress beside the device's and lets the player choose between them. The
 * caller sets the actions, ShowInfo fills the labels, and each button hands its action to Answer.
 */
#include "shell/account/PopupLinkFB.h"

#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "engine/values/Number.h"

REFLECT_COMPONENT(PopupLinkFB, PopupBase,
                  FIELDS(txtLevel, txtRuby, m_TxtGold, m_TxtMissions, m_TxtOwnLevel, m_TxtOwnRuby, m_TxtOwnGold,
                         m_TxtOwnMissions, m_More),
                  METHODS(OnClickSyncServer, OnClickOverrideServer, ClickClose))

static std::string CountWon(const Rows<DBPlayerMission>& missions) {
    return std::to_string(std::ranges::count_if(missions, [](const auto& mission) { return mission->is_complete; }));
}

void PopupLinkFB::ShowInfo(const LinkFBInfo& info) {
    const auto save = DBHelper::GetGameData();
    txtLevel->SetText(std::to_string(info.slevel));
    txtRuby->SetText(std::to_string(info.sruby));
    m_TxtOwnLevel->SetText(std::to_string(save ? save->level : 0));
    m_TxtOwnRuby->SetText(std::to_string(save ? save->ruby : 0));
    // Gold decides for both: without it, the rows of gold and missions are hidden, even if
    // missions were passed.
    for (const auto& more : m_More) more->SetActive(info.gold.has_value());
    if (info.gold && save) {
        m_TxtGold->SetText(Grouped(double(*info.gold)));
        m_TxtMissions->SetText(CountWon(info.missions));
        m_TxtOwnGold->SetText(Grouped(double(save->gold)));
        m_TxtOwnMissions->SetText(CountWon(DBHelper::GetList<DBPlayerMission>()));
    }
    Show();
}

void PopupLinkFB::Answer(const std::function<void()>& action) {
    // The action is a member of this popup, so it runs before the removal. A button without one
    // just closes.
    if (action) action();
    RemovePopup();
}
