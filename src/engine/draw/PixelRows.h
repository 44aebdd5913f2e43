#pragma once
#include <functional>

#include "engine/draw/Picture.h"

// A picture that is read a row at a time, so that it never takes its whole room. What it was made of must outlive it.
struct PixelRows {
    int width = 0, height = 0;
    std::function<void(int y, std::uint32_t* to)> read;

    static PixelRows Of(const Pixels& pixels);
    PixelRows Halved() const;
};

// Pixels as runs of one colour: flat shapes shrink to a small part of their size.
class PackedPixels {
public:
    explicit PackedPixels(const Pixels& pixels);
    PixelRows Rows() const;

private:
    struct Run {
        std::uint32_t color, length;
    };
    int m_Width;
    std::vector<Run> m_Runs;              // none goes on into the next row
    std::vector<std::size_t> m_FirstRuns; // by row
};
