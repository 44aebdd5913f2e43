/*
 * Declares the purchases of items, offers, gold and stamina.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/ShopResponses.h"

// The shop, gold and stamina.
namespace APIHelper {
// The three item operations take the same id and give the same response; the choice of operation
// tells how the item is paid for.
extern Local<BuyItemResponse(int itemId)> GetFreeItem;
extern Local<BuyItemResponse(int itemId)> RubyBuyItem;
extern Local<BuyItemResponse(int itemId)> TokenBuyItem;
extern Local<V2_ShopOfferResponse(int itemId)> BuyOffer;
extern Local<BuyGoldPopupResponse(int ruby, int gold)> BuyGoldRubyPopup;
extern Local<BuyGoldPopupResponse(int gold)> BuyGoldAdPopup;
extern Local<PurchaseOfferResponse(int offerId)> PurchaseOffer;
extern Local<BuyStaminaResponse(int staminaId)> BuyStamina;
extern Local<GainStaminaResponse()> GainStamina;
}
