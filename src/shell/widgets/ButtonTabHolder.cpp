/*
 * Connects a row of tabs to one listener. A click goes from the button to ButtonTab, through
 * ClickTab to the holder, which marks the tab and then calls OnTabSelected. The screen should set
 * OnTabSelected before the holder starts if it wants to hear of the first choice.
 */
#include "shell/widgets/ButtonTabHolder.h"

#include "engine/core/UnlessGone.h"
#include "framework/assets/AssetLoaders.h"

REFLECT_COMPONENT(ButtonTab, Component,
                  FIELDS(tabId, img_selected, img_non_selected, txtTitle, icon, color_selected, color_not_select),
                  METHODS(OnClick))
REFLECT_COMPONENT(ButtonTabHolder, Component, FIELDS(listButtonTabs, selectedTab, clickOnStart, changeTabOnClick),
                  METHODS())

void ButtonTab::OnStart() {
    if (auto* button = GetComponent<Button>()) button->SetClick(this, [this] { OnClick(); });
}

void ButtonTab::SetValue(const Text& title, int id) {
    if (txtTitle) txtTitle->SetText(title);
    tabId = id;
}

void ButtonTab::SetSelected(bool isSelected) {
    if (img_selected) img_selected->SetActive(isSelected);
    if (img_non_selected) img_non_selected->SetActive(!isSelected);
    const Color color = isSelected ? color_selected : color_not_select;
    if (txtTitle) txtTitle->SetColor(color);
    if (icon) icon->SetColor(color);
}

void ButtonTab::SetIcon(const Text& imageName, const Text& path) {
    if (icon) icon->SetPicture(GameUtils::LoadImage(imageName, path));
}

void ButtonTab::OnClick() {
    if (ClickTab) ClickTab(tabId);
}

void ButtonTabHolder::AddClick() {
    for (const auto& tab : listButtonTabs) {
        // Assigned, not appended, so running this again does not make a click count twice.
        // UnlessGone guards against a tab that outlives the holder.
        tab->ClickTab = UnlessGone(this, &ButtonTabHolder::OnClickTab);
        if (clickOnStart) tab->SetSelected(false);
    }
    // The opening tab goes the same way as a click, so the screen fills its content too. Without
    // changeTabOnClick no tab is marked until the screen calls SetTab.
    if (clickOnStart) OnClickTab(selectedTab);
}

void ButtonTabHolder::OnClickTab(int tabId) {
    // Marked before telling, so the listener already finds the new selectedTab and may still
    // override it.
    if (changeTabOnClick) SetTab(tabId);
    if (OnTabSelected) OnTabSelected(tabId);
}

void ButtonTabHolder::SetTab(int tabId) {
    selectedTab = tabId;
    // An unknown id leaves no tab marked, yet selectedTab keeps it.
    for (const auto& tab : listButtonTabs) tab->SetSelected(tab->tabId == tabId);
}

void ButtonTabHolder::HideOtherTab(int tabId) {
    // Only hides; the tab with this id is not shown again if it was hidden.
    for (const auto& tab : listButtonTabs)
        if (tab->tabId != tabId) tab->SetDisable(true);
}
