/*
 * Measures and places the children of a layout group, and runs the layout over whole trees.
 * Layout::Run goes downwards: it lets the group of an element arrange its children, then places
 * each active child and enters it, so a parent has its size before its children need it. Sizes are
 * found the other way round, as Layout::Wanted asks for the content, whose measuring calls Wanted
 * for the children. The placing methods fill in slots, which Arrange then hands to the rectangles.
 * Measured sizes stay in the rectangles for one round, so Forget has to come before a run that
 * must see changed content.
 */
#include "engine/ui/layout/LayoutGroup.h"

#include <numeric>

#include "engine/ui/widgets/Graphic.h"

REFLECT_COMPONENT(LayoutGroup, Component,
                  FIELDS(m_Kind, m_Gap, m_Cell, m_PadLeft, m_PadRight, m_PadTop, m_PadBottom, m_Columns, m_FillsColumns,
                         m_ChildAlignment, m_IsSpread, m_FitsContent, m_Overflows),
                  METHODS(Rebuild))

namespace {
constexpr float kNarrowest = 12; // to which a child is squeezed
// Slack in the comparisons of summed widths, so that rounding alone doesn't push a child into the
// next row or cost a grid a column.
constexpr float kTolerance = 0.5f;
constexpr int kMostColumns = 3;
}

// Working record of a child for one pass. Measuring fills in the size, placing the slot, which
// counts from the upper left corner of the group with y downwards.
struct LayoutGroup::Child {
    Object* object = nullptr;
    UIRect* rect = nullptr;
    Vec2 size;
    Rect slot;

    void Measure(float maxWidth) { size = Layout::Wanted(*object, maxWidth); }
};

// Room and PlaceLine use UIRect::Of, which throws for an object without a rectangle.
void LayoutGroup::OnCreate() { GetObject()->GetOrAddComponent<UIRect>(); }

std::vector<LayoutGroup::Child> LayoutGroup::Children() const {
    std::vector<Child> children;
    GetObject()->EachChild([&](Object& o) {
        // An inactive child gets no record at all, so it takes neither room nor a gap.
        UIRect* rect = o.IsActive() ? o.GetComponent<UIRect>() : nullptr;
        if (rect && !rect->m_IsFree) children.push_back({&o, rect, {}, {}});
    });
    return children;
}

Rect LayoutGroup::Room() const {
    const Vec2 size = UIRect::Of(*GetObject()).Size();
    // A width of 200 with 10 of padding on either side leaves a room that starts at 10 and is 180
    // wide.
    return {m_PadLeft, m_PadTop, size.x - m_PadLeft - m_PadRight, size.y - m_PadTop - m_PadBottom};
}

void LayoutGroup::Rebuild() {
    // Within the same round Wanted would answer with the sizes it has kept, so the round must end
    // before the run starts.
    Layout::Forget();
    Layout::Run(*GetObject(), true);
}

Vec2 LayoutGroup::ContentSize(float maxWidth) const {
    std::vector<Child> children = Children();
    const Vec2 padding{m_PadLeft + m_PadRight, m_PadTop + m_PadBottom};
    // The width passed in includes the padding, while the measuring methods work without it: 300
    // with 10 on either side measures the children at 280.
    const float width = maxWidth - padding.x;
    switch (m_Kind) {
        case LayoutKind::Flow:
            return MeasureFlow(children, width) + padding;
        case LayoutKind::Grid:
            return MeasureGrid(children, width) + padding;
        case LayoutKind::Columns:
            return MeasureColumns(children, width) + padding;
        default:
            return MeasureLine(children, width) + padding;
    }
}

void LayoutGroup::Arrange(bool evenIfMoved) {
    std::vector<Child> children = Children();
    if (children.empty()) return;
    const Rect room = Room();
    switch (m_Kind) {
        case LayoutKind::Flow:
            PlaceFlow(children, room);
            break;
        case LayoutKind::Grid:
            PlaceGrid(children, room);
            break;
        case LayoutKind::Columns:
            PlaceColumns(children, room);
            break;
        default:
            PlaceLine(children, room);
    }
    // The rectangles change only after every slot is known, for TakeSlot overwrites the size and
    // anchors that Wanted reads while measuring.
    for (Child& child : children) child.rect->TakeSlot(child.slot, evenIfMoved);
}

// ---- rows and columns: `main` runs along the line, `cross` across it

namespace {
// Lets rows and columns share one piece of code. Make(30, 10) gives {30, 10} in a row and {10, 30}
// in a column.
struct Axis {
    bool isRow;

    float& Main(Vec2& v) const { return isRow ? v.x : v.y; }
    float Main(const Vec2& v) const { return isRow ? v.x : v.y; }
    float Cross(const Vec2& v) const { return isRow ? v.y : v.x; }
    Vec2 Make(float main, float cross) const { return isRow ? Vec2{main, cross} : Vec2{cross, main}; }
};

// Growing children share what is left, equally where that is enough for each of them.
template <class Children>
void ShareRest(Children& children, const Axis& axis, float rest, int growing) {
    // The sum is what the growing children hold already plus the rest. With a rest of 60 and sizes
    // of 40 and 80 each would get 90, which is enough for both. With a rest of 60 and sizes of 20
    // and 140 an equal 110 is too little for the second, so both get 30 more: 50 and 170. There
    // must be at least one growing child.
    float sum = rest, widest = 0;
    for (auto& child : children)
        if (child.rect->m_Grows) {
            sum += axis.Main(child.size);
            widest = std::max(widest, axis.Main(child.size));
        }
    const float each = sum / static_cast<float>(growing);
    const bool isEnough = widest <= each + kTolerance;
    for (auto& child : children)
        if (child.rect->m_Grows)
            axis.Main(child.size) = isEnough ? each : axis.Main(child.size) + rest / static_cast<float>(growing);
}

// A row whose children all have a width of their own can't be any narrower than it is.
bool CanNarrow(const Object& element) {
    const auto* rect = element.IsActive() ? element.GetComponent<UIRect>() : nullptr;
    if (!rect || rect->m_IsFree) return false;
    if (rect->m_Grows) return true;
    const auto* group = element.GetComponent<LayoutGroup>();
    if (!rect->m_FitsWidth || !group || group->m_Kind != LayoutKind::Row) return rect->m_FitsWidth;
    bool can = false;
    // One child that can give way is enough, at any depth of rows within rows.
    element.EachChild([&](const Object& child) { can = can || CanNarrow(child); });
    return can;
}

// Where there is too little room, those give way whose size follows their content.
template <class Children>
void Squeeze(Children& children, const Axis& axis, float missing) {
    // In a column only growing children give up height; in a row CanNarrow decides.
    const auto gives = [&](const auto& child) { return axis.isRow ? CanNarrow(*child.object) : child.rect->m_Grows; };
    float soft = 0;
    for (auto& child : children)
        if (gives(child)) soft += axis.Main(child.size);
    for (auto& child : children)
        if (gives(child)) {
            float& size = axis.Main(child.size);
            // Each gives in proportion to its size: if 30 are missing, sizes of 100 and 50 lose 20
            // and 10. The lower limit can leave the line longer than its room.
            size = std::max(kNarrowest, size - missing * size / soft);
        }
}
}

Vec2 LayoutGroup::MeasureLine(std::vector<Child>& children, float maxWidth) const {
    if (children.empty()) return {};
    // Works in two passes, since growing children of a row can only be measured once the others
    // have taken their width. It leaves its results in child.size, from which PlaceLine goes on.
    const Axis axis{m_Kind == LayoutKind::Row};
    const float gaps = axis.Main(m_Gap) * static_cast<float>(children.size() - 1);
    float fixed = gaps;
    int growing = 0;
    for (Child& child : children) {
        growing += child.rect->m_Grows;
        if (axis.isRow && child.rect->m_Grows) continue;
        child.Measure(maxWidth);
        fixed += axis.Main(child.size);
    }
    for (Child& child : children) // the height of a wrapped text depends on its share of the row
        if (axis.isRow && child.rect->m_Grows)
            child.Measure(std::max(2 * kNarrowest, (maxWidth - fixed) / static_cast<float>(growing)));
    float main = gaps, cross = 0;
    for (Child& child : children) {
        main += axis.Main(child.size);
        cross = std::max(cross, axis.Cross(child.size));
    }
    return axis.Make(main, cross);
}

void LayoutGroup::PlaceLine(std::vector<Child>& children, Rect room) const {
    const Axis axis{m_Kind == LayoutKind::Row};
    const float across = axis.Cross(room.Size());
    const float most = axis.isRow ? UIRect::Of(*GetObject()).Size().y : across; // a high child may lie on the padding
    // Negative where room is missing. The call also fills in the children's sizes, so it must come
    // before Squeeze and ShareRest change them.
    float rest = axis.Main(room.Size()) - axis.Main(MeasureLine(children, room.w));
    const auto growing = static_cast<int>(
        std::count_if(children.begin(), children.end(), [](const Child& child) { return child.rect->m_Grows; }));
    if (rest < 0 && !m_Overflows) Squeeze(children, axis, -rest);
    // The exchange sets the rest to zero, as the growing children have used it up and nothing is
    // left for alignment or wider gaps.
    if (rest > 0 && growing > 0) ShareRest(children, axis, std::exchange(rest, 0), growing);
    // A line that is still too long begins at the edge of the room; a negative rest would move it
    // out in front.
    rest = std::max(rest, 0.0f);

    float gap = axis.Main(m_Gap), at = axis.Main(Vec2{room.x, room.y});
    // Between four children, a rest of 60 turns gaps of 8 into gaps of 28. A single child has no
    // gap to widen, so it is aligned instead.
    if (m_IsSpread && children.size() > 1)
        gap += rest / static_cast<float>(children.size() - 1);
    else
        at += rest * (axis.isRow ? m_ChildAlignment.x : 1 - m_ChildAlignment.y);
    // Slots count y downwards while an alignment of 1 means the top, hence the reversal for y.
    const float alignment = axis.isRow ? 1 - m_ChildAlignment.y : m_ChildAlignment.x;
    for (Child& child : children) {
        const float length = axis.Main(child.size);
        // Sharing or squeezing may have changed the width, and with it the height of a wrapped
        // text, so the height is asked for again.
        if (axis.isRow) child.size.y = Layout::Wanted(*child.object, length).y;
        const float width = child.rect->m_Stretches ? across : std::min(axis.Cross(child.size), most);
        // The difference is negative for a child higher than the room: 40 in a room of 30,
        // centred, starts 5 above it, on the padding.
        const Vec2 corner = axis.Make(at, axis.Cross(Vec2{room.x, room.y}) + (across - width) * alignment);
        const Vec2 size = axis.Make(length, width);
        child.slot = {corner.x, corner.y, size.x, size.y};
        at += length + gap;
    }
}

// ---- rows that break

namespace {
// Calls `take` with the children of each row, its width and its height.
template <class Children, class F>
void EachFlowRow(Children& children, float maxWidth, float gap, const F& take) {
    for (std::size_t first = 0, end; first < children.size(); first = end) {
        float width = 0, height = 0;
        for (end = first; end < children.size(); end++) {
            const Vec2 size = children[end].size;
            const float wider = width + (end > first ? gap : 0) + size.x;
            // The first child of a row is taken however wide it is, so every row has a child and
            // the outer loop moves on. With 100 free and a gap of 8, widths of 40, 50 and 30 give
            // a row of 98 and a row of 30.
            if (end > first && wider > maxWidth + kTolerance) break;
            width = wider;
            height = std::max(height, size.y);
        }
        take(first, end, width, height);
    }
}
}

Vec2 LayoutGroup::MeasureFlow(std::vector<Child>& children, float maxWidth) const {
    for (Child& child : children) child.Measure(maxWidth);
    Vec2 size;
    EachFlowRow(children, maxWidth, m_Gap.x, [&](std::size_t first, std::size_t, float width, float height) {
        // The first row starts at child 0 and adds no gap, so gaps are counted only between rows.
        size = {std::max(size.x, width), size.y + (first ? m_Gap.y : 0) + height};
    });
    return size;
}

void LayoutGroup::PlaceFlow(std::vector<Child>& children, Rect room) const {
    for (Child& child : children) child.Measure(room.w);
    float y = room.y;
    EachFlowRow(children, room.w, m_Gap.x, [&](std::size_t first, std::size_t end, float width, float height) {
        // Each row is aligned by its own width, so a short last row can be centred below a full
        // one.
        float x = room.x + (room.w - width) * m_ChildAlignment.x;
        for (std::size_t i = first; i < end; i++) {
            const Vec2 size = children[i].size;
            // Lower children are centred in the height of their row, and one wider than the room
            // is cut down to it.
            children[i].slot = {x, y + (height - size.y) / 2, std::min(size.x, room.w), size.y};
            x += size.x + m_Gap.x;
        }
        y += height + m_Gap.y;
    });
}

// ---- grids

struct LayoutGroup::GridCells {
    int columns = 1, rows = 1;
    Vec2 cell;
};

LayoutGroup::GridCells LayoutGroup::CellsFor(std::vector<Child>& children, float width) const {
    GridCells cells{.cell = m_Cell};
    // Width and height are taken separately: children of 40 by 10 and 20 by 30 make a cell of 40
    // by 30.
    if (m_Cell == Vec2())
        for (Child& child : children) {
            child.Measure(width);
            cells.cell = {std::max(cells.cell.x, child.size.x), std::max(cells.cell.y, child.size.y)};
        }
    // A row has one gap fewer than columns, so one gap is added to the width first: 208 with cells
    // of 46 and gaps of 8 is 216 / 54, which fits 4. The lower limit of 1 avoids a division by
    // zero for empty cells.
    const int fitting = static_cast<int>((width + m_Gap.x + kTolerance) / std::max(1.0f, cells.cell.x + m_Gap.x));
    cells.columns = m_Columns > 0 ? m_Columns : std::max(1, fitting);
    // Replaces the cell width only after the column count is settled: 208 in 3 columns with gaps
    // of 8 gives 64 each.
    if (m_FillsColumns)
        cells.cell.x = (width - m_Gap.x * static_cast<float>(cells.columns - 1)) / static_cast<float>(cells.columns);
    // Rounds up, so 7 children in 3 columns need 3 rows.
    cells.rows = (static_cast<int>(children.size()) + cells.columns - 1) / cells.columns;
    return cells;
}

Vec2 LayoutGroup::MeasureGrid(std::vector<Child>& children, float maxWidth) const {
    if (children.empty()) return {};
    const GridCells cells = CellsFor(children, maxWidth);
    // Columns that no child reaches don't count, so a short single row can still be aligned as a
    // block.
    const float columns = static_cast<float>(std::min(cells.columns, static_cast<int>(children.size())));
    const float rows = static_cast<float>(cells.rows);
    return {columns * cells.cell.x + (columns - 1) * m_Gap.x, rows * cells.cell.y + (rows - 1) * m_Gap.y};
}

void LayoutGroup::PlaceGrid(std::vector<Child>& children, Rect room) const {
    const GridCells cells = CellsFor(children, room.w);
    const Vec2 size = MeasureGrid(children, room.w);
    // A grid wider than the room starts at its left edge instead of moving out of it.
    const float left = room.x + std::max(0.0f, room.w - size.x) * m_ChildAlignment.x;
    for (std::size_t i = 0; i < children.size(); i++) {
        // Fills row by row: in 3 columns, child 5 comes to column 2 of row 1, both counted from 0.
        const int column = static_cast<int>(i) % cells.columns, row = static_cast<int>(i) / cells.columns;
        children[i].slot = {left + static_cast<float>(column) * (cells.cell.x + m_Gap.x),
                            room.y + static_cast<float>(row) * (cells.cell.y + m_Gap.y), cells.cell.x, cells.cell.y};
    }
}

// ---- columns of unequal children

namespace {
// Fills the shortest column first; returns the height of the highest.
template <class Children>
float FillColumns(Children& children, Rect room, Vec2 gap, int columns) {
    const float width = (room.w - gap.x * static_cast<float>(columns - 1)) / static_cast<float>(columns);
    std::vector<float> heights(static_cast<std::size_t>(columns), 0);
    for (auto& child : children) {
        // Among equally short columns the leftmost wins. In two columns with gaps of 8, heights of
        // 50, 20 and 20 put the third child below the second, at 28.
        const auto shortest = std::min_element(heights.begin(), heights.end());
        const auto column = static_cast<float>(shortest - heights.begin());
        child.Measure(width);
        child.slot = {room.x + column * (width + gap.x), room.y + *shortest, width, child.size.y};
        *shortest += child.size.y + gap.y;
    }
    // Each child has added a gap below itself, and the last one isn't part of the height.
    return *std::max_element(heights.begin(), heights.end()) - gap.y;
}
}

Vec2 LayoutGroup::MeasureColumns(std::vector<Child>& children, float maxWidth) const {
    if (children.empty()) return {};
    // Without a set number this measures a single column, for the height that decides about more
    // is known only when placing.
    return {maxWidth, FillColumns(children, {0, 0, maxWidth, 0}, m_Gap, std::max(1, m_Columns))};
}
void LayoutGroup::PlaceColumns(std::vector<Child>& children, Rect room) const {
    // Each try fills all slots anew, so those of the last one stand. A set number of columns is
    // filled once, whatever the height.
    int columns = std::max(1, m_Columns);
    while (FillColumns(children, room, m_Gap, columns) > room.h && m_Columns == 0 && columns < kMostColumns) columns++;
}

// ---- whole trees

namespace {
// Starts above the 0 of a new rectangle, whose empty measurement therefore never passes for a
// current one.
std::uint64_t s_Round = 1;

Vec2 SizeOfContent(Object& element, float maxWidth) {
    if (const auto* group = element.GetComponent<LayoutGroup>()) return group->ContentSize(maxWidth);
    Vec2 size;
    for (const auto* graphic : element.GetComponents<Graphic>()) {
        const Vec2 wanted = graphic->PreferredSize(maxWidth);
        size = {std::max(size.x, wanted.x), std::max(size.y, wanted.y)};
    }
    // Only where no graphic wants any space do the children decide. They aren't lined up by a
    // group, so the largest counts and not their sum.
    if (size != Vec2()) return size;
    element.EachChild([&](Object& child) {
        if (!child.IsActive() || !child.GetComponent<UIRect>()) return;
        const Vec2 wanted = Layout::Wanted(child, maxWidth);
        size = {std::max(size.x, wanted.x), std::max(size.y, wanted.y)};
    });
    return size;
}
}

void Layout::Forget() { s_Round++; }

Vec2 Layout::Wanted(Object& element, float maxWidth) {
    UIRect& rect = UIRect::Of(element);
    // The size from before a group gave it a slot; otherwise the last layout would feed into the
    // next one.
    const Vec2 own = rect.OwnSize();
    const auto* group = element.GetComponent<LayoutGroup>();
    const bool fitsBoth = group && group->m_FitsContent;
    const bool fitsWidth = rect.m_FitsWidth || fitsBoth, fitsHeight = rect.m_FitsHeight || fitsBoth;
    if (!fitsWidth && !fitsHeight) return own;
    const bool isStretched = rect.m_AnchorMin.x != rect.m_AnchorMax.x;
    // The width in which the content must fit: what is offered if the width follows the content,
    // else the one the element has from its anchors or by itself.
    const float room = fitsWidth ? maxWidth : isStretched ? rect.Size().x : own.x;
    // Only one result is kept for each element, so asking with another width measures again and
    // replaces it.
    if (rect.m_Measured.round == s_Round && rect.m_Measured.room == room) return rect.m_Measured.size;

    const Vec2 content = SizeOfContent(element, room);
    Vec2 size{fitsWidth ? std::max(content.x, rect.m_MinSize.x) : own.x,
              fitsHeight ? std::max(content.y, rect.m_MinSize.y) : own.y};
    // Applied last, so it wins over the minimum: a minimum of 80 and a maximum of 60 give 60.
    if (rect.m_MaxHeight > 0) size.y = std::min(size.y, rect.m_MaxHeight);
    rect.m_Measured = {s_Round, room, size};
    return size;
}

// Where the anchors leave its size open.
static void FitContent(Object& element, UIRect& rect, float maxWidth) {
    const Vec2 wanted = Layout::Wanted(element, maxWidth);
    // On an axis whose anchors lie apart the current size goes back into SetSize, which leaves its
    // delta as it was.
    Vec2 size = rect.Size();
    if (rect.m_AnchorMin.x == rect.m_AnchorMax.x) size.x = wanted.x;
    if (rect.m_AnchorMin.y == rect.m_AnchorMax.y) size.y = wanted.y;
    rect.SetSize(size);
}

void Layout::Run(Object& element, bool evenIfMoved) {
    auto* group = element.GetComponent<LayoutGroup>();
    // Must come before the loop, since the slots set the sizes and offsets that Place and the runs
    // further down use.
    if (group) group->Arrange(evenIfMoved);
    const UIRect* around = element.GetComponent<UIRect>();
    const float width = around ? around->Size().x : 0;
    element.EachChild([&](Object& child) {
        if (!child.IsActive()) return;
        if (UIRect* rect = child.GetComponent<UIRect>()) {
            // A child in a slot has its size from the group, and fitting it here would overwrite
            // that.
            if (!group || rect->m_IsFree) FitContent(child, *rect, width);
            rect->Place();
        }
        // Objects without a rectangle are entered too, so elements below them are still laid out.
        Run(child, evenIfMoved);
    });
}
