/*
 * Registers the wall with its collider as the one listed field; the normal is computed from the
 * rotation.
 */
#include "ingame/pieces/ReflexPlane.h"

REFLECT_COMPONENT(ReflexPlane, Component, FIELDS(m_Collider), METHODS())
