/*
 * Adds opaque and other patches to DrawCalls and compares which of them end up in the same call,
 * each named by its place in the list.
 */
#include "engine/draw/DrawCalls.h"

#include <gmock/gmock.h>

namespace {

using Patches = std::vector<std::size_t>;

std::vector<Patches> Sorted(const std::vector<std::pair<bool, Rect>>& patches) {
    DrawCalls calls;
    for (std::size_t i = 0; i < patches.size(); i++) calls.Add({.isOpaque = patches[i].first}, patches[i].second, i);
    std::vector<Patches> sorted;
    for (const DrawCalls::Call& call : calls) sorted.push_back(call.patches);
    return sorted;
}

// Two kinds, as boxes and the texts on them.
TEST(DrawCalls, JoinWhatIsAlikeUnlessSomethingBetweenLiesBelowIt) {
    const Rect left{0, 0, 10, 10}, right{10, 0, 10, 10}, both{5, 5, 10, 2};
    // Left and right only touch at x = 10, so patch 2 may go below patch 1 and join patch 0.
    EXPECT_EQ(Sorted({{true, left}, {false, left}, {true, right}, {false, right}}),
              (std::vector<Patches>{{0, 2}, {1, 3}}));
    EXPECT_EQ(Sorted({{true, left}, {false, left}, {true, both}, {false, right}}),
              (std::vector<Patches>{{0}, {1}, {2}, {3}}))
        << "the third covers the second, and the fourth the third";
}

}
