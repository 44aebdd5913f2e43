#pragma once
#include "data/facade/Rooms.h"
#include "engine/core/Component.h"

struct BaseRewardData;

// What the screens of the daily missions and of the assignments do alike.
namespace RoomScreens {
void ShowHeader(const Text& title, const Text& fromScene); // its way back tells the home where the player was
void GreetFirstVisit(HomeRoom room);
void ShowReward(const BaseRewardData& reward); // which may lead to the chests
}
