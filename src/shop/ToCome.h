#pragma once
#include "backend/api/ErrorMgr.h"
#include "engine/core/Notifications.h"
#include "engine/values/Text.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/Notices.h"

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
void Show(const Text& source); // the mode whose mission can't be paid, or the counter that was pressed
}
namespace PopupBuyGold { // says how much is missing, and sells nothing
void Show(int gold_need, std::function<void(BuyGoldResult)> callback, bool show_reward);
}
namespace PopupBuyRuby {
void Show(int ruby_need);
}
namespace PopupChest {
void CheckShowPopup(int sortingOrder = 5); // the chest room is always a scene of its own
}
namespace OfferMgr {
inline bool TriggerOffer(const Text& /*trigger*/) { return false; }
inline void UpdateOfferList() {}
inline void CheckNewVersionMessage() {}
}
