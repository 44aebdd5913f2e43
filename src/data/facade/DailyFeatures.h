#pragma once
#include "data/store/DBQueries.h"

// What comes back each day or for a while: daily missions and gifts, assignments, events. Player rows that are missing
// are made up; a time_frame is the period's name (MyUtils::GetTimeFrame).
namespace DBHelper {

// ---- daily missions
constexpr auto GetListDailyMissions = DBQueries::GetListDailyMissions;
constexpr auto GetListDailyMissionTasks = DBQueries::GetListDailyMissionTasks;
constexpr auto GetListPlayerDailyMissionTasks = DBQueries::GetListPlayerDailyMissionTasks;
Row<DBPlayerDailyMission> GetPlayerDailyMission(int dailyMissionId, const Text& time_frame);
Row<DBPlayerDailyMissionTask> GetListPlayerDailyMissionTaskById(const Text& action, int reset_count,
                                                                const Text& time_frame);

// ---- gifts and subscriptions
Rows<DBDailyGift> GetDailyGiftConfig(const Text& type);
Row<DBPlayerDailyGift> GetPlayerDailyGift(const Text& type); // its days are local ones
// A day of the calendar is the same one everywhere, so it is kept without a zone.
inline DateTime DayOf(const DateTime& time) { return {time.Date().ticks}; }
Rows<DBDailySub> GetListDailySubs();
Row<DBDailySub> GetDailySubById(int subId);

// ---- assignments
constexpr auto GetListAssignment = DBQueries::GetListAssignment;
constexpr auto GetAssignmentById = DBQueries::GetAssignmentById;
constexpr auto GetListPlayerAssignment = DBQueries::GetListPlayerAssignment;
Row<DBPlayerAssignment> GetPlayerAssignmentById(int id);
std::pair<Row<DBPlayerAssignmentData>, bool> GetPlayerAssignmentData(); // and whether it is new

// ---- events
Rows<DBEvent> GetListActiveEvent(); // running now
Rows<DBEventTask> GetListEventTask();
inline constexpr ListQuery<DBPlayerEventTask, Text> GetListPlayerEventTasks{"time_frame"};
Row<DBPlayerEventTask> GetPlayerEventTask(const Text& action, const Text& time_frame);

}
