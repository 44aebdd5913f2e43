#pragma once

// What is due whenever somebody enters the game, and once on each UTC day.
namespace Utils::StartupCheck {
void CheckOnOpenGame();
void CheckNextDay();         // at the home, for a program that stays open for days
void CheckClearTokenEvent(); // tokens are worth nothing without a running event
void CheckIDFA();            // the backend hears of this device's advertising id, once
void SendIDFAToServer();
void CheckPlayerLastConfig(); // the backend hears which configuration this device has
}
namespace StartupCheck = Utils::StartupCheck;
