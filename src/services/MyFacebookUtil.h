#pragma once
#include "engine/values/Text.h"

namespace MyFacebookUtil {
// Where the network's pictures and graph live; a setting.
inline Text GraphAddress = "https://graph.facebook.com/";

// Of a square picture, without the access token: addresses are stored and logged. Empty for an empty id.
Text GetFacebookAvatarURL(const Text& facebookID, int size);

void UpdateCountry(); // where the player is, asked until somebody knows
}
