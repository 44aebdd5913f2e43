/*
 * Puts downloaded pictures on an object's image or sprite. LoadImageFromURL shows the placeholder,
 * tries the file cache and then starts a download, whose answer counts only while its request
 * number is still the latest.
 */
#include "framework/assets/RemoteImage.h"

#include "framework/assets/FileUtils.h"
#include "framework/assets/ImageDownloadRequest.h"

REFLECT_COMPONENT(RemoteImage, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(RemoteSprite, Component, FIELDS(url), METHODS())

void RemoteImage::OnCreate() {
    if (const Image* image = GetComponent<Image>()) m_OriginSprite = image->GetPicture();
}

void RemoteImage::LoadImageFromURL(const Text& url, Callback callback) {
    const int request = ++m_Request;
    m_Callback = std::move(callback);
    Image* image = GetComponent<Image>();
    if (image && m_OriginSprite) image->SetPicture(m_OriginSprite);
    if (url.empty()) return Tell(false);
    if (LoadImageFromCache(url)) return;
    Utils::ImageDownloadRequest(url, [self = Ref(this), request](bool isSuccess, const Text& from,
                                                                 const std::string& data) {
        // Stored before the check below, so a picture that comes too late for this object is still
        // in the cache for the next one.
        auto pixels = Utils::KeepDownloadedImage(isSuccess, from, data);
        // If request 2 starts while 1 is under way, the answer to 1 finds m_Request at 2 and is
        // dropped, without a call to its callback. Forget works the same way.
        if (!self || request != self->m_Request) return;
        if (pixels)
            self->OnDownloadFinish(Picture::FromPixels(std::move(*pixels)));
        else
            self->Tell(false);
    }).StartDownload();
}

bool RemoteImage::LoadImageFromCache(const Text& url) {
    const PictureRef cached = MyUtils::LoadImageCache(url);
    OnDownloadFinish(cached);
    return static_cast<bool>(cached);
}

void RemoteImage::OnDownloadFinish(const PictureRef& picture) {
    Image* image = GetComponent<Image>();
    if (!image || !picture) return;
    image->SetPicture(picture);
    Tell(true);
}

void RemoteImage::Tell(bool isShown) {
    // Called through a copy, since the callback may start another load and so replace m_Callback
    // while it runs.
    if (const Callback callback = m_Callback) callback(isShown);
}

void RemoteSprite::OnStart() {
    Utils::ImageDownloadRequest(url, [self = Ref(this)](bool isSuccess, const Text&, const std::string& data) {
        SpriteRenderer* sprite = self ? self->GetComponent<SpriteRenderer>() : nullptr;
        auto pixels = isSuccess ? Pixels::FromDownload(data) : std::nullopt;
        if (sprite && pixels) sprite->SetPicture(Picture::FromPixels(std::move(*pixels)));
    }).StartDownload();
}
