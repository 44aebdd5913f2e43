/*
 * Finds pictures by path and makes them from PNG bytes or raw pixels. Load asks its cache first,
 * then LoadNew; whatever has to be decoded ends in FromPixels, which checks the size before it
 * makes an AtlasPicture.
 */
#include "engine/draw/Picture.h"

#include "engine/draw/AtlasPicture.h"
#include "engine/draw/DrawnPictures.h"
#include "engine/resources/Resources.h"
#include "engine/values/NameMap.h"

static PictureRef LoadNew(std::string_view path) {
    // A drawn picture wins over a PNG file of the same path.
    if (const auto* drawn = DrawnPictures::Find(path)) return drawn->picture;
    const std::optional<std::string> png = Resources::ReadFile(std::string(path) + ".png");
    return png ? Picture::FromPng(*png) : nullptr;
}

const PictureRef& Picture::Load(std::string_view path) {
    static NameMap<PictureRef> loaded; // missing ones, too
    const auto found = loaded.find(path);
    // A missing picture is kept as null, so later calls don't look for its file again.
    return found != loaded.end() ? found->second : loaded.emplace(path, LoadNew(path)).first->second;
}

PictureRef Picture::FromPng(std::string_view bytes) {
    std::optional<Pixels> pixels = Pixels::FromPng(bytes);
    return pixels ? FromPixels(std::move(*pixels)) : nullptr;
}
PictureRef Picture::FromPixels(int width, int height, const std::vector<std::uint32_t>& argb) {
    return FromPixels(Pixels{width, height, argb});
}
PictureRef Picture::FromPixels(Pixels pixels) {
    const std::size_t count = static_cast<std::size_t>(pixels.width) * pixels.height;
    // Width times height must match the pixels given: 2 by 2 with three of them gives none, as
    // does an empty picture.
    return count > 0 && pixels.argb.size() == count ? std::make_shared<AtlasPicture>(std::move(pixels)) : nullptr;
}
const PictureRef& Picture::White() {
    static const PictureRef white = FromPixels(1, 1, {0xffffffff});
    return white;
}
