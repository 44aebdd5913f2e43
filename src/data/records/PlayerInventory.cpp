/*
 * Names the members of the records for what a player owns, declares their tables and maps gear
 * slots to the members of DBHeroEquipment. HeroEquipment is transient in DBPlayerHero because it
 * has its own table and is attached in memory. UidOfSlot() is the one place that knows which slot
 * belongs to which member, and UpdateHeroEquipmentId() writes through it.
 */
#include "data/records/PlayerInventory.h"

#include "data/records/Kinds.h"

REFLECT(DBHeroEquipment, id, hero_uid, weapon_uid, helmet_uid, gloves_uid, armor_uid, bag_uid, boots_uid, belt_uid)
REFLECT(DBPlayerHero, id, level, evolve, current_skin, playerId, hero_ref_id, busy_status, power, hp, uid,
        HeroEquipment)
REFLECT(DBHeroShard, id, count, playerId, hero_ref_id)
REFLECT(DBPlayerHeroSkill, id, name_code, level)
REFLECT(DBPlayerWeapon, id, level, playerId, weapon_ref_id, power, uid)
REFLECT(DBPlayerGear, id, level, bonus, playerId, gear_ref_id, power, uid)
REFLECT(DBPlayerChest, id, playerId, chest_ref_id, chest_type, is_opened, uid, result, source, data)
REFLECT(ComposeGearResult, item_type, player_item_id, item_id, level, bonus, rarity)
REFLECT(DBPlayerComposeGear, id, playerId, compose_ref_id, hero_class, gear_slot, time_start, is_finished, ad_time,
        hero_uid, uid, output)
REFLECT(DBPlayerComposeMaterial, id, playerId, compose_ref_id, time_start, is_finished, open_type, ad_time, hero_uid,
        uid)
REFLECT(DBPlayerMedal, id, playerId, medal_ref_id, count)
REFLECT(DBPlayerRoom, id, playerId, room_ref_id, level, is_upgrading, time_start, ad_time)

TABLE(DBHeroEquipment, .isAutoincrement = true)
TABLE(DBPlayerHero, .isAutoincrement = true, .transient = {"HeroEquipment"})
TABLE(DBHeroShard, .isAutoincrement = true)
TABLE(DBPlayerHeroSkill, .isAutoincrement = true)
TABLE(DBPlayerWeapon, .isAutoincrement = true)
TABLE(DBPlayerGear, .isAutoincrement = true)
TABLE(DBPlayerChest, .isAutoincrement = true)
TABLE(DBPlayerComposeGear, .isAutoincrement = true, .renamed = {{"output", "db_material"}}, .neverNull = {"output"})
TABLE(DBPlayerComposeMaterial, .isAutoincrement = true)
TABLE(DBPlayerMedal)
TABLE(DBPlayerRoom, .isAutoincrement = true)

Text DBHeroEquipment::*DBHeroEquipment::UidOfSlot(int slot) {
    // Pairs each slot with its member by name, because the orders differ: the struct declares
    // boots_uid before belt_uid, while GearType has Belt as 5 and Boots as 6. Indexing by position
    // would swap them. A new GearType needs an entry here.
    static constexpr std::pair<GearType, Text DBHeroEquipment::*> kSlots[] = {
        {GearType::Weapon, &DBHeroEquipment::weapon_uid}, {GearType::Helmet, &DBHeroEquipment::helmet_uid},
        {GearType::Gloves, &DBHeroEquipment::gloves_uid}, {GearType::Armor, &DBHeroEquipment::armor_uid},
        {GearType::Bag, &DBHeroEquipment::bag_uid},       {GearType::Belt, &DBHeroEquipment::belt_uid},
        {GearType::Boots, &DBHeroEquipment::boots_uid}};
    for (const auto& [type, uid] : kSlots)
        if (static_cast<int>(type) == slot) return uid;
    // A null member pointer, which callers must test before applying it to an object.
    return nullptr;
}
// Changes only this object in memory. An empty gearUid clears the slot.
void DBHeroEquipment::UpdateHeroEquipmentId(const Text& gearUid, int slot) {
    // Slot 5 yields belt_uid, which is then set on this row; slot 7 yields null and the row stays
    // as it is.
    if (const auto uid = UidOfSlot(slot)) this->*uid = gearUid;
}
