/*
 * Finds or makes a picture's place in the atlas when it is drawn, from its own pixels or from its
 * recipe's job. Keep fetches that job and notes the current round; LetGoOfUnkept ends the round
 * and releases pictures whose note is too old. The shared set holds bare pointers to the pictures
 * that have a job, so the destructor has to take its own out.
 */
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

}

AtlasPicture::AtlasPicture(Pixels pixels)
    : m_Size{static_cast<float>(pixels.width), static_cast<float>(pixels.height)}, m_Pixels(std::move(pixels)) {}

AtlasPicture::~AtlasPicture() {
    if (m_Job) TheKept().pictures.erase(this);
    LetGo();
}

Pixels AtlasPicture::PaintNow() const { return m_Recipe ? std::move(m_Recipe->Paint().at(m_Layer)) : m_Pixels; }

const std::shared_ptr<PaintJob>& AtlasPicture::Keep() const {
    // Noted even if the job is there already, so each use puts off the release.
    m_KeptInRound = TheKept().round;
    if (m_Recipe && !m_Job) {
        m_Job = m_Recipe->Job();
        TheKept().pictures.insert(this);
    }
    return m_Job;
}

void AtlasPicture::LetGo() const {
    // The members are left with empty places, which the atlas never holds, so nothing is dropped
    // twice.
    for (const Atlas::Place& place : std::exchange(m_Places, {})) Atlas::Get().Drop(place);
    Atlas::Get().Drop(std::exchange(m_Reserved, {}));
    m_Job = nullptr;
}

void AtlasPicture::LetGoOfUnkept(int rounds) {
    Kept& kept = TheKept();
    // With 2 rounds, a picture last kept in round 5 goes at the end of round 7.
    for (const AtlasPicture* picture : kept.pictures)
        if (kept.round - picture->m_KeptInRound >= rounds) picture->LetGo();
    // Done after the loop, as erasing within it would break the iteration.
    std::erase_if(kept.pictures, [](const AtlasPicture* picture) { return !picture->m_Job; });
    kept.round++;
}

void AtlasPicture::MakeRoomForKept() {
    constexpr float kLargeFrom = 150 * 150;
    constexpr double kLettersAndBoxes = 500 * 500;
    std::vector<const AtlasPicture*> large;
    double small = kLettersAndBoxes;
    for (const AtlasPicture* picture : TheKept().pictures) {
        const float pixels = picture->m_Size.x * picture->m_Size.y;
        if (pixels >= kLargeFrom)
            large.push_back(picture);
        else
            small += pixels;
    }
    // This voids all places, so it has to come before the reservations.
    Atlas::Get().Shrink();
    // Tallest first, so that pictures of similar height follow each other and can share shelves.
    std::ranges::sort(large, std::greater(), [](const AtlasPicture* picture) { return picture->m_Size.y; });
    for (const AtlasPicture* picture : large) picture->m_Reserved = Atlas::Get().Reserve(picture->m_Size);
    Atlas::Get().MakeRoom(small);
}

double AtlasPicture::KeptPixels() {
    double pixels = 0;
    for (const AtlasPicture* picture : TheKept().pictures) pixels += picture->m_Size.x * picture->m_Size.y;
    return pixels;
}

std::optional<Color> AtlasPicture::PlainColor(Rect line) const {
    const auto span = [](float from, float to, int size) {
        // The small shift absorbs rounding: 0.3 to 0.5 of 10 pixels gives pixels 3 and 4. A span
        // without width still gives one pixel.
        const int first = std::clamp(static_cast<int>(from * size + 0.01f), 0, size - 1);
        return std::pair(first, std::clamp(static_cast<int>(to * size - 0.01f), first, size - 1));
    };
    const auto [left, right] = span(line.x, line.Right(), m_Pixels.width);
    // The part counts from the bottom, the rows from the top.
    const auto [top, bottom] = span(1 - line.Top(), 1 - line.y, m_Pixels.height);
    const auto at = [&](int x, int y) { return m_Pixels.argb[static_cast<std::size_t>(y) * m_Pixels.width + x]; };
    const std::uint32_t pixel = at(left, top);
    for (int y = top; y <= bottom; y++)
        for (int x = left; x <= right; x++)
            if (at(x, y) != pixel) return std::nullopt;
    return Color::Hex(pixel & 0xffffff, static_cast<float>(pixel >> 24) / 255);
}

Atlas::Place AtlasPicture::PlaceFor(float scale) const {
    int level = 0;
    // A scale of 0.2 doubles to 0.4 and 0.8, which gives level 2, a quarter of the size.
    for (; scale <= 0.5f && level < kLevels - 1; scale *= 2) level++;
    Atlas::Place& place = m_Places[level];
    // Before the early return, so that drawing from an existing place also counts as keeping.
    const Painters::Job& job = Keep();
    if (Atlas::Get().Holds(place)) return place;
    if (job && !Painters::Get().Await(job)) return {};
    PixelRows rows = job ? job->Layer(m_Layer).Rows() : PixelRows::Of(m_Pixels);
    for (int i = 0; i < level; i++) rows = rows.Halved();
    // The reservation is for the full size only. Handing it over empties m_Reserved, so LetGo
    // drops the area once.
    const bool isReserved = level == 0 && Atlas::Get().Holds(m_Reserved);
    place = isReserved ? std::exchange(m_Reserved, {})
                       : Atlas::Get().Reserve({static_cast<float>(rows.width), static_cast<float>(rows.height)});
    Atlas::Fill(place, rows);
    return place;
}
