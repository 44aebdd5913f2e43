/*
 * Declares the operations that change a hero's progress and equipment.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/HeroResponses.h"

// Heroes and what they wear.
namespace APIHelper {
// Takes a numeric hero_id, while the operations below that name a hero take a Text, even where the
// parameter is also called hero_id.
extern Local<UnlockHeroResponse(int hero_id)> UnlockHero;
extern Local<LevelUpHeroResponse(const Text& hero_id, int hero_class)> LevelUpHero;
extern Local<EvolveHeroResponse(const Text& hero_id)> EvolveHero;
extern Local<V2_CheckHeroShopTokenResponse(const Text& hero_id)> CheckHeroShopToken;
// The equipment operations down to AutoEquip share one response type, so a caller can treat their
// results alike.
extern Local<HeroEquipmentResponse(const Text& hero_uid, const Text& weapon_uid)> EquipWeapon;
extern Local<HeroEquipmentResponse(const Text& hero_uid, const Text& weapon_uid)> UnEquipWeapon;
extern Local<HeroEquipmentResponse(const Text& hero_uid, const Text& gear_uid)> EquipGear;
extern Local<HeroEquipmentResponse(const Text& hero_uid, const Text& gear_uid)> UnEquipGear;
extern Local<HeroEquipmentResponse(const Text& hero_uid, const EquipData& data)> AutoEquip;
extern Local<BaseRewardResponse()> ConvertHeroBadgeToOffer;
}
