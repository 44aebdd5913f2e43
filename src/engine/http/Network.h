#pragma once
#include <optional>

namespace Network {
bool IsReachable();                            // has this machine a way out at all? Says nothing of any server.
void Pretend(std::optional<bool> isReachable); // for tests; none: as it is
}
