/*
 * Pairs the name of each screen with a function that leads there from the home, for tests that go
 * through them all. Plain scenes are loaded through Load, popups come up through Show on their
 * single instance, and a screen that needs an argument or some preparation gets a lambda or a
 * function of its own. Load, Show and Fight carry their arguments as template parameters, since
 * the table holds bare function pointers that can't remember anything.
 */
#pragma once
#include "arena/battle/Battle.h"
#include "arena/market/PopupArenaShop.h"
#include "arena/prepare/SceneArenaPrepare.h"
#include "economy/arena/ArenaUtils.h"
#include "features/battle_pass/PopupBattlePass.h"
#include "features/gift/PopupWeeklyGift.h"
#include "features/mail/PopupMailbox.h"
#include "framework/scenes/SceneConfig.h"
#include "hub/map/SceneMission.h"
#include "shell/account/PopupGiftCode.h"
#include "shell/account/PopupUserProfile.h"
#include "shell/dialogs/PopupSettings.h"
#include "shell/home/PopupHomeAdsRuby.h"
#include "shop/chests/PopupChest.h"
#include "shop/shortages/PopupStamina.h"
#include "shop/store/PopupShop.h"

// Every screen that a player can get to, and a way there for tests.
namespace Places {

struct Place {
    const char* screen; // the class of what lies there
    void (*open)();     // from the home
};
// GoogleTest finds this through the namespace of Place and prints the name of the screen instead
// of the bytes of the struct. It has to stay in the same namespace.
inline void PrintTo(const Place& place, std::ostream* out) { *out << place.screen; }

// The reference binds to the constant itself, so the name must be an object of static storage such
// as those of SceneConfig; a string literal can't stand here.
template <const char* const& scene>
void Load() {
    SceneConfig::LoadScene(scene);
}
template <class Dialog>
void Show() {
    Dialog::getInstance()->Show();
}
template <const char* const& scene, GameMode mode>
void Fight() { // in the mission that the hub prepares
    // The hub has to be open and run for a moment before the scene is loaded over it, else the
    // fight would start without what the panel prepares.
    SceneMission::Open(SceneMission::SectionOf(mode));
    World::Get().Run(1);
    SceneConfig::LoadScene(scene);
}
// The list must hold at least one enemy, for the first is taken.
inline void ChooseATeam() { SceneArenaPrepare::Open(ArenaUtils::GetListEnemy()[0]); }
inline void FightInTheArena() {
    // Called twice, so that each side comes from its own TeamOf, though with the same three
    // heroes.
    const auto team = [] { return Battle::TeamOf({"Hank", "Mia", "Bob"}); };
    Battle::Open(team(), team());
}

// A lambda here must not capture anything, or it no longer converts to the pointer in Place::open.
inline constexpr Place kAll[] = {
    {"SceneHome", Load<SceneConfig::SCENE_HOME>},
    {"PanelCampaign", [] { SceneMission::Open("campaign"); }},
    {"PanelChallenge", [] { SceneMission::Open("challenge"); }},
    {"PanelStrike", [] { SceneMission::Open("strike"); }},
    {"PanelSurvival", [] { SceneMission::Open("survival"); }},
    {"SceneEquipment", Load<SceneConfig::SCENE_EQUIPMENT>},
    {"SceneInventory", Load<SceneConfig::SCENE_INVENTORY>},
    {"SceneCraft", Load<SceneConfig::SCENE_CRAFT>},
    {"SceneDailyMission", Load<SceneConfig::SCENE_DAILY_MISSION>},
    {"SceneAssignment", Load<SceneConfig::SCENE_ASSIGNMENT>},
    {"SceneEvent", Load<SceneConfig::SCENE_EVENT>},
    {"SceneArena", Load<SceneConfig::SCENE_ARENA>},
    {"SceneArenaPrepare", ChooseATeam},
    {"SceneLeaderBoard", Load<SceneConfig::SCENE_LEADER_BOARD>},
    {"SceneChest", Load<SceneConfig::SCENE_CHEST>},
    {"SceneShop", Load<SceneConfig::SCENE_SHOP>},
    {"SceneAct", Load<SceneConfig::SCENE_ACT>},
    {"SceneWorldMap", Load<SceneConfig::SCENE_WORLD_MAP>},
    {"SceneChallenge", Load<SceneConfig::SCENE_CHALLENGE>},
    {"SceneChallengeMission", Load<SceneConfig::SCENE_CHALLENGE_MISSION>},
    {"PopupChest", Show<PopupChest>},
    {"PopupShop", [] { PopupShop::Show(ShopTab::Resource); }},
    {"PopupArenaShop", [] { PopupArenaShop::getInstance()->Show("black_market"); }},
    {"PopupBattlePass", Show<PopupBattlePass>},
    {"PopupMailbox", Show<PopupMailbox>},
    {"PopupUserProfile", Show<PopupUserProfile>},
    {"PopupSettings", [] { PopupSettings::getInstance()->ShowSettings(/*isInMission*/ false); }},
    {"PopupWeeklyGift", PopupWeeklyGift::ShowDetail},
    {"PopupGiftCode", Show<PopupGiftCode>},
    {"PopupStamina", [] { PopupStamina::getInstance()->Show("home"); }},
    {"PopupHomeAdsRuby", Show<PopupHomeAdsRuby>},
    {"SceneArenaMode", FightInTheArena},
    {"SceneStoryMode", Load<SceneConfig::SCENE_STORY_MODE>},
    {"SceneStrikeMode", Fight<SceneConfig::SCENE_STRIKE_MODE, GameMode::Strike>},
    {"SceneSurvivalMode", Fight<SceneConfig::SCENE_SURVIVAL_MODE, GameMode::Survival>},
    {"SceneChallengeMode", Fight<SceneConfig::SCENE_CHALLENGE_MODE, GameMode::Challenge>},
};

}
