/*
 * Keeps a list of reset functions for each kind and runs them in the order they were added.
 */
#include "engine/core/Statics.h"

namespace Statics {

static std::vector<std::function<void()>>& ResetsOf(Kind kind) {
    // Made at first use, as variables may register during static initialisation.
    static auto* resets = new std::map<Kind, std::vector<std::function<void()>>>;
    return (*resets)[kind];
}

void Reset(Kind kind) {
    for (const auto& reset : ResetsOf(kind)) reset();
}
void OnReset(Kind kind, std::function<void()> reset) { ResetsOf(kind).push_back(std::move(reset)); }

}
