#pragma once
#include "engine/core/Notifications.h"
#include "engine/values/Text.h"
#include "framework/Notices.h"
#include "framework/Toast.h"

// What other screens ask of the shop and the offers, which aren't built yet. A dialog that the player asks for says so;
// one that would open by itself answers that it didn't.

enum class ShopTab { Gold = 1, Ruby = 2 };

namespace PopupShop {
inline void CheckShowPopup(ShopTab) { Toast::getInstance()->ShowComingShoon(); }
inline void ShowOnlyTab(ShopTab tab) { // somebody waits for it to close
    CheckShowPopup(tab);
    Notifications::Post(GameEvent::EVENT_SHOP_CLOSE);
}
}
namespace PopupShopToken {
inline void Show(const Text& /*iconPath*/, const Text& /*token*/) { Toast::getInstance()->ShowComingShoon(); }
}
namespace PopupStamina {
inline void Show(const Text& /*source*/) { Toast::getInstance()->ShowComingShoon(); }
}
namespace OfferMgr {
inline bool TriggerOffer(const Text& /*trigger*/) { return false; }
inline void UpdateOfferList() {}
inline void CheckNewVersionMessage() {}
}
