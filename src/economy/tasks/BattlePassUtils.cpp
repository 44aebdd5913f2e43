#include "economy/tasks/BattlePassUtils.h"

#include "data/facade/Config.h"
#include "data/tuning/TaskTuning.h"
#include "framework/rules/TimeFrames.h"

Text BattlePassUtils::GetCurrentBPTaskFrame(const Text& type) {
    const int hours = DBHelper::GetConfigInt(Tuning::BP_TIME_FRAME.Of(type));
    return MyUtils::GetTimeFrameHoursSince2000(hours, Time::UtcNow()).key;
}
