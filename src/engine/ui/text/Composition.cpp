#include "engine/ui/text/Composition.h"

#include "engine/input/Input.h"

static std::string PartOf(const std::string& text, const Composition& composed) {
    return text.substr(std::min(composed.at, text.size()), composed.size);
}

void Composition::Accept(const std::string& text) {
    if (size) accepted = PartOf(text, *this);
    size = 0;
}

// Some methods hand over what they composed only after the key that ended it.
bool Composition::Take(const Keystroke& typed, const std::string& text) {
    const bool isTakenBack = typed.isComposed && size > 0;
    if (typed.text.empty() && !isTakenBack) return false;
    const bool wasAccepted = std::exchange(accepted, "") == typed.text && !typed.isComposed;
    const bool isThere = size > 0 && PartOf(text, *this) == typed.text;
    if (isThere && !typed.isComposed) size = 0;
    return !wasAccepted && !isThere;
}
