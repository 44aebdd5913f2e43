#include "data/models/EnemyKinds.h"
#include "enemies/waves/LevelData.h"

#include <gtest/gtest.h>

#include "data/models/MissionModel.h"

namespace {

Text LevelOf(const char* zone) {
    json::Node level = json::Node::Object();
    level.Set("ListZoneData", json::Node::Array()).Add(Text(zone));
    return level.Write();
}

TEST(LevelData, ComesBackAsItWasWritten) {
    const json::Node group = EnemyGroupModel{.m_EnemyClass = EnemyClass::Gunner,
                                             .m_Direct = MoveDirect::Right,
                                             .m_DelayTime = 1.5f,
                                             .m_NumberEnemy = 3,
                                             .m_PositionSpawn = {-4, 2},
                                             .AUTO_SPAWN = true,
                                             .NEED_WARNING = false}
                                 .ConvertToJSON();
    MissionModel first;
    auto zone = std::make_shared<EnemyZoneModel>();
    zone->Normalize();
    zone->m_Pos = {50, 1.25f};
    zone->m_CamProps->m_CameraWidth = 18.5f;
    zone->IS_LAST_ZONE = true;
    auto subwave = std::make_shared<EnemySubwaveModel>();
    subwave->m_DelayTime = 2;
    subwave->m_ListGroupData.push_back(std::make_shared<EnemyGroupModel>());
    subwave->m_ListGroupData.back()->ParseData(group.Write());
    auto wave = std::make_shared<EnemyWaveModel>();
    wave->m_ListSubwaveData.push_back(subwave);
    zone->m_ListWaveData.push_back(wave);
    zone->m_ListEnemiesAutoSpawn.push_back(subwave->m_ListGroupData.back());
    first.m_ListZoneData.push_back(zone);
    auto trap = std::make_shared<TrapModel>();
    trap->ParseData(R"({"x":3,"type":6,"secret":"kept"})");
    first.m_ListTrapData.push_back(trap);

    const Text written = first.ConvertToJSON().Write();
    MissionModel second;
    ASSERT_TRUE(second.ParseData(written));
    EXPECT_EQ(second.ConvertToJSON().Write(), written);
    EXPECT_EQ(second.m_ListZoneData[0]->m_TotalEnemies, 6);
    const EnemyGroupModel& read =
        *second.m_ListZoneData[0]->m_ListWaveData[0]->m_ListSubwaveData[0]->m_ListGroupData[0];
    EXPECT_EQ(read.ConvertToJSON().Write(), group.Write());
    EXPECT_EQ(second.m_ListTrapData[0]->m_RangeDected, 20);
    EXPECT_EQ(second.m_ListTrapData[0]->m_Scale, Vec2());
}

TEST(LevelData, WhatAZoneLeavesOut) {
    const struct {
        const char* zone;
        float width, damping, triggerH, triggerV;
    } cases[] = {
        {R"({})", 20, 0.1f, 10, 5.625f},
        {R"({"CamProps":"{\"CameraWidth\":16}"})", 16, 0, 8, 4.5f}, // within a camera nothing has a default
        {R"({"TriggerH":0,"TriggerV":3})", 20, 0.1f, 0.1f, 3},
        {"no JSON", 20, 0.1f, 10, 6},
    };
    for (const auto& c : cases) {
        MissionModel mission;
        ASSERT_TRUE(mission.ParseData(LevelOf(c.zone))) << c.zone;
        const auto zone = mission.m_ListZoneData[0]->Clone();
        EXPECT_FLOAT_EQ(zone->m_CamProps->m_CameraWidth, c.width) << c.zone;
        EXPECT_FLOAT_EQ(zone->m_CamProps->m_Damping, c.damping) << c.zone;
        EXPECT_FLOAT_EQ(zone->m_TriggerH, c.triggerH) << c.zone;
        EXPECT_FLOAT_EQ(zone->m_TriggerV, c.triggerV) << c.zone;
        EXPECT_EQ(zone->m_NextMoveDirect, EnemyZoneModel::MoveDirect::Right) << c.zone;
    }
}

TEST(LevelData, GroupsAreRepairedBeforeTheyPlay) {
    EnemyGroupModel group;
    group.ParseData(R"({"EnemyClass":10000})");
    EXPECT_EQ(group.m_NumberEnemy, 0);
    EXPECT_EQ(group.m_DeltaTime, 0);
    const auto played = group.Clone();
    EXPECT_EQ(played->m_NumberEnemy, 1);
    EXPECT_EQ(played->m_Direct, MoveDirect::Left);
    EXPECT_EQ(played->m_EnemyClass, EnemyClass::Runner);
}

TEST(LevelData, AbsurdNumbersAreBounded) {
    EnemyGroupModel group;
    group.ParseData(R"({"x":1e300,"y":"-inf","ScaleHP":"nan","NumberEnemy":2147483647})");
    EXPECT_EQ(group.m_PositionSpawn, Vec2(10'000, -10'000));
    EXPECT_EQ(group.m_ScaleHP, 1);
    EXPECT_EQ(group.m_NumberEnemy, 10'000);
}

TEST(LevelData, CopiesShareALevelThatEitherOfThemReads) {
    MissionModel mission;
    const auto copy = mission.Clone();
    ASSERT_TRUE(copy->ParseData(LevelOf(R"({"x":7})")));
    EXPECT_EQ(mission.m_ListZoneData.Count(), 1);
    for (const char* bad : {"", "no JSON", "{}", R"({"ListZoneData":[]})", R"({"ListZoneData":{"x":1}})"})
        EXPECT_FALSE(copy->ParseData(bad)) << bad;
    EXPECT_EQ(mission.m_ListZoneData.Count(), 1) << "what can't be read changes nothing";
}

}
