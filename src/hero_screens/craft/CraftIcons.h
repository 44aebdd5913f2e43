#pragma once
#include "economy/craft/CraftUtils.h"
#include "engine/ui/UI.h"

// An icon above its name.
class ItemCraft : public Component {
    COMPONENT(ItemCraft)
public:
    void SetMaterial(std::optional<ItemRarity> rarity); // none: it is still to be chosen
    void SetHeroClass(HeroClass heroClass);
    void SetGearType(GearType slot); // a weapon, or any gear
    void SetCraftItemType(CraftItemType type);

private:
    void Show(const PictureRef& icon, const Text& name);

    Ref<Image> imgIcon;
    Ref<Label> txtName;
};

// The badge of the chosen slot, on the colour of the chosen rarity.
class ItemCraftGear : public Component {
    COMPONENT(ItemCraftGear)
public:
    void SetCraftItemType(CraftItemType type);
    void ShowRarity(std::optional<ItemRarity> rarity);
    void Clear();

private:
    Ref<Image> imgIcon, m_BgRarity;
    Ref<Label> txtName;
};

// A slot to choose.
class ItemCraftItemType : public Component {
    COMPONENT(ItemCraftItemType)
public:
    std::function<void(CraftItemType)> OnClickItemType;

    void SetType(CraftItemType type);

private:
    void OnClick();

    Ref<ItemCraft> m_ItemCraft;
    CraftItemType m_Type = CraftItemType::Weapon;
};

// A rarity to choose for a recipe.
// Nothing uses it yet.
class ItemSelectMaterial : public Component {
    COMPONENT(ItemSelectMaterial)
public:
    Ref<Button> button;
    std::function<void(ItemRarity, const Row<DBComposeGearConfig>&)> onItemClick;

    void SetRarity(ItemRarity rarity, const Row<DBComposeGearConfig>& recipe);
    void ShowLock(bool isLocked) { imgLock->SetActive(isLocked); }
    void setDisable(bool isDisabled) { button->SetInteractable(!isDisabled); }

private:
    void OnClick();

    Ref<ItemCraft> m_ItemCraft;
    Ref<Object> imgLock;
    ItemRarity m_Rarity = ItemRarity::Common;
    Row<DBComposeGearConfig> m_Recipe;
};
