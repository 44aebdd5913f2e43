#include "heroes/body/HeroHitboxController.h"

#include "engine/physics/Collider.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(HeroHitboxController, Component, FIELDS(), METHODS())

void HeroHitboxController::OnCreate() { GetObject()->SetTag(GameTag::HERO_HITBOX); }

HeroController* HeroHitboxController::HeroOf(const Collider& touched) {
    const auto* hitBox = touched.m_IsTrigger ? touched.GetComponent<HeroHitboxController>() : nullptr;
    return hitBox ? hitBox->m_Hero.Get() : nullptr;
}
