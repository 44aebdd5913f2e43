#include "engine/formula/Formula.h"

#include <gtest/gtest.h>

TEST(Formulas, Calculate) {
    const struct {
        const char* text;
        double result; // with a = 2 and b = 3
    } cases[] = {
        {"2+3*4", 14},
        {"2^3*2", 16},
        {"10-4-3", 3},
        {"24/4/3", 2},
        {"2^3^2", 512},
        {"-a^2 + 2^-1", -3.5},
        {"-(a - b)*+1.5", 1.5},
        {" a * ( b + .5 ) ", 7},
        {"1e3+1", 1001},
        {"unknown+a", 2},
        {"A+a", 2},
        {"min(b,a,5)+max(a,7)+atan2(0,1)", 9},
        {"floor(-1.5)+ceiling(1.2)+round(2.4)+abs(-a)+sqrt(4)", 6},
        {"ln(e)+cos(PI)", 0},
        {"1/0", INFINITY},
        {"min(2,3)^max(1,2)", 4},
    };
    for (const auto& c : cases)
        EXPECT_DOUBLE_EQ(Formula::Compile(c.text, {"unused", "a", "b"})({9, 2, 3}), c.result) << c.text;
    EXPECT_EQ(Formula::Compile("e", {"e"})({5}), 5) << "a parameter hides a constant";
    const double random = Formula::Compile("rnd(10)", {})({});
    EXPECT_TRUE(random >= 0 && random <= 10);
}

TEST(Formulas, RefuseWhatIsNone) {
    for (const char* bad : {"", " ", "1+", "(1", "1)", "1 2", "a b", "2a", "1,5", "sqrt", "sqrt()", "sqrt(1,2)",
                            "foo(1)", "1 $ 2", "*1", "1..2"})
        EXPECT_THROW(Formula::Compile(bad, {"a"}), FormulaError) << bad;
    EXPECT_THROW(Formula::Compile(std::string(100000, '('), {}), FormulaError);
    EXPECT_THROW(Formula::Compile(std::string(100000, '-'), {}), FormulaError);
}
