/*
 * Declares the workshop operations, where composing takes a compose_id and opening takes the
 * item_uid of one item.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/ItemResponses.h"
#include "backend/records/ShopResponses.h"
#include "data/records/PlayerInventory.h"

// The workshop and its material.
namespace APIHelper {
extern Local<ComposeMaterialResponse(int compose_id, const Text& hero_uid)> ComposeMaterial;
// Answers with the same type as ComposeMaterial, unlike the gear pair below, where opening has a
// response of its own.
extern Local<ComposeMaterialResponse(const Text& item_uid, const Text& open_type)> OpenMaterial;
extern Local<ComposeGearResponse(int compose_id, const Text& hero_uid, int hero_class, int gear_slot)> ComposeGear;
extern Local<OpenComposeGearResponse(const Text& item_uid, const Text& open_type)> OpenGear;
// Takes the composed gear and its present result, and answers in the same form as OpenGear.
extern Local<OpenComposeGearResponse(const Row<DBPlayerComposeGear>& composeGear,
                                     const Response::ComposeGearResult& currentResult)>
    ChangeItem;
extern Local<BaseResponse()> EndJobsWithoutRecipe;
extern Local<BuyMaterialPopupResponse(int ruby, int material)> BuyMaterialRubyPopup;
extern Local<BuyMaterialPopupResponse(int material)> BuyMaterialAdPopup;
extern Local<DecomposeResponse(const List<Text>& weaponList, const List<Text>& gearList)> Decompose;
}
