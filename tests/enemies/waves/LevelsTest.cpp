#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/state/GameDataManager.h"
#include "engine/resources/Resources.h"
#include "engine/values/EnumName.h"
#include "ingame/map/LevelPlan.h"

namespace {

// What makes a level fair, and is easily got wrong in its text.
class Levels : public testing::TestWithParam<int> {
protected:
    static bool IsLocked(const EnemyZoneModel& zone) { return zone.m_ZoneType == EnemyZoneModel::ZoneType::LockScene; }
    static float Entrance(const EnemyZoneModel& zone) { return zone.m_Pos.x + zone.m_TriggerPos.x - zone.m_TriggerH; }
    static float HalfView(const EnemyZoneModel& zone) { return zone.m_CamProps->m_CameraWidth / 2; }
    static bool ReachesPlatforms(const EnemyZoneModel& zone) {
        for (const auto& wave : zone.m_ListWaveData)
            for (const auto& subwave : wave->m_ListSubwaveData)
                for (const auto& group : subwave->m_ListGroupData)
                    if (group->m_EnemyClass == EnemyClass::Chaser || group->m_EnemyClass == EnemyClass::Gunner)
                        return true;
        return false;
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    LevelPlan plan = LevelPlan::Load("levels/act1/story_1_" + std::to_string(GetParam())).value();
};

TEST_P(Levels, ComeBackFromTheStoredFormAsTheyWereWritten) {
    MissionModel written, read;
    written.m_ListZoneData = plan.zones;
    written.m_ListTrapData = plan.traps;
    written.m_ListItemsData = plan.items;
    const Text stored = written.ConvertToJSON().Write();
    ASSERT_TRUE(read.ParseData(stored));
    EXPECT_EQ(read.ConvertToJSON().Write(), stored);
}

// Until the hero enters their zone they can't be hit.
TEST_P(Levels, ThoseWhoWaitDontSeeTheHeroBeforeTheirZone) {
    for (const auto& zone : plan.zones)
        for (const auto& group : zone->m_ListEnemiesAutoSpawn) {
            const float x = zone->m_Pos.x + group->m_PositionSpawn.x;
            const auto kind = GameDataManager::GetEnemyData(Text(EnumName(group->m_EnemyClass)));
            const float sees = group->m_CustomRange > 0 ? group->m_CustomRange : kind->m_RangeDetect;
            EXPECT_GE(x - sees, Entrance(*zone)) << kind->m_Name << " at " << x;
        }
}

TEST_P(Levels, ALockedViewHoldsNoOtherEntranceAndNoPlatformThatNobodyReaches) {
    for (const auto& zone : plan.zones) {
        if (!IsLocked(*zone)) continue;
        const float left = zone->m_Pos.x - HalfView(*zone), right = zone->m_Pos.x + HalfView(*zone);
        for (const auto& next : plan.zones)
            if (next->m_Pos.x > zone->m_Pos.x) EXPECT_GE(Entrance(*next), right) << "zone at " << next->m_Pos.x;
        for (const auto& [x, y, width, height] : plan.look.blocks)
            if (y > 0 && x < right && x + width > left) EXPECT_TRUE(ReachesPlatforms(*zone)) << "platform at " << x;
    }
}

INSTANTIATE_TEST_SUITE_P(Act1, Levels, testing::Range(1, 7));

}
