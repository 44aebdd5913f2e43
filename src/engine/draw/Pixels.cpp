#include <SDL_image.h>

#include <fstream>

#include "engine/draw/Picture.h"

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
constexpr std::uint32_t kLargest = 8192; // pixels a side: a picture from outside must not eat all memory
// Others choose what is downloaded, and a few bytes may claim a picture that takes seconds to unpack.
constexpr std::uint32_t kMostDownloaded = 1024 * 1024;

bool IsSmallEnough(std::uint32_t width, std::uint32_t height, std::uint32_t mostPixels) {
    return width <= kLargest && height <= kLargest && width * height <= mostPixels;
}

std::size_t Append(SDL_RWops* stream, const void* bytes, std::size_t size, std::size_t count) {
    auto* out = static_cast<std::string*>(stream->hidden.unknown.data1);
    out->append(static_cast<const char*>(bytes), size * count);
    return count;
}

std::uint32_t BigEndian(std::string_view bytes, std::size_t at, std::size_t count) {
    std::uint32_t value = 0;
    for (std::size_t i = at; i < at + count; i++) value = value << 8 | static_cast<unsigned char>(bytes[i]);
    return value;
}

std::optional<Pixels> Unpack(std::string_view bytes, const char* type) {
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    const Surface read(IMG_LoadTyped_RW(stream, 1, type), SDL_FreeSurface);
    if (!read) return std::nullopt;
    const Surface argb(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_ARGB8888, 0), SDL_FreeSurface);
    if (!argb) return std::nullopt;

    Pixels pixels{argb->w, argb->h, {}};
    pixels.argb.resize(static_cast<std::size_t>(argb->w) * argb->h);
    for (int y = 0; y < argb->h; y++)
        std::memcpy(&pixels.argb[static_cast<std::size_t>(y) * argb->w],
                    static_cast<const char*>(argb->pixels) + static_cast<std::size_t>(y) * argb->pitch, argb->w * 4);
    return pixels;
}

// The decoder doesn't notice the end of the bytes: it would read its last chunk again for ever.
bool IsPngWhole(std::string_view bytes) {
    constexpr std::size_t kSignature = 8, kAroundData = 12; // length, kind and checksum
    for (std::size_t at = kSignature; at + kAroundData <= bytes.size(); at += kAroundData + BigEndian(bytes, at, 4))
        if (bytes.substr(at + 4, 4) == "IEND") return true;
    return false;
}

// Each of a JPEG's scans goes over the whole picture, and takes a dozen bytes.
bool HasFewScans(std::string_view bytes) {
    constexpr int kMost = 100; // progressive ones have some ten
    int scans = 0;
    for (std::size_t at = 0; (at = bytes.find("\xff\xda", at)) != std::string_view::npos; at += 2) scans++;
    return scans <= kMost;
}

// Its size stands in the frame's segment, behind others. A marker may begin with any number of fill bytes.
bool IsJpegSmallEnough(std::string_view bytes) {
    for (std::size_t at = 2; (at = bytes.find('\xff', at)) != std::string_view::npos;) {
        at = bytes.find_first_not_of('\xff', at);
        if (at == std::string_view::npos || at + 8 > bytes.size()) return false;
        const auto marker = static_cast<unsigned char>(bytes[at++]);
        const bool isFrame = marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
        if (isFrame) return IsSmallEnough(BigEndian(bytes, at + 5, 2), BigEndian(bytes, at + 3, 2), kMostDownloaded);
        const bool hasLength = marker > 0x01 && !(marker >= 0xd0 && marker <= 0xd9);
        if (hasLength) at += std::max(2u, BigEndian(bytes, at, 2));
    }
    return false;
}

}

static std::optional<Pixels> ReadPng(std::string_view bytes, std::uint32_t mostPixels) {
    if (bytes.size() < 24 || !IsSmallEnough(BigEndian(bytes, 16, 4), BigEndian(bytes, 20, 4), mostPixels))
        return std::nullopt;
    return IsPngWhole(bytes) ? Unpack(bytes, "PNG") : std::nullopt;
}
std::optional<Pixels> Pixels::FromPng(std::string_view bytes) { return ReadPng(bytes, kLargest * kLargest); }
std::optional<Pixels> Pixels::FromDownload(std::string_view bytes) {
    if (!bytes.starts_with("\xff\xd8")) return ReadPng(bytes, kMostDownloaded);
    return IsJpegSmallEnough(bytes) && HasFewScans(bytes) ? Unpack(bytes, "JPG") : std::nullopt;
}

std::string Pixels::ToPng() const {
    auto* data = const_cast<std::uint32_t*>(argb.data()); // only read
    const Surface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(data, width, height, 32, width * 4, SDL_PIXELFORMAT_ARGB8888),
        SDL_FreeSurface);
    if (!surface) throw std::runtime_error(SDL_GetError());
    std::string png;
    SDL_RWops* stream = SDL_AllocRW();
    *stream = {};
    stream->hidden.unknown.data1 = &png;
    stream->write = Append;
    stream->close = [](SDL_RWops* s) {
        SDL_FreeRW(s);
        return 0;
    };
    if (IMG_SavePNG_RW(surface.get(), stream, 1)) throw std::runtime_error(SDL_GetError());
    return png;
}

void Pixels::SavePng(const std::string& file) const {
    std::ofstream out(file, std::ios::binary);
    out << ToPng();
    if (!out.flush()) throw std::runtime_error("cannot write " + file);
}
