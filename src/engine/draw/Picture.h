#pragma once
#include <memory>
#include <string_view>

#include "engine/values/Color.h"
#include "engine/values/Text.h"
#include "engine/values/Vec2.h"

// Decoded pixels, for code that reads, makes or writes PNG files.
struct Pixels {
    int width = 0, height = 0;
    std::vector<std::uint32_t> argb; // rows from the top

    static std::optional<Pixels> FromPng(std::string_view bytes);
    static std::optional<Pixels> FromDownload(std::string_view bytes); // PNG or JPEG
    std::string ToPng() const;
    void SavePng(const std::string& file) const; // throws when it fails
};

// An image that is ready to draw. Names are resource paths without extension; the engine also draws icons and props
// of its own under "icon/..." and "prop/...". It knows its size without a window, so headless code may hold one.
class Picture {
public:
    virtual ~Picture() = default;
    virtual Vec2 Size() const = 0; // in pixels

    static const std::shared_ptr<const Picture>& Load(std::string_view path); // none when missing
    static std::shared_ptr<const Picture> FromPng(std::string_view bytes);    // none when unreadable
    static std::shared_ptr<const Picture> FromPixels(int width, int height, const std::vector<std::uint32_t>& argb);
    static std::shared_ptr<const Picture> FromPixels(Pixels pixels);
    static const std::shared_ptr<const Picture>& White(); // for areas of one colour
};
using PictureRef = std::shared_ptr<const Picture>;
