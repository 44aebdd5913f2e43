/*
 * Checks the events that HMGameLog writes through Analytics by reading back the file they end up
 * in, one JSON message to a line. Told flushes, collects the event names and deletes the file, so
 * each call returns just what was logged since the one before. Other tests read the file or a user
 * property directly where parameters or the trail matter.
 */
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/state/GameDataManager.h"
#include "engine/resources/Files.h"
#include "engine/resources/Preferences.h"
#include "engine/resources/Resources.h"
#include "services/Analytics.h"
#include "services/HMGameLog.h"

namespace {

class AnalyticsTest : public testing::Test {
protected:
    // Lines left over from an earlier run would be counted as events of this test.
    AnalyticsTest() { std::filesystem::remove(m_File); }
    ~AnalyticsTest() override {
        // A static that the trail test changes, so it is set back for whoever comes next.
        HMGameLog::MAX_LAST_EVENT = 5;
        Preferences::DeleteAll();
    }
    // The names of the events since the last call, in the order of the file.
    std::string Told() {
        Analytics::Flush();
        std::string names;
        for (const std::string& line : Pieces(Files::Read(m_File).value_or(""), '\n')) {
            if (line.empty()) continue;
            const json::Node message = json::Node::Parse(line);
            // Messages without an event are passed over.
            if (message.Has("event")) names += (names.empty() ? "" : " ") + message["event"].AsText();
        }
        std::filesystem::remove(m_File);
        return names;
    }

    OpenDatabase m_Database;
    std::string m_File = Resources::PersistentFolder() + "/" + Analytics::FILE_NAME;
};

}

TEST_F(AnalyticsTest, TheTrailNamesTheNewestCodesThatFit) {
    // Two limits apply, the number of codes and the length of the trail. Five codes of 6 letters
    // make 34 with their bars and fit; five of 8 would make 44, so the oldest goes and 35 remain.
    // Some codes, such as lt, never enter the trail. If the newest alone is too long, with 37
    // letters, the trail is empty rather than ending on an older code.
    const struct {
        int most;
        std::vector<const char*> codes;
        const char* trail;
    } cases[] = {
        {5, {"aaaaaa", "bbbbbb", "cccccc", "dddddd", "eeeeee", "ffffff"}, "bbbbbb|cccccc|dddddd|eeeeee|ffffff"},
        {5, {"aaaaaaaa", "bbbbbbbb", "cccccccc", "dddddddd", "eeeeeeee"}, "bbbbbbbb|cccccccc|dddddddd|eeeeeeee"},
        {2, {"a", "b", "c", "lt", "Sa", "asset_change"}, "b|c"},
        {5, {"a", "a code of thirty-five letters or more"}, ""},
        {0, {"a"}, ""},
    };
    for (const auto& c : cases) {
        HMGameLog::MAX_LAST_EVENT = c.most;
        for (const char* code : c.codes) HMGameLog::LogEvent(code);
        EXPECT_EQ(Analytics::GetUserProperty("last_event"), c.trail);
    }
}

TEST_F(AnalyticsTest, EventsKeepTheirOrderAndParameters) {
    std::string expected;
    for (int i = 0; i < 200; i++) {
        HMGameLog::LogEvent(std::to_string(i));
        expected += std::to_string(i) + " ";
    }
    // Told puts no space after the last name, so one is added to match.
    EXPECT_EQ(Told() + " ", expected);
    HMGameLog::LogShopRubyItem(7, "gold", 2.5f);
    HMGameLog::EventData mine{{"a", 1}};
    HMGameLog::LogAdEvent("Ad1", "chest", mine);
    // Changed after logging: the line must still say 1, so the event may not share the caller's
    // map.
    mine["a"] = 2;
    Analytics::Flush();
    const std::string lines = Files::Read(m_File).value_or("");
    EXPECT_NE(lines.find(R"({"event":"S2","value":{"item_id":7,"item_type":"gold","item_price":2.5}})"),
              std::string::npos)
        << lines;
    EXPECT_NE(lines.find(R"({"event":"Ad1","value":{"button_name":"chest","a":1}})"), std::string::npos) << lines;
}

TEST_F(AnalyticsTest, MissionsAreToldByWhatTheyAre) {
    MissionStoryModeModel third(1, 3), late(4, 3);
    third.m_ActId = 1;
    late.m_ActId = 4;
    third.m_Number = late.m_Number = 3;
    MissionModel other;
    other.m_ActId = 2;
    // Every call changes and returns the same mission, so use the result before calling again.
    const auto as = [&](MissionType type) -> const MissionModel& {
        other.m_MissionType = type;
        return other;
    };
    HMGameLog::LogMissionStart(third, false);
    EXPECT_EQ(Told(), "M3 M3_0_1 M3_1_3");
    HMGameLog::LogMissionStart(as(MissionType::Strike), true);
    EXPECT_EQ(Told(), "M3 M3_5_p");
    HMGameLog::LogMissionStartInGame(third);
    EXPECT_EQ(Told(), "sm sm_1_3 start_level_1_3");
    HMGameLog::LogMissionComplete(third, 0);
    EXPECT_EQ(Told(), "M4 M4_0_1 M4_1_3 win_level_1_3 completed_level_1_3");
    HMGameLog::LogMissionComplete(third, 0);
    // completed_level comes only with the first win of a mission, win_level with each one.
    EXPECT_EQ(Told(), "M4 M4_0_1 M4_1_3 win_level_1_3");
    HMGameLog::LogMissionComplete(late, 0);
    // The late mission gets no lines of its own, only the general one and that of its group.
    EXPECT_EQ(Told(), "M4 M4_0_4");
    HMGameLog::LogMissionComplete(as(MissionType::Challenge), 3);
    EXPECT_EQ(Told(), "M4 M4_4_2_3");
    HMGameLog::LogMissionComplete(as(MissionType::DailyMission), 3);
    // A daily mission is not told at all, not even by the general M4.
    EXPECT_EQ(Told(), "");
    // The flag adds the ending _p to a win, as the true above does to a start.
    GameDataManager::getInstance()->needPower = true;
    HMGameLog::LogMissionComplete(as(MissionType::Survival), 2);
    EXPECT_EQ(Told(), "M4 M4_3_2_p");
}

TEST_F(AnalyticsTest, SomeAdsOfADeviceAreCounted) {
    for (int i = 0; i < 4; i++) HMGameLog::LogAFEvent_Ad_InterDisplayed();
    // Clears away the first four, so that only the fifth is seen next. The count must live outside
    // the file, which this call deletes.
    Told();
    HMGameLog::LogAFEvent_Ad_InterDisplayed();
    EXPECT_EQ(Told(), "af_inters_displayed af_inters_displayed_5_times");
    HMGameLog::LogAFEvent_Ad_InterDisplayed();
    // The sixth is plain again: the milestone is told when it is reached and not from then on.
    EXPECT_EQ(Told(), "af_inters_displayed");
}
