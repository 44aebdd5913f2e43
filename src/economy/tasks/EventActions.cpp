/*
 * Carries out the event's requests on the player's data and answers with what has changed.
 * Requests that write open a transaction, refuse before they have changed anything, and end by
 * committing their response. Task progress is looked up through EventUtils by action and current
 * frame, so a step counts towards the frame in which it is handled, and the changed rows are
 * handed to TaskCreator.
 */
#include "economy/tasks/EventActions.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Rows.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/tasks/EventUtils.h"
#include "framework/rules/AnyOf.h"
#include "framework/rules/GameDataUtils.h"

// The rows of past frames pile up, so the players' tables are queried, and written past the read cache.
namespace OfflineLogic {

EventGetListTaskResponse GetPlayerEventTasks() {
    return Done<EventGetListTaskResponse>({DBHelper::GetListPlayerEventTasks(EventUtils::GetCurrentEventFrame())});
}

// Stores one more step but leaves TaskCreator to the caller, so that a list of actions is handed
// over as one task.
static Row<DBPlayerEventTask> Advance(const Text& action) {
    const auto progress = EventUtils::ProgressOf(action);
    progress->count++;
    DBService::AddNewItem(progress);
    return progress;
}

EventRecordTaskResponse RecordEventTask(const Text& actions) {
    Transaction all;
    auto changed = Rows<DBPlayerEventTask>::Empty();
    // An action that is named twice is advanced twice.
    for (const auto& action : Pieces(actions, ',')) changed.Add(Advance(Text(action)));
    TaskCreator::AddEventUpdateTask(changed);
    return all.Commit(Done<EventRecordTaskResponse>({changed}));
}

EventCompleteTaskResponse CompleteEventTask(int taskId) {
    Transaction all;
    const auto task = DBHelper::GetFirstWhere<DBEventTask>([&](const auto& row) { return row.taskId == taskId; });
    const auto save = DBHelper::GetGameData();
    // Checked before the first write, so a refusal leaves tokens and progress as they were.
    if (!task || !save) return Refusal{ErrorCode::EVENT_CONFIG_NOT_FOUND};

    MyUtils::AddTokens(*save, task->tokens);
    KeepGameData(save);
    const auto progress = EventUtils::ProgressOf(task->action);
    // This flag ends the claim: canComplete is false from here on, whatever the count.
    progress->complete = true;
    DBService::AddNewItem(progress);
    TaskCreator::AddEventUpdateTask({progress});
    return all.Commit(
        Done<EventCompleteTaskResponse>({.game_data = save, .player_event_task = progress, .tokens = task->tokens}));
}

EventPassTaskRubyResponse EventPassTaskRuby(const Text& action) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const Price price = EventUtils::PriceOfPass();
    if (const auto lack = price.Check({.ruby = ErrorCode::EVENT_NOT_ENOUGH_RUBY})) return *lack;

    price.Pay("pass_event_task", {{"event_task_action", action}});
    KeepGameData(save);
    // A bought step counts like an earned one: 3 of 5 becomes 4 of 5.
    const auto progress = Advance(action);
    TaskCreator::AddEventUpdateTask({progress});
    return all.Commit(Done<EventPassTaskRubyResponse>({.game_data = save, .player_event_task = progress}));
}

EventBuyStoreResponse EventBuyStore(int storeId, int purchases) {
    Transaction all;
    const auto good = DBHelper::GetFirstWhere<DBEventStore>([&](const auto& row) { return row.storeId == storeId; });
    const auto save = DBHelper::GetGameData();
    if (!good || good->rewards.empty() || !save) return Refusal{ErrorCode::EVENT_CONFIG_NOT_FOUND};

    OfferData bought;
    // Each purchase makes its own pick, which needs the non-empty list checked above.
    for (int i = 0; i < purchases; i++) bought.AddOffer(AnyOf(good->rewards));
    // GiveReward gets the save with the price of all purchases already taken off.
    MyUtils::ReduceTokens(*save, good->price, purchases);
    return all.Commit(Done<EventBuyStoreResponse>({GiveReward(bought, save, "event_store")}));
}

}
