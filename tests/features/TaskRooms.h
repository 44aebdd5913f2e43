#pragma once
#include "backend/operations/AssignmentOperations.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "economy/assignments/AssignmentUtils.h"
#include "economy/daily/DailyMissionUtils.h"

inline void BuildRoom(HomeRoom id) {
    const auto room = DBHelper::GetPlayerRoom(static_cast<int>(id));
    room->level = 1;
    DBHelper::AddNewItem(room);
}

// Of 1 March 2026. The sets of daily missions begin at 0, 3 and 6.
inline void SetHour(int hour) {
    Time::SetWallClock(
        DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = hour, .minute = 1}, DateTime::Kind::Utc));
}
inline void LetMinutesPass(double minutes) { Time::SetWallClock(Time::UtcNow().AddMinutes(minutes)); }

// In place of this frame's draw.
inline void OfferJobs(const List<int>& ids) {
    const auto board = DBHelper::GetPlayerAssignmentData().first;
    board->list_mission = ids;
    DBService::AddNewItem(board);
}
