/*
 * Fixes how text becomes numbers and numbers become text or whole values. One table runs through
 * both ReadInt and ReadReal, so a text that suits just one of them, as "2.5" does, must leave the
 * other empty.
 */
#include "engine/values/Number.h"

#include <gtest/gtest.h>

// For ReadReal a comma needn't stand before three digits: "1,5" gives 15, not 1.5. ReadInt refuses
// 3000000000, as it is beyond int.
TEST(Numbers, AreReadAsPeopleWriteThem) {
    const struct {
        const char* text;
        std::optional<int> whole;
        std::optional<double> real;
    } cases[] = {
        {" +12 ", 12, 12},       {"-7", -7, -7},  {"2.5", {}, 2.5}, {"1,5", {}, 15},
        {"1,234.5", {}, 1234.5}, {"5-", {}, -5},  {"(5)", {}, -5},  {"1.5e3", {}, 1500},
        {"3000000000", {}, 3e9}, {"", {}, {}},    {" ", {}, {}},    {"-", {}, {}},
        {"--5", {}, {}},         {"+-5", {}, {}}, {"nan", {}, {}},  {"12a", {}, {}},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(ReadInt(c.text), c.whole) << c.text;
        EXPECT_EQ(ReadReal(c.text), c.real) << c.text;
    }
}

TEST(Numbers, AreWrittenAsPeopleReadThem) {
    EXPECT_EQ(ToText(0.1f), "0.1");
    EXPECT_EQ(ToText(0.1 + 0.2), "0.3");
    EXPECT_EQ(ToText(1735205753.25), "1735205753.25");
    EXPECT_EQ(ToText(1e7f), "10000000");
    // In binary 1.005 is slightly less than it looks, so rounding its exact value would give
    // "1.00".
    EXPECT_EQ(Decimals(1.005, 2, 2), "1.01");
    EXPECT_EQ(Decimals(1.15f, 0, 1), "1.2");
    EXPECT_EQ(Decimals(2.0, 0, 2), "2");
    EXPECT_EQ(Decimals(2.0, 1, 2), "2.0");
    EXPECT_EQ(Decimals(100.0, 0, 0), "100");
    // What rounds to zero loses its minus sign too.
    EXPECT_EQ(Decimals(-0.001, 0, 2), "0");
    EXPECT_EQ(Grouped(-1234567.5), "-1,234,568");
    EXPECT_EQ(Grouped(999), "999");
    EXPECT_EQ(Grouped(-999), "-999");
}

TEST(Numbers, BecomeWholeWithinTheirRange) {
    EXPECT_EQ(ToInt(-2.9), -2);
    EXPECT_EQ(ToInt(1e12), std::numeric_limits<int>::max());
    EXPECT_EQ(ToInt(-INFINITY), std::numeric_limits<int>::min());
    EXPECT_EQ(ToInt(NAN), 0);
    EXPECT_EQ(ToLong(1e30), std::numeric_limits<std::int64_t>::max());
}
