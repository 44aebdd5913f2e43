#include "economy/tasks/BattlePassUtils.h"

#include "data/facade/Config.h"
#include "framework/rules/TimeFrames.h"

Text BattlePassUtils::GetCurrentBPTaskFrame(const Text& type) {
    const int hours = DBHelper::GetConfigInt("bp_" + type + "_time_frame", 6);
    return MyUtils::GetTimeFrameHoursSince2000(hours, Time::UtcNow()).key;
}
