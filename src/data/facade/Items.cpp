/*
 * Builds weapon and gear models from rows in two layers: a configured item is filled from its
 * config row, and an owned one is that same model with the level and uid of the player's row laid
 * over it. A null row gives a null model at each layer, so lookups can be nested without checks,
 * and the list functions drop what comes out null. The two kept lists, cache_ListWeapons and
 * cache_ListGears, stand apart from the models built afresh, so a deletion has to reach them as
 * well as the store and the memory cache. LoadDefaultWeapon searches by the name of the class and
 * falls back on a weapon made in code.
 */
#include "data/facade/Items.h"

#include "data/facade/ModelCaches.h"
#include "data/facade/Rows.h"
#include "engine/values/EnumName.h"

namespace {

// Models of all these rows; rows that give none are left out.
template <class Rows, class Build>
auto ModelsOf(const Rows& rows, Build build) {
    // The call inside decltype is not evaluated; it only yields the model's type. An empty list of
    // rows is therefore fine here: rows[0] is not read.
    auto models = List<decltype(build(rows[0]))>::Empty();
    for (const auto& row : rows)
        if (auto model = build(row)) models.Add(std::move(model));
    return models;
}

// Keeps the models that pass the test and erases the others in place. The callers here hand over
// lists built for that one call, so no kept list loses entries. Each model is dereferenced for the
// test, which relies on ModelsOf having left out the null ones.
template <class Models, class Test>
Models Where(Models models, Test test) {
    std::erase_if(models.Items(), [&](const auto& model) { return !test(*model); });
    return models;
}

// For a hero whose class has no weapon of its name.
Shared<WeaponModel> BuiltInWeapon(HeroClass heroClass) {
    // The fixed stats below stand in for a config row. The name code is the class's enum name, the
    // same text LoadDefaultWeapon has just searched for.
    const auto weapon = std::make_shared<WeaponModel>();
    weapon->m_NameCode = Text(EnumName(heroClass));
    weapon->m_Name = weapon->m_NameCode;
    weapon->m_HeroClass = heroClass;
    weapon->m_Dmg = 10;
    weapon->m_Rate = 3;
    weapon->m_Bullets = 30;
    weapon->ResetData();
    return weapon;
}

// A positive rate passes unchanged, so 0.5 stays 0.5; zero or less is logged and becomes 1, so
// that a weapon model made from configuration has a rate above zero.
float RateOf(const DBWeaponConfig& config) {
    if (config.rate > 0) return config.rate;
    Log::Caught("configuration", "the weapon " + config.name_code + " never shoots");
    return 1;
}

}

namespace DBHelper {

// ---- configuration

Row<DBWeaponConfig> GetWeaponById(int weaponId) { return GetItemById<DBWeaponConfig>(weaponId); }
Row<DBGearConfig> GetGearConfigById(int gearId) { return GetItemById<DBGearConfig>(gearId); }
Rows<DBWeaponConfig> GetWeaponConfigs() { return GetList<DBWeaponConfig>(); }
Rows<DBGearConfig> GetGearConfigs() { return GetList<DBGearConfig>(); }
void SaveWeaponConfigs(const Rows<DBWeaponConfig>& weapons) { SaveConfigs(weapons); }
void SaveGearConfigs(const Rows<DBGearConfig>& gears) { SaveConfigs(gears); }

// ---- owned items

Row<DBPlayerWeapon> getDBPlayerWeaponByUId(const Text& uid) { return GetItemByKey<DBPlayerWeapon>(uid); }
Row<DBPlayerGear> getDBPlayerGearByUId(const Text& uid) { return GetItemByKey<DBPlayerGear>(uid); }
Rows<DBPlayerWeapon> GetPlayerWeapons() { return GetList<DBPlayerWeapon>(); }
Rows<DBPlayerGear> GetPlayerGears() { return GetList<DBPlayerGear>(); }
void SavePlayerWeapons(const Rows<DBPlayerWeapon>& weapons) { ReplaceItems(weapons); }
void SavePlayerGears(const Rows<DBPlayerGear>& gears) { ReplaceItems(gears); }
// An owned weapon lives in three places, and all three must drop it: without the last line
// GetAllPlayersWeaponModels could still hand out a model whose row is gone. The store goes first,
// so an exception there leaves both caches as they were.
void DeleteWeaponIds(const List<Text>& uids) {
    DBService::DeleteWeaponIds(uids);
    memoryCache.DeleteIds<DBPlayerWeapon>(uids);
    cache_ListWeapons.Remove(uids);
}
// Gear follows the same three steps in the same order, with its own list of kept models.
void DeleteGearIds(const List<Text>& uids) {
    DBService::DeleteGearIds(uids);
    memoryCache.DeleteIds<DBPlayerGear>(uids);
    cache_ListGears.Remove(uids);
}

// ---- models of configured items

Shared<WeaponModel> GetWeaponFromDBConfig(const Row<DBWeaponConfig>& config) {
    // Null in, null out: GetWeaponConfig and GetWeaponConfigByNameCode pass their lookup straight
    // in and need no check of their own.
    if (!config) return nullptr;
    const auto weapon = std::make_shared<WeaponModel>();
    weapon->m_WeaponConfigId = config->weaponId;
    weapon->m_Name = config->name;
    weapon->m_NameCode = config->name_code;
    weapon->m_HeroClass = static_cast<HeroClass>(config->hero_class);
    // A configured weapon belongs to no one yet. GetWeaponFromPlayerWeapon replaces this 0 with
    // the owned level.
    weapon->m_Level = 0;
    weapon->m_Rarity = static_cast<ItemRarity>(config->rarity);
    weapon->m_SubRarity = config->sub_rarity;
    weapon->m_PoseType = static_cast<WeaponPoseType>(config->weapon_pose);
    weapon->m_Dmg = config->dmg;
    weapon->m_Rate = RateOf(*config);
    // A shot has at least one bullet: 0 or a negative count in the row becomes 1, while 3 stays 3.
    weapon->m_BulletsPerShot = std::max(config->bullet_per_shot, 1);
    weapon->m_DeltaTimeBullet = config->delta_time_bullet;
    weapon->m_Reload = config->reload;
    weapon->m_Bullets = config->bullets;
    weapon->m_CurBullets = 100;
    weapon->m_Range = config->range;
    weapon->m_KnockBack = config->knock_back;
    weapon->m_BulletSpeed = config->bullet_speed;
    weapon->m_Accurency = config->accurency;
    // A colour that matches no BulletColor falls back to orange instead of failing the whole
    // weapon.
    weapon->m_BulletColor = EnumOf<BulletColor>(config->bullet_color).value_or(BulletColor::orange);
    weapon->m_BulletSize = static_cast<BulletSize>(config->bullet_size);
    weapon->m_BulletType = static_cast<BulletType>(config->bullet_type);
    weapon->m_RRarity = config->r_rarity;
    weapon->m_RLevel = config->r_level;
    weapon->m_BasePower = static_cast<float>(config->base_power);
    weapon->m_Pierce = config->piercing;
    weapon->m_IsHitAndRun = true;
    weapon->m_TimePrepare = 1;
    // Skill data is optional. Without it the model is complete here, and the fields set below keep
    // the values a new WeaponModel starts with.
    if (!config->skill_data) return weapon;

    const WeaponSkillData& bullets = *config->skill_data;
    weapon->m_PierceAutoLock = bullets.pierce_auto_lock;
    weapon->m_ReflectGround = bullets.reflect_ground;
    weapon->m_IsBoomAtShoot = bullets.boom_at_shoot;
    weapon->m_IsBoomAtImpact = bullets.boom_at_impact;
    weapon->m_IsAura = bullets.dam_aoe;
    weapon->m_SplitAtImpact = bullets.split_at_impact;
    weapon->m_BulletsSub = bullets.bullet_sub;
    weapon->m_SubRange = bullets.sub_range;
    weapon->m_SubAccurency = bullets.sub_accurency;
    weapon->m_SubDamRatio = bullets.sub_dam_ratio;
    weapon->m_CountSpecialBullet = bullets.count_special_bullet;
    return weapon;
}

Shared<GearModel> GetGearFromGearConfig(const Row<DBGearConfig>& config) {
    if (!config) return nullptr;
    const auto gear = std::make_shared<GearModel>();
    gear->m_HeroClass = static_cast<HeroClass>(config->hero_class);
    gear->m_Name = config->name;
    gear->m_NameCode = config->name_code;
    gear->m_RRarity = config->r_rarity;
    gear->m_RLevel = config->r_level;
    gear->m_GearConfigId = config->gearId;
    gear->m_BasePower = static_cast<float>(config->base_power);
    gear->m_Rarity = static_cast<ItemRarity>(config->rarity);
    gear->m_SubRarity = config->sub_rarity;
    gear->m_GearType = static_cast<GearType>(config->slot);
    // Splits the supports by key. With main_support "dmg" and supports hp 5 and dmg 3, dmg 3
    // becomes the main stat and hp 5 goes to the others. If no key equals main_support, the main
    // stat stays as the new model has it and all entries go to the others.
    for (const auto& [key, value] : config->supports) {
        if (key == config->main_support)
            gear->m_MainStatSupport = getGearSupport(key, value);
        else
            gear->m_OthersStatSupport.Add(getGearSupport(key, value));
    }
    return gear;
}
GearStatSupport getGearSupport(const Text& key, float value) {
    // The order is part of the meaning: a key's position here is cast to BaseStat, so the list
    // must run in step with that enum. Inserting a key in the middle shifts the stat of each key
    // after it.
    constexpr std::string_view kKeys[] = {"hp",        "dmg",        "crit",          "crit_chance", "move_speed",
                                          "cd_reduce", "max_bullet", "reload_reduce", "aim_range",   "attack"};
    const auto found = std::ranges::find(kKeys, std::string_view(key));
    // "crit_chance" is found at position 3 and becomes the BaseStat numbered 3. A key that isn't
    // in the list gives HP, with the value passed through unchanged.
    return {found == std::end(kKeys) ? BaseStat::HP : static_cast<BaseStat>(found - kKeys), value};
}

Shared<WeaponModel> GetWeaponConfig(int weaponId) { return GetWeaponFromDBConfig(GetWeaponById(weaponId)); }
Shared<GearModel> GetGearConfig(int gearId) { return GetGearFromGearConfig(GetGearConfigById(gearId)); }
Shared<WeaponModel> GetWeaponConfigByNameCode(const Text& nameCode) {
    return GetWeaponFromDBConfig(
        GetFirstWhere<DBWeaponConfig>([&](const DBWeaponConfig& weapon) { return weapon.name_code == nameCode; }));
}
// Builds a new model for each row on every call, so a caller that needs the list repeatedly does
// better to hold on to it.
List<Shared<WeaponModel>> GetAllConfigWeaponModels() { return ModelsOf(GetWeaponConfigs(), GetWeaponFromDBConfig); }
List<Shared<GearModel>> GetAllConfigGearModels() { return ModelsOf(GetGearConfigs(), GetGearFromGearConfig); }
// Filters after building: models of all configured weapons are made first, then those of other
// classes are dropped.
List<Shared<WeaponModel>> GetListWeaponForHeroClass(HeroClass heroClass) {
    return Where(GetAllConfigWeaponModels(), [&](const WeaponModel& w) { return w.m_HeroClass == heroClass; });
}

// ---- models of owned items

Shared<WeaponModel> GetWeaponFromPlayerWeapon(const Row<DBPlayerWeapon>& row) {
    // The player's row supplies only the level and uid; everything else comes from the config row
    // that weapon_ref_id points to. If that config row is missing, the owned weapon has no model
    // either.
    const auto weapon = row ? GetWeaponConfig(row->weapon_ref_id) : nullptr;
    if (!weapon) return nullptr;
    weapon->m_Level = row->level;
    weapon->m_PlayerWeaponUId = row->uid;
    // Runs once the level is in place, so it works on the owned level and not on the 0 of a
    // configured weapon.
    weapon->Normalize();
    return weapon;
}
// Rarity, slot and supports come from configuration here; changing them in a config row changes
// each owned piece the next time its model is built.
Shared<GearModel> GetGearFromPlayerGear(const Row<DBPlayerGear>& row) {
    const auto gear = row ? GetGearConfig(row->gear_ref_id) : nullptr;
    if (!gear) return nullptr;
    gear->m_Level = row->level;
    gear->m_PlayerGearUId = row->uid;
    return gear;
}
Shared<WeaponModel> GetPlayerWeaponByUId(const Text& uid) {
    return GetWeaponFromPlayerWeapon(getDBPlayerWeaponByUId(uid));
}
Shared<GearModel> GetPlayerGearByUId(const Text& uid) { return GetGearFromPlayerGear(getDBPlayerGearByUId(uid)); }
// Can be shorter than GetPlayerWeapons: a row whose config is missing gives no model and is left
// out. Don't match the two lists by index.
List<Shared<WeaponModel>> GetListPlayerWeapons() { return ModelsOf(GetPlayerWeapons(), GetWeaponFromPlayerWeapon); }
List<Shared<GearModel>> GetListPlayerGears() { return ModelsOf(GetPlayerGears(), GetGearFromPlayerGear); }
// Another name for the call below; both select by class, not by one particular hero.
List<Shared<GearModel>> GetListGearForHeroClass(HeroClass heroClass) { return GetListGearForHero(heroClass); }
List<Shared<GearModel>> GetListGearForHero(HeroClass heroClass) {
    return Where(GetListPlayerGears(), [&](const GearModel& g) { return g.m_HeroClass == heroClass; });
}
// Narrows the list for the class by slot, so the player's gear models are all built before either
// filter applies.
List<Shared<GearModel>> GetListGearForHero(HeroClass heroClass, GearType gearType) {
    return Where(GetListGearForHero(heroClass), [&](const GearModel& g) { return g.m_GearType == gearType; });
}
List<Shared<WeaponModel>> GetAllPlayersWeaponModels() { return cache_ListWeapons.All(); }
List<Shared<GearModel>> GetAllPlayersGearModels() { return cache_ListGears.All(); }

// ---- items to give

WeaponItem GetWeaponItemFromDBConfig(const DBWeaponConfig& config, int rarity, int level) {
    // Rarity and level are the caller's choice; the rarity in the config row is not consulted.
    return {.weapon_id = config.weaponId, .level = level, .rarity = rarity};
}
GearItem GetGearItemFromDBConfig(const DBGearConfig& config, int rarity, int level) {
    return {.gear_id = config.gearId, .level = level, .rarity = rarity};
}
// Gives one item for each configured weapon, all with the same rarity and level.
List<WeaponItem> GetAllConfigWeaponItems(int rarity, int level) {
    auto items = List<WeaponItem>::Empty();
    for (const auto& config : GetWeaponConfigs()) items.Add(GetWeaponItemFromDBConfig(*config, rarity, level));
    return items;
}
List<GearItem> GetAllConfigGearItems(int rarity, int level) {
    auto items = List<GearItem>::Empty();
    for (const auto& config : GetGearConfigs()) items.Add(GetGearItemFromDBConfig(*config, rarity, level));
    return items;
}

}

// Looks for the weapon whose name code is the enum name of the class. When there is none, the gap
// is logged and the built-in weapon is returned, so the result is not null and callers can use it
// directly.
Shared<WeaponModel> GameUtils::LoadDefaultWeapon(HeroClass heroClass) {
    const Text name(EnumName(heroClass));
    if (auto weapon = DBHelper::GetWeaponConfigByNameCode(name)) return weapon;
    Log::Caught("configuration", "there is no weapon " + name);
    return BuiltInWeapon(heroClass);
}
