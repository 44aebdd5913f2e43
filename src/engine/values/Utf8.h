#pragma once
#include <string_view>

// Characters of UTF-8 texts. A stray byte counts as a character of its own.
namespace Utf8 {
constexpr bool IsInside(char c) { return (static_cast<unsigned char>(c) & 0xc0) == 0x80; }

// Where the next character begins.
constexpr std::size_t Next(std::string_view text, std::size_t at) {
    do at++;
    while (at < text.size() && IsInside(text[at]));
    return at;
}
constexpr std::size_t Previous(std::string_view text, std::size_t at) {
    do at--;
    while (at > 0 && IsInside(text[at]));
    return at;
}
constexpr int Count(std::string_view text) {
    int count = 0;
    for (std::size_t at = 0; at < text.size(); at = Next(text, at)) count++;
    return count;
}
constexpr std::string_view First(std::string_view text, int characters) {
    std::size_t at = 0;
    while (at < text.size() && characters-- > 0) at = Next(text, at);
    return text.substr(0, at);
}
}
