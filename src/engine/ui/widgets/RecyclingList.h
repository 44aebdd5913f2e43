#pragma once
#include <functional>

#include "engine/ui/widgets/Graphic.h"

// Long lists: only the visible cells exist. `fill` is called whenever a cell shows another item.
class RecyclingList : public Component {
    COMPONENT(RecyclingList)
public:
    Ref<Object> m_CellTemplate;
    int m_Columns = 1; // 0: as many as fit
    Vec2 m_Gap{8, 8};

    void SetItems(int count, std::function<void(Object& cell, int index)> fill);
    int Count() const { return m_Count; }
    void Refresh(); // refills what is visible
    void ScrollToItem(int index);
    Vec2 ContentSize() const;

protected:
    void OnCreate() override;
    void OnLateUpdate() override;

private:
    struct Cell {
        Ref<Object> object;
        int index = -1;
    };
    struct Range {
        int first = 0, end = 0;
    };
    int Columns() const;
    Vec2 CellSize() const;
    Range Visible() const;
    Cell& TakeFreeCell(Range visible);
    void Update();

    int m_Count = 0;
    std::function<void(Object&, int)> m_Fill;
    std::vector<Cell> m_Cells;
};
