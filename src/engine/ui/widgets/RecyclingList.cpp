/*
 * Shows a long list through a small pool of cells made from one template. The ScrollView on the
 * same object supplies the offset and in turn asks ContentSize how far it may scroll. From the
 * offset, Update works out which items are in view and gives each newcomer a cell that is out of
 * view, making one only when none is free. SetItems, Refresh and ScrollToItem update at once;
 * otherwise it happens in each late update.
 */
#include "engine/ui/widgets/RecyclingList.h"

#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/widgets/ScrollView.h"

REFLECT_COMPONENT(RecyclingList, Component, FIELDS(m_CellTemplate, m_Columns, m_Gap), METHODS(Refresh))

void RecyclingList::OnCreate() { GetObject()->GetOrAddComponent<ScrollView>(); }

void RecyclingList::SetItems(int count, std::function<void(Object&, int)> fill) {
    m_Count = std::max(0, count);
    m_Fill = std::move(fill);
    Refresh();
}

void RecyclingList::Refresh() {
    // An index of -1 lies outside every visible range, so all cells count as free and Update fills
    // them again.
    for (Cell& cell : m_Cells) cell.index = -1;
    Update();
}

Vec2 RecyclingList::CellSize() const { return m_CellTemplate ? Layout::Wanted(*m_CellTemplate, 0) : Vec2(); }
int RecyclingList::Columns() const {
    if (m_Columns > 0) return m_Columns;
    const float width = UIRect::Of(*GetObject()).Size().x;
    // The last column has no gap after it, so one gap is added to the width: 292 wide with cells
    // of 92 and gaps of 8 gives 300.5 / 100, three columns. The half unit absorbs rounding errors
    // in the width.
    return std::max(1, static_cast<int>((width + m_Gap.x + 0.5f) / std::max(1.0f, CellSize().x + m_Gap.x)));
}
Vec2 RecyclingList::ContentSize() const {
    // Rounds up, so a last row that is only partly filled counts: 10 items in 3 columns need 12 /
    // 3 = 4 rows.
    const int columns = Columns(), rows = (m_Count + columns - 1) / columns;
    const Vec2 step = CellSize() + m_Gap;
    return {static_cast<float>(columns) * step.x - m_Gap.x,
            std::max(0.0f, static_cast<float>(rows) * step.y - m_Gap.y)};
}

// The range is half open and includes rows that are cut by an edge. With steps of 60, a view 200
// high, an offset of 90 and 2 columns, the rows are 1 up to ceil(290 / 60) = 5, so items 2 to 9.
RecyclingList::Range RecyclingList::Visible() const {
    const float step = CellSize().y + m_Gap.y, top = GetComponent<ScrollView>()->Offset().y;
    if (step <= 0) return {};
    const int columns = Columns();
    const int firstRow = static_cast<int>(top / step);
    const int endRow = static_cast<int>(std::ceil((top + UIRect::Of(*GetObject()).Size().y) / step));
    return {std::min(firstRow * columns, m_Count), std::min(endRow * columns, m_Count)};
}

void RecyclingList::ScrollToItem(int index) {
    const float step = CellSize().y + m_Gap.y;
    auto* scroll = GetComponent<ScrollView>();
    const float most = scroll->Overflow().y;
    // ScrollTo multiplies by the overflow, hence the division here. The item's row lands at the
    // top of the view, except near the end, where the clamp stops at the last full view.
    if (most > 0) scroll->ScrollTo(Clamp01(static_cast<float>(index / Columns()) * step / most));
    Update();
}

// The reference holds only until the next call, since erasing and adding can both move the cells
// in the vector.
RecyclingList::Cell& RecyclingList::TakeFreeCell(Range visible) {
    std::erase_if(m_Cells, [](const Cell& cell) { return !cell.object; });
    for (Cell& cell : m_Cells)
        if (cell.index < visible.first || cell.index >= visible.end) return cell;
    Object* made = Object::Instantiate(*m_CellTemplate, GetObject());
    UIRect::Of(*made).m_IsFree = true;
    return m_Cells.emplace_back(Cell{made, -1});
}

void RecyclingList::Update() {
    if (!m_CellTemplate || !m_Fill) return;
    const Range visible = Visible();
    const Vec2 size = CellSize(), step = size + m_Gap;
    const int columns = Columns();
    const float left = std::max(0.0f, UIRect::Of(*GetObject()).Size().x - ContentSize().x) / 2;
    for (int index = visible.first; index < visible.end; index++) {
        if (std::any_of(m_Cells.begin(), m_Cells.end(), [&](auto& c) { return c.object && c.index == index; }))
            continue;
        Cell& cell = TakeFreeCell(visible);
        cell.index = index;
        cell.object->SetActive(true);
        const auto column = static_cast<float>(index % columns), row = static_cast<float>(index / columns);
        // Slots are positions in the unscrolled content; the ScrollView shifts all children by its
        // offset afterwards.
        UIRect::Of(*cell.object).TakeSlot({left + column * step.x, row * step.y, size.x, size.y}, true);
        m_Fill(*cell.object, index);
    }
    for (Cell& cell : m_Cells)
        if (cell.object && (cell.index < visible.first || cell.index >= visible.end)) cell.object->SetActive(false);
}

void RecyclingList::OnLateUpdate() { Update(); }
