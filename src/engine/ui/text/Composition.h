#pragma once
#include <string>

struct Keystroke;

// What an input method has put together in a field's text. It counts, though the method may still change it.
struct Composition {
    std::size_t at = 0, size = 0; // in bytes
    std::string accepted;         // before the method let go of it: it may yet hand it over
    bool beginsAnew = false;      // the method shall be told to

    void Accept(const std::string& text);
    bool Take(const Keystroke& typed, const std::string& text); // whether the text has yet to change for it
};
