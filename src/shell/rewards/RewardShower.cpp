/*
 * Plays a granted reward as a sequence: the reveal, the level-up, the unlocked heroes, and then
 * the caller's finish. Each step hands the next one to its popup as a callback, or calls it
 * directly when it has nothing to show. The state lives in a shared Showing that those callbacks
 * hold, so the RewardShower itself may be a temporary.
 */
#include "shell/rewards/RewardShower.h"

#include "data/facade/Account.h"
#include "hero_screens/room/PopupUnlockHero2.h"
#include "shell/rewards/PopupPlayerLevelUp.h"
#include "shop/reveal/PopupChestOpen.h"

static constexpr int kOrder = 106; // above the dialog that granted it

// Must be owned by a shared_ptr, as the constructor arranges, since shared_from_this throws
// without one.
struct RewardShower::Showing : std::enable_shared_from_this<Showing> {
    BaseRewardData data;
    bool disableGoToChest = false, gotoChest = false;
    int sortingOrder = kOrder;
    Finish FinishAction;

    void ShowReward();
    void NextShowReward(OpenNextAction choice);
    void CheckLevelUp();
    void CheckUnlockHeros();
    void FinishLevel() const;
};

RewardShower::RewardShower(const BaseRewardData& reward, bool disableGoToChest)
    : m_Showing(std::make_shared<Showing>()) {
    // A copy, because the caller's reward may be gone before the last dialog closes.
    m_Showing->data = reward;
    m_Showing->disableGoToChest = disableGoToChest;
}

void RewardShower::ShowReward(Finish onFinish) const {
    m_Showing->FinishAction = std::move(onFinish);
    m_Showing->ShowReward();
}

Completion<OpenNextAction> RewardShower::ShowReward() const {
    const Completion<OpenNextAction> shown;
    m_Showing->sortingOrder = kOrder + 1;
    // Any choice other than GoToChest arrives here as false and is reported as None.
    ShowReward([shown](bool gotoChest) { shown.Set(gotoChest ? OpenNextAction::GoToChest : OpenNextAction::None); });
    return shown;
}

ChestResultData RewardShower::GetChestResultData(const BaseRewardData& reward) {
    ChestResultData result;
    result.listGears = reward.gears;
    result.listWeapons = reward.weapons;
    result.listChest = reward.chests;
    result.listBadges = reward.badges;
    result.tokens = reward.tokens;
    result.gold = reward.gold;
    result.exp = reward.exp;
    result.ruby = reward.ruby;
    result.stamina = reward.stamina;
    result.stamina_type = reward.stamina_type;
    result.revive = reward.revive;
    result.trophy = reward.trophy;
    result.arena_token = reward.arena_token;
    result.arena_ticket = reward.arena_ticket;
    result.shop_token = reward.shop_token;
    result.material = reward.material;
    result.bp_token = reward.bp_token;
    result.skill_point = reward.skill_point;
    // Without increments listShards keeps its initial state, and the rows in reward.shards are not
    // shown as gains.
    if (reward.shard_inc.IsNull()) return result;
    result.listShards = Rows<DBHeroShard>::Empty();
    for (const auto& owned : reward.shards) {
        const auto gained = std::make_shared<DBHeroShard>();
        gained->hero_ref_id = owned->hero_ref_id;
        // For hero 12 with a count of 40 and an increment of 5 under "12", the new row says 5;
        // with no entry for "12" it says 40. A new row is made so that the owned one keeps its
        // count.
        gained->count = reward.shard_inc.Get(std::to_string(owned->hero_ref_id), owned->count);
        result.listShards.Add(gained);
    }
    return result;
}

void RewardShower::Showing::ShowReward() {
    ChestResultData result = GetChestResultData(data);
    result.disableGoToChest = disableGoToChest;
    PopupChestOpen::getInstance()->ShowAnimReveal(
        "result", result, [self = shared_from_this()](OpenNextAction choice) { self->NextShowReward(choice); },
        sortingOrder);
}

void RewardShower::Showing::NextShowReward(OpenNextAction choice) {
    // Kept until FinishLevel, because the level-up and hero dialogs come before the caller learns
    // of the choice.
    gotoChest = choice == OpenNextAction::GoToChest;
    CheckLevelUp();
}

void RewardShower::Showing::CheckLevelUp() {
    const auto save = DBHelper::GetGameData();
    // The level shown comes from the save, not from the reward, so the save must hold the new
    // level by the time the reveal closes. Without a save this step is skipped.
    if (!data.is_next_level || !save) return CheckUnlockHeros();
    PopupPlayerLevelUp::getInstance()->Show([self = shared_from_this()] { self->CheckUnlockHeros(); }, save->level,
                                            data.level_up_rewards.value_or(OfferData()));
}

void RewardShower::Showing::CheckUnlockHeros() {
    if (data.unlock_heros.empty()) return FinishLevel();
    PopupUnlockHero2::getInstance()->Show(
        "unlock_hero", [self = shared_from_this()] { self->FinishLevel(); }, data.unlock_heros);
}

void RewardShower::Showing::FinishLevel() const {
    if (FinishAction) FinishAction(gotoChest);
}
