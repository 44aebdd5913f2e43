/*
 * Empties the list, adds one blank cell per task and opens the popup; only the number of tasks
 * matters, not what they hold.
 */
#include "features/daily/PopupDailyMissionTask.h"

#include "framework/objects/ObjectUtils.h"

REFLECT_COMPONENT(DailyMissionTaskItem, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(PopupDailyMissionTask, PopupBase, FIELDS(m_ListTasks, m_PrefabTaskItem), METHODS())

void PopupDailyMissionTask::Show(const Rows<DBDailyMissionTask>& tasks) {
    MyUtils::RemoveAllChildrenObject(*m_ListTasks);
    for (int i = 0; i < tasks.Count(); i++) MyUtils::AddCell(m_PrefabTaskItem, *m_ListTasks);
    Show();
}
