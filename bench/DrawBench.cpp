/*
 * Times 2000 small turned sprites on the window's renderer in two ways. One goes through
 * FrameBatch, from Begin over a quad for each sprite to Flush; the other builds its own vertices
 * and hands them to SDL in a single call. Both take places, angles and sizes from the same
 * formulas, so the difference between them is the price of the batch. The window has to be open
 * before either runs.
 */
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "engine/draw/FrameBatch.h"
#include "engine/draw/Window.h"

// The same 2000 turned sprites: through the batch, and by a loop that hands bare vertices to SDL.
namespace {

constexpr int kSprites = 2000;
constexpr float kSize = 2; // small: the card's own work is not the question

// Scatters the sprites the same way in each run, within 1100 by 600: number 30 gets 1110 % 1100 =
// 10 and 1590 % 600 = 390.
Vec2 PlaceOf(int i) { return {static_cast<float>(i * 37 % 1100), static_cast<float>(i * 53 % 600)}; }

void Batched(benchmark::State& state) {
    const PictureRef picture = Picture::FromPixels(16, 16, std::vector<std::uint32_t>(256, 0xffffffff));
    FrameBatch batch;
    for (auto _ : state) {
        batch.Begin(Window::View(), Color{0, 0, 0});
        for (int i = 0; i < kSprites; i++) {
            // The order changes with each quad, 0 to 15 and round again, so the quads don't arrive
            // sorted.
            batch.SetOrder(0, i % 16);
            batch.Quad(*picture, Affine::Of(PlaceOf(i), static_cast<float>(i), {1, 1}), Rect{0, 0, kSize, kSize},
                       Color{});
        }
        batch.End();
        batch.Place();
        batch.Flush();
        // SDL queues its drawing commands; without this their cost would fall outside the
        // iteration that made them.
        SDL_RenderFlush(Window::Renderer());
    }
    state.SetItemsProcessed(state.iterations() * kSprites);
}
BENCHMARK(Batched);

void BareLoop(benchmark::State& state) {
    SDL_Texture* texture =
        SDL_CreateTexture(Window::Renderer(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, 16, 16);
    const std::vector<std::uint32_t> white(256, 0xffffffff);
    // 64 is the length of a row in bytes: 16 pixels of 4.
    SDL_UpdateTexture(texture, nullptr, white.data(), 64);
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    for (auto _ : state) {
        vertices.clear();
        indices.clear();
        for (int i = 0; i < kSprites; i++) {
            const Affine place = Affine::Of(PlaceOf(i), static_cast<float>(i), {1, 1});
            // Sprite 2 starts at vertex 8, so its two triangles are 8, 9, 10 and 8, 10, 11.
            const int first = static_cast<int>(vertices.size());
            for (const Vec2 corner : {Vec2{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
                const Vec2 p = place.Point(corner * kSize);
                vertices.push_back({{p.x, p.y}, {255, 255, 255, 255}, {corner.x, corner.y}});
            }
            for (const int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
        }
        SDL_RenderGeometry(Window::Renderer(), texture, vertices.data(), static_cast<int>(vertices.size()),
                           indices.data(), static_cast<int>(indices.size()));
        SDL_RenderFlush(Window::Renderer());
    }
    state.SetItemsProcessed(state.iterations() * kSprites);
    SDL_DestroyTexture(texture);
}
BENCHMARK(BareLoop);

}
