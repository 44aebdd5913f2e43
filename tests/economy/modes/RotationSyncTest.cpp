/*
 * Plays one strike and one survival mission in the whole program, waits until the backend has
 * received the changes, and then starts again with the backend down. The open missions and the
 * completed count after the second start must therefore come from what the device kept.
 */
#include <gmock/gmock.h>

#include "backend/operations/ModeOperations.h"
#include "data/facade/Missions.h"
#include "economy/modes/Rotation.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/Program.h"

namespace {

using RotationRestart = Program;

TEST_F(RotationRestart, KeepsListsAndTrackAndTheBackendHearsOfThem) {
    Backend backend;
    m_StartsAt = DateTime::FromUnixSeconds(1.8e9);
    Start();
    Reach();
    APIHelper::GetStrikeData({});
    APIHelper::FinishStrikeMission(13, /*classSlot*/ 0, /*next*/ 33, nullptr);
    APIHelper::GetSurvivalData({10, 11, 12});
    APIHelper::FinishSurvivalMission(10, /*classSlot*/ 0, /*waves*/ 7, /*next*/ 13, nullptr);
    // Gives the newest body sent to a path, since one path can be told several times, or an empty
    // text if nothing has arrived.
    const auto told = [&](std::string_view path) {
        std::string last;
        for (const auto& change : backend.Changes())
            if (change.path == path) last = change.body;
        return last;
    };
    // The survival mission is finished last, so its arrival is the sign to look at the others.
    ASSERT_TRUE(Await(*m_World, [&] {
        m_World->Run(0.2); // the queue is sent only now and then
        return !told("/v2/survival/update_survival_mission").empty();
    }));
    using testing::HasSubstr;
    EXPECT_THAT(told("/v2/strike/update_strike_data"), HasSubstr(R"("level":[2,1,)"));
    EXPECT_THAT(told("/v2/strike/update_strike_mission"), HasSubstr(R"("status":1)"));
    EXPECT_THAT(told("/v2/survival/update_survival_data"), HasSubstr(R"("completed_mission":1)"));
    EXPECT_THAT(told("/v2/survival/update_survival_mission"), HasSubstr(R"("complete_waves":7)"));

    backend.GoDown();
    Start();
    Reach();
    // Missions 13 and 10 were finished before the restart, so each list now opens with the one
    // after them.
    EXPECT_EQ(StrikeUtils::kRotation.GetOpenMissions().at(0).id, 26);
    EXPECT_EQ(SurvivalUtils::kRotation.GetOpenMissions().at(0).id, 11);
    EXPECT_EQ(DBHelper::GetPlayerSurvival().row->completed_mission, 1);
}

}
