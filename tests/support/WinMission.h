#pragma once
#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"

// A mission of act 1 is won on this device; the backend hears of it only if the test tells it.
inline auto WinMission(int number) {
    const int mission = DBHelper::GetMissionModelByActAndNum(1, number)->m_MissionId;
    const auto played = DBHelper::GetDBPlayerMission(mission, "normal");
    played->mission_ref_id = mission;
    played->playerId = DBHelper::GetPlayerId();
    played->difficulty = "normal";
    played->is_complete = true;
    DBHelper::AddNewItem(played);
    return played;
}
