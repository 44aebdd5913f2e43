/*
 * Runs the actions for event tasks, the battle pass and the daily gift through one table of cases,
 * comparing the result code, the holdings and the backend tasks. Event rows are stored first
 * because those actions look them up by id, whereas the battle pass and gift rows are handed
 * straight to the call. The order of the tasks counts, too: the daily gift reports itself before
 * the game data.
 */
#include "data/facade/Rows.h"
#include "economy/Economy.h"

namespace {

using namespace APIHelper;

// Fills the row before handing it out as a shared pointer, so that setting up a row fits into one
// expression.
template <class T>
Row<T> NewRow(const std::function<void(T&)>& fill) {
    const auto row = std::make_shared<T>();
    fill(*row);
    return row;
}

TEST_F(Economy, EventsTheBattlePassAndTheGiftPayAndTellTheBackend) {
    DBHelper::AddNewItem(NewRow<DBEventTask>([](auto& row) { row.taskId = 1, row.action = "win_arena"; }));
    DBHelper::AddNewItem(
        NewRow<DBEventStore>([](auto& row) { row.storeId = 1, row.rewards = {OfferData{.gold = 5}}; }));
    const auto task = NewRow<DBBattlePassTask>([](auto& row) { row.type = "daily", row.action = "craftgear"; });
    const auto tier = NewRow<DBBattlePassReward>([](auto& row) { row.rw_bp = OfferData{.ruby = 7}; });
    const auto gift = NewRow<DBDailyGift>([](auto& row) { row.type = "week", row.rewards = OfferData{.gold = 3}; });
    // The count is captured by copy because the returned preparation runs later, when its case is
    // checked.
    const auto rubies = [](int count) { return [count] { Save()->ruby = count; }; };
    // An empty preparation leaves the player as is. The amounts show the prices: a ruby pass takes
    // 50 of 51 rubies and refuses 49, and three purchases at 5 gold give 15. A by-pass at step 5
    // uses up all 400 rubies although 300 is passed, and the flag on the gift turns 3 gold into 6.
    const Case cases[] = {
        {"an event's record", {}, [&] { return Code(RecordEventTask, "a,b"); }, 0, "level 1", "event_update_task"},
        {"its claim",
         {},
         [&] { return Code(CompleteEventTask, 1); },
         0,
         "level 1",
         "update_game_data event_update_task"},
        {"an unknown task", {}, [&] { return Code(CompleteEventTask, 2); }, 1600, "level 1", ""},
        {"a ruby pass", rubies(51), [&] { return Code(EventPassTaskRuby, "a"); }, 0, "level 1, ruby 1",
         "update_game_data event_update_task"},
        {"too dear", rubies(49), [&] { return Code(EventPassTaskRuby, "a"); }, 1604, "level 1, ruby 49", ""},
        {"three purchases", {}, [&] { return Code(EventBuyStore, 1, 3); }, 0, "level 1, gold 15", "update_game_data"},
        {"an unknown good", {}, [&] { return Code(EventBuyStore, 2, 1); }, 1600, "level 1", ""},
        {"the pass's record", {}, [&] { return Code(RecordBPTask, "daily", "a,b"); }, 0, "level 1", "bp_update_task"},
        {"its claim", {}, [&] { return Code(ClaimBPTask, task); }, 0, "level 1", "update_game_data bp_update_task"},
        {"a tier",
         {},
         [&] { return Code(ClaimBPReward, tier, BPRewardType::Premium, "h_1"); },
         0,
         "level 1, ruby 7",
         "update_game_data bp_update_reward"},
        {"a by-pass beyond the prices", rubies(400), [&] { return Code(ByPassBP, 5, 300); }, 0, "level 1",
         "update_game_data"},
        {"too dear", rubies(99), [&] { return Code(ByPassBP, 0, 50); }, 26, "level 1, ruby 99", ""},
        {"a doubled gift",
         {},
         [&] { return Code(ClaimDailyGift, gift, true, Time::LocalNow()); },
         0,
         "level 1, gold 6",
         "update_daily_gift update_game_data"},
    };
    for (const Case& c : cases) Check(c);
}

}
