#pragma once
#include <optional>
#include <span>

// How often one clip is heard at once: ten enemies that die together sound like three.
namespace Voices {
struct Voice {
    int channel;
    double startedAt; // in seconds
};
struct Choice {
    bool isHeard = true;     // not when it would only double one that has just begun
    std::optional<int> ends; // the channel of the oldest, when there are too many
};

// For one more of a clip that these play already.
Choice Choose(std::span<const Voice> playing, double now, double shortestGap);
}
