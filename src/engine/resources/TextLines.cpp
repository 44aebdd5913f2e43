/*
 * Cuts a text into lines of words for the parsers that work on them. A kept line remembers its
 * file and number, so that Complain can point at the place. A missing word or a malformed number
 * throws std::invalid_argument, which Guard turns into a logged complaint.
 */
#include "engine/resources/TextLines.h"

#include "engine/values/Number.h"

std::vector<TextLine> TextLine::Read(std::string_view file, std::string_view text) {
    std::vector<TextLine> lines;
    std::istringstream all{std::string(text)};
    std::string raw;
    // Empty lines are counted too, so the number matches the file.
    for (int number = 1; std::getline(all, raw); number++) {
        std::istringstream words(raw.substr(0, raw.find(';')));
        TextLine line;
        line.m_File = file;
        line.m_Number = number;
        for (std::string word; words >> word;) line.m_Words.push_back(word);
        if (line.Count() > 0) lines.push_back(std::move(line));
    }
    return lines;
}

const std::string& TextLine::operator[](std::size_t index) const {
    // back() needs at least one word, and Read keeps no line without one.
    if (index >= Count()) throw std::invalid_argument("something is missing after '" + m_Words.back() + "'");
    return m_Words[index];
}
bool TextLine::IsNumber(std::size_t index) const {
    return index < Count() && ParseNumber<float>(m_Words[index]).has_value();
}
TextLine TextLine::Of(int number) const {
    TextLine line = *this;
    for (std::string& word : line.m_Words)
        if (const std::size_t star = word.find('*'); star != std::string::npos)
            word.replace(star, 1, std::to_string(number));
    return line;
}
float TextLine::ToNumber(const std::string& word) {
    constexpr float kMost = 1e9f; // nothing can be drawn or counted beyond
    const std::optional<float> number = ParseNumber<float>(word);
    // The negated comparison also refuses NaN, for which every ordering is false.
    if (!number || !(std::abs(*number) <= kMost)) throw std::invalid_argument("'" + word + "' is no number");
    return *number;
}

void TextLine::Complain(std::string_view mistake) const {
    Log::Error(m_File + ":" + std::to_string(m_Number) + ": " + std::string(mistake));
}
