/*
 * Refuses one more voice that comes too soon after the newest, and otherwise names the oldest to
 * end once three are playing.
 */
#include "engine/sound/Voices.h"

static constexpr std::size_t kMostAtOnce = 3;

Voices::Choice Voices::Choose(std::span<const Voice> playing, double now, double shortestGap) {
    if (playing.empty()) return {};
    const auto [oldest, newest] = std::ranges::minmax(playing, {}, &Voice::startedAt);
    if (now - newest.startedAt < shortestGap) return {.isHeard = false};
    if (playing.size() < kMostAtOnce) return {};
    return {.ends = oldest.channel};
}
