#include "framework/rules/TimeFrames.h"

#include "framework/objects/SimpleLog.h"

namespace {

constexpr std::int64_t kSecond = DateTime::kTicksPerSecond, kHour = 3600 * kSecond, kDay = 24 * kHour;

DateTime After(DateTime start, std::int64_t ticks) { return {start.ticks + ticks, start.kind}; }

// The frame since `origin` that holds the time.
TimeFrame Count(DateTime origin, DateTime time, std::int64_t unit, int interval, const std::string& prefix) {
    const std::int64_t passed = (time.ticks - origin.ticks) / unit;
    const std::int64_t index = interval == 0 ? 0 : passed / interval;
    const DateTime start = After(origin, index * interval * unit);
    return {start, After(start, interval * unit), static_cast<int>(index), prefix + std::to_string(index)};
}

}

namespace MyUtils {

TimeFrame GetTimeFrame(int hourInterval, DateTime time_to_check) {
    const DateTime day = time_to_check.Date();
    const DateTime lastSecond = After(day, kDay - kSecond);
    const int count = hourInterval > 0 ? 24 / hourInterval : 0;
    TimeFrame frame{day, lastSecond, 0, ""};
    if (count > 0) {
        const std::int64_t length = hourInterval * kHour;
        // An instant on a boundary belongs to the earlier frame.
        const std::int64_t index = std::max<std::int64_t>(time_to_check.ticks - day.ticks - 1, 0) / length;
        if (index < count)
            frame = {After(day, index * length), std::min(After(day, (index + 1) * length), lastSecond),
                     static_cast<int>(index), ""};
    }
    const auto date = day.Split();
    for (const int part : {date.year, date.month, date.day}) frame.key += std::to_string(part) + "_";
    frame.key += std::to_string(frame.index);
    return frame;
}
Text GetTimeFrameStr(int hour_interval, DateTime timeCheck) { return GetTimeFrame(hour_interval, timeCheck).key; }
Text GetTimeFrameNow(int hour_interval) { return GetTimeFrameStr(hour_interval, Time::UtcNow()); }

TimeFrame GetTimeFrameOfYear(int daysInterval, DateTime time_to_check) {
    const int year = time_to_check.Split().year;
    const DateTime newYear = DateTime::Of({.year = year}, time_to_check.kind);
    const TimeFrame frame = Count(newYear, time_to_check, kDay, daysInterval, std::to_string(year) + "_");
    const int day = frame.index * daysInterval;
    SimpleLog::Log("Day of Year:", day, day + daysInterval, frame.index);
    return frame;
}
TimeFrame GetTimeFrameHoursSince2000(int hoursInterval, DateTime timeToCheck) {
    return Count(DateTime::Of({.year = 2000}, timeToCheck.kind), timeToCheck, kHour, hoursInterval, "h_");
}

double GetCurrentTimeInSeconds() { return Time::UtcNow().UnixSeconds(); }
double GetCurrentTimeInMilliseconds() { return GetCurrentTimeInSeconds() * 1000; }

}
