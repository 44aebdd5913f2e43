/*
 * Finds the path of a dialog's template from the dialog's name. A constant table pairs each name
 * with a folder; TemplatePath(name) searches it and lets the row it finds build the path, while
 * All() hands out the table itself to callers that want to walk through it. A name without a row
 * makes the lookup throw, so a dialog needs its row here before its path can be asked for.
 */
#include "framework/dialogs/Dialogs.h"

#include <algorithm>
#include <stdexcept>

#include "engine/reflect/Reflect.h"

// Both strings of a row end up in the path, so a template that is moved or renamed needs its row
// changed too. Names must be unique across folders, since the lookup goes by name alone and takes
// the first match; the order of the rows doesn't matter to it otherwise. The vector is filled
// during static initialisation, so static initialisers in other source files can't count on it
// being ready.
static const std::vector<Dialogs::Dialog> s_All = {
    {"Arena", "PopupArenaLeague"},
    {"Arena", "PopupArenaShop"},
    {"Arena", "PopupArenaTicket"},
    {"Arena", "PopupArenaVictory"},
    {"Arena", "PopupChooseEnemy"},
    {"Assignment", "PopupAssignment"},
    {"BattlePass", "PopupBattlePass"},
    {"BattlePass", "PopupPurchaseBP"},
    {"Challenge", "PopupChallengeMission"},
    {"Challenge", "PopupChallengeTicket"},
    {"Challenge", "PopupChallengeTop"},
    {"Challenge", "PopupChallengeVictory"},
    {"Chest", "PopupChest"},
    {"Chest", "PopupChestDetail"},
    {"Common", "PopupError"},
    {"Common", "PopupFeedback"},
    {"Common", "PopupHeroBusy"},
    {"Common", "PopupInterRewards"},
    {"Common", "PopupPlayerLevelUp"},
    {"Common", "PopupRate"},
    {"Common", "PopupRevive"},
    {"Common", "PopupSaveMe"},
    {"Common", "PopupSmallInfo"},
    {"Common", "PopupUnlockHero"},
    {"Common", "PopupUnlockHero2"},
    {"Common", "PopupUpdate"},
    {"Craft", "PopupBuyMaterial"},
    {"Craft", "PopupSelectCraftHero"},
    {"Craft", "PopupSelectGearMaterial"},
    {"Craft", "PopupSelectGearType"},
    {"Craft", "PopupStartCraft"},
    {"DailyGift", "PopupWeeklyGift"},
    {"DailyMission", "PopupDailyMissionTask"},
    {"Equipment", "PopupGetShard"},
    {"Equipment", "PopupHelpHeroRoom"},
    {"Equipment", "PopupImageInfo"},
    {"Equipment", "PopupItemList"},
    {"Equipment", "PopupLevelInfo"},
    {"Equipment", "PopupPowerRequire"},
    {"Equipment", "PopupReplaceItem"},
    {"Equipment", "PopupSlotItem"},
    {"Home", "PopupBuyGold"},
    {"Home", "PopupBuyRuby"},
    {"Home", "PopupChangeName"},
    {"Home", "PopupEquipWeapon"},
    {"Home", "PopupGetBonusWeapon"},
    {"Home", "PopupGiftCode"},
    {"Home", "PopupHomeAdsRuby"},
    {"Home", "PopupHomeNotice"},
    {"Home", "PopupLanguage"},
    {"Home", "PopupLinkFB"},
    {"Home", "PopupMedalInfo"},
    {"Home", "PopupOffer"},
    {"Home", "PopupOfferLoginFb"},
    {"Home", "PopupRoom"},
    {"Home", "PopupSettings"},
    {"Home", "PopupStamina"},
    {"Home", "PopupTerm"},
    {"Home", "PopupUserProfile"},
    {"Home", "PopupWelcome"},
    {"Inventory", "PopupDisassemble"},
    {"Inventory", "PopupInventoryItem"},
    {"Mail", "PopupMailbox"},
    {"Missions", "PopupActReward"},
    {"Shop", "PopupShop"},
    {"Shop", "PopupShopToken"},
    {"Strike", "PopupStrikeComplete"},
    {"Strike", "PopupStrikeFail"},
    {"Survival", "PopupSurvivalComplete"},
    {"Survival", "PopupSurvivalFail"},
    {"Tutorial", "InGameTutorialController"},
    {"Tutorial", "PopupTutorialDialog"},
    {"Tutorial", "PopupTutorialMask"},
    {"Tutorial", "PopupTutorialMask2"},
    {"WatchAdReward", "PopupChooseReward"},
    {"WatchAdReward", "PopupWatchAdReward"},
};

const std::vector<Dialogs::Dialog>& Dialogs::All() { return s_All; }

// The row {"Arena", "PopupArenaShop"} gives "Prefabs/UI/Arena/PopupArenaShop", without a file
// extension.
std::string Dialogs::Dialog::TemplatePath() const { return std::string("Prefabs/UI/") + folder + "/" + name; }

bool Dialogs::Dialog::IsBuilt() const { return reflect::Register::Find(name) != nullptr; }

std::string Dialogs::TemplatePath(std::string_view name) {
    // d.name is a plain C string, but with a string_view on the other side this compares the
    // characters, case included, and not the pointers.
    const auto found = std::find_if(s_All.begin(), s_All.end(), [&](const Dialog& d) { return d.name == name; });
    if (found == s_All.end()) throw std::logic_error(std::string(name) + " is not in the table of dialogs");
    return found->TemplatePath();
}
