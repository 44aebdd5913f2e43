#pragma once
#include <functional>

// The rules of features that aren't built yet, as far as the home asks for them: nothing is waiting, and nothing is
// there to renew. The reloads of rooms report back only when they did something.

namespace AssignmentUtils {
inline bool HavePendingAssignment() { return false; }
inline void ReloadAssignment(const std::function<void()>& /*onReloaded*/) {}
}
namespace DailyMissionUtils {
inline void CheckAndReloadDailyMisison(const std::function<void()>& /*onReloaded*/) {}
}
namespace EventUtils {
inline bool ShouldNoticeEvent() { return false; }
inline void CheckAndReloadEvent(const std::function<void()>& onDone) { onDone(); }
}
namespace CraftUtils {
inline bool HavePendingComplete() { return false; }
}
namespace ArenaUtils {
inline bool ShouldNoticeArena() { return false; }
inline void PreloadTopList() {}
}
namespace ShopUtils {
inline bool ShouldNotiShop() { return false; }
inline void ConvertShardToShopToken() {}
}
