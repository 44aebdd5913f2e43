#pragma once
#include "engine/input/Input.h"

// Until somebody presses a key, the game shows the controls for fingers.
inline void TakeTheKeyboard() {
    for (const bool isDown : {true, false}) Input::FeedKey(Key::Shift, isDown);
}
