#include "framework/text/DurationTexts.h"

static std::string Part(int amount, const char* unit) { return std::to_string(amount) + unit; }

namespace MyUtils {

Text FormatTimeHours(int hours) {
    return hours < 24 ? Part(hours, "h") : Part(hours / 24, "D ") + Part(hours % 24, "h");
}
Text FormatTimeMinutes(int mins) { return mins < 60 ? Part(mins, "m") : Part(mins / 60, "h") + Part(mins % 60, "m"); }
Text FormatTimeDayOrHour(int mins) { return mins < 24 * 60 ? FormatTimeMinutes(mins) : FormatTimeHours(mins / 60); }
Text FormatTimeSeconds(int seconds) {
    const std::string hours = seconds < 3600 ? "" : Part(seconds / 3600, "h");
    return hours + Part(seconds / 60 % 60, "m") + Part(seconds % 60, "s");
}
Text FormatTimeSecondsSimple(int seconds) {
    return seconds < 3600 ? FormatTimeSeconds(seconds) : Part(seconds / 3600, "h") + Part(seconds / 60 % 60, "m");
}
Text ConvertSecondsToTime(float timer) {
    const long seconds = std::lround(timer);
    char text[32];
    std::snprintf(text, sizeof text, "%02ld:%02ld", seconds / 60, seconds % 60);
    return text;
}

}
