#pragma once
#include "engine/values/Vec2.h"

// Whoever taps on doesn't see at once what takes the place of a button, and it may cost something. So it counts only
// after a pause of the taps. Where it just goes on (Button::m_IsWayOut), it also counts once it has stood there for a
// moment, however quickly one taps.
namespace QuickPresses {
bool IsMeant(Vec2 position, bool isMouse); // whether a press there may become a click; to be asked once for each
void Watch();                              // in each frame
void Renew();                              // the buttons look as before, but offer something else
}
