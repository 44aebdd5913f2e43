#pragma once
#include <functional>

#include "engine/draw/Batch.h"

namespace Draw {
// Called for every frame that is shown, after the world; for the canvases. It ends with the current world.
void OnCanvases(std::function<void(Batch&)> draw);
}
