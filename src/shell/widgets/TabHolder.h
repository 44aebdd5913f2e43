#pragma once
#include "shell/widgets/ButtonTabHolder.h"

// A page of a TabHolder.
class TabView : public Component {
    COMPONENT(TabView)
public:
    int tabId = 0;
};

// Tabs that switch their pages themselves; it starts on page 0.
class TabHolder : public Component {
    COMPONENT(TabHolder)
public:
    List<Ref<ButtonTab>> listButtonTabs;

    void OnClickTab(int tabId);
    void UpdateUI();
    void DisableTab(int tabId);
    void EnableAllTab();

protected:
    void OnStart() override;

private:
    List<Ref<TabView>> listTabs;
    int selectedTab = 0;
};
