#include "backend/account/ConfigSync.h"

#include <span>

#include "backend/account/AccountCalls.h"
#include "backend/api/APIService.h"
#include "data/facade/Rows.h"
#include "data/store/NewSeed.h"
#include "economy/arena/BotUtils.h"
#include "engine/values/Number.h"
#include "framework/objects/SimpleLog.h"
#include "framework/settings/Constants.h"

namespace {

using Response::UpdateData;

struct ConfigTable {
    const char* name;
    void (*save)(const UpdateData&); // absent or empty: the table stays
    void (*copyFrom)(Sqlite& seed);
};

template <class T>
void CopyFrom(Sqlite& seed) {
    const auto own = TableRows::Of<T>(Database::Get());
    own.DeleteAll();
    for (const auto& row : TableRows::Of<T>(seed).Read()) own.InsertOrReplace(*row);
}

// What players own and read never shrinks by half: such an answer holds only the rows that changed.
template <class T, void (*Save)(const Rows<T>&) = DBService::SaveConfigs<T>>
void SaveWhole(const Rows<T>& rows) {
    if (!rows.empty() && rows.size() * 2 < DBService::GetList<T>().size())
        throw std::runtime_error(std::string("the backend's ") + Table::Of<T>().Name() +
                                 " must come whole, not only the rows that changed");
    Save(rows);
}

template <class T, Rows<T> UpdateData::*Answered, void (*Save)(const Rows<T>&) = DBService::SaveConfigs<T>>
constexpr ConfigTable Named(const char* name) {
    return {name, [](const UpdateData& all) { Save(all.*Answered); }, CopyFrom<T>};
}

constexpr ConfigTable kMain[] = {
    Named<DBHeroConfig, &UpdateData::heros, SaveWhole>("hero"),
    Named<DBWeaponConfig, &UpdateData::weapons, SaveWhole>("weapon"),
    Named<DBGearConfig, &UpdateData::gears, SaveWhole>("gear"),
    Named<DBEnemyConfig, &UpdateData::enemies, SaveWhole>("enemy"),
    Named<DBActConfig, &UpdateData::acts>("act"),
    Named<DBMissionConfig, &UpdateData::missions, SaveWhole<DBMissionConfig, DBService::SaveMissionConfigs>>("mission"),
    Named<DBMissionReward, &UpdateData::misison_rewards, SaveWhole>("mission_reward"),
    Named<DBHeroSkill, &UpdateData::hero_skills, SaveWhole<DBHeroSkill, DBService::SaveHeroSkills>>("hero_skill"),
    Named<DBChestConfig, &UpdateData::chests>("chest"),
    Named<DBGameConfig, &UpdateData::game_configs, SaveWhole>("game_config"),
    Named<DBShopItem, &UpdateData::shops>("shop"),
    Named<DBComposeGearConfig, &UpdateData::compose_gears>("compose_gear"),
    Named<DBComposeMaterialConfig, &UpdateData::compose_materials>("compose_material"),
    Named<DBOffer, &UpdateData::offers>("offer"),
    Named<DBRoomConfig, &UpdateData::rooms>("room"),
    Named<DBDailyMission, &UpdateData::daily_missions>("daily_mission"),
    Named<DBDailyMissionTask, &UpdateData::daily_mission_tasks>("daily_mission_task"),
    Named<DBMedal, &UpdateData::medals>("medal"),
    Named<DBChallengePack, &UpdateData::challenge_packs>("challenge_pack"),
    Named<DBChallengeMission, &UpdateData::challenge_missions>("challenge_mission"),
    Named<DBAssignment, &UpdateData::assignments>("assignment"),
    Named<DBSurvivalMission, &UpdateData::survivals, DBService::SaveSurvivalMissionConfigs>("survival"),
    Named<DBWatchAdReward, &UpdateData::watch_ad_rewards>("watch_ad_reward"),
    Named<DBEvent, &UpdateData::events>("event"),
    Named<DBEventStore, &UpdateData::event_stores>("event_store"),
    Named<DBEventTask, &UpdateData::event_tasks>("event_task"),
    Named<DBStrikeMission, &UpdateData::strikes, DBService::SaveStrikeMissionConfigs>("strike"),
    Named<DBStaminaConfig, &UpdateData::staminas>("stamina"),
    Named<DBHomeNotice, &UpdateData::home_notices>("home_notice"),
    Named<DBArenaShop, &UpdateData::arena_shops>("arena_shop"),
    Named<DBRankReward, &UpdateData::rank_rewards>("rank_reward"),
    Named<DBDailyGift, &UpdateData::daily_gifts>("daily_gift"),
    Named<DBDailySub, &UpdateData::daily_subs>("daily_sub"),
    Named<DBBattlePassTask, &UpdateData::bp_tasks>("bp_task"),
    Named<DBBattlePassReward, &UpdateData::bp_rewards>("bp_reward"),
};
constexpr ConfigTable kLowPriority[] = {
    Named<DBErrorCode, &UpdateData::error_codes>("error_code"),
    Named<DBTutorial, &UpdateData::tutorials>("tutorial"),
    Named<DBTutorialAction, &UpdateData::tutorial_actions>("tutorial_action"),
    Named<DBGameLanguage, &UpdateData::languages, SaveWhole>("language"),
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

bool CanPlay() {
    const auto isKnown = [](const auto& hero) { return DBService::GetHeroById(hero->hero_ref_id) != nullptr; };
    return std::ranges::any_of(DBService::GetPlayerHeros(), isKnown) && DBService::GetMissionConfigByActAndNum(1, 1) &&
           DBService::GetMissionConfigByActAndNum(1, 2);
}

void Save(const UpdateData& all, std::initializer_list<Tables> groups, Tables versioned) {
    Transaction transaction;
    const bool couldPlay = CanPlay();
    for (const Tables tables : groups)
        for (const ConfigTable& table : tables) table.save(all);
    if (couldPlay && !CanPlay())
        throw std::runtime_error(
            "the backend's tables lack the first missions or the player's heroes. "
            "They must come whole, not only the rows that changed");
    UpdateNewVersion(all.versions, versioned);
    transaction.Commit();
    DBHelper::ClearCache();
}

// A backend puts others in the place of all of them.
void TakeStarterRivals(Sqlite& seed) {
    const auto own = TableRows::Of<DBTopArena>(Database::Get());
    const std::vector<Condition> byPower{{"board", ToSql(BotUtils::ENEMY_POWER_BOARD)}};
    const auto held = own.Read(byPower), now = TableRows::Of<DBTopArena>(seed).Read(byPower);
    const auto isFromHere = [](const auto& row) { return row->getId().starts_with("rival_"); };
    if (!std::ranges::all_of(held, isFromHere)) return;
    for (const auto& row : held) own.Delete(*row);
    for (const auto& row : now) own.InsertOrReplace(*row);
}

// A table of another version than the seed's has come from the backend.
void TakeStarterTables(Sqlite& seed) {
    const auto known = DBService::GetConfigVersions();
    for (const Tables tables : {Tables(kMain), Tables(kLowPriority)})
        for (const ConfigTable& table : tables) {
            const auto starter = TableRows::Of<DBConfigVersion>(seed).Read({{"name", Text(table.name)}});
            if (starter.empty()) continue;
            const auto held = Find(known, table.name), now = std::static_pointer_cast<DBConfigVersion>(starter[0]);
            if (!held) AddVersion(now);
            if (!held || held->version == now->version) table.copyFrom(seed);
        }
    TakeStarterRivals(seed);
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

void UpdateStarterTables() {
    World::Guard("starter tables", [] { NewSeed::Offer(TakeStarterTables); }); // else the older ones serve
}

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
