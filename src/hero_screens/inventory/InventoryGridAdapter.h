#pragma once
#include "shell/cards/BasicSlotItem.h"

enum class InventoryMode { View, Disassemble };

// A weapon or a piece of gear in the grid. Cells are reused, so its tick lives here.
struct InventoryGridItemModel {
    Shared<WeaponModel> weapon;
    Shared<GearModel> gear;
    bool isSelect = false;

    GearType Slot() const { return weapon ? GearType::Weapon : gear->m_GearType; }
    HeroClass Class() const { return weapon ? weapon->m_HeroClass : gear->m_HeroClass; }
    const Text& Uid() const { return weapon ? weapon->m_PlayerWeaponUId : gear->m_PlayerGearUId; }
};

// The inventory's grid, of which only the visible cards exist.
class InventoryGridAdapter : public RecyclingList {
    COMPONENT(InventoryGridAdapter)
public:
    std::function<void(const InventoryGridItemModel&)> OnClick;  // while viewing
    std::function<void(const InventoryGridItemModel&)> OnSelect; // its tick has changed

    InventoryGridAdapter() { m_Columns = 0; }
    const std::vector<InventoryGridItemModel>& Data() const { return m_Data; }
    void SetItems(std::vector<InventoryGridItemModel> models, InventoryMode mode);

private:
    void UpdateCellViewsHolder(Object& cell, std::size_t index);

    std::vector<InventoryGridItemModel> m_Data;
    InventoryMode m_Mode = InventoryMode::View;
};
