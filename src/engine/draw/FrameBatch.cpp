#include "engine/draw/FrameBatch.h"

#include <SDL.h>

#include <limits>

#include "engine/draw/AtlasPicture.h"
#include "engine/draw/Window.h"

namespace {

// SDL's software renderer reads outside the texture when a turned quad is larger.
constexpr float kLargestTurned = 256;
constexpr float kMostRepeats = 1000;
constexpr float kSmallestPlain = 1500; // in pixels; a smaller fill isn't worth a draw call of its own

std::uint32_t Pack(Color c) { // in the order of SDL_Color
    const auto byte = [](float v) { return static_cast<std::uint32_t>(Clamp01(v) * 255 + 0.5f); };
    return byte(c.r) | byte(c.g) << 8 | byte(c.b) << 16 | byte(c.a) << 24;
}

float Round(float v) { return std::floor(v + 0.5f); }

// A large patch that shows one colour of its picture needs no texture.
void MakePlain(Patch& patch) {
    if (!patch.picture->IsLine(patch.part) || patch.Area() < kSmallestPlain) return;
    const std::optional<Color> plain = patch.picture->PlainColor(patch.part);
    if (!plain) return;
    patch.picture = nullptr;
    patch.top = patch.top * *plain;
    patch.bottom = patch.bottom * *plain;
}

}

void FrameBatch::Begin(const Viewport& view, Color background) {
    constexpr int kLowest = std::numeric_limits<int>::min();
    m_View = view;
    m_Patches.clear();
    m_Runs.assign(1, {kLowest, 0, 0, 0});
    m_Clips.assign(1, {0, 0, view.pixels.x, view.pixels.y});
    Quad(*Picture::White(), Affine(), {-1, -1, view.canvas.x + 2, view.canvas.y + 2}, background.WithAlpha(1));
    SetOrder(0, 0);
}

void FrameBatch::SetOrder(int layer, int order) {
    Run& last = m_Runs.back();
    if (last.layer == layer && last.order == order) return;
    last.end = m_Patches.size();
    m_Runs.push_back({layer, order, last.end, last.end});
}

void FrameBatch::PushClip(Rect area) {
    const Rect outer = m_Clips.back();
    const Vec2 from = m_View.ToPixels({area.x, area.Top()}), to = m_View.ToPixels({area.Right(), area.y});
    const float left = std::max(outer.x, Round(from.x)), top = std::max(outer.y, Round(from.y));
    const float right = std::min(outer.Right(), Round(to.x)), bottom = std::min(outer.Top(), Round(to.y));
    m_Clips.push_back({left, top, std::max(0.0f, right - left), std::max(0.0f, bottom - top)});
}

void FrameBatch::GradientQuad(const Picture& picture, const std::array<Vec2, 4>& corners, Color top, Color bottom,
                              Rect part) {
    Patch patch{
        .top = top, .bottom = bottom, .picture = &AtlasPicture::Of(picture), .part = part, .clip = m_Clips.back()};
    for (int i = 0; i < 4; i++) patch.corners[i] = m_View.ToPixels(corners[i]);
    const auto& [lowerLeft, lowerRight, upperRight, upperLeft] = patch.corners;
    if (!patch.Bounds().Overlaps(patch.clip)) return;
    patch.isTurned = std::abs(lowerLeft.y - lowerRight.y) > 0.01f || std::abs(lowerLeft.x - upperLeft.x) > 0.01f ||
                     std::abs(upperRight.x - lowerRight.x) > 0.01f || std::abs(upperLeft.y - upperRight.y) > 0.01f;

    const Vec2 size{Vec2::Distance(lowerLeft, lowerRight), Vec2::Distance(lowerLeft, upperLeft)};
    const Vec2 shown = picture.Size() * Vec2{part.w, part.h};
    patch.scale = std::max(size.x / shown.x, size.y / shown.y);
    MakePlain(patch);
    if (patch.top.a <= 0 && patch.bottom.a <= 0) return;

    const bool repeats = part.x < 0 || part.y < 0 || part.Right() > 1.0001f || part.Top() > 1.0001f;
    const bool isLarge = patch.isTurned && std::max(size.x, size.y) > kLargestTurned;
    if (patch.picture && (repeats || isLarge))
        AddTiles(patch, size);
    else
        Add(patch);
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

void FrameBatch::AddTiles(const Patch& whole, Vec2 size) {
    Cut(whole.part.x, whole.part.w, size.x, whole.isTurned, m_Columns);
    Cut(whole.part.y, whole.part.h, size.y, whole.isTurned, m_Rows);
    Patch tile = whole;
    for (const Tile& row : m_Rows)
        for (const Tile& column : m_Columns) {
            tile.corners = {whole.At(column.from, row.from), whole.At(column.to, row.from), whole.At(column.to, row.to),
                            whole.At(column.from, row.to)};
            tile.bottom = whole.ColorAt(row.from);
            tile.top = whole.ColorAt(row.to);
            tile.part = {column.pictureFrom, row.pictureFrom, column.pictureTo - column.pictureFrom,
                         row.pictureTo - row.pictureFrom};
            Add(tile);
        }
}

void FrameBatch::Add(const Patch& patch) {
    Patch& added = m_Patches.emplace_back(patch);
    if (m_Runs.back().layer != 0 && !patch.isTurned)
        for (Vec2& corner : added.corners) corner = {Round(corner.x), Round(corner.y)};
}

void FrameBatch::End() {
    m_Runs.back().end = m_Patches.size();
    std::stable_sort(m_Runs.begin(), m_Runs.end(), [](const Run& a, const Run& b) {
        return a.layer != b.layer ? a.layer < b.layer : a.order < b.order;
    });
    m_Shown.clear();
    for (const Run& run : m_Runs)
        for (std::size_t i = run.begin; i < run.end; i++) m_Shown.push_back(static_cast<std::uint32_t>(i));
    CutHidden(m_Patches, m_Shown);
}

float FrameBatch::Overdraw() const {
    float pixels = 0;
    for (const std::uint32_t i : m_Shown) pixels += m_Patches[i].Area();
    return pixels / (m_Clips.front().w * m_Clips.front().h);
}

// All of them before the first is drawn: between two draw calls each would wait for all that was drawn so far.
void FrameBatch::Place() {
    m_Places.clear();
    for (const std::uint32_t i : m_Shown) {
        const Patch& patch = m_Patches[i];
        m_Places.push_back(patch.picture ? patch.picture->PlaceFor(patch.scale) : Atlas::Place());
    }
}

void FrameBatch::Flush() {
    m_Calls.Clear();
    for (std::size_t i = 0; i < m_Shown.size(); i++) {
        const Patch& patch = m_Patches[m_Shown[i]];
        if (patch.picture && !m_Places[i].texture) continue;
        const Rect visible = patch.Visible(), clip = visible == patch.Bounds() ? m_Clips.front() : patch.clip;
        m_Calls.Add({m_Places[i].texture, clip, patch.IsOpaque()}, visible, i);
    }
    for (const DrawCalls::Call& call : m_Calls) {
        for (const std::size_t i : call.patches) AddVertices(m_Patches[m_Shown[i]], m_Places[i].part);
        Submit(call.kind);
    }
    SDL_RenderSetClipRect(Window::Renderer(), nullptr);
}

void FrameBatch::AddVertices(const Patch& patch, Rect in) {
    const float left = in.x + in.w * patch.part.x, right = in.x + in.w * patch.part.Right();
    const float low = in.y + in.h * (1 - patch.part.y), high = in.y + in.h * (1 - patch.part.Top());
    const Vec2 inTexture[] = {{left, low}, {right, low}, {right, high}, {left, high}};
    const std::uint32_t top = Pack(patch.top), bottom = Pack(patch.bottom);
    for (int i = 0; i < 4; i++) m_Vertices.push_back({patch.corners[i], i < 2 ? bottom : top, inTexture[i]});
}

void FrameBatch::Submit(const DrawCalls::Kind& kind) {
    const std::size_t indices = m_Vertices.size() / 4 * 6;
    while (m_Indices.size() < indices) {
        const int first = static_cast<int>(m_Indices.size() / 6 * 4);
        for (const int corner : {0, 1, 2, 0, 2, 3}) m_Indices.push_back(first + corner);
    }
    const Rect& clip = kind.clip;
    const SDL_Rect area{static_cast<int>(clip.x), static_cast<int>(clip.y), static_cast<int>(clip.w),
                        static_cast<int>(clip.h)};
    SDL_RenderSetClipRect(Window::Renderer(), &area);
    SDL_SetRenderDrawBlendMode(Window::Renderer(), kind.isOpaque ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    const Vertex& first = m_Vertices.front();
    SDL_RenderGeometryRaw(Window::Renderer(), kind.texture, &first.position.x, sizeof(Vertex),
                          reinterpret_cast<const SDL_Color*>(&first.color), sizeof(Vertex), &first.texture.x,
                          sizeof(Vertex), static_cast<int>(m_Vertices.size()), m_Indices.data(),
                          static_cast<int>(indices), sizeof(int));
    m_Vertices.clear();
}
