#pragma once
#include "hero_screens/craft/CraftIcons.h"
#include "shell/cards/ItemHero.h"
#include "shell/cards/ItemMaterial.h"

// What is about to be crafted: the hero, the slot and the recipe. Each choice opens the next, and the last one the
// confirmation, which shows a copy of this panel.
class PanelCraftSelect : public Component {
    COMPONENT(PanelCraftSelect)
public:
    using Recipe = Row<DBComposeGearConfig>;

    std::function<bool()> RequireSlot; // asked first, since a choice may buy material
    std::function<void(CraftItemType, const HeroModel&, const DBComposeGearConfig&)> StartCraftAction;

    void UpdateData(CraftItemType type, const Recipe& recipe, const Shared<HeroModel>& hero);
    void ClearData() { UpdateData(CraftItemType::Weapon, nullptr, nullptr); }
    void ClickSelectHero();
    void ButtonClickStart() { ClickStartConvert(true); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void UpdateSelectedHero();
    void UpdateTimePrice();
    bool RequireHero() const;
    void ClickSelectItemType();
    void ClickSelectMaterial();
    void OnSelectGearConfig(const Recipe& recipe);
    void ClickStartConvert(bool isOk);
    void OnCraftCancel() { ClearData(); }

    Ref<ItemHero> itemHero;
    Ref<ItemCraftGear> itemCraftGear;
    Ref<ItemCraft> m_ItemCraftMaterial;
    Ref<Object> noHeroSelect, infoHolder, m_Hint;
    Ref<Label> txtTime, txtGold, txtCraftLevel;
    Ref<ItemMaterial> m_MaterialPrice;
    Shared<HeroModel> selectedHero;
    CraftItemType selectedItemType = CraftItemType::Weapon;
    Recipe selectedGearConfig;
};
