/*
 * Hands an address to the system through SDL if its beginning is allowed, and returns whether that
 * worked; headless, a permitted address counts as opened.
 */
#include "engine/app/WebPage.h"

#include <SDL.h>

#include "engine/core/Log.h"
#include "engine/draw/Screen.h"

bool WebPage::Open(const std::string& url) {
    if (!url.starts_with("https://") && !url.starts_with("http://") && !url.starts_with("mailto:")) {
        if (!url.empty()) Log::Warning("no address of a page: " + url);
        return false;
    }
    Log::Info("page " + url);
    if (Screen::IsHeadless() || SDL_OpenURL(url.c_str()) == 0) return true;
    Log::Warning(SDL_GetError());
    return false;
}
