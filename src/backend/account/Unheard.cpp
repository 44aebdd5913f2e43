/*
 * Keeps what a player did from being lost when his rows leave the device. It asks the queue of
 * pending updates whether rows still wait, has them sent, or copies the database to a file and
 * remembers a notice about it. The copying functions read the player's rows, so they have to run
 * before those are deleted or replaced. The shared s_Copy links them to TakeNotice, which hands
 * out its text.
 */
#include "backend/account/Unheard.h"

#include "backend/sync/TaskCreator.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/store/DBService.h"
#include "data/store/Salvage.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/Whereabouts.h"

using LanguageUtils::GetLocalizeString;

namespace {

// The latest copy, until he was told of it.
struct Copy {
    int playerId = 0;
    std::filesystem::path file;
    Text notice;
};
Copy& s_Copy = Resettable(Copy());

// A failed copy is tried again under the same name.
std::filesystem::path FileFor(int playerId) {
    if (!s_Copy.file.empty() && s_Copy.playerId == playerId) return s_Copy.file;
    return Files::FreeName(Resources::PersistentFolder() + "/" + DBService::DB_FILE_NAME + ".player-" +
                           std::to_string(playerId));
}

Text Explain(Unheard::Next next) {
    // Damage takes precedence over next: a player row without its game data gets this text
    // whichever way he leaves.
    if (DBHelper::GetPlayer() && !DBHelper::GetGameData())
        return GetLocalizeString("save_damaged", "Your saved game is damaged. It is kept here:");
    if (next == Unheard::Next::NewGame)
        return GetLocalizeString("save_logged_out", "You are logged out. Your old game is kept here:");
    return GetLocalizeString("save_replaced", "Your account's game goes on. This device's old one is kept here:");
}

}

namespace Unheard {

bool IsAny() {
    return std::ranges::any_of(DBService::GetPendingUpdateTask(/*retryCount*/ 0),
                               [](const auto& row) { return !row->by_itself; });
}
bool IsAny(const SyncTask& change) {
    return !DBService::GetPendingTaskByNameCode(change.name, change.type, /*retryCount*/ 0).empty();
}

void TellFirst(std::function<void()> then, std::function<void()> whenItCant) {
    UpdateTaskMgr::getInstance()->SendAll([=](bool areSent) { areSent ? then() : whenItCant(); });
}

void KeepOldGame(Next next) {
    const auto won = ReadRow<DBPlayerMission>({{"is_complete", ToSql(true)}});
    if (!won) return; // there is nothing to miss
    // Set before copying: if CopyDatabase throws, the path stays, and the next try for this player
    // reuses it.
    s_Copy = {.playerId = won->playerId, .file = FileFor(won->playerId)};
    Salvage::CopyDatabase(s_Copy.file);
    s_Copy.notice = Explain(next) + Whereabouts(s_Copy.file);
}

void KeepRest(Next next) {
    if (IsAny()) KeepOldGame(next);
}

// Clears the path too, so a later copy asks for a free name again.
Text TakeNotice() { return std::exchange(s_Copy, {}).notice; }

}
