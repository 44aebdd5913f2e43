#include "backend/operations/ShopOperations.h"

#include "backend/operations/NotBuilt.h"
#include "economy/shop/StaminaActions.h"

namespace APIHelper {

COMPUTED_BY(GetFreeItem, NotBuilt)
COMPUTED_BY(RubyBuyItem, NotBuilt)
COMPUTED_BY(TokenBuyItem, NotBuilt)
COMPUTED_BY(BuyOffer, NotBuilt)
COMPUTED_BY(BuyGoldRubyPopup, NotBuilt)
COMPUTED_BY(BuyGoldAdPopup, NotBuilt)
COMPUTED_BY(PurchaseOffer, NotBuilt)
COMPUTED_BY(BuyStamina, NotBuilt)
COMPUTED_BY(GainStamina, OfflineLogic::GainStamina, decltype(GainStamina)::Answers::AlwaysYes)

}
