#include "framework/text/FillText.h"

Text MyUtils::FillText(const Text& text, const std::vector<Text>& values) {
    std::string filled = text;
    int index = 0;
    for (const Text& value : values) {
        const std::string mark = "{" + std::to_string(index++) + "}";
        for (std::size_t at = 0; (at = filled.find(mark, at)) != std::string::npos; at += value.size())
            filled.replace(at, mark.size(), value);
    }
    return filled;
}
