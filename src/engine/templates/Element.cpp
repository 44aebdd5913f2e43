/*
 * Turns one completed template node into components on its object. Make leads through it: canvas,
 * size, place, look, group and then the control of that kind. The order matters, as SetPlace asks
 * for the canvas and overrides parts of the size, and AddButton and AddBar change the group and
 * the image made before them. What the node doesn't say comes from kKinds. A setting that can't be
 * read goes to m_Fail, and the element is still made without it. The node above is only read, to
 * learn how it lines up its children.
 */
#include "engine/templates/Element.h"

#include "engine/templates/Names.h"
#include "engine/templates/Templates.h"
#include "engine/templates/Values.h"
#include "engine/ui/pointer/ClickListener.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Number.h"

namespace {

// What a kind is where the file doesn't say.
struct ElementKind {
    std::string_view name;
    Vec2 size; // zero: by its content
    std::string_view style;
    // Without one the children aren't lined up, and SetPlace gives each a free place by its "at".
    std::optional<LayoutKind> group;
    float padding = 0, gap = 10;
};
constexpr ElementKind kKinds[] = {
    {"row", {}, "", LayoutKind::Row},
    {"col", {}, "", LayoutKind::Column},
    {"flow", {}, "", LayoutKind::Flow},
    {"grid", {}, "", LayoutKind::Grid},
    {"cols", {}, "", LayoutKind::Columns},
    {"panel", {}, "panel", LayoutKind::Column, 16},
    {"card", {}, "card", LayoutKind::Column, 10},
    {"list", {}, "", LayoutKind::Grid},
    {"button", {}, "secondary", LayoutKind::Row, 14, 8},
    {"image", {40, 40}, "", {}},
    {"toggle", {68, 34}, "toggle", {}},
    {"slider", {220, 34}, "slider", {}},
    {"input", {300, 48}, "input", {}},
    {"bar", {120, 18}, "bar", {}},
    {"dot", {16, 16}, "dot", {}},
};
constexpr ElementKind kOthers{"", {}, "", {}}; // free, rect, text, gap, canvas

const ElementKind& KindOf(const TemplateNode& node) {
    for (const ElementKind& kind : kKinds)
        if (kind.name == node.kind) return kind;
    return kOthers;
}
std::string StyleOf(const TemplateNode& node) { return node.Get("style", KindOf(node).style); }
bool IsContainer(const TemplateNode& node) {
    // A button lines up its icon and caption but doesn't stretch as rows and columns do. A free
    // one has no group, yet counts as a container.
    return (KindOf(node).group && node.kind != "button") || node.kind == "free";
}
bool IsColumn(const TemplateNode& node) { return KindOf(node).group == LayoutKind::Column; }

// Where "top-right" or "center" is.
Vec2 Spot(std::string_view at) {
    const auto says = [&](std::string_view word) { return at.find(word) != std::string_view::npos; };
    // Counted from the bottom left: "top-right" is {1, 1}, "top" is {0.5, 1}, and "center", which
    // names no side, is {0.5, 0.5}.
    return {says("left") ? 0.0f : says("right") ? 1 : 0.5f, says("bottom") ? 0.0f : says("top") ? 1 : 0.5f};
}

Object* AddChild(Object& parent, const char* name) {
    Object* child = Object::Create(name, &parent);
    child->AddComponent<UIRect>();
    return child;
}

bool HasLetters(std::string_view text) {
    // Unsigned, because isalpha is undefined for the negative values that a plain char can have
    // outside ASCII.
    return std::ranges::any_of(text, [](unsigned char c) { return std::isalpha(c); });
}

struct Caption {
    std::string text;
    float size = Theme::kTextFont;
    Color color;
    Align align = Align::Center;

    Label* AddTo(Object& object) const {
        auto* label = object.AddComponent<Label>();
        label->m_Text = text;
        label->m_FontSize = size;
        label->m_Color = color;
        label->m_Align = align;
        label->m_BlocksPointer = false;
        // A caption such as "12 / 50" has no letters and isn't registered.
        if (HasLetters(text)) Templates::RegisterForWords::AddTo(object);
        return label;
    }
    Label* Cover(Object& parent, float margin) const {
        Object* child = AddChild(parent, "Text");
        UIRect& rect = UIRect::Of(*child);
        rect.m_IsFree = true;
        rect.SetAnchors({0, 0}, {1, 1});
        // With the anchors at the parent's corners this is the difference from its size: a margin
        // of 14 in a width of 300 leaves 272.
        rect.m_SizeDelta = {-2 * margin, 0};
        return AddTo(*child);
    }
};

}

TemplateElement::TemplateElement(const TemplateNode& node, const TemplateNode* above, Object& object, Fail fail)
    : m_Node(node), m_Above(above), m_Object(object), m_Rect(UIRect::Of(object)), m_Fail(std::move(fail)) {}

float TemplateElement::Number(std::string_view key, float otherwise) const {
    // A missing key is no mistake and gives the usual value silently. One that isn't a number
    // gives the same value but is reported.
    if (!m_Node.Has(key)) return otherwise;
    const auto number = ParseNumber<float>(m_Node.Get(key));
    if (!number) m_Fail(std::string(key) + " wants a number, not '" + m_Node.Get(key) + "'");
    return number.value_or(otherwise);
}
float TemplateElement::FontSize() const {
    const float size = Theme::FontSize(m_Node.Get("font", "text"));
    // A size of 0 or less means that the theme doesn't know the name. The text is then made in the
    // usual size.
    if (size <= 0) m_Fail("there is no font '" + m_Node.Get("font") + "'");
    return size > 0 ? size : Theme::kTextFont;
}
Color TemplateElement::ColorOr(Color otherwise) const {
    const std::string name = m_Node.Get("color");
    if (!name.empty() && !Theme::IsColor(name)) m_Fail("there is no colour '" + name + "'");
    return Theme::ColorOf(name, otherwise);
}

void TemplateElement::Make() {
    if (m_Node.kind == "canvas" || m_Node.Has("canvas")) MakeCanvas();
    SetSize();
    SetPlace();
    // A picture sets its own style, since it needs an Image with or without one, while AddBox
    // makes one only for a style.
    if (m_Node.kind == "image")
        AddPicture();
    else
        AddBox();
    if (KindOf(m_Node).group) AddGroup();
    const struct {
        std::string_view kind;
        void (TemplateElement::*add)();
    } kControls[] = {{"text", &TemplateElement::AddLabel},    {"button", &TemplateElement::AddButton},
                     {"toggle", &TemplateElement::AddToggle}, {"slider", &TemplateElement::AddSlider},
                     {"input", &TemplateElement::AddInput},   {"bar", &TemplateElement::AddBar}};
    for (const auto& control : kControls)
        if (m_Node.kind == control.kind) (this->*control.add)();
}

// ---- places

void TemplateElement::MakeCanvas() {
    auto* canvas = m_Object.AddComponent<Canvas>();
    canvas->m_SortingOrder = static_cast<int>(Number("order"));
    canvas->m_IsInWorld = m_Node.Has("world");
}

void TemplateElement::SetSize() {
    const Vec2 usual = KindOf(m_Node).size;
    m_Rect.m_SizeDelta = {Number("w", usual.x), Number("h", usual.y)};
    // A side fits its content only if neither the file nor the kind gives its size: a row with
    // h=36 fits its width alone, an image neither.
    m_Rect.m_FitsWidth = !m_Node.Has("w") && usual.x <= 0;
    m_Rect.m_FitsHeight = !m_Node.Has("h") && usual.y <= 0;
    m_Rect.m_MaxHeight = Number("max");
    m_Rect.m_Grows = m_Node.Has("grow");
    if (m_Node.kind != "button") return;
    // A button with just an icon has no least width, so it can be as narrow as its w says. The
    // least height holds for both.
    const bool hasCaption = m_Node.text || !m_Node.children.empty();
    m_Rect.m_MinSize = {hasCaption ? Theme::kButtonWidth : 0,
                        m_Node.Get("font") == "small" ? Theme::kSmallButtonHeight : Theme::kButtonHeight};
}

void TemplateElement::SetPlace() {
    const bool isBelowColumn = m_Above && IsColumn(*m_Above);
    // This leaves rows, columns, flows, grids and free ones. Panels and cards have a box of their
    // own and keep their width in a column.
    const bool isLine = IsContainer(m_Node) && KindOf(m_Node).style.empty() && m_Node.kind != "list";
    const bool fillsColumn = isBelowColumn && (isLine || m_Node.kind == "text");
    // "stretch" on the node above is handed down to the containers in it, but not to its buttons,
    // texts or pictures.
    const bool fillsAsOthers = m_Above && m_Above->Has("stretch") && IsContainer(m_Node);
    // Stretching goes across the parent's direction, so in a column it is the width and elsewhere
    // the height. A size given for that side wins: a row with w=200 in a column stays at 200.
    m_Rect.m_Stretches =
        !m_Node.Has(isBelowColumn ? "w" : "h") && (m_Node.Has("stretch") || fillsColumn || fillsAsOthers);
    m_Rect.m_StaysInSafeArea = m_Node.Has("safe");

    const auto* canvas = m_Object.GetComponent<Canvas>();
    // An "at" takes the node out of the parent's group and gives it a free place.
    const bool isLinedUp = m_Above && KindOf(*m_Above).group && !m_Node.Has("at");
    // A canvas on the screen fills it without being told to. One in the world keeps its size.
    const std::string fill = m_Node.Get("fill", canvas && !canvas->m_IsInWorld ? "1" : "");
    if (fill == "top" || fill == "bottom") { // along that edge
        m_Rect.m_IsFree = true;
        m_Rect.m_Pivot = Spot(fill);
        // Both anchors are at the height of that edge, so the width follows the parent while the
        // height stays as SetSize left it.
        m_Rect.SetAnchors({0, m_Rect.m_Pivot.y}, {1, m_Rect.m_Pivot.y});
        m_Rect.m_SizeDelta.x = 0;
        m_Rect.m_FitsWidth = false;
    } else if (!fill.empty()) {
        m_Rect.m_IsFree = true;
        m_Rect.SetAnchors({0, 0}, {1, 1});
        // The anchors alone give the size now. A w or h left in here would be added to the
        // parent's size.
        m_Rect.m_SizeDelta = {};
        m_Rect.m_FitsWidth = m_Rect.m_FitsHeight = false;
    } else if (m_Above && !isLinedUp) {
        m_Rect.m_IsFree = true;
        m_Rect.m_Pivot = Spot(m_Node.Get("at", "top-left"));
        // Pivot and anchors are the same spot, so "top-right" lays the element's own top right
        // corner on the parent's.
        m_Rect.SetAnchors(m_Rect.m_Pivot, m_Rect.m_Pivot);
    }
    // In templates y counts downwards, here upwards: the dialog's close slot with y=-14 ends up 14
    // above the panel's corner.
    m_Rect.m_Anchored = {Number("x"), -Number("y")};
}

// ---- looks

void TemplateElement::AddBox() {
    const std::string style = StyleOf(m_Node);
    // Must come before the check below, which would report them as unknown styles.
    if (style.empty() || style == "row" || style == "col") return; // these say how it lines up its children
    if (!Theme::IsStyle(style))
        return m_Fail("there is no style '" + style + "'" + TemplateNames::Likely(style, Theme::Styles()));
    auto* box = m_Object.AddComponent<Image>();
    box->m_Style = style;
    box->m_Accent = m_Node.Get("rarity");
    box->m_Radius = Number("radius", -1);
    box->m_Color = ColorOr(Theme::UsualColor(style));
    box->m_BlocksPointer = !m_Node.Has("through");
}

void TemplateElement::AddPicture() {
    auto* image = m_Object.AddComponent<Image>();
    // A picture wins over an icon when the node has both.
    const std::string icon = m_Node.Has("picture") ? "" : m_Node.Get("icon");
    image->m_Picture = icon.empty() ? m_Node.Get("picture") : "icon/" + icon;
    image->m_Color = ColorOr(icon.empty() ? Color() : Theme::IconColor(icon));
    image->m_BlocksPointer = false;
    if (m_Node.Has("style")) {
        image->m_Style = m_Node.Get("style");
        image->m_Radius = Number("radius", -1);
        // The shorter side counts, so the usual 40 by 40 gets 6 on each side.
        image->m_Padding = std::min(m_Rect.m_SizeDelta.x, m_Rect.m_SizeDelta.y) * 0.15f;
    }
    if (!icon.empty() && !Picture::Load(image->m_Picture)) m_Fail("there is no icon '" + icon + "'");
}

void TemplateElement::AddLabel() {
    const bool isOnButton = m_Above && m_Above->kind == "button";
    // Templates in a plain frame are columns with justify=center unless they say otherwise, so
    // their texts are centred without an align.
    const bool isCentered = isOnButton || (m_Above && IsColumn(*m_Above) && m_Above->Get("justify") == "center");
    const std::string align = m_Node.Get("align", isCentered ? "center" : "left");
    Label* label = Caption{.text = m_Node.text.value_or(""),
                           .size = FontSize(),
                           .color = ColorOr(isOnButton ? Theme::ButtonText(StyleOf(*m_Above)) : Theme::ColorOf("text")),
                           .align = align == "center"  ? Align::Center
                                    : align == "right" ? Align::Right
                                                       : Align::Left}
                       .AddTo(m_Object);
    label->m_Wraps = m_Node.Has("wrap");
}

// ---- groups

void TemplateElement::AddGroup() {
    const ElementKind& kind = KindOf(m_Node);
    auto* group = m_Object.AddComponent<LayoutGroup>();
    const std::string style = m_Node.Get("style"), align = m_Node.Get("align");
    // Make calls this only for kinds that have a group, so there is a value here.
    group->m_Kind = *kind.group;
    // A list is a grid by itself. On it, these two styles choose a direction and not a box.
    if (m_Node.kind == "list" && style == "row") group->m_Kind = LayoutKind::Row;
    if (m_Node.kind == "list" && style == "col") group->m_Kind = LayoutKind::Column;
    group->m_Gap.x = group->m_Gap.y = Number("gap", kind.gap);
    group->SetPadding(kind.padding);
    // After the kind's own padding, which it replaces.
    if (m_Node.Has("pad")) SetPadding(*group);
    group->m_Columns = static_cast<int>(Number("cols"));
    group->m_FillsColumns = m_Node.Has("cols") && m_Node.Has("stretch");
    if (m_Node.Has("cell") && !TemplateValues::Set(reflect::TypeOf<Vec2>::value, &group->m_Cell, m_Node.Get("cell")))
        m_Fail("cell wants WIDTHxHEIGHT");

    const bool isCentered = group->m_Kind == LayoutKind::Grid || m_Node.kind == "button";
    const std::string justify = m_Node.Get("justify", isCentered ? "center" : "start");
    const float along = justify == "center" ? 0.5f : justify == "end" ? 1 : 0;
    const float across = align == "left" || align == "bottom" ? 0 : align == "right" || align == "top" ? 1 : 0.5f;
    // The alignment counts upwards but a column starts at the top, so its share is turned round:
    // justify=start gives along 0 and so y 1. In the other kinds the two axes change places.
    group->m_ChildAlignment = group->m_Kind == LayoutKind::Column ? Vec2{across, 1 - along} : Vec2{along, across};
    // For "spread", along stays 0, as it does for "start".
    group->m_IsSpread = justify == "spread";
    if (m_Node.kind == "list" || m_Node.Has("scroll")) MakeScrollable(*group);
}

// "pad=8" all around, or "pad=left,top,right,bottom".
void TemplateElement::SetPadding(LayoutGroup& group) {
    List<float> pads;
    std::string text = m_Node.Get("pad");
    // The list is read with '|' between its values, so the commas of the template are changed
    // first.
    std::replace(text.begin(), text.end(), ',', '|');
    const bool areNumbers = TemplateValues::Set(reflect::TypeOf<List<float>>::value, &pads, text);
    if (!areNumbers || (pads.size() != 1 && pads.size() != 4))
        return m_Fail("pad wants one number, or four with commas: left, top, right, bottom");
    // The first number goes to all sides and the other three then replace theirs: "16,88,16,16"
    // leaves 16 on the left and puts 88 on top.
    group.SetPadding(pads[0]);
    if (pads.size() == 1) return;
    group.m_PadTop = pads[1];
    group.m_PadRight = pads[2];
    group.m_PadBottom = pads[3];
}

void TemplateElement::MakeScrollable(LayoutGroup& group) {
    group.m_Overflows = true;
    auto* scroll = m_Object.AddComponent<ScrollView>();
    // The element scrolls its own children, so it is view and content in one.
    scroll->m_Content = &m_Object;
    // Only a row moves sideways. Grids, flows and columns move up and down.
    scroll->m_Horizontal = group.m_Kind == LayoutKind::Row;
    scroll->m_Vertical = !scroll->m_Horizontal;
}

// ---- controls

void TemplateElement::AddButton() {
    constexpr float kLip = 4, kLargestIcon = 24; // the lip is the dark edge below the face
    m_Object.AddComponent<Button>()->m_Interactable = !m_Node.Has("disabled");
    ClickListener::AddToButton(m_Object);
    // Made by AddGroup just before, because the kind button has a group.
    auto& group = *m_Object.GetComponent<LayoutGroup>();
    const Color color = Theme::ButtonText(StyleOf(m_Node));
    const bool hasText = m_Node.text && !m_Node.text->empty();
    // An icon alone gets no padding, not even one from "pad", so that it has the room of a small
    // button to itself.
    if (!hasText && m_Node.children.empty()) group.SetPadding(0);
    // Added after the padding is settled, so the content sits in the middle of the face: the usual
    // 14 becomes 18 below, and an icon alone has 4.
    group.m_PadBottom += kLip;
    if (const std::string icon = m_Node.Get("icon"); !icon.empty()) {
        Object* child = AddChild(m_Object, "Icon");
        // Half the button's height, but 24 at most: h=36 gives 18, h=80 gives 24, and so does a
        // button without h.
        const float size = std::min(kLargestIcon, Number("h", 2 * kLargestIcon) / 2);
        UIRect::Of(*child).m_SizeDelta = {size, size};
        auto* image = child->AddComponent<Image>();
        image->m_Picture = "icon/" + icon;
        image->m_Color = color;
        image->m_BlocksPointer = false;
        if (!Picture::Load(image->m_Picture)) m_Fail("there is no icon '" + icon + "'");
    }
    if (!hasText) return;
    Object* child = AddChild(m_Object, "Text");
    UIRect::Of(*child).m_FitsWidth = UIRect::Of(*child).m_FitsHeight = true;
    Caption{*m_Node.text, FontSize(), ColorOr(color)}.AddTo(*child);
}

void TemplateElement::AddToggle() {
    auto* toggle = m_Object.AddComponent<Toggle>();
    // On unless the value is exactly 0, so also when there is none.
    toggle->m_IsOn = m_Node.Get("value", "1") != "0";
    toggle->m_Interactable = !m_Node.Has("disabled");
}
void TemplateElement::AddSlider() {
    auto* slider = m_Object.AddComponent<Slider>();
    slider->m_Value = Number("value");
    slider->m_Interactable = !m_Node.Has("disabled");
}
void TemplateElement::AddInput() {
    constexpr float kMargin = 14;
    auto* field = m_Object.AddComponent<InputField>();
    // The node's text is the hint of an empty field, not what has been typed. The label itself
    // starts empty.
    field->m_Placeholder = m_Node.text.value_or("Type here…");
    field->m_Label = Caption{"", FontSize(), Theme::ColorOf("dim"), Align::Left}.Cover(m_Object, kMargin);
    // Cover leaves the full height. This takes 7 off above and below, so the usual 48 leaves 34
    // for the text.
    UIRect::Of(*field->m_Label->GetObject()).m_SizeDelta.y = -kMargin;
}
void TemplateElement::AddBar() {
    m_Object.GetComponent<Image>()->m_FillAmount = Number("value", 1);
    // The text has to fit into the bar: at the usual height of 18 it is at most about 14, however
    // large the small font is.
    const float size = std::min(Theme::kSmallFont, m_Rect.m_SizeDelta.y * 0.78f);
    if (m_Node.text) Caption{*m_Node.text, size, Theme::ColorOf("text")}.Cover(m_Object, 0);
}
