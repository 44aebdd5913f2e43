/*
 * Defines the rows that hold one player's counts, claims and running jobs for the recurring
 * features. Where getId() includes the time_frame, a new period yields a new key and the old row
 * is left as it was, so nothing has to be set back to zero. Rows whose key has no period in it,
 * such as DBPlayerAssignment, stay the same row and must be updated in place. The id is mostly
 * optional, since a row can be made before it has one, and most keys are built from other members
 * for that reason.
 */
#pragma once
#include "data/records/Table.h"

// The player's progress in the features that come back each period. A `time_frame` names the period: a new one
// simply means new rows.

struct DBPlayerDailyMission : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int daily_mission_ref_id = 0;
    bool complete = false; // its reward was taken
    int reset_count = 0;
    Text time_frame;

    // Mission 12 in a period named "p" has the key "12_p", so a mission has one row per period,
    // and reset_count grows within that row.
    std::string getId() const override { return std::to_string(daily_mission_ref_id) + "_" + time_frame; }
};

// Counts by action and period, not by task: the key names no DBDailyMissionTask, so tasks that
// share an action also share this count.
struct DBPlayerDailyMissionTask : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    Text action;
    int count = 0;
    int reset_count = 0;
    Text time_frame;

    std::string getId() const override { return action + "_" + time_frame; }
};

struct DailyGiftData {
    // A day that is missing from the map was not claimed, so lookups have to allow for absent
    // keys.
    Map<int, int> check; // 1 under each day whose gift was claimed
    DateTime first_day;  // local midnight
    DateTime last_day;
};

struct DBPlayerDailyGift : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    Text type;
    std::optional<DailyGiftData> data;

    // One row for each player and gift type, with no period in the key: a new round has to replace
    // data in the same row.
    std::string getId() const override { return std::to_string(playerId) + "_" + type; }
};

struct DBPlayerDailySub : CachableObject {
    int id = 0;
    int playerId = 0;
    int subId = 0;
    int day_left = 0;
    int version = 0;

    std::string getId() const override { return std::to_string(id); }
};

struct DBPlayerEventTask : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    Text action;
    int count = 0;
    Text time_frame;
    DateTime time;
    bool complete = false;

    std::string getId() const override { return action + "_" + time_frame; }
};

// The numbers run from 0 in the order written, here and in the two enums below. A new value
// belongs at the end, or the existing ones change their numbers.
enum class BPTaskStatus : std::int32_t { Incomplete, Complete };
enum class BPRewardType : std::int32_t { Normal, Premium };
enum class BPRewardStatus : std::int32_t { Incomplete, Complete };

struct DBPlayerBPTask : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    Text type; // names the kind of period
    Text action;
    int count = 0;
    BPTaskStatus status = BPTaskStatus::Incomplete;
    Text time_frame;

    // The type is not part of the key, so tasks with the same action in two kinds of period stay
    // apart only if their time_frame texts differ.
    std::string getId() const override { return action + "_" + time_frame; }
};

struct DBPlayerBPReward : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int rewardId = 0;
    BPRewardType type = BPRewardType::Normal;
    BPRewardStatus status = BPRewardStatus::Incomplete;
    Text time_frame;

    std::string getId() const override { return std::to_string(playerId) + "_" + time_frame; }
};

struct DBPlayerAssignment : CachableObject {
    std::optional<int> id;
    int assignment_ref_id = 0;
    int playerId = 0;
    // Empty means that no time is set, which a plain DateTime could not express.
    std::optional<DateTime> time_start;
    std::optional<DateTime> time_finish;
    int ad_time = 0;
    Text hero_uids;
    int status = 0; // 0 idle, 1 running, 2 completed
    int reset_count = 0;

    // Resetting an assignment reuses its row, as neither reset_count nor a period is in the key.
    std::string getId() const override { return std::to_string(assignment_ref_id); }
};

struct DBPlayerAssignmentData : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    DateTime reset_time;
    List<int> list_mission; // the assignments on the board

    std::string getId() const override { return std::to_string(playerId); }
};

struct DBPlayerOffer : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int offer_ref_id = 0;
    Text status;
    Text msg;

    std::string getId() const override { return std::to_string(offer_ref_id); }
};

struct DBPlayerShopItem : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int item_ref_id = 0;
    Text status;
    Text msg;
    Text type; // "shop", "slot", "sub", "stamina" or "event"

    std::string getId() const override { return std::to_string(item_ref_id); }
};

struct DBPlayerStamina : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int staminaId = 0;
    Text time_frame;
    int count = 0;

    // Counts start afresh with each period: staminaId 2 in "p" is "2_p", and in "q" it is "2_q".
    std::string getId() const override { return std::to_string(staminaId) + "_" + time_frame; }
};

struct DBPlayerGiftCode : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    Text name_code;
    bool is_receive = false;

    // The code is the key, so entering the same code again leads to the same row and its
    // is_receive.
    std::string getId() const override { return name_code; }
};

struct DBPlayerRankReward : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    Text board;
    bool is_receive = false;

    // Neither board nor playerId is in the key, so finding the row of a board means comparing
    // members.
    std::string getId() const override { return KeyOf(id); }
};

struct DBPlayerScoreBoard : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    Text board;
    float score = 0;
    DateTime time_update;
    Text time_frame;

    // The key rests on the row's id, so scores of one board in different periods are told apart by
    // time_frame, not by a key made from it.
    std::string getId() const override { return KeyOf(id); }
};
