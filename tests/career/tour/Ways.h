/*
 * Declares the ways from the home that the tour's stops share.
 */
#pragma once
#include "career/Tour.h"
#include "data/facade/Rooms.h"

class RoomController;

void LookInto(Career& player, std::string_view button); // of the home
const RoomController& TileOf(HomeRoom room);
void Enter(Career& player, HomeRoom room, std::string_view scene);
