#include "engine/sound/Voices.h"

namespace {
constexpr std::size_t kMostAtOnce = 3;
constexpr double kShortestGap = 0.03;
}

std::optional<int> Voices::ChannelFor(std::span<const Voice> playing, double now) {
    if (playing.empty()) return kFreeChannel;
    const auto [oldest, newest] = std::ranges::minmax(playing, {}, &Voice::startedAt);
    if (now - newest.startedAt < kShortestGap) return std::nullopt;
    return playing.size() < kMostAtOnce ? kFreeChannel : oldest.channel;
}
