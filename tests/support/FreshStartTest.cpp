/*
 * Checks that unexpected logged errors fail a test, and that a restart resets one kind of statics
 * but not the other.
 */
#include "support/FreshStart.h"

#include <gtest/gtest-spi.h>

#include "support/LoggedErrors.h"

TEST(FreshStart, WhatAGuardCatchesFailsTheTestEvenPastASink) {
    Log::SetSink([](Log::Level, std::string_view) {});
    ExpectError("meant");
    // Thrown three times against one expectation, yet the check below must give exactly one
    // failure, the surprise's.
    for (int i = 0; i < 3; i++) World::Guard("one", [] { throw std::runtime_error("meant"); });
    World::Guard("other", [] { throw std::runtime_error("a surprise"); });
    EXPECT_NONFATAL_FAILURE(CheckLoggedErrors(), "a surprise");

    ExpectError("meant");
    EXPECT_NONFATAL_FAILURE(CheckLoggedErrors(), "not logged: meant");
}

TEST(FreshStart, ARestartResetsTheGamesStaticsAndKeepsTheBuilds) {
    static auto& numbers = Resettable(List<int>{1});
    static int& flag = BuildValue(1);
    // The second round shows that a reset works again after a reset.
    for (int restart = 0; restart < 2; restart++) {
        numbers.Add(2);
        flag = 2;
        ForgetWhatOutlivesTheWorld();
        EXPECT_EQ(numbers.Count(), 1);
        EXPECT_EQ(flag, 2);
    }
}
