/*
 * Leads the player from the home to a button's screen or into a room.
 */
#include "career/tour/Ways.h"

#include "shell/home/RoomController.h"

void LookInto(Career& player, std::string_view button) {
    player.GoHome();
    player.Press(button);
}

const RoomController& TileOf(HomeRoom room) {
    const auto tiles = Object::FindAllOfType<RoomController>();
    return **std::ranges::find(tiles, static_cast<int>(room), &RoomController::roomId);
}

// Throws when the tile leads elsewhere, so callers press their buttons only in the expected scene.
void Enter(Career& player, HomeRoom room, std::string_view scene) {
    player.GoHome();
    player.Press(*TileOf(room).GetObject());
    if (!player.IsAt(scene)) throw std::runtime_error("the tile doesn't lead to " + std::string(scene));
}
