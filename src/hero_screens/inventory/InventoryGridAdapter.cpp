/*
 * Fills the reused cells of the inventory grid from a list of models. A tick on a card is written
 * back to its model before OnSelect is called, so a cell that is bound again shows the right
 * state.
 */
#include "hero_screens/inventory/InventoryGridAdapter.h"

#include "engine/core/Make.h"

REFLECT_COMPONENT(InventoryGridAdapter, RecyclingList, FIELDS(), METHODS())

void InventoryGridAdapter::SetItems(std::vector<InventoryGridItemModel> models, InventoryMode mode) {
    m_Data = std::move(models);
    m_Mode = mode;
    RecyclingList::SetItems(static_cast<int>(m_Data.size()), [this](Object& cell, int index) {
        UpdateCellViewsHolder(cell, static_cast<std::size_t>(index));
    });
}

void InventoryGridAdapter::UpdateCellViewsHolder(Object& cell, std::size_t index) {
    const InventoryGridItemModel& model = m_Data.at(index);
    BasicSlotItem& card = NeedBelow<BasicSlotItem>(cell);
    if (model.weapon)
        card.SetWeapon(model.weapon);
    else
        card.SetGear(model.gear);
    card.SetMode(m_Mode == InventoryMode::View ? SlotItemMode::Normal : SlotItemMode::Select, model.isSelect);

    // The click keeps its own copy of the model, while the tick keeps the index, because it has to
    // change the entry stored in m_Data.
    const auto click = [this, model](const auto&) { OnClick(model); };
    const auto select = [this, index](const auto&, bool isTicked) {
        m_Data.at(index).isSelect = isTicked;
        OnSelect(m_Data[index]);
    };
    card.OnClickWeapon = click;
    card.OnClickGear = click;
    card.OnSelectWeapon = select;
    card.OnSelectGear = select;
}
