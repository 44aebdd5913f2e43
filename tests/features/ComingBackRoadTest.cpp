/*
 * Plays one long visit to the game through its buttons: a gift, two rooms, two jobs, a daily
 * mission, an event and the battle pass. The stages share one save and follow on from each other,
 * so the sums of gold they expect hold just in the order the test calls them. Coming home between
 * steps, at times some minutes later, is what lets buildings and jobs finish.
 */
#include "data/facade/Heroes.h"
#include "features/TaskRooms.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "shell/home/RoomController.h"
#include "support/Road.h"

namespace {

// A player of level 10 who has built nothing, in the hours of the second set of daily missions.
class ComingBackRoad : public Road {
protected:
    ComingBackRoad() : Road("comingback") {
        Configure(R"({"lv_show_offer": 99})");
        m_StartsAt = DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = 12}, DateTime::Kind::Utc);
        // Save() is filled in after this first arrival, then stored, so that the second ComeHome
        // starts with level 10, 900 gold and 200 rubies.
        ComeHome();
        Save()->level = 10;
        Save()->gold = 900;
        Save()->ruby = 200;
        DBHelper::SaveGameData(Save());
        GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_PLAY_FIRST_GAME, 1); // else a restart begins a new game
        ComeHome();
    }
    // Matches the enum's number with roomId. The home scene must be loaded and have such a tile,
    // as the result of the search isn't compared with the end.
    static RoomController& Tile(HomeRoom room) {
        const auto tiles = Object::FindAllOfType<RoomController>();
        return **std::ranges::find(tiles, static_cast<int>(room), &RoomController::roomId);
    }
    // Goes by the part's name alone and doesn't ask whether it is active, so the answer depends on
    // which children GetComponentsInChildren returns.
    static bool HasDot(HomeRoom room) {
        return std::ranges::any_of(Tile(room).GetObject()->GetComponentsInChildren<UIRect>(),
                                   [](const UIRect* part) { return part->GetObject()->Name() == "icon_notice"; });
    }
    // For a room's first visit, when the greeting stands before the screen. A failed ASSERT leaves
    // just this helper, and the stage that called it goes on.
    void EnterFirstTime(const char* tile, const char* greeting, const std::string& screen) {
        Finger::Click(tile);
        World::Get().Run(6);
        ASSERT_TRUE(Finger::IsShown(greeting));
        Finger::Click("btnNext");
        Expect(screen);
    }
    // Starts from SceneAssignment with the job on offer and the hero free, and ends there too.
    void SendHank(int job) {
        Press("btnStartAssignment" + std::to_string(job), "PopupAssignment");
        Press("itemHeroAssault", "PopupAssignment");
        Press("btnPopupStartAssignment", "SceneAssignment");
    }

    void TakeTheGift() {
        OfferWeeklyGift(); // which a road puts off
        Press("INVENTORY", "SceneInventory");
        Press("m_BtnBack", "PopupWeeklyGift");
        Press("btnReceive", "PopupChestOpen");
        Press("Close", "PopupWeeklyGift");
        ComeHome();
        EXPECT_EQ(Save()->gold, 1200);
    }
    void BuildBothRooms() {
        // This room is finished by a video and the next by waiting, so both ways are covered.
        // Together they take 1100 of the 1200 gold.
        Press("btnRoomdaily_missionUpgrade", "SceneHome");
        Press("btnBuild", "PopupRoom");
        Watch("btnWatchAds", "PopupRoom");
        Press("Close", "SceneHome");
        EnterFirstTime("DAILY MISSIONS", "Small tasks, quick rewards. They change every few hours.",
                       "SceneDailyMission");
        Press("m_BtnBack", "SceneHome");
        Press("btnRoomassignmentUpgrade", "SceneHome");
        EXPECT_EQ(Save()->gold, 100);
        // While the room is being built, its tile opens PopupRoom instead of SceneAssignment.
        Press("ASSIGNMENTS", "PopupRoom");
        Press("Close", "SceneHome");

        ComeHome(/*minutesLater*/ 5);
        Press("btnComplete", "SceneHome");
        EXPECT_TRUE(HasDot(HomeRoom::Assignment));
        EnterFirstTime("ASSIGNMENTS", "Those who stay at home can earn their bread too.", "SceneAssignment");
    }
    // The first job is waited out and the second is ended at once for 10 rubies, 200 down to 190.
    // Both must count for the daily mission checked in the next stage.
    void DoTwoJobs() {
        SendHank(20);
        ComeHome();
        EXPECT_FALSE(HasDot(HomeRoom::Assignment));
        ComeHome(/*minutesLater*/ 5);
        EXPECT_TRUE(HasDot(HomeRoom::Assignment));
        Press("ASSIGNMENTS", "SceneAssignment");
        Press("btnReceiveAssignment20", "PopupChestOpen");
        Press("Close", "SceneAssignment");
        EXPECT_EQ(Save()->gold, 260);

        OfferJobs({1}); // a draw may have no job for one hero
        // Leaving and entering again makes the scene show the jobs just offered.
        Press("m_BtnBack", "SceneHome");
        Press("ASSIGNMENTS", "SceneAssignment");
        SendHank(1);
        Press("btnRubyAssignment1", "PopupChestOpen");
        Press("Close", "SceneAssignment");
        EXPECT_EQ(Save()->ruby, 190);
        Press("m_BtnBack", "SceneHome");
    }
    void ClaimTheDailyMission() {
        EXPECT_TRUE(HasDot(HomeRoom::DailyMission));
        Press("DAILY MISSIONS", "SceneDailyMission");
        EXPECT_TRUE(Finger::IsShown("Work for Others (2/2)"));
        Press("btnReceive", "PopupChestOpen");
        Press("Close", "SceneDailyMission");
        ComeHome();
        // The 300 above the 260 of the last check covers whatever came in since, the second job
        // included.
        EXPECT_EQ(Save()->gold, 560);
        EXPECT_FALSE(HasDot(HomeRoom::DailyMission));
    }
    void EarnAndSpendTheEventsTokens() {
        Press("btnEvent", "SceneEvent");
        for (int video = 0; video < 2; video++) Watch("btnAds", "SceneEvent");
        for (int task = 0; task < 2; task++) { // the videos and the two jobs
            Press("btnClaim", "PopupChestOpen");
            Press("Close", "SceneEvent");
        }
        Press("STORE", "SceneEvent");
        Press("btnBuy", "PopupChestOpen");
        ComeHome();
        EXPECT_EQ(Save()->GetTokenCount("silver"), 2);
    }
    void ClimbThePass() {
        // Taken here rather than written as a number, because the chest bought in the event may
        // have changed it. The 100 added below is the sum of both claims.
        const auto gold = Save()->gold;
        Press("btnBattlePass", "PopupBattlePass");
        Press("itemNormal", "PopupChestOpen");
        Press("Close", "PopupBattlePass");
        Press("btnMission", "PopupBattlePass");
        Press("btnClaim", "PopupChestOpen");
        ComeHome();
        EXPECT_EQ(Save()->gold, gold + 100);
        EXPECT_EQ(Save()->data->bp_token, 10);
    }
};

// The gift has to come first, as the starting 900 gold wouldn't pay for both rooms, and the two
// jobs must be done before the mission and the event task that count them.
TEST_F(ComingBackRoad, ADayOfSmallTasks) {
    TakeTheGift();
    BuildBothRooms();
    DoTwoJobs();
    ClaimTheDailyMission();
    EarnAndSpendTheEventsTokens();
    ClimbThePass();
}

}
