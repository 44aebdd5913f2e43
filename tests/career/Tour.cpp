/*
 * Visits the features beside the campaign by pressing their buttons as a player would. Each visit
 * finds its own way from the home screen, the hub or the hero room, so it doesn't matter where the
 * one before it ended. It returns true once the feature has been used, and false when it should be
 * tried again later, for want of gold, rubies, a room or a finished task. What a visit has done is
 * often read from the save, before and after. The table at the end gives each visit its name and
 * the level from which it makes sense.
 */
#include "career/Tour.h"

#include "arena/battle/Battle.h"
#include "arena/market/ArenaShopItem.h"
#include "data/facade/Missions.h"
#include "data/facade/Rooms.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/rooms/RoomRules.h"
#include "engine/ui/widgets/Theme.h"
#include "hub/challenge/ChallengeCells.h"
#include "hub/modes/MissionCards.h"
#include "shell/home/RoomController.h"

namespace {

bool CanPay(int gold) { return Career::Save()->gold >= gold; }

// ---- ways

void LookInto(Career& player, std::string_view button) {
    // Home first, since the button is looked for on whatever screen is open.
    player.GoHome();
    player.Press(button);
}
void CloseAll(Career& player) {
    // Popups can lie on top of each other, so it presses until no Close is found. None at all is
    // fine, but a Close that stays after its press would keep this going for ever.
    while (player.TryPress("Close")) {
    }
}

// ---- rooms

const RoomController& TileOf(HomeRoom room) {
    const auto tiles = Object::FindAllOfType<RoomController>();
    // The tile must exist, for the result of the search is used unchecked; callers go home first
    // so that the tiles are loaded. One star is for the iterator, the other for the pointer in the
    // list.
    return **std::ranges::find(tiles, static_cast<int>(room), &RoomController::roomId);
}

void Enter(Career& player, HomeRoom room, std::string_view scene) {
    player.GoHome();
    player.Press(*TileOf(room).GetObject());
    // An exception and not false, because false would merely have the visit tried again later.
    if (!player.IsAt(scene)) throw std::runtime_error("the tile doesn't lead to " + std::string(scene));
}

// Pays for it, and has it ready for a video.
bool Build(Career& player, HomeRoom room) {
    const int id = static_cast<int>(room);
    // The price comes from the data, before any button is pressed, so a poor player leaves the
    // room as it was.
    if (!CanPay(RoomRules::GetGoldUpgrade(*DBHelper::GetPlayerRoom(id), *DBHelper::GetRoomConfigById(id))))
        return false;
    player.GoHome();
    player.Press(*TileOf(room).btnUpgrade->GetObject());
    // The upgrade button only starts the work, the video finishes it. The tile is looked up afresh
    // for each press, and the room's state, not the presses, decides the result.
    player.Press(*TileOf(room).btnWatchAds->GetObject());
    return DBHelper::IsRoomBuilt(room);
}

// Stop holds a plain function pointer that takes just the player, so each room needs a function of
// its own.
bool BuildTheWorkshop(Career& player) { return Build(player, HomeRoom::Craft); }
bool BuildTheBoardOfDailyMissions(Career& player) { return Build(player, HomeRoom::DailyMission); }
bool BuildTheOfficeForAssignments(Career& player) { return Build(player, HomeRoom::Assignment); }
bool BuildTheArena(Career& player) { return Build(player, HomeRoom::Pvp); }

bool CraftARifle(Career& player) {
    constexpr int kCommonGold = 120;
    // With 119 gold he turns back here, with 120 he goes in.
    if (!DBHelper::IsRoomBuilt(HomeRoom::Craft) || !CanPay(kCommonGold)) return false;
    Enter(player, HomeRoom::Craft, "SceneCraft");
    for (const char* choice : {"btnHero", "itemCraftHeroHank", "itemCraftTypeWeapon", "itemCraftGearCommon"})
        player.Press(choice);
    player.Press("btnConfirm");
    player.Press("btnAds"); // a video finishes so short a job
    return true;
}

bool TakeSpareItemsApart(Career& player) {
    Enter(player, HomeRoom::Inventory, "SceneInventory");
    const int before = player.Save()->material->m;
    player.Press("btnSelectItems");
    player.Press("btnSelectLowStat");
    // The second button is tried only if the first was there. With nothing to take apart the visit
    // returns false and comes again when he has found more.
    if (!player.TryPress("btnDASM") || !player.TryPress("btnOk")) return false;
    // Pressing isn't proof enough: the visit counts when the save holds more material than before.
    return player.Save()->material->m > before;
}

bool EarnADailyMission(Career& player) {
    if (!DBHelper::IsRoomBuilt(HomeRoom::DailyMission)) return false;
    Enter(player, HomeRoom::DailyMission, "SceneDailyMission");
    player.TryPress("btnRuby"); // one that he doesn't like
    // There is something to receive only when a mission is done, so this visit repeats until his
    // playing has completed one.
    return player.TryPress("btnReceive");
}

bool SendSomebodyToWork(Career& player) {
    constexpr int kFirstJob = 20;
    if (!DBHelper::IsRoomBuilt(HomeRoom::Assignment)) return false;
    Enter(player, HomeRoom::Assignment, "SceneAssignment");
    // The number is part of the buttons' names: 20 gives btnStartAssignment20 and
    // btnRubyAssignment20, so that both presses mean the same job.
    const std::string job = std::to_string(kFirstJob);
    player.TryPress("btnWatchAd"); // the radio
    player.Press("btnStartAssignment" + job);
    player.Press("itemHeroAssault");
    player.Press("btnPopupStartAssignment");
    player.Press("btnRubyAssignment" + job); // he can't wait
    return true;
}

// ---- for rubies

bool HasRubies(int count) { return Career::Save()->ruby >= count; }

bool BuyShards(Career& player) {
    constexpr int kPouch = 30;
    // Asked before leaving for the shop, so that a visit without enough rubies costs nothing but
    // the question.
    if (!HasRubies(kPouch)) return false;
    LookInto(player, "btnShop");
    player.Press("btnResource");
    player.Press("buttonBuy");
    CloseAll(player);
    return true;
}
bool BuyAPack(Career& player) {
    constexpr int kTraveller = 150;
    if (!HasRubies(kTraveller)) return false;
    LookInto(player, "btnShop");
    player.Press("packs");
    player.Press("buttonBuy");
    CloseAll(player);
    return true;
}
bool BuyAChest(Career& player) {
    constexpr int kWooden = 20;
    if (!HasRubies(kWooden)) return false;
    Enter(player, HomeRoom::Chest, "SceneChest");
    player.Press("btnOpenOne");
    CloseAll(player);
    return true;
}

// ---- modes

bool LoseAFight(Career& player) {
    // An early mission is lost on purpose by standing still. The outcome of the fight isn't looked
    // at, only whether the ticket is gone from the save.
    player.Fight([&] { player.Choose(*DBHelper::GetMissionConfigByActAndNum(1, 6), MissionDifficulty::Normal); },
                 Career::Manner::StandsStill);
    return player.Save()->revive == 0; // the ticket that a new player has
}

// The card comes as a function and not as a reference, because it can be looked up only after the
// hub has opened the section.
void StartWith(Career& player, std::string_view section, const Object& (*card)()) {
    player.GoToTheHub(section);
    player.Press(card());
    // Two steps in a row may both have a btnStart, hence the repetition. A button that isn't there
    // is passed over, and once the fight is on nothing more is pressed.
    for (const char* button : {"btnPlay", "btnStart", "btnStart", "btnPlayAnyway"}) // as far as the mode has them
        if (!player.IsFighting()) player.TryPress(button);
}

template <class Card>
const Object& FirstCard() {
    // An empty section makes at(0) throw instead of returning a card that doesn't exist.
    return *Object::FindAllOfType<Card>().at(0)->GetObject();
}

bool WinAStrike(Career& player) {
    // Here the victory itself counts, so a lost strike is fought again before the next mission.
    return player.Fight([&] { StartWith(player, "strike", FirstCard<ItemStrikeMission>); });
}
bool HoldOut(Career& player) {
    player.Fight([&] { StartWith(player, "survival", FirstCard<ItemSurvivalMission>); });
    return true; // a defeat pays, too
}
bool RunAChallenge(Career& player) {
    player.Fight([&] { StartWith(player, "challenge", FirstCard<ChallengeMissionItem>); });
    // The chest is claimed in the hub, so he goes back there after the fight. Without enough stars
    // there is nothing to claim, and the next visit fights again.
    player.GoToTheHub("challenge");
    return player.TryPress("CLAIM"); // a chest for three stars
}

// Both arena visits share this number: the fights go on until he has so many tokens, and the
// market isn't entered with fewer. With 18 he fights again next time, with 24 he goes shopping.
constexpr int kDearest = 24; // tokens, for Skar's shards
constexpr int kTicket = 50;  // rubies
bool FightInTheArena(Career& player) {
    if (!DBHelper::IsRoomBuilt(HomeRoom::Pvp)) return false;
    Enter(player, HomeRoom::Pvp, "SceneArena");
    player.Press("btnStart");
    if (player.IsOpen("PopupArenaTicket")) {
        // A ticket bought here is used on the next visit, since this one ends without a battle
        // either way.
        if (HasRubies(kTicket)) player.Press("btnBuyTicket");
        CloseAll(player);
        return false;
    }
    player.Press("btnAttack1");
    player.Press("btnSuggest");
    player.Press("btnStart");
    const auto result = Battle::ToTheEnd();
    // An empty result means that the battle came to no end. That stops the career, where a mere
    // false would hide it behind more tries.
    if (!result) throw std::runtime_error("the battle doesn't end");
    player.Look(/*seconds*/ 6); // the button comes last
    return ArenaUtils::MyArena()->token >= kDearest;
}

bool BuyTheFirstThingHeCanPay(Career& player) {
    const auto stock = Object::FindAllOfType<ArenaShopItem>();
    // Goes by what the player sees: the buy button is shown and the price isn't in the colour for
    // too little money. So it needs no prices or currencies, and serves the arena's market and the
    // black market alike.
    const auto isPayable = [](const ArenaShopItem* goods) {
        return goods->bgBuy->IsActive() && goods->txtPrice->m_Color != Theme::ColorOf("bad");
    };
    const auto found = std::ranges::find_if(stock, isPayable);
    if (found != stock.end()) player.Press(*(*found)->bgBuy);
    // Closed whether or not he bought something, and only the purchase decides the result.
    player.Press("Close");
    return found != stock.end();
}

bool BuyForArenaTokens(Career& player) {
    // The tokens are asked for only when the arena is built.
    if (!DBHelper::IsRoomBuilt(HomeRoom::Pvp) || ArenaUtils::MyArena()->token < kDearest) return false;
    Enter(player, HomeRoom::Pvp, "SceneArena");
    player.Press("btnShopArena");
    return BuyTheFirstThingHeCanPay(player);
}

// ---- at home

void OpenAndClose(Career& player, std::initializer_list<std::string_view> buttons) {
    for (const std::string_view button : buttons) {
        player.Press(button);
        player.Press("Close");
    }
}

bool LookRoundTheHeroRoom(Career& player) {
    player.GoToTheHeroRoom();
    OpenAndClose(player, {"btnGetShard", "btnLevelInfo", "iconPassiveSkill"});
    return true;
}
bool ChangeAWeaponByHand(Career& player) {
    player.GoToTheHeroRoom();
    player.Press("slotWeapon");
    player.TryPress("btnReplace"); // unless he holds none yet
    // The item has to be picked before it can replace the other, so the second press depends on
    // the first. With a single weapon this is false, and he tries again once he has found more.
    const bool hasAnother = player.TryPress("itemWeapon") && player.TryPress("txtReplace");
    CloseAll(player);
    if (!hasAnother) return false;
    player.Press("slotWeapon");
    player.Press("btnRemove"); // he takes the best one before he goes
    CloseAll(player);
    return true;
}
bool LookRoundTheHub(Career& player) {
    player.GoToTheHub();
    player.Press("actRewards");
    return player.TryPress("Close"); // else he has just claimed one
}

bool TakeWhatTheShopGivesAway(Career& player) {
    LookInto(player, "btnShop");
    player.Press("btnResource");
    player.Press("buttonFree");
    // Opens each tab in turn without buying anything there.
    for (const char* tab : {"btnGolds", "btnRubys", "boosters", "packs"}) player.Press(tab);
    player.Press("Close");
    return true;
}

bool BuyUnderTheCounter(Career& player) {
    LookInto(player, "btnBlackMarket");
    return BuyTheFirstThingHeCanPay(player);
}

// A day's videos pay half of the cheapest thing there.
bool ShopAtTheFair(Career& player) {
    LookInto(player, "btnEvent");
    // Both loops run until the button is gone: first all the videos, then all the rewards that
    // they have earned.
    while (player.TryPress("btnAds")) {
    }
    while (player.TryPress("btnClaim")) {
    }
    player.Press("STORE");
    // Counted after the claims, so that only a purchase can change the number. Had he been
    // refused, it would stay the same and the visit would be repeated.
    const int before = player.Save()->GetTokenCount("silver");
    player.Press("btnBuy");
    return player.Save()->GetTokenCount("silver") < before;
}

bool ClimbTheBattlePass(Career& player) {
    LookInto(player, "btnBattlePass");
    player.Press("itemNormal");
    player.Press("btnMission");
    // Noted before the popups close, since the button goes with them.
    const bool hasDoneATask = player.TryPress("btnClaim");
    CloseAll(player);
    return hasDoneATask;
}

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
    player.Press("btnRename");
    player.Press("Close");
    // The first Close ends the renaming, this one the profile beneath it.
    player.Press("Close");
    return true;
}
bool ChangeTheSettings(Career& player) {
    LookInto(player, "btnSetting");
    player.Press("m_ToggleMusic");
    // English comes last, so that the visits after this one meet the game in English.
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

}

// The rows needn't be sorted by level, but building stands ahead of using: with the workshop
// before the craft, one pass from front to back can do both at level 6. The level is only a lower
// bound, as the visits check gold, rubies and rooms themselves. The names must differ, for they
// tell the stops apart.
const std::vector<Stop> kTour{
    {"the hero room", 3, LookRoundTheHeroRoom},
    {"another weapon", 3, ChangeAWeaponByHand},
    {"the map", 3, LookRoundTheHub},
    {"the settings", 3, ChangeTheSettings},
    {"the profile", 3, LookAtHisProfile},
    {"free rubies", 3, WatchForRubies},
    {"the shop", 4, TakeWhatTheShopGivesAway},
    {"the weekly gift", 4, CountTheWeeklyGifts},
    {"the inventory", 5, TakeSpareItemsApart},
    {"a board for daily missions", 4, BuildTheBoardOfDailyMissions},
    {"a daily mission", 4, EarnADailyMission},
    {"a workshop", 6, BuildTheWorkshop},
    {"a craft", 6, CraftARifle},
    {"the fair", 6, ShopAtTheFair},
    {"the leaderboards", 6, CompareHimself},
    {"an office for assignments", 7, BuildTheOfficeForAssignments},
    {"an assignment", 7, SendSomebodyToWork},
    {"a strike", 8, WinAStrike},
    {"a survival", 8, HoldOut},
    {"a challenge", 8, RunAChallenge},
    {"an arena", 9, BuildTheArena},
    {"a defeat", 10, LoseAFight},
    {"a battle in the arena", 9, FightInTheArena},
    {"the arena's market", 9, BuyForArenaTokens},
    {"the battle pass", 10, ClimbTheBattlePass},
    {"the mail", 10, ReadTheMail},
    {"the black market", 10, BuyUnderTheCounter},
    {"a chest for rubies", 12, BuyAChest},
    {"shards for rubies", 16, BuyShards},
    {"a pack for rubies", 24, BuyAPack},
};
