/*
 * Changes the case of UTF-8 text one character at a time: the lead byte gives the length, the
 * bytes are decoded, the C library converts the character and the result is encoded again. Bytes
 * that don't decode are copied unchanged, and a null text comes back null.
 */
#include "engine/values/Case.h"

#include <locale.h>
#include <wctype.h>

namespace {

// A continuation byte (0x80 to 0xbf) can't begin a character and gives 0.
int LengthOf(unsigned char lead) {
    return lead < 0x80 ? 1 : lead >= 0xf0 ? 4 : lead >= 0xe0 ? 3 : lead >= 0xc0 ? 2 : 0;
}

// 0 for bytes that are no character; they are copied as they stand.
wint_t Decode(std::string_view text, int length) {
    static constexpr unsigned char kLeadBits[] = {0, 0x7f, 0x1f, 0x0f, 0x07};
    if (length == 0 || text.size() < static_cast<std::size_t>(length)) return 0;
    wint_t character = static_cast<unsigned char>(text[0]) & kLeadBits[length];
    for (int i = 1; i < length; i++) {
        if ((text[i] & 0xc0) != 0x80) return 0;
        character = character << 6 | (text[i] & 0x3f);
    }
    return character;
}

void Append(std::string& text, wint_t character) {
    if (character < 0x80) {
        text += static_cast<char>(character);
        return;
    }
    const int length = character < 0x800 ? 2 : character < 0x10000 ? 3 : 4;
    static constexpr unsigned char kLead[] = {0, 0, 0xc0, 0xe0, 0xf0};
    // U+00E9 takes two bytes: 0xc0 | 0xe9 >> 6 is 0xc3, then 0x80 | 0x29 is 0xa9.
    text += static_cast<char>(kLead[length] | character >> 6 * (length - 1));
    for (int i = length - 2; i >= 0; i--) text += static_cast<char>(0x80 | (character >> 6 * i & 0x3f));
}

Text Convert(const Text& from, wint_t (*convert)(wint_t, locale_t)) {
    // Made once and kept; on a system without this locale, texts come back unchanged.
    static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    if (from.IsNull() || !unicode) return from;
    std::string to;
    for (std::size_t i = 0; i < from.size();) {
        const int length = LengthOf(static_cast<unsigned char>(from[i]));
        const wint_t character = Decode(std::string_view(from).substr(i), length);
        if (character)
            Append(to, convert(character, unicode));
        else
            to += from[i];
        // After a failed decode only one byte is passed, so a character that begins right behind
        // it is still found.
        i += character ? length : 1;
    }
    return to;
}

}

Text ToUpper(const Text& utf8) { return Convert(utf8, towupper_l); }
Text ToLower(const Text& utf8) { return Convert(utf8, towlower_l); }
