/*
 * Answers the questions that need more than columns equal to arguments: they join a second table,
 * compare ranges, fix a value such as the map type, or make up a row when none is found. The reads
 * go through ReadRow and ReadRows, so a single row is null when absent unless the method builds a
 * substitute. Such a substitute exists in memory alone until a caller saves it.
 */
#include "data/store/DBQueries.h"

#include "framework/objects/SimpleLog.h"

// Checks for an open database first, so it can be asked before start-up has opened one; null then
// means either that or a missing row.
Row<DBPlayer> DBQueries::GetPlayer(int playerId) {
    return Database::IsOpen() ? ReadRow<DBPlayer>({{"id", ToSql(playerId)}}) : nullptr;
}
Row<DBGameConfig> DBQueries::GetGameConfigByName(const Text& name) {
    return Database::IsOpen() ? ReadRow<DBGameConfig>({{"name", name}}) : nullptr;
}

Rows<DBHeroConfig> DBQueries::GetHeros() {
    Rows<DBHeroConfig> heros = ReadRows<DBHeroConfig>();
    // One further query per hero: 20 heroes cost 21 reads.
    for (const auto& hero : heros) hero->HeroSkills = GetHeroSkills(hero->heroId);
    return heros;
}
Row<DBHeroEquipment> DBQueries::GetHeroEquipment(const Text& hero_uid) {
    if (auto found = ReadRow<DBHeroEquipment>({{"hero_uid", hero_uid}})) return found;
    auto empty = std::make_shared<DBHeroEquipment>();
    empty->hero_uid = hero_uid;
    // Boots is included, so each slot from 0 up to it holds an empty id rather than being left
    // unset.
    for (int slot = 0; slot <= static_cast<int>(GearType::Boots); slot++) empty->UpdateHeroEquipmentId("", slot);
    return empty;
}

Row<DBActConfig> DBQueries::GetActForId(int actId) {
    auto act = ReadRow<DBActConfig>({{"actId", ToSql(actId)}});
    // The missions are looked up only for an act that was found.
    if (act) act->Missions = GetListMissionForActId(actId);
    return act;
}
Rows<DBMissionReward> DBQueries::GetListMissionRewardsForMissionId(int missionId) {
    return ReadRows<DBMissionReward>({{"mission_ref_id", ToSql(missionId)}}, -1, "id");
}

// The four kinds of level share one table and may share mission ids, so the type has to be part of
// the condition. The version must match exactly; a level stored under another version is not
// found.
static Row<DBMapData> MapData(int missionId, int version, const char* type) {
    return ReadRow<DBMapData>(
        {{"mission_ref_id", ToSql(missionId)}, {"version", ToSql(version)}, {"type", Text(type)}});
}
Row<DBMapData> DBQueries::GetMapDataForMission(int missionId, int version) {
    return MapData(missionId, version, "mission");
}
Row<DBMapData> DBQueries::GetMapDataForChallengeMission(int missionId, int version) {
    return MapData(missionId, version, "challenge");
}
Row<DBMapData> DBQueries::GetMapDataForSurvivalMission(int missionId, int version) {
    return MapData(missionId, version, "survival");
}
Row<DBMapData> DBQueries::GetMapDataForStrikeMission(int missionId, int version) {
    return MapData(missionId, version, "strike");
}

Row<DBPlayerMission> DBQueries::GetPlayerMission(int playerId, int missionId, const Text& difficulty,
                                                 bool placeholderIfNull) {
    auto found = ReadRow<DBPlayerMission>(
        {{"mission_ref_id", ToSql(missionId)}, {"playerId", ToSql(playerId)}, {"difficulty", difficulty}});
    // With placeholderIfNull the caller gets a row carrying the three values it asked for; without
    // it, it must handle null.
    if (found || !placeholderIfNull) return found;
    auto fresh = std::make_shared<DBPlayerMission>();
    fresh->playerId = playerId;
    fresh->mission_ref_id = missionId;
    fresh->difficulty = difficulty;
    return fresh;
}

Row<DBChallengeCount> DBQueries::GetMissionPassCount(int missionId) {
    if (auto found = ReadRow<DBChallengeCount>({{"missionId", ToSql(missionId)}})) return found;
    auto unknown = std::make_shared<DBChallengeCount>();
    // A pack of -1 tells a count that is not known from one that was stored.
    unknown->pack = -1;
    unknown->missionId = missionId;
    return unknown;
}

Rows<DBPlayerChest> DBQueries::GetListUnopenedChest() { return ReadRows<DBPlayerChest>({{"is_opened", ToSql(false)}}); }
Rows<DBOffer> DBQueries::GetActiveOffers() { return ReadRows<DBOffer>({{"is_active", ToSql(true)}}); }
Rows<DBPlayerComposeMaterial> DBQueries::GetPendingPlayerComposeMaterials() {
    return ReadRows<DBPlayerComposeMaterial>({{"is_finished", ToSql(false)}});
}
Rows<DBPlayerComposeGear> DBQueries::GetPendingPlayerComposeGears() {
    return ReadRows<DBPlayerComposeGear>({{"is_finished", ToSql(false)}});
}

// For rank 5, a row with low 4 and high 10 matches, as 4 <= 5 <= 10. Where ranges overlap, the
// first row read wins.
Row<DBRankReward> DBQueries::GetRankReward(const Text& type, int rank) {
    SimpleLog::Log("Load rank", type, rank);
    return ReadRow<DBRankReward>(
        {{"type", type}, {"low", ToSql(rank), Condition::Is::AtMost}, {"high", ToSql(rank), Condition::Is::AtLeast}});
}

// Takes the caller's conditions by value and adds its own, so the three pending queries share one
// meaning of pending.
std::vector<Condition> DBQueries::WherePending(int retryCount, std::vector<Condition> where) {
    constexpr int kPending = 0;
    where.push_back({"status", ToSql(kPending)});
    // A retryCount of 3 keeps rows with a retry_count up to and including 3; 0 or less sets no
    // limit.
    if (retryCount > 0) where.push_back({"retry_count", ToSql(retryCount), Condition::Is::AtMost});
    return where;
}
Rows<DBUpdateTask> DBQueries::GetPendingUpdateTask(int retryCount) {
    return ReadRows<DBUpdateTask>(WherePending(retryCount));
}
Rows<DBUpdateTask> DBQueries::GetPendingTaskByNameCode(const Text& name_code, const Text& type, int retryCount) {
    return ReadRows<DBUpdateTask>(WherePending(retryCount, {{"name_code", name_code}, {"type", type}}));
}
Rows<DBUpdateTask> DBQueries::GetPendingTaskByNameCode(const Text& name_code, const Text& type, const Text& data,
                                                       int retryCount) {
    return ReadRows<DBUpdateTask>(WherePending(retryCount, {{"name_code", name_code}, {"type", type}, {"data", data}}));
}
