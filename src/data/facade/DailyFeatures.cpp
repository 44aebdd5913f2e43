/*
 * Looks up the rows behind daily missions, gifts, assignments and events, and fills in a new row
 * where the player has none yet. Except in GetPlayerAssignmentData, the new row gets the values
 * that were searched for, so that the same search finds it once it is stored. Configuration rows
 * are returned as found, so a single one can be none.
 */
#include "data/facade/DailyFeatures.h"

#include "data/facade/NewRow.h"
#include "data/facade/Rows.h"
#include "engine/core/Time.h"

namespace DBHelper {

Row<DBPlayerDailyMission> GetPlayerDailyMission(int dailyMissionId, const Text& time_frame) {
    return OrNewRow(DBQueries::GetPlayerDailyMission(dailyMissionId, time_frame), [&](DBPlayerDailyMission& row) {
        row.daily_mission_ref_id = dailyMissionId;
        row.time_frame = time_frame;
    });
}
Row<DBPlayerDailyMissionTask> GetListPlayerDailyMissionTaskById(const Text& action, int reset_count,
                                                                const Text& time_frame) {
    const auto found = DBQueries::GetListPlayerDailyMissionTaskById(action, reset_count, time_frame);
    return OrNewRow(found, [&](DBPlayerDailyMissionTask& row) {
        row.action = action;
        row.reset_count = reset_count;
        row.time_frame = time_frame;
    });
}

Rows<DBDailyGift> GetDailyGiftConfig(const Text& type) {
    return GetListWhere<DBDailyGift>([&](const auto& row) { return row.type == type; });
}
Row<DBPlayerDailyGift> GetPlayerDailyGift(const Text& type) {
    const auto found = GetFirstWhere<DBPlayerDailyGift>([&](const auto& row) { return row.type == type; });
    return OrNewRow(found, [&](DBPlayerDailyGift& row) {
        // The day is the local one, so it changes at the player's own midnight. A new row starts
        // with both days on today and nothing checked.
        const DateTime today = DayOf(Time::LocalNow());
        row.type = type;
        row.data = DailyGiftData{.check = Map<int, int>::Empty(), .first_day = today, .last_day = today};
    });
}
Rows<DBDailySub> GetListDailySubs() { return GetList<DBDailySub>(); }
Row<DBDailySub> GetDailySubById(int subId) {
    return GetFirstWhere<DBDailySub>([&](const auto& row) { return row.subId == subId; });
}

Row<DBPlayerAssignment> GetPlayerAssignmentById(int id) {
    return OrNewRow(DBQueries::GetPlayerAssignmentById(id), [&](DBPlayerAssignment& row) {
        row.assignment_ref_id = id;
        row.hero_uids = "";
    });
}
std::pair<Row<DBPlayerAssignmentData>, bool> GetPlayerAssignmentData() {
    const auto found = DBQueries::GetPlayerAssignmentData(GetPlayerId());
    const auto row = OrNewRow(found, [](DBPlayerAssignmentData& fresh) {
        fresh.reset_time = Time::UtcNow();
        fresh.list_mission = List<int>::Empty();
    });
    // The flag comes from the query's result, since the row is filled in either way and no longer
    // tells whether it was there.
    return {row, !found};
}

Rows<DBEvent> GetListActiveEvent() {
    // Read once, so that all events are judged at the same moment.
    const DateTime now = Time::UtcNow();
    // The start counts and the end doesn't: an event from 10:00 to 12:00 UTC is listed at 10:00
    // and gone at 12:00.
    return GetListWhere<DBEvent>(
        [&](const auto& event) { return event.show && event.start_date <= now && now < event.end_date; });
}
Rows<DBEventTask> GetListEventTask() { return GetList<DBEventTask>(); }
Row<DBPlayerEventTask> GetPlayerEventTask(const Text& action, const Text& time_frame) {
    // Both keys are texts, so a swapped pair would still compile; the order of the columns has to
    // match that of the arguments below.
    constexpr RowQuery<DBPlayerEventTask, Text, Text> find{"action", "time_frame"};
    return OrNewRow(find(action, time_frame), [&](DBPlayerEventTask& row) {
        row.action = action;
        row.time_frame = time_frame;
        row.time = Time::UtcNow();
    });
}

}
