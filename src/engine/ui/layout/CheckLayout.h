#pragma once
#include <string>
#include <vector>

#include "engine/core/Object.h"

// What a player would complain about on a screen: a button that nothing can reach, cut text, elements over each other
// or outside of their parent. Hidden parts aren't looked at.
std::vector<std::string> CheckLayout(Object& root);

// Copies of templates with their look but without the game's components, so that none of the game runs.
Object* InstantiateWithoutGame(const Object& original, Object* parent);
Object* ShowWithoutGame(const Object& original); // in the scene; cells on a canvas
