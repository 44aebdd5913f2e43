#pragma once
#include <functional>

#include "framework/objects/SingletonObject.h"

// The table of scenes, and the ways from one to another.
class SceneConfig : public SingletonObject<SceneConfig> {
    COMPONENT(SceneConfig)
public:
    static constexpr const char* SCENE_SPLASH = "SplashScreen";
    static constexpr const char* SCENE_CHECK_ASSETS = "SceneCheckAssets";
    static constexpr const char* SCENE_HOME = "Home";
    static constexpr const char* SCENE_ACT = "SceneAct";
    static constexpr const char* SCENE_SELECT_MISSION = "SceneMission";
    static constexpr const char* SCENE_EQUIPMENT = "SceneEquipment";
    static constexpr const char* SCENE_LOGIN = "SceneLogin";
    static constexpr const char* SCENE_CHEST = "SceneChest";
    static constexpr const char* SCENE_INVENTORY = "SceneInventory";
    static constexpr const char* SCENE_SHOP = "SceneShop";
    static constexpr const char* SCENE_CRAFT = "SceneCraft";
    static constexpr const char* SCENE_CRAFT_MATERIAL_SELECT = "SceneCraftMaterialSelect";
    static constexpr const char* SCENE_ASSIGNMENT = "SceneAssignment";
    static constexpr const char* SCENE_CRAFT_MATERIAL_PROGRESS = "SceneCraftMaterialProgress";
    static constexpr const char* SCENE_CRAFT_GEAR_SELECT_ITEM = "SceneCraftGearSelectItem";
    static constexpr const char* SCENE_CRAFT_GEAR_SELECT_CLASS = "SceneCraftGearSelectClass";
    static constexpr const char* SCENE_CRAFT_GEAR_SELECT_GEAR_TYPE = "SceneCraftSelectGearType";
    static constexpr const char* SCENE_CRAFT_GEAR_SELECT_MATERIAL = "SceneCraftGearSelectMaterial";
    static constexpr const char* SCENE_CRAFT_GEAR_PROGRESS = "SceneCraftGearProgress";
    static constexpr const char* SCENE_DAILY_MISSION = "SceneDailyMission";
    static constexpr const char* SCENE_LEADER_BOARD = "SceneLeaderBoard";
    static constexpr const char* SCENE_CHALLENGE = "SceneChallenge";
    static constexpr const char* SCENE_CHALLENGE_MISSION = "SceneChallengeMission";
    static constexpr const char* SCENE_EVENT = "SceneEvent";
    static constexpr const char* SCENE_INTRO = "SceneIntro";
    static constexpr const char* SCENE_WORLD_MAP = "SceneWorldMap";
    static constexpr const char* SCENE_EQUIP_WEAPON = "SceneEquipWeapon";
    static constexpr const char* SCENE_STORY_MODE = "StoryMode";
    static constexpr const char* SCENE_PVP_MODE = "PVPMode";
    static constexpr const char* SCENE_BUNKER_MODE = "BunkerMode";
    static constexpr const char* SCENE_CHALLENGE_MODE = "ChallengeMode";
    static constexpr const char* SCENE_SURVIVAL_MODE = "SurvivalMode";
    static constexpr const char* SCENE_STRIKE_MODE = "StrikeMode";
    static constexpr const char* SCENE_ARENA_MODE = "ArenaMode";
    static constexpr const char* SCENE_ARENA = "SceneArena";
    static constexpr const char* SCENE_ARENA_PREPARE = "SceneArenaPrepare";

    using Progress = std::function<void(float)>; // 0 to 1
    using Action = std::function<void()>;

    // The common way; showLoading covers the change with the small overlay.
    static void LoadScene(const Text& sceneName, bool showLoading = true);
    // Behind the full screen, into missions.
    static void LoadSceneWithLoadingScreen(const Text& sceneName, bool disableAds);
    static bool CheckSceenNeedDownloadAsset(const Text& sceneName); // its content may still be on the server
    static void GoToSplash();

    void LoadSceneAsyncSimple(const Text& sceneName, Action finishCallback);
    void LoadSceneAsync(const Text& sceneName, Progress progressCallback, Action finishCallback);

private:
    Routine LoadSceneSimple(Text sceneName, Action finishCallback);
    Routine DoLoadSceneAsync(Text sceneName, Progress progressCallback, Action finishCallback);
};
