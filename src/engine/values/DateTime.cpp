/*
 * Converts between ticks of 100 ns and calendar fields, Unix time, local time and text. Of() and
 * Split() are the two directions between fields and ticks; text goes through them as well. The
 * kind travels with the ticks and decides whether ToLocal() and ToUtc() shift anything, with the
 * Unix epoch as the bridge to the system's time zone data.
 */
#include "engine/values/DateTime.h"

#include <chrono>
#include <ctime>

namespace chrono = std::chrono;

namespace {
constexpr std::int64_t kTicksPerDay = 86400 * DateTime::kTicksPerSecond;
constexpr chrono::sys_days kFirstDay = chrono::year(1) / 1 / 1;

// Days since 0001-01-01. Months and days beyond their range run over into the next.
std::int64_t DaysOf(int year, int month, int day) {
    // Adding months carries into the year, so month 13 of 2023 is January 2024; the day is simply
    // added afterwards.
    const chrono::year_month first = chrono::year(year) / 1 + chrono::months(month - 1);
    return (chrono::sys_days(first / 1) - kFirstDay).count() + day - 1;
}

chrono::sys_days DayOf(std::int64_t ticks) { return kFirstDay + chrono::days(ticks / kTicksPerDay); }

// The system zone's distance from UTC at that moment, daylight saving included; positive to the
// east.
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
    // The fields are only summed, so 90 minutes count as an hour and a half.
    const std::int64_t seconds = DaysOf(p.year, p.month, p.day) * 86400 + p.hour * 3600 + p.minute * 60 + p.second;
    return {seconds * kTicksPerSecond + p.millisecond * std::int64_t(10'000), kind};
}
DateTime DateTime::FromUnixSeconds(double seconds) {
    return {kUnixEpoch + std::int64_t(seconds * double(kTicksPerSecond)), Kind::Utc};
}

DateTime::Parts DateTime::Split() const {
    const chrono::year_month_day date = DayOf(ticks);
    Parts p{int(date.year()), int(unsigned(date.month())), int(unsigned(date.day()))};
    const std::int64_t rest = ticks % kTicksPerDay;
    const int seconds = int(rest / kTicksPerSecond);
    p.hour = seconds / 3600;
    p.minute = seconds / 60 % 60;
    p.second = seconds % 60;
    // Ticks below a millisecond are dropped here, so Of(Split()) doesn't give back the finest
    // digits, nor the kind unless it is passed on.
    p.millisecond = int(rest % kTicksPerSecond / 10'000);
    return p;
}

int DateTime::DayOfWeek() const { return int(chrono::weekday(DayOf(ticks)).c_encoding()); }
int DateTime::DayOfYear() const { return int(ticks / kTicksPerDay - DaysOf(Split().year, 1, 1)) + 1; }
DateTime DateTime::Date() const { return {ticks - ticks % kTicksPerDay, kind}; }

// An unspecified kind is taken as UTC here, but as local time in ToUtc().
DateTime DateTime::ToLocal() const {
    if (kind == Kind::Local) return *this;
    const int offset = OffsetSeconds((ticks - kUnixEpoch) / kTicksPerSecond);
    return {ticks + offset * kTicksPerSecond, Kind::Local};
}
DateTime DateTime::ToUtc() const {
    if (kind == Kind::Utc) return *this;
    const std::int64_t asUtc = (ticks - kUnixEpoch) / kTicksPerSecond;
    // The offset depends on the UTC moment that is still being sought. So the local reading is
    // first treated as UTC to get a near offset, and the offset is looked up again at the
    // corrected moment. With a zone at +1 hour, 12:00 local asks at 12:00 UTC first and then at
    // 11:00 UTC. The second look matters close to a daylight saving change.
    const int offset = OffsetSeconds(asUtc - OffsetSeconds(asUtc));
    return {ticks - offset * kTicksPerSecond, Kind::Utc};
}

std::string DateTime::ToColumn() const { return Format(*this, ' '); }

std::string DateTime::ToIso() const {
    std::string text = Format(*this, 'T');
    // Half a second is 5,000,000 ticks, written as ".5000000" and cut to ".5". The fraction isn't
    // 0, so the cutting stops at a digit before it reaches the point.
    if (std::int64_t fraction = ticks % kTicksPerSecond) {
        char digits[16];
        std::snprintf(digits, sizeof digits, ".%07d", int(fraction));
        text += digits;
        while (text.back() == '0') text.pop_back();
    }
    if (kind == Kind::Utc) return text + "Z";
    if (kind == Kind::Unspecified) return text;
    // The distance to UTC is the offset: 330 minutes become "+05:30". The sign is written apart,
    // because hours and minutes are taken from the absolute value.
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
    // %n stores how many characters were read and doesn't count as a field, so 3 means that the
    // whole date was there.
    if (std::sscanf(s.c_str(), "%4d-%2d-%2d%n", &p.year, &p.month, &p.day, &read) != 3) return std::nullopt;
    // ok() knows the lengths of months and leap years. Without it, Of() would quietly turn
    // 2023-02-29 into March 1.
    if (p.year < 1 || !(chrono::year(p.year) / p.month / p.day).ok()) return std::nullopt;
    std::size_t at = std::size_t(read);
    if (at == s.size()) return Of(p);
    if (s[at] != ' ' && s[at] != 'T') return std::nullopt;
    if (std::sscanf(s.c_str() + at + 1, "%2d:%2d:%2d%n", &p.hour, &p.minute, &p.second, &read) != 3)
        return std::nullopt;
    if (p.hour < 0 || p.hour > 23 || p.minute < 0 || p.minute > 59 || p.second < 0 || p.second > 59)
        return std::nullopt;
    // This count began behind the separator, hence the 1.
    at += 1 + std::size_t(read);
    DateTime result = Of(p);
    // The first digit is worth 1,000,000 ticks and the seventh 1. After that the unit is 0, so
    // further digits are passed over without effect.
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
    // 12:00+02:00 is 10:00 UTC, so the offset is subtracted. The result then comes back in the
    // system's zone, not in the one it was written in.
    result.ticks -= sign * (hours * 60 + minutes) * 60 * kTicksPerSecond;
    result.kind = Kind::Utc;
    return result.ToLocal();
}
