/*
 * Packs pictures into shared textures: each page is divided into horizontal shelves that fill from
 * left to right. Reserve hands out a place, Fill uploads the pixels to it, and Drop merely counts
 * its area as waste, since single places aren't used again. Room comes back when Empty clears the
 * shelves of all pages and raises the round. Places from earlier rounds then fail Holds, so a
 * caller must check that before it draws with one.
 */
#include "engine/draw/Atlas.h"

#include <SDL.h>

#include "engine/draw/Window.h"

namespace {

constexpr int kPageWidth = 1408, kPageHeight = 1152; // a landmark fits
constexpr int kExtraPageSize = 512; // it may be made in a fight, where a large one would hold up the frame
constexpr int kLastingPages = 3;
constexpr double kRoomPerPixel = 1.2; // shelves have gaps
constexpr int kPixelsAtOnce = 24000;
constexpr int kBorder = 1;    // its edge repeated, for the filter
constexpr int kShelfStep = 8; // heights are rounded up to it, so that pictures of similar heights share a shelf

// A height of 17 becomes 24; 16 stays.
int RoundedUp(int height) { return (height + kShelfStep - 1) / kShelfStep * kShelfStep; }

// A transparent pixel takes the colour of a visible neighbour: the filter mixes it in at the edges.
void SpreadColors(std::vector<std::uint32_t>& pixels, std::size_t width) {
    const auto share = [](std::uint32_t& a, std::uint32_t& b) {
        if ((a >> 24 == 0) == (b >> 24 == 0)) return;
        (a >> 24 ? b : a) = (a >> 24 ? a : b) & 0xffffff;
    };
    // Colour goes both ways between a pixel and those above and before it. What takes a colour
    // keeps alpha 0, so it doesn't hand it on.
    for (std::size_t i = width; i < pixels.size(); i++) {
        share(pixels[i], pixels[i - width]);
        share(pixels[i], pixels[i - 1]);
    }
}

// The rows between these two, counted with the border.
std::vector<std::uint32_t> WithBorder(const PixelRows& pixels, int top, int bottom) {
    const int width = pixels.width + 2 * kBorder;
    std::vector<std::uint32_t> framed(static_cast<std::size_t>(width) * (bottom - top));
    std::uint32_t* row = framed.data();
    for (int y = top; y < bottom; y++, row += width) {
        // Rows count from the border, so rows 0 and 1 both read the picture's first row. The clamp
        // also serves callers that ask for rows beyond the border.
        pixels.read(std::clamp(y - kBorder, 0, pixels.height - 1), row + kBorder);
        std::fill_n(row, kBorder, row[kBorder]);
        std::fill_n(row + width - kBorder, kBorder, row[width - kBorder - 1]);
    }
    SpreadColors(framed, width);
    return framed;
}

}

// In bands: fresh memory for a copy of a large picture costs more than the copying.
void Atlas::Fill(const Place& place, const PixelRows& pixels) {
    const SDL_Rect target{place.left, place.top, pixels.width + 2 * kBorder, pixels.height + 2 * kBorder};
    const int rows = std::max(1, kPixelsAtOnce / target.w);
    for (int top = 0; top < target.h; top += rows) {
        const SDL_Rect band{target.x, target.y + top, target.w, std::min(rows, target.h - top)};
        // One more row on either side lets colours spread across the seams between bands; the
        // upload skips them. A picture 398 wide goes up in bands of 60 rows.
        const auto withNeighbours = WithBorder(pixels, top - 1, top + band.h + 1);
        SDL_UpdateTexture(place.texture, &band, &withNeighbours[target.w], target.w * 4);
    }
}

Atlas& Atlas::Get() {
    static Atlas* atlas = new Atlas; // never destroyed: pictures in static places may go last
    return *atlas;
}

// The reference holds only until the next page is added, as the vector may move its pages.
Atlas::Page& Atlas::AddPage(int width, int height) {
    SDL_Texture* texture =
        SDL_CreateTexture(Window::Renderer(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!texture) throw std::runtime_error(std::string("no room for pictures: ") + SDL_GetError());
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    return m_Pages.emplace_back(Page{texture, width, height});
}

Atlas::Shelf* Atlas::FindShelf(Page& page, int width, int height) {
    const int rounded = RoundedUp(height);
    const bool hasRoomBelow = page.nextShelf + rounded <= page.height;
    // A much taller shelf would waste its height, so it is refused while a new one still fits: a
    // height of 100 is rounded to 104 and takes shelves up to 138. On a full page any shelf that
    // is tall enough will do.
    const int highest = hasRoomBelow ? rounded * 5 / 4 + kShelfStep : page.height;
    Shelf* best = nullptr;
    for (Shelf& shelf : page.shelves)
        if (shelf.x + width <= page.width && shelf.height >= height && shelf.height <= highest &&
            (!best || shelf.height < best->height))
            best = &shelf;
    if (best || !hasRoomBelow || width > page.width) return best;
    page.shelves.push_back({page.nextShelf, rounded, 0});
    page.nextShelf += rounded;
    return &page.shelves.back();
}

Atlas::Place Atlas::Reserve(Vec2 size) {
    const int width = static_cast<int>(size.x) + 2 * kBorder, height = static_cast<int>(size.y) + 2 * kBorder;
    Page* page = nullptr;
    Shelf* shelf = nullptr;
    for (std::size_t i = 0; i < m_Pages.size() && !shelf; i++) shelf = FindShelf(*(page = &m_Pages[i]), width, height);
    if (!shelf) {
        page = &AddPage(std::max(kExtraPageSize, width), std::max(kExtraPageSize, RoundedUp(height)));
        // The new page is at least as large as the picture with its border, so this finds a shelf.
        shelf = FindShelf(*page, width, height);
    }
    const SDL_Rect target{shelf->x, shelf->y, width, height};
    shelf->x += width;
    m_Used += static_cast<double>(width) * height;

    const float pageWidth = page->width, pageHeight = page->height;
    // The part leaves out the border, while the pixels, left and top count it.
    return {
        page->texture,
        {(target.x + kBorder) / pageWidth, (target.y + kBorder) / pageHeight, size.x / pageWidth, size.y / pageHeight},
        {static_cast<float>(width), static_cast<float>(height)},
        m_Round,
        target.x,
        target.y};
}

void Atlas::MakeRoom(double pixels) {
    const auto room = [this] {
        double free = 0;
        // Only the space below the last shelf counts, not what is free within shelves.
        for (const Page& page : m_Pages) free += static_cast<double>(page.width) * (page.height - page.nextShelf);
        return free;
    };
    const auto lack = [&] { return pixels * kRoomPerPixel - room(); };
    while (lack() > 0) AddPage(kPageWidth, lack() > kPageWidth * kPageHeight / 2 ? kPageHeight : kPageHeight / 2);
}

void Atlas::Drop(const Place& place) {
    // Emptying has already reset the counts for places of earlier rounds. An empty Place has round
    // 0 and is ignored, too.
    if (Holds(place)) m_Wasted += place.pixels.x * place.pixels.y;
}

void Atlas::Tidy() {
    // m_Used also counts what was dropped since the last emptying, so this compares the waste with
    // all that was handed out, and only from a full page's worth on.
    if (m_Used < kPageWidth * kPageHeight || m_Wasted < m_Used / 2) return;
    Empty();
}

void Atlas::Shrink() {
    std::vector<Page> lasting;
    for (const Page& page : m_Pages) {
        // Half pages and extra pages are given back, and full ones beyond the third.
        if (page.width == kPageWidth && page.height == kPageHeight && lasting.size() < kLastingPages)
            lasting.push_back(page);
        else
            SDL_DestroyTexture(page.texture);
    }
    m_Pages = std::move(lasting);
    Empty();
}

void Atlas::Empty() {
    for (Page& page : m_Pages) page = {page.texture, page.width, page.height};
    m_Round++;
    m_Used = m_Wasted = 0;
}
