#pragma once
#include "engine/ui/UI.h"

// A row of stars, as many as are lit or one flag for each.
class Star : public Component {
    COMPONENT(Star)
public:
    int max_star = 5;
    bool userCanChange = false;

    void ChangeStar(int count);
    void ChangeStar(const std::vector<bool>& flags);
    void ClickStar(int index) { ChangeStar(index + 1); }
    int GetNumActive() const { return static_cast<int>(std::ranges::count(values, true)); }

private:
    std::vector<bool> values;
};
