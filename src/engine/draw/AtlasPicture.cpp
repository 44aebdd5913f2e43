#include "engine/draw/AtlasPicture.h"

#include "engine/draw/Painters.h"

namespace {

struct Kept {
    std::set<const AtlasPicture*> pictures; // those with a job
    int round = 0;
};
Kept& TheKept() {
    static Kept* kept = new Kept; // never destroyed: pictures in static places may go last
    return *kept;
}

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

AtlasPicture::AtlasPicture(Pixels pixels)
    : m_Size{static_cast<float>(pixels.width), static_cast<float>(pixels.height)}, m_Pixels(std::move(pixels)) {}

AtlasPicture::~AtlasPicture() {
    if (m_Job) TheKept().pictures.erase(this);
    LetGo();
}

Pixels AtlasPicture::PaintNow() const { return m_Recipe ? std::move(m_Recipe->Paint().at(m_Layer)) : m_Pixels; }

const std::shared_ptr<PaintJob>& AtlasPicture::Keep() const {
    m_KeptInRound = TheKept().round;
    if (m_Recipe && !m_Job) {
        m_Job = m_Recipe->Job();
        TheKept().pictures.insert(this);
    }
    return m_Job;
}

void AtlasPicture::LetGo() const {
    for (const Atlas::Place& place : std::exchange(m_Places, {})) Atlas::Get().Drop(place);
    m_Job = nullptr;
}

void AtlasPicture::LetGoOfUnkept(int rounds) {
    Kept& kept = TheKept();
    for (const AtlasPicture* picture : kept.pictures)
        if (kept.round - picture->m_KeptInRound >= rounds) picture->LetGo();
    std::erase_if(kept.pictures, [](const AtlasPicture* picture) { return !picture->m_Job; });
    kept.round++;
}

double AtlasPicture::KeptPixels() {
    double pixels = 0;
    for (const AtlasPicture* picture : TheKept().pictures) pixels += picture->m_Size.x * picture->m_Size.y;
    return pixels;
}

std::optional<Color> AtlasPicture::PlainColor(Rect part) const {
    const bool isLine = m_Size == Vec2{1, 1} || part.w == 0 || part.h == 0;
    if (!isLine || m_Recipe) return std::nullopt;
    const auto span = [](float from, float to, int size) {
        const int first = std::clamp(static_cast<int>(from * size + 0.01f), 0, size - 1);
        return std::pair(first, std::clamp(static_cast<int>(to * size - 0.01f), first, size - 1));
    };
    const auto [left, right] = span(part.x, part.Right(), m_Pixels.width);
    const auto [top, bottom] = span(1 - part.Top(), 1 - part.y, m_Pixels.height);
    const auto at = [&](int x, int y) { return m_Pixels.argb[static_cast<std::size_t>(y) * m_Pixels.width + x]; };
    const std::uint32_t pixel = at(left, top);
    for (int y = top; y <= bottom; y++)
        for (int x = left; x <= right; x++)
            if (at(x, y) != pixel) return std::nullopt;
    return Color::Hex(pixel & 0xffffff, static_cast<float>(pixel >> 24) / 255);
}

Atlas::Place AtlasPicture::PlaceFor(float scale) const {
    int level = 0;
    for (; scale <= 0.5f && level < kLevels - 1; scale *= 2) level++;
    Atlas::Place& place = m_Places[level];
    const Painters::Job& job = Keep();
    if (Atlas::Get().Holds(place)) return place;
    if (job && !Painters::Get().Await(job)) return {};
    const Pixels& pixels = job ? job->Layer(m_Layer) : m_Pixels;
    if (level == 0) return place = Atlas::Get().Add(pixels);
    Pixels smaller = Halved(pixels);
    for (int i = 1; i < level; i++) smaller = Halved(smaller);
    return place = Atlas::Get().Add(smaller);
}
