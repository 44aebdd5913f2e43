/*
 * Declares the check for whether at least one event is active.
 */
#pragma once

namespace EventUtils {
bool HasRunningEvent();
}
