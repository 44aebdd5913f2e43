/*
 * Registers a trap component that adds no reflected fields or methods.
 */
#include "ingame/MovablePlatform.h"

REFLECT_COMPONENT(MovablePlatform, TrapController, FIELDS(), METHODS())
