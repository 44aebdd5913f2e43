#pragma once
#include "engine/values/Text.h"

namespace ItemUtils {
// What fills the bar of an item's stat; 0 where nothing is known. `type` is "weapon" or "gear".
float GetMaxStat(const Text& type, int hero_class, const Text& key);
}
