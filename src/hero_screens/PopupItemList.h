#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"
#include "framework/SingletonPopup.h"

class BasicSlotItem;

// A slot of a hero: the worn item with its next level, and what else would fit. A tap on one puts it on.
class PopupItemList : public SingletonPopup<PopupItemList> {
    COMPONENT(PopupItemList)
public:
    using PopupBase::Show;
    Ref<Object> currentRow, listItems, txtNoItems;
    Ref<BasicSlotItem> currentItem;
    Ref<Label> txtName, txtPower, txtGold, txtMaterial, txtRuby;
    Ref<Object> rubyPrice;
    std::function<void()> onChange;

    void Show(const Text& heroUid, GearType slot);
    void ClickUpgrade();
    void ClickClose() { Hide(); }

private:
    struct Item {
        Text uid, name;
        ItemRarity rarity = ItemRarity::Common;
        int level = 0;
        float power = 0;
    };
    std::vector<Item> FindItems() const;
    void UpdateUI();
    void ShowCurrent(const Item& item);
    void AddCell(const Item& item);
    void Equip(const Text& uid);
    void Changed();

    Text m_HeroUid, m_WornUid;
    GearType m_GearType = GearType::Weapon;
    Item m_Worn;
};
