#pragma once

namespace HeroUtils {
// Once for each player: who played before raising a tier took shards gets those that the campaign pays for it by now.
void GiveTierShards();
}
