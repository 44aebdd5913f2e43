#include "ingame/map/MovablePlatform.h"

REFLECT_COMPONENT(MovablePlatform, TrapController, FIELDS(), METHODS())
