#pragma once
#include <functional>
#include <string>

// How much the operators want a network at a point of the way into the game.
enum class Online { Optional, Asked, Required };

namespace OnlineRule {
Online At(const std::string& point); // "open", "config" or "term"
void LogQuestion();
// Asks the player to connect; where the network is required there is no way on without it.
void AskActiveInternet(Online online, std::function<void()> retry, std::function<void()> playAnyway);
}
