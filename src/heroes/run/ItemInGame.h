#pragma once
#include <cstdint>

// What item boxes hold.
namespace ItemInGame {
enum class ItemType : std::int32_t { ItemHP, ItemSpeed };
}
