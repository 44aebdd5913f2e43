/*
 * Leads from a key such as "craft" to a scene, a section of the hub or a popup. Both functions use
 * one table, whose rows pair a check with an action: CanGoTo runs the check, DoGoTo the action.
 * DoGoTo doesn't run the check itself, so a caller that respects locks has to ask CanGoTo first.
 * An unknown key is refused by the one and ignored by the other.
 */
#include "shell/ActionUtils.h"

#include "data/facade/Account.h"
#include "data/facade/Rooms.h"
#include "economy/EventUtils.h"
#include "features/ToCome.h"
#include "framework/SceneConfig.h"
#include "hub/SceneMission.h"
#include "shell/HomeRoom.h"

namespace {

bool Always(const Text&) { return true; }
bool HasLevelFor(const Text& mode) {
    const auto save = DBHelper::GetGameData();
    // Without a save the mode counts as locked.
    return save && save->level >= ItemMapSection::UnlockLevel(mode);
}
template <HomeRoom room>
bool IsBuilt(const Text&) {
    const auto row = DBHelper::GetPlayerRoom(static_cast<int>(room));
    return row && row->level > 0;
}
bool HasEvent(const Text&) { return EventUtils::CanShowEvent(); }

void OpenHub(const Text& section) { SceneMission::Open(section); }
// The scene is a template argument because Target holds plain function pointers, which can't carry
// a captured value.
template <const char* const& scene>
void Load(const Text&) {
    SceneConfig::LoadScene(scene);
}
void OpenMailbox(const Text&) { PopupMailbox::Show(); }

struct Target {
    std::string_view key;
    bool (*isOpen)(const Text& key);
    void (*open)(const Text& key);
};
// For the hub rows the key is also the name handed to UnlockLevel and SceneMission::Open, so it
// can't be renamed here alone.
constexpr Target kTargets[] = {
    {"campaign", Always, OpenHub},
    {"challenge", HasLevelFor, OpenHub},
    {"strike", HasLevelFor, OpenHub},
    {"survival", HasLevelFor, OpenHub},
    {"assignment", IsBuilt<HomeRoom::Assignment>, Load<SceneConfig::SCENE_ASSIGNMENT>},
    {"craft", IsBuilt<HomeRoom::Craft>, Load<SceneConfig::SCENE_CRAFT>},
    {"arena", IsBuilt<HomeRoom::Pvp>, Load<SceneConfig::SCENE_ARENA>},
    {"mail", Always, OpenMailbox},
    {"inventory", Always, Load<SceneConfig::SCENE_INVENTORY>},
    {"event", HasEvent, Load<SceneConfig::SCENE_EVENT>},
};

const Target* Find(std::string_view key) {
    const auto found = std::ranges::find(kTargets, key, &Target::key);
    return found == std::end(kTargets) ? nullptr : found;
}

}

bool ActionUtils::CanGoTo(const Text& key) {
    const Target* target = Find(key);
    return target && target->isOpen(key);
}

void ActionUtils::DoGoTo(const Text& key) {
    if (const Target* target = Find(key)) target->open(key);
}
