/*
 * Builds a row of star images as children of its object, anew at each change. A count and a list
 * of flags are two modes kept in `type`; both end in ShowStars. Presses work only in the flag mode
 * and only if userCanChange is set. UIStar works on stars that exist already.
 */
#include "shell/cards/Star.h"

#include "framework/assets/AssetLoaders.h"
#include "framework/objects/ObjectUtils.h"

REFLECT_COMPONENT(Star, Component, FIELDS(num_star, max_star, type, userCanChange, HIDE_INACTIVE_STAR), METHODS())
REFLECT_COMPONENT(UIStar, Component, FIELDS(m_MaxStar, m_NumberStar, m_ListStar), METHODS())

void Star::OnStart() {
    // Children mean that ChangeStar came before the start, and its stars must not be replaced by
    // the defaults.
    if (GetObject()->ChildCount() > 0) return;
    if (type == StartType::BoolArray)
        ShowStars(values);
    else
        UpdateStar();
}

void Star::ChangeStar(int count) {
    type = StartType::Normal;
    // Keeps the count within 0 and max_star: of five, 7 becomes 5 and -1 becomes 0. The cast to an
    // unsigned size below relies on it.
    num_star = std::max(std::min(count, max_star), 0);
    std::vector<bool> lit(static_cast<std::size_t>(num_star), true);
    // With 3 of 5 this adds two unlit stars; with HIDE_INACTIVE_STAR the row has just three.
    if (!HIDE_INACTIVE_STAR) lit.resize(static_cast<std::size_t>(max_star), false);
    ShowStars(lit);
}

void Star::ChangeStar(const std::vector<bool>& flags) {
    type = StartType::BoolArray;
    values = flags;
    ShowStars(values);
}

void Star::ClickStar(int index) {
    if (!userCanChange || type != StartType::BoolArray) return;
    // The index counts from 0: a press on index 2 of five lights the first three and puts out the
    // other two.
    for (std::size_t i = 0; i < values.size(); i++) values[i] = static_cast<int>(i) <= index;
    ShowStars(values);
}

// Counts the flags, which ChangeStar with a number leaves untouched.
int Star::GetNumActive() const { return static_cast<int>(std::ranges::count(values, true)); }

void Star::ShowStars(const std::vector<bool>& lit) {
    MyUtils::RemoveAllChildrenObject(*GetObject());
    const float size = UIRect::Of(*GetObject()).Size().y;
    int index = 0;
    for (const bool isLit : lit) {
        Object* star = Object::Create("Star_" + std::to_string(index + 1), GetObject());
        auto* image = star->AddComponent<Image>();
        image->SetPicture(GameUtils::LoadStar(isLit));
        image->m_BlocksPointer = userCanChange; // else a press is meant for the card below
        UIRect::Of(*star).SetSize({size, size});
        // The index is captured by value, so each button keeps its own while the loop counts on.
        if (userCanChange) star->AddComponent<Button>()->SetClick(this, [this, index] { ClickStar(index); });
        index++;
    }
}

void UIStar::SetStar(int count, int maximum) {
    m_MaxStar = maximum;
    m_NumberStar = std::min(count, maximum);
}

// The lower bound is applied last, so the result is at least 1 even if m_MaxStar is 0.
void UIStar::Normalize() { m_NumberStar = std::max(std::min(m_NumberStar, m_MaxStar), 1); }

void UIStar::UpdateUI() {
    int shown = 0;
    for (const auto& star : m_ListStar)
        if (shown++ < m_MaxStar) star->SetActive(true);
}
