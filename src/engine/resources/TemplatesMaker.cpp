/*
 * Turns a tree of template nodes into objects with their components. The walk goes top down: a
 * node gets its place, look, layout group, control and settings before its children are made, and
 * its handler and names are bound after them. A stack of owner components grows on the way down
 * and shrinks on the way up, so a name or handler is offered to the nearest enclosing component
 * first. References given by name are only collected during the walk and resolved once the whole
 * tree stands. A problem is noted with its file and line, and building goes on.
 */
#include "engine/resources/TemplatesMaker.h"

#include "engine/draw/Renderers.h"
// #include "engine/physics/Layers.h"
#include "engine/resources/Resources.h"
#include "engine/resources/TemplatesFields.h"
#include "engine/resources/TemplatesFiles.h"
#include "engine/resources/TemplatesNames.h"
#include "engine/resources/TemplatesParser.h"
#include "engine/resources/TemplatesSamples.h"
#include "engine/resources/TemplatesValues.h"
#include "engine/ui/Theme.h"
#include "engine/values/Number.h"

namespace {

// What a kind is made of where the file doesn't say.
struct ElementKind {
    std::string_view name;
    Vec2 size; // zero: by its content
    // Used when the node has no style of its own; empty means no box is drawn.
    std::string_view style;
    // Without a value the element gets no LayoutGroup, and its children are placed by anchors
    // instead.
    std::optional<LayoutKind> group;
    float padding = 0, gap = 10;
};
// KindOf falls back to the first entry, so "row" has to stay on top.
constexpr ElementKind kElements[] = {
    {"row", {}, "", LayoutKind::Row},
    {"col", {}, "", LayoutKind::Column},
    {"flow", {}, "", LayoutKind::Flow},
    {"grid", {}, "", LayoutKind::Grid},
    {"cols", {}, "", LayoutKind::Columns},
    {"panel", {}, "panel", LayoutKind::Column, 16},
    {"card", {}, "card", LayoutKind::Column, 10},
    {"list", {}, "", LayoutKind::Grid},
    {"button", {}, "secondary", LayoutKind::Row, 14, 8},
    {"free", {}, "", {}},
    {"rect", {}, "", {}},
    {"canvas", {}, "", {}},
    {"text", {}, "", {}},
    {"image", {40, 40}, "", {}},
    {"toggle", {68, 34}, "toggle", {}},
    {"slider", {220, 34}, "slider", {}},
    {"input", {300, 48}, "input", {}},
    {"bar", {120, 18}, "bar", {}},
    {"dot", {16, 16}, "dot", {}},
    {"gap", {}, "", {}},
};
const ElementKind& KindOf(const TemplateNode& node) {
    for (const ElementKind& kind : kElements)
        if (kind.name == node.kind) return kind;
    // A kind that isn't in the table, such as that of a node made for a component, is laid out as
    // a row.
    return kElements[0];
}

// A button has a group but counts as a control; "free" has no group but still exists to hold
// others. This decides which elements widen by themselves in PlaceElement.
bool IsContainer(const TemplateNode& node) {
    return (KindOf(node).group && node.kind != "button") || node.kind == "free";
}
// Goes by the kind alone, so panel and card count too, while a list with style=col does not.
bool IsColumn(const TemplateNode& node) { return KindOf(node).group == LayoutKind::Column; }

// A missing setting and one that can't be read as a number both give `otherwise`; neither is
// reported.
float Number(const TemplateNode& node, std::string_view key, float otherwise = 0) {
    const auto found = node.settings.find(key);
    return found == node.settings.end() ? otherwise : ParseNumber<float>(found->second).value_or(otherwise);
}

std::string StyleOf(const TemplateNode& node) { return node.Get("style", KindOf(node).style); }

// Words are searched inside the text, and an axis that isn't mentioned is centered: "top" gives
// (0.5, 1), "bottom-left" gives (0, 0), an empty text (0.5, 0.5).
Vec2 AnchorFor(std::string_view at) { // "top-right", "center"...
    const auto says = [&](std::string_view word) { return at.find(word) != std::string_view::npos; };
    return {says("left") ? 0.0f : says("right") ? 1 : 0.5f, says("bottom") ? 0.0f : says("top") ? 1 : 0.5f};
}

// Where children sit along the group's direction, from 0 at the start to 1 at the end. Other
// words, "spread" among them, give 0.
float Justify(const TemplateNode& node, std::string_view otherwise) {
    const std::string justify = node.Get("justify", otherwise);
    return justify == "center" ? 0.5f : justify == "end" || justify == "right" || justify == "bottom" ? 1 : 0;
}

Component* FindComponent(const Object& object, const reflect::Record& type) {
    for (const auto& component : object.Components())
        if (component->GetRecord().IsA(type)) return component.get();
    return nullptr;
}
// Depth first, beginning with the object itself: a match deep below the first child is taken
// before one directly on the second.
Component* FindBelow(const Object& object, const reflect::Record& type) {
    Component* found = FindComponent(object, type);
    for (int i = 0; !found && i < object.ChildCount(); i++) found = FindBelow(*object.Child(i), type);
    return found;
}
// Takes at most one component per object, parents before children, and goes on searching below a
// match.
void CollectBelow(const Object& object, const reflect::Record& type, std::vector<Component*>& found) {
    if (Component* component = FindComponent(object, type)) found.push_back(component);
    object.EachChild([&](const Object& child) { CollectBelow(child, type, found); });
}

// Parts of the engine that a field may ask for where the kind alone has none.
bool MayAdd(const reflect::Record& type) {
    // Compared by address, so a type derived from one of these doesn't count. Slider is left out
    // because Bind adds it for bars only.
    static const reflect::Record* const kParts[] = {&reflect::recordOf<Button>,     &reflect::recordOf<CanvasGroup>,
                                                    &reflect::recordOf<Image>,      &reflect::recordOf<LayoutGroup>,
                                                    &reflect::recordOf<ScrollView>, &reflect::recordOf<RecyclingList>,
                                                    &reflect::recordOf<Canvas>,     &reflect::recordOf<Mask>};
    return std::find(std::begin(kParts), std::end(kParts), &type) != std::end(kParts);
}

}

// Only records the problem, as in "shop:12: there is no icon 'coin'". Callers must return
// themselves or leave things in a usable state.
void TemplateMaker::Fail(const TemplateNode& node, const std::string& what) {
    m_Problems.push_back(node.file + ":" + std::to_string(node.line) + ": " + what);
}

Object* TemplateMaker::Make(const TemplateNode& root, bool isUI, const std::function<void(Object*)>& announce) {
    Object* made = nullptr;
    // Keeps the root for Resolve as well as passing it on. The lambda refers to locals of Make,
    // which works because MakeNode empties m_Announce at its first use.
    m_Announce = [&](Object* object) {
        made = object;
        announce(object);
    };
    MakeNode(root, {World::Get().Templates(), nullptr, isUI});
    // Must wait for the whole tree, since a setting may name an object that is made after the one
    // that refers to it.
    for (const Link& link : m_Links) Resolve(link, *made);
    return made;
}

Object* TemplateMaker::MakeNode(const TemplateNode& node, const Place& place) {
    // Being UI is handed down to the children; "object" leaves it and a canvas enters it anywhere.
    const bool isUI = (place.isUI && node.kind != "object") || node.kind == "canvas" || node.Has("canvas");
    const char* type = node.type ? node.type->name : nullptr;
    Object* object = Object::Create(!node.name.empty() ? node.name : type ? type : node.kind, place.parent);
    // Everything pushed above this height belongs to this node and is popped before it returns.
    const std::size_t outerOwners = m_Owners.size();
    // Comes first because PlaceElement and the steps after it work on this rect.
    if (isUI) object->AddComponent<UIRect>();
    if (node.type && node.type->makeComponent) m_Owners.push_back(object->AddComponent(*node.type));
    // The exchange clears m_Announce before the call, so the root alone is announced. It has its
    // own component by then, but neither settings nor children.
    if (m_Announce) std::exchange(m_Announce, nullptr)(object);

    PlaceInWorld(node, *object);
    // The order counts: AddControl changes the Image that AddLook made for a bar and the
    // LayoutGroup that AddGroup made for a button.
    if (isUI) {
        PlaceElement(node, place, *object);
        AddLook(node, place, *object);
        AddGroup(node, *object);
        AddControl(node, place, *object);
    }
    if (Sample::IsOn() && node.Has("sample")) {
        auto* sample = object->AddComponent<Sample>();
        sample->m_Values = node.Get("sample");
        sample->m_Cell = node.Get("of");
    }
    // "+" lines go before SetFields, so that settings on the node's own line can reach their
    // components too.
    for (const auto& child : node.children)
        if (child->kind == "+") AddComponentLine(*child, *object);
    SetFields(node, *object);
    for (const auto& child : node.children)
        if (child->kind != "+") MakeNode(*child, {object, &node, isUI});

    // Runs while the node's own components are still on the stack, so a node can handle its own
    // events.
    BindHandler(node, *object);
    // The children are bound by now, so GatherLists and FindInWorld fill only what no child has
    // claimed.
    while (m_Owners.size() > outerOwners) {
        Component& owner = *m_Owners.back();
        LinkTemplates(node, owner);
        GatherLists(owner);
        if (!isUI) FindInWorld(owner);
        m_Owners.pop_back();
    }
    // The node's own components are off the stack here: its name fills a field of an enclosing
    // component, never one of its own. At the root the stack is empty and nothing is bound.
    Bind(node, node.name, *object);
    for (const std::string& alias : node.aliases) Bind(node, alias, *object);
    return object;
}

void TemplateMaker::AddComponentLine(const TemplateNode& line, Object& object) {
    const reflect::Record* type = reflect::Register::Find(line.name);
    // A record that is known but has no makeComponent can't be created and is reported the same
    // way.
    if (!type || !type->makeComponent) return Fail(line, "there is no component '" + line.name + "'");
    Component* component = object.AddComponent(*type);
    // MakeNode pops it together with the node's other owners.
    m_Owners.push_back(component);
    for (const auto& [key, value] : line.settings) {
        // Stricter than SetFields: a key here must be a field of this very component, and layout
        // words are not accepted.
        const reflect::Field* field = type->FindField(key);
        if (field)
            SetField(line, *component, *field, value);
        else
            Fail(line, "'" + key + "' is no field of " + type->name);
    }
}

// ---- places

namespace {
// "fill" covers the parent, "fill=top" lies along its upper edge.
void Cover(UIRect& rect, std::string_view edge) {
    // Must run after PlaceElement has set m_SizeDelta, because an edge keeps that height. With
    // "fill=top h=48" the anchors become (0, 1) and (1, 1), the pivot (0.5, 1) and the size delta
    // (0, 48).
    rect.m_IsFree = true;
    rect.m_FitsWidth = false;
    rect.SetAnchors({0, 0}, {1, 1});
    // Any other value, including left and right, covers the whole parent.
    const bool isAlongEdge = edge == "top" || edge == "bottom";
    if (isAlongEdge) {
        rect.m_Pivot = AnchorFor(edge);
        rect.m_AnchorMin.y = rect.m_AnchorMax.y = rect.m_Pivot.y;
    } else {
        rect.m_FitsHeight = false;
    }
    // The size delta is added to the span between the anchors, so 0 means exactly as wide as the
    // parent.
    rect.m_SizeDelta = {0, isAlongEdge ? rect.m_SizeDelta.y : 0};
}
}

void TemplateMaker::PlaceInWorld(const TemplateNode& node, Object& object) {
    if (node.Has("hidden")) object.SetActive(false);
    if (node.Has("tag")) object.SetTag(node.Get("tag"));
    //    if (node.Has("layer")) object.SetLayer(Layers::Index(node.Get("layer")));
    if (node.Has("rotation")) object.SetLocalRotation(Number(node, "rotation"));
    if (node.Has("scale")) {
        Vec2 scale;
        // If the text doesn't read as a pair it is taken as one number for both axes; if that
        // fails too, the scale is 1.
        if (!TemplateValues::Set(reflect::TypeOf<Vec2>::value, &scale, node.Get("scale")))
            scale.x = scale.y = Number(node, "scale", 1);
        object.SetLocalScale(scale);
    }
    Vec2 at;
    // UI nodes use the same setting for anchor words, so a value that doesn't read as a pair is no
    // problem here and leaves the position alone.
    if (TemplateValues::Set(reflect::TypeOf<Vec2>::value, &at, node.Get("at"))) object.SetLocalPosition(at);
}

void TemplateMaker::PlaceElement(const TemplateNode& node, const Place& place, Object& object) {
    UIRect& rect = UIRect::Of(object);
    const ElementKind& kind = KindOf(node);
    const bool isCanvas = node.kind == "canvas" || node.Has("canvas");
    if (isCanvas) {
        auto* canvas = object.AddComponent<Canvas>();
        canvas->m_SortingOrder = static_cast<int>(Number(node, "order"));
        canvas->m_IsInWorld = node.Has("world");
    }
    const bool isSmallFont = node.Get("font") == "small";
    if (node.kind == "button") rect.m_MinSize.y = isSmallFont ? Theme::kSmallButtonHeight : Theme::kButtonHeight;
    // A button with only an icon has no minimum width and can stay narrow.
    if (node.kind == "button" && (node.text || !node.children.empty())) rect.m_MinSize.x = 120;
    rect.m_SizeDelta = {Number(node, "w", kind.size.x), Number(node, "h", kind.size.y)};
    // The size follows the content only where neither the file nor the kind gives one: a text fits
    // both ways, a toggle stays 68 by 34 unless w or h says otherwise.
    rect.m_FitsWidth = !node.Has("w") && kind.size.x <= 0;
    rect.m_FitsHeight = !node.Has("h") && kind.size.y <= 0;
    rect.m_MaxHeight = Number(node, "max");
    rect.m_Grows = node.Has("grow");
    rect.m_StaysInSafeArea = node.Has("safe");

    // Stretching goes across the parent's direction, which is the width below a column and the
    // height elsewhere. So w holds an element in a column, and h holds it in a row.
    const bool isBelowColumn = place.above && IsColumn(*place.above);
    const bool isHeld = isBelowColumn ? node.Has("w") : node.Has("h");
    // These fill a column's width unasked. Containers with a box of their own, such as panel and
    // card, do not.
    const bool isWide = node.kind == "text" || (IsContainer(node) && KindOf(node).style.empty() && node.kind != "list");
    // In a column a text without w stretches and one with w=200 doesn't; in a row it needs
    // "stretch" itself. Containers also take over the "stretch" of their parent.
    rect.m_Stretches = !isHeld && (node.Has("stretch") || (isBelowColumn && isWide) ||
                                   (place.above && place.above->Has("stretch") && IsContainer(node)));

    const bool isAlone = !place.above || !KindOf(*place.above).group; // nothing lines it up
    // "fill" wins over "at". A canvas on the screen always covers, while one in the world keeps
    // its own size.
    if (node.Has("fill") || (isCanvas && !node.Has("world"))) {
        Cover(rect, node.Get("fill"));
    } else if (place.above && (node.Has("at") || isAlone)) {
        rect.m_IsFree = true;
        // Pivot and anchors share one point, so x and y measure from that corner of the parent to
        // the same corner of the element.
        rect.m_Pivot = AnchorFor(node.Get("at", "top-left"));
        rect.SetAnchors(rect.m_Pivot, rect.m_Pivot);
    }
    // Files count y downward and rects count it upward: x=10 y=20 becomes (10, -20).
    rect.m_Anchored = {Number(node, "x"), -Number(node, "y")};
}

// ---- looks

namespace {
Color ColorOf(const TemplateNode& node, Color otherwise) { return Theme::ColorOf(node.Get("color"), otherwise); }

Color UsualColor(std::string_view style) {
    if (style == "bar" || style == "slider") return Theme::ColorOf("uncommon");
    if (style == "badge") return Color::Hex(0xd93c46);
    return {};
}

// Callers fill this by position, as in {text, size}, so the order of the fields matters.
struct Caption {
    std::string text;
    float size = Theme::kTextFont;
    Color color = Theme::ColorOf("text");
    Align align = Align::Center;
};
Label* AddCaption(Object& object, const Caption& caption) {
    auto* label = object.AddComponent<Label>();
    label->m_Text = caption.text;
    label->m_FontSize = caption.size;
    label->m_Color = caption.color;
    label->m_Align = caption.align;
    // Presses must go through to the control under the text.
    label->m_BlocksPointer = false;
    return label;
}
// Parts made here have no node, so Bind never offers them to a field.
Object* AddChild(Object& parent, const char* name) {
    Object* child = Object::Create(name, &parent);
    child->AddComponent<UIRect>();
    return child;
}
Label* AddCoveringCaption(Object& parent, const Caption& caption, float margin) {
    Object* child = AddChild(parent, "Text");
    UIRect& rect = UIRect::Of(*child);
    rect.m_IsFree = true;
    rect.SetAnchors({0, 0}, {1, 1});
    // The margin is taken off on both sides: 14 makes the caption 28 narrower than its parent, 272
    // in an input 300 wide.
    rect.m_SizeDelta = {-2 * margin, 0};
    return AddCaption(*child, caption);
}

float FontOf(const TemplateNode& node, float otherwise = Theme::kTextFont) {
    return node.Has("font") ? Theme::FontSize(node.Get("font")) : otherwise;
}

// An unknown word gives `otherwise` and isn't reported; AddGroup reads the same setting and knows
// top and bottom as well.
Align AlignOf(const TemplateNode& node, Align otherwise) {
    const std::string align = node.Get("align");
    return align == "left"     ? Align::Left
           : align == "center" ? Align::Center
           : align == "right"  ? Align::Right
                               : otherwise;
}
}

void TemplateMaker::AddLook(const TemplateNode& node, const Place& place, Object& object) {
    const std::string style = StyleOf(node), icon = node.Get("icon"), picture = node.Get("picture");
    // A row's or column's style may also say how it lines up.
    const bool hasBox = Theme::IsStyle(style);
    // "row", "col" and "flat" are allowed although the theme may have no box for them.
    if (!hasBox && !style.empty() && style != "row" && style != "col" && style != "flat")
        Fail(node, "there is no style '" + style + "'" + TemplateNames::Likely(style, Theme::Styles()));
    if (hasBox || node.kind == "image") {
        auto* image = object.AddComponent<Image>();
        if (hasBox) image->m_Style = style;
        image->m_Accent = node.Get("rarity");
        image->m_Radius = Number(node, "radius", -1);
        image->m_Color = ColorOf(node, node.kind == "image" ? Theme::IconColor(icon) : UsualColor(style));
        // Boxes stop the pointer unless "through" is set; plain pictures never do.
        image->m_BlocksPointer = node.kind != "image" && !node.Has("through");
        // 15 percent of the shorter side: 6 without w and h, 9 for 80 by 60.
        if (style == "tile") image->m_Padding = std::min(Number(node, "w", 40), Number(node, "h", 40)) * 0.15f;
        if (node.kind == "image" && !icon.empty()) image->m_Picture = "icon/" + icon;
        // Set after the icon, so a picture wins where both are given.
        if (!picture.empty()) image->m_Picture = picture;
        // Checked for boxes too, because AddButton later shows the same icon in a child of its
        // own.
        if (!icon.empty() && !Picture::Load("icon/" + icon)) Fail(node, "there is no icon '" + icon + "'");
    }
    if (node.kind == "text") AddLabel(node, place, object);
}

void TemplateMaker::AddLabel(const TemplateNode& node, const Place& place, Object& object) {
    const bool isOnButton = place.above && place.above->kind == "button";
    // Without "align", text is centered on a button and in a column with justify=center, and
    // starts at the left elsewhere.
    const bool isCentered =
        isOnButton || (place.above && IsColumn(*place.above) && place.above->Get("justify") == "center");
    // Text made as a child node gets the same color as the button's own caption in AddButton.
    const Color usual = isOnButton ? Theme::ButtonText(StyleOf(*place.above)) : Theme::ColorOf("text");
    Label* label = AddCaption(object, {node.text.value_or(""), FontOf(node), ColorOf(node, usual),
                                       AlignOf(node, isCentered ? Align::Center : Align::Left)});
    label->m_Wraps = node.Has("wrap");
}

void TemplateMaker::AddGroup(const TemplateNode& node, Object& object) {
    const ElementKind& kind = KindOf(node);
    if (!kind.group) return;
    auto* group = object.AddComponent<LayoutGroup>();
    const std::string style = node.Get("style");
    // A list is a grid unless its style says row or col, and from here on m_Kind counts rather
    // than the node's kind.
    group->m_Kind = node.kind == "list" && style == "row"   ? LayoutKind::Row
                    : node.kind == "list" && style == "col" ? LayoutKind::Column
                                                            : *kind.group;
    group->m_Gap.x = group->m_Gap.y = Number(node, "gap", kind.gap);
    // A button that fills its parent gets no inner padding, though "pad" on the next step can
    // still give it some.
    group->SetPadding(node.Has("fill") && node.kind == "button" ? 0 : kind.padding);
    if (node.Has("pad")) SetPadding(node, *group);
    group->m_Columns = static_cast<int>(Number(node, "cols"));
    group->m_FillsColumns = node.Has("cols") && node.Has("stretch");
    group->m_IsSpread = node.Get("justify") == "spread";
    const bool isGrid = group->m_Kind == LayoutKind::Grid;
    // Grids and buttons center their children unless told otherwise; the rest begin at the start.
    const float along = Justify(node, isGrid || node.kind == "button" ? "center" : "start");
    const std::string align = node.Get("align");
    const float across = align == "left" || align == "bottom" ? 0 : align == "right" || align == "top" ? 1 : 0.5f;
    // Along and across swap axes in a column, and y points up, so the start is 1 there. A column
    // with align=left and the usual justify gives (0, 1), the top left; a row with justify=end
    // gives (1, 0.5).
    group->m_ChildAlignment = group->m_Kind == LayoutKind::Column ? Vec2{across, 1 - along} : Vec2{along, across};
    if (node.Has("cell") && !TemplateValues::Set(reflect::TypeOf<Vec2>::value, &group->m_Cell, node.Get("cell")))
        Fail(node, "cell wants WIDTHxHEIGHT");
    // Comes last because MakeScrollable picks its direction from the group's final kind.
    if (node.kind == "list" || node.Has("scroll")) MakeScrollable(node, object);
}

// "pad=8" all around, or "pad=left,top,right,bottom".
void TemplateMaker::SetPadding(const TemplateNode& node, LayoutGroup& group) {
    List<float> pads;
    std::string text = node.Get("pad");
    // Lists of values are separated by '|': "8,4,8,12" becomes "8|4|8|12", which is left 8, top 4,
    // right 8, bottom 12.
    std::replace(text.begin(), text.end(), ',', '|');
    // With two or three numbers, or unreadable ones, the padding set by AddGroup stays.
    if (!TemplateValues::Set(reflect::TypeOf<List<float>>::value, &pads, text) ||
        (pads.size() != 1 && pads.size() != 4))
        return Fail(node, "pad wants one number, or four with commas: left, top, right, bottom");
    // Sets all four sides; with four numbers the other three are replaced below, and the left one
    // stays as set here.
    group.SetPadding(pads[0]);
    if (pads.size() == 1) return;
    group.m_PadTop = pads[1];
    group.m_PadRight = pads[2];
    group.m_PadBottom = pads[3];
}

void TemplateMaker::MakeScrollable(const TemplateNode&, Object& object) {
    auto* group = object.GetComponent<LayoutGroup>();
    group->m_Overflows = true;
    auto* scroll = object.AddComponent<ScrollView>();
    // The group's object is both the view and its own content, so no extra object is needed.
    scroll->m_Content = &object;
    // Rows scroll sideways and every other kind up and down, never both.
    scroll->m_Horizontal = group->m_Kind == LayoutKind::Row;
    scroll->m_Vertical = !scroll->m_Horizontal;
}

// ---- controls

void TemplateMaker::AddButton(const TemplateNode& node, Object& object) {
    constexpr float kLip = 4, kLargestIcon = 24;
    object.AddComponent<Button>()->m_Interactable = !node.Has("disabled");
    auto* group = object.GetComponent<LayoutGroup>();
    if (!group) return;
    const Color color = Theme::ButtonText(StyleOf(node));
    const bool hasText = node.text && !node.text->empty();
    // With only an icon the padding is dropped, even one given by "pad"; the lip below is still
    // added.
    if (!hasText && node.children.empty()) group->SetPadding(0);
    group->m_PadBottom += kLip;
    if (const std::string icon = node.Get("icon"); !icon.empty()) {
        Object* child = AddChild(object, "Icon");
        // Half the button's height but at most 24: h=36 gives 18, h=60 gives 24.
        const float size = node.Has("h") ? std::min(kLargestIcon, Number(node, "h") / 2) : kLargestIcon;
        UIRect::Of(*child).m_SizeDelta = {size, size};
        auto* image = child->AddComponent<Image>();
        image->m_Picture = "icon/" + icon;
        image->m_Color = color;
        image->m_BlocksPointer = false;
    }
    // Without a text of its own the button leaves its content to the child nodes.
    if (!hasText) return;
    Object* child = AddChild(object, "Text");
    UIRect::Of(*child).m_FitsWidth = UIRect::Of(*child).m_FitsHeight = true;
    AddCaption(*child, {*node.text, FontOf(node), ColorOf(node, color), Align::Center});
}

void TemplateMaker::AddControl(const TemplateNode& node, const Place&, Object& object) {
    const std::string text = node.text.value_or("");
    if (node.kind == "button") {
        AddButton(node, object);
    } else if (node.kind == "toggle") {
        auto* toggle = object.AddComponent<Toggle>();
        // On unless the value is exactly "0"; a missing value means on.
        toggle->m_IsOn = node.Get("value", "1") != "0";
        toggle->m_Interactable = !node.Has("disabled");
    } else if (node.kind == "slider") {
        object.AddComponent<Slider>()->m_Value = Number(node, "value");
    } else if (node.kind == "input") {
        constexpr float kMargin = 14;
        auto* field = object.AddComponent<InputField>();
        field->m_Placeholder = text.empty() ? "Type here…" : text;
        // Starts empty; the node's text serves as the placeholder, not as the content.
        field->m_Label = AddCoveringCaption(object, {"", FontOf(node), Theme::ColorOf("dim"), Align::Left}, kMargin);
    } else if (node.kind == "bar") {
        object.GetComponent<Image>()->m_FillAmount = Number(node, "value", 1);
        // The caption has to fit the bar: at the usual height of 18 it is at most 14.04, and never
        // above the small font.
        const float size = std::min(Theme::kSmallFont, Number(node, "h", KindOf(node).size.y) * 0.78f);
        // An empty text still makes the caption; only a node without any text goes without.
        if (node.text) AddCoveringCaption(object, {text, size}, 0);
    }
}

// ---- fields

void TemplateMaker::SetFields(const TemplateNode& node, Object& object) {
    static const std::vector<std::string_view> s_Keys = TemplateParser::Keys();
    static const std::vector<std::string_view> s_Flags = TemplateParser::Flags();
    for (const auto& [key, value] : node.settings) {
        const reflect::Field* field = nullptr;
        // The first component with such a field takes the value, so the order in which components
        // were added decides between equal names.
        for (std::size_t i = 0; i < object.Components().size() && !field; i++) {
            Component& component = *object.Components()[i];
            field = component.GetRecord().FindField(key);
            if (field) SetField(node, component, *field, value);
        }
        const auto isKnown = [&](const auto& words) {
            return std::find(words.begin(), words.end(), key) != words.end();
        };
        // Words read by the placing and look steps are fine without a field. A key can be both,
        // and then it works in both places.
        if (!field && !isKnown(s_Keys) && !isKnown(s_Flags))
            Fail(node, "unknown setting '" + key + "'" + TemplateNames::Likely(key, s_Keys));
    }
}

void TemplateMaker::SetField(const TemplateNode& node, Component& component, const reflect::Field& field,
                             const std::string& value) {
    // A reference can't be set yet because its target may not exist. The link keeps pointers to
    // the node and the component, so both must last until Make has resolved it.
    if (field.type->ref)
        m_Links.push_back({&component, &field, value, &node});
    else if (!TemplateValues::Set(*field.type, field.In(&component), value))
        Fail(node, std::string(field.name) + " wants " + std::string(TemplateValues::Describe(*field.type)) +
                       ", not '" + value + "'");
}

void TemplateMaker::Resolve(const Link& link, Object& root) {
    const reflect::RefBox& ref = *link.field->type->ref;
    void* place = link.field->In(link.component);
    // A target with a slash is tried as a template path first. Anything else is looked up in this
    // tree, the root included, and only then among the templates.
    Object* target = link.target.find('/') != std::string::npos ? Resources::LoadTemplate(link.target) : nullptr;
    if (!target) target = root.Name() == link.target ? &root : root.FindBelow(link.target);
    if (!target) {
        const std::string path = TemplateFiles::PathOf(link.target);
        target = path.empty() ? nullptr : Resources::LoadTemplate(path);
    }
    if (!target) return Fail(*link.node, "there is neither an object nor a template '" + link.target + "'");
    Point(ref, place, *target);
    // Point leaves the reference null when neither the target nor a component on it has the wanted
    // type.
    if (!ref.get(place)) Fail(*link.node, "'" + link.target + "' is no " + link.field->type->record->name);
}

// Lets the reference lead to the object or to the component of its type there.
void TemplateMaker::Point(const reflect::RefBox& ref, void* place, Object& target) {
    // Tries the object and then its components in order, and stops at the first one the reference
    // accepts.
    ref.set(place, &target);
    for (std::size_t i = 0; i < target.Components().size() && !ref.get(place); i++)
        ref.set(place, target.Components()[i].get());
}

void TemplateMaker::Bind(const TemplateNode& node, const std::string& name, Object& object) {
    if (name.empty()) return;
    // Innermost owner first, so a nested component hides a field of the same name further out.
    for (auto owner = m_Owners.rbegin(); owner != m_Owners.rend(); ++owner) {
        const reflect::Field* field = (*owner)->GetRecord().FindField(name);
        if (!field) continue;
        const bool isList = field->type->kind == reflect::Kind::List;
        const reflect::Type& type = isList ? *field->type->item : *field->type;
        // A field that holds no reference doesn't end the search; an owner further out may still
        // have a fitting one.
        if (!type.ref) continue;
        void* place = field->In(*owner);
        // Every node of this name adds an item, so the list follows the order in which the nodes
        // are finished.
        if (isList) place = field->type->box->add(place);
        Point(*type.ref, place, object);
        if (type.ref->get(place)) return;
        // The component may sit deeper, as when a named panel holds the wanted label. Adding one
        // is the last resort, and only for the types in MayAdd.
        Component* wanted = FindBelow(object, *type.record);
        if (!wanted && MayAdd(*type.record)) wanted = object.AddComponent(*type.record);
        if (!wanted && node.kind == "bar" && type.record == &reflect::recordOf<Slider>) {
            wanted = object.AddComponent<Slider>();
            wanted->SetEnabled(false); // code moves it, not a finger
        }
        type.ref->set(place, wanted);
        if (!wanted) Fail(node, "'" + name + "' wants a " + type.record->name + ", not a " + node.kind);
        return;
    }
}

void TemplateMaker::BindHandler(const TemplateNode& node, Object& object) {
    if (node.handler.empty()) return;
    std::vector<std::string_view> known;
    for (auto owner = m_Owners.rbegin(); owner != m_Owners.rend(); ++owner) {
        const reflect::Record& type = (*owner)->GetRecord();
        if (type.FindMethod(node.handler)) return SetHandler(node, object, *owner);
        // Reached only for owners without the handler: their method names, inherited ones too, are
        // gathered for the suggestion in the message.
        for (const reflect::Record* r = &type; r; r = r->base)
            for (std::size_t i = 0; i < r->methodCount; i++) known.push_back(r->methods[i].name);
    }
    Fail(node, "there is no handler '" + node.handler + "'" + TemplateNames::Likely(node.handler, known));
}

void TemplateMaker::SetHandler(const TemplateNode& node, Object& object, Component* owner) {
    // The controls need no common base for this, just members with these names.
    const auto set = [&](auto& control) {
        control.m_Target = owner;
        control.m_Method = node.handler;
    };
    if (auto* toggle = object.GetComponent<Toggle>()) {
        set(*toggle);
        toggle->m_Argument = node.argument;
    } else if (auto* slider = object.GetComponent<Slider>()) {
        set(*slider);
    } else {
        // Whatever is neither toggle nor slider becomes a button, so a handler on an image or a
        // panel makes it pressable.
        auto* button = object.GetOrAddComponent<Button>();
        set(*button);
        button->m_Argument = node.argument;
    }
}

// m_PrefabShopItem without a value leads to the template ShopItem, else to the one named after its type.
void TemplateMaker::LinkTemplates(const TemplateNode& node, Component& owner) {
    for (const TemplateFields::Item& item : TemplateFields::Of(owner.GetRecord())) {
        // A setting on the node has priority over the template found by name.
        if (item.role != TemplateFields::Role::Template || item.isList || node.Has(item.name)) continue;
        for (const std::string& name : {TemplateFields::TemplateName(item), std::string(item.type->name)})
            if (!TemplateFiles::PathOf(name).empty()) {
                // The first name with a template wins. If neither has one the field stays as it
                // is, and nothing is reported.
                m_Links.push_back({&owner, item.field, TemplateFiles::PathOf(name), &node});
                break;
            }
    }
}

// A list of components that no line names takes all of their kind.
void TemplateMaker::GatherLists(Component& owner) {
    owner.GetRecord().EachField([&](const reflect::Field& field) {
        const reflect::Type& type = *field.type;
        // Lists of plain objects are left out, since every object below would match.
        if (type.kind != reflect::Kind::List || !type.item->ref || type.item->record == &reflect::recordOf<Object>)
            return;
        void* list = field.In(&owner);
        // A list that is null counts as empty and is filled; one that already has items from Bind
        // or a setting is kept as it is.
        if (const std::size_t count = type.box->count(list); count != reflect::kNull && count > 0) return;
        std::vector<Component*> found;
        // The search includes the owner's own object, and the items come in tree order.
        CollectBelow(*owner.GetObject(), *type.item->record, found);
        for (Component* component : found) type.item->ref->set(type.box->add(list), component);
    });
}

// In the world a field without a line of its name takes what there is of its type, if anything.
void TemplateMaker::FindInWorld(Component& owner) {
    owner.GetRecord().EachField([&](const reflect::Field& field) {
        // Fields for plain objects are skipped, as the owner's own object would always match.
        if (!field.type->ref || field.type->record == &reflect::recordOf<Object>) return;
        void* place = field.In(&owner);
        // A field whose link is still waiting is null here and may get a component for now;
        // Resolve runs later and replaces it with the named target.
        if (!field.type->ref->get(place))
            field.type->ref->set(place, FindBelow(*owner.GetObject(), *field.type->record));
    });
}
