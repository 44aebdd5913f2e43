#pragma once
#include "engine/core/Component.h"

// A method of a component that a template names for a button or a switch.
namespace Handler {
reflect::Argument Parse(const Text& argument); // as text and, where it is one, as a number
void Call(const Ref<Component>& target, const Text& method, const reflect::Argument& argument);
}
