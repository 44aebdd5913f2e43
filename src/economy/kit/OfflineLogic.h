#pragma once
#include "backend/api/BaseResponse.h"
#include "backend/records/FeatureResponses.h"
#include "backend/records/HeroResponses.h"
#include "backend/records/ItemResponses.h"
#include "backend/records/MissionResponses.h"
#include "backend/records/ShopResponses.h"
#include "data/models/HeroSkill.h"

// The player's actions, computed on this device and answered as a backend would. Screens call them through APIHelper,
// which also turns an error into an answer. Each is one transaction, with what the backend has to hear of it: a refused
// or failed one changes nothing.
namespace OfflineLogic {

// ---- parts of other actions, inside their transaction

constexpr int kBadgeOfAnyClass = 5; // in a bundle: each badge goes to a class that is drawn

// Gives a bundle to the player and tells the backend. `location` is for the analytics.
BaseRewardData GiveReward(const OfferData& offer, const Row<DBGameData>& gameData, const Text& location);
// The same, but the caller saves what was given (DBHelper::SaveBaseReward) and tells the backend.
BaseRewardData GetReward(const OfferData& offer, const Row<DBGameData>& gameData, const Text& location);
void KeepGameData(const Row<DBGameData>& gameData); // saves it, and tells the backend
void UpdateData(const BuyItemData& bought);         // saves its shards and heroes, and tells the backend
struct LevelUp {
    bool isNext = false;
    int level = 0;
    int exp = 0; // what is left
};
LevelUp CheckLevelUp(int level, int exp);   // one level at most
void UpdatePlayerHero(const Text& heroUid); // its power, after what it wears or can changed

// ---- story, acts, revives
StartMissionResponse StartMission(int missionId, const Text& difficulty);
void CompleteMission(int missionId, const Text& difficulty, bool complete_misison1, bool complete_misison2,
                     bool complete_misison3, const ResponseCallback<CompleteMissionResponse>& onFinish);
ClaimActRewardResponse ClaimActRewards(int act, const Text& difficulty, int step);
UsingReviveResponse UsingRevive(const Text& location);
UsingReviveResponse UsingReviveRuby(int ruby, int revive_count);

// ---- challenges
GetPlayerChallengeMissionResponse GetPlayerChallengeMissions();
StartChallengeMissionResponse StartChallengeMission(int mission_id);
CompleteChallengeMissionResponse CompleteChallengeMission(int mission_id, float time_finish, int star);
V2_GetChallengeRewardResponse GetChallengeReward(int step);

// ---- heroes, by uid, and what they wear
UnlockHeroResponse UnlockHero(int hero_id); // by the configuration's id
LevelUpHeroResponse LevelUpHero(const Text& hero_id, int hero_class);
EvolveHeroResponse EvolveHero(const Text& hero_id);
V2_CheckHeroShopTokenResponse CheckHeroShopToken(const Text& hero_id);
HeroEquipmentResponse EquipWeapon(const Text& hero_uid, const Text& weapon_uid);
HeroEquipmentResponse UnEquipWeapon(const Text& hero_uid, const Text& weapon_uid);
HeroEquipmentResponse EquipGear(const Text& hero_uid, const Text& gear_uid);
HeroEquipmentResponse UnEquipGear(const Text& hero_uid, const Text& gear_uid);
HeroEquipmentResponse AutoEquip(const Text& hero_uid, const EquipData& data);
WatchAdRewardResponse GetBonusWeapon(const WeaponItem& weaponItem);
RentWeaponResponse RentWeapon(const ::RentWeapon& price, int weaponId); // until HeroUtils::ClearRentWeapon
// Where level-ups cost no badges, the player is asked to take gold for those that are left.
void ConvertHeroBadgeToOffer(const std::function<void(const BaseRewardData&)>& showReward);

// ---- items and skills, a level up. The screen that shows a price asks for it.
UpgradeItemResponse UpgradeItem(int slot, const Text& uid, const ItemUpgradeConfig& price); // 0: a weapon, else gear
UpgradeSkillResponse UpgradeSkill(const HeroSkill& skill, const SkillUpgradeConfig& price);

// ---- chests
OpenChestResponse OpenChest(const List<Text>& chestUids); // owned ones; those that are gone or opened are left out
OpenChestResponse RubyOpenChest(const Text& chestType, int num);
OpenChestResponse RubyOpenHeroShardChest(const Text& chestType, int num);
OpenChestResponse OpenFreeChest(const Text& chestType);
OpenChestResponse OpenAdsChest(const Text& chestType);
OpenChestResponse OpenPremiumChest(const Text& chestType);

// ---- rooms: a level starts, and is finished by "normal" (its time is over), "ads" or "ruby"
UpgradeRoomResponse UpgradeRoom(int roomId);
UpgradeRoomResponse CompleteUpgradeRoom(int roomId, const Text& openType);

// ---- stamina
GainStaminaResponse GainStamina(); // once an hour
// The end of a purchase whose rows were changed in memory. Call it outside of a transaction: it answers after its own.
void CallSuccess(int stamina_type, int stamina_value, const Row<DBPlayerStamina>& purchases,
                 const Row<DBGameData>& gameData, const ResponseCallback<BuyStaminaResponse>& onFinish);

// ---- ads
BaseRewardResponse ReceiveInterReward(const OfferData& offer, const Text& location); // after a full-screen one

}
