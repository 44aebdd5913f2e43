#pragma once
#include "data/records/FeatureConfig.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class DailyMissionTaskItem : public Component {
    COMPONENT(DailyMissionTaskItem)
};

// A blank row for each task of a mission.
// Nothing uses it yet.
class PopupDailyMissionTask : public SingletonPopup<PopupDailyMissionTask> {
    COMPONENT(PopupDailyMissionTask)
public:
    using PopupBase::Show;
    void Show(const Rows<DBDailyMissionTask>& tasks);

private:
    Ref<Object> m_ListTasks;
    Ref<DailyMissionTaskItem> m_PrefabTaskItem;
};
