#pragma once
#include <functional>

#include "framework/dialogs/Toast.h"

// What the screens ask of the features that aren't built yet. A dialog that the player asks for says so; one that would
// open by itself answers that it didn't, and nothing is waiting anywhere.

namespace PopupBattlePass {
inline void Show() { Toast::getInstance()->ShowComingShoon(); }
}
namespace ButtonBattlePass {
inline bool ShouldNotice() { return false; }
}
namespace PopupWeeklyGift {
inline bool CanShowWeeklyGift() { return false; }
inline bool CheckAndShow() { return false; }
inline void ShowDetail() { Toast::getInstance()->ShowComingShoon(); }
}
