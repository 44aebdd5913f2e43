/*
 * Checks the value types that Case.h brings in: dates read from text and written back, lists that
 * share their items, and case changes in UTF-8 text. The tests are independent, but the one on ISO
 * text changes the time zone of the whole process and has to clear it before it ends.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/values/Case.h"

TEST(DateTimes, SplitAndJoin) {
    const struct {
        const char* text;
        const char* column;
        int dayOfWeek, dayOfYear;
    } cases[] = {
        {"2026-12-26T09:28:07Z", "2026-12-26 09:28:07", 6, 360},
        {"2024-02-29 23:59:59", "2024-02-29 23:59:59", 4, 60},
        {"0001-01-01", "0001-01-01 00:00:00", 1, 1},
    };
    // Saturday comes out as 6 and Monday as 1. Days of the year start at 1, so 29 February is 31 +
    // 29 = 60.
    for (const auto& c : cases) {
        const auto t = DateTime::Parse(c.text);
        ASSERT_TRUE(t) << c.text;
        EXPECT_EQ(t->ToColumn(), c.column);
        EXPECT_EQ(t->DayOfWeek(), c.dayOfWeek) << c.text;
        EXPECT_EQ(t->DayOfYear(), c.dayOfYear) << c.text;
    }
    for (const char* bad : {"", "2026-02-30", "2026-13-01", "2026-01-01 25:00:00", "2026-01-01 10:00:00 x"})
        EXPECT_FALSE(DateTime::Parse(bad)) << bad;
}

TEST(DateTimes, KeepTheirKindAsIsoText) {
    // The local offset here is +07:00, the same as in the second text, and 10:00 there is 03:00 in
    // UTC.
    setenv("TZ", "Asia/Ho_Chi_Minh", 1);
    tzset();
    for (const char* text : {"2026-07-01T10:00:00Z", "2026-07-01T10:00:00+07:00", "2026-07-01T10:00:00.25"})
        EXPECT_EQ(DateTime::Parse(text)->ToIso(), text);
    EXPECT_EQ(DateTime::Parse("2026-07-01T10:00:00+07:00")->ToUtc().ToIso(), "2026-07-01T03:00:00Z");
    unsetenv("TZ");
    tzset();
}

TEST(Lists, ShareTheirItemsUntilCloned) {
    List<int> a = {1, 2}, b = a, c = a.Clone();
    // Copies share, so adding through b makes a three long as well, while the clone c keeps its
    // two.
    b.Add(3);
    EXPECT_EQ(a.size(), 3u);
    EXPECT_EQ(c.size(), 2u);
    EXPECT_TRUE(List<int>() == nullptr);
    EXPECT_FALSE(List<int>::Empty() == nullptr);
    EXPECT_THROW(a[9], std::out_of_range);
    EXPECT_THROW(List<int>()[0], std::out_of_range);
    EXPECT_THROW(List<int>().back(), std::out_of_range);
}

TEST(Texts, ChangeTheCaseOfEveryAlphabet) {
    EXPECT_EQ(ToUpper("Žluťoučký kůň, số 1"), "ŽLUŤOUČKÝ KŮŇ, SỐ 1");
    EXPECT_EQ(ToLower("ΑΒΓ ДЖЯ Đ"), "αβγ джя đ");
    // The byte 0xff has no place in UTF-8, and 0xc5 begins a pair whose second byte is absent.
    EXPECT_EQ(ToUpper("a\xff\xc5"), "A\xff\xc5") << "what is no character stays";
    EXPECT_TRUE(ToUpper(nullptr).IsNull());
}
