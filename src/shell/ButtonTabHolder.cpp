/*
 * Runs a row of tabs: a click goes from the tab over ClickTab to the holder, which marks the tab
 * and then tells the screen.
 */
#include "shell/ButtonTabHolder.h"

REFLECT_COMPONENT(ButtonTab, Component, FIELDS(tabId, img_selected, img_non_selected, txtTitle), METHODS(OnClick))
REFLECT_COMPONENT(ButtonTabHolder, Component, FIELDS(listButtonTabs, selectedTab), METHODS())

void ButtonTab::SetValue(const Text& title, int id) {
    txtTitle->SetText(title);
    tabId = id;
}
void ButtonTab::SetSelected(bool isSelected) {
    img_selected->SetActive(isSelected);
    img_non_selected->SetActive(!isSelected);
}
void ButtonTab::OnClick() {
    if (ClickTab) ClickTab(tabId);
}

void ButtonTabHolder::OnCreate() {
    // Tabs put into the list after this have no handler.
    for (const auto& tab : listButtonTabs)
        if (tab) tab->ClickTab = [holder = Ref(this)](int id) { holder->OnClickTab(id); };
}
void ButtonTabHolder::OnClickTab(int tabId) {
    // Marked first, so that the listener already finds the new selectedTab.
    SetTab(tabId);
    if (OnTabSelected) OnTabSelected(tabId);
}
void ButtonTabHolder::SetTab(int tabId) {
    selectedTab = tabId;
    for (const auto& tab : listButtonTabs) tab->SetSelected(tab->tabId == tabId);
}
