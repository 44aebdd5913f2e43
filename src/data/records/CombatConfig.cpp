/*
 * Describes the configuration of heroes, skills, weapons, gear and enemies field by field and
 * declares a table for each of these five. Weapon skill data, enemy skills and bullets get no
 * table, as they live inside their owner's record. HeroSkills is listed among the hero's fields
 * but marked transient, since the skills are attached in memory.
 */
#include "data/records/CombatConfig.h"

#include "framework/objects/SimpleLog.h"

// The names must match the header's members, so renaming one means changing both places.
REFLECT(DBHeroSkill, id, name, name_code, cool_down, charge, version, hero_ref_id, require_joystick, require_aim, desc,
        data)
REFLECT(DBHeroConfig, id, hero_class, hero_name, hero_name_code, desc, base_dmg, base_hp, base_crit, crit_chance,
        base_aim, base_move_speed, base_range_detect, r_evolve, r_level, version, heroId, jump_count, passive_desc,
        rarity, base_state, data, HeroSkills)
REFLECT(WeaponSkillData, dam_aoe, split_at_impact, sub_range, sub_dam_ratio, sub_accurency, bullet_sub, reflect_ground,
        boom_at_shoot, boom_at_impact, pierce_auto_lock, count_special_bullet)
REFLECT(DBWeaponConfig, id, name, name_code, hero_class, dmg, rate, reload, range, knock_back, bullet_speed,
        bullet_per_shot, delta_time_bullet, bullets, weapon_pose, piercing, accurency, r_rarity, r_level, version,
        weaponId, bullet_color, bullet_type, bullet_size, rarity, sub_rarity, base_power, r_const, special_type,
        skill_data)
REFLECT(DBGearConfig, id, name, name_code, slot, hero_class, rarity, main_support, r_rarity, r_level, version, gearId,
        sub_rarity, base_power, r_const, supports)
REFLECT(DBEnemySkill, name, name_code, dmg)
REFLECT(DBZombieBullet, speed, range)
REFLECT(DBEnemyData, skills, bullet)
REFLECT(DBEnemyConfig, id, name, name_code, enemy_class, desc, height, hp, cool_down, dmg, speed, range, range_detect,
        time_delay_action, version, enemyId, data)

TABLE(DBHeroSkill)
TABLE(DBHeroConfig, .transient = {"HeroSkills"})
TABLE(DBWeaponConfig)
TABLE(DBGearConfig)
TABLE(DBEnemyConfig)

void DBHeroSkill::PrintData() const {
    // Logs one line for each entry, as "Data key:value"; a skill without data logs nothing.
    for (const auto& entry : data) SimpleLog::Log("Data " + entry.key + ":" + SimpleLog::TextOf(entry.value));
}
