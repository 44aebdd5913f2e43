#pragma once
#include <optional>
#include <span>

// How often one clip is heard at once: ten enemies that die together sound like three.
namespace Voices {
struct Voice {
    int channel;
    double startedAt; // in seconds
};
constexpr int kFreeChannel = -1;

// The channel for one more of a clip that these play already: a free one, or that of the oldest. None when it would
// only double one that has just begun.
std::optional<int> ChannelFor(std::span<const Voice> playing, double now);
}
