/*
 * Fills the queue again from the local tables. TellAgain goes through the tasks in a fixed order,
 * and the Tell overloads fit a table to what its task takes: a whole list, one row, or the text of
 * one key. Each reads its rows through News, which leaves out those already known. One transaction
 * spans the lot and is committed last.
 */
#include "backend/sync/WholePlayer.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "data/store/Salvage.h"

using namespace TaskCreator;

namespace {

// In a mended database an account's rows of the last start say nothing new: the backend has heard of them, or the queue
// holds them.
template <class T>
Rows<T> News() {
    // Without a note of a salvage, or without a token, the set stays empty and every row counts as
    // news.
    const bool hasOlder = Salvage::Noted() && !APIHelper::GetPlayerToken().empty();
    const auto older = hasOlder ? Salvage::OlderRowsOf(Table::Of<T>()) : std::set<std::int64_t>();
    return DBHelper::GetListWhere<T>([&](const T& row) { return !older.contains(row.id.value_or(0)); });
}

template <class T>
void Tell(const Change<Rows<T>>& task) {
    if (const auto rows = News<T>(); !rows.empty()) task(rows);
}
template <class T>
void Tell(const Change<Row<T>>& task) {
    for (const auto& row : News<T>()) task(row);
}
template <class T, class Key>
void Tell(const State<Text>& task, Key T::*key) {
    for (const auto& row : News<T>())
        if constexpr (std::is_same_v<Key, Text>)
            task((*row).*key);
        else
            task(std::to_string((*row).*key));
}

}

void WholePlayer::TellAgain() {
    Transaction all;
    // The delete has to come before AddTaskCreatePlayer, or it would take the new row along.
    if (APIHelper::GetPlayerToken().empty()) { // the backend has never heard of him, so what is left says nothing new
        Database::Get().Run("delete from DBUpdateTask");
        AddTaskCreatePlayer();
    }
    // This task takes no rows, so the table is merely asked whether it holds news.
    if (!News<DBGameData>().empty()) AddTaskUpdateGameData();
    Tell(AddTaskUpdateWeapon);
    Tell(AddTaskUpdateGear);
    Tell(AddTaskUpdateChest);
    Tell(AddTaskUpdateHeroId, &DBPlayerHero::uid);
    Tell(AddTaskUpdateHeroEquipmentID, &DBPlayerHero::uid);
    Tell(AddTaskUpdateHeroShardID, &DBHeroShard::hero_ref_id);
    Tell(AddTaskUpdateRoom);
    Tell(AddTaskAddOfferItem);
    Tell(AddUpdateCraftMaterial);
    Tell(AddUpdateCraftGear);
    Tell(AddTaskUpdateMission);
    Tell(AddUpdateAct);
    Tell(AddUpdateSurvivalData);
    Tell(AddUpdateStrikeData);
    Tell(AddUpdateChallengeReward);
    if (!News<DBPlayerArena>().empty()) AddUpdatePlayerArena();
    Tell(AddUpdatePlayerAssignment);
    Tell(AddUpdatePlayerAssignmentData);
    Tell(AddUpdatePlayerGiftCode);
    Tell(AddUpdatePlayerDailyGift, &DBPlayerDailyGift::type);
    all.Commit();
}
