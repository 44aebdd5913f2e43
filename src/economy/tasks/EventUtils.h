#pragma once

namespace EventUtils {
bool HasRunningEvent();
bool CanShowEvent(); // one is running, and this player may see it
}
