/*
 * Completes the parsed tree of one component in place. Build takes the root's own lines out,
 * resolves their kinds, makes the frame around them and then hands them to its slots. Resolve
 * leaves a component inside to ResolveWidget, which runs a further builder on it, so the two call
 * each other down the tree. m_Slots holds plain pointers into the tree, and several names may
 * share one node. Problems are collected while the work goes on, mostly with a plain kind in place
 * of the one that wasn't found.
 */
#include "engine/templates/Builder.h"

#include "engine/draw/Renderers.h"
#include "engine/templates/Files.h"
#include "engine/templates/Names.h"
#include "engine/templates/Parser.h"
#include "engine/ui/widgets/Theme.h"

using Templates::Frame;

namespace {
// Each frame has to give all of these names a node, because FillSlot follows the pointer under a
// name without a look.
constexpr const char* kSlots[] = {"title", "body", "buttons", "close", "content", "side", "panel"};

bool IsSlot(std::string_view name) { return std::find(std::begin(kSlots), std::end(kSlots), name) != std::end(kSlots); }

bool SetFirstText(TemplateNode& node, const std::string& text) {
    if (node.kind == "text" || (node.kind == "button" && node.children.empty())) {
        node.text = text;
        return true;
    }
    // Stops at the first child that takes the text, so only one node gets it. A button with
    // children is searched, not written to.
    return std::any_of(node.children.begin(), node.children.end(),
                       [&](auto& child) { return SetFirstText(*child, text); });
}

// Code may fill what is empty now.
bool ShowsAnything(const TemplateNode& node) {
    return std::any_of(node.children.begin(), node.children.end(), [](auto& child) { return !child->Has("hidden"); });
}
}

TemplateBuilder::TemplateBuilder(TemplateNode& root, const reflect::Record& type, Frame frame, bool isPart,
                                 Problems& problems)
    : m_Root(root),
      m_Type(type),
      m_Frame(frame),
      m_IsPart(isPart),
      m_Problems(problems),
      m_Items(TemplateFields::Of(type)) {}

void TemplateBuilder::Fail(const Node& node, const std::string& what) {
    m_Problems.push_back(node.file + ":" + std::to_string(node.line) + ": " + what);
}

void TemplateBuilder::Build() {
    static int s_Depth = 0;
    constexpr int kDeepest = 8;
    // Counts the builds that run inside one another, whatever their types. Eight may be open; the
    // ninth reports and leaves its node as it is, which ends a component that contains itself.
    if (s_Depth == kDeepest) return Fail(m_Root, std::string(m_Type.name) + " contains itself");
    const struct Deeper {
        Deeper() { s_Depth++; }
        // Counts down on each way out of Build, also when something throws.
        ~Deeper() { s_Depth--; }
    } deeper;
    m_Root.isResolved = true;
    // The frame is added to this same root, so the own lines have to be out of it before MakeFrame
    // and come back through the slots.
    std::vector<TemplateNodePtr> own = std::move(m_Root.children);
    m_Root.children.clear();
    // By reference, because ResolveWidget may put another node in the pointer's place. It comes
    // before the filling, which needs to know which lines are slots.
    for (TemplateNodePtr& node : own) Resolve(node, true);
    MakeFrame();
    for (TemplateNodePtr& node : own) {
        if (node->kind == "slot")
            FillSlot(*node);
        else
            (node->kind == "+" ? &m_Root : m_Slots["body"])->Add(std::move(node));
    }
    // After the filling, since a dialog may have put its own children into the close slot. Hiding
    // comes last, when it is settled what each slot holds.
    if (m_Frame == Frame::Dialog) AddClosing();
    HideEmptySlots();
}

// ---- lines

void TemplateBuilder::ResolveChildren() {
    // Not as top lines: without a frame there are no slots that a name could mean.
    for (TemplateNodePtr& child : m_Root.children) Resolve(child, false);
}

void TemplateBuilder::Resolve(TemplateNodePtr& node, bool isTop) {
    // A line that an outer builder has resolved is left alone here. Its name belongs to the outer
    // type, and this one would report it as unknown.
    if (node->isResolved || node->kind == "+") return;
    node->isResolved = true;
    const Item* item = TemplateFields::Find(m_Items, node->name);
    // Names that are no fields aren't counted, and a list may be placed more than once.
    if (item && !m_Placed.insert(node->name).second && !item->isList)
        Fail(*node, "'" + node->name + "' is placed twice");
    if (node->kind.empty()) node->kind = KindFor(*node, item, isTop);
    if (reflect::Register::Find(node->kind)) return ResolveWidget(node);
    if (node->kind == "list") FindCell(*node);
    for (TemplateNodePtr& child : node->children) Resolve(child, false);
}

std::string TemplateBuilder::KindFor(Node& node, const Item* item, bool isTop) {
    // A field wins over a slot of the same name: with a field called title, a title line shows
    // that field.
    if (!item && isTop && IsSlot(node.name)) return "slot";
    if (!item) {
        std::vector<std::string_view> known(std::begin(kSlots), std::end(kSlots));
        for (const Item& other : m_Items) known.push_back(other.Name());
        Fail(node, "'" + node.name + "' is no field of " + m_Type.name + TemplateNames::Likely(node.name, known));
        // The line stays in the tree as text without a name, so the rest is still built and its
        // problems are found too.
        node.name.clear();
        return "text";
    }
    if (item->IsTemplate()) {
        Fail(node, "'" + node.name + "' is a template: write " + node.name + "=NAME on the first line");
        node.name.clear();
        return "rect";
    }
    // The type's name becomes the kind, which Resolve then looks up in the register to complete it
    // as a component.
    if (item->type->makeComponent && !TemplateFields::IsElement(*item->type)) return item->type->name;
    if (Theme::IsButtonStyle(node.Get("style"))) return "button";
    const std::string_view kind = TemplateFields::KindOf(*item->type);
    if (kind.empty())
        Fail(node, "'" + node.name + "' can be anything: begin the line with a kind, such as row or button");
    return kind.empty() ? "rect" : std::string(kind);
}

// The lists of a component with just one template are filled with that one.
void TemplateBuilder::FindCell(Node& list) const {
    // With none or several there is no telling which one is meant, so the list is left as it is.
    if (std::ranges::count_if(m_Items, &Item::IsTemplate) != 1) return;
    const std::string path = std::ranges::find_if(m_Items, &Item::IsTemplate)->TemplatePath();
    // "shop/Cell" gives "Cell". Without a slash, npos + 1 wraps round to 0 and the whole path is
    // kept.
    if (!path.empty()) list.Default("of", path.substr(path.rfind('/') + 1));
}

// A component with fields of its own is completed like a template, from its own file where it has one.
void TemplateBuilder::ResolveWidget(TemplateNodePtr& node) {
    node->type = reflect::Register::Find(node->kind);
    if (node->type->IsA(reflect::recordOf<Renderer>)) { // it draws itself
        node->kind = "rect";
        return;
    }
    // Must come before the inner builder runs, since that knows the fields of the widget's type
    // but not those of this one.
    ResolveMineInside(*node, TemplateFields::Of(*node->type));

    // Kept aside until the widget is built, because the node that shows it may only come from the
    // widget's file.
    const auto text = std::exchange(node->text, std::nullopt);
    const std::string path = TemplateFiles::PathOf(node->type->name);
    if (const auto file = TemplateFiles::Read(path)) {
        TemplateNodePtr own = TemplateParser::Parse(*file, path + ".ui", m_Problems);
        // Without a file that begins with this type, the line itself is built with the children it
        // has.
        if (own && own->kind == node->type->name) {
            own->type = node->type;
            own->name = node->name;
            own->TakeOver(*node);
            node = std::move(own);
        }
    }
    TemplateBuilder(*node, *node->type, Frame::Plain, true, m_Problems).Build();
    if (text) SetFirstText(*node, *text);
}

void TemplateBuilder::ResolveMineInside(Node& widget, const std::vector<Item>& its) {
    for (TemplateNodePtr& child : widget.children) {
        // A name that both types have belongs to the widget. A line that states its kind needs no
        // field to find it, so only its children are searched.
        const bool isMine = !TemplateFields::Find(its, child->name) && TemplateFields::Find(m_Items, child->name);
        if (child->kind.empty() && isMine)
            Resolve(child, false);
        else
            ResolveMineInside(*child, its);
    }
}

// ---- frames

void TemplateBuilder::MakeFrame() {
    switch (m_Frame) {
        case Frame::Dialog:
            return MakeDialog();
        case Frame::Screen:
            return MakeScreen();
        case Frame::Overlay:
            m_Root.kind = "canvas";
            for (const char* slot : kSlots) m_Slots[slot] = &m_Root;
            return;
        case Frame::Bar:
            return MakeBar();
        default:
            return MakePlain();
    }
}

void TemplateBuilder::MakeDialog() {
    m_Root.Add(Node::Make("rect", "BG", {{"fill", "1"}, {"style", "fill"}, {"color", "#00000096"}}));
    Node* panel = m_Root.Add(
        Node::Make("col", "Panel", {{"at", "center"}, {"style", "panel"}, {"pad", "24"}, {"gap", "16"}, {"w", "560"}}));
    // The root becomes a canvas, so what the file says about the box moves to the panel: w=700 on
    // the dialog replaces the panel's 560.
    for (const char* key : {"w", "h", "pad", "gap", "style"})
        if (m_Root.Has(key)) {
            panel->Set(key, m_Root.Get(key));
            m_Root.Drop(key);
        }
    m_Root.kind = "canvas";
    m_Slots["panel"] = panel;
    m_Slots["title"] = panel->Add(Node::Make("row", "", {{"justify", "center"}, {"h", "36"}}));
    m_Slots["body"] = panel->Add(
        Node::Make("col", "", {{"gap", "10"}, {"grow", "1"}, {"justify", "center"}, {"max", "390"}, {"scroll", "1"}}));
    m_Slots["buttons"] = panel->Add(Node::Make("flow", "", {{"gap", "12"}, {"justify", "center"}}));
    m_Slots["close"] =
        panel->Add(Node::Make("free", "", {{"at", "top-right"}, {"x", "14"}, {"y", "-14"}, {"w", "44"}, {"h", "44"}}));
    m_Slots["content"] = m_Slots["body"];
    m_Slots["side"] = m_Slots["buttons"];
}

void TemplateBuilder::MakeScreen() {
    m_Root.kind = "canvas";
    m_Root.Add(Node::Make("rect", "Background", {{"fill", "1"}, {"style", "sky"}}));
    // Room for the header above.
    Node* all = m_Root.Add(
        Node::Make("row", "", {{"fill", "1"}, {"pad", "16,88,16,16"}, {"gap", "16"}, {"stretch", "1"}, {"safe", "1"}}));
    m_Slots["side"] = all->Add(Node::Make("col", "", {{"w", "230"}, {"gap", "6"}, {"style", "panel"}, {"pad", "14"}}));
    m_Slots["panel"] = all->Add(Node::Make("col", "", {{"grow", "1"}, {"gap", "12"}, {"stretch", "1"}}));
    m_Slots["body"] = m_Slots["panel"]->Add(Node::Make("cols", "", {{"gap", "12"}, {"grow", "1"}, {"scroll", "1"}}));
    // A screen has just two places to fill: title and content share the body, buttons and close
    // share the side.
    m_Slots["content"] = m_Slots["title"] = m_Slots["body"];
    m_Slots["buttons"] = m_Slots["close"] = m_Slots["side"];
}

void TemplateBuilder::MakeBar() {
    m_Root.kind = "canvas";
    Node* strip = m_Root.Add(
        Node::Make("row", "Bar", {{"fill", "top"}, {"style", "header"}, {"pad", "10"}, {"gap", "10"}, {"h", "64"}}));
    for (const char* slot : kSlots) m_Slots[slot] = strip;
}

void TemplateBuilder::MakePlain() {
    // Read before the lines below drop the style or give a usual one.
    const bool isButton = Theme::IsButtonStyle(m_Root.Get("style")), isRow = m_Root.Get("style") == "row";
    // The first that fits wins: a canvas even with a button's style, then a button, a row, and
    // otherwise a column.
    m_Root.kind = m_Root.Has("canvas") ? "canvas" : isButton ? "button" : isRow ? "row" : "col";
    if (isRow) m_Root.Drop("style");
    if (!m_IsPart && !isButton && !m_Root.Has("canvas")) m_Root.Default("style", "card").Default("pad", "8");
    m_Root.Default("gap", "6");
    if (!isRow) m_Root.Default("justify", "center");
    for (const char* slot : kSlots) m_Slots[slot] = &m_Root;
}

void TemplateBuilder::FillSlot(Node& from) {
    Node& slot = *m_Slots[from.name];
    // What the slot's line says replaces the frame's own settings. Where two names share a node,
    // the later line wins.
    for (auto& [key, value] : from.settings) slot.settings[key] = value;
    if (from.text) from.children.insert(from.children.begin(), Node::Make("text", "", {}, from.text));
    for (TemplateNodePtr& child : from.children)
        if (from.name == "title" && child->kind == "text") child->Default("font", "title").Default("color", "gold");
    const bool isOwnContent = m_Frame == Frame::Screen && from.name == "content" && !from.children.empty();
    if (isOwnContent && !from.Has("cols")) { // its children are laid out by hand
        // The style has been copied to the slot above. Here it only chooses the direction, so it
        // is dropped again and isn't taken for a box.
        slot.kind = from.Get("style") == "row" ? "row" : "col";
        slot.Drop("scroll");
        slot.Drop("style");
        slot.Set("stretch");
    }
    for (TemplateNodePtr& child : from.children) slot.Add(std::move(child));
}

void TemplateBuilder::AddClosing() {
    const std::string handler = m_Root.Get("close");
    // A dialog that fills the close slot itself needs no handler, so this is asked before a
    // missing one is reported.
    if (handler == "none" || !m_Slots["close"]->children.empty()) return;
    if (handler.empty()) return Fail(m_Root, "say what the dialog's X does: close=HANDLER, or close=none");
    Node* x = m_Slots["close"]->Add(Node::Make("button", "Close", {{"style", "danger"}, {"icon", "x"}, {"fill", "1"}}));
    x->handler = handler;
    // The button stands in no file, so it borrows the dialog's line for messages about it.
    x->file = m_Root.file;
    x->line = m_Root.line;
}

void TemplateBuilder::HideEmptySlots() {
    // Where a slot is the root itself, as in overlays and plain frames, nothing may be hidden, or
    // the whole component would go.
    for (auto& [name, slot] : m_Slots)
        if (slot != &m_Root && slot != m_Slots["panel"] && !ShowsAnything(*slot)) slot->Set("hidden");
}
