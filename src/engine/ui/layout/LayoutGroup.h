#pragma once
#include "engine/ui/layout/UIRect.h"

enum class LayoutKind {
    Row,
    Column,
    Grid,
    Flow,   // rows that break where the next one doesn't fit
    Columns // as many columns as the height needs, up to three; each child goes into the shortest
};

// Places the active children of its object, except those whose rectangle is free.
class LayoutGroup : public Component {
    COMPONENT(LayoutGroup)
public:
    LayoutKind m_Kind = LayoutKind::Column;
    Vec2 m_Gap{8, 8}, m_Cell; // cells of a grid; zero: as large as the largest child
    float m_PadLeft = 0, m_PadRight = 0, m_PadTop = 0, m_PadBottom = 0;
    int m_Columns = 0;           // of a grid; 0: as many as fit
    bool m_FillsColumns = false; // a grid's cells share its width
    Vec2 m_ChildAlignment{0, 1}; // 0: left or bottom, 1: right or top
    bool m_IsSpread = false;     // what is left lies between the children
    bool m_FitsContent = false;  // its own size follows the children
    bool m_Overflows = false;    // children keep their size where there is no room; set where they can be scrolled

    void SetPadding(float all) { m_PadLeft = m_PadRight = m_PadTop = m_PadBottom = all; }
    void Rebuild(); // now, instead of at the end of the frame, also for children that were moved by code
    Vec2 ContentSize(float maxWidth) const; // with the padding

    void Arrange(bool evenIfMoved);

protected:
    void OnCreate() override;

private:
    struct Child;
    std::vector<Child> Children() const;
    Rect Room() const; // y counts downwards from the upper left corner
    Vec2 MeasureLine(std::vector<Child>& children, float maxWidth) const;
    Vec2 MeasureFlow(std::vector<Child>& children, float maxWidth) const;
    Vec2 MeasureGrid(std::vector<Child>& children, float maxWidth) const;
    Vec2 MeasureColumns(std::vector<Child>& children, float maxWidth) const;
    void PlaceLine(std::vector<Child>& children, Rect room) const;
    void PlaceFlow(std::vector<Child>& children, Rect room) const;
    void PlaceGrid(std::vector<Child>& children, Rect room) const;
    void PlaceColumns(std::vector<Child>& children, Rect room) const;
    struct GridCells;
    GridCells CellsFor(std::vector<Child>& children, float width) const;
};

namespace Layout {
// The size that an element wants where this much width is free.
Vec2 Wanted(Object& element, float maxWidth);
// Places an element and everything below it.
void Run(Object& element, bool evenIfMoved = false);
void Forget(); // what was measured before; texts may have changed since
}
