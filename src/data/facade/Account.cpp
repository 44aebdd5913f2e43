/*
 * Works out who is playing and keeps that player's row and save row cached in front of the
 * database. The id leads everything: it comes from the cached account, then from the token, and
 * otherwise is the guest's. A cached row with another id is looked up again, so a change of
 * account needs no explicit clearing. Saving writes to the database first and replaces the cached
 * row afterwards.
 */
#include "data/facade/Account.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/TextUtils.h"
#include "services/analytics/HMGameLog.h"

namespace DBHelper {

Row<DBPlayer> cache_player;
Row<DBGameData> cache_gameData;

int GetPlayerId() {
    // A cached guest doesn't settle the matter. If a token for account 42 has arrived since, the
    // id is 42 and GetPlayer loads that row.
    if (cache_player && cache_player->id > kGuestId) return cache_player->id;
    const int account = APIHelper::AccountOf(APIHelper::PLAYER_TOKEN);
    return account ? account : kGuestId;
}

Row<DBPlayer> GetPlayer() {
    const int id = GetPlayerId();
    if (id < 0) return nullptr;
    if (!cache_player || cache_player->id != id) cache_player = DBService::GetPlayer(id);
    return cache_player;
}
void SavePlayer(const Row<DBPlayer>& player) {
    const Text token = APIHelper::GetPlayerToken();
    // The token is stored only in the row of its own account, which is what RestoreToken checks
    // for.
    if (player && player->id == APIHelper::AccountOf(token)) player->session_token = token;
    DBService::SavePlayer(player);
    cache_player = player;
}
void RestoreToken() {
    // A token that is still there wins over the stored ones.
    if (!APIHelper::GetPlayerToken().empty()) return;
    for (const auto& player : DBService::GetPlayers())
        if (player->id > kGuestId && player->id == APIHelper::AccountOf(player->session_token))
            return APIHelper::SetPlayerToken(player->session_token);
}

Row<DBGameData> GetGameData() {
    const int id = GetPlayerId();
    if (!cache_gameData || cache_gameData->playerId != id)
        cache_gameData = GetFirstWhere<DBGameData>([&](const DBGameData& row) { return row.playerId == id; });
    return cache_gameData;
}

// The row that an account's first save leaves behind once the backend has numbered it.
static void DeleteFirstSave() {
    DeleteItems(GetListWhere<DBGameData>([](const DBGameData& row) { return row.id == 1; }));
}

static void TellAnalytics(DBGameData& gameData) {
    const DBUserProperty& data = *gameData.data;
    const std::pair<const char*, int> properties[] = {
        {"level", gameData.level},
        {"username", Preferences::GetInt(GamePlayerPrefs::PREF_USER_MAP_SEGMENT)},
        {"ad_watched", data.ad_watched},
        {"chest_opened", data.chest_opened},
        {"ruby_spent", data.ruby_spent},
        {"gold_spent", data.gold_spent},
        {"login_day_count", data.login_day_count}};
    for (const auto& [name, value] : properties) HMGameLog::SetUserProperty(name, std::to_string(value));
    HMGameLog::CheckUserSegment(gameData);
}

void SetIsHack() {
    const auto player = GetPlayer();
    if (!player) return;
    // The flag and the task that reports it are committed together.
    Transaction all;
    player->hack = 1;
    SavePlayer(player);
    TaskCreator::AddTaskUpdatePlayerData({{"hack", "1"}});
    all.Commit();
    HMGameLog::SetFirebaseUserProperty();
}

void SaveGameData(const Row<DBGameData>& gameData) {
    if (!gameData) return;
    Transaction all;
    // A higher id means that the backend has numbered the save, so the local row 1 would be a
    // second save for the same player.
    if (gameData->id > 1) DeleteFirstSave();
    SaveAllHeroSkill(gameData);
    AddNewItem(gameData);
    all.Commit();
    cache_gameData = gameData;
    Preferences::SetTextUnhurried(GamePlayerPrefs::PREF_PLAYER_HASH, GetGameDataHash(gameData));
    if (gameData->data) TellAnalytics(*gameData);
}
void ReplaceGameData(const Row<DBGameData>& gameData) {
    // Null empties the table as well as the cache.
    ReplaceItems(gameData ? Rows<DBGameData>{gameData} : Rows<DBGameData>());
    cache_gameData = gameData;
}

Text GetGameDataHash(const Row<DBGameData>& gameData) {
    if (!gameData) return "";
    std::string text;
    for (const std::int64_t value :
         {gameData->gold, gameData->ruby, std::int64_t(gameData->level), std::int64_t(gameData->exp),
          std::int64_t(gameData->total_power), std::int64_t(gameData->best_hero), gameData->total_gold})
        text += std::to_string(value) + "_";
    return MyUtils::Md5Sum(text + Constants::PASS_PHRASE);
}

}
