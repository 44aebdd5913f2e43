#pragma once
#include <charconv>
#include <optional>
#include <string_view>

// A whole text as a number, whatever the system's locale says; none when it is anything else.
template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    T value{};
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, value);
    if (error != std::errc() || stop != end) return std::nullopt;
    return value;
}
