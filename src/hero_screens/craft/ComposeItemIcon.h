/*
 * Declares the recipe card; a setter for gear or material comes first, while lock and price are
 * added separately where wanted.
 */
#pragma once
#include "economy/craft/CraftUtils.h"
#include "shell/cards/ItemMaterial.h"

// The card of a recipe: to choose it, or on a running job.
class ComposeItemIcon : public Component {
    COMPONENT(ComposeItemIcon)
public:
    Ref<Button> button;
    // May stay empty, in which case a click does nothing.
    std::function<void()> OnClickRecipe;

    void SetGearConfig(const DBComposeGearConfig& recipe, HeroClass heroClass, CraftItemType type);
    void SetMaterialConfig(const DBComposeMaterialConfig& recipe);
    void ShowLock(bool isLocked) { imgLock->SetActive(isLocked); }
    void ShowPrice(int material);

private:
    // Hides the class picture and the level for material, which has neither.
    void ShowKind(const std::string& buttonName, ItemRarity rarity, bool isGear);
    void OnClick();

    Ref<Image> bg, m_ImgItem, imgClass;
    Ref<Object> imgLock, levelHolder;
    Ref<Label> txtLevel, txtRarity;
    Ref<ItemMaterial> m_ItemMaterial;
};
