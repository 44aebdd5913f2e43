/*
 * Shows the page that has the selected tabId and marks the button with the same id. OnStart ties
 * the buttons to OnClickTab, which stores the id and has UpdateUI redraw all pages and buttons.
 */
#include "shell/widgets/TabHolder.h"

#include "engine/core/UnlessGone.h"

REFLECT_COMPONENT(TabView, Component, FIELDS(tabId), METHODS())
REFLECT_COMPONENT(TabHolder, Component, FIELDS(listButtonTabs, listTabs, selectedTab), METHODS())

void TabHolder::OnStart() {
    for (const auto& tab : listButtonTabs) tab->ClickTab = UnlessGone(this, &TabHolder::OnClickTab);
    OnClickTab(0);
}

void TabHolder::OnClickTab(int tabId) {
    selectedTab = tabId;
    UpdateUI();
}

void TabHolder::UpdateUI() {
    for (const auto& page : listTabs) page->SetActive(page->tabId == selectedTab);
    for (const auto& tab : listButtonTabs) tab->SetSelected(tab->tabId == selectedTab);
}

// Leaves selectedTab as it is, so disabling the tab that is open doesn't move the player to
// another.
void TabHolder::DisableTab(int tabId) {
    for (const auto& tab : listButtonTabs)
        if (tab->tabId == tabId) tab->SetDisable(true);
}

void TabHolder::EnableAllTab() {
    for (const auto& tab : listButtonTabs) tab->SetDisable(false);
}
