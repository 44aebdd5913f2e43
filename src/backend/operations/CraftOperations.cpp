/*
 * Ties the workshop operations to the OfflineLogic functions of the same names: composing and
 * opening, exchanging a result, ending jobs without a recipe, buying material and decomposing.
 */
#include "backend/operations/CraftOperations.h"

#include "economy/craft/CraftActions.h"

namespace APIHelper {

COMPUTED_BY(ComposeMaterial, OfflineLogic::ComposeMaterial)
COMPUTED_BY(OpenMaterial, OfflineLogic::OpenMaterial)
COMPUTED_BY(ComposeGear, OfflineLogic::ComposeGear)
COMPUTED_BY(OpenGear, OfflineLogic::OpenGear)
COMPUTED_BY(ChangeItem, OfflineLogic::ChangeItem)
COMPUTED_BY(EndJobsWithoutRecipe, OfflineLogic::EndJobsWithoutRecipe)
COMPUTED_BY(BuyMaterialRubyPopup, OfflineLogic::BuyMaterialRubyPopup)
COMPUTED_BY(BuyMaterialAdPopup, OfflineLogic::BuyMaterialAdPopup)
COMPUTED_BY(Decompose, OfflineLogic::Decompose)

}
