/*
 * Looks into what the hero room, the map and the home screen's buttons offer. Each visit opens its
 * screen anew, presses its way through and reports whether the feature was really used; a false
 * brings the player back before a later mission. Visits that just look round return true at once,
 * while others depend on a second item, a finished task or a gain in rubies. The table at the end
 * is the theme's part of the tour.
 */
#include "career/tour/Ways.h"

namespace {

void OpenAndClose(Career& player, std::initializer_list<std::string_view> buttons) {
    for (const std::string_view button : buttons) {
        player.Press(button);
        player.Press("Close");
    }
}

// ---- the hero room and the map

bool LookRoundTheHeroRoom(Career& player) {
    player.GoToTheHeroRoom();
    OpenAndClose(player, {"btnGetShard", "btnLevelInfo", "m_IconPassiveSkill"});
    return true;
}

// He takes the best one again before he goes.
bool ChangeByHand(Career& player, std::string_view slot, std::string_view item) {
    player.GoToTheHeroRoom();
    player.Press(slot);
    player.TryPress("btnReplace"); // unless nothing is there yet
    // Picks another item and then confirms it, the second press only if the first found one. Both
    // happen before CloseAll, which would take the buttons away.
    const bool hasAnother = player.TryPress(item) && player.TryPress("txtReplace");
    player.CloseAll();
    if (!hasAnother) return false;
    // Reached only after a change, so there is something in the slot to remove.
    player.Press(slot);
    player.Press("btnRemove");
    player.CloseAll();
    return true;
}
bool ChangeAWeapon(Career& player) { return ChangeByHand(player, "slotWeapon", "itemWeapon"); }
bool ChangeAPieceOfGear(Career& player) {
    // Tries slot after slot until one has a second piece to change to. A slot without one costs
    // nothing, as ChangeByHand closes its popups and starts again from the hero room. If no slot
    // has any, the visit is repeated later.
    for (const char* slot : {"btnSlotGearHelmet", "btnSlotGearGloves", "btnSlotGearArmor", "btnSlotGearBelt"})
        if (ChangeByHand(player, slot, "itemGear")) return true;
    return false;
}

bool LookRoundTheHub(Career& player) {
    player.GoToTheHub();
    player.Press("actRewards");
    return player.TryPress("Close"); // else he has just claimed one
}

// ---- the home's buttons

bool CountTheWeeklyGifts(Career& player) {
    LookInto(player, "btnWeeklyGift");
    return true;
}
bool ReadTheMail(Career& player) {
    LookInto(player, "btnMail");
    player.Press("Close");
    return true;
}
bool CompareHimself(Career& player) {
    LookInto(player, "btnLeaderBoard");
    for (const char* tab : {"tabHero", "tabGold"}) player.Press(tab);
    return true;
}
bool LookAtHisProfile(Career& player) {
    LookInto(player, "avatar");
    OpenAndClose(player, {"btnRename"});
    // OpenAndClose has closed the renaming, this closes the profile itself.
    player.Press("Close");
    return true;
}
bool ChangeTheSettings(Career& player) {
    LookInto(player, "btnSetting");
    player.Press("m_ToggleMusic");
    // The order matters: English last leaves the game in English for the visits that follow.
    for (const char* language : {"Tiếng Việt", "English"}) {
        player.Press("m_BtnLocalize");
        player.Press(language);
    }
    player.Press("Close");
    return true;
}
bool WatchForRubies(Career& player) {
    const auto before = player.Save()->ruby;
    LookInto(player, "btnAdsRuby");
    player.Press("WATCH");
    return player.Save()->ruby > before;
}

// ---- the battle pass

bool ClimbTheBattlePass(Career& player) {
    LookInto(player, "btnBattlePass");
    player.Press("itemNormal");
    player.Press("btnMission");
    const bool hasDoneATask = player.TryPress("btnClaim");
    player.CloseAll();
    return hasDoneATask;
}
bool SkipATierOfIt(Career& player) {
    constexpr int kDearest = 60;
    // Having 60 rubies is the condition for looking in at all. Whether a tier was skipped is told
    // by the button having been there.
    if (!player.HasRubies(kDearest)) return false;
    LookInto(player, "btnBattlePass");
    const bool isSkipped = player.TryPress("btnPass");
    player.CloseAll();
    return isSkipped;
}

}

// A visit is due from its level on, and the table is gone through from top to bottom.
const Stops kAtHome{
    {"the hero room", 3, LookRoundTheHeroRoom},
    {"another weapon", 3, ChangeAWeapon},
    {"the map", 3, LookRoundTheHub},
    {"the settings", 3, ChangeTheSettings},
    {"the profile", 3, LookAtHisProfile},
    {"free rubies", 3, WatchForRubies},
    {"the weekly gift", 4, CountTheWeeklyGifts},
    {"other gear", 6, ChangeAPieceOfGear},
    {"the leaderboards", 6, CompareHimself},
    {"the battle pass", 10, ClimbTheBattlePass},
    {"the mail", 10, ReadTheMail},
    {"a tier of the battle pass for rubies", 26, SkipATierOfIt},
};
