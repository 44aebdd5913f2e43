/*
 * Walks the seasonal event, the battle pass and the weekly gift. The three depend on dates and
 * recorded progress, so each walk sets the clock or makes its claims first and opens the screen
 * afterwards.
 */
#include "backend/api/APIHelper.h"
#include "data/facade/BattlePass.h"
#include "economy/tasks/BattlePassUtils.h"
#include "economy/tasks/DailyGift.h"
#include "economy/tasks/EventUtils.h"
#include "engine/ui/UI.h"
#include "shop/reveal/PopupChestOpen.h"
#include "support/RemoteValues.h"
#include "support/WeeklyGift.h"
#include "walks/ScreenWalk.h"

WALK(Events, "SceneEvent") {
    save->tokens = {{"silver", 124}, {"gold", 3}};
    for (const int month : {1, 4, 7, 10}) {
        // The clock moves before tasks are recorded or looked up, because the running event
        // follows from the date.
        Time::SetWallClock(DateTime::Of({.year = 2027, .month = month, .day = 2}, DateTime::Kind::Utc));
        EventUtils::RecordTask("strike_victory,playchallenge_50");
        // Tasks are completed in the January round alone, so that event is pictured with progress
        // and the other three without these completions. The clock stays at 2 October for the
        // steps after the loop.
        for (const auto& task : EventUtils::TasksOf(EventUtils::GetRunningEvent()->eventId))
            if (month == 1 && task->action != "complete_assignment" && task->action != EventUtils::kFinishAll)
                APIHelper::CompleteEventTask(task->taskId);
        Visit("SceneEvent", "SceneEvent");
    }
    PressWords("STORE");
    Look("SceneEvent");
    Finger::Click("btnInfo");
    Glance("PopupImageInfo");
}

WALK(BattlePass, "PopupBattlePass") {
    UseRemoteValues(R"({"offer_show_time": 0})");
    Visit("Home", "SceneHome");
    save->data->bp_token = 120;
    for (const char* action : {"craftgear", "playchallenge", "traininghero", "win_arena"})
        BattlePassUtils::RecordTask(action);
    // Comes after RecordTask, so the action has been counted before its task is claimed. Index 1
    // is the second entry of the list.
    APIHelper::ClaimBPTask(DBHelper::GetListBPTask()[1]);
    APIHelper::ClaimBPReward(DBHelper::GetListBPReward()[1], BPRewardType::Normal, save->data->bp_time_frame);
    Open("btnBattlePass", "PopupBattlePass");
    Open("btnMission", "PopupBattlePass");
}

WALK(WeeklyGift, "PopupWeeklyGift") {
    OfferWeeklyGift();
    for (int day = 0; day < 2; day++) {
        APIHelper::ClaimDailyGift(GiftRun::Current("week").TodaysGift(), /*isDoubled*/ false, Time::LocalNow());
        // Each step adds a day to the current clock. After two claims Home opens on the third day,
        // with that day's gift still to be received.
        Time::SetWallClock(Time::UtcNow().AddDays(1));
    }
    Visit("Home", "PopupWeeklyGift");
    Open("btnReceive", "PopupChestOpen");
    PopupChestOpen* reveal = Object::FindOfType<PopupChestOpen>();
    // Closes the reveal by a direct call, which returns the walk to the gift dialog.
    reveal->ClickClose();
    Look("PopupWeeklyGift");
}
