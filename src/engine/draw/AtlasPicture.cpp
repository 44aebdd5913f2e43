#include "engine/draw/AtlasPicture.h"

namespace {

std::uint32_t Average(const std::array<std::uint32_t, 4>& pixels) {
    std::uint32_t alpha = 0, sums[3] = {};
    for (const std::uint32_t p : pixels) {
        alpha += p >> 24;
        for (int i = 0; i < 3; i++) sums[i] += (p >> 8 * i & 255) * (p >> 24);
    }
    std::uint32_t average = alpha / 4 << 24;
    for (int i = 0; i < 3 && alpha; i++) average |= sums[i] / alpha << 8 * i;
    return average;
}

Pixels Halved(const Pixels& from) {
    Pixels half{std::max(1, from.width / 2), std::max(1, from.height / 2), {}};
    const auto at = [&](int x, int y) {
        return from
            .argb[static_cast<std::size_t>(std::min(y, from.height - 1)) * from.width + std::min(x, from.width - 1)];
    };
    half.argb.reserve(static_cast<std::size_t>(half.width) * half.height);
    for (int y = 0; y < half.height * 2; y += 2)
        for (int x = 0; x < half.width * 2; x += 2)
            half.argb.push_back(Average({at(x, y), at(x + 1, y), at(x, y + 1), at(x + 1, y + 1)}));
    return half;
}

}

AtlasPicture::~AtlasPicture() {
    for (const Atlas::Place& place : m_Places) Atlas::Get().Drop(place);
}

const Atlas::Place& AtlasPicture::PlaceFor(float scale) const {
    int level = 0;
    for (; scale <= 0.5f && level < kLevels - 1; scale *= 2) level++;
    Atlas::Place& place = m_Places[level];
    if (Atlas::Get().Holds(place)) return place;
    if (level == 0) return place = Atlas::Get().Add(m_Pixels);
    Pixels smaller = Halved(m_Pixels);
    for (int i = 1; i < level; i++) smaller = Halved(smaller);
    return place = Atlas::Get().Add(smaller);
}
