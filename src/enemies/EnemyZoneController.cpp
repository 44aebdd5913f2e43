/*
 * Registers the zone component, with no fields or methods to reflect.
 */
#include "enemies/EnemyZoneController.h"

REFLECT_COMPONENT(EnemyZoneController, Component, FIELDS(), METHODS())
