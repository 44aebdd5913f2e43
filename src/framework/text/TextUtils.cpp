#include "framework/text/TextUtils.h"

#include "engine/values/Case.h"
#include "engine/values/Number.h"
#include "engine/values/Utf8.h"

Text AbbrevationUtils::AbbreviateNumber(float number) {
    static constexpr struct {
        float threshold, divisor;
        const char* suffix;
        int decimals;
    } kForms[] = {{1e9f, 1e9f, "B", 2}, {1e6f, 1e6f, "M", 2}, {1e5f, 1e3f, "K", 1}};
    for (const auto& form : kForms)
        if (std::fabs(number) >= form.threshold) return Decimals(number / form.divisor, 0, form.decimals) + form.suffix;
    return ToText(number);
}

double DoubleValueRound::roundValue(double f, int num) {
    const double scale = std::pow(10, num);
    return std::nearbyint(f * scale) / scale;
}
Text DoubleValueRound::percentValue(double f) { return ToText(f * 100) + "%"; }
double FloatValueRound::roundValue(float f, int num) { return DoubleValueRound::roundValue(f, num); }
Text FloatValueRound::percentValue(float f) { return ToText(f * 100) + "%"; }

Text StringCase::FirstCharToUpper(const Text& input) {
    const auto first = Utf8::First(input, 1);
    return ToUpper(Text(first)) + input.substr(first.size());
}

Color MyUtils::ParseColor(const Text& colorHTML) {
    std::string_view digits = colorHTML;
    if (digits.starts_with('#')) digits.remove_prefix(1);
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + digits.size()) return Color::Hex(0);
    if (digits.size() == 6) return Color::Hex(value);
    if (digits.size() == 8) return Color::Hex(value >> 8, static_cast<float>(value & 255) / 255);
    return Color::Hex(0);
}
