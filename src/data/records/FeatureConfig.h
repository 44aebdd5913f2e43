/*
 * Defines the rows that describe the recurring features: what has to be done, what it costs and
 * what it gives. Each row derives from CachableObject and gives its key through getId(), so rows
 * that yield the same text cannot be told apart by key. None of them has a playerId; a player's
 * own counts and claims live in separate DBPlayer records, which point back by a ref id, an action
 * or a type. Structs without that base are parts of a row, held as optionals so that a missing
 * part differs from one full of zeros.
 */
#pragma once
#include "data/records/Rewards.h"
#include "data/records/Table.h"

// The features that come back: assignments, daily missions, gifts, events, the battle pass, ads, ranks, medals.

struct AssignmentRequire {
    // A text, while DBPlayerComposeGear keeps its hero_class as a number, so comparing the two
    // needs a conversion.
    Text hero_class;
    float power = 0;
};

struct DBAssignment : CachableObject {
    int id = 0;
    int version = 0;
    int assignmentId = 0;
    int type = 0;
    Text icon_name;
    Text name_code;
    int time_wait = 0; // minutes
    int ruby = 0;      // to finish at once
    int max_reset = 0;
    Text gold_func;
    std::optional<OfferData> rewards;
    std::optional<AssignmentRequire> requirement;

    std::string getId() const override { return std::to_string(id); }
};

struct DBDailyMission : CachableObject {
    int id = 0;
    int dailyMissionId = 0;
    int version = 0;
    Text type;
    Text name;
    bool watch_ads = false;
    int ruby = 0; // to complete at once
    int require_level = 0;
    int max_reset = 0;
    Text go_to; // a scene
    Text gold_reward_func;
    Text material_reward_func;
    std::optional<OfferData> rewards;

    std::string getId() const override { return std::to_string(id); }
};

struct DBDailyMissionTask : CachableObject {
    int id = 0;
    int version = 0;
    int daily_mission_ref_id = 0;
    Text action;
    Text format; // the text's key
    int count = 0;

    std::string getId() const override { return std::to_string(id); }
};

struct DBDailyGift : CachableObject {
    int id = 0;
    int version = 0;
    Text type;
    int day = 0;
    std::optional<OfferData> rewards;

    // The key comes from type and day, not from id: type "a" with day 3 gives "a_3". A type can
    // thus have one gift for each day number.
    std::string getId() const override { return type + "_" + std::to_string(day); }
};

struct DailySubData {};

struct DBDailySub : CachableObject {
    int id = 0;
    int version = 0;
    int subId = 0;
    Text icon_name;
    int price = 0;
    int day = 0;
    int ruby_total = 0;
    std::optional<OfferData> first_reward;
    std::optional<OfferData> daily_reward;
    std::optional<DailySubData> data;

    // Keyed by subId, unlike most records here, which use the row's id. Two rows for the same
    // subId, say of different versions, would share a key.
    std::string getId() const override { return std::to_string(subId); }
};

// Runs from start_date until before end_date.
struct DBEvent : CachableObject {
    int id = 0;
    int eventId = 0;
    int version = 0;
    Text name_code;
    bool show = false;
    // Not part of the span in which the event runs, which start_date and end_date settle.
    DateTime show_date;
    DateTime start_date;
    DateTime end_date;

    std::string getId() const override { return std::to_string(id); }
};

struct DBEventTask : CachableObject {
    int id = 0;
    int version = 0;
    int eventId = 0;
    int taskId = 0;
    Text action;
    Text format;
    Text go_to;
    int count = 0;
    Map<Text, int> tokens;

    std::string getId() const override { return std::to_string(id); }
};

struct DBEventStore : CachableObject {
    int id = 0;
    int version = 0;
    int storeId = 0;
    Text type;
    Text name_code;
    Map<Text, int> price; // by token
    List<OfferData> rewards;

    std::string getId() const override { return std::to_string(id); }
};

struct DBBattlePassTask : CachableObject {
    int id = 0;
    int version = 0;
    Text type; // the period
    Text action;
    int count = 0;
    int token = 0;

    // The action alone is the key, without type or version, so an action has to be unique across
    // the periods.
    std::string getId() const override { return action; }
};

struct DBBattlePassReward : CachableObject {
    int id = 0;
    int version = 0;
    int token = 0;
    int rewardId = 0;
    std::optional<OfferData> rw_normal;
    std::optional<OfferData> rw_bp; // for those who bought the pass

    std::string getId() const override { return std::to_string(id); }
};

struct WatchRewardData {
    // With 0.5, a win of 200 gold counts for 100; a value of 50 would make it 10000.
    float gold_percent = 0; // all percents are factors on what was won
    float ruby_percent = 0;
    int shard_num = 0;
    int min_gold = 0;
    // The bound itself passes: at 100, a win of 99 gold gives nothing while 100 counts.
    int min_require = 0; // less gold than this gives none
    int max_time = 0;    // ads a day
    int cycle = 0;       // only every so many ads, when above 0
    float arena_token_percent = 0;
};

struct DBWatchAdReward : CachableObject {
    int id = 0;
    int version = 0;
    int level = 0;
    Text location;
    bool enable = false;
    Text type;
    std::optional<WatchRewardData> data;

    std::string getId() const override { return std::to_string(id); }
};

struct DBRankReward : CachableObject {
    int id = 0;
    int version = 0;
    Text type; // the board
    // As high is included, a band ending at 10 must be followed by one with low 11, or rank 10
    // would fall into both.
    int low = 0;
    int high = 0; // included
    std::optional<OfferData> rewards;

    std::string getId() const override { return std::to_string(id); }
};

struct DBMedal : CachableObject {
    int id = 0;
    int version = 0;
    int medalId = 0;
    Text name;
    Text name_code;
    Text desc;

    std::string getId() const override { return std::to_string(id); }
};
