/*
 * Reads pictures row by row, halves them on the fly and stores them as runs of one colour. A
 * PixelRows holds a function instead of pixels, so Halved can be chained: every level reads two
 * rows of the one below for a row of its own.
 */
#include "engine/draw/PixelRows.h"

static std::uint32_t Average(const std::array<std::uint32_t, 4>& pixels) {
    std::uint32_t alpha = 0, sums[3] = {};
    for (const std::uint32_t p : pixels) {
        alpha += p >> 24;
        // Weighted by alpha, so that clear pixels don't stain the edges: one opaque red and three
        // clear ones give full red at alpha 63.
        for (int i = 0; i < 3; i++) sums[i] += (p >> 8 * i & 255) * (p >> 24);
    }
    std::uint32_t average = alpha / 4 << 24;
    // With no alpha at all there is nothing to divide by, and the result stays 0.
    for (int i = 0; i < 3 && alpha; i++) average |= sums[i] / alpha << 8 * i;
    return average;
}

PixelRows PixelRows::Of(const Pixels& pixels) {
    return {pixels.width, pixels.height, [&pixels](int y, std::uint32_t* to) {
                std::copy_n(&pixels.argb[static_cast<std::size_t>(y) * pixels.width], pixels.width, to);
            }};
}

PixelRows PixelRows::Halved() const {
    // An odd last column is dropped, 5 becoming 2, but a width of 1 stays 1; the min below then
    // reads that column twice.
    const int halfWidth = std::max(1, width / 2);
    const auto readHalf = [whole = *this, halfWidth](int y, std::uint32_t* to) {
        std::vector<std::uint32_t> upper(whole.width), lower(whole.width);
        whole.read(2 * y, upper.data());
        whole.read(std::min(2 * y + 1, whole.height - 1), lower.data());
        for (int x = 0; x < halfWidth; x++) {
            const int left = 2 * x, right = std::min(left + 1, whole.width - 1);
            const bool isPlain =
                upper[left] == upper[right] && upper[left] == lower[left] && upper[left] == lower[right];
            to[x] = isPlain ? upper[left] : Average({upper[left], upper[right], lower[left], lower[right]});
        }
    };
    return {halfWidth, std::max(1, height / 2), readHalf};
}

PackedPixels::PackedPixels(const Pixels& pixels) : m_Width(pixels.width) {
    auto pixel = pixels.argb.begin();
    for (int y = 0; y < pixels.height; y++) {
        m_FirstRuns.push_back(m_Runs.size());
        for (int x = 0; x < m_Width; x++, ++pixel) {
            // A row begins a run of its own even in the same colour, so Rows can start at any row.
            // A row AABA becomes A2, B1, A1.
            if (x == 0 || m_Runs.back().color != *pixel) m_Runs.push_back({*pixel, 0});
            m_Runs.back().length++;
        }
    }
    m_Runs.shrink_to_fit();
}

PixelRows PackedPixels::Rows() const {
    return {m_Width, static_cast<int>(m_FirstRuns.size()), [this](int y, std::uint32_t* to) {
                const std::uint32_t* end = to + m_Width;
                // A row's runs add up to the width, so this ends exactly at the row's end.
                for (std::size_t i = m_FirstRuns[y]; to < end; i++)
                    to = std::fill_n(to, m_Runs[i].length, m_Runs[i].color);
            }};
}
