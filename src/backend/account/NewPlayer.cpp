#include "backend/account/NewPlayer.h"

#include "backend/account/AccountCalls.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "data/store/Salvage.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/tutorial/TutorialMgr.h"
#include "services/analytics/HMGameLog.h"

namespace {

CreatePlayerData Describe(const Row<DBPlayer>& guest) {
    return {.country_code = Preferences::GetText(GamePlayerPrefs::PREF_MY_COUNTRY),
            .config_set_name = APIHelper::CONFIG_SET_NAME,
            .os_type = MyUtils::GetCurrentRuntimePlatform(),
            .last_config = guest ? guest->last_config : 0,
            .first_config = guest ? guest->first_config : 0,
            .client_version = Constants::CONFIG_VERSION};
}

void FinishMove(const Row<DBPlayer>& player, const Row<DBUpdateTask>& row) {
    Transaction all;
    row->status = TaskConstant::TASK_STATUS_COMPLETE;
    DBService::UpdateItem(row);
    NewPlayer::MoveTo(player);
    all.Commit();
    Salvage::KeepLast(); // the rows of the last start have the old owner
}

}

void NewPlayer::MigrateNewPlayerId(int playerId) {
    const auto isOwner = [](const Column& column) { return column.name == "playerId"; };
    for (const Table* table : Table::All()) {
        if (!DBService::IsPlayerData(*table) || std::ranges::none_of(table->Columns(), isOwner)) continue;
        auto update = Database::Get().Prepare("update " + std::string(table->Name()) + " set playerId = ?");
        update.Bind(1, ToSql(playerId));
        update.Run();
    }
}

void NewPlayer::MoveTo(const Row<DBPlayer>& player) {
    const int before = DBHelper::GetPlayerId(); // of a guest, the token may name the new one already
    TutorialMgr::KeepOpenedAs(player->id, before == player->id ? DBHelper::kGuestId : before);
    Transaction all;
    DBHelper::SavePlayer(player);
    MigrateNewPlayerId(player->id);
    all.Commit();
    DBHelper::ClearCache();                                                        // its rows still have the old owner
    if (DBHelper::cache_gameData) DBHelper::cache_gameData->playerId = player->id; // screens go on with this one
    HMGameLog::SetUserProperty("player_id", std::to_string(player->id));
}

void NewPlayer::Register(const Row<DBUpdateTask>& row, TaskRunner::OnComplete onComplete) {
    if (!APIHelper::GetPlayerToken().empty()) {
        FinishInterruptedMove();
        return onComplete({.ok = true});
    }
    const auto& task = TaskCreator::AddTaskCreatePlayer;
    APIService::getInstance()->SendBasePost<V2_CreatePlayerResponse>(
        APIService::Url(task.path), json::ToText(Describe(DBHelper::GetPlayer())),
        [row, onComplete](bool ok, int errorCode, const V2_CreatePlayerResponse* response) {
            if (!ok) return onComplete({.errorCode = errorCode});
            const CreatePlayerResponseData& account = response->data;
            if (!APIHelper::IsAccountOf(account.token, account.player)) {
                // It would make another such account at every poll.
                Log::Error(
                    "The new account's token isn't the player's id, above 1, then \"|\" and a secret. "
                    "Until its next start the game plays without the backend");
                APIService::API_ENDPOINT = "";
                return onComplete({.errorCode = ErrorCode::kNoAnswer});
            }
            if (!TaskRunner::IsQueued(row)) return onComplete({.ok = true}); // the account of a player who is gone
            bool isMoved = false;                                            // else the next poll does it
            World::Guard("new player", [&] {
                APIHelper::SetPlayerToken(account.token);
                FinishMove(account.player, row);
                isMoved = true;
            });
            onComplete({.ok = isMoved});
        });
}

void NewPlayer::FinishInterruptedMove() {
    const auto waiting = ReadRow<DBUpdateTask>({{"name_code", Text(TaskCreator::AddTaskCreatePlayer.name)},
                                                {"status", ToSql(TaskConstant::TASK_STATUS_PENDING)}});
    if (!waiting || APIHelper::GetPlayerToken().empty()) return;
    // It may be in memory only, and rows of an account without its token count as logged out.
    APIHelper::SetPlayerToken(APIHelper::GetPlayerToken());
    const auto guests = DBService::GetPlayers();
    const auto player = guests.empty() ? std::make_shared<DBPlayer>() : guests[0];
    player->id = DBHelper::GetPlayerId(); // as the token says
    FinishMove(player, waiting);
}
