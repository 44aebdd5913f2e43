/*
 * Declares the event screen, in which one list of events drives the banner, the tabs and the
 * choice between the task panel and the store.
 */
#pragma once
#include "data/records/FeatureConfig.h"
#include "engine/ui/UI.h"
#include "framework/scenes/MyScene.h"

class ButtonTab;
class ButtonTabHolder;
class PanelEventInfo;
class PanelEventStore;

// A tab for each running event, and a last one for the store.
class SceneEvent : public MyScene {
    COMPONENT(SceneEvent)
protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void ShowEvents();
    void ShowBanner();
    void ShowTabs();
    ButtonTab* AddTab(const Text& title);
    void OnTabSelect(int tabId);
    void UpdateEventToken();

    Ref<ButtonTabHolder> buttonTabList;
    Ref<ButtonTab> m_PrefabTab;
    Ref<PanelEventInfo> panelEventInfo;
    Ref<PanelEventStore> panelEventStore;
    Ref<Image> eventImage;
    Ref<Label> txtEventName, txtEndEvent;
    // Indexed by tab id, so it must not change without the tabs being rebuilt.
    Rows<DBEvent> listEvents;
    // Kept to put a notice on it later. It is empty until the tabs are first built.
    Ref<ButtonTab> tabStore;
};
