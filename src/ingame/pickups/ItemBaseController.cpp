/*
 * Applies an item to the hero who touches it and takes it out of play. The kinds share this path
 * and differ only in m_ItemType.
 */
#include "ingame/pickups/ItemBaseController.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(ItemBaseController, Component, FIELDS(m_Collider), METHODS())
REFLECT_COMPONENT(ItemHPController, ItemBaseController, FIELDS(), METHODS())
REFLECT_COMPONENT(ItemSpeedController, ItemBaseController, FIELDS(), METHODS())

void ItemBaseController::OnCreate() { GetObject()->SetLayer(Layers::Index(GameTag::HERO_WALL)); }

void ItemBaseController::OnTriggerEnter(Collider& other) {
    if (other.GetObject()->Tag() == GameTag::HERO) ActiveItem(other.GetComponent<HeroController>());
}

void ItemBaseController::ActiveItem(HeroController* hero) {
    // A null hero is turned away before the flag is set, so the item stays available; after that,
    // a second contact finds it taken.
    if (!hero || std::exchange(IS_ACTIVE, true)) return;
    m_Collider->SetEnabled(false);
    m_Hero = hero;
    SetActive(false);
    hero->ApplyItem(m_ItemType);
}
