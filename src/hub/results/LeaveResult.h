#pragma once
#include "engine/values/Text.h"

// From a mission's result to a section of the hub ("": the last one). The chests open over it, or as a screen of their
// own in its place.
void LeaveResult(const Text& section, bool gotoChest);
