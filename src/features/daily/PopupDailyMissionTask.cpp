#include "features/daily/PopupDailyMissionTask.h"

#include "framework/objects/ObjectUtils.h"

REFLECT_COMPONENT(DailyMissionTaskItem, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(PopupDailyMissionTask, PopupBase, FIELDS(listTasks, prefabTaskItem), METHODS())

void PopupDailyMissionTask::Show(const Rows<DBDailyMissionTask>& tasks) {
    MyUtils::RemoveAllChildrenObject(*listTasks);
    for (int i = 0; i < tasks.Count(); i++) MyUtils::AddCell(prefabTaskItem, *listTasks);
    Show();
}
