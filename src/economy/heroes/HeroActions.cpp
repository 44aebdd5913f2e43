/*
 * Carries out what a player does with heroes: unlocking, levelling, evolving, turning spare shards
 * into shop tokens and changing what they wear. Each action looks up its rows and checks its
 * conditions before the first write, so a refusal leaves the rows as they were. After that it
 * changes and saves the rows, adds tasks for the backend and commits the transaction with the
 * answer. The changes of equipment share one path, ChangeEquipment, and differ only in the small
 * function that they pass to it.
 */
#include "economy/heroes/HeroActions.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/items/NewItems.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"

namespace OfflineLogic {

// Its power, after what it wears or can changed.
static void UpdatePlayerHero(const Text& heroUid) {
    // The row is looked up anew and the model is built from it, so callers save their change of
    // level, evolve or equipment before they call this. An unknown hero gives no model and is
    // skipped.
    const auto hero = DBHelper::GetDBPlayerHeroById(heroUid);
    const auto model = DBHelper::GetHeroFromPlayerHero(hero);
    if (!model) return;
    hero->power = ToInt(std::floor(model->CalcStats()->m_TotalPower));
    DBHelper::SavePlayerHero(hero);
    TaskCreator::AddTaskUpdateHeroId(heroUid);
}

static void UpdateTotalPower() {
    DBHelper::UpdateHeroStats();
    TaskCreator::AddTaskUpdateGameData();
}

LevelUpHeroResponse LevelUpHero(const Text& hero_id, int hero_class) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const auto hero = DBHelper::GetDBPlayerHeroById(hero_id);
    if (!save || !hero) return Refusal{ErrorCode::HERO_NOT_FOUND};

    // A stored level below 1 counts as 1, so such a hero goes to level 2, not to 1.
    const int level = std::max(hero->level, 1);
    if (level >= HeroUtils::GetMaxLevel()) return Refusal{ErrorCode::EQUIPMENT_ROOM_LEVEL_LIMIT};
    // The price belongs to the level being left: going from 9 to 10 passes 9 here. It is fixed
    // before the row changes, and the answer reports its gold later.
    const Price price =
        HeroUtils::PriceOfNextLevel(hero->hero_ref_id, static_cast<HeroClass>(hero_class), level, hero->evolve);
    if (const auto lack = price.Check()) return *lack;

    // Raised before the payment because the details passed to Pay name the level reached, not the
    // one left.
    hero->level = level + 1;
    DBHelper::SavePlayerHero(hero);
    price.Pay("level_up_hero",
              {{"hero_id", std::to_string(hero->hero_ref_id)}, {"hero_level", std::to_string(hero->level)}});
    KeepGameData(save);
    UpdatePlayerHero(hero_id);
    return all.Commit(Done<LevelUpHeroResponse>(
        {.game_data = save, .player_hero = hero, .gold_required = price.Amount(Currency::Gold)}));
}

EvolveHeroResponse EvolveHero(const Text& hero_id) {
    Transaction all;
    const auto hero = DBHelper::GetDBPlayerHeroById(hero_id);
    if (!hero) return Refusal{ErrorCode::HERO_NOT_FOUND};
    // The cost goes by the evolve before the step: a hero at 2 pays ShardsToEvolve(2) and becomes
    // 3.
    const Price price = Price::Shards(hero->hero_ref_id, HeroUtils::ShardsToEvolve(hero->evolve));
    if (const auto lack = price.Check()) return *lack;
    if (hero->evolve >= HeroUtils::kMostEvolved) return Refusal{ErrorCode::HERO_ALREADY_FULLY_UPGRADE};

    hero->evolve++;
    DBHelper::SavePlayerHero(hero);
    price.Pay(Price::kUntracked);
    UpdateTotalPower();
    UpdatePlayerHero(hero_id);
    // The shard row is read after the payment, so the answer shows what is left.
    return all.Commit(
        Done<EvolveHeroResponse>({.shard = DBHelper::GetHeroShard(hero->hero_ref_id), .player_hero = hero}));
}

UnlockHeroResponse UnlockHero(int hero_id) {
    Transaction all;
    if (!DBHelper::GetHeroConfigById(hero_id)) return Refusal{ErrorCode::HERO_NOT_FOUND};
    const auto heroes = DBHelper::GetListPlayerHeros();
    // Owned heroes are compared by the configuration's id, not by uid, so a player can't unlock a
    // second copy of the same hero.
    if (std::ranges::any_of(heroes, [&](const auto& owned) { return owned->hero_ref_id == hero_id; }))
        return Refusal{ErrorCode::EQUIPMENT_HERO_ALREADY_UNLOCKED};
    const Price price = Price::Shards(hero_id, DBHelper::GetHeroUnlockShardRequireById(hero_id));
    if (const auto lack = price.Check()) return *lack;

    price.Pay(Price::kUntracked);
    // The hero is created only once the shards are paid. It has to be saved before the total power
    // is updated, and its own uid, not hero_id, goes to the backend.
    const auto hero = NewItems::Hero(hero_id);
    DBHelper::SavePlayerHero(hero);
    TaskCreator::AddTaskUpdateHeroId(hero->uid);
    UpdateTotalPower();
    return all.Commit(Done<UnlockHeroResponse>({.player_hero = hero, .shard = DBHelper::GetHeroShard(hero_id)}));
}

V2_CheckHeroShopTokenResponse CheckHeroShopToken(const Text& hero_id) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const auto hero = DBHelper::GetDBPlayerHeroById(hero_id);
    if (!save || !hero) return Refusal{ErrorCode::HERO_NOT_FOUND};
    // Shards of a hero who can still evolve or has not reached the legendary rarity are kept, as
    // he may need them.
    if (!HeroUtils::IsFullyGrown(*hero)) return Refusal{ErrorCode::HERO_NOT_EVOLVE_MAX};
    const auto shard = DBHelper::GetHeroShard(hero->hero_ref_id);
    if (shard->count <= 0) return Refusal{ErrorCode::HERO_SHARD_EMPTY};

    // Reads the count and empties it in one step, one token for each shard: 7 shards add 7 tokens.
    // The answer's shop_token is this gain, while the new total is in game_data.
    const int tokens = std::exchange(shard->count, 0);
    save->shop_token = AddHeld(save->shop_token, tokens);
    Log::Info("Update shop_token " + std::to_string(save->shop_token));
    KeepGameData(save);
    DBHelper::SaveHeroShard(shard);
    TaskCreator::AddTaskUpdateHeroShardID(std::to_string(shard->hero_ref_id));
    return all.Commit(Done<V2_CheckHeroShopTokenResponse>({.game_data = save, .shop_token = tokens}));
}

// ---- what heroes wear

template <class Change>
static HeroEquipmentResponse ChangeEquipment(const Text& heroUid, Change change) {
    // The given function edits the hero's equipment row in place. The row is saved before the two
    // power updates, which would otherwise work from the old equipment. The total goes first, then
    // the hero's own power.
    Transaction all;
    if (!DBHelper::GetDBPlayerHeroById(heroUid)) return Refusal{ErrorCode::HERO_NOT_FOUND};
    const auto equipment = DBService::GetHeroEquipment(heroUid);
    change(*equipment);
    DBHelper::SaveHeroEquipment(equipment);
    TaskCreator::AddTaskUpdateHeroEquipmentID(heroUid);
    UpdateTotalPower();
    UpdatePlayerHero(heroUid);
    return all.Commit(Done<HeroEquipmentResponse>({.hero_equipment = equipment}));
}

HeroEquipmentResponse EquipWeapon(const Text& hero_uid, const Text& weapon_uid) {
    // Checked here because ChangeEquipment knows only the hero and would store whatever uid it is
    // given.
    if (!DBHelper::getDBPlayerWeaponByUId(weapon_uid)) return Refusal{ErrorCode::INVENTORY_WEAPON_NOT_FOUND};
    return ChangeEquipment(hero_uid, [&](DBHeroEquipment& equipment) { equipment.weapon_uid = weapon_uid; });
}
// The weapon's uid is ignored: a hero has one weapon slot, and it is emptied whatever it holds.
HeroEquipmentResponse UnEquipWeapon(const Text& hero_uid, const Text&) {
    return ChangeEquipment(hero_uid, [](DBHeroEquipment& equipment) { equipment.weapon_uid = ""; });
}

// Puts something into the slot that this gear belongs to.
static HeroEquipmentResponse FillSlotOf(const Text& gearUid, const Text& heroUid, const Text& newUid) {
    // The gear's configuration names the slot, and newUid is what goes into it. For putting on,
    // both uids are the same; for taking off, newUid is empty, yet the gear is still needed to
    // find the slot.
    const auto gear = DBHelper::getDBPlayerGearByUId(gearUid);
    const auto config = gear ? DBHelper::GetGearConfigById(gear->gear_ref_id) : nullptr;
    if (!config) return Refusal{ErrorCode::INVENTORY_GEAR_NOT_FOUND};
    return ChangeEquipment(heroUid,
                           [&](DBHeroEquipment& equipment) { equipment.UpdateHeroEquipmentId(newUid, config->slot); });
}
HeroEquipmentResponse EquipGear(const Text& hero_uid, const Text& gear_uid) {
    return FillSlotOf(gear_uid, hero_uid, gear_uid);
}
HeroEquipmentResponse UnEquipGear(const Text& hero_uid, const Text& gear_uid) {
    return FillSlotOf(gear_uid, hero_uid, "");
}

// All seven slots are overwritten with what data holds, so a uid left empty there takes off what
// the hero wore in that slot.
HeroEquipmentResponse AutoEquip(const Text& hero_uid, const EquipData& data) {
    return ChangeEquipment(hero_uid, [&](DBHeroEquipment& equipment) {
        equipment.weapon_uid = data.weapon_uid;
        equipment.helmet_uid = data.helmet_uid;
        equipment.gloves_uid = data.gloves_uid;
        equipment.armor_uid = data.armor_uid;
        equipment.bag_uid = data.bag_uid;
        equipment.boots_uid = data.boots_uid;
        equipment.belt_uid = data.belt_uid;
    });
}

}
