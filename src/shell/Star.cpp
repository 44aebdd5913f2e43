/*
 * Draws a row of star images from flags and rebuilds the whole row on each change. The flags are
 * kept so that GetNumActive can count the lit ones.
 */
#include "shell/Star.h"

#include "framework/AssetLoaders.h"
#include "framework/ObjectUtils.h"

REFLECT_COMPONENT(Star, Component, FIELDS(max_star, userCanChange), METHODS())

void Star::ChangeStar(int count) {
    std::vector<bool> flags(static_cast<std::size_t>(max_star));
    // With max_star 5, a count of 3 lights the first three; larger counts light all five, and zero
    // or less none.
    for (std::size_t i = 0; i < flags.size(); i++) flags[i] = static_cast<int>(i) < count;
    ChangeStar(flags);
}

void Star::ChangeStar(const std::vector<bool>& flags) {
    values = flags;
    MyUtils::RemoveAllChildrenObject(*GetObject());
    const float size = UIRect::Of(*GetObject()).Size().y;
    for (int i = 0; const bool isLit : flags) {
        Object* star = Object::Create("Star_" + std::to_string(i + 1), GetObject());
        auto* image = star->AddComponent<Image>();
        image->SetPicture(GameUtils::LoadStar(isLit));
        image->m_BlocksPointer = false;
        UIRect::Of(*star).SetSize({size, size});
        // The index is captured by value: the third star holds 2, and ClickStar turns that into a
        // count of 3.
        if (userCanChange) star->AddComponent<Button>()->SetClick(this, [this, i] { ClickStar(i); });
        i++;
    }
}
