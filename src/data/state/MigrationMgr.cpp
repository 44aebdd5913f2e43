/*
 * Brings configuration tables up to date by replacing their rows with those of bundled files.
 * RunMigration picks patches by the last version that ran, and each finished patch leaves a flag
 * of its own. After a failure, the next start thus repeats only what is unfinished.
 */
#include "data/state/MigrationMgr.h"

#include "data/facade/Rows.h"
#include "engine/resources/Resources.h"
#include "framework/objects/SimpleLog.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace {

template <class T>
void ReplaceTable(const std::string& text) {
    const auto rows = json::Parse<Rows<T>>(text);
    SimpleLog::Log("Migration", text, rows.Count());
    // A file without rows leaves the table as it is.
    if (!rows.empty()) DBHelper::ReplaceItems(rows);
}

struct Patch {
    int newestVersion; // that still needs it
    const char* table;
    const char* versions;
    void (*replaceTable)(const std::string& text);
};
constexpr Patch kPatches[] = {
    {24, "challenge_mission", "24_25", ReplaceTable<DBChallengeMission>},
    {26, "offer", "26_27", ReplaceTable<DBOffer>},
    {27, "room", "27_28", ReplaceTable<DBRoomConfig>},
    {37, "mission", "37_38", ReplaceTable<DBMissionConfig>},
};

void Apply(const Patch& patch) {
    const std::string isDone = std::string(GamePlayerPrefs::PREF_MIGRATION_CHECK) + patch.versions;
    if (GamePlayerPrefs::GetInt(isDone) > 0) return;
    const std::string path = std::string("DBMigrations/") + patch.table + "_" + patch.versions;
    const auto text = Resources::ReadText(path);
    if (!text) throw std::runtime_error("there is no " + path);
    patch.replaceTable(*text);
    // Set last, so a patch that throws is not taken for done.
    GamePlayerPrefs::SetInt(isDone, 1);
}

}

void MigrationMgr::RunMigration() {
    const int version = GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_CLIENT_LAST_VERSION);
    SimpleLog::Log("check migration", version);
    try {
        // From version 26, the challenge patch is skipped and the other three apply.
        for (const Patch& patch : kPatches)
            if (version <= patch.newestVersion) Apply(patch);
        // Reached only if no patch threw; otherwise the old version stays stored and the patches
        // are gone through again.
        SetMigrationComplete();
    } catch (const std::exception& e) { // the rest is tried again at the next start
        Log::Error(std::string("migration: ") + e.what());
    }
}
void MigrationMgr::SetMigrationComplete() {
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_CLIENT_LAST_VERSION, Constants::CONFIG_VERSION);
}
