#pragma once
#include "data/records/Rewards.h"
#include "data/records/Table.h"

// The campaign, the strike, survival and challenge modes, and the tutorials.

struct DBMapData : CachableObject {
    int id = 0;
    int mission_ref_id = 0;
    int version = 0;
    Text type; // "mission", "strike", "survival" or "challenge"
    Text data; // the level as JSON

    std::string getId() const override { return std::to_string(id); }
};

struct MissionData {
    int drop_gold = 0;
    int drop_gold_hard = 0;
};

struct DBMissionConfig : CachableObject {
    int id = 0;
    int act_ref_id = 0;
    int missionId = 0;
    Text name;
    int number = 0; // within its act
    Text desc;
    Text map;
    int version = 0;
    int hard_mode_require = 0; // opens hard: this mission, completed at normal
    int normal_require = 0;    // opens normal too: this mission, completed at hard; 0 for none
    int power = 0;
    int power_hard = 0;
    std::optional<WeaponItem> bonus_weapon;
    std::optional<MissionData> data;
    Row<DBMapData> map_data; // attached in memory

    std::string getId() const override { return std::to_string(missionId); }
};

struct ActData {
    int step = 0; // stars for each reward
    List<OfferData> rewards;
};

struct DBActConfig : CachableObject {
    int id = 0;
    Text name;
    Text desc;
    int actId = 0;
    int version = 0;
    int status = 0;
    std::optional<ActData> data;
    Rows<DBMissionConfig> Missions; // attached in memory

    std::string getId() const override { return std::to_string(actId); }
};

// One star of a story mission.
struct DBMissionReward : CachableObject {
    int id = 0;
    int mission_ref_id = 0;
    int version = 0;
    int rewardId = 0;
    Text requirement_type; // an InGameQuest by name
    float requirement_value = 0;
    Text requirement_desc;
    std::optional<OfferData> reward_normal;
    std::optional<OfferData> reward_hard;

    std::string getId() const override { return std::to_string(id); }
};

struct StrikeData {
    Text gold_func;
    Text exp_func;
    List<ChestReward> chests;
    Text power_func;
    int level2 = 0; // the player level from which chests2 takes the place of chests
    List<ChestReward> chests2;
    int threat = 0;
    int stamina = 0;
};

struct DBStrikeMission : CachableObject {
    int id = 0;
    int version = 0;
    int missionId = 0;
    int require_class = 0;
    Text icon_code;
    Text type;
    std::optional<StrikeData> data;
    Row<DBMapData> map_data; // attached in memory
    int play_class = 0;      // chosen for the run; never stored or sent

    std::string getId() const override { return std::to_string(missionId); }
};

struct SurvivalData {
    Text gold_func;
    Text material_reward_func;
    Text gold_reward_func;
    List<ChestReward> chests;
    Text gold_wave_func;
    Text power_func;
    int level2 = 0; // as in StrikeData
    List<ChestReward> chests2;
    int stamina = 0;
};

struct DBSurvivalMission : CachableObject {
    int id = 0;
    int version = 0;
    int missionId = 0;
    int require_class = 0;
    int waves = 0;
    int power = 0;
    Text icon_code;
    Text type;
    std::optional<SurvivalData> data;
    Row<DBMapData> map_data; // attached in memory
    int play_class = 0;      // chosen for the run; never stored or sent

    std::string getId() const override { return std::to_string(missionId); }
};

struct DBChallengePack : CachableObject {
    int id = 0;
    int version = 0;
    int packId = 0;
    Text name;
    Text desc;
    bool is_lock = false;

    std::string getId() const override { return std::to_string(id); }
};

struct DBChallengeMission : CachableObject {
    int id = 0;
    int version = 0;
    int missionId = 0;
    int pack_ref_id = 0;
    int number = 0; // within its pack
    Text name;
    Text desc;
    int stamina = 0;
    List<OfferData> rewards; // one a star
    std::optional<OfferData> star_rewards;

    std::string getId() const override { return std::to_string(id); }
};

struct DBTutorial : CachableObject {
    int id = 0;
    int version = 0;
    int tutorialId = 0;
    Text name_code;
    Text trigger;
    bool can_skip = false;
    bool repeat = false;

    std::string getId() const override { return std::to_string(id); }
};

// A step; the steps of a tutorial run by ascending id.
struct DBTutorialAction : CachableObject {
    int id = 0;
    int version = 0;
    int tutorial_ref_id = 0;
    Text scene;
    Text action;
    Text character;
    Text target_name;
    Text msg;
    Text msg_vn;
    Text character_name;
    Map<Text, Text> languages;

    std::string getId() const override { return std::to_string(id); }
};
