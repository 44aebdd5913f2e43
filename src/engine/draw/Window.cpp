/*
 * Owns the one SDL window and its renderer, and the viewport that relates pixels to canvas units.
 * Open makes a visible window; otherwise the first call of Renderer makes a hidden one that draws
 * into a texture. Whenever the size changes, the view is computed anew.
 */
#include "engine/draw/Window.h"

#include <SDL.h>

#include "engine/draw/Screen.h"

namespace {

struct TheWindow {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    SDL_Texture* picture = nullptr; // stands for a hidden window
    bool isHidden = true;
    Viewport view = Viewport::Of(Screen::kReference);
};
TheWindow s_Window;

[[noreturn]] void Fail(const std::string& what) { throw std::runtime_error(what + ": " + SDL_GetError()); }

// The hints come first because SDL reads them while it creates the renderer and its textures.
// isHidden must be set by then too, as it decides whether presenting waits for the display.
void Create(const std::string& title, Vec2 size, std::uint32_t flags) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    // Else the software renderer's picture reaches the window through OpenGL, which may be software, too.
    if (const char* driver = SDL_GetHint(SDL_HINT_RENDER_DRIVER); driver && driver == std::string_view("software"))
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    const int width = static_cast<int>(size.x), height = static_cast<int>(size.y), anywhere = SDL_WINDOWPOS_CENTERED;
    s_Window.window = SDL_CreateWindow(title.c_str(), anywhere, anywhere, width, height, flags);
    if (!s_Window.window) Fail("cannot open a window");
    const std::uint32_t vsync = s_Window.isHidden ? 0 : SDL_RENDERER_PRESENTVSYNC;
    s_Window.renderer = SDL_CreateRenderer(s_Window.window, -1, vsync);
    if (!s_Window.renderer) Fail("cannot draw");
}

// A hidden window keeps the buffer that it was made with, whatever size it is given later.
void MakePicture() {
    // Needs the renderer. From here on all drawing goes to the new texture, until another size
    // replaces it.
    if (s_Window.picture) SDL_DestroyTexture(s_Window.picture);
    const Vec2 size = s_Window.view.pixels;
    s_Window.picture = SDL_CreateTexture(s_Window.renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET,
                                         static_cast<int>(size.x), static_cast<int>(size.y));
    if (!s_Window.picture || SDL_SetRenderTarget(s_Window.renderer, s_Window.picture)) Fail("cannot draw");
}

}

Viewport Viewport::Of(Vec2 pixels) {
    // The tighter side decides the scale, and the other gets more canvas: 1920 x 1080 gives 1.6875
    // and a canvas of about 1138 x 640, while 1136 x 1000 gives 1 and 1136 x 1000. The lower limit
    // avoids dividing by zero for an empty window.
    const float scale = std::max(0.01f, std::min(pixels.x / Screen::kReference.x, pixels.y / Screen::kReference.y));
    const Vec2 canvas{std::max(Screen::kReference.x, pixels.x / scale),
                      std::max(Screen::kReference.y, pixels.y / scale)};
    return {pixels, scale, canvas};
}

namespace Window {

void Open(const std::string& title) {
    static constexpr const char* kNoDisplay = "there is no display, and only --headless plays without one";
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) Fail(kNoDisplay);
    // Without a display SDL falls back to one that shows nothing.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (driver == "offscreen" || driver == "dummy") throw std::runtime_error(kNoDisplay);
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room)) Fail(kNoDisplay);
    // Set before Create, which reads it.
    s_Window.isHidden = false;
    Create(title, {static_cast<float>(room.w), static_cast<float>(room.h)},
           SDL_WINDOW_RESIZABLE | SDL_WINDOW_MAXIMIZED | SDL_WINDOW_ALLOW_HIGHDPI);
    // The window is maximized and may have more pixels than units, so the real size is asked for
    // instead of assumed.
    SizeChanged();
}
bool IsOpen() { return !s_Window.isHidden; }

float DotsPerInch() {
    constexpr float kUsual = 96; // what desktops reckon with
    float diagonal = 0;
    const bool isKnown = IsOpen() && SDL_GetDisplayDPI(0, &diagonal, nullptr, nullptr) == 0 && diagonal > 0;
    return isKnown ? diagonal : kUsual;
}

// For a visible window Open must come before the first call, which would otherwise make the hidden
// one.
SDL_Renderer* Renderer() {
    if (!s_Window.renderer) {
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
        if (SDL_InitSubSystem(SDL_INIT_VIDEO)) Fail("cannot draw");
        Create("", s_Window.view.pixels, 0);
        MakePicture();
    }
    return s_Window.renderer;
}

const Viewport& View() { return s_Window.view; }

void SizeChanged() {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(s_Window.renderer, &width, &height);
    // An output without width or height, or a failed query, keeps the last view.
    if (width > 0 && height > 0) s_Window.view = Viewport::Of({static_cast<float>(width), static_cast<float>(height)});
}

// Does nothing for a real window. Before there is a renderer the size is only remembered, and
// Renderer makes its texture from it.
void SetHiddenSize(Vec2 pixels) {
    if (IsOpen()) return;
    s_Window.view = Viewport::Of(pixels);
    if (s_Window.renderer) MakePicture();
}

// The mouse is given in window units, which can be larger than pixels on dense displays: at 1000
// units and 2000 pixels, 500 becomes 1000. ToCanvas then scales it and turns y upwards.
Vec2 FromMouse(Vec2 p) {
    int width = 0, height = 0;
    SDL_GetWindowSize(s_Window.window, &width, &height);
    const Vec2 pixels = s_Window.view.pixels;
    return s_Window.view.ToCanvas({p.x * pixels.x / std::max(1, width), p.y * pixels.y / std::max(1, height)});
}

}
