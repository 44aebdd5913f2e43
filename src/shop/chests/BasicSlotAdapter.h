#pragma once
#include "engine/ui/UI.h"

// A weapon or a piece of gear of the tables, which nobody owns.
struct BasicSlotItemModel {
    Text itemType; // "weapon" or "gear"
    int configId = 0;
    int rarity = 0;
};

// A grid of such items, of which only the visible cards exist.
class BasicSlotAdapter : public RecyclingList {
    COMPONENT(BasicSlotAdapter)
public:
    BasicSlotAdapter() { m_Columns = 0; }
    const std::vector<BasicSlotItemModel>& Data() const { return m_Data; }
    void SetItems(std::vector<BasicSlotItemModel> rows);

private:
    void UpdateCellViewsHolder(Object& cell, int index) const;

    std::vector<BasicSlotItemModel> m_Data;
};
