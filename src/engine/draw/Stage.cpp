/*
 * Draws one frame in the Draw phase: it gathers the world and then the canvases into a batch,
 * places the pictures, and sends the batch to the renderer. Captures are read from the finished
 * frame before it is presented. While pictures are still missing, a scene without a camera can
 * hold its frame back.
 */
#include "engine/draw/Stage.h"

#include <SDL.h>

#include "engine/draw/AtlasPicture.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Painters.h"
#include "engine/draw/Renderers.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "engine/ui/UI.h"

namespace {

// How many seconds a frame waits for pictures that are still being painted.
constexpr double kPatience = 0.006, kPatienceOfNewScene = 0.4, kPatienceOfCapture = 60;

// In the order of the tree. What lies below a canvas is drawn with it.
void CollectRenderers(const Object& object, std::vector<const Renderer*>& found) {
    for (const auto& component : object.Components()) {
        const reflect::Record& type = component->GetRecord();
        // Leaves the object's remaining components and all its children to the canvas.
        if (type.IsA(reflect::recordOf<Canvas>)) return;
        if (!component->IsLive() || !type.IsA(reflect::recordOf<Renderer>)) continue;
        const auto* renderer = static_cast<const Renderer*>(component.get());
        if (renderer->m_IsVisible) found.push_back(renderer);
    }
    object.EachChild([&](const Object& child) {
        if (child.IsActive()) CollectRenderers(child, found);
    });
}

Pixels ReadScreen() {
    const Vec2 size = Window::View().pixels;
    Pixels pixels{static_cast<int>(size.x), static_cast<int>(size.y), {}};
    pixels.argb.resize(static_cast<std::size_t>(pixels.width) * pixels.height);
    if (SDL_RenderReadPixels(Window::Renderer(), nullptr, SDL_PIXELFORMAT_ARGB8888, pixels.argb.data(),
                             pixels.width * 4))
        throw std::runtime_error(std::string("cannot read the screen: ") + SDL_GetError());
    // Makes each pixel opaque, whatever alpha the drawing left behind.
    for (std::uint32_t& pixel : pixels.argb) pixel |= 0xff000000;
    return pixels;
}

}

Stage::Stage() {
    World::Get().On(Phase::Draw, [this] { DrawFrame(); });
}

// The new scene's first drawn frame is then given more time for its pictures.
void Stage::SkipFrame() {
    m_IsSkipped = true;
    m_IsSceneNew = true;
}

void Stage::DrawFrame() {
    // Cleared before the test below, so a skip is used up even by a hidden frame. The mark of a
    // new scene waits until a frame is really prepared.
    if (std::exchange(m_IsSkipped, false)) return;
    if (m_IsHidden || (!Window::IsOpen() && m_Captures.empty())) return;
    const bool isSceneNew = std::exchange(m_IsSceneNew, false);
    const double patience = isSceneNew ? kPatienceOfNewScene : kPatience;
    // A frame to be captured may wait up to a minute, since it should be complete.
    Painters::Get().BeginFrame(m_Captures.empty() ? patience : kPatienceOfCapture);
    if (m_Prepare) m_Prepare(isSceneNew);
    isSceneNew ? AtlasPicture::MakeRoomForKept() : Atlas::Get().Tidy();
    Gather();
    m_Batch.Place();
    // Nothing has reached the renderer yet, so the last picture stays, and the captures wait for a
    // later frame.
    if (IsHeldBack()) return;
    m_Batch.Flush();
    // Must come before the present, after which SDL no longer promises what the back buffer holds.
    if (!m_Captures.empty()) TellCaptures();
    if (Window::IsOpen()) SDL_RenderPresent(Window::Renderer());
}

// A menu shows the last frame a little longer rather than one with holes. A fight goes on.
bool Stage::IsHeldBack() {
    constexpr int kMost = 15;
    const bool isWhole = !Painters::Get().HaveFailedFrame();
    // Goes on counting past the limit, so after 15 held frames the incomplete ones are shown,
    // until a whole frame or a camera resets the count.
    m_HeldBack = isWhole || Camera::Main() ? 0 : m_HeldBack + 1;
    return m_HeldBack > 0 && m_HeldBack <= kMost;
}

// Gathers afresh and so replaces what the batch held.
float Stage::Overdraw() {
    Gather();
    return m_Batch.Overdraw();
}

void Stage::Gather() {
    const Camera* camera = Camera::Main();
    m_Batch.Begin(Window::View(), camera ? camera->m_Background : Color{0, 0, 0});
    if (camera) DrawWorld(*camera);
    for (std::size_t i = 0; i < m_Canvases.size(); i++)
        World::Guard("drawing a canvas", [&] { m_Canvases[i](m_Batch); });
    m_Batch.End();
}

void Stage::DrawWorld(const Camera& camera) {
    std::vector<const Renderer*> renderers;
    CollectRenderers(*World::Get().Persistent(), renderers);
    CollectRenderers(*World::Get().Scene(), renderers);
    // Stable, so renderers of equal order keep the order of the tree, with the persistent ones
    // ahead of the scene's.
    std::stable_sort(renderers.begin(), renderers.end(),
                     [](const Renderer* a, const Renderer* b) { return a->m_SortingOrder < b->m_SortingOrder; });
    const Affine toCanvas = camera.DrawnWorldToCanvas();
    for (const Renderer* renderer : renderers) {
        m_Batch.SetOrder(0, renderer->m_SortingOrder);
        World::Guard(*renderer, "drawn", [&] { renderer->Draw(m_Batch, toCanvas); });
    }
}

void Stage::TellCaptures() {
    const Pixels pixels = ReadScreen();
    // Empties the list before the first call, so a callback may ask for another capture, which
    // then waits for the next frame.
    for (const auto& take : std::exchange(m_Captures, {}))
        World::Guard("a picture of the screen", [&] { take(pixels); });
}

void Draw::OnCanvases(std::function<void(Batch&)> draw) { Stage::Get().OnCanvases(std::move(draw)); }
