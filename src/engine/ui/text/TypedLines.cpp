/*
 * Breaks a typed text into lines and converts between byte places, lines and x positions for a
 * caret. The lines are views into the given text, and Start subtracts pointers to find their
 * place, so that text must outlive this object unchanged. A place where a line wraps belongs to
 * the later line.
 */
#include "engine/ui/text/TypedLines.h"

#include "engine/draw/Font.h"
#include "engine/values/Utf8.h"

TypedLines::TypedLines(std::string_view text, float fontSize, float maxWidth) : m_Text(text), m_FontSize(fontSize) {
    // The step skips the newline. For a text ending in one, start then equals the size and adds a
    // last empty line.
    for (std::size_t start = 0; start <= text.size(); start++) {
        const std::size_t end = std::min(text.find('\n', start), text.size());
        do {
            const std::string_view rest = text.substr(start, end - start);
            m_Lines.push_back(rest.substr(0, maxWidth > 0 ? FittingLength(rest, maxWidth) : rest.size()));
            start += m_Lines.back().size();
        } while (start < end);
    }
}

// Whole words where there is a blank, else as many characters as fit, and at least one.
std::size_t TypedLines::FittingLength(std::string_view rest, float maxWidth) const {
    for (std::size_t length = 0; length < rest.size(); length = Utf8::Next(rest, length)) {
        if (length == 0 || Font::Width(rest.substr(0, Utf8::Next(rest, length)), m_FontSize) <= maxWidth) continue;
        const std::size_t blank = rest.substr(0, length).rfind(' ');
        // The blank stays at the end of its line, so no place is lost.
        return blank == rest.npos ? length : blank + 1;
    }
    return rest.size();
}

std::size_t TypedLines::End(int line) const {
    const std::size_t end = Start(line) + Line(line).size();
    return LineOf(end) == line ? end : Utf8::Previous(m_Text, end); // where a line is broken, the next one begins
}

int TypedLines::LineOf(std::size_t place) const {
    int line = Count() - 1;
    while (Start(line) > place) line--;
    return line;
}

float TypedLines::XOf(std::size_t place) const {
    const std::size_t start = Start(LineOf(place));
    return Font::Width(m_Text.substr(start, place - start), m_FontSize);
}

std::size_t TypedLines::PlaceNear(int line, float x) const {
    std::size_t place = Start(line);
    // A character reaching from 10 to 18 is passed once x exceeds 14, its middle.
    while (place < End(line) && (XOf(place) + XOf(Utf8::Next(m_Text, place))) / 2 < x)
        place = Utf8::Next(m_Text, place);
    return place;
}
