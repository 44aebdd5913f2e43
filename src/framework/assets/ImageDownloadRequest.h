#pragma once
#include <functional>

#include "engine/draw/Picture.h"

namespace Utils {

// Fetches the bytes of one picture, once.
class ImageDownloadRequest {
public:
    using Callback = std::function<void(bool isSuccess, const Text& url, const std::string& data)>;

    ImageDownloadRequest(Text url, Callback callback) : url(std::move(url)), dataCallback(std::move(callback)) {}
    void StartDownload() const;

private:
    Text url;
    Callback dataCallback;
};

// What such a request brought, decoded and kept in the file cache; none when it is no picture.
std::optional<Pixels> KeepDownloadedImage(bool isSuccess, const Text& url, const std::string& data);

enum class ImageCacheStatus { Loaded, LoadOk, LoadFail }; // was there already, is there now, didn't come

// Fills the file cache without showing anything.
namespace ImageCacheLoader {
using Callback = std::function<void(ImageCacheStatus)>;
void CheckCacheOrDownload(const Text& url, const Callback& callback = nullptr);
void DownloadImage(const Text& url, const Callback& callback = nullptr); // also what is there already
}

}
