#include "backend/operations/CraftOperations.h"

#include "backend/operations/NotBuilt.h"

namespace APIHelper {

COMPUTED_BY(ComposeMaterial, NotBuilt)
COMPUTED_BY(OpenMaterial, NotBuilt)
COMPUTED_BY(ComposeGear, NotBuilt)
COMPUTED_BY(OpenGear, NotBuilt)
COMPUTED_BY(ChangeItem, NotBuilt)
COMPUTED_BY(BuyMaterialRubyPopup, NotBuilt)
COMPUTED_BY(BuyMaterialAdPopup, NotBuilt)
COMPUTED_BY(Decompose, NotBuilt)

}
