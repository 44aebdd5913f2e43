/*
 * Turns a tagged text into lines of runs, where each run has one size and colour, and fits them
 * into a box. Of parses the tags, breaks the lines if a width is given and then measures them; Fit
 * repeats this at smaller scales and finally cuts what is still too large. Run widths and line
 * sizes are filled in by Measure alone, so code that works before it has to ask the font, while
 * FitsInto, CutTo and Shorten rely on it having run.
 */
#include "engine/ui/text/TextFlow.h"

#include "engine/draw/Font.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Number.h"
#include "engine/values/Utf8.h"

namespace {

constexpr float kSmallest = 0.7f; // of the wanted size
constexpr float kStep = 0.5f;
// Sums of glyph widths carry rounding errors; this slack keeps a text from breaking or shrinking
// in a box of just its own size.
constexpr float kTolerance = 0.5f;
constexpr std::string_view kEllipsis = "…";

using Run = TextFlow::Run;
using Line = TextFlow::Line;

// What the tags so far say about the text that follows.
class Style {
public:
    // The base size stays at the bottom of the stack, as Apply never pops the last entry, so Make
    // can always read the top one.
    Style(float size, float scale) : m_Sizes{size * scale}, m_Scale(scale) {}

    Run Make(std::string text) const {
        Run run{std::move(text), m_Sizes.back(), 0, std::nullopt};
        if (!m_Colors.empty()) run.color = m_Colors.back();
        return run;
    }
    bool Apply(std::string_view tag) {                                           // false when it is no tag, but text
        if (tag == "b" || tag == "/b" || tag == "i" || tag == "/i") return true; // there is one font, a bold one
        if (tag == "/color") {
            // A closing tag with nothing to close is still swallowed, but changes nothing.
            if (!m_Colors.empty()) m_Colors.pop_back();
        } else if (tag == "/size") {
            if (m_Sizes.size() > 1) m_Sizes.pop_back();
        } else if (tag.starts_with("color=")) {
            m_Colors.push_back(Theme::ColorOf(tag.substr(6), m_Colors.empty() ? Color() : m_Colors.back()));
        } else if (tag.starts_with("size=")) {
            const auto size = ParseNumber<float>(tag.substr(5));
            // Sizes in tags are scaled too, so a label shrinks evenly: 20 at scale 0.9 gives 18.
            // An unreadable number repeats the present size, so that its closing tag has an entry
            // of its own to pop.
            m_Sizes.push_back(size ? *size * m_Scale : m_Sizes.back());
        } else {
            return false;
        }
        return true;
    }

private:
    std::vector<float> m_Sizes;
    std::vector<Color> m_Colors;
    float m_Scale;
};

// The text without its tags, a line for each of its own.
std::vector<Line> Parse(std::string_view text, Style style) {
    // There is one line from the start, so even an empty text yields a line with no runs.
    std::vector<Line> lines(1);
    std::string piece;
    const auto endPiece = [&] {
        if (!piece.empty()) lines.back().Add(style.Make(std::exchange(piece, "")));
    };
    while (!text.empty()) {
        std::size_t used = 1;
        if (text[0] == '\n') {
            endPiece();
            lines.emplace_back();
        } else if (text.starts_with(TextFlow::kNoTag)) {
            used = TextFlow::kNoTag.size();
        } else if (const std::size_t end = text[0] == '<' ? text.find('>') : 0; end != 0 && end != text.npos) {
            // The tag is tried on a copy, because the text collected before it must still be
            // written in the old style, and a failed try must change nothing.
            Style after = style;
            if (after.Apply(text.substr(1, end - 1))) {
                endPiece();
                style = std::move(after);
                used = end + 1;
            } else {
                // Only the bracket is taken as text and reading goes on right behind it, so a real
                // tag further inside is still found.
                piece += '<';
            }
        } else {
            piece += text[0];
        }
        text.remove_prefix(used);
    }
    endPiece();
    return lines;
}

float Width(const Run& run) { return Font::Width(run.text, run.size); }

// What stays together when a line breaks; it may change its look in the middle.
struct Word {
    std::string space; // before it
    std::vector<Run> parts;

    float Width(bool withSpace) const {
        float width = withSpace && !parts.empty() ? Font::Width(space, parts[0].size) : 0;
        for (const Run& part : parts) width += ::Width(part);
        return width;
    }
    void AppendTo(Line& line) const {
        for (std::size_t i = 0; i < parts.size(); i++) {
            Run part = parts[i];
            // The blanks take the look of the word's first part. At the start of a line they are
            // dropped.
            if (i == 0 && !line.runs.empty()) part.text = space + part.text;
            line.Add(std::move(part));
        }
    }
};

std::vector<Word> SplitWords(const Line& line) {
    std::vector<Word> words;
    std::string space;
    // This outlives a single run, so a word whose colour changes in the middle stays one word with
    // two parts. Blanks at the end of the line belong to no word and are lost.
    bool isInsideWord = false;
    for (const Run& run : line.runs)
        for (std::size_t at = 0, end; at < run.text.size(); at = end) {
            const bool isSpace = run.text[at] == ' ';
            end = isSpace ? run.text.find_first_not_of(' ', at) : run.text.find(' ', at);
            end = std::min(end, run.text.size());
            Run part{run.text.substr(at, end - at), run.size, 0, run.color};
            if (isSpace) {
                space += part.text;
            } else {
                if (!isInsideWord) words.push_back({std::exchange(space, ""), {}});
                words.back().parts.push_back(std::move(part));
            }
            isInsideWord = !isSpace;
        }
    return words;
}

// As many characters as fit into the width. Where one stands depends on itself and the one before it.
std::size_t FittingLength(std::string_view text, float size, float width) {
    std::size_t before = 0, length = 0;
    for (float used = 0; length < text.size();) {
        const std::size_t next = Utf8::Next(text, length);
        // A character adds the width of the pair it forms with the one before it, less that one's
        // own width. This counts the spacing between the two without measuring the whole text
        // again at each step.
        used += Font::Width(text.substr(before, next - before), size) -
                Font::Width(text.substr(before, length - before), size);
        if (used > width + kTolerance) break;
        before = std::exchange(length, next);
    }
    return length;
}

// A word that is wider than any line breaks between its characters.
void AddLongWord(std::vector<Line>& lines, const Word& word, float maxWidth) {
    float used = 0;
    for (const Run& run : word.parts) {
        for (std::string_view rest = run.text; !rest.empty();) {
            // Takes at least one character even where none fits, or the loop would never end in a
            // very narrow box.
            const std::size_t length = std::max(FittingLength(rest, run.size, maxWidth - used), Utf8::Next(rest, 0));
            Run part{std::string(rest.substr(0, length)), run.size, 0, run.color};
            rest.remove_prefix(length);
            used += Width(part);
            lines.back().Add(std::move(part));
            // No new line after the last piece, so the next part or word goes on behind it.
            if (rest.empty()) break;
            lines.emplace_back();
            used = 0;
        }
    }
}

void BreakInto(std::vector<Line>& lines, const Line& long_, float maxWidth) {
    // Added before any word is seen, so an empty line in the text stays an empty line.
    lines.emplace_back();
    float used = 0;
    for (const Word& word : SplitWords(long_)) {
        const bool isFirst = lines.back().runs.empty();
        float width = word.Width(!isFirst);
        // With a width of 100, a word of 60 and then a blank of 5, a word of 30 still fits at 95,
        // but one of 40 would reach 105 and begins a new line without its blank.
        if (!isFirst && used + width > maxWidth + kTolerance) {
            lines.emplace_back();
            used = 0;
            width = word.Width(false);
        }
        if (used == 0 && width > maxWidth + kTolerance) {
            AddLongWord(lines, word, maxWidth);
            // AddLongWord may have begun several lines, so the used width is taken anew from the
            // last one.
            used = 0;
            for (const Run& run : lines.back().runs) used += Width(run);
            continue;
        }
        word.AppendTo(lines.back());
        used += width;
    }
}

void Measure(Line& line, float emptyHeight) {
    line.width = 0;
    // An empty line has no run to take a height from, so it gets that of the base size.
    line.height = line.runs.empty() ? emptyHeight : 0;
    for (Run& run : line.runs) {
        run.width = Width(run);
        line.width += run.width;
        line.height = std::max(line.height, Font::LineHeight(run.size));
    }
}

// Ends the line in an ellipsis within the width.
void Shorten(Line& line, float width) {
    if (line.runs.empty()) return;
    // With a width of 100, an ellipsis of 10 and runs of 50 and 60, 90 are left: the first run
    // stays whole, the second is cut to 40 and takes the ellipsis.
    float left = width - Font::Width(kEllipsis, line.runs.back().size);
    std::size_t whole = 0;
    while (whole < line.runs.size() && line.runs[whole].width <= left) left -= line.runs[whole++].width;
    if (whole < line.runs.size()) {
        Run& cut = line.runs[whole];
        cut.text.resize(FittingLength(cut.text, cut.size, left));
        // A run with nothing left is dropped along with those after it, unless it is the first,
        // which must stay to hold the ellipsis.
        line.runs.resize(cut.text.empty() && whole > 0 ? whole : whole + 1);
    }
    line.runs.back().text += kEllipsis;
    Measure(line, line.height);
}

}

void TextFlow::Line::Add(Run run) {
    if (!runs.empty() && runs.back().LooksLike(run))
        runs.back().text += run.text;
    else
        runs.push_back(std::move(run));
}

TextFlow TextFlow::Of(std::string_view text, float fontSize, float maxWidth, float scale) {
    TextFlow flow;
    std::vector<Line> own = Parse(text, Style(fontSize, scale));
    if (maxWidth > 0)
        for (const Line& line : own) BreakInto(flow.lines, line, maxWidth);
    else
        flow.lines = std::move(own);
    for (Line& line : flow.lines) {
        Measure(line, Font::LineHeight(fontSize * scale));
        flow.size = {std::max(flow.size.x, line.width), flow.size.y + line.height};
    }
    return flow;
}

std::string TextFlow::Plain() const {
    std::string text;
    for (const Line& line : lines) {
        if (&line != &lines[0]) text += '\n';
        for (const Run& run : line.runs) text += run.text;
    }
    return text;
}

bool TextFlow::FitsInto(Vec2 box) const {
    // A single line is never too high: a low box neither shrinks nor cuts it.
    return size.x <= box.x + kTolerance && (lines.size() == 1 || size.y <= box.y + kTolerance);
}

TextFlow TextFlow::Fit(std::string_view text, float fontSize, Vec2 box, bool wraps, bool shrinks) {
    const float maxWidth = wraps ? box.x : 0;
    TextFlow flow = Of(text, fontSize, maxWidth);
    // Each try lays the text out anew, because lines break elsewhere at another size. From 18 it
    // goes down in halves to 13, as 12.5 is below 70 % of 18, which is 12.6.
    for (float size = fontSize - kStep; shrinks && !flow.FitsInto(box) && size >= fontSize * kSmallest; size -= kStep)
        flow = Of(text, fontSize, maxWidth, size / fontSize);
    if (!flow.FitsInto(box)) flow.CutTo(box);
    return flow;
}

void TextFlow::CutTo(Vec2 box) {
    float height = 0;
    std::size_t kept = 0;
    // The first line is kept however low the box is. In a box 50 high, two lines of 20 stay, as a
    // third would reach 60.
    while (kept < lines.size() && (kept == 0 || height + lines[kept].height <= box.y + kTolerance))
        height += lines[kept++].height;
    const bool hasLost = kept < lines.size();
    isCut = true;
    lines.resize(kept);
    size = {0, height};
    for (Line& line : lines) {
        // Lines that are too wide are shortened one by one; the last one kept also gets an
        // ellipsis when lines below it were lost, even if it fits.
        if (line.width > box.x + kTolerance || (hasLost && &line == &lines.back())) Shorten(line, box.x);
        size.x = std::max(size.x, line.width);
    }
}
