#pragma once
#include "backend/records/ItemResponses.h"
#include "backend/records/ShopResponses.h"

namespace OfflineLogic {
// A hero starts a job, and is busy until it is collected.
ComposeMaterialResponse ComposeMaterial(int composeId, const Text& heroUid);
ComposeGearResponse ComposeGear(int composeId, const Text& heroUid, int heroClass, int gearSlot);

// The open types are "normal", "ruby" and "ads". A video may only shorten the job.
ComposeMaterialResponse OpenMaterial(const Text& jobUid, const Text& openType);
OpenComposeGearResponse OpenGear(const Text& jobUid, const Text& openType);
// Another item in place of the crafted one; a piece of gear may be of another slot.
OpenComposeGearResponse ChangeItem(const Row<DBPlayerComposeGear>& job, const Response::ComposeGearResult& current);
// A newer table may have dropped the recipe of a running job: nobody could collect it, and its hero would stay busy.
BaseResponse EndJobsWithoutRecipe();

DecomposeResponse Decompose(const List<Text>& weaponUids, const List<Text>& gearUids); // but for unknown and worn ones
BuyMaterialPopupResponse BuyMaterialRubyPopup(int ruby, int material);
BuyMaterialPopupResponse BuyMaterialAdPopup(int material);
}
