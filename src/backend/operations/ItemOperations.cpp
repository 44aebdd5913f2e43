/*
 * Ties the weapon, item and skill operations to the OfflineLogic functions of the same names.
 */
#include "backend/operations/ItemOperations.h"

#include "economy/items/ItemActions.h"

namespace APIHelper {

COMPUTED_BY(GetBonusWeapon, OfflineLogic::GetBonusWeapon)
COMPUTED_BY(RentWeapon, OfflineLogic::RentWeapon)
COMPUTED_BY(UpgradeItem, OfflineLogic::UpgradeItem)
COMPUTED_BY(UpgradeSkill, OfflineLogic::UpgradeSkill)

}
