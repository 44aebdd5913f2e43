#pragma once
#include <functional>

#include "engine/ui/UI.h"

// A tab: one of its two looks is shown. Each of its parts may be missing.
class ButtonTab : public Component {
    COMPONENT(ButtonTab)
public:
    int tabId = 0;
    std::function<void(int tabId)> ClickTab;
    Ref<Object> img_selected;

    void SetValue(const Text& title, int id);
    void SetSelected(bool isSelected);
    void SetDisable(bool isDisabled) { SetActive(!isDisabled); }
    void SetIcon(const Text& imageName, const Text& path);
    void OnClick();

protected:
    void OnStart() override;

private:
    Ref<Object> img_non_selected;
    Ref<Label> txtTitle;
    Ref<Image> icon;
    Color color_selected, color_not_select; // of the title and the icon
};

// Tabs that tell which one was chosen; the screen switches its own content.
class ButtonTabHolder : public Component {
    COMPONENT(ButtonTabHolder)
public:
    List<Ref<ButtonTab>> listButtonTabs;
    int selectedTab = 0;
    bool changeTabOnClick = true; // else the screen decides, and calls SetTab
    std::function<void(int tabId)> OnTabSelected;

    void AddClick(); // again after tabs were added
    void OnClickTab(int tabId);
    void SetTab(int tabId); // without telling
    void HideOtherTab(int tabId);

protected:
    void OnStart() override { AddClick(); }

private:
    bool clickOnStart = true;
};
