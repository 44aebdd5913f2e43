#pragma once
#include <functional>

#include "engine/ui/UI.h"

// A tab: one of its two looks is shown.
class ButtonTab : public Component {
    COMPONENT(ButtonTab)
public:
    int tabId = 0;
    std::function<void(int tabId)> ClickTab;
    Ref<Object> img_selected, img_non_selected;
    Ref<Label> txtTitle;

    void SetValue(const Text& title, int id);
    void SetSelected(bool isSelected);
    void OnClick();
};

// Tabs that tell which one was chosen; the screen switches its own content.
class ButtonTabHolder : public Component {
    COMPONENT(ButtonTabHolder)
public:
    List<Ref<ButtonTab>> listButtonTabs;
    int selectedTab = 0;
    std::function<void(int tabId)> OnTabSelected;

    void OnClickTab(int tabId);
    void SetTab(int tabId); // without telling

protected:
    void OnCreate() override;
};
