/*
 * Replaces secret values in a text with "..." for the log: token=abc&x=1 becomes token=...&x=1.
 * Redacted finds each "token", SecretAfter locates the value and EndOfValue its end.
 */
#include "backend/api/Redacted.h"

// Where the value after a name begins, in an address or in JSON; numbers such as "shop_token":5 are no secrets.
static std::size_t SecretAfter(const std::string& text, std::size_t nameEnd) {
    if (text[nameEnd] == '=') return nameEnd + 1;
    const std::size_t colon = text[nameEnd] == '"' ? text.find_first_not_of(" \t\r\n", nameEnd + 1) : std::string::npos;
    if (colon == std::string::npos || text[colon] != ':') return std::string::npos;
    const std::size_t quote = text.find_first_not_of(" \t\r\n", colon + 1);
    return quote != std::string::npos && text[quote] == '"' ? quote + 1 : std::string::npos;
}

static std::size_t EndOfValue(const std::string& text, std::size_t start) {
    if (text[start - 1] == '=') return std::min(text.find('&', start), text.size());
    // A backslash skips the next character too, so an escaped quote doesn't end the value; the
    // step may pass the end of the text, hence the min below.
    std::size_t end = start;
    while (end < text.size() && text[end] != '"') end += text[end] == '\\' ? 2 : 1;
    return std::min(end, text.size());
}

std::string Redacted(std::string text) {
    constexpr std::string_view kName = "token";
    for (std::size_t at = text.find(kName); at != std::string::npos; at = text.find(kName, at)) {
        // Moving past the name first keeps the next search from finding it again.
        at += kName.size();
        const std::size_t start = SecretAfter(text, at);
        if (start == std::string::npos) continue;
        text.replace(start, EndOfValue(text, start) - start, "...");
        at = start;
    }
    return text;
}
