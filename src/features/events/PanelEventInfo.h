#pragma once
#include "data/records/FeatureConfig.h"
#include "engine/ui/UI.h"

class EventTaskInfo;

// An event's tasks, and the time until they start over.
class PanelEventInfo : public Component {
    COMPONENT(PanelEventInfo)
public:
    std::function<void()> onNewFrame;

    void Show(bool isVisible) { SetActive(isVisible); }
    void UpdateEvent(const Row<DBEvent>& event);

protected:
    void OnUpdate() override;

private:
    void ShowTasks();
    std::function<void()> ShowTasksLater();
    void ShowCountdown();
    void Claim(const DBEventTask& task);
    void ShowClaimed(int taskId, const Map<Text, int>& tokens);
    void WatchAd(const DBEventTask& task);
    void PassByRuby(const DBEventTask& task);

    Ref<Object> listTaskHolder;
    Ref<EventTaskInfo> m_PrefabTask;
    Ref<Label> txtCountdown;
    Row<DBEvent> m_Event;
    Text m_Frame; // of the last look at the clock
    double nextUpdate = 0;
};
