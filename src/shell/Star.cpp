#include "shell/Star.h"

#include "framework/AssetLoaders.h"
#include "framework/ObjectUtils.h"

REFLECT_COMPONENT(Star, Component, FIELDS(max_star), METHODS())

void Star::ChangeStar(int count) {
    std::vector<bool> flags(static_cast<std::size_t>(max_star));
    for (std::size_t i = 0; i < flags.size(); i++) flags[i] = static_cast<int>(i) < count;
    ChangeStar(flags);
}

void Star::ChangeStar(const std::vector<bool>& flags) {
    MyUtils::RemoveAllChildrenObject(*GetObject());
    const float size = UIRect::Of(*GetObject()).Size().y;
    for (const bool isLit : flags) {
        Object* star = Object::Create("star", GetObject());
        auto* image = star->AddComponent<Image>();
        image->SetPicture(GameUtils::LoadStar(isLit));
        image->m_BlocksPointer = false;
        UIRect::Of(*star).SetSize({size, size});
    }
}
