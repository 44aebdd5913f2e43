/*
 * Feeds a recycling list from a vector: the list learns the number of rows and calls back with a
 * cell and an index to have it filled.
 */
#include "shop/chests/BasicSlotAdapter.h"

#include "engine/core/Make.h"
#include "shell/cards/BasicSlotItem.h"

REFLECT_COMPONENT(BasicSlotAdapter, RecyclingList, FIELDS(), METHODS())

void BasicSlotAdapter::SetItems(std::vector<BasicSlotItemModel> rows) {
    // Stored first, since the callback reads m_Data whenever the list asks for a cell.
    m_Data = std::move(rows);
    RecyclingList::SetItems(static_cast<int>(m_Data.size()),
                            [this](Object& cell, int index) { UpdateCellViewsHolder(cell, index); });
}

void BasicSlotAdapter::UpdateCellViewsHolder(Object& cell, int index) const {
    const BasicSlotItemModel& row = m_Data.at(static_cast<std::size_t>(index));
    NeedBelow<BasicSlotItem>(cell).SetConfigItem(row.itemType, row.configId);
}
