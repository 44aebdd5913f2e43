#pragma once
#include "engine/values/Text.h"

namespace AssetNames {
// Names that come with downloaded tables become parts of paths and addresses: only letters, digits, "_", "-" and ".",
// and no "..". Any other name counts as missing.
bool IsSafe(const Text& name);
}
