#pragma once
#include "data/records/Kinds.h"
#include "engine/core/Object.h"
#include "engine/draw/Picture.h"

class Skeleton;

// A piece of equipment to show.
struct EquipAsset {
    GearType m_GearType = GearType::Weapon;
    Text m_NameCode;
    PictureRef m_Sprite;
};

// Where the figure wears a kind of equipment.
struct EquipHook {
    GearType gearType = GearType::Weapon;
    Text slot;
};

// Shows on the hero's figure what the hero has: the item of its name in assets/figures. Without one the figure keeps
// its own.
class HeroEquipmentManager : public Component {
    COMPONENT(HeroEquipmentManager)
public:
    Ref<Skeleton> skeletonAnimation;
    List<EquipHook> equippables;

    void SetSkin(const Text& name);
    void Equip(const EquipAsset& asset);

private:
    EquipAsset m_CurAsset;
    Text templateSkinName;
};
