/*
 * Registers the item box as a component, with no reflected fields or methods of its own.
 */
#include "ingame/ItemBoxController.h"

REFLECT_COMPONENT(ItemBoxController, ShootableObjectController, FIELDS(), METHODS())
