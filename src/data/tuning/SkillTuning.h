#pragma once
#include "data/tuning/Key.h"

// Numbers of heroes' skills that don't stand in their rows.
namespace Tuning {
// Of Rediro's red, white and black die: how hard each hits, and how often it is rolled.
inline constexpr TextKey ROLL_THE_DICE_DMG{"roll_the_dice_dmg", "1.8|1|0.5"};
inline constexpr TextKey ROLL_THE_DICE_RATE{"roll_the_dice_rate", "0.45|0.3|0.25"};
}
