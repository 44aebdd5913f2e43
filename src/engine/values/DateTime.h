#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A point in time in steps of 100 ns since the first day of year 1, with what is known of its zone.
struct DateTime {
    enum class Kind : std::uint8_t { Unspecified, Utc, Local };

    static constexpr std::int64_t kTicksPerSecond = 10'000'000;
    static constexpr std::int64_t kUnixEpoch = 621'355'968'000'000'000;

    std::int64_t ticks = 0;
    Kind kind = Kind::Unspecified;

    struct Parts {
        int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
        int millisecond = 0;
    };

    static DateTime Of(const Parts& p, Kind kind = Kind::Unspecified);
    static DateTime FromUnixSeconds(double seconds);
    // "yyyy-MM-dd HH:mm:ss" or ISO 8601; none when it is neither.
    static std::optional<DateTime> Parse(std::string_view text);

    Parts Split() const;
    double UnixSeconds() const { return double(ticks - kUnixEpoch) / double(kTicksPerSecond); }
    int DayOfWeek() const; // Sunday is 0
    int DayOfYear() const;
    DateTime Date() const; // midnight of the same day
    DateTime ToLocal() const;
    DateTime ToUtc() const;
    std::string ToColumn() const; // "yyyy-MM-dd HH:mm:ss"
    std::string ToIso() const;    // keeps the kind: "Z", an offset, or neither

    DateTime AddSeconds(double s) const { return {ticks + std::int64_t(s * double(kTicksPerSecond)), kind}; }
    DateTime AddMinutes(double m) const { return AddSeconds(m * 60); }
    DateTime AddHours(double h) const { return AddSeconds(h * 3600); }
    DateTime AddDays(double d) const { return AddSeconds(d * 86400); }

    // Seconds between two points in time.
    friend double operator-(const DateTime& a, const DateTime& b) {
        return double(a.ticks - b.ticks) / double(kTicksPerSecond);
    }
    friend bool operator==(const DateTime& a, const DateTime& b) { return a.ticks == b.ticks; }
    friend auto operator<=>(const DateTime& a, const DateTime& b) { return a.ticks <=> b.ticks; }
};
