#include "economy/tasks/EventUtils.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/DailyFeatures.h"
#include "data/tuning/TaskTuning.h"
#include "framework/settings/Constants.h"
#include "services/remote/HomeKeys.h"

bool EventUtils::HasRunningEvent() { return !DBHelper::GetListActiveEvent().empty(); }

bool EventUtils::CanShowEvent() {
    if (GetRemoteConfigInt(MyFirebase::SHOW_BUTTON_EVENT) <= 0 || !Constants::ENABLE_EVENT) return false;
    const auto save = DBHelper::GetGameData();
    return save && save->level > DBHelper::GetConfigInt(Tuning::EVENT_HIDE_LEVEL) && HasRunningEvent();
}
