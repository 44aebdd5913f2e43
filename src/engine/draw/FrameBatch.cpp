#include "engine/draw/FrameBatch.h"

#include <SDL.h>

#include "engine/draw/AtlasPicture.h"
#include "engine/draw/Window.h"

namespace {

// SDL's software renderer reads outside the texture when a turned quad is larger.
constexpr float kLargestTurned = 256;
constexpr float kMostRepeats = 1000;

std::uint32_t Pack(Color c) { // in the order of SDL_Color
    const auto byte = [](float v) { return static_cast<std::uint32_t>(Clamp01(v) * 255 + 0.5f); };
    return byte(c.r) | byte(c.g) << 8 | byte(c.b) << 16 | byte(c.a) << 24;
}

float Round(float v) { return std::floor(v + 0.5f); }

Vec2 At(const std::array<Vec2, 4>& corners, float right, float up) {
    return Vec2::Lerp(Vec2::Lerp(corners[0], corners[1], right), Vec2::Lerp(corners[3], corners[2], right), up);
}

}

void FrameBatch::Begin(const Viewport& view) {
    m_View = view;
    m_Pieces.clear();
    m_Runs.assign(1, {0, 0, 0, 0});
    const Vec2 size = view.canvas * view.scale;
    m_Clips.assign(1, {view.corner.x, view.corner.y, std::ceil(size.x), std::ceil(size.y)});
    m_ClipStack.assign(1, 0);
}

void FrameBatch::SetOrder(int layer, int order) {
    Run& last = m_Runs.back();
    if (last.layer == layer && last.order == order) return;
    last.end = m_Pieces.size();
    m_Runs.push_back({layer, order, last.end, last.end});
}

void FrameBatch::PushClip(Rect area) {
    const Rect& outer = m_Clips[m_ClipStack.back()];
    const Vec2 from = m_View.ToPixels({area.x, area.Top()}), to = m_View.ToPixels({area.Right(), area.y});
    const float left = std::max(outer.x, Round(from.x)), top = std::max(outer.y, Round(from.y));
    const float right = std::min(outer.Right(), Round(to.x)), bottom = std::min(outer.Top(), Round(to.y));
    m_ClipStack.push_back(static_cast<int>(m_Clips.size()));
    m_Clips.push_back({left, top, std::max(0.0f, right - left), std::max(0.0f, bottom - top)});
}

bool FrameBatch::IsVisible(const std::array<Vec2, 4>& p) const {
    const Rect& clip = m_Clips[m_ClipStack.back()];
    const auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
    const auto [top, bottom] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
    return left < clip.Right() && right > clip.x && top < clip.Top() && bottom > clip.y;
}

void FrameBatch::GradientQuad(const Picture& picture, const std::array<Vec2, 4>& corners, Color top, Color bottom,
                              Rect part) {
    Surface surface{{}, top, bottom, false};
    for (int i = 0; i < 4; i++) surface.corners[i] = m_View.ToPixels(corners[i]);
    const auto& [lowerLeft, lowerRight, upperRight, upperLeft] = surface.corners;
    if (!IsVisible(surface.corners) || (top.a <= 0 && bottom.a <= 0)) return;
    surface.isTurned = std::abs(lowerLeft.y - lowerRight.y) > 0.01f || std::abs(lowerLeft.x - upperLeft.x) > 0.01f ||
                       std::abs(upperRight.x - lowerRight.x) > 0.01f || std::abs(upperLeft.y - upperRight.y) > 0.01f;

    const Vec2 size{Vec2::Distance(lowerLeft, lowerRight), Vec2::Distance(lowerLeft, upperLeft)};
    const AtlasPicture& image = static_cast<const AtlasPicture&>(picture); // nothing else is a Picture
    const Vec2 shown = image.Size() * Vec2{part.w, part.h};
    const Atlas::Place& place = image.PlaceFor(std::max(size.x / shown.x, size.y / shown.y));

    const bool repeats = part.x < 0 || part.y < 0 || part.Right() > 1.0001f || part.Top() > 1.0001f;
    const bool isLarge = surface.isTurned && std::max(size.x, size.y) > kLargestTurned;
    if (repeats || isLarge)
        AddTiles(place, surface, part, size);
    else
        AddPiece(place, surface, part);
}

void FrameBatch::Cut(float start, float length, float pixels, bool isTurned, std::vector<Tile>& tiles) {
    tiles.clear();
    start -= std::floor(start);
    const float end = start + std::min(length, kMostRepeats);
    float at = start;
    do {
        const float repeat = std::floor(at), next = std::min(end, repeat + 1);
        const float from = length > 0 ? (at - start) / length : 0, to = length > 0 ? (next - start) / length : 1;
        const int pieces =
            isTurned ? std::max(1, static_cast<int>(std::ceil((to - from) * pixels / kLargestTurned))) : 1;
        const float step = 1.0f / pieces;
        for (int i = 0; i < pieces; i++)
            tiles.push_back({Lerp(from, to, i * step), Lerp(from, to, (i + 1) * step),
                             Lerp(at, next, i * step) - repeat, Lerp(at, next, (i + 1) * step) - repeat});
        at = next;
    } while (at < end);
}

void FrameBatch::AddTiles(const Atlas::Place& place, const Surface& whole, Rect part, Vec2 size) {
    Cut(part.x, part.w, size.x, whole.isTurned, m_Columns);
    Cut(part.y, part.h, size.y, whole.isTurned, m_Rows);
    for (const Tile& row : m_Rows)
        for (const Tile& column : m_Columns) {
            const auto& c = whole.corners;
            const Surface tile{{At(c, column.from, row.from), At(c, column.to, row.from), At(c, column.to, row.to),
                                At(c, column.from, row.to)},
                               Color::Lerp(whole.bottom, whole.top, row.to),
                               Color::Lerp(whole.bottom, whole.top, row.from),
                               whole.isTurned};
            AddPiece(place, tile,
                     {column.pictureFrom, row.pictureFrom, column.pictureTo - column.pictureFrom,
                      row.pictureTo - row.pictureFrom});
        }
}

void FrameBatch::AddPiece(const Atlas::Place& place, const Surface& surface, Rect part) {
    const Rect& in = place.part;
    const float left = in.x + in.w * part.x, right = in.x + in.w * part.Right();
    const float low = in.y + in.h * (1 - part.y), high = in.y + in.h * (1 - part.Top());
    const std::uint32_t top = Pack(surface.top), bottom = Pack(surface.bottom);
    const auto& c = surface.corners;
    Piece& piece = m_Pieces.emplace_back(Piece{{{{c[0], bottom, {left, low}},
                                                 {c[1], bottom, {right, low}},
                                                 {c[2], top, {right, high}},
                                                 {c[3], top, {left, high}}}},
                                               place.texture,
                                               m_ClipStack.back()});
    if (m_Runs.back().layer == 0 || surface.isTurned) return;
    for (Vertex& v : piece.corners) v.position = {Round(v.position.x), Round(v.position.y)};
}

void FrameBatch::Flush() {
    m_Runs.back().end = m_Pieces.size();
    std::stable_sort(m_Runs.begin(), m_Runs.end(), [](const Run& a, const Run& b) {
        return a.layer != b.layer ? a.layer < b.layer : a.order < b.order;
    });
    const Piece* last = nullptr;
    for (const Run& run : m_Runs)
        for (std::size_t i = run.begin; i < run.end; i++) {
            const Piece& piece = m_Pieces[i];
            if (last && (last->texture != piece.texture || last->clip != piece.clip)) Submit(*last);
            m_Vertices.insert(m_Vertices.end(), piece.corners.begin(), piece.corners.end());
            last = &piece;
        }
    if (last) Submit(*last);
    SDL_RenderSetClipRect(Window::Renderer(), nullptr);
}

void FrameBatch::Submit(const Piece& like) {
    const std::size_t indices = m_Vertices.size() / 4 * 6;
    while (m_Indices.size() < indices) {
        const int first = static_cast<int>(m_Indices.size() / 6 * 4);
        for (const int corner : {0, 1, 2, 0, 2, 3}) m_Indices.push_back(first + corner);
    }
    const Rect& clip = m_Clips[like.clip];
    const SDL_Rect area{static_cast<int>(clip.x), static_cast<int>(clip.y), static_cast<int>(clip.w),
                        static_cast<int>(clip.h)};
    SDL_RenderSetClipRect(Window::Renderer(), &area);
    const Vertex& first = m_Vertices.front();
    SDL_RenderGeometryRaw(Window::Renderer(), like.texture, &first.position.x, sizeof(Vertex),
                          reinterpret_cast<const SDL_Color*>(&first.color), sizeof(Vertex), &first.texture.x,
                          sizeof(Vertex), static_cast<int>(m_Vertices.size()), m_Indices.data(),
                          static_cast<int>(indices), sizeof(int));
    m_Vertices.clear();
}
