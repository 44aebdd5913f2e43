#pragma once
#include "engine/values/Text.h"

// For a button that offers something else after each click. A row of quick clicks is meant for the first offer; the
// next one waits for a pause.
class QuickClicks {
public:
    // Ask one of them, once for each click.
    bool AreFor(const Text& offer);
    bool IsFirst();

private:
    Text m_Offer;
    double m_Until = 0; // real seconds
};
