/*
 * Answers the player's requests to open chests: owned ones, bought ones, free ones and those paid
 * for with a video. Each action starts a Transaction, fetches the save row and returns a Refusal,
 * without Commit, when a condition fails. What a chest holds is rolled by DoOpenChest,
 * CreateAndOpenChest or CreatAndOpenHeroShard, which leave storing to one of the two Keep
 * functions here. Changes to the save row, such as a used opening, are made before Keep, because
 * that is where the row is stored or reported.
 */
#include "economy/chests/ChestActions.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Chests.h"
#include "data/facade/Currencies.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "data/rules/HeroPower.h"
#include "economy/chests/ChestCosts.h"
#include "economy/chests/ChestOpenings.h"
#include "economy/chests/ChestRoll.h"
#include "economy/chests/HeroShardChest.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"
#include "services/analytics/GameTracking.h"

namespace OfflineLogic {

namespace {

int HeroRoomLevel() { return DBHelper::GetRoomLevel(HomeRoom::Equipment); }

// Puts the new rows into the player's own data; telling the backend of them is a separate step in
// Keep.
void UpdateData(const OpenManyChestItem& opened) {
    DBHelper::AddNewItems(opened.list_chest);
    DBHelper::AddNewItems(opened.list_weapon);
    DBHelper::AddNewItems(opened.list_gear);
}

// Saves it all and tells the backend.
OpenChestData Keep(const OpenManyChestItem& opened, const Row<DBGameData>& save) {
    UpdateData(opened);
    KeepGameData(save);
    // An empty list gets no task. That happens when a premium video brings no chest, or when no
    // chest held a weapon or no chest held gear.
    if (!opened.list_chest.empty()) TaskCreator::AddTaskUpdateChest(opened.list_chest);
    if (!opened.list_gear.empty()) TaskCreator::AddTaskUpdateGear(opened.list_gear);
    if (!opened.list_weapon.empty()) TaskCreator::AddTaskUpdateWeapon(opened.list_weapon);
    return {.player_chests = opened.list_chest,
            .player_gears = opened.list_gear,
            .player_weapons = opened.list_weapon,
            .game_data = save};
}

// Only the backend keeps rows of these chests.
OpenChestData Keep(const OpenManyChestHeroShard& opened, const Row<DBGameData>& save, const Text& location) {
    TaskCreator::AddTaskUpdateGameData();
    TaskCreator::AddTaskUpdateChest(opened.list_chest);
    // The contents of all the chests were added up beforehand, so they are given in one go, and
    // the answer carries what GiveReward returned.
    const auto reward = GiveReward(opened.reward, save, location);
    return {.player_chests = opened.list_chest, .game_data = save, .reward = reward};
}

// One that the tables don't know would be used up for nothing; it waits for tables that do.
bool CanBeOpened(const Row<DBPlayerChest>& chest) {
    // OpenChest also passes null for a uid that it has met before in the same request.
    if (!chest) return false;
    const auto config = DBHelper::GetChestConfigById(chest->chest_ref_id);
    // A special chest carries its content in its own row and needs no config; DrawContent makes
    // the same distinction.
    return chest->chest_type == "special" || (config && config->data);
}

constexpr Price::Codes kLack{.ruby = ErrorCode::CHEST_NOT_ENOUGH_RUBY};

// Checks nothing itself. The callers must have run Check on the same price and made sure of the
// save row, which is dereferenced here.
void PayForChests(const DBChestConfig& chest, int num, const Text& location) {
    PriceOfChests(chest, num).Pay(location, {{"chest_type", chest.chest_type}, {"chest_num", std::to_string(num)}});
    GameTracking::TrackChestOpen(*DBHelper::GetGameData(), num);
}

}

OpenChestResponse OpenChest(const List<Text>& chestUids) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto classes = HeroUtils::GetUnlockedClass();
    OpenManyChestItem items;
    std::set<Text> done;
    for (const Text& uid : chestUids) {
        // For a repeated uid insert().second is false, so it counts as no chest. With the uids a,
        // b, a the chest a is looked up and rolled once.
        const auto chest = done.insert(uid).second ? DBHelper::GetPlayerChestByUid(uid) : nullptr;
        // CanBeOpened has to come first because DoOpenChest dereferences the row. A chest that is
        // already opened still passes it and gets none from DoOpenChest.
        const auto opened = CanBeOpened(chest) ? DoOpenChest(chest, classes, HeroRoomLevel()) : std::nullopt;
        if (opened) items.Add(*opened);
    }
    GameTracking::TrackChestOpen(*save, chestUids.Count());
    return all.Commit(Done<OpenChestResponse>(Keep(items, save)));
}

OpenChestResponse RubyOpenChest(const Text& chestType, int num) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto chest = DBQueries::GetChestConfigByType(chestType);
    if (!chest) return Refusal{ErrorCode::CHEST_WRONG_TYPE};
    // Tested before the roll, while the payment follows it, so no refusal can come after rubies
    // were taken.
    if (const auto lack = PriceOfChests(*chest, num).Check(kLack)) return *lack;
    if (!chest->data) return Refusal{ErrorCode::CHEST_WRONG_TYPE};
    const auto items = CreateAndOpenChest(num, *chest, HeroRoomLevel());
    PayForChests(*chest, num, "chest_ruby");
    return all.Commit(Done<OpenChestResponse>(Keep(items, save)));
}

// Goes the way of RubyOpenChest, but the content comes from the tuning lists and not from the
// chest's config, so chest->data is not asked for.
OpenChestResponse RubyOpenHeroShardChest(const Text& chestType, int num) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto chest = DBQueries::GetChestConfigByType(chestType);
    if (!chest) return Refusal{ErrorCode::CHEST_WRONG_TYPE};
    if (const auto lack = PriceOfChests(*chest, num).Check(kLack)) return *lack;
    const auto shards = CreatAndOpenHeroShard(num, *chest);
    PayForChests(*chest, num, "chest_hero_shard");
    return all.Commit(Done<OpenChestResponse>(Keep(shards, save, "chest_hero_shard")));
}

OpenChestResponse OpenFreeChest(const Text& chestType) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto config = DBQueries::GetChestConfigByType(chestType);
    // A free_time of 0 or less marks a kind that is never free. Above 0 it is the number of
    // openings that Check allows.
    if (!config || !config->data || config->data->free_time <= 0) return Refusal{ErrorCode::CHEST_WRONG_TYPE};
    const auto openings = ChestOpenings::Free(*save, chestType);
    if (const int error = openings.Check(config->data->free_time, config->data->free_time_wait)) return Refusal{error};

    const auto items = CreateAndOpenChest(1, *config, HeroRoomLevel());
    constexpr std::string_view kCounted[] = {"wood", "gold", "iron", "shard"};
    // ChestOpenings::Free hands the wooden chest's timer to kinds without their own. This list
    // keeps such a kind from using up the wooden chest's openings.
    if (std::ranges::find(kCounted, std::string_view(chestType)) != std::end(kCounted)) openings.Use();
    GameTracking::TrackChestOpen(*save, 1);
    return all.Commit(Done<OpenChestResponse>(Keep(items, save)));
}

OpenChestResponse OpenAdsChest(const Text& chestType) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto config = DBQueries::GetChestConfigByType(chestType);
    if (!config || !config->data || config->data->ads_time <= 0) return Refusal{ErrorCode::CHEST_WRONG_TYPE};
    const bool isShard = chestType == "shard";
    // Two timers serve all chests opened here: the shard chest's own, and the wooden chest's for
    // every other kind.
    const auto openings = ChestOpenings::ByAd(*save, isShard ? "shard" : "wood");
    // Use writes through the timer's pointers, so a missing timer must be refused before it.
    if (!openings.HasTimer()) return Refusal{ErrorCode::CHEST_TIME_INVALID};

    openings.Use();
    GameTracking::TrackChestOpen(*save, 1);
    GameTracking::TrackAds(*save);
    return all.Commit(Done<OpenChestResponse>(isShard ? Keep(CreatAndOpenHeroShard(1, *config), save, "chest_ad_shard")
                                                      : Keep(CreateAndOpenChest(1, *config, HeroRoomLevel()), save)));
}

OpenChestResponse OpenPremiumChest(const Text& chestType) {
    constexpr char kPremium[] = "premium", kLocation[] = "chest_premium";
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto config = DBQueries::GetChestConfigByType(kPremium);
    // The config is looked up by the fixed name, so a wrong chestType would go unnoticed without
    // the comparison.
    if (chestType != kPremium || !config || !config->data) return Refusal{ErrorCode::CHEST_WRONG_TYPE};
    const ChestConfigData& chest = *config->data;
    const auto openings = ChestOpenings::ByAd(*save, kPremium);
    if (const int error = openings.Check(chest.ads_time, chest.ads_time_wait)) return Refusal{error};

    openings.Use();
    // The lower bound of 0 keeps a negative amount in the table or from the formula from taking
    // anything away.
    const int gold = std::max(GoldOfChest(chest, save->level), 0), ruby = std::max(chest.ruby, 0);
    DBHelper::IncreaseGold(save, gold, kLocation);
    DBHelper::IncreaseRuby(save, ruby, kLocation);
    GameTracking::TrackAds(*save);
    OpenManyChestItem items;
    // Use has counted this video already. With an ads_time of 5 the fourth and fifth videos bring
    // a chest, as 4 >= 4 and 5 >= 4, while the third does not.
    if (openings.Count() >= chest.ads_time - 1) { // the last two of a period hold a chest too
        items = CreateAndOpenChest(1, *config, HeroRoomLevel());
        GameTracking::TrackChestOpen(*save, 1);
    }
    // Runs without a chest too: the lists are empty then, but the save row with its gold, rubies
    // and timer still has to be stored. Keep knows nothing of the two amounts, so they are filled
    // in afterwards.
    auto result = Keep(items, save);
    result.gold = gold;
    result.ruby = ruby;
    return all.Commit(Done<OpenChestResponse>(result));
}

}
