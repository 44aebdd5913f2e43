#pragma once

// An act's map has so many places, and its last mission leads to the next act. The seed refuses more.
inline constexpr int kMissionsOfAnAct = 6;
