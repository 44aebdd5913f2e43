#include "backend/ConfigSync.h"

#include <span>

#include "backend/APIService.h"
#include "backend/AccountCalls.h"
#include "data/facade/Rows.h"
#include "engine/values/Number.h"
#include "framework/Constants.h"
#include "framework/SimpleLog.h"

namespace {

using Response::UpdateData;

template <auto Rows>
void Replace(const UpdateData& all) {
    DBService::SaveConfigs(all.*Rows);
}

struct ConfigTable {
    const char* name;
    void (*save)(const UpdateData&); // absent or empty: the table stays
};
constexpr ConfigTable kMain[] = {
    {"hero", Replace<&UpdateData::heros>},
    {"weapon", Replace<&UpdateData::weapons>},
    {"gear", Replace<&UpdateData::gears>},
    {"enemy", Replace<&UpdateData::enemies>},
    {"act", Replace<&UpdateData::acts>},
    {"mission", [](const UpdateData& all) { DBService::SaveMissionConfigs(all.missions); }},
    {"mission_reward", Replace<&UpdateData::misison_rewards>},
    {"hero_skill", [](const UpdateData& all) { DBService::SaveHeroSkills(all.hero_skills); }}, // may become empty
    {"chest", Replace<&UpdateData::chests>},
    {"game_config", Replace<&UpdateData::game_configs>},
    {"shop", Replace<&UpdateData::shops>},
    {"compose_gear", Replace<&UpdateData::compose_gears>},
    {"compose_material", Replace<&UpdateData::compose_materials>},
    {"offer", Replace<&UpdateData::offers>},
    {"room", Replace<&UpdateData::rooms>},
    {"daily_mission", Replace<&UpdateData::daily_missions>},
    {"daily_mission_task", Replace<&UpdateData::daily_mission_tasks>},
    {"medal", Replace<&UpdateData::medals>},
    {"challenge_pack", Replace<&UpdateData::challenge_packs>},
    {"challenge_mission", Replace<&UpdateData::challenge_missions>},
    {"assignment", Replace<&UpdateData::assignments>},
    {"survival", [](const UpdateData& all) { DBService::SaveSurvivalMissionConfigs(all.survivals); }},
    {"watch_ad_reward", Replace<&UpdateData::watch_ad_rewards>},
    {"event", Replace<&UpdateData::events>},
    {"event_store", Replace<&UpdateData::event_stores>},
    {"event_task", Replace<&UpdateData::event_tasks>},
    {"strike", [](const UpdateData& all) { DBService::SaveStrikeMissionConfigs(all.strikes); }},
    {"stamina", Replace<&UpdateData::staminas>},
    {"home_notice", Replace<&UpdateData::home_notices>},
    {"arena_shop", Replace<&UpdateData::arena_shops>},
    {"rank_reward", Replace<&UpdateData::rank_rewards>},
    {"daily_gift", Replace<&UpdateData::daily_gifts>},
    {"daily_sub", Replace<&UpdateData::daily_subs>},
    {"bp_task", Replace<&UpdateData::bp_tasks>},
    {"bp_reward", Replace<&UpdateData::bp_rewards>},
};
constexpr ConfigTable kLowPriority[] = {
    {"error_code", Replace<&UpdateData::error_codes>},
    {"tutorial", Replace<&UpdateData::tutorials>},
    {"tutorial_action", Replace<&UpdateData::tutorial_actions>},
    {"language", Replace<&UpdateData::languages>},
};
using Tables = std::span<const ConfigTable>;

Row<DBConfigVersion> Find(const Rows<DBConfigVersion>& versions, const char* name) {
    const auto found = std::ranges::find_if(versions, [&](const auto& row) { return row->name == name; });
    return found == versions.end() ? nullptr : *found;
}

// Versions go by name. One whose id is missing or taken must not fail the whole update, at every start.
void AddVersion(const Row<DBConfigVersion>& version) {
    std::set<int> taken;
    for (const auto& row : DBService::GetConfigVersions()) taken.insert(row->id);
    if (taken.contains(version->id)) version->id = AddHeld(*taken.rbegin(), 1);
    DBService::InsertNew(version);
}

void UpdateNewVersion(const Rows<DBConfigVersion>& answered, Tables tables) {
    const auto known = DBService::GetConfigVersions();
    for (const ConfigTable& table : tables) {
        const auto held = Find(known, table.name), now = Find(answered, table.name);
        if (!now) continue;
        if (!held) {
            AddVersion(now);
        } else if (held->version != now->version) {
            SimpleLog::Log("Update version", table.name, held->version, now->version);
            held->version = now->version;
            DBService::AddNewItem(held);
        }
    }
}

void Save(const UpdateData& all, std::initializer_list<Tables> groups, Tables versioned) {
    Transaction transaction;
    for (const Tables tables : groups)
        for (const ConfigTable& table : tables) table.save(all);
    UpdateNewVersion(all.versions, versioned);
    transaction.Commit();
    DBHelper::ClearCache();
}

void Ask(Tables tables, ResponseCallback<UpdateVersionResponse> callback) {
    APIService::Fields query = {{"config_set_name", APIHelper::CONFIG_SET_NAME},
                                {"client_version", std::to_string(Constants::CONFIG_VERSION)}};
    const auto known = DBService::GetConfigVersions();
    for (const ConfigTable& table : tables) {
        const auto held = Find(known, table.name);
        query.emplace_back(std::string(table.name) + "_version", std::to_string(held ? held->version : 0));
    }
    APIService::getInstance()->SendBaseRequest<UpdateVersionResponse>(APIService::Url("/api/update_version", query),
                                                                      std::move(callback), APIService::UPDATE_TIME_OUT);
}

}

namespace APIHelper {

bool IsNeedUpdateVersion() { return DBService::GetConfigVersions().empty(); }

void UpdateGameVersion(std::function<void(bool ok)> onFinish) {
    Ask(kMain, [onFinish = std::move(onFinish)](bool ok, int errorCode, const UpdateVersionResponse* response) {
        SimpleLog::Log("Update Version", ok, "error_code:", errorCode);
        bool isSaved = false;
        World::Guard("configuration", [&] {
            if (ok) Save(response->data, {kMain, kLowPriority}, kMain);
            isSaved = ok;
        });
        if (onFinish) onFinish(isSaved);
    });
}

void UpdateLowPriorityConfig() {
    Ask(kLowPriority, [](bool ok, int errorCode, const UpdateVersionResponse* response) {
        SimpleLog::Log("Update Language", ok, "error_code:", errorCode);
        if (ok) Save(response->data, {kLowPriority}, kLowPriority);
    });
}

}
