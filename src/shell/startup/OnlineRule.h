#pragma once
#include <functional>
#include <string>

#include "engine/core/Component.h"

// How much the operators want a network at a point of the way into the game.
enum class Online { Optional, Asked, Required };

namespace OnlineRule {
Online At(const std::string& point); // "open", "config" or "term"
void LogQuestion();
// Asks the player to connect; where the network is required there is no way on without it.
void AskActiveInternet(Online online, std::function<void()> retry, std::function<void()> playAnyway);
// Goes on once the rule of that point lets the player pass; never after the asker is gone.
void CheckInternet(const std::string& point, Ref<Component> asker, std::function<void()> goOn);
}
