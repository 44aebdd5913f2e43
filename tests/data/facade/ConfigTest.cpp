/*
 * Checks how settings become numbers, texts and formulas, and what callers get when a value can't
 * be used. Each test writes its settings into a fresh database and reads them back through the
 * helpers.
 */
#include "data/facade/Config.h"

#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Rows.h"
#include "framework/rules/Formulas.h"
#include "support/Configure.h"
#include "support/LoggedErrors.h"

namespace {

class Configuration : public testing::Test {
protected:
    OpenDatabase m_Database;
};

// A comma is passed over in a real number, so "1,5" is 15, but it makes a whole one unreadable.
// Spaces around 12 do no harm.
TEST_F(Configuration, NumbersThatCantBeReadAreTheCallersDefaults) {
    const struct {
        Text value;
        int whole;
        float real;
    } cases[] = {{"2.5", -1, 2.5f}, {"1,5", -1, 15}, {" 12 ", 12, 12}, {"", -1, -1}, {nullptr, -1, -1}, {"x", -1, -1}};
    for (int i = 0; const auto& c : cases) Configure("value " + std::to_string(i++), c.value);
    for (int i = 0; const auto& c : cases) {
        const std::string name = "value " + std::to_string(i++);
        EXPECT_EQ(DBHelper::GetConfigInt(name, -1), c.whole) << c.value;
        EXPECT_EQ(DBHelper::GetConfigFloat(name, -1), c.real) << c.value;
        // A text comes back as stored, even when empty or null; the default is only for an absent
        // name.
        EXPECT_EQ(DBHelper::GetConfigString(name, "default"), c.value);
    }
    EXPECT_EQ(DBHelper::GetConfigString("absent", "default"), "default");
}

TEST_F(Configuration, AFormulaThatIsNoneGivesWayToTheDefault) {
    ExpectError("configuration broken");
    ExpectError("configuration empty");
    Configure("good", "level*3");
    Configure("broken", "level*");
    Configure("empty", "");
    EXPECT_EQ(MyUtils::ParseConfigFunc({"good", "level", "level"})({5}), 15);
    // Counted after the good formula, so that the two errors belong to the broken and the empty
    // one.
    const int errors = Log::ErrorCount();
    EXPECT_EQ(MyUtils::ParseConfigFunc({"broken", "level", "level"})({5}), 5);
    EXPECT_EQ(MyUtils::ParseConfigFunc({"empty", "level", "level"})({5}), 5);
    EXPECT_EQ(Log::ErrorCount(), errors + 2);
}

// A new formula has no effect until LoadFunc; then 100 + 2 gives 102.
TEST_F(Configuration, StatsFollowItsFormulaOnceLoaded) {
    const double before = MyUtils::GetStatsFunc()({100, 2, 1});
    Configure("calc_stats_func", "base_stat+level");
    EXPECT_EQ(MyUtils::GetStatsFunc()({100, 2, 1}), before);
    MyUtils::LoadFunc();
    EXPECT_EQ(MyUtils::GetStatsFunc()({100, 2, 1}), 102);
}

}
