/*
 * Shows one part of a price; holding exactly the cost still gets the normal colour.
 */
#include "hero_screens/room/ShowCost.h"

#include "engine/ui/widgets/Theme.h"

void ShowCost(Object& group, Label& text, int cost, std::int64_t held) {
    group.SetActive(cost > 0);
    text.SetText(std::to_string(cost));
    text.SetColor(Theme::ColorOf(held < cost ? "bad" : "text"));
}
