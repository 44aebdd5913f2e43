#include "economy/heroes/HeroActions.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Currencies.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/items/NewItems.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"
#include "services/analytics/GameTracking.h"

namespace OfflineLogic {

void UpdatePlayerHero(const Text& heroUid) {
    const auto hero = DBHelper::GetDBPlayerHeroById(heroUid);
    const auto model = DBHelper::GetHeroFromPlayerHero(hero);
    if (!model) return;
    hero->power = ToInt(std::floor(model->CalcStats()->m_TotalPower));
    DBHelper::SavePlayerHero(hero);
    TaskCreator::AddTaskUpdateHeroId(heroUid);
}

static void SaveShard(const Row<DBHeroShard>& shard) {
    DBHelper::SaveHeroShard(shard);
    TaskCreator::AddTaskUpdateHeroShardID(std::to_string(shard->hero_ref_id));
}
static void UpdateTotalPower() {
    DBHelper::UpdateHeroStats();
    TaskCreator::AddTaskUpdateGameData();
}

static LevelUpHeroResponse LackOfShards(int missing) {
    LevelUpHeroResponse refusal = Refusal{ErrorCode::EQUIPMENT_NOT_ENOUGH_SHARD};
    refusal.shard_need = missing;
    return refusal;
}

LevelUpHeroResponse LevelUpHero(const Text& hero_id, int hero_class) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const auto hero = DBHelper::GetDBPlayerHeroById(hero_id);
    if (!save || !hero) return Refusal{ErrorCode::HERO_NOT_FOUND};

    const int level = std::max(hero->level, 1);
    if (level >= HeroUtils::GetMaxLevel()) return Refusal{ErrorCode::EQUIPMENT_ROOM_LEVEL_LIMIT};
    const auto cost = HeroUtils::CostOfNextLevel(hero->hero_ref_id, level, hero->evolve);
    if (save->gold < cost.gold) return LackOfGold(ErrorCode::EQUIPMENT_NOT_ENOUGH_GOLD, cost.gold - save->gold);
    int& badges = GameTracking::CountersOf(*save).badges.BadgeOfClass(hero_class).m;
    const bool areBadgesKnown = badges != DBBadge::BADGE_ERROR;
    if (areBadgesKnown && cost.badges > badges) return Refusal{ErrorCode::EQUIPMENT_NOT_ENOUGH_BADGE};
    if (cost.ruby > double(save->ruby)) return LackOfRubies(ErrorCode::RUBY_NOT_ENOUGH, ToInt(cost.ruby) - save->ruby);
    const auto shard = DBHelper::GetHeroShard(hero->hero_ref_id);
    if (shard->count < cost.shards) return LackOfShards(cost.shards - shard->count);

    hero->level = level + 1;
    constexpr char kLocation[] = "level_up_hero";
    const Map<Text, Text> details = {{"hero_id", std::to_string(hero->hero_ref_id)},
                                     {"hero_level", std::to_string(hero->level)}};
    DBHelper::DecreaseGold(save, cost.gold, kLocation, details);
    DBHelper::DecreaseRuby(save, ToInt(cost.ruby), kLocation, details);
    if (areBadgesKnown)
        GameTracking::Decrease(*save, "badge_" + std::to_string(hero_class), badges, ToInt(cost.badges), kLocation,
                               details);
    if (cost.shards > 0) {
        GameTracking::Decrease(*save, "hero_shard", shard->count, cost.shards, kLocation, details);
        SaveShard(shard);
    }
    KeepGameData(save);
    UpdatePlayerHero(hero_id);
    return all.Commit(Done<LevelUpHeroResponse>({.game_data = save, .player_hero = hero, .gold_required = cost.gold}));
}

EvolveHeroResponse EvolveHero(const Text& hero_id) {
    Transaction all;
    const auto hero = DBHelper::GetDBPlayerHeroById(hero_id);
    if (!hero) return Refusal{ErrorCode::HERO_NOT_FOUND};
    const auto shard = DBHelper::GetHeroShard(hero->hero_ref_id);
    const int price = HeroUtils::ShardsToEvolve(hero->evolve);
    if (shard->count < price) return Refusal{ErrorCode::EQUIPMENT_NOT_ENOUGH_SHARD};
    if (hero->evolve >= HeroUtils::kMostEvolved) return Refusal{ErrorCode::HERO_ALREADY_FULLY_UPGRADE};

    hero->evolve++;
    shard->count -= price;
    DBHelper::SavePlayerHero(hero);
    SaveShard(shard);
    UpdateTotalPower();
    UpdatePlayerHero(hero_id);
    return all.Commit(Done<EvolveHeroResponse>({.shard = shard, .player_hero = hero}));
}

UnlockHeroResponse UnlockHero(int hero_id) {
    Transaction all;
    if (!DBHelper::GetHeroConfigById(hero_id)) return Refusal{ErrorCode::HERO_NOT_FOUND};
    const auto heroes = DBHelper::GetListPlayerHeros();
    if (std::ranges::any_of(heroes, [&](const auto& owned) { return owned->hero_ref_id == hero_id; }))
        return Refusal{ErrorCode::EQUIPMENT_HERO_ALREADY_UNLOCKED};
    const auto shard = DBHelper::GetHeroShard(hero_id);
    const int price = DBHelper::GetHeroUnlockShardRequireById(hero_id);
    if (shard->count < price) return Refusal{ErrorCode::EQUIPMENT_NOT_ENOUGH_SHARD};

    shard->count -= price;
    const auto hero = NewItems::Hero(hero_id);
    SaveShard(shard);
    DBHelper::SavePlayerHero(hero);
    TaskCreator::AddTaskUpdateHeroId(hero->uid);
    UpdateTotalPower();
    return all.Commit(Done<UnlockHeroResponse>({.player_hero = hero, .shard = shard}));
}

V2_CheckHeroShopTokenResponse CheckHeroShopToken(const Text& hero_id) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const auto hero = DBHelper::GetDBPlayerHeroById(hero_id);
    if (!save || !hero) return Refusal{ErrorCode::HERO_NOT_FOUND};
    if (!HeroUtils::IsFullyGrown(*hero)) return Refusal{ErrorCode::HERO_NOT_EVOLVE_MAX};
    const auto shard = DBHelper::GetHeroShard(hero->hero_ref_id);
    if (shard->count <= 0) return Refusal{ErrorCode::HERO_SHARD_EMPTY};

    const int tokens = std::exchange(shard->count, 0);
    save->shop_token = AddHeld(save->shop_token, tokens);
    Log::Info("Update shop_token " + std::to_string(save->shop_token));
    KeepGameData(save);
    SaveShard(shard);
    return all.Commit(Done<V2_CheckHeroShopTokenResponse>({.game_data = save, .shop_token = tokens}));
}

// ---- what heroes wear

template <class Change>
static HeroEquipmentResponse ChangeEquipment(const Text& heroUid, Change change) {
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
    if (!DBHelper::getDBPlayerWeaponByUId(weapon_uid)) return Refusal{ErrorCode::INVENTORY_WEAPON_NOT_FOUND};
    return ChangeEquipment(hero_uid, [&](DBHeroEquipment& equipment) { equipment.weapon_uid = weapon_uid; });
}
HeroEquipmentResponse UnEquipWeapon(const Text& hero_uid, const Text&) {
    return ChangeEquipment(hero_uid, [](DBHeroEquipment& equipment) { equipment.weapon_uid = ""; });
}

// Puts something into the slot that this gear belongs to.
static HeroEquipmentResponse FillSlotOf(const Text& gearUid, const Text& heroUid, const Text& newUid) {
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
