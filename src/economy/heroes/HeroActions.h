#pragma once
#include "backend/records/HeroResponses.h"

// Heroes, by uid, and what they wear.
namespace OfflineLogic {
UnlockHeroResponse UnlockHero(int hero_id); // by the configuration's id
LevelUpHeroResponse LevelUpHero(const Text& hero_id, int hero_class);
EvolveHeroResponse EvolveHero(const Text& hero_id);
V2_CheckHeroShopTokenResponse CheckHeroShopToken(const Text& hero_id);
HeroEquipmentResponse EquipWeapon(const Text& hero_uid, const Text& weapon_uid);
HeroEquipmentResponse UnEquipWeapon(const Text& hero_uid, const Text& weapon_uid);
HeroEquipmentResponse EquipGear(const Text& hero_uid, const Text& gear_uid);
HeroEquipmentResponse UnEquipGear(const Text& hero_uid, const Text& gear_uid);
HeroEquipmentResponse AutoEquip(const Text& hero_uid, const EquipData& data);
// Where level-ups cost no badges, those that are left turn into gold.
BaseRewardResponse ConvertHeroBadgeToOffer();
}
