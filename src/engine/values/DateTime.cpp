#include "engine/values/DateTime.h"

#include <ctime>

namespace {
constexpr std::int64_t kTicksPerDay = 86400 * DateTime::kTicksPerSecond;

// Days since 0001-01-01 of a date in the Gregorian calendar.
std::int64_t DaysOf(int year, int month, int day) {
    year -= month <= 2;
    const int era = year / 400, yearOfEra = year - era * 400;
    const int dayOfYear = (153 * (month + (month > 2 ? -3 : 9)) + 2) / 5 + day - 1;
    const int dayOfEra = yearOfEra * 365 + yearOfEra / 4 - yearOfEra / 100 + dayOfYear;
    return std::int64_t(era) * 146097 + dayOfEra - 306;
}

int OffsetSeconds(std::int64_t unixSeconds) {
    std::time_t t = static_cast<std::time_t>(unixSeconds);
    std::tm local{};
    localtime_r(&t, &local);
    return static_cast<int>(local.tm_gmtoff);
}

std::string Format(const DateTime& t, char between) {
    const DateTime::Parts p = t.Split();
    char text[40];
    std::snprintf(text, sizeof text, "%04d-%02d-%02d%c%02d:%02d:%02d", p.year, p.month, p.day, between, p.hour,
                  p.minute, p.second);
    return text;
}
}

DateTime DateTime::Of(const Parts& p, Kind kind) {
    const std::int64_t seconds = DaysOf(p.year, p.month, p.day) * 86400 + p.hour * 3600 + p.minute * 60 + p.second;
    return {seconds * kTicksPerSecond + p.millisecond * std::int64_t(10'000), kind};
}
DateTime DateTime::FromUnixSeconds(double seconds) {
    return {kUnixEpoch + std::int64_t(seconds * double(kTicksPerSecond)), Kind::Utc};
}

DateTime::Parts DateTime::Split() const {
    const std::int64_t days = ticks / kTicksPerDay + 306;
    const int era = int(days / 146097), dayOfEra = int(days % 146097);
    const int yearOfEra = (dayOfEra - dayOfEra / 1460 + dayOfEra / 36524 - dayOfEra / 146096) / 365;
    const int dayOfYear = dayOfEra - (365 * yearOfEra + yearOfEra / 4 - yearOfEra / 100);
    const int shifted = (5 * dayOfYear + 2) / 153;
    Parts p;
    p.day = dayOfYear - (153 * shifted + 2) / 5 + 1;
    p.month = shifted + (shifted < 10 ? 3 : -9);
    p.year = yearOfEra + era * 400 + (p.month <= 2);
    const std::int64_t rest = ticks % kTicksPerDay;
    const int seconds = int(rest / kTicksPerSecond);
    p.hour = seconds / 3600;
    p.minute = seconds / 60 % 60;
    p.second = seconds % 60;
    p.millisecond = int(rest % kTicksPerSecond / 10'000);
    return p;
}

int DateTime::DayOfWeek() const { return int((ticks / kTicksPerDay + 1) % 7); }
int DateTime::DayOfYear() const { return int(ticks / kTicksPerDay - DaysOf(Split().year, 1, 1)) + 1; }
DateTime DateTime::Date() const { return {ticks - ticks % kTicksPerDay, kind}; }

DateTime DateTime::ToLocal() const {
    if (kind == Kind::Local) return *this;
    const int offset = OffsetSeconds((ticks - kUnixEpoch) / kTicksPerSecond);
    return {ticks + offset * kTicksPerSecond, Kind::Local};
}
DateTime DateTime::ToUtc() const {
    if (kind == Kind::Utc) return *this;
    const std::int64_t asUtc = (ticks - kUnixEpoch) / kTicksPerSecond;
    const int offset = OffsetSeconds(asUtc - OffsetSeconds(asUtc));
    return {ticks - offset * kTicksPerSecond, Kind::Utc};
}

std::string DateTime::ToColumn() const { return Format(*this, ' '); }

std::string DateTime::ToIso() const {
    std::string text = Format(*this, 'T');
    if (std::int64_t fraction = ticks % kTicksPerSecond) {
        char digits[16];
        std::snprintf(digits, sizeof digits, ".%07d", int(fraction));
        text += digits;
        while (text.back() == '0') text.pop_back();
    }
    if (kind == Kind::Utc) return text + "Z";
    if (kind == Kind::Unspecified) return text;
    const int minutes = int((ticks - ToUtc().ticks) / kTicksPerSecond / 60);
    char offset[16];
    std::snprintf(offset, sizeof offset, "%c%02d:%02d", minutes < 0 ? '-' : '+', std::abs(minutes) / 60,
                  std::abs(minutes) % 60);
    return text + offset;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    const std::string s(text);
    Parts p;
    int read = 0;
    if (std::sscanf(s.c_str(), "%4d-%2d-%2d%n", &p.year, &p.month, &p.day, &read) != 3) return std::nullopt;
    static constexpr int kDays[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    const bool isLeap = p.year % 4 == 0 && (p.year % 100 != 0 || p.year % 400 == 0);
    if (p.year < 1 || p.month < 1 || p.month > 12 || p.day < 1) return std::nullopt;
    if (p.day > kDays[p.month - 1] + (isLeap && p.month == 2)) return std::nullopt;
    std::size_t at = std::size_t(read);
    if (at == s.size()) return Of(p);
    if (s[at] != ' ' && s[at] != 'T') return std::nullopt;
    if (std::sscanf(s.c_str() + at + 1, "%2d:%2d:%2d%n", &p.hour, &p.minute, &p.second, &read) != 3)
        return std::nullopt;
    if (p.hour < 0 || p.hour > 23 || p.minute < 0 || p.minute > 59 || p.second < 0 || p.second > 59)
        return std::nullopt;
    at += 1 + std::size_t(read);
    DateTime result = Of(p);
    if (at < s.size() && s[at] == '.')
        for (std::int64_t unit = kTicksPerSecond / 10; ++at < s.size() && s[at] >= '0' && s[at] <= '9'; unit /= 10)
            result.ticks += (s[at] - '0') * unit;
    if (at == s.size()) return result;
    if (s[at] == 'Z' && at + 1 == s.size()) {
        result.kind = Kind::Utc;
        return result;
    }
    int hours = 0, minutes = 0;
    if ((s[at] != '+' && s[at] != '-') || std::sscanf(s.c_str() + at + 1, "%2d:%2d", &hours, &minutes) != 2)
        return std::nullopt;
    const int sign = s[at] == '-' ? -1 : 1;
    result.ticks -= sign * (hours * 60 + minutes) * 60 * kTicksPerSecond;
    result.kind = Kind::Utc;
    return result.ToLocal();
}
