#pragma once
#include <cstdint>

#include "engine/values/Color.h"
#include "engine/values/Text.h"

enum class ItemRarity : std::int32_t;

// Colours and texts of rarities. Heroes show a rarity that grows with their level.
namespace GameUtils {
Color GetColorOfQuality(ItemRarity itemRarity, int level = 1);
Color GetColorOfQualityCenter(ItemRarity itemRarity);
Text GetAccentOfQuality(ItemRarity itemRarity); // the theme's name for it, for the edge of a card
Text GetShortTextQuality(ItemRarity itemRarity);
Color GetColorOfHeroRarity(int itemRarity, int level);
Text GetHeroRarityText(int itemRarity, int level);
}
