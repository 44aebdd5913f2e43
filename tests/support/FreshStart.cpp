// Every test begins as in a process of its own, with an empty player's folder, so that nobody's real one is touched.
#include "support/FreshStart.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "backend/account/AccountCalls.h"
#include "backend/account/PlayerToken.h"
#include "backend/api/APIService.h"
#include "data/facade/Rows.h"
#include "economy/items/RandomItemCache.h"
#include "engine/draw/Screen.h"
#include "engine/http/Network.h"
#include "engine/resources/Resources.h"
#include "framework/settings/Settings.h"
#include "hero_screens/room/SceneEquipment.h"
#include "heroes/run/InGameManager.h"
#include "hub/map/SceneMission.h"
#include "services/analytics/Analytics.h"
#include "services/analytics/HMGameLog.h"
#include "shell/home/SceneHome.h"
#include "shell/startup/SceneCheckAssets.h"

namespace {

template <class... T>
std::function<void()> Restorer(T&... variables) {
    return [&variables..., first = std::tuple(variables...)] { std::tie(variables...) = first; };
}

// Those that the game changes by itself; a test that sets another one sets it back.
const auto s_RestoreVariables =
    Restorer(APIHelper::PLAYER_TOKEN, APIHelper::CONFIG_SET_NAME, APIService::REQUEST_TIME_OUT,
             APIService::UPDATE_TIME_OUT, HMGameLog::MAX_LAST_EVENT, InGameManager::IS_PAUSE, InGameManager::HAS_CHASM,
             SceneCheckAssets::IS_ADDITIONAL_ASSETS, SceneEquipment::SHOW_MISSION, SceneEquipment::AUTO_PLAY,
             SceneHome::FROM_SCENE, SceneHome::show_ads_open, SceneHome::justUnlockRoom, SceneMission::SHOW_SECTION,
             SceneMission::needShowChest);

class FreshStart : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        const std::string name = "tov-tests-" + std::to_string(getpid()) + "-" + std::to_string(++m_Tests);
        m_Folder = std::filesystem::temp_directory_path() / name;
        Resources::SetPersistentFolder(m_Folder);
        *RandomItemCache::getInstance() = {};
    }
    void OnTestEnd(const testing::TestInfo&) override {
        ForgetWhatOutlivesTheWorld();
        Network::Pretend(std::nullopt);
        Log::SetSink(nullptr);
        if (Screen::Pixels() != Screen::kReference) Screen::SetHeadlessSize(Screen::kReference);
        Analytics::Flush(); // which writes there
        std::filesystem::remove_all(m_Folder);
    }

    std::filesystem::path m_Folder;
    int m_Tests = 0;
};
const bool s_IsListening = (testing::UnitTest::GetInstance()->listeners().Append(new FreshStart), true);

}

void ForgetWhatOutlivesTheWorld() {
    DBHelper::ForgetEverything();
    Database::Close();
    s_RestoreVariables();
}

// Before the variables that take their first value from a setting.
[[gnu::constructor(101)]] static void IgnoreTheOperatorsSettings() { Settings::isIgnored = true; }
