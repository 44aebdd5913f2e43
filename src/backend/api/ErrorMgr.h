#pragma once
#include <functional>

#include "backend/api/BaseResponse.h"
#include "backend/api/ErrorCode.h"

enum class BuyGoldResult { Ruby, Ads, Shop, Cancel };

// Tells the player why something failed, or offers what was missing. A missing response means that none came.
namespace ErrorMgr {
using Action = std::function<void()>;

constexpr char kDiskTrouble[] =
    "Your progress can't be read or saved. Make sure that the disk isn't full or "
    "write-protected, then try again.";

void ShowError(const BaseResponse* response, Action onOk = nullptr,
               std::function<void(BuyGoldResult)> onBuyGold = nullptr, bool showReward = false);
void ShowWithRetry(const BaseResponse* response, Action onRetry, Action onExit);
Text getErrorCodeString(int code); // null when the tables have none

bool ShouldLogout(int code);
bool ShouldBuyGold(int code);
bool ShouldBuyRuby(int code);
}
