#pragma once
#include "engine/values/Text.h"

// A medal as it is shown, earned or not.
struct PlayerMedalModel {
    int playerMedalId = -1;
    int medalId = 0;
    bool isUnlocked = false;
    Text name;
    Text name_code;
    Text desc;
};
