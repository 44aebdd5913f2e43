#pragma once
#include "data/records/FeatureConfig.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class DailyMissionTaskItem : public Component {
    COMPONENT(DailyMissionTaskItem)
};

// A blank row for each task of a mission.
class PopupDailyMissionTask : public SingletonPopup<PopupDailyMissionTask> {
    COMPONENT(PopupDailyMissionTask)
public:
    Ref<Object> listTasks;
    Ref<DailyMissionTaskItem> prefabTaskItem;

    using PopupBase::Show;
    void Show(const Rows<DBDailyMissionTask>& tasks);
};
