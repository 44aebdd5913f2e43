/*
 * Ties the hero operations to the OfflineLogic functions of the same names: unlocking, levelling,
 * evolving, the shop token, equipment and the exchange of badges. The signatures they must fit are
 * in the header.
 */
#include "backend/operations/HeroOperations.h"

#include "economy/heroes/HeroActions.h"

namespace APIHelper {

COMPUTED_BY(UnlockHero, OfflineLogic::UnlockHero)
COMPUTED_BY(LevelUpHero, OfflineLogic::LevelUpHero)
COMPUTED_BY(EvolveHero, OfflineLogic::EvolveHero)
COMPUTED_BY(CheckHeroShopToken, OfflineLogic::CheckHeroShopToken)
COMPUTED_BY(EquipWeapon, OfflineLogic::EquipWeapon)
COMPUTED_BY(UnEquipWeapon, OfflineLogic::UnEquipWeapon)
COMPUTED_BY(EquipGear, OfflineLogic::EquipGear)
COMPUTED_BY(UnEquipGear, OfflineLogic::UnEquipGear)
COMPUTED_BY(AutoEquip, OfflineLogic::AutoEquip)
COMPUTED_BY(ConvertHeroBadgeToOffer, OfflineLogic::ConvertHeroBadgeToOffer)

}
