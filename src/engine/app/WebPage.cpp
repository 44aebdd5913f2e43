#include "engine/app/WebPage.h"

#include <SDL.h>

#include "engine/core/Log.h"
#include "engine/draw/Screen.h"

void WebPage::Open(const std::string& url) {
    if (!url.starts_with("https://") && !url.starts_with("http://"))
        return Log::Warning("no address of a page: " + url);
    Log::Info("page " + url);
    if (!Screen::IsHeadless() && SDL_OpenURL(url.c_str()) != 0) Log::Warning(SDL_GetError());
}
