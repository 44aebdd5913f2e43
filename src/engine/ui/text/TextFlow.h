#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/values/Color.h"
#include "engine/values/Vec2.h"

// A text with its tags, broken into lines and measured in glyphs.
struct TextFlow {
    struct Run {
        std::string text;
        float size = 0, width = 0;
        std::optional<Color> color; // else the label's own

        bool LooksLike(const Run& o) const { return size == o.size && color == o.color; }
    };
    struct Line {
        std::vector<Run> runs;
        float width = 0, height = 0;

        void Add(Run run); // joins the last one where they look alike
    };
    std::vector<Line> lines;
    Vec2 size;
    bool isCut = false; // something had to be left out

    // Breaks between words where a line would be wider than `maxWidth`; 0: only where the text does.
    static TextFlow Of(std::string_view text, float fontSize, float maxWidth = 0, float scale = 1);
    // Shrinks to 70 % where it must, then ends in an ellipsis.
    static TextFlow Fit(std::string_view text, float fontSize, Vec2 box, bool wraps, bool shrinks);
    // A mark that no tag can begin with; it is never shown.
    static constexpr std::string_view kNoTag = "\u2060";

    bool FitsInto(Vec2 box) const;
    std::string Plain() const; // without tags, as it is read

private:
    void CutTo(Vec2 box);
};
