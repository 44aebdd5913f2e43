#pragma once
#include <string>
#include <string_view>
#include <unordered_map>

struct NameHash : std::hash<std::string_view> {
    using is_transparent = void;
};

// By name, for what is looked up many times a frame. It takes a string_view, too.
template <class T>
using NameMap = std::unordered_map<std::string, T, NameHash, std::equal_to<>>;
