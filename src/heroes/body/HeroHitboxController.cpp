#include "heroes/body/HeroHitboxController.h"

#include "engine/physics/Collider.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(HeroHitboxController, Component, FIELDS(), METHODS())

void HeroHitboxController::OnCreate() { GetObject()->SetTag(GameTag::HERO_HITBOX); }

void HeroHitboxController::SetHero(HeroController& hero) {
    m_Hero = &hero;
    m_Place = GetObject()->LocalPosition();
}

void HeroHitboxController::Shrink(float height, bool isToGround) {
    GetObject()->SetLocalScale({1, height});
    GetObject()->SetLocalPosition({m_Place.x, isToGround ? m_Place.y * height : m_Place.y});
}

HeroController* HeroHitboxController::HeroOf(const Collider& touched) {
    const auto* hitBox = touched.m_IsTrigger ? touched.GetComponent<HeroHitboxController>() : nullptr;
    return hitBox ? hitBox->m_Hero.Get() : nullptr;
}
