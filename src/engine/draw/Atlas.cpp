#include "engine/draw/Atlas.h"

#include <SDL.h>

#include "engine/draw/Window.h"

namespace {

constexpr int kPageSize = 1024, kSparePages = 1, kLastingPages = 2;
constexpr int kBorder = 1;    // its edge repeated, for the filter
constexpr int kShelfStep = 8; // heights are rounded up to it, so that pictures of similar heights share a shelf

// A transparent pixel takes the colour of a visible neighbour: the filter mixes it in at the edges.
void SpreadColors(std::vector<std::uint32_t>& pixels, std::size_t width) {
    const auto share = [](std::uint32_t& a, std::uint32_t& b) {
        if ((a >> 24 == 0) == (b >> 24 == 0)) return;
        (a >> 24 ? b : a) = (a >> 24 ? a : b) & 0xffffff;
    };
    for (std::size_t i = width; i < pixels.size(); i++) {
        share(pixels[i], pixels[i - width]);
        share(pixels[i], pixels[i - 1]);
    }
}

std::vector<std::uint32_t> WithBorder(const Pixels& pixels) {
    const int width = pixels.width + 2 * kBorder, height = pixels.height + 2 * kBorder;
    std::vector<std::uint32_t> framed;
    framed.reserve(static_cast<std::size_t>(width) * height);
    for (int y = 0; y < height; y++) {
        const std::size_t from = std::clamp(y - kBorder, 0, pixels.height - 1);
        const std::uint32_t* row = &pixels.argb[from * pixels.width];
        framed.insert(framed.end(), kBorder, row[0]);
        framed.insert(framed.end(), row, row + pixels.width);
        framed.insert(framed.end(), kBorder, row[pixels.width - 1]);
    }
    SpreadColors(framed, width);
    return framed;
}

}

Atlas& Atlas::Get() {
    static Atlas* atlas = new Atlas; // never destroyed: pictures in static places may go last
    return *atlas;
}

Atlas::Page& Atlas::AddPage(int width, int height) {
    SDL_Texture* texture =
        SDL_CreateTexture(Window::Renderer(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!texture) throw std::runtime_error(std::string("no room for pictures: ") + SDL_GetError());
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    return m_Pages.emplace_back(Page{texture, width, height});
}

Atlas::Shelf* Atlas::FindShelf(Page& page, int width, int height) {
    const int rounded = (height + kShelfStep - 1) / kShelfStep * kShelfStep;
    const bool hasRoomBelow = page.nextShelf + rounded <= page.height;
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

Atlas::Place Atlas::Add(const Pixels& pixels) {
    const int width = pixels.width + 2 * kBorder, height = pixels.height + 2 * kBorder;
    Page* page = nullptr;
    Shelf* shelf = nullptr;
    for (std::size_t i = 0; i < m_Pages.size() && !shelf; i++) shelf = FindShelf(*(page = &m_Pages[i]), width, height);
    if (!shelf) {
        const auto round = [](int size) {
            return std::max(kPageSize, (size + kShelfStep - 1) / kShelfStep * kShelfStep);
        };
        page = &AddPage(round(width), round(height));
        shelf = FindShelf(*page, width, height);
    }
    const SDL_Rect target{shelf->x, shelf->y, width, height};
    shelf->x += width;
    m_Used += static_cast<double>(width) * height;
    SDL_UpdateTexture(page->texture, &target, WithBorder(pixels).data(), width * 4);

    const float pageWidth = page->width, pageHeight = page->height;
    return {page->texture,
            {(target.x + kBorder) / pageWidth, (target.y + kBorder) / pageHeight, pixels.width / pageWidth,
             pixels.height / pageHeight},
            {static_cast<float>(width), static_cast<float>(height)},
            m_Round};
}

void Atlas::MakeRoom() {
    auto spare = std::ranges::count_if(m_Pages, [](const Page& page) { return page.shelves.empty(); });
    for (; spare < kSparePages; spare++) AddPage(kPageSize, kPageSize);
}

void Atlas::Drop(const Place& place) {
    if (Holds(place)) m_Wasted += place.pixels.x * place.pixels.y;
}

void Atlas::Tidy() {
    if (m_Used < kPageSize * kPageSize || m_Wasted < m_Used / 2) return;
    Empty();
}

void Atlas::Shrink() {
    std::vector<Page> lasting;
    for (const Page& page : m_Pages) {
        if (page.width == kPageSize && page.height == kPageSize && lasting.size() < kLastingPages)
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
