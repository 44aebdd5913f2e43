/*
 * Asks the data facade for the active events on each call.
 */
#include "economy/EventUtils.h"

#include "data/facade/DailyFeatures.h"

bool EventUtils::HasRunningEvent() { return !DBHelper::GetListActiveEvent().empty(); }
