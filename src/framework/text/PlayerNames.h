#pragma once
#include "engine/values/Text.h"
#include "engine/values/Utf8.h"

namespace PlayerNames {
// Of what the backend sends. The game takes 24 letters, a social network more.
inline Text Shorten(const Text& name) { return name.IsNull() ? name : Text(Utf8::First(name, 60)); }
}
