/*
 * Tags its object as a hero's hitbox on creation, before anything looks for that tag.
 */
#include "heroes/HeroHitboxController.h"

#include "framework/GameTag.h"
#include "heroes/HeroController.h"

REFLECT_COMPONENT(HeroHitboxController, Component, FIELDS(), METHODS())

void HeroHitboxController::OnCreate() { GetObject()->SetTag(GameTag::HERO_HITBOX); }
