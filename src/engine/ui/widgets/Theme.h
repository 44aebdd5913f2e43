#pragma once
#include <optional>
#include <string_view>

#include "engine/draw/Batch.h"

// The one look of all screens: its colours, sizes and boxes by name.
namespace Theme {
constexpr float kTitleFont = 26, kTextFont = 18, kSmallFont = 14;
constexpr float kButtonWidth = 120, kButtonHeight = 52, kSmallButtonHeight = 34;

// "gold", "rare" or "#ff8800"; also six hex digits alone.
Color ColorOf(std::string_view name, Color otherwise = {});
bool IsColor(std::string_view name);
Color IconColor(std::string_view icon); // of "icon/...", which are white
float FontSize(std::string_view name);  // "title", "small" or a number; 0 for anything else

bool IsStyle(std::string_view style);
bool IsButtonStyle(std::string_view style);
std::vector<std::string_view> Styles(); // all of them, for messages
Color ButtonText(std::string_view style);
Color UsualColor(std::string_view style); // of those that have one of their own: bars, badges

struct Box {
    std::string_view style;
    Rect rect;
    Color tint;                  // the colour itself of bars, badges and fills
    std::optional<Color> accent; // the edge of a card, by rarity
    float radius = -1;           // below 0: the style's own
    float filled = 1;            // of bars, sliders and switches
    bool isDisabled = false, isPressed = false;
};
void Draw(Batch& batch, const Affine& place, const Box& box, float alpha);
}
