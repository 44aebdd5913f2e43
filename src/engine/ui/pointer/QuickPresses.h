#pragma once
#include "engine/values/Vec2.h"

// A row of quick presses on one spot is meant for the button that stood there at the first, at the price it had. What
// takes its place may cost something that nobody has seen yet: it waits for a pause.
namespace QuickPresses {
bool IsMeant(Vec2 position, bool isMouse); // whether a press there may become a click; to be asked once for each
void Renew();                              // the buttons look as before, but offer something else
}
