#include "enemies/waves/RespawnPoint.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"

REFLECT_COMPONENT(RespawnPoint, Component, FIELDS(), METHODS())

void RespawnPoint::OnCreate() { GetObject()->SetLayer(Layers::Index(GameTag::HERO_WALL)); }

void RespawnPoint::OnTriggerEnter(Collider& other) {
    if (other.GetObject()->Tag() != GameTag::HERO || !other.m_IsTrigger) return;
    if (auto* hero = other.GetComponent<HeroController>()) hero->Legs().SetRespawnPos(Position(), /*isForced*/ true);
}
