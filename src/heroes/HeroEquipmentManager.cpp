/*
 * Sets the skin on the hero's skeleton, if it has one, and remembers the asset last equipped.
 */
#include "heroes/HeroEquipmentManager.h"

#include "engine/figures/Skeleton.h"

REFLECT_COMPONENT(HeroEquipmentManager, Component, FIELDS(skeletonAnimation), METHODS())

void HeroEquipmentManager::SetSkin(const Text& name) {
    if (skeletonAnimation) skeletonAnimation->SetSkin(name);
}
void HeroEquipmentManager::Equip(const EquipAsset& asset) { m_CurAsset = asset; }
