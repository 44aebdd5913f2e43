/*
 * Ties the shop, gold and stamina operations to OfflineLogic. The names agree except for BuyOffer,
 * which goes to BuyShopOffer and is separate from PurchaseOffer.
 */
#include "backend/operations/ShopOperations.h"

#include "economy/shop/ShopActions.h"
#include "economy/shop/StaminaActions.h"

namespace APIHelper {

COMPUTED_BY(GetFreeItem, OfflineLogic::GetFreeItem)
COMPUTED_BY(RubyBuyItem, OfflineLogic::RubyBuyItem)
COMPUTED_BY(TokenBuyItem, OfflineLogic::TokenBuyItem)
COMPUTED_BY(BuyOffer, OfflineLogic::BuyShopOffer)
COMPUTED_BY(BuyGoldRubyPopup, OfflineLogic::BuyGoldRubyPopup)
COMPUTED_BY(BuyGoldAdPopup, OfflineLogic::BuyGoldAdPopup)
COMPUTED_BY(PurchaseOffer, OfflineLogic::PurchaseOffer)
COMPUTED_BY(BuyStamina, OfflineLogic::BuyStamina)
COMPUTED_BY(GainStamina, OfflineLogic::GainStamina)

}
