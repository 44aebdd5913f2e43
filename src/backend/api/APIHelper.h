#pragma once
#include "backend/account/AccountCalls.h"
#include "backend/account/ConfigSync.h"
#include "backend/account/PlayerToken.h"
#include "backend/api/LocalOperation.h"
#include "backend/records/FeatureResponses.h"
#include "backend/records/HeroResponses.h"
#include "backend/records/ItemResponses.h"
#include "backend/records/MissionResponses.h"
#include "backend/records/ModeResponses.h"
#include "backend/records/ShopResponses.h"
#include "data/models/HeroSkill.h"
#include "data/records/FeatureConfig.h"
#include "data/records/TextConfig.h"

// The one way from the screens to everything that changes the player's data:
//
//     APIHelper::LevelUpHero(hero.m_PlayerHeroUId, 0, [this](bool ok, int errorCode, const LevelUpHeroResponse* r) {
//         if (!ok) return ErrorMgr::ShowError(r);
//         ShowLevel(r->data.player_hero->level);
//     });
//
// Each line is an action: its answer and its arguments. OfflineLogic computes it, by the same name where the table in
// APIHelper.cpp says nothing else. A Local one answers inside the call; the callback of a Later one is stored, so it
// holds a Ref.
namespace APIHelper {

// Runs on an object that outlives every scene. The component whose routine it is must do so too.
RoutineId StartCoroutine(Routine routine);

template <class Signature>
using Local = const LocalOperation<Signature>;
template <class Signature>
using Later = const LaterOperation<Signature>;

// Story, acts, revives, challenges
extern Local<StartMissionResponse(int missionId, const Text& difficulty)> StartMission;
extern Later<CompleteMissionResponse(int missionId, const Text& difficulty, bool complete_misison1,
                                     bool complete_misison2, bool complete_misison3)>
    CompleteMission; // after 2 s
extern Local<ClaimActRewardResponse(int act, const Text& difficulty, int step)> ClaimActRewards;
extern Local<UsingReviveResponse(const Text& location)> UsingRevive;
extern Local<UsingReviveResponse(int ruby, int revive_count)> UsingReviveRuby;
extern Local<GetPlayerChallengeMissionResponse()> GetPlayerChallengeMissions;
extern Local<StartChallengeMissionResponse(int mission_id)> StartChallengeMission;
extern Local<CompleteChallengeMissionResponse(int mission_id, float time_finish, int star)> CompleteChallengeMission;
extern Local<V2_GetChallengeRewardResponse(int step)> ClaimPlayerChallengeReward;

// Heroes and equipment
extern Local<UnlockHeroResponse(int hero_id)> UnlockHero;
extern Local<LevelUpHeroResponse(const Text& hero_id, int hero_class)> LevelUpHero;
extern Local<EvolveHeroResponse(const Text& hero_id)> EvolveHero;
extern Local<V2_CheckHeroShopTokenResponse(const Text& hero_id)> CheckHeroShopToken;
extern Local<HeroEquipmentResponse(const Text& hero_uid, const Text& weapon_uid)> EquipWeapon;
extern Local<HeroEquipmentResponse(const Text& hero_uid, const Text& weapon_uid)> UnEquipWeapon;
extern Local<HeroEquipmentResponse(const Text& hero_uid, const Text& gear_uid)> EquipGear;
extern Local<HeroEquipmentResponse(const Text& hero_uid, const Text& gear_uid)> UnEquipGear;
extern Local<HeroEquipmentResponse(const Text& hero_uid, const EquipData& data)> AutoEquip;
extern Local<WatchAdRewardResponse(const WeaponItem& weaponItem)> GetBonusWeapon;
extern Local<RentWeaponResponse(const ::RentWeapon& price, int weaponId)> RentWeapon;

// Chests
extern Local<OpenChestResponse(const List<Text>& chestUids)> OpenChest; // always answers yes
extern Local<OpenChestResponse(const Text& chestType, int num)> RubyOpenChest;
extern Local<OpenChestResponse(const Text& chestType)> OpenFreeChest;
extern Local<OpenChestResponse(const Text& chestType)> OpenAdsChest;
extern Local<OpenChestResponse(const Text& chestType)> OpenAdsPremiumChest;
extern Local<OpenChestResponse(const Text& chestType, int num)> OpenHeroShardChest;

// Shop, gold and stamina
extern Local<BuyItemResponse(int itemId)> GetFreeItem;
extern Local<BuyItemResponse(int itemId)> RubyBuyItem;
extern Local<BuyItemResponse(int itemId)> TokenBuyItem;
extern Local<V2_ShopOfferResponse(int itemId)> BuyOffer;
extern Local<BuyGoldPopupResponse(int ruby, int gold)> BuyGoldRubyPopup;
extern Local<BuyGoldPopupResponse(int gold)> BuyGoldAdPopup;
extern Later<PurchaseOfferResponse(int offerId)> PurchaseOffer;
extern Later<BuyStaminaResponse(int staminaId)> BuyStamina;
extern Local<GainStaminaResponse()> GainStamina; // always answers yes

// Craft and items
extern Local<UpgradeItemResponse(int slot, const Text& uid, const ItemUpgradeConfig& price)> UpgradeItem;
extern Local<UpgradeSkillResponse(const HeroSkill& skill, const SkillUpgradeConfig& price)> UpgradeSkill;
extern Local<ComposeMaterialResponse(int compose_id, const Text& hero_uid)> ComposeMaterial;
extern Local<ComposeMaterialResponse(const Text& item_uid, const Text& open_type)> OpenMaterial;
extern Local<ComposeGearResponse(int compose_id, const Text& hero_uid, int hero_class, int gear_slot)> ComposeGear;
extern Local<OpenComposeGearResponse(const Text& item_uid, const Text& open_type)> OpenGear;
extern Local<OpenComposeGearResponse(const Row<DBPlayerComposeGear>& composeGear,
                                     const Response::ComposeGearResult& currentResult)>
    ChangeItem;
extern Local<BuyMaterialPopupResponse(int ruby, int material)> BuyMaterialRubyPopup;
extern Local<BuyMaterialPopupResponse(int material)> BuyMaterialAdPopup;
extern Local<DecomposeResponse(const List<Text>& weaponList, const List<Text>& gearList)> Decompose;

// Assignments and rooms
extern Local<GetAssignmentResponse(const List<int>& listAssignment, bool shouldReload)> GetAssignments;
extern Local<StartAssignmentResponse(int assignMentId, const List<Text>& heroUIds)> StartAssignment;
extern Local<CompleteAssignmentResponse(int assignMentId, const Text& open_type)> CompleteAssignment;
extern Local<CompleteAssignmentResponse(int assignMentId)> CompleteAssignmentAd;
extern Local<ResetAllAssignmentResponse(const List<int>& listAssignment)> ResetAllAssignment;
extern Local<UpgradeRoomResponse(int roomId)> UpgradeRoom;
extern Local<UpgradeRoomResponse(int roomId, const Text& openType)> CompleteUpgradeRoom;

// Strike and survival
extern Local<GetStrikeDataResponse(const List<int>& nextMissions)> GetStrikeData;
extern Local<StartStrikeResponse(int missionId, int hero_class)> StartStrikeMission;
extern Local<FinishStrikeMissionResponse(int missionId, int heroClass, int next_mission_id)> FinishStrikeMission;
extern Local<BoostStrikeMissionResponse(int next_mission_id)> BoostStrikeMission;
extern Local<GetSurvivalDataResponse(const List<int>& nextMissions)> GetSurvivalData;
extern Local<StartSurvivalResponse(int missionId, int hero_class)> StartSurvivalMission;
extern Local<FinishSurvivalMissionResponse(int missionId, int heroClass, int completeWaves, int next_mission_id)>
    FinishSurvivalMission;
extern Local<BoostSurvivalMissionResponse(int next_mission_id)> BoostSurvivalMission;
extern Local<GetSurvivalChestResponse(const Text& survival_time_frame)> GetSurvivalChest;

// Arena
extern Local<V2_ResetArenaResponse(int needGold)> ResetArena;
extern Local<V2_ArenaMatchResponse(bool isWin, int enemyPlayerId, int aliveHero, int myRank, int enemyRank, int board)>
    FinishArenaMatch;
extern Local<V2_ArenaShopResponse(const Row<DBArenaShopGenerateItem>& item)> BuyShopArena;
extern Local<V2_BuyArenaTicketResponse()> BuyArenaTicket;
extern Local<V2_ArenaShopResetResponse(const Text& market_type)> ResetArenaShop;

// Daily missions and events
extern Local<RecordTaskResponse(const Text& action, int dailyMissionId, int count)> RecordTask;
extern Local<CompleteDailyMissionResponse(int daily_mission_id, const Text& open_type)> PassDailyMission;
extern Local<CompleteDailyMissionResponse(int daily_mission_id)> CompleteDailyMission;
extern Local<ResetDailyMissionResponse(int daily_mission_id)> ResetDailyMission;
extern Local<EventGetListTaskResponse()> GetPlayerEventTasks;
extern Local<EventRecordTaskResponse(const Text& action)> RecordEventTask;
extern Local<EventCompleteTaskResponse(int task_id)> CompleteEventTask;
extern Local<EventPassTaskRubyResponse(const Text& action)> EventPassTaskRuby;
extern Local<EventBuyStoreResponse(int store_id, int buy_time)> EventBuyStore;

// Gifts, mail, name and rewards for watching ads
extern Local<ClaimDailyGiftResponse(const Row<DBDailyGift>& dailyGift, int a)> ClaimDailyGift;
extern Local<V2_MailReceiveRewardResponse(const Row<DBMail>& dbMail)> ReceiveMailReward;
extern Later<RedeemGiftCodeResponse(const Text& name_code)> RedeemGiftCode;
extern Later<ChangeNameResponse(const Text& name)> ChangeName; // silent without an account
extern Local<WatchAdRewardResponse(const Text& location, const OfferData& data)> WatchAdReward;
extern Local<WatchAdsRubyResponse(int ruby)> WatchAdsRuby;

}
