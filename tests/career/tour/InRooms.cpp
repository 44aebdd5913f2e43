/*
 * Builds the rooms of the base and uses them: the inventory, the workshop, the daily missions and
 * the assignments. Begin pays for an upgrade, and Build or EnlargeTheWorkshop finishes it, with a
 * video or with rubies. The visits to the daily missions and assignments return false as long as
 * their room isn't built, so they wait for the building stops without knowing of them. A false
 * from any visit means another try before a later mission.
 */
#include "career/BetweenMissions.h"
#include "career/tour/Ways.h"
#include "economy/rooms/RoomRules.h"
#include "features/daily/DailyMissionItem.h"
#include "shell/home/RoomController.h"
#include "shell/widgets/FillBar.h"

namespace {

// ---- building

bool Begin(Career& player, HomeRoom room) {
    const int id = static_cast<int>(room);
    // The price follows from the room's present state, so the same function starts the first
    // building and a later enlargement. True means that the work has been started, not that it is
    // done.
    const int price = RoomRules::GetGoldUpgrade(*DBHelper::GetPlayerRoom(id), *DBHelper::GetRoomConfigById(id));
    if (!player.HasGold(price)) return false;
    player.GoHome();
    player.Press(*TileOf(room).btnUpgrade->GetObject());
    return true;
}

// Has it ready for a video.
bool Build(Career& player, HomeRoom room) {
    if (!Begin(player, room)) return false;
    player.Press(*TileOf(room).btnWatchAds->GetObject());
    // Asks the data whether the room stands, so a video that didn't finish the work counts as a
    // failure.
    return DBHelper::IsRoomBuilt(room);
}

bool BuildTheWorkshop(Career& player) { return Build(player, HomeRoom::Craft); }
bool BuildTheBoardOfDailyMissions(Career& player) { return Build(player, HomeRoom::DailyMission); }
bool BuildTheOfficeForAssignments(Career& player) { return Build(player, HomeRoom::Assignment); }
bool BuildTheArena(Career& player) { return Build(player, HomeRoom::Pvp); }

bool EnlargeTheWorkshop(Career& player) {
    constexpr int kAtOnce = 20;
    // The rubies come first, because Begin already spends the gold. The other way round he could
    // start an enlargement that he can't finish at once.
    if (!player.HasRubies(kAtOnce) || !Begin(player, HomeRoom::Craft)) return false;
    player.Press(*TileOf(HomeRoom::Craft).fillBar->GetObject());
    player.Press("btnRuby");
    player.CloseAll();
    // Level 1 isn't enough, the workshop must have reached 2.
    return DBHelper::GetRoomLevel(HomeRoom::Craft) > 1;
}

// ---- the workshop

bool ChooseARifle(Career& player, std::string_view rarity) {
    Enter(player, HomeRoom::Craft, "SceneCraft");
    for (const std::string_view choice :
         {std::string_view("btnHero"), std::string_view("itemCraftHeroHank"), std::string_view("itemCraftTypeWeapon")})
        player.Press(choice);
    // Tells whether the rarity could be chosen at all; the hero and the type of item have to be
    // chosen before it.
    return player.TryPress(rarity);
}
void HaveItReadyForVideos(Career& player) {
    player.Press("btnConfirm");
    // One video may not be enough for a long job, so he watches until none is offered. If none is
    // offered from the start, the job is simply left to run.
    while (player.TryPress("btnAds")) {
    }
}

bool CraftARifle(Career& player) {
    constexpr int kCommonGold = 120;
    if (!DBHelper::IsRoomBuilt(HomeRoom::Craft) || !player.HasGold(kCommonGold)) return false;
    ChooseARifle(player, "itemCraftGearCommon");
    // Arranged before the job starts, for the chest may open while the videos are still being
    // pressed.
    player.AnswerOnce("PopupChestOpen", "btnChange"); // it might have been a better one
    HaveItReadyForVideos(player);
    return true;
}

// Such rifles use up what he has, and then some.
bool CraftWithBoughtMaterial(Career& player) {
    constexpr int kRareGold = 1000, kMostRubies = 50;
    if (!player.HasGold(kRareGold) || !player.HasRubies(kMostRubies)) return false;
    ChooseARifle(player, "itemCraftGearRare");
    // The button is there when his own material falls short. If it isn't, the rifle is made all
    // the same and uses some up, so a later visit gets nearer to the purchase that counts.
    const bool isBought = player.TryPress("btnRuby");
    HaveItReadyForVideos(player);
    return isBought;
}

// ---- daily missions and assignments

bool EarnADailyMission(Career& player) {
    if (!DBHelper::IsRoomBuilt(HomeRoom::DailyMission)) return false;
    Enter(player, HomeRoom::DailyMission, "SceneDailyMission");
    player.TryPress("btnRuby"); // one that he doesn't like
    return player.TryPress("btnReceive");
}
bool EarnItAgain(Career& player) {
    if (!DBHelper::IsRoomBuilt(HomeRoom::DailyMission)) return false;
    Enter(player, HomeRoom::DailyMission, "SceneDailyMission");
    // Takes the first mission whose reset button is shown and leaves at once: one is enough, and
    // the list was made before the press changed anything.
    for (const DailyMissionItem* mission : Object::FindAllOfType<DailyMissionItem>())
        if (mission->btnReset->GetObject()->IsActive()) {
            player.Press(*mission->btnReset->GetObject());
            return true;
        }
    return false;
}

bool SendSomebodyToWork(Career& player) {
    constexpr int kFirstJob = 20;
    if (!DBHelper::IsRoomBuilt(HomeRoom::Assignment)) return false;
    Enter(player, HomeRoom::Assignment, "SceneAssignment");
    // Both buttons carry the job's number, as in btnStartAssignment20 and btnRubyAssignment20, so
    // the job that is started is the one that gets finished.
    const std::string job = std::to_string(kFirstJob);
    player.TryPress("btnWatchAd"); // the radio
    player.Press("btnStartAssignment" + job);
    player.Press("itemHeroAssault");
    player.Press("btnPopupStartAssignment");
    player.Press("btnRubyAssignment" + job); // he can't wait
    return true;
}
bool AskForOtherJobs(Career& player) {
    constexpr int kNewJobs = 20;
    // The rubies and the room are checked before he goes in, so without either nothing is pressed.
    if (!player.HasRubies(kNewJobs) || !DBHelper::IsRoomBuilt(HomeRoom::Assignment)) return false;
    Enter(player, HomeRoom::Assignment, "SceneAssignment");
    player.Press("btnResetAll");
    return true;
}

}

// Within the theme each room is built before it is used, and a daily mission is received before it
// is reset. Going through from top to bottom, he can do such a pair in one pass. The levels
// needn't rise from row to row: the inventory waits for level 5, the board below it for 4.
const Stops kInRooms{
    {"the inventory", 5, TakeSpareItemsApart},
    {"a board for daily missions", 4, BuildTheBoardOfDailyMissions},
    {"a daily mission", 4, EarnADailyMission},
    {"a daily mission again", 4, EarnItAgain},
    {"a workshop", 6, BuildTheWorkshop},
    {"a craft", 6, CraftARifle},
    {"an office for assignments", 7, BuildTheOfficeForAssignments},
    {"an assignment", 7, SendSomebodyToWork},
    {"an arena", 9, BuildTheArena},
    {"a bigger workshop", 12, EnlargeTheWorkshop},
    {"a craft with bought material", 14, CraftWithBoughtMaterial},
    {"other assignments", 14, AskForOtherJobs},
};
