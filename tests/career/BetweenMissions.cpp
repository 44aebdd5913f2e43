/*
 * Spends what the player has earned by pressing the buttons of the hub, the shop, the inventory
 * and the hero room. Each errand in kErrands takes the same Career and finds its own way to its
 * screen, so it may start wherever the last one stopped. Game rules and notices are read to decide
 * whether a press is worthwhile, but changes come about through presses alone. Loops ask again
 * after each press, because price, notice and button may have changed.
 */
#include "career/BetweenMissions.h"

#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rooms.h"
#include "data/rules/HeroPower.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/heroes/HeroNotices.h"
#include "economy/items/ItemCosts.h"
#include "economy/rooms/RoomRules.h"
#include "engine/ui/pointer/Finger.h"
#include "hero_screens/items/ItemUpgradeController.h"
#include "hero_screens/items/SlotItem.h"
#include "hero_screens/skills/IconSkill.h"
#include "hub/campaign/ActRewards.h"
#include "shell/cards/ItemHero.h"
#include "shop/chests/SceneChest.h"

namespace {

constexpr int kMostLevels = 60; // of one thing at one visit

void ClaimTheActsRewards(Career& player) {
    player.GoToTheHub();
    while (player.TryPress("btnFreeChest")) player.Press("actRewards"); // of an act before
    // The panel tells which act and difficulty the map shows, so the hub has to be open before it
    // is looked up.
    const auto* rewards = Object::FindOfType<ActReward1>();
    if (ActRewards::CanClaimAct(rewards->act_id, rewards->mission_difficulty)) player.Press("actRewards");
}

void Select(Career& player, const Text& hero) {
    player.GoToTheHeroRoom();
    // Cards without a hero are passed over. If no card matches, nothing is pressed and the earlier
    // selection stays.
    for (const ItemHero* card : Object::FindAllOfType<ItemHero>())
        if (card->m_HeroData && card->m_HeroData->m_NameCode == hero) return player.Press(*card->GetObject());
}
void SelectTheStrongest(Career& player) { Select(player, HeroUtils::FindCurrentBestHero().second->m_NameCode); }

void OpenChests(Career& player) {
    if (!SceneChest::CanOpenChest()) return;
    player.GoInto("CHESTS", "SceneChest");
    player.CloseAll(); // what a first visit has opened
    // Returns whether the button could be pressed, not whether a chest gave anything. It closes
    // all that came up, so the next button isn't covered.
    const auto open = [&](std::string_view button) {
        if (!player.TryPress(button)) return false;
        while (player.TryPress("Close")) { // it goes on to the details of that chest
        }
        return true;
    };
    for (const char* kind : {"btnOpenAllwood", "btnOpenAlliron", "btnOpenAllgold"}) open(kind);
    // The free button is pressed until it is gone, covered or greyed; those above open all of
    // their kind at one press.
    while (open("btnOpenFree")) {
    }
    open("btnWatchAds");
}

void WelcomeNewHeroes(Career& player) {
    const auto heroes = DBHelper::GetAllPlayersHeroModels();
    for (const auto& hero : heroes) {
        if (!HeroUtils::CanUpgradeHero(*hero).can) continue;
        Select(player, hero->m_NameCode);
        player.Press("btnUpgrade");
    }
}

// Works on the hero who is selected at the moment, so Select must come first. The notice is read
// anew before each level and ends the loop early; kMostLevels bounds it.
void EquipAndTrain(Career& player) {
    if (Finger::IsShown("m_AutoEquipNotice")) player.Press("btnAutoEquip");
    for (int levels = 0; levels < kMostLevels && Finger::IsShown("m_LevelUpNotice"); levels++)
        player.Press("btnLevelUp");
}
void TrainTheStrongest(Career& player) {
    SelectTheStrongest(player);
    EquipAndTrain(player);
}

void TrainHisSkills(Career& player) {
    SelectTheStrongest(player);
    for (std::size_t i = 0; i < 2; i++) {
        // The icons are looked up afresh in each round, so no pointer is kept across the dialog.
        // With fewer than two icons, at() throws.
        player.Press(*Object::FindAllOfType<IconSkill>().at(i)->GetObject());
        while (Finger::IsShown("m_UpgradeBtn") && !Finger::IsShown("m_GrayBtn")) player.Press("m_UpgradeBtn");
        player.Press("Close");
    }
}

void GetMaterial(Career& player) {
    constexpr int kFewUpgrades = 300;
    // With 299 left he takes spare items apart, with 300 he doesn't. Whether that yielded anything
    // doesn't matter here.
    if (player.Save()->material->m < kFewUpgrades) TakeSpareItemsApart(player);
}

void ImproveWhatHeWears(Career& player) {
    SelectTheStrongest(player);
    for (std::size_t i = 0; i < 6; i++) {
        const SlotItem& slot = *Object::FindAllOfType<SlotItem>().at(i);
        // An empty slot has nothing to improve and is left closed.
        if (slot.currentItemUId.empty()) continue;
        player.Press(*slot.GetObject());
        const auto& upgrade = *Object::FindOfType<ItemUpgradeController>();
        // Stops when there is no further price, when he can't pay, or when rubies he saves would
        // go. Saving for 100 with 120 in hand, he pays 20 rubies but not 30.
        while (upgrade.Price() && HeroUtils::PriceOf(*upgrade.Price()).CanPay() &&
               player.CanSpare(upgrade.Price()->ruby_price))
            player.Press(*upgrade.btnUpgrade);
        player.Press("Close");
    }
}

// The arena wants three of them, and the modes one of each class.
void TrainTheOthers(Career& player) {
    const Text best = HeroUtils::FindCurrentBestHero().second->m_NameCode;
    for (const auto& owned : DBHelper::GetListPlayerHeros()) {
        const auto hero = DBHelper::GetHeroFromPlayerHero(owned);
        // The strongest hero has had his turn already; of the rest only those with a notice are
        // worth the way.
        if (hero->m_NameCode == best || !HeroUtils::ShouldNoticeHero(*hero)) continue;
        if (!player.CanSpare(HeroUtils::CanLevelUpHero(*hero).ruby)) continue;
        Select(player, hero->m_NameCode);
        EquipAndTrain(player);
    }
}

void BuildTheHeroRoom(Career& player) {
    constexpr int kRoom = static_cast<int>(HomeRoom::Equipment);
    player.GoHome();
    // A finished building is accepted first, so that the room read below is up to date.
    if (Finger::IsShown("btnComplete")) player.Press("btnComplete");
    const auto config = DBHelper::GetRoomConfigById(kRoom);
    const auto room = DBHelper::GetPlayerRoom(kRoom);
    if (!RoomRules::CanUpgrade(*room, *config, player.Save()->level)) return;
    // CanUpgrade is given the room, its config and the player's level but not his gold, so the
    // gold is compared here.
    if (player.Save()->gold >= RoomRules::GetGoldUpgrade(*room, *config)) player.Press("btnRoomequipmentUpgrade");
}

}

bool TakeSpareItemsApart(Career& player) {
    player.GoInto("INVENTORY", "SceneInventory");
    const int before = player.Save()->material->m;
    player.Press("btnSelectItems");
    player.Press("btnSelectLowStat");
    // The confirmation is tried only after the first button worked. A dialog left open here is
    // closed by the next GoHome.
    if (!player.TryPress("btnDASM") || !player.TryPress("btnOk")) return false;
    return player.Save()->material->m > before;
}

// Chests and new heroes come before training, so that whoever is strongest afterwards is trained
// with what they brought.
const std::vector<Errand> kErrands{
    {"the act's rewards", ClaimTheActsRewards},
    {"the chests", OpenChests},
    {"new heroes", WelcomeNewHeroes},
    {"the hero room", BuildTheHeroRoom},
    {"the strongest hero", TrainTheStrongest},
    {"his skills", TrainHisSkills},
    {"material", GetMaterial},
    {"his gear", ImproveWhatHeWears},
    {"the other heroes", TrainTheOthers},
};
