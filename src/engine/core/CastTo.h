#pragma once
#include <array>
#include <cstdint>
#include <limits>
#include <typeinfo>
#include <utility>

#include "engine/core/Component.h"

// What dynamic_cast answers, but it is asked only once for each class: searches for components need thousands of
// answers a frame.
template <class T>
T* CastTo(Component& component) {
    constexpr std::ptrdiff_t kIsNone = std::numeric_limits<std::ptrdiff_t>::max();
    struct Answer {
        const std::type_info* type = nullptr;
        std::ptrdiff_t offset = kIsNone; // of the T within the component
    };
    static constinit std::array<std::pair<Answer, Answer>, 64> s_Answers{}; // each place has room for two classes

    const std::type_info* type = &typeid(component);
    const auto address = reinterpret_cast<std::uintptr_t>(type);
    auto& [latest, older] = s_Answers[(address >> 4 ^ address >> 10) % s_Answers.size()];
    if (latest.type != type) std::swap(latest, older);
    char* const start = reinterpret_cast<char*>(&component);
    if (latest.type != type) [[unlikely]] {
        T* const found = dynamic_cast<T*>(&component);
        latest = {type, found ? reinterpret_cast<const char*>(found) - start : kIsNone};
    }
    return latest.offset == kIsNone ? nullptr : reinterpret_cast<T*>(start + latest.offset);
}
