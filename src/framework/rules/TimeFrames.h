#pragma once
#include "engine/values/DateTime.h"
#include "engine/values/Text.h"

// Features reset on a fixed grid of time. A feature stores the key of the frame of its last reset, and resets when the
// current key differs. All times are UTC.
struct TimeFrame {
    DateTime start, end;
    int index = 0;
    Text key;
};

namespace MyUtils {
// Parts of a day: "2024_3_5_2". The whole day when the interval doesn't fit into it.
TimeFrame GetTimeFrame(int hourInterval, DateTime time_to_check);
Text GetTimeFrameStr(int hour_interval, DateTime timeCheck);
Text GetTimeFrameNow(int hour_interval);
// Counted from 1 January: "2024_32". The last frame of a year may reach into the next, which starts again at 0.
TimeFrame GetTimeFrameOfYear(int daysInterval, DateTime time_to_check);
// Counted from the year 2000, across midnights: "h_35322".
TimeFrame GetTimeFrameHoursSince2000(int hoursInterval, DateTime timeToCheck);

double GetCurrentTimeInSeconds(); // since 1970, with the fraction
double GetCurrentTimeInMilliseconds();
}
