/*
 * Runs the event screen: a banner, a tab for each active event, and a store tab at the end.
 * ShowEvents reads the list and rebuilds banner and tabs from it, then picks a tab, which shows
 * one of the two panels and fills it. The same path runs at the start and whenever the task panel
 * reports a new frame. A tab's id is its place in the list of events, and the list's size is the
 * store's id, so list and tabs have to change together.
 */
#include "features/events/SceneEvent.h"

#include "data/facade/Account.h"
#include "data/facade/DailyFeatures.h"
#include "economy/tasks/EventUtils.h"
#include "features/events/PanelEventInfo.h"
#include "features/events/PanelEventStore.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"
#include "shell/widgets/ButtonTabHolder.h"

REFLECT_COMPONENT(SceneEvent, MyScene,
                  FIELDS(buttonTabList, m_PrefabTab, panelEventInfo, panelEventStore, eventImage, txtEventName,
                         txtEndEvent),
                  METHODS(UpdateEventToken))

using LanguageUtils::GetLocalizeShort;

static void GoHome() { SceneHome::ReturnFrom("event"); }

// Observed just while enabled. OnDisable leaves again, so a disabled scene isn't notified.
void SceneEvent::OnEnable() { Notifications::Observe(this, GameEvent::EVENT_UPDATE_EVENT_TOKEN); }
void SceneEvent::OnDisable() { Notifications::Leave(this); }

void SceneEvent::OnStart() {
    MyScene::OnStart();
    UIHeader& header = *UIHeader::getInstance();
    header.ShowBtnBack(GoHome);
    header.Show();
    header.ShowTokenInfo();
    header.ShowTitle(LanguageUtils::Caption("event"));

    // Both callbacks are set before the first ShowEvents, which already chooses a tab.
    buttonTabList->OnTabSelected = [this](int tabId) { OnTabSelect(tabId); };
    panelEventInfo->onNewFrame = [this] { ShowEvents(); }; // the event may have ended with the frame
    ShowEvents();
    HMGameLog::LogShowEvent();
}

void SceneEvent::ShowEvents() {
    listEvents = DBHelper::GetListActiveEvent();
    ShowBanner();
    ShowTabs();
    // With two events, tab 1 stays chosen, while 2, the store, goes back to 0. Without events 0 is
    // the store itself, so there is always a tab to choose.
    buttonTabList->OnClickTab(buttonTabList->selectedTab < listEvents.Count() ? buttonTabList->selectedTab : 0);
    // Remembers the frame whose events the player has now seen.
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_LAST_EVENT_TIME_FRAME, EventUtils::GetCurrentEventFrame());
}

void SceneEvent::ShowBanner() {
    eventImage->SetActive(!listEvents.empty());
    if (listEvents.empty()) {
        txtEventName->SetText("");
        return txtEndEvent->SetText(GetLocalizeShort("no_event"));
    }
    // The banner describes the first active event, whichever tab is chosen.
    const DBEvent& first = *listEvents[0];
    // The difference of the times is in seconds: 7200 become 120 minutes.
    const int minutesLeft = ToInt((first.end_date - Time::UtcNow()) / 60);
    GameUtils::LoadEventImage(eventImage->GetObject(), first.name_code);
    txtEventName->SetText(GetLocalizeShort("event_name_" + first.name_code));
    txtEndEvent->SetText(GetLocalizeShort("event_end_in") + " " + MyUtils::FormatTimeDayOrHour(minutesLeft));
}

void SceneEvent::ShowTabs() {
    MyUtils::RemoveAllChildrenObject(*buttonTabList->GetObject());
    // AddTab numbers a tab by the length of this list, so old entries would shift the new ids.
    buttonTabList->listButtonTabs = {};
    for (const auto& event : listEvents) AddTab(GetLocalizeShort("event_name_short_" + event->name_code));
    tabStore = AddTab(LanguageUtils::Caption("store"));
    // Comes after the store tab is replaced, so that the notice lands on the new one.
    UpdateEventToken();
    buttonTabList->AddClick();
}

ButtonTab* SceneEvent::AddTab(const Text& title) {
    ButtonTab* tab = MyUtils::AddCell(m_PrefabTab, *buttonTabList->GetObject());
    // The count before adding is the new tab's id, so the first one gets 0.
    tab->SetValue(title, buttonTabList->listButtonTabs.Count());
    buttonTabList->listButtonTabs.Add(tab);
    return tab;
}

void SceneEvent::OnTabSelect(int tabId) {
    const bool isEvent = tabId < listEvents.Count();
    panelEventInfo->Show(isEvent);
    panelEventStore->Show(!isEvent);
    if (isEvent)
        panelEventInfo->UpdateEvent(listEvents[static_cast<std::size_t>(tabId)]);
    else
        panelEventStore->UpdateStore();
    HMGameLog::LogShowEventTab(isEvent ? "event" : "store");
}

void SceneEvent::UpdateEventToken() {
    const auto save = DBHelper::GetGameData();
    // A notification can come before the first tabs are built, since observing starts when the
    // scene is enabled. Without a saved game the notice is turned off.
    if (tabStore) MyUtils::ShowNoticeOnObject(tabStore->GetObject(), save && EventUtils::ShouldNoticeEventStore(*save));
}
