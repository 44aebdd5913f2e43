#pragma once

namespace DiskTrouble {
bool IsExplainedSoon(); // by a dialog in the next frame
}
