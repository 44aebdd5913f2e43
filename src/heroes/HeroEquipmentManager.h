#pragma once
#include "data/records/Kinds.h"
#include "engine/core/Object.h"
#include "engine/draw/Picture.h"

class Skeleton;

// A piece of equipment as the hero's figure shows it.
struct EquipAsset {
    GearType m_GearType = GearType::Weapon;
    Text m_NameCode;
    PictureRef m_Sprite;
};

class HeroEquipmentManager : public Component {
    COMPONENT(HeroEquipmentManager)
public:
    Ref<Skeleton> skeletonAnimation;
    EquipAsset m_CurAsset;

    void SetSkin(const Text& name);
    void Equip(const EquipAsset& asset);
};
