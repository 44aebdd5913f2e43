#include "engine/input/Clipboard.h"

#include <SDL.h>

#include "engine/draw/Screen.h"

namespace {
struct OwnClipboard {
    std::string text;
};
}

std::string Clipboard::Read() {
    if (Screen::IsHeadless()) return World::Get().Module<OwnClipboard>().text;
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void Clipboard::Write(const std::string& text) {
    if (Screen::IsHeadless())
        World::Get().Module<OwnClipboard>().text = text;
    else if (SDL_SetClipboardText(text.c_str()) != 0)
        Log::Warning(std::string("Nothing was copied: ") + SDL_GetError());
}
