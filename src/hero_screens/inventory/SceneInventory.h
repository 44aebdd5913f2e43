#pragma once
#include "data/models/HeroModel.h"
#include "framework/scenes/MyScene.h"
#include "hero_screens/inventory/InventoryGridAdapter.h"
#include "shell/widgets/ButtonTabHolder.h"

// Everything that no hero wears: to be compared and equipped, or ticked and taken apart for material.
class SceneInventory : public MyScene {
    COMPONENT(SceneInventory)
public:
    static inline bool& SHOW_TUT = Resettable(false); // a finger points at the select button

    Ref<ButtonTabHolder> tabHolder; // 0: all items; then one for each class
    Ref<InventoryGridAdapter> inventoryGridAdapter;

    static void Open(bool showTut);
    void ClickSelectItems();
    void ClickSelectLowStats();

protected:
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnTabSelected(int tab);
    void ShowItems();
    void SetMode(InventoryMode next); // nothing is ticked afterwards
    void ShowCount();
    int TickedCount() const { return selectedWeapons.Count() + selectedGears.Count(); }
    void OnItemUpgrade();
    void ClickBack();

    void OnSelectItem(const InventoryGridItemModel& item);
    void CancelDisassemble() { SetMode(InventoryMode::View); }
    void ClickDASM();
    void DoDecompose();
    void ShowDecomposed();

    void OnClickItem(const InventoryGridItemModel& item);
    void Replace(const HeroModel& hero, GearType slot, const Text& worn, const Text& chosen);
    void DecomposeOne(GearType slot, const Text& uid);

    Ref<Object> btnHolder, btnSelectAnim, imageItemCount, m_EmptyHint;
    Ref<Button> btnSelectItems;
    Ref<Image> img_Disassemble;
    Ref<Label> txtItemCount;
    InventoryMode mode = InventoryMode::View;
    int current_tab = 0;
    List<Text> selectedWeapons, selectedGears; // uids, in the order of their ticks
};
