#pragma once
#include "engine/values/Vec2.h"

// Whoever taps on doesn't see at once what takes the place of a button, and it may cost something. So it counts only
// after a pause of the taps, and once he could see it. What costs nothing also answers a tapping finger, once it has
// stood there for a moment (Button::m_IsWayOut) or for long enough to be read (CostsNothing, in the templates).
namespace QuickPresses {
// Whether a press there may become a click; to be asked once for each.
bool IsMeant(int finger, Vec2 position, bool isMouse);
void Watch(); // in each frame
void Renew(); // the buttons look as before, but offer something else
}
