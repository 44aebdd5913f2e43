#pragma once
#include "backend/ErrorMgr.h"

// What the player sees when gold or rubies are short. Until there is a shop they say how much, and sell nothing.
namespace PopupBuyGold {
void Show(int gold_need, std::function<void(BuyGoldResult)> callback, bool show_reward);
}
namespace PopupBuyRuby {
void Show(int ruby_need);
}
