// Every run of the tests has a player's folder of its own, so that nobody's real one is touched.
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/resources/Resources.h"
#include "framework/Settings.h"

namespace {
class PlayerFolder : public testing::Environment {
public:
    PlayerFolder() : m_Folder(std::filesystem::temp_directory_path() / ("tov-tests-" + std::to_string(getpid()))) {
        Resources::SetPersistentFolder(m_Folder);
    }
    ~PlayerFolder() override { std::filesystem::remove_all(m_Folder); }

private:
    std::filesystem::path m_Folder;
};
const auto* s_Folder = testing::AddGlobalTestEnvironment(new PlayerFolder);
}

// Before the variables that take their first value from a setting.
[[gnu::constructor(101)]] static void IgnoreTheOperatorsSettings() { Settings::isIgnored = true; }
