#pragma once

// Queues all that the player has, for a device that has lost its queue. What belongs to a period goes by with it.
namespace WholePlayer {
void TellAgain();
}
