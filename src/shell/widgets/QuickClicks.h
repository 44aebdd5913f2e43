#pragma once
#include "engine/values/Text.h"

// For a button that may offer something dearer after each click. A row of quick clicks is meant for the first offer;
// the next one waits for a pause.
class QuickClicks {
public:
    bool AreFor(const Text& offer); // asked once for each click

private:
    Text m_Offer;
    double m_Until = 0; // real seconds
};
