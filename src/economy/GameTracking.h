/*
 * Names the two directions in which an amount can change.
 */
#pragma once

namespace GameTracking {
constexpr char TYPE_INCREASE[] = "increase";
constexpr char TYPE_DECREASE[] = "decrease";
}
