#include "backend/api/APIHelper.h"

#include "backend/account/PlayerToken.h"
#include "backend/api/APIService.h"
#include "economy/kit/OfflineLogic.h"

namespace APIHelper {

RoutineId StartCoroutine(Routine routine) { return APIService::getInstance()->StartRoutine(std::move(routine)); }

// Stands in for an action that the game doesn't have yet.
template <class Response, class... Arguments>
static Response NotBuilt(Arguments... arguments) {
    Log::Error("This action isn't built yet");
    if constexpr (std::is_void_v<Response>) {
        const auto& onFinish = std::get<sizeof...(Arguments) - 1>(std::tie(arguments...));
        if (onFinish) onFinish(false, ErrorCode::kNoAnswer, nullptr);
    } else {
        Response response;
        response.error_code = ErrorCode::kNoAnswer;
        return response;
    }
}

static void ChangeNameOfAccount(const Text& name, const ResponseCallback<ChangeNameResponse>& onFinish) {
    if (!GetPlayerToken().empty()) NotBuilt<void>(name, onFinish);
}

#define COMPUTED_BY(operation, ...) constinit decltype(operation) operation{__VA_ARGS__};

// Story, acts, revives, challenges
COMPUTED_BY(StartMission, OfflineLogic::StartMission)
COMPUTED_BY(CompleteMission, OfflineLogic::CompleteMission)
COMPUTED_BY(ClaimActRewards, OfflineLogic::ClaimActRewards)
COMPUTED_BY(UsingRevive, OfflineLogic::UsingRevive)
COMPUTED_BY(UsingReviveRuby, OfflineLogic::UsingReviveRuby)
COMPUTED_BY(GetPlayerChallengeMissions, OfflineLogic::GetPlayerChallengeMissions)
COMPUTED_BY(StartChallengeMission, OfflineLogic::StartChallengeMission)
COMPUTED_BY(CompleteChallengeMission, OfflineLogic::CompleteChallengeMission)
COMPUTED_BY(ClaimPlayerChallengeReward, OfflineLogic::GetChallengeReward)

// Heroes and equipment
COMPUTED_BY(UnlockHero, OfflineLogic::UnlockHero)
COMPUTED_BY(LevelUpHero, OfflineLogic::LevelUpHero)
COMPUTED_BY(EvolveHero, OfflineLogic::EvolveHero)
COMPUTED_BY(CheckHeroShopToken, OfflineLogic::CheckHeroShopToken)
COMPUTED_BY(EquipWeapon, OfflineLogic::EquipWeapon)
COMPUTED_BY(UnEquipWeapon, OfflineLogic::UnEquipWeapon)
COMPUTED_BY(EquipGear, OfflineLogic::EquipGear)
COMPUTED_BY(UnEquipGear, OfflineLogic::UnEquipGear)
COMPUTED_BY(AutoEquip, OfflineLogic::AutoEquip)
COMPUTED_BY(GetBonusWeapon, OfflineLogic::GetBonusWeapon)
COMPUTED_BY(RentWeapon, OfflineLogic::RentWeapon)

// Chests
COMPUTED_BY(OpenChest, OfflineLogic::OpenChest, decltype(OpenChest)::Answers::AlwaysYes)
COMPUTED_BY(RubyOpenChest, OfflineLogic::RubyOpenChest)
COMPUTED_BY(OpenFreeChest, OfflineLogic::OpenFreeChest)
COMPUTED_BY(OpenAdsChest, OfflineLogic::OpenAdsChest)
COMPUTED_BY(OpenAdsPremiumChest, OfflineLogic::OpenPremiumChest)
COMPUTED_BY(OpenHeroShardChest, OfflineLogic::RubyOpenHeroShardChest)

// Shop, gold and stamina
COMPUTED_BY(GetFreeItem, NotBuilt)
COMPUTED_BY(RubyBuyItem, NotBuilt)
COMPUTED_BY(TokenBuyItem, NotBuilt)
COMPUTED_BY(BuyOffer, NotBuilt)
COMPUTED_BY(BuyGoldRubyPopup, NotBuilt)
COMPUTED_BY(BuyGoldAdPopup, NotBuilt)
COMPUTED_BY(PurchaseOffer, NotBuilt)
COMPUTED_BY(BuyStamina, NotBuilt)
COMPUTED_BY(GainStamina, OfflineLogic::GainStamina, decltype(GainStamina)::Answers::AlwaysYes)

// Craft and items
COMPUTED_BY(UpgradeItem, OfflineLogic::UpgradeItem)
COMPUTED_BY(UpgradeSkill, OfflineLogic::UpgradeSkill)
COMPUTED_BY(ComposeMaterial, NotBuilt)
COMPUTED_BY(OpenMaterial, NotBuilt)
COMPUTED_BY(ComposeGear, NotBuilt)
COMPUTED_BY(OpenGear, NotBuilt)
COMPUTED_BY(ChangeItem, NotBuilt)
COMPUTED_BY(BuyMaterialRubyPopup, NotBuilt)
COMPUTED_BY(BuyMaterialAdPopup, NotBuilt)
COMPUTED_BY(Decompose, NotBuilt)

// Assignments and rooms
COMPUTED_BY(GetAssignments, NotBuilt)
COMPUTED_BY(StartAssignment, NotBuilt)
COMPUTED_BY(CompleteAssignment, NotBuilt)
COMPUTED_BY(CompleteAssignmentAd, NotBuilt)
COMPUTED_BY(ResetAllAssignment, NotBuilt)
COMPUTED_BY(UpgradeRoom, OfflineLogic::UpgradeRoom)
COMPUTED_BY(CompleteUpgradeRoom, OfflineLogic::CompleteUpgradeRoom)

// Strike and survival
COMPUTED_BY(GetStrikeData, NotBuilt)
COMPUTED_BY(StartStrikeMission, NotBuilt)
COMPUTED_BY(FinishStrikeMission, NotBuilt)
COMPUTED_BY(BoostStrikeMission, NotBuilt)
COMPUTED_BY(GetSurvivalData, NotBuilt)
COMPUTED_BY(StartSurvivalMission, NotBuilt)
COMPUTED_BY(FinishSurvivalMission, NotBuilt)
COMPUTED_BY(BoostSurvivalMission, NotBuilt)
COMPUTED_BY(GetSurvivalChest, NotBuilt)

// Arena
COMPUTED_BY(ResetArena, NotBuilt)
COMPUTED_BY(FinishArenaMatch, NotBuilt)
COMPUTED_BY(BuyShopArena, NotBuilt)
COMPUTED_BY(BuyArenaTicket, NotBuilt)
COMPUTED_BY(ResetArenaShop, NotBuilt)

// Daily missions and events
COMPUTED_BY(RecordTask, NotBuilt)
COMPUTED_BY(PassDailyMission, NotBuilt)
COMPUTED_BY(CompleteDailyMission, NotBuilt)
COMPUTED_BY(ResetDailyMission, NotBuilt)
COMPUTED_BY(GetPlayerEventTasks, NotBuilt)
COMPUTED_BY(RecordEventTask, NotBuilt)
COMPUTED_BY(CompleteEventTask, NotBuilt)
COMPUTED_BY(EventPassTaskRuby, NotBuilt)
COMPUTED_BY(EventBuyStore, NotBuilt)

// Gifts, mail, name and rewards for watching ads
COMPUTED_BY(ClaimDailyGift, NotBuilt)
COMPUTED_BY(ReceiveMailReward, NotBuilt)
COMPUTED_BY(RedeemGiftCode, NotBuilt)
COMPUTED_BY(ChangeName, ChangeNameOfAccount)
COMPUTED_BY(WatchAdReward, NotBuilt)
COMPUTED_BY(WatchAdsRuby, NotBuilt)

#undef COMPUTED_BY

}
