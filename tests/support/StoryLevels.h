/*
 * Lists the levels found among the resources and runs a test suite once for each. All reads act
 * and number out of a path, Name turns them into a test name that a filter can pick, and Map
 * builds the path of the matching level design.
 */
#pragma once
#include <gtest/gtest.h>

#include <regex>

#include "engine/resources/Resources.h"

// A level of the campaign, or a challenge with its pack for an act, as a test's parameter.
struct StoryLevel {
    int act, number;
    std::string plan; // below assets/

    bool IsChallenge() const { return plan.starts_with("levels/challenge/"); }
    std::string Name() const {
        // GoogleTest takes only letters, digits and underscores here, and no name twice in a
        // suite.
        return (IsChallenge() ? "pack" : "act") + std::to_string(act) + "_" + std::to_string(number);
    }
    std::string Map() const {
        // Story level 3 of act 2 gives LevelDesign/Level/StoryMode/Act_2/Story_2_3.
        const std::string a = std::to_string(act);
        const std::string mode = IsChallenge() ? "Challenge" : "Story";
        return "LevelDesign/Level/" + mode + "Mode/Act_" + a + "/" + mode + "_" + a + "_" + std::to_string(number);
    }
    friend void PrintTo(const StoryLevel& level, std::ostream* out) { *out << level.plan; }

    static std::vector<StoryLevel> All(const std::string& mode = "story") {
        // regex_match needs the whole path to fit, so nothing may follow the second number. A path
        // ending in /story_2_13 is act 2, number 13.
        const std::regex pattern(".*/" + mode + R"(_(\d+)_(\d+))");
        std::vector<StoryLevel> levels;
        for (const std::string& path : Resources::List("levels"))
            if (std::smatch found; std::regex_match(path, found, pattern))
                levels.push_back({std::stoi(found[1]), std::stoi(found[2]), path});
        return levels;
    }
};

// Runs a suite for each level that there is. One act: --gtest_filter='*/act2_*'.
#define FOR_EVERY_STORY_LEVEL(Suite)                                        \
    INSTANTIATE_TEST_SUITE_P(, Suite, testing::ValuesIn(StoryLevel::All()), \
                             [](const auto& level) { return level.param.Name(); })
// The prefix keeps these tests apart from the story's, which have none, so one suite can use both
// macros.
#define FOR_EVERY_CHALLENGE(Suite)                                                              \
    INSTANTIATE_TEST_SUITE_P(Challenge, Suite, testing::ValuesIn(StoryLevel::All("challenge")), \
                             [](const auto& level) { return level.param.Name(); })
