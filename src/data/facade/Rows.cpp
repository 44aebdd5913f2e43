/*
 * Holds the shared row cache and empties it together with the models built from its rows, also
 * when a transaction is undone.
 */
#include "data/facade/Rows.h"

#include "data/facade/Account.h"

namespace DBHelper {

MemoryCache memoryCache;

static const bool s_ForgetsWhatWasUndone = (Transaction::OnUndone(&ForgetEverything), true);

void ClearCache() {
    memoryCache.ClearCache();
    ModelCaches::Clear();
}

void ForgetEverything() {
    ClearCache();
    cache_player = nullptr;
    cache_gameData = nullptr;
}
void ClearAllPlayerData() {
    DBService::ClearAllPlayerData();
    ForgetEverything();
}

}
