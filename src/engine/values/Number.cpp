/*
 * Reads numbers as people type them and writes them without regard to the locale. Reading strips
 * blanks, signs and thousands commas, then leaves the strict check to ParseNumber. Writing goes
 * through ToText(), whose limited digits hide binary noise; Decimals() rounds with its help, and
 * Grouped() adds commas to what Decimals() gives.
 */
#include "engine/values/Number.h"

static std::string_view Trim(std::string_view text) {
    const auto isBlank = [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); };
    while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
    while (!text.empty() && isBlank(text.back())) text.remove_suffix(1);
    return text;
}

std::optional<int> ReadInt(std::string_view text) {
    text = Trim(text);
    // from_chars takes a minus but no plus. "+-5" keeps its plus and is refused.
    if (text.starts_with("+") && !text.starts_with("+-")) text.remove_prefix(1);
    return ParseNumber<int>(text);
}

// Takes one sign, before or behind; true when it is a minus.
static bool TakeSign(std::string_view& text) {
    // "(5)" leaves "5" and reports a minus. "(-5)" leaves "-5", which ReadReal() refuses as a
    // second sign.
    if (text.size() > 1 && text.front() == '(' && text.back() == ')') {
        text = Trim(text.substr(1, text.size() - 2));
        return true;
    }
    for (const char sign : {'-', '+'}) {
        if (text.starts_with(sign))
            text.remove_prefix(1);
        else if (text.ends_with(sign))
            text.remove_suffix(1);
        else
            continue;
        text = Trim(text);
        return sign == '-';
    }
    return false;
}

std::optional<double> ReadReal(std::string_view text) {
    text = Trim(text);
    const bool isNegative = TakeSign(text);
    std::string digits(text.substr(0, text.find('.')));
    // Only the whole part loses its commas: "1,500.5" becomes "1500.5", while "1.5,0" keeps its
    // comma and is refused.
    std::erase(digits, ',');
    if (const auto point = text.find('.'); point != std::string_view::npos) digits += text.substr(point);
    if (digits.empty() || !std::strchr("0123456789.", digits[0])) return std::nullopt; // "nan", a second sign
    const auto value = ParseNumber<double>(digits);
    return value && isNegative ? -*value : value;
}

template <class T>
static std::string WithDigits(T value, int digits) {
    char text[400];
    auto end = std::to_chars(text, std::end(text), value, std::chars_format::general, digits).ptr;
    const bool hasExponent = std::isfinite(value) && std::find(text, end, 'e') != end;
    // Very large and very small values are written out in full, 1e20 as 1 and twenty zeros. This
    // form uses as many digits as the value needs to be read back exactly, not the given number.
    if (hasExponent) end = std::to_chars(text, std::end(text), value, std::chars_format::fixed).ptr;
    return std::string(text, end);
}
std::string ToText(double value) { return WithDigits(value, 15); }
std::string ToText(float value) { return WithDigits(value, 7); }

std::string Decimals(double value, int fewest, int most) {
    if (!std::isfinite(value)) return ToText(value);
    const double scale = std::pow(10, most);
    // 1.005 is a little less in binary; its text knows what was meant.
    const double whole = std::round(*ParseNumber<double>(ToText(value * scale)));
    char digits[400];
    std::string text(digits,
                     std::to_chars(digits, std::end(digits), whole / scale, std::chars_format::fixed, most).ptr);
    // With fewest 1 and most 3, "2.500" may lose two zeros and ends as "2.5".
    for (int spare = most - fewest; spare > 0 && text.back() == '0'; spare--) text.pop_back();
    if (text.back() == '.') text.pop_back();
    // -0.001 with two decimals rounds to minus zero; the sign is dropped so that it reads "0".
    return whole == 0 && text[0] == '-' ? text.substr(1) : text;
}
std::string Decimals(float value, int fewest, int most) {
    // Widened directly, 0.1f would bring along digits such as 0.10000000149; its 7-digit text
    // gives a plain 0.1.
    return std::isfinite(value) ? Decimals(*ParseNumber<double>(ToText(value)), fewest, most) : ToText(value);
}

std::string Grouped(double value) {
    std::string text = Decimals(value, 0, 0);
    const std::ptrdiff_t first = text[0] == '-' ? 1 : 0;
    // "-1234567" gets commas at 5 and then 2, giving "-1,234,567". Stopping at first keeps "-123"
    // from becoming "-,123".
    for (std::ptrdiff_t at = std::ssize(text) - 3; at > first; at -= 3)
        text.insert(static_cast<std::size_t>(at), 1, ',');
    return text;
}

template <class T>
static T ToWhole(double value) {
    if (std::isnan(value)) return 0;
    // The limit is taken from the minimum because 2^63 is exact as a double, while the largest
    // int64 would round up to it. Casting a value out of range is undefined, so both ends are
    // caught before the cast.
    if (value >= -static_cast<double>(std::numeric_limits<T>::min())) return std::numeric_limits<T>::max();
    if (value <= static_cast<double>(std::numeric_limits<T>::min())) return std::numeric_limits<T>::min();
    return static_cast<T>(value);
}
int ToInt(double value) { return ToWhole<int>(value); }
std::int64_t ToLong(double value) { return ToWhole<std::int64_t>(value); }
