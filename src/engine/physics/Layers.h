#pragma once
#include <cstdint>
#include <initializer_list>
#include <string_view>

// Layers by name, and which of them are solid for each other: read from assets/layers.txt.
namespace Layers {
constexpr int kMost = 32;
constexpr std::uint32_t kAll = ~0u;
int Index(std::string_view name); // throws for an unknown one
std::string_view Name(int index);
std::uint32_t Mask(std::initializer_list<std::string_view> names);
bool AreSolid(int a, int b);            // else colliders of the two only trigger
std::uint32_t MaskOfMeeting(int layer); // the others of which it takes notice
}
