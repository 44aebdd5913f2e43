/*
 * Hands out slots, first from a chain of returned ones linked by nextFree, else by growing the
 * table; index 0 ends the chain, as that slot is never given.
 */
#include "engine/core/Ref.h"

#include <cxxabi.h>

#include <cstdlib>

constinit std::uint32_t Slots::s_FirstFree = 0;
std::vector<Slots::Slot> Slots::s_All(1);

std::uint32_t Slots::Take(Tracked* object) {
    std::uint32_t slot = s_FirstFree;
    if (slot) {
        s_FirstFree = s_All[slot].nextFree;
    } else {
        slot = static_cast<std::uint32_t>(s_All.size());
        s_All.push_back({nullptr, 1, 0});
    }
    s_All[slot].object = object;
    return slot;
}
// The generation survives reuse: a reference taken at generation 1 no longer matches when the next
// object gets the slot at 2.
void Slots::Age(std::uint32_t slot) {
    s_All[slot].object = nullptr;
    ++s_All[slot].generation;
}
void Slots::Give(std::uint32_t slot) {
    s_All[slot].nextFree = s_FirstFree;
    s_FirstFree = slot;
}

void ThrowEmptyRef(const std::type_info& type) {
    char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    const std::string message = std::string("empty reference to ") + (name ? name : type.name());
    // The demangled name is allocated with malloc; free accepts the null of a failure.
    std::free(name);
    throw EmptyRef(message);
}
