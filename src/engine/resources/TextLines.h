#pragma once
#include <string>
#include <string_view>
#include <vector>

// A line of a text file of the assets as words; what is wrong with it is told with file and line. ";" starts a comment.
class TextLine {
public:
    static std::vector<TextLine> Read(std::string_view file, std::string_view text); // without empty ones

    const std::string& operator[](std::size_t index) const; // throws std::invalid_argument when there is none
    float Number(std::size_t index) const { return ToNumber((*this)[index]); }
    Vec2 Point(std::size_t index) const { return {Number(index), Number(index + 1)}; }
    std::size_t Count() const { return m_Words.size(); }
    const std::vector<std::string>& Words() const { return m_Words; }
    bool IsNumber(std::size_t index) const;
    TextLine Of(int number) const; // with the number in place of each "*"

    static float ToNumber(const std::string& word); // throws std::invalid_argument for anything else

    void Complain(std::string_view mistake) const;
    // Runs f; what it throws becomes a complaint, and reading goes on.
    template <class F>
    void Guard(F&& f) const {
        try {
            f();
        } catch (const std::invalid_argument& mistake) {
            Complain(mistake.what());
        }
    }

private:
    std::string m_File;
    int m_Number = 0;
    std::vector<std::string> m_Words;
};
