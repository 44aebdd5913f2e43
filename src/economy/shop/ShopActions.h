#pragma once
#include "backend/records/ShopResponses.h"
#include "data/records/ShopConfig.h"

namespace OfflineLogic {
BuyItemResponse GetFreeItem(int itemId);
BuyItemResponse RubyBuyItem(int itemId);
BuyItemResponse TokenBuyItem(int itemId);
V2_ShopOfferResponse BuyShopOffer(int itemId); // one of its bundles is drawn

// The gold that was missing for something.
BuyGoldPopupResponse BuyGoldRubyPopup(int ruby, int gold);
BuyGoldPopupResponse BuyGoldAdPopup(int gold);

PurchaseOfferResponse PurchaseOffer(int offerId); // only the gift for linking an account
}
