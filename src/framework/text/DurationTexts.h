#pragma once
#include "engine/values/Text.h"

// Short texts for countdowns.
namespace MyUtils {
Text FormatTimeHours(int hours);           // "5h", "2D 2h"
Text FormatTimeMinutes(int mins);          // "45m", "2h5m"
Text FormatTimeDayOrHour(int mins);        // "45m", "2h5m", "2D 2h"
Text FormatTimeSeconds(int seconds);       // "0m5s", "1h2m5s"
Text FormatTimeSecondsSimple(int seconds); // "1m5s", "1h2m"
Text ConvertSecondsToTime(float timer);    // "01:15", "62:05"
}
