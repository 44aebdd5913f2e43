#pragma once
#include <charconv>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

// Numbers and their texts, whatever the system's locale says.

// A whole text as a number; none when it is anything else.
template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    T value{};
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, value);
    if (error != std::errc() || stop != end) return std::nullopt;
    return value;
}

// As people fill tables: blanks around, a sign; real ones also as "1,500.5", "5-", "(5)" for -5 or "1e3".
std::optional<int> ReadInt(std::string_view text);
std::optional<double> ReadReal(std::string_view text);

std::string ToText(double value); // up to 15 digits that count
std::string ToText(float value);  // up to 7
// Halves are rounded away from zero: Decimals(2.345, 0, 2) is "2.35", Decimals(2, 0, 2) is "2".
std::string Decimals(double value, int fewest, int most);
std::string Decimals(float value, int fewest, int most);
std::string Grouped(double value); // "12,345"

// Cut toward zero and held in range; what is no number gives 0.
int ToInt(double value);
std::int64_t ToLong(double value);
// A sum that stays at the type's limit instead of running over.
template <class T>
T AddHeld(T a, std::int64_t b) {
    T sum{};
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return b < 0 ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
}
