/*
 * Lets the automatic player take a slow hero through short courses and demands that he finishes
 * each one without losing health. A course is one row of a table, a name and the text of a level,
 * and gtest makes a test of each row, so a further obstacle needs only a further row. The test
 * builds the level, sets the hero's speed and then hands the scene to MissionPlayer, which has 60
 * seconds.
 */
#include "support/MissionPlayer.h"

#include "ingame/SmallMap.h"

namespace {

struct Course {
    const char* name;
    const char* level;
    // gtest finds this friend by its argument type and prints the name in a failure, where it
    // would otherwise dump the bytes of the two pointers.
    friend void PrintTo(const Course& course, std::ostream* out) { *out << course.name; }
};

class PlayersCourse : public SmallMap, public testing::WithParamInterface<Course> {};

// A ground entry gives its left end, its height and its right end. Grounds and chasms follow each
// other from left to right without a hole: in DroppedStep the floor ends at 10, a chasm runs to
// 13.2, a ledge at height -2 to 13.8 and a second chasm to 17, where the floor goes on. The names
// become parts of test names, so they have to be unique and free of spaces.
const Course kCourses[] = {
    {"Walls", R"(ground -24 0 60
        block 12 9 12 6.4
        trap BreakableWall 14 0
        trap BreakableWall 22 0
        zone TriggerFinish 35 0 last)"},
    {"Ferry", R"(ground -24 0 10
        chasm 10 0 26
        trap MovablePlatform 12.5 0 to 23.5 0
        ground 26 0 60
        zone TriggerFinish 35 0 last)"},
    {"TwoFerries", R"(ground -24 0 10
        chasm 10 0 33
        trap MovablePlatform 12.5 0 to 20.5 0
        trap MovablePlatform 30.5 1 to 25 1
        ground 33 0 70
        zone TriggerFinish 45 0 last)"},
    {"Lift", R"(ground -24 0 14
        trap MovablePlatform 12 0.8 to 12 9
        ground 14 9 50
        zone TriggerFinish 25 9 last)"},
    {"DroppedBridge", R"(ground -24 0 10
        chasm 10 0 17
        piece drop 13.5 6.8 wide 8.5
        ground 17 0 50
        zone TriggerFinish 28 0 last)"},
    {"DroppedStep", R"(ground -24 0 10
        chasm 10 0 13.2
        ground 13.2 -2 13.8
        chasm 13.8 0 17
        piece drop 13.5 6.5 wide 3
        ground 17 0 50
        zone TriggerFinish 28 0 last)"},
    {"Climb", R"(ground -24 0 24
        ground 24 15 60
        platform 18 2.5 4
        platform 12 5 4
        platform 6 7.5 4
        platform 12 10 4
        platform 18 12.5 4
        zone MoveUp 15 5
          entrance 6 24 2 6
        zone TriggerFinish 34 15 last
          entrance 32 36 14 20)"},
    {"Beams", R"(ground -24 0 90
        trap Laser 12 0 on 3 off 1
        trap FireThrower 18 0 delay 1 on 3 off 1
        trap Spike 25 0 delay 2 on 3 off 1.5
        trap Electric 32 0 on 4 off 1
        zone TriggerFinish 45 0 last)"},
    {"Magma", R"(ground -24 0 90
        piece magma 12 0 wide 3
        piece magma 24 0 wide 9
        platform 22.5 2 3
        zone TriggerFinish 45 0 last)"},
    {"SpikeBalls", R"(ground -24 0 22
        ground 22 1.2 70
        trap Ball 12 3 range 8
        trap Ball 21.4 3 range 8
        zone TriggerFinish 35 1.2 last)"},
    {"SnowBall", R"(ground -24 0 30
        ground 30 -1.3 55
        ground 55 -2.6 150
        piece snowball -12 0
        trap BreakableWall 42 -1.3
        zone MoveRight 20 0
        zone TriggerFinish 120 -2.6 last)"},
    {"FireWall", R"(ground -24 0 20
        chasm 20 0 23
        ground 23 0 35
        ground 35 2.4 48
        chasm 48 2.4 57
        platform 51 3 3
        ground 57 2.4 75
        ground 75 0 150
        piece magma 85 0 wide 3
        piece firewall -9 0 to 112 0
        zone MoveRight 20 0
        zone TriggerFinish 120 0 last)"},
    {"FireWallAndFerry", R"(ground -24 0 30
        chasm 30 0 44
        trap MovablePlatform 32.5 0 to 41.5 0
        ground 44 0 99
        piece firewall -9 0 to 62 0 speed 2.2
        zone MoveRight 10 0
        zone TriggerFinish 70 0 last)"},
    {"RisingFire", R"(ground -24 0 16
        ground 16 15 60
        platform 10 2.5 4
        platform 4 5 4
        platform 10 7.5 4
        platform 4 10 4
        platform 10 12.5 4
        piece firewall 8 -4 to 8 13 turn 90 speed 1
        zone MoveUp 8 0
        zone TriggerFinish 26 15 last)"},
};

TEST_P(PlayersCourse, IsPassedUnhurtAtTheSlowestHerosPace) {
    Play(GetParam().level);
    // Comes after Play, which builds the level this hero belongs to.
    hero->m_HeroDataCurrent->m_MoveSpeed = 5;
    MissionPlayer(*scene).Play(60);
    // If the time runs out first, the position in the message tells at which obstacle he got
    // stuck. As this is an EXPECT, lost health is reported as well.
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete)
        << "the hero is at " << hero->Position().x << " " << hero->Position().y;
    EXPECT_EQ(Lost(), 0);
}
INSTANTIATE_TEST_SUITE_P(, PlayersCourse, testing::ValuesIn(kCourses),
                         [](const auto& course) { return course.param.name; });

}
