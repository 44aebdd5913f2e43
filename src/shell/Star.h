#pragma once
#include "engine/ui/UI.h"

// A row of stars, as many as are lit or one flag for each.
class Star : public Component {
    COMPONENT(Star)
public:
    int max_star = 5;

    void ChangeStar(int count);
    void ChangeStar(const std::vector<bool>& flags);
};
