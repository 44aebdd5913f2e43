#pragma once
#include "data/records/Rewards.h"
#include "data/records/Table.h"

// Tuning values, versions, texts, notices and mail. Texts are maps from a language code such as "en".

struct DBGameConfig : CachableObject {
    int id = 0;
    int version = 0;
    Text name;
    Text value;

    std::string getId() const override { return std::to_string(id); }
};

struct DBConfigVersion : CachableObject {
    int id = 0;
    Text name; // the configuration table's
    int version = 0;
    Text config_set_name;

    DBConfigVersion() = default;
    DBConfigVersion(Text table, int held) : name(std::move(table)), version(held) {}
    std::string getId() const override { return name; }
};

struct DBGameLanguage : CachableObject {
    int id = 0;
    int version = 0;
    Text name_code;
    Text lang_en;
    Text lang_vn;
    Map<Text, Text> languages;

    std::string getId() const override { return std::to_string(id); }
};

struct DBErrorCode : CachableObject {
    int id = 0;
    int error_code = 0;
    Text msg;
    int version = 0;
    Text msg_vn;
    Map<Text, Text> languages;

    std::string getId() const override { return std::to_string(id); }
};

struct HomeNoticeData {
    int level_min = 0;
    int level_max = 0;
    Text segment;
    int show_time = 0; // times a run of the app, when above 0
    Text img;
    Text action_name;
    Text note;
    bool check = false; // gone once its button was pressed
    Text platform;
    int custom_bg = 0;
};

struct DBHomeNotice : CachableObject {
    int id = 0;
    int notice_id = 0;
    int version = 0;
    Text exclude_level;
    Text action_type;
    Text action;
    Map<Text, Text> title;
    Map<Text, Text> desc;
    std::optional<HomeNoticeData> data;

    std::string getId() const override { return std::to_string(notice_id); }
    Text getTitle() const; // null when the player's language has none
    Text getDesc() const;
};

struct MailData {
    Text action_type;
    Text action;
    Text action_name;
    Text action_color;
    int config_min = 0;
    int config_first = 0; // hidden from players who began with a later configuration
    int config_max = 0;
    int level_min = 0;
    int level_max = 0;
    Text platform;
};

struct DBMail : CachableObject {
    int id = 0;
    int mail_type = 0;
    Text sender;
    DateTime time_expired;
    int receiver_type = 0;
    int receiver_id = 0;
    Map<Text, Text> title;
    Map<Text, Text> content;
    std::optional<OfferData> rewards;
    std::optional<MailData> data;

    std::string getId() const override { return std::to_string(id); }
    Text getTitle() const; // in English when the player's language has none
    Text getContent() const;
};
