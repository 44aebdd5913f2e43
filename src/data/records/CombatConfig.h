#pragma once
#include "data/records/Table.h"

// What heroes, weapons, gear and enemies are before the player's levels and the stat formula are applied.

struct DBHeroSkill : CachableObject {
    int id = 0;
    Text name;
    Text name_code;
    float cool_down = 0;
    float charge = 0;
    int version = 0;
    int hero_ref_id = 0;
    bool require_joystick = false;
    bool require_aim = false;
    Text desc;
    Map<Text, float> data;

    std::string getId() const override { return std::to_string(id); }
    void PrintData() const;
};

struct DBHeroConfig : CachableObject {
    int id = 0;
    int hero_class = 0;
    Text hero_name;
    Text hero_name_code;
    Text desc;
    float base_dmg = 0;
    float base_hp = 0;
    float base_crit = 0;
    float crit_chance = 0;
    float base_aim = 0;
    float base_move_speed = 0;
    float base_range_detect = 0;
    float r_evolve = 0;
    float r_level = 0;
    int version = 0;
    int heroId = 0; // what player rows refer to
    int jump_count = 0;
    Text passive_desc;
    int rarity = 0;
    int base_state = 0;
    Map<Text, float> data;
    Rows<DBHeroSkill> HeroSkills; // attached in memory

    std::string getId() const override { return std::to_string(id); }
};

struct WeaponSkillData {
    bool dam_aoe = false;
    bool split_at_impact = false;
    float sub_range = 0;
    float sub_dam_ratio = 0.5f; // damage of a split bullet against the main one
    float sub_accurency = 0;
    int bullet_sub = 0;
    int reflect_ground = 0;
    bool boom_at_shoot = false;
    bool boom_at_impact = false;
    bool pierce_auto_lock = false;
    int count_special_bullet = 0;
};

struct DBWeaponConfig : CachableObject {
    int id = 0;
    Text name;
    Text name_code;
    int hero_class = 0;
    float dmg = 0; // a bullet
    float rate = 0;
    float reload = 0;
    float range = 0;
    float knock_back = 0;
    float bullet_speed = 0;
    int bullet_per_shot = 0;
    float delta_time_bullet = 0; // between the bullets of one shot
    int bullets = 0;             // the magazine
    int weapon_pose = 0;
    int piercing = 0;
    float accurency = 0; // the spread
    float r_rarity = 0;
    float r_level = 0;
    int version = 0;
    int weaponId = 0;
    Text bullet_color;
    int bullet_type = 0;
    int bullet_size = 0;
    int rarity = 0;
    int sub_rarity = 0;
    int base_power = 0;
    float r_const = 0;
    int special_type = 0; // others than 0 stay out of chests and of the arena's shop
    std::optional<WeaponSkillData> skill_data;

    std::string getId() const override { return std::to_string(weaponId); }
};

struct DBGearConfig : CachableObject {
    int id = 0;
    Text name;
    Text name_code;
    int slot = 0;
    int hero_class = 0;
    int rarity = 0;
    Text main_support; // the key in `supports` that grows with the level
    float r_rarity = 0;
    float r_level = 0;
    int version = 0;
    int gearId = 0;
    int sub_rarity = 0;
    int base_power = 0;
    float r_const = 0;
    Map<Text, float> supports;

    std::string getId() const override { return std::to_string(gearId); }
};

struct DBEnemySkill {
    Text name;
    Text name_code;
    float dmg = 0;
};

struct DBZombieBullet {
    float speed = 0;
    float range = 0;
};

struct DBEnemyData {
    Map<Text, DBEnemySkill> skills;
    std::optional<DBZombieBullet> bullet;
};

struct DBEnemyConfig : CachableObject {
    int id = 0;
    Text name;
    Text name_code;
    Text enemy_class;
    Text desc;
    float height = 0;
    float hp = 0;
    float cool_down = 0;
    float dmg = 0;
    float speed = 0;
    float range = 0;
    float range_detect = 0;
    float time_delay_action = 0;
    int version = 0;
    int enemyId = 0; // what level data refers to
    std::optional<DBEnemyData> data;

    std::string getId() const override { return std::to_string(id); }
};
