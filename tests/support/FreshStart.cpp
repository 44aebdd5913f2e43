// Every test begins as in a process of its own, with an empty player's folder, so that nobody's real one is touched.
#include "support/FreshStart.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "data/facade/Rows.h"
#include "engine/draw/Screen.h"
#include "engine/resources/Resources.h"
#include "framework/settings/Settings.h"
#include "services/analytics/Analytics.h"
#include "support/LoggedErrors.h"

namespace {

class FreshStart : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        const std::string name = "tov-tests-" + std::to_string(getpid()) + "-" + std::to_string(++m_Tests);
        m_Folder = std::filesystem::temp_directory_path() / name;
        Resources::SetPersistentFolder(m_Folder);
    }
    void OnTestEnd(const testing::TestInfo&) override {
        ForgetWhatOutlivesTheWorld();
        Statics::Reset(Statics::Kind::OfTheBuild);
        Log::SetSink(nullptr);
        if (Screen::Pixels() != Screen::kReference) Screen::SetHeadlessSize(Screen::kReference);
        Analytics::Flush(); // which writes there
        std::filesystem::remove_all(m_Folder);
        CheckLoggedErrors();
    }

    std::filesystem::path m_Folder;
    int m_Tests = 0;
};
const bool s_IsListening = (testing::UnitTest::GetInstance()->listeners().Append(new FreshStart), true);

}

void ForgetWhatOutlivesTheWorld() {
    DBHelper::ForgetEverything();
    Database::Close();
    Statics::Reset(Statics::Kind::OfTheRun);
}

// Before the variables that take their first value from a setting.
[[gnu::constructor(101)]] static void IgnoreTheOperatorsSettings() { Settings::isIgnored = true; }
