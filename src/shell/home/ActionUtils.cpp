#include "shell/home/ActionUtils.h"

#include "data/facade/Rooms.h"
#include "economy/tasks/EventUtils.h"
#include "features/mail/PopupMailbox.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/rules/Unlocks.h"
#include "framework/scenes/SceneConfig.h"
#include "hero_screens/craft/SceneCraft.h"
#include "hero_screens/inventory/SceneInventory.h"
#include "hub/map/SceneMission.h"

namespace {

bool Always() { return true; }
template <GameMode mode>
bool IsUnlocked() {
    return GameUtils::IsUnlock(mode);
}
template <HomeRoom room>
bool IsBuilt() {
    return DBHelper::IsRoomBuilt(room);
}

void OpenHub(const Text& section) { SceneMission::Open(section); }
template <const char* const& scene>
void Load(const Text&) {
    SceneConfig::LoadScene(scene);
}
void OpenWorkshop(const Text&) { SceneCraft::Open(); }
void OpenInventory(const Text&) { SceneInventory::Open(/*showTut*/ false); }
void OpenMailbox(const Text&) { PopupMailbox::getInstance()->Show(); }

struct Target {
    std::string_view key;
    bool (*isOpen)();
    void (*open)(const Text& key);
};
constexpr Target kTargets[] = {
    {"campaign", Always, OpenHub},
    {"challenge", IsUnlocked<GameMode::Challenge>, OpenHub},
    {"strike", IsUnlocked<GameMode::Strike>, OpenHub},
    {"survival", IsUnlocked<GameMode::Survival>, OpenHub},
    {"assignment", IsBuilt<HomeRoom::Assignment>, Load<SceneConfig::SCENE_ASSIGNMENT>},
    {"craft", IsBuilt<HomeRoom::Craft>, OpenWorkshop},
    {"arena", IsBuilt<HomeRoom::Pvp>, Load<SceneConfig::SCENE_ARENA>},
    {"mail", Always, OpenMailbox},
    {"inventory", Always, OpenInventory},
    {"event", EventUtils::CanShowEvent, Load<SceneConfig::SCENE_EVENT>},
};

const Target* Find(std::string_view key) {
    const auto found = std::ranges::find(kTargets, key, &Target::key);
    return found == std::end(kTargets) ? nullptr : found;
}

}

bool ActionUtils::CanGoTo(const Text& key) {
    const Target* target = Find(key);
    return target && target->isOpen();
}

bool ActionUtils::IsForThisPlatform(const Text& platform) {
    return platform.empty() || platform == "all" || platform == MyUtils::GetCurrentRuntimePlatform();
}

void ActionUtils::DoGoTo(const Text& key) {
    if (const Target* target = Find(key)) target->open(key);
}
