/*
 * Runs the crafting of material and gear, the taking apart of items and the buying of material. A
 * craft job starts by checking and paying the price and setting a hero to work; OpenMaterial or
 * OpenGear later moves it on until it is finished, hands out the result and frees the hero. The
 * actions work inside a Transaction and return refusals without Commit. They change the save row
 * first and then store it with KeepGameData, while jobs and items have their own rows and backend
 * tasks. What can be crafted is decided by DrawItem, which chests use as well.
 */
#include "economy/craft/CraftActions.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "economy/chests/ChestRoll.h"
#include "economy/craft/CraftUtils.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/heroes/BusyHero.h"
#include "economy/items/Inventory.h"
#include "economy/items/NewItems.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/TimedJob.h"
#include "services/analytics/GameTracking.h"

namespace OfflineLogic {

namespace {

constexpr int kWeaponSlot = static_cast<int>(GearType::Weapon);
constexpr char kMaterialCraft[] = "craft_material", kGearCraft[] = "craft_gear", kTopUp[] = "popup_buy_material";
constexpr Price::Codes kLack{.gold = ErrorCode::COMPOSE_GOLD_NOT_ENOUGH,
                             .ruby = ErrorCode::COMPOSE_RUBY_NOT_ENOUGH,
                             .material = ErrorCode::COMPOSE_MATERIAL_NOT_ENOUGH};
constexpr JobCodes kCodes{.tooEarly = ErrorCode::COMPOSE_TIME_NOT_ENOUGH,
                          .noAds = ErrorCode::COMPOSE_ADS_NOT_ENABLE,
                          .unknownType = ErrorCode::COMPOSE_UNKNOWN_OPEN_TYPE,
                          .lack = kLack};

Map<Text, Text> DetailsOf(int composeId) { return {{"compose_id", std::to_string(composeId)}}; }

// Creates the material record if the save has none yet. The reference leads into the save row, so
// writing to it changes the save.
int& MaterialIn(DBGameData& save) { return (save.material ? *save.material : save.material.emplace()).m; }
void GainMaterial(DBGameData& save, int amount, const Text& location) {
    // Returns before MaterialIn is called, so a gain of nothing creates no record and does not
    // reach the daily mission.
    if (amount <= 0) return;
    GameTracking::Increase(save, "material", MaterialIn(save), amount, location);
    DailyMissionUtils::RecordGainMaterial(amount);
}

// Serves new jobs and changed ones alike, so a job has to be complete before it comes here.
void Keep(const Row<DBPlayerComposeMaterial>& job) {
    DBHelper::AddNewItem(job);
    TaskCreator::AddUpdateCraftMaterial(job);
}
void Keep(const Row<DBPlayerComposeGear>& job) {
    DBHelper::AddNewItem(job);
    TaskCreator::AddUpdateCraftGear(job);
}

// ---- starting

std::optional<Refusal> CheckStart(const Text& heroUid, const Price& price) {
    // Only looks and changes nothing, so it can refuse before the price is paid. The hero comes
    // before the price: a busy hero is refused even if the player could pay.
    const auto hero = DBHelper::GetDBPlayerHeroById(heroUid);
    if (!hero) return Refusal{ErrorCode::HERO_NOT_FOUND};
    if (hero->busy_status > 0) return Refusal{}; // this has no code of its own
    return price.Check(kLack);
}

template <class Job>
Row<Job> NewJob(int composeId, const Text& heroUid) {
    // The job's time runs from here. It is not stored yet, which lets ComposeGear add class and
    // slot before Keep.
    const auto job = std::make_shared<Job>();
    job->uid = NewItems::Uid();
    job->playerId = DBHelper::GetPlayerId();
    job->compose_ref_id = composeId;
    job->time_start = Time::UtcNow();
    job->hero_uid = heroUid;
    return job;
}

// ---- collecting

// Takes what the open type asks for. Afterwards the job is finished, or shorter by a video.
template <class Job>
std::optional<Refusal> Advance(Job& job, const TimedJob& progress, const Text& openType, const Text& location) {
    // The qualified name calls the general function for timed jobs, not this template. It takes
    // the payment, and the outcome is written into the job here.
    const auto step = OfflineLogic::Advance(progress, openType, kCodes, location, DetailsOf(job.compose_ref_id));
    // Adds up over several videos. The job is only changed in memory, and the caller stores it if
    // there was no refusal.
    job.ad_time += step.adMinutes;
    job.is_finished = step.isFinished;
    return step.refusal;
}

// Gives the player the item of a job.
OpenComposeGearData Make(const DBPlayerComposeGear& job, const DrawnItem& drawn) {
    OpenComposeGearData made;
    // Drawn once, so that raw_item and the new row agree on the level.
    const int level = CraftUtils::RandomLevel();
    made.raw_item = {.item_type = job.gear_slot, .item_id = drawn.id, .level = level, .rarity = drawn.rarity};
    // These names refer to the two rows inside made, so assigning to them fills the answer.
    auto& [weapon, gear] = made.new_item;
    if (job.gear_slot == kWeaponSlot) {
        weapon = NewItems::Weapon(drawn.id, level);
        DBHelper::AddNewItem(weapon);
        TaskCreator::AddTaskUpdateWeapon({weapon});
    } else {
        gear = NewItems::Gear(drawn.id, level);
        DBHelper::AddNewItem(gear);
        TaskCreator::AddTaskUpdateGear({gear});
    }
    // Exactly one of the two was made above, so gear is set whenever weapon is not.
    made.raw_item.player_item_id = weapon ? weapon->uid : gear->uid;
    return made;
}

// A weapon can only turn into another weapon, while gear may move to another slot that is open at
// the player's level. If all are shut, the list is empty and ChangeItem refuses for want of a
// candidate.
List<int> SlotsOfChange(int craftedSlot) {
    if (craftedSlot == kWeaponSlot) return {kWeaponSlot};
    List<int> slots;
    for (int slot = static_cast<int>(GearType::Helmet); slot <= static_cast<int>(GearType::Belt); slot++)
        if (!IsSlotExcluded(slot)) slots.Add(slot);
    return slots;
}

// ---- taking apart

// Each uid once, and only those of items that the player owns and nobody wears.
DecomposeData SpareAmong(const List<Text>& weaponUids, const List<Text>& gearUids) {
    // Starts with the worn uids, so one insert turns away both worn items and repeated ones. The
    // lookup stands before it, so an unknown uid never enters the set.
    auto taken = Inventory::WornUids();
    DecomposeData spare{List<Text>::Empty(), List<Text>::Empty()};
    for (const Text& uid : weaponUids)
        if (DBHelper::getDBPlayerWeaponByUId(uid) && taken.insert(uid).second) spare.weapon_list.Add(uid);
    for (const Text& uid : gearUids)
        if (DBHelper::getDBPlayerGearByUId(uid) && taken.insert(uid).second) spare.gear_list.Add(uid);
    return spare;
}
bool IsEmpty(const DecomposeData& items) { return items.weapon_list.empty() && items.gear_list.empty(); }

void Delete(const DecomposeData& items) {
    if (IsEmpty(items)) return;
    DBHelper::DeleteWeaponIds(items.weapon_list);
    DBHelper::DeleteGearIds(items.gear_list);
    // The gear goes first here, unlike in the two calls above. Both lists have the same type, so
    // the compiler would not notice a swap.
    TaskCreator::AddDecomposeItems(items.gear_list, items.weapon_list);
}

BuyMaterialPopupResponse ToppedUp(const Row<DBGameData>& save, int material) {
    KeepGameData(save);
    BaseRewardData bought;
    bought.game_data = save;
    bought.material = material;
    return Done<BuyMaterialPopupResponse>(bought);
}

}

ComposeMaterialResponse ComposeMaterial(int composeId, const Text& heroUid) {
    Transaction all;
    const auto recipe = DBHelper::GetComposeMaterialConfig(composeId);
    if (!recipe) return Refusal{ErrorCode::COMPOSE_CONFIG_NOT_FOUND};
    // The same price is checked and then paid, so the two cannot differ.
    const Price price = CraftUtils::PriceOf(*recipe);
    if (const auto refusal = CheckStart(heroUid, price)) return *refusal;

    price.Pay(kMaterialCraft, DetailsOf(composeId));
    const auto save = DBHelper::GetGameData();
    // Comes after Pay, so that the row is stored with the price taken off.
    KeepGameData(save);
    // The hero stays at this work until OpenMaterial finishes the job or EndJobsWithoutRecipe ends
    // it.
    const auto hero = SetWork(heroUid, HeroWork::Craft);
    const auto job = NewJob<DBPlayerComposeMaterial>(composeId, heroUid);
    Keep(job);
    return all.Commit(Done<ComposeMaterialResponse>({save, job, hero}));
}

ComposeGearResponse ComposeGear(int composeId, const Text& heroUid, int heroClass, int gearSlot) {
    Transaction all;
    const auto recipe = DBHelper::GetComposeGearConfig(composeId);
    // A trial draw whose item is thrown away. It makes sure, before anything is paid, that the
    // tables hold something for this slot and class at the recipe's rarity or below.
    if (!recipe || !DrawItem({gearSlot}, {heroClass}, recipe->output_type))
        return Refusal{ErrorCode::COMPOSE_CONFIG_NOT_FOUND};
    const Price price = CraftUtils::PriceOf(*recipe, static_cast<CraftItemType>(gearSlot));
    if (const auto refusal = CheckStart(heroUid, price)) return *refusal;

    price.Pay(kGearCraft, DetailsOf(composeId));
    const auto save = DBHelper::GetGameData();
    KeepGameData(save);
    const auto hero = SetWork(heroUid, HeroWork::Craft);
    const auto job = NewJob<DBPlayerComposeGear>(composeId, heroUid);
    // Class and slot are kept in the job because OpenGear draws the item from them later.
    job->hero_class = heroClass;
    job->gear_slot = gearSlot;
    Keep(job);
    return all.Commit(Done<ComposeGearResponse>({save, job, hero}));
}

ComposeMaterialResponse OpenMaterial(const Text& jobUid, const Text& openType) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const auto job = DBHelper::GetPlayerComposeMaterialByUid(jobUid);
    // A finished job counts as not found, so its output cannot be collected twice.
    if (!save || !job || job->is_finished) return Refusal{ErrorCode::COMPOSE_ITEM_NOT_FOUND};
    const auto recipe = DBHelper::GetComposeMaterialConfig(job->compose_ref_id);
    if (!recipe) return Refusal{ErrorCode::COMPOSE_CONFIG_NOT_FOUND};
    if (const auto refusal = Advance(*job, CraftUtils::ProgressOf(*job, *recipe), openType, kMaterialCraft))
        return *refusal;

    // A step that only shortens the job gives no material yet.
    if (job->is_finished) GainMaterial(*save, recipe->output_num, kMaterialCraft);
    // Needed for an unfinished job too, since the step may have changed the save row.
    KeepGameData(save);
    Keep(job);
    // Null tells the answer that no hero has changed because the job goes on.
    const auto hero = job->is_finished ? SetWork(job->hero_uid, HeroWork::None) : nullptr;
    return all.Commit(Done<ComposeMaterialResponse>({save, job, hero}));
}

OpenComposeGearResponse OpenGear(const Text& jobUid, const Text& openType) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const auto job = DBHelper::GetPlayerComposeGearByUid(jobUid);
    if (!save || !job || job->is_finished) return Refusal{ErrorCode::COMPOSE_ITEM_NOT_FOUND};
    const auto recipe = DBHelper::GetComposeGearConfig(job->compose_ref_id);
    // Drawn before Advance, so nothing is paid for a job that cannot yield an item. Each call
    // draws afresh, and the draw is dropped while the job goes on, so the item is not settled
    // until the finishing call.
    const auto drawn = recipe ? DrawItem({job->gear_slot}, {job->hero_class}, recipe->output_type) : std::nullopt;
    if (!drawn) return Refusal{ErrorCode::COMPOSE_CONFIG_NOT_FOUND};
    if (const auto refusal = Advance(*job, CraftUtils::ProgressOf(*job, *recipe), openType, kGearCraft))
        return *refusal;

    // An unfinished job gets an empty answer, to which the save row and the job are added below.
    OpenComposeGearData answer = job->is_finished ? Make(*job, *drawn) : OpenComposeGearData();
    // Sets the field of the answer and stores the row in one step; the next line does the same
    // with the job.
    KeepGameData(answer.game_data = save);
    Keep(answer.player_compose_item = job);
    if (job->is_finished) answer.player_hero = SetWork(job->hero_uid, HeroWork::None);
    return all.Commit(Done<OpenComposeGearResponse>(answer));
}

OpenComposeGearResponse ChangeItem(const Row<DBPlayerComposeGear>& job, const Response::ComposeGearResult& current) {
    Transaction all;
    // Filters the current item like any other to be taken apart: if the player no longer owns it
    // or a hero wears it, the list stays empty and the change is refused.
    const DecomposeData old =
        SpareAmong({current.weapon ? current.weapon->uid : Text("")}, {current.gear ? current.gear->uid : Text("")});
    if (!job || IsEmpty(old)) return Refusal{ErrorCode::COMPOSE_ITEM_NOT_FOUND};
    const auto recipe = DBHelper::GetComposeGearConfig(job->compose_ref_id);
    const auto drawn =
        recipe ? DrawItem(SlotsOfChange(job->gear_slot), {job->hero_class}, recipe->output_type) : std::nullopt;
    if (!drawn) return Refusal{ErrorCode::COMPOSE_CONFIG_NOT_FOUND};

    // The old item goes only after a new one was drawn and made, so a refusal costs the player
    // nothing. The job lends its slot, class and recipe and is not changed.
    const OpenComposeGearData made = Make(*job, *drawn);
    Delete(old);
    return all.Commit(Done<OpenComposeGearResponse>(made));
}

BaseResponse EndJobsWithoutRecipe() {
    // Written once for both kinds of job; the row type picks the matching Keep.
    const auto endAmong = [](const auto& jobs, const auto& recipeOf) {
        for (const auto& job : jobs) {
            if (recipeOf(job->compose_ref_id)) continue;
            // OpenMaterial and OpenGear refuse a job without a recipe, so its hero would stay at
            // work for good. Ending it gives no item and returns no price.
            job->is_finished = true;
            Keep(job);
            SetWork(job->hero_uid, HeroWork::None);
        }
    };
    Transaction all;
    endAmong(DBHelper::GetListPendingComposeMaterial(), DBHelper::GetComposeMaterialConfig);
    endAmong(DBHelper::GetListPendingComposeGears(), DBHelper::GetComposeGearConfig);
    BaseResponse done;
    done.success = 1;
    return all.Commit(done);
}

DecomposeResponse Decompose(const List<Text>& weaponUids, const List<Text>& gearUids) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const DecomposeData items = SpareAmong(weaponUids, gearUids);
    // Must come before Delete, as the value is worked out from uids whose items have to exist for
    // that. Only the spare items count, not all that were asked for.
    const int material = CraftUtils::MaterialOf(items.weapon_list, items.gear_list);

    GainMaterial(*save, material, "decompose");
    KeepGameData(save);
    Delete(items);
    return all.Commit(Done<DecomposeResponse>({.new_material = material,
                                               .game_data = save,
                                               .delete_gears = items.gear_list,
                                               .delete_weapons = items.weapon_list}));
}

BuyMaterialPopupResponse BuyMaterialRubyPopup(int ruby, int material) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    // A negative amount becomes a price of 0, so paying cannot add rubies.
    const Price price = Price::Ruby(std::max(ruby, 0));
    if (const auto lack = price.Check()) return *lack;

    price.Pay(kTopUp);
    GainMaterial(*save, material, kTopUp);
    return all.Commit(ToppedUp(save, material));
}

BuyMaterialPopupResponse BuyMaterialAdPopup(int material) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};

    GameTracking::TrackAds(*save);
    // Takes the place of GainMaterial, which would also track the gain, so the daily mission has
    // to be told here.
    if (material > 0) { // the analytics hear of the video only
        MaterialIn(*save) = AddHeld(MaterialIn(*save), material);
        DailyMissionUtils::RecordGainMaterial(material);
    }
    return all.Commit(ToppedUp(save, material));
}

}
