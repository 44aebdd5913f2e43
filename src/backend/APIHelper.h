#pragma once
#include "engine/values/Text.h"

namespace APIHelper {
inline Text PLAYER_TOKEN; // the player's id, "|" and a secret; empty without an account. Never log it.
}
