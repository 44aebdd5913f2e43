#pragma once
#include <functional>

#include "engine/draw/Renderers.h"
#include "engine/ui/UI.h"

// Shows the picture of an address on its object's image: from the file cache, else downloaded. Meanwhile, and when that
// fails, the image shows the placeholder, at first what its template gave it.
class RemoteImage : public Component {
    COMPONENT(RemoteImage)
public:
    using Callback = std::function<void(bool isShown)>;
    void LoadImageFromURL(const Text& url, Callback callback = nullptr);
    bool LoadImageFromCache(const Text& url); // false when it isn't there
    void Forget() { m_Request++; }            // what is still under way won't be shown
    void SetPlaceholder(const PictureRef& picture) { m_OriginSprite = picture; }

protected:
    void OnCreate() override;

private:
    void OnDownloadFinish(const PictureRef& picture);
    void Tell(bool isShown);

    PictureRef m_OriginSprite;
    int m_Request = 0; // only the latest one is shown and told
    Callback m_Callback;
};

// The same for a picture in the world, once, when it starts.
// Nothing uses it yet.
class RemoteSprite : public Component {
    COMPONENT(RemoteSprite)
public:
    Text url;

protected:
    void OnStart() override;
};
