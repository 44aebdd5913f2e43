/*
 * Turns the note that a repair of the save left behind into a message for the player and into
 * flags that ask for a reload of the player data. Explain reads the note, lets TellBackendAgain
 * shorten it, sets the flags, and then either goes on at once or shows a box whose button goes on.
 * Both ways end in the same step, which forgets the note before it calls next.
 */
#include "shell/startup/DamagedSave.h"

#include "backend/sync/WholePlayer.h"
#include "data/facade/Account.h"
#include "data/state/PlayerToken.h"
#include "data/store/Salvage.h"
#include "framework/dialogs/PopupError.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/Whereabouts.h"

using LanguageUtils::Caption;
using LanguageUtils::GetLocalizeString;

namespace {

// What the player calls the things in a table. The others are made anew, or come with the next period.
constexpr std::pair<std::string_view, const char*> kNames[] = {
    {"DBPlayerHero", "HEROES"},        {"DBHeroShard", "HEROES"},
    {"DBHeroEquipment", "gear"},       {"DBPlayerWeapon", "weapon"},
    {"DBPlayerGear", "gear"},          {"DBPlayerMission", "campaign"},
    {"DBPlayerAct", "campaign"},       {"DBPlayerChest", "chest"},
    {"DBPlayerRoom", "BUILDING SITE"}, {"DBPlayerComposeGear", "craft"},
    {"DBPlayerStrike", "strike"},      {"DBPlayerComposeMaterial", "craft"},
    {"DBPlayerSurvival", "survival"},  {"DBPlayerChallengeReward", "challenge"},
    {"DBPlayerArena", "arena"},        {"DBPlayerAssignment", "assignment"},
    {"DBPlayerMedal", "MEDALS"},       {"DBPlayerAssignmentData", "assignment"}};

// Walks kNames rather than the damaged tables, so the order of the list is fixed and a table
// without an entry there is left out of the message.
std::string NamesOf(const Salvage::Tables& tables) {
    std::string names;
    for (const auto& [table, code] : kNames) {
        const std::string name = Caption(code);
        // Tables that share a caption give it once: DBPlayerHero and DBHeroShard together add one
        // entry.
        if (std::ranges::count(tables, table) == 0 || names.find(name) != std::string::npos) continue;
        names += (names.empty() ? "" : ", ") + name;
    }
    return names;
}

Text Message(const Salvage::Damage& damage, const std::string& missing, bool hasAccount) {
    const bool isKept = !damage.keptFile.empty();
    const std::string file = isKept ? Whereabouts(damage.keptFile) : "";
    if (!DBHelper::GetGameData())
        return GetLocalizeString("save_damaged", "Your saved game is damaged. It is kept here:") + file;
    const Text what =
        hasAccount ? GetLocalizeString("save_mended_online", "Your account still has:")
                   : GetLocalizeString("save_mended", "Your saved game was damaged. Something may be missing from:");
    const std::string where =
        isKept ? "\n\n" + GetLocalizeString("save_kept", "The damaged file is kept here:") + file : "";
    return what + "\n" + missing + where;
}

void TellBackendAgain(Salvage::Damage& damage) {
    // The entry leaves this copy in any case, but without game data the stored note isn't
    // rewritten.
    if (std::erase(damage.incomplete, "DBUpdateTask") == 0 || !DBHelper::GetGameData()) return;
    WholePlayer::TellAgain();
    // Stores the note without the entry, after the telling, so the telling isn't repeated from the
    // same note.
    Salvage::Note(damage);
}

}

void DamagedSave::Explain(std::function<void()> next) {
    auto damage = Salvage::Noted();
    if (!damage) return next();
    TellBackendAgain(*damage);
    const auto goOn = [next = std::move(next)] {
        Salvage::Forget();
        next();
    };
    const std::string missing = NamesOf(damage->incomplete);
    const bool hasAccount = !APIHelper::GetPlayerToken().empty(), hasSave = DBHelper::GetGameData() != nullptr;
    const bool isOlder = std::ranges::count(damage->incomplete, "DBGameData") > 0;
    // DBGameData has no caption in kNames, so on its own it leaves missing empty and the next line
    // doesn't apply.
    if (hasAccount && isOlder) GamePlayerPrefs::SetReloadPlayerData(GamePlayerPrefs::kPlayedElsewhere);
    if (hasAccount && !missing.empty()) GamePlayerPrefs::SetReloadPlayerData(1);
    // With a save, silence needs an empty list of names; without one, it needs an account.
    if (hasSave ? missing.empty() : hasAccount) return goOn();
    PopupError::Show(Message(*damage, missing, hasAccount), Caption("notice"), goOn,
                     /*disableXClose*/ true);
}
