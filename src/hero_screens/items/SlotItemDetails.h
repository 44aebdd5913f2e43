#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"
#include "shell/cards/BasicSlotItem.h"
#include "shell/cards/ItemHero.h"
#include "shell/widgets/CountingLabel.h"
#include "shell/widgets/FillBar.h"
#include "shell/widgets/TxtDmgIncrease.h"

struct ItemUpgradeConfig;

// A line of an item's stats, with a bar.
class ItemSupport : public Component {
    COMPONENT(ItemSupport)
public:
    Ref<Label> txtValue;
    Ref<FillBar> fillBar;

    void SetValue(const ItemSupportData& data, Color barColor);
    void SetValue(const Text& key, float value, const Text& type); // compared with nothing; the bar keeps its colour

private:
    Ref<Label> txtTitle;
};

// All about an owned item: what it is, its power and stats, its set's bonuses and what its next level costs.
class SlotItemDetails : public Component {
    COMPONENT(SlotItemDetails)
public:
    // Compared with another item where there is one. Without a hero the set's bonuses are told as nobody wears it.
    void Show(GearType slot, const Text& uid, const Text& compareTo, const HeroModel* hero);
    void ShowDmgGain(float value);
    void HideDMGGain() { txtDmgGain->SetActive(false); }
    void ShowEquipByHero(const Shared<HeroModel>& hero);  // none: nobody is shown
    void ShowUpgradeCost(const ItemUpgradeConfig* price); // none: it isn't offered
    float totalDmgValue = 0;

private:
    template <class Item>
    void ShowItem(const Item& item, const Item* compared);
    void ShowPower(float power);
    void ShowDmgIncreaseEffect(int value);

    Ref<BasicSlotItem> slotItem;
    Ref<Label> txtItemName, rarity, txtDmgGain, txtSetItem;
    Ref<CountingLabel> txtDMGCount;
    Ref<TxtDmgIncrease> prefab_TxtDmgIncrease;
    Ref<Image> imageDemo;
    Ref<Object> dmgHolder, gridListSupports, layoutImage, layoutHeroEquip, lbSetItem;
    Ref<ItemHero> equipByHero;
    Ref<ItemSupport> m_PrefabItemSupport;
    Ref<Object> lbRequire, lbRubyRequire, lbGoldRequire, lbMaterialRequire;
    Ref<Label> txtRubyRequire, txtGoldRequire, txtMaterialRequire;
    float currentDmg = 0;
    bool firstTime = true;
};
