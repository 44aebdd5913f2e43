#include "engine/draw/Font.h"

#include <SDL_ttf.h>

#include "engine/draw/AtlasPicture.h"
#include "engine/draw/Window.h"
#include "engine/resources/Resources.h"

namespace {

constexpr int kSmallest = 8, kLargest = 200; // in pixels; others are scaled

struct Glyph {
    char32_t code = 0;
    std::unique_ptr<AtlasPicture> image; // none for a space
    float left = 0, advance = 0;         // in pixels
    float top = 0;                       // of its image, above the baseline; stacked accents rise above the ascent
};

// The font at one size in pixels; its glyphs are painted at their first use.
class Face {
public:
    explicit Face(int pixels) : m_Font(TTF_OpenFont(File().c_str(), pixels)) {
        if (!m_Font) throw std::runtime_error(std::string("the font is missing: ") + TTF_GetError());
    }

    float Height() const { return static_cast<float>(TTF_FontHeight(m_Font)); }
    float Ascent() const { return static_cast<float>(TTF_FontAscent(m_Font)); }
    float Kerning(char32_t before, char32_t code) {
        if (!before) return 0;
        const auto [kerning, isNew] = m_Kernings.try_emplace(std::uint64_t(before) << 32 | code);
        if (isNew) kerning->second = static_cast<float>(TTF_GetFontKerningSizeGlyphs32(m_Font, before, code));
        return kerning->second;
    }
    const Glyph& Get(char32_t code) {
        const auto found = m_Glyphs.find(code);
        return found != m_Glyphs.end() ? found->second : m_Glyphs.emplace(code, Make(code)).first->second;
    }

private:
    static std::string File() {
        if (!TTF_WasInit()) TTF_Init();
        return Resources::BuiltFolder() + "/fonts/DejaVuSansCondensed-Bold.ttf";
    }
    Glyph Make(char32_t code) const {
        if (!TTF_GlyphIsProvided32(m_Font, code)) code = '?';
        int left = 0, right = 0, bottom = 0, top = 0, advance = 0;
        TTF_GlyphMetrics32(m_Font, code, &left, &right, &bottom, &top, &advance);
        Glyph glyph{code, nullptr, static_cast<float>(std::min(0, left)), static_cast<float>(advance)};
        glyph.top = std::max(Ascent(), static_cast<float>(top));
        if (right <= left) return glyph;
        SDL_Surface* painted = TTF_RenderGlyph32_Blended(m_Font, code, {255, 255, 255, 255});
        if (!painted) return glyph;
        Pixels pixels{painted->w, painted->h, {}};
        for (int y = 0; y < painted->h; y++) {
            const auto* row =
                reinterpret_cast<const std::uint32_t*>(static_cast<char*>(painted->pixels) + y * painted->pitch);
            pixels.argb.insert(pixels.argb.end(), row, row + painted->w);
        }
        SDL_FreeSurface(painted);
        glyph.image = std::make_unique<AtlasPicture>(std::move(pixels));
        return glyph;
    }

    TTF_Font* m_Font;
    std::unordered_map<char32_t, Glyph> m_Glyphs;
    std::unordered_map<std::uint64_t, float> m_Kernings; // of pairs
};

Face& FaceOf(int pixels) {
    static auto* faces = new std::map<int, Face>; // as long as the program: SDL may be gone when statics end
    return faces->try_emplace(pixels, pixels).first->second;
}

// A size in canvas units: the face that is painted for it, and how much its pixels are scaled.
struct Sized {
    Face& face;
    float unitsPerPixel;
};
Sized Find(float size) {
    const float scale = Window::View().scale;
    const int pixels = std::clamp(static_cast<int>(std::lround(size * scale)), kSmallest, kLargest);
    const bool isExact = std::abs(pixels - size * scale) <= 0.5f;
    return {FaceOf(pixels), isExact ? 1 / scale : size / pixels};
}

// Text in a scaled place keeps its layout and takes sharper glyphs, of a few sizes only: a tween passes through many.
Sized FindScaled(float size, float scale) {
    const float pixels = std::clamp(size * scale * Window::View().scale, float(kSmallest), float(kLargest));
    const int step = static_cast<int>(std::ceil(std::log(pixels) / std::log(1.25f) - 0.01f));
    const int rounded = static_cast<int>(std::lround(std::pow(1.25f, static_cast<float>(step))));
    return {FaceOf(rounded), size / rounded};
}

// Moves the text by less than a pixel, so that its glyphs stay sharp.
Affine OnWholePixels(Affine toCanvas, Vec2 baseline) {
    const Vec2 origin = toCanvas.Point(baseline), pixel = Window::View().ToPixels(origin);
    const Vec2 sharp = Window::View().ToCanvas({std::round(pixel.x), std::round(pixel.y)});
    toCanvas.tx += sharp.x - origin.x;
    toCanvas.ty += sharp.y - origin.y;
    return toCanvas;
}

char32_t NextCode(std::string_view& text) {
    const auto first = static_cast<unsigned char>(text[0]);
    text.remove_prefix(1);
    if (first < 0x80) return first;
    int rest = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : first >= 0xc0 ? 1 : 0;
    if (rest == 0) return 0xfffd;
    char32_t code = first & (0x3f >> rest);
    for (; rest > 0 && !text.empty() && (text[0] & 0xc0) == 0x80; rest--, text.remove_prefix(1))
        code = code << 6 | (text[0] & 0x3f);
    return code;
}

// Calls f(glyph, x) for each character, x in pixels; returns the width.
template <class F>
float EachGlyph(Face& face, std::string_view text, const F& f) {
    float x = 0;
    for (char32_t before = 0; !text.empty();) {
        const char32_t code = NextCode(text);
        x += face.Kerning(before, code);
        const Glyph& glyph = face.Get(code);
        f(glyph, x);
        x += glyph.advance;
        before = code;
    }
    return x;
}

}

namespace Font {

float Width(std::string_view text, float size) {
    const Sized font = Find(size);
    return EachGlyph(font.face, text, [](const Glyph&, float) {}) * font.unitsPerPixel;
}
float LineHeight(float size) {
    const Sized font = Find(size);
    return font.face.Height() * font.unitsPerPixel;
}
float Ascent(float size) {
    const Sized font = Find(size);
    return font.face.Ascent() * font.unitsPerPixel;
}

void Draw(Batch& batch, const Affine& toCanvas, Vec2 baseline, std::string_view text, float size, Color color) {
    const Sized measured = Find(size);
    const float scale = toCanvas.Scale().x;
    const bool isPlain = std::abs(scale - 1) < 0.01f && std::abs(toCanvas.c) < 0.001f;
    const Sized painted = isPlain ? measured : FindScaled(size, scale);
    const Affine place = isPlain ? OnWholePixels(toCanvas, baseline) : toCanvas;

    EachGlyph(measured.face, text, [&](const Glyph& glyph, float x) {
        const Glyph& shown = isPlain ? glyph : painted.face.Get(glyph.code);
        if (!shown.image) return;
        const Vec2 extent = shown.image->Size() * painted.unitsPerPixel;
        const float left = baseline.x + x * measured.unitsPerPixel + shown.left * painted.unitsPerPixel;
        const float top = baseline.y + shown.top * painted.unitsPerPixel;
        batch.Quad(*shown.image, place, Rect{left, top - extent.y, extent.x, extent.y}, color);
    });
}

}
