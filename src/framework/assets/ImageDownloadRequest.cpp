/*
 * Downloads one picture, decodes it and stores it under the digest of its address.
 * CheckCacheOrDownload asks the cache first and goes on to DownloadImage only when nothing is
 * there; KeepDownloadedImage does the decoding and storing for callers that also want the pixels.
 */
#include "framework/assets/ImageDownloadRequest.h"

#include "engine/core/World.h"
#include "engine/http/Http.h"
#include "engine/values/Number.h"
#include "framework/assets/FileUtils.h"
#include "framework/settings/Constants.h"
#include "services/social/MyFacebookUtil.h"

// Takes the id and the height out of the address, builds the avatar's address anew from them and
// asks for an exact match, so one extra parameter is enough to fail.
static bool IsSocialAvatar(const Text& url) {
    if (!url.starts_with(MyFacebookUtil::GraphAddress)) return false;
    const std::string rest = url.substr(MyFacebookUtil::GraphAddress.size());
    const std::string id = rest.substr(0, rest.find('/'));
    constexpr std::string_view kHeight = "&height=";
    const std::size_t height = rest.find(kHeight);
    if (height == rest.npos || id == "." || id == "..") return false;
    const std::size_t from = height + kHeight.size();
    // Without a further "&" the count becomes huge, and substr stops at the end of the text.
    const auto size = ParseNumber<int>(rest.substr(from, rest.find('&', from) - from));
    return size && url == MyFacebookUtil::GetFacebookAvatarURL(id, *size);
}

// Addresses of social pictures are stored and logged, so they end where the secret would follow. It is added as the
// request leaves, and only to the address of an avatar: other players choose theirs, and could ask anything with it.
static Text WithSecret(const Text& url) {
    return IsSocialAvatar(url) ? Text(url + Http::Escape(Constants::FACEBOOK_APP_TOKEN)) : url;
}

void Utils::ImageDownloadRequest::StartDownload() const {
    if (url.empty()) return dataCallback(false, url, "");
    // The copies are needed because callers make the request as a temporary. The callback gets the
    // address without the secret, which keeps it out of the cache's key.
    Http::Send({.url = WithSecret(url)}, [url = url, callback = dataCallback](const HttpResponse& response) {
        callback(response.IsOk(), url, response.body);
    });
}

std::optional<Pixels> Utils::KeepDownloadedImage(bool isSuccess, const Text& url, const std::string& data) {
    auto pixels = isSuccess ? Pixels::FromDownload(data) : std::nullopt;
    if (pixels) World::Guard("storing a picture", [&] { MyUtils::CacheImage(*pixels, url); });
    return pixels;
}

void Utils::ImageCacheLoader::CheckCacheOrDownload(const Text& url, const Callback& callback) {
    if (!MyUtils::LoadImageCache(url)) return DownloadImage(url, callback);
    if (callback) callback(ImageCacheStatus::Loaded);
}

void Utils::ImageCacheLoader::DownloadImage(const Text& url, const Callback& callback) {
    ImageDownloadRequest(url, [callback](bool isSuccess, const Text& url, const std::string& data) {
        // Reading the file back makes LoadOk mean that the next lookup will find the picture, not
        // just that bytes came.
        const bool isKept = KeepDownloadedImage(isSuccess, url, data) && MyUtils::LoadImageCache(url);
        if (callback) callback(isKept ? ImageCacheStatus::LoadOk : ImageCacheStatus::LoadFail);
    }).StartDownload();
}
