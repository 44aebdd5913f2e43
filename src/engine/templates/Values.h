#pragma once
#include <string_view>

#include "engine/reflect/Reflect.h"

// Field values as template files write them: 2.5, true, "some text", 2x1 or 0,-1 for two numbers, a colour's name or
// #ffcf4a, items of a list with "|" between them.
namespace TemplateValues {
bool Set(const reflect::Type& type, void* value, std::string_view text); // false when it can't be read
std::string_view Describe(const reflect::Type& type);                    // "two numbers"
}
