#include "economy/tasks/EventUtils.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/DailyFeatures.h"
#include "framework/settings/Constants.h"
#include "services/remote/MyFirebase.h"

bool EventUtils::HasRunningEvent() { return !DBHelper::GetListActiveEvent().empty(); }

bool EventUtils::CanShowEvent() {
    if (MyFirebase::GetRemoteConfigInt("show_button_event", 0) <= 0 || !Constants::ENABLE_EVENT) return false;
    const auto save = DBHelper::GetGameData();
    return save && save->level > DBHelper::GetConfigInt("event_hide_level", 5) && HasRunningEvent();
}
