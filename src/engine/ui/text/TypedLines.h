#pragma once
#include <string_view>
#include <vector>

// The lines of a text that is being typed. It has no tags and loses no blank, so that a caret can stand anywhere.
// Places count bytes from the start of the text.
class TypedLines {
public:
    TypedLines(std::string_view text, float fontSize, float maxWidth); // 0: lines end only where the text says

    int Count() const { return static_cast<int>(m_Lines.size()); }
    std::string_view Line(int line) const { return m_Lines[line]; }
    std::size_t Start(int line) const { return m_Lines[line].data() - m_Text.data(); }
    std::size_t End(int line) const; // the last place in it
    int LineOf(std::size_t place) const;
    float XOf(std::size_t place) const;
    std::size_t PlaceNear(int line, float x) const;

private:
    std::size_t FittingLength(std::string_view rest, float maxWidth) const;

    std::string_view m_Text;
    float m_FontSize;
    std::vector<std::string_view> m_Lines;
};
