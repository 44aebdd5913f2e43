#include "heroes/body/HeroEquipmentManager.h"

#include "engine/figures/FigureLibrary.h"
#include "engine/figures/Skeleton.h"
#include "engine/templates/Values.h"

REFLECT(EquipHook, gearType, slot)
static const TemplateValues::Named<GearType> s_Named;
REFLECT_COMPONENT(HeroEquipmentManager, Component, FIELDS(skeletonAnimation, equippables), METHODS())

void HeroEquipmentManager::SetSkin(const Text& name) {
    templateSkinName = name;
    if (skeletonAnimation) skeletonAnimation->SetSkin(name);
}

void HeroEquipmentManager::Equip(const EquipAsset& asset) {
    m_CurAsset = asset;
    if (!skeletonAnimation || !figures::FigureLibrary::Get().FindItem(asset.m_NameCode)) return;
    for (const EquipHook& hook : equippables)
        if (hook.gearType == asset.m_GearType) skeletonAnimation->SetAttachment(hook.slot, asset.m_NameCode);
}
