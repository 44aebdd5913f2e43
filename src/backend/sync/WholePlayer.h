#pragma once

// Queues all that the player has, for a device that has lost its queue, or whose game takes the place of the account's.
// What belongs to a period goes by with it, and what only the account has stays there.
namespace WholePlayer {
void TellAgain();
}
