#include "engine/templates/Builder.h"

#include "engine/draw/Renderers.h"
#include "engine/templates/Files.h"
#include "engine/templates/Parser.h"
#include "engine/ui/widgets/Theme.h"

using TemplateNames::CountCommon;
using TemplateNames::HasAny;
using TemplateNames::Topic;
using Templates::Frame;

namespace {
constexpr const char* kSlots[] = {"title", "body", "buttons", "close", "content", "side", "panel"};

bool IsSlot(std::string_view name) { return std::find(std::begin(kSlots), std::end(kSlots), name) != std::end(kSlots); }

bool SetFirstText(TemplateNode& node, const std::string& text) {
    if (node.kind == "text" || (node.kind == "button" && node.children.empty())) {
        node.text = text;
        return true;
    }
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
    if (s_Depth == kDeepest) return Fail(m_Root, std::string(m_Type.name) + " contains itself");
    const struct Deeper {
        Deeper() { s_Depth++; }
        ~Deeper() { s_Depth--; }
    } deeper;
    m_Root.isResolved = true;
    std::vector<TemplateNodePtr> own = std::move(m_Root.children);
    m_Root.children.clear();
    for (TemplateNodePtr& node : own) Resolve(node, true);
    m_IsHandMade = !own.empty();
    MakeFrame();
    PlaceOwn(std::move(own));
    if (m_Root.Get("rest") != "none") AddMissing();
    PairHandlers();
    if (m_Frame == Frame::Dialog) AddClosing();
    Tidy();
}

// ---- what the file says

void TemplateBuilder::ResolveChildren() {
    for (TemplateNodePtr& child : m_Root.children) Resolve(child, false);
}

void TemplateBuilder::Resolve(TemplateNodePtr& node, bool isTop) {
    if (node->isResolved || node->kind == "+") return;
    node->isResolved = true;
    const Item* item = TemplateFields::Find(m_Items, node->name);
    if (node->kind.empty() && item && item->role == Role::Widget) node->kind = item->type->name;
    if (reflect::Register::Find(node->kind)) return ResolveWidget(node);
    if (node->kind.empty() && item) {
        ResolveField(node, *item);
    } else if (node->kind.empty() && isTop && IsSlot(node->name)) {
        node->kind = "slot";
    } else if (node->kind.empty()) {
        std::vector<std::string_view> known(std::begin(kSlots), std::end(kSlots));
        for (const Item& other : m_Items) known.push_back(other.name);
        Fail(*node, "'" + node->name + "' is no field of " + m_Type.name + TemplateNames::Likely(node->name, known));
        node->kind = "text";
        node->name.clear();
    }
    if (item) {
        MarkUsed(*node);
        m_ByName[node->name] = node.get();
    }
    if (node->kind == "list") FindCell(*node);
    if (!node->handler.empty()) m_Handled.insert(node->handler);
    for (TemplateNodePtr& child : node->children) Resolve(child, false);
}

void TemplateBuilder::ResolveField(TemplateNodePtr& node, const Item& item) {
    if (item.role == Role::Template)
        return Fail(*node, "'" + node->name + "' is a template: write " + node->name + "=NAME on the first line");
    TemplateNodePtr usual = TemplateFields::MakeNode(item);
    if (Theme::IsButtonStyle(node->Get("style"))) usual->kind = "button";
    if (node->Has("picture")) usual->Drop("icon");
    if (!node->children.empty()) { // then it shows them
        usual->text.reset();
        usual->Drop("hidden");
    }
    usual->isResolved = true;
    usual->TakeOver(*node);
    node = std::move(usual);
}

void TemplateBuilder::FindCell(Node& list) const {
    const Item* cell = TemplateFields::CellFor(m_Items, list.name);
    if (!cell) return;
    const std::string name = TemplateFields::TemplateName(*cell);
    list.Default("of", TemplateFiles::PathOf(name).empty() ? cell->type->name : name);
}

// A component with fields of its own is completed like a template, from its own file where it has one.
void TemplateBuilder::ResolveWidget(TemplateNodePtr& node) {
    node->type = reflect::Register::Find(node->kind);
    NameAfterType(*node);
    MarkUsed(*node);
    if (node->type->IsA(reflect::recordOf<Renderer>)) { // it draws itself
        node->kind = "rect";
        return;
    }
    const std::vector<Item> inner = TemplateFields::Of(*node->type);
    const auto isOuter = [&](const Node& n) {
        return n.kind.empty() && !TemplateFields::Find(inner, n.name) && TemplateFields::Find(m_Items, n.name);
    };
    const std::function<void(Node&)> resolveOuter = [&](Node& parent) {
        for (TemplateNodePtr& child : parent.children)
            if (isOuter(*child))
                Resolve(child, false);
            else
                resolveOuter(*child);
    };
    resolveOuter(*node);

    const auto text = std::exchange(node->text, std::nullopt);
    if (const auto file = TemplateFiles::Read(TemplateFiles::PathOf(node->type->name))) {
        TemplateNodePtr own = TemplateParser::Parse(*file, TemplateFiles::PathOf(node->type->name), m_Problems);
        if (own && own->kind == node->type->name) {
            own->type = node->type;
            own->name = node->name;
            own->TakeOver(*node);
            node = std::move(own);
        }
    }
    TemplateBuilder(*node, *node->type, Frame::Plain, true, m_Problems).Build();
    if (text) SetFirstText(*node, *text);
    m_ByName[node->name] = node.get();
}

// A nameless widget is the one that a field of its type waits for.
void TemplateBuilder::NameAfterType(Node& node) const {
    if (!node.name.empty()) return;
    for (const Item& item : m_Items)
        if (item.type == node.type && item.role == Role::Widget && !item.isList && !m_Used.contains(item.name)) {
            node.name = item.name;
            return;
        }
}

void TemplateBuilder::MarkUsed(const Node& node) {
    const Item* item = TemplateFields::Find(m_Items, node.name);
    if (!item) return;
    if (!m_Used.insert(node.name).second && !item->isList) Fail(node, "'" + node.name + "' is placed twice");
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
    Node* dim = m_Root.Add(Node::Make("rect", "BG", {{"fill", "1"}, {"style", "fill"}, {"color", "#00000096"}}));
    Node* panel = m_Root.Add(
        Node::Make("col", "Panel", {{"at", "center"}, {"style", "panel"}, {"pad", "24"}, {"gap", "16"}, {"w", "560"}}));
    for (const char* key : {"w", "h", "pad", "gap", "style"})
        if (m_Root.Has(key)) {
            panel->Set(key, m_Root.Get(key));
            m_Root.Drop(key);
        }
    m_Root.kind = "canvas";
    for (const Item& item : m_Items) { // the parts that dialogs animate
        const bool isDim = HasAny(item.name, {"bg", "background"}), isPanel = Topic(item.name) == Topic("popup");
        if (m_Used.contains(item.name) || item.role == Role::Widget || (!isDim && !isPanel)) continue;
        (isDim ? dim : panel)->aliases.push_back(item.name);
        m_Used.insert(item.name);
    }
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
    m_MainList = all->Add(
        Node::Make("col", "", {{"grow", "1"}, {"gap", "8"}, {"pad", "10"}, {"style", "card"}, {"stretch", "1"}}));
    m_Slots["panel"] = all->Add(Node::Make("col", "", {{"grow", "1"}, {"gap", "12"}, {"stretch", "1"}}));
    m_Slots["body"] = m_Slots["panel"]->Add(Node::Make("cols", "", {{"gap", "12"}, {"grow", "1"}, {"scroll", "1"}}));
    m_Slots["content"] = m_Slots["title"] = m_Slots["body"];
    m_Slots["buttons"] = m_Slots["close"] = m_Slots["side"];
}

void TemplateBuilder::MakeBar() {
    m_Root.kind = "canvas";
    Node* strip = m_Root.Add(Node::Make(m_IsHandMade ? "row" : "flow", "Bar",
                                        {{"fill", "top"}, {"style", "header"}, {"pad", "10"}, {"gap", "10"}}));
    if (m_IsHandMade) strip->Set("h", "64");
    for (const char* slot : kSlots) m_Slots[slot] = strip;
}

void TemplateBuilder::MakePlain() {
    const bool isButton =
        Theme::IsButtonStyle(m_Root.Get("style")) || (!m_IsHandMade && HasAny(m_Type.name, {"button", "btn", "tab"}) &&
                                                      !TemplateFields::ClickHandlers(m_Type, false).empty());
    const bool isFilledByCode = m_Items.empty() && !m_IsHandMade; // e.g. with stars
    const bool isRow = isFilledByCode || m_Root.Get("style") == "row" || m_Root.Get("side") == "row";
    m_Root.kind = m_Root.Has("canvas") ? "canvas" : isButton ? "button" : isRow ? "row" : "col";
    if (isRow) m_Root.Drop("style");
    if (!m_IsPart && !isButton && !m_Root.Has("canvas")) m_Root.Default("style", "card").Default("pad", "8");
    m_Root.Default("gap", "6");
    if (!isRow) m_Root.Default("justify", "center");
    for (const char* slot : kSlots) m_Slots[slot] = &m_Root;
}

std::string TemplateBuilder::SlotFor(const Item& item) const {
    const bool isTitle = Topic(item.name) == TemplateNames::Words{"title"};
    if (item.role == Role::Text && isTitle) return "title";
    if (item.role == Role::Button && m_Frame == Frame::Dialog && TemplateFields::IsClosing(item.name)) return "close";
    return item.role == Role::Button ? "buttons" : "body";
}

void TemplateBuilder::FillSlot(Node& from) {
    Node& slot = *m_Slots[from.name];
    for (auto& [key, value] : from.settings) slot.settings[key] = value;
    if (from.text) slot.Add(Node::Make("text", "", {{"font", "title"}, {"color", "gold"}}, from.text));
    const bool isOwnContent = m_Frame == Frame::Screen && from.name == "content" && !from.children.empty();
    if (isOwnContent && !from.Has("cols")) { // its children are laid out by hand
        slot.kind = from.Get("style") == "row" ? "row" : "col";
        slot.Drop("scroll");
        slot.Drop("style");
        slot.Set("stretch");
    }
    for (TemplateNodePtr& child : from.children) slot.Add(std::move(child));
}

void TemplateBuilder::PlaceOwn(std::vector<TemplateNodePtr> own) {
    for (TemplateNodePtr& node : own) {
        const Item* item = TemplateFields::Find(m_Items, node->name);
        if (node->kind == "+") {
            m_Root.Add(std::move(node));
        } else if (node->kind == "slot") {
            FillSlot(*node);
        } else if (item && !node->Has("at") && !node->Has("fill")) {
            const std::string slot = SlotFor(*item);
            if (slot == "title") node->Default("font", "title");
            if (slot == "close") {
                node->Default("style", "danger").Default("icon", "x").Set("fill");
                node->text.reset();
            }
            m_Slots[slot]->Add(std::move(node));
        } else {
            m_Slots["body"]->Add(std::move(node));
        }
    }
}

// ---- what the file leaves out

TemplateNode& TemplateBuilder::Put(const std::string& slot, TemplateNodePtr node) {
    const bool covers = node->Has("fill") || node->kind == "dot";
    Node* parent = covers && slot != "close" ? &m_Root : m_Slots[slot];
    if (m_Root.Get("rest") == "hidden" && !covers) { // there for the code, out of sight
        Node*& rest = m_Slots["rest"];
        if (!rest) rest = m_Root.Add(Node::Make("free", "rest", {{"hidden", "1"}, {"at", "center"}}));
        parent = rest;
    }
    return *parent->Add(std::move(node));
}

void TemplateBuilder::AddMissing() {
    // Buttons and groups first: texts go into them.
    const auto comesFirst = [](const Item& item) {
        return item.role == Role::Backdrop || item.role == Role::Button || item.role == Role::Group;
    };
    for (const bool isFirstRound : {true, false})
        for (const Item& item : m_Items) {
            if (comesFirst(item) != isFirstRound || item.isList || m_Used.contains(item.name)) continue;
            m_Used.insert(item.name);
            AddMissing(item);
        }
}

void TemplateBuilder::AddMissing(const Item& item) {
    if (item.role == Role::None || item.role == Role::Template) return;
    if (item.role == Role::Widget) return AddWidget(item);
    TemplateNodePtr node = TemplateFields::MakeNode(item);
    node->isResolved = true;
    m_ByName[item.name] = node.get();
    switch (item.role) {
        case Role::Text:
            return AddText(item, std::move(node));
        case Role::Button:
            return AddButton(item, std::move(node));
        case Role::Image:
            return AddImage(std::move(node));
        case Role::List:
            return AddList(item, std::move(node));
        case Role::Toggle:
        case Role::Slider:
            return AddRow(item, std::move(node));
        case Role::Input:
            if (HasAny(item.name, {"content", "message", "text"})) node->Set("h", "120");
            [[fallthrough]];
        default:
            Put("body", std::move(node));
    }
}

TemplateNode* TemplateBuilder::ButtonFor(const Item& label) const {
    for (const Item& item : m_Items) {
        const auto button = m_ByName.find(item.name);
        if (item.role != Role::Button || button == m_ByName.end() || button->second->kind != "button") continue;
        if (Topic(item.name) == Topic(label.name) && button->second->children.empty()) return button->second;
    }
    return nullptr;
}
TemplateNode* TemplateBuilder::GroupFor(const Item& item) const {
    for (const Item& group : m_Items) {
        const auto node = m_ByName.find(group.name);
        if (group.role == Role::Group && node != m_ByName.end() &&
            TemplateNames::Contains(Topic(item.name), Topic(group.name)))
            return node->second;
    }
    return nullptr;
}

// A caption and a value beside it.
void TemplateBuilder::AddRow(const Item& item, TemplateNodePtr value) {
    TemplateNodePtr row = Node::Make("row", "",
                                     {{"style", "strip"},
                                      {"pad", "10"},
                                      {"gap", "8"},
                                      {"h", value->kind == "text" ? "38" : "48"},
                                      {"stretch", "1"}});
    if (const std::string icon = TemplateNames::IconFor(item.name); !icon.empty())
        row->Add(Node::Make("image", "", {{"icon", icon}, {"w", "20"}, {"h", "20"}}));
    row->Add(
        Node::Make("text", "", {{"color", "dim"}, {"grow", "1"}}, TemplateNames::Caption(Topic(item.name), false)));
    value->Default("align", "right");
    row->Add(std::move(value));
    Put("body", std::move(row));
}

// Many values in one part are read as a table.
bool TemplateBuilder::IsTable() const {
    const auto texts = std::count_if(m_Items.begin(), m_Items.end(), [](auto& i) { return i.role == Role::Text; });
    return m_Frame == Frame::Plain && m_IsPart && m_Root.kind == "col" && texts > 2;
}

void TemplateBuilder::AddText(const Item& item, TemplateNodePtr node) {
    if (Node* button = ButtonFor(item)) {
        node->text = std::exchange(button->text, std::nullopt);
        button->Add(std::move(node));
    } else if (Node* group = GroupFor(item)) {
        group->Add(std::move(node));
    } else if (SlotFor(item) == "title") {
        node->text = TemplateNames::Caption(Topic(m_Type.name), true);
        node->Set("font", "title");
        Put("title", std::move(node));
    } else if (node->Has("wrap")) {
        Put("body", std::move(node));
    } else if (!IsTable() && (m_Frame == Frame::Plain || m_Frame == Frame::Bar)) {
        if (m_Root.kind != "button") node->Set("font", "small").Set("align", "center");
        Put("body", std::move(node));
    } else {
        node->text = "0";
        AddRow(item, std::move(node));
    }
}

void TemplateBuilder::AddButton(const Item& item, TemplateNodePtr node) {
    const std::string slot = SlotFor(item);
    if (slot == "close") {
        node->Set("style", "danger").Set("icon", "x").Set("fill");
        node->text.reset();
        Put(slot, std::move(node));
        return;
    }
    StyleButton(*node);
    Put(slot, std::move(node));
}

void TemplateBuilder::StyleButton(Node& button) {
    const bool isDangerous = HasAny(button.name + "_" + button.handler, {"exit", "delete", "leave"});
    button.Set("style", isDangerous ? "danger" : m_Buttons++ ? "secondary" : "primary");
    if (m_Frame == Frame::Screen) button.Set("h", "40").Set("stretch");
    if (m_Frame == Frame::Plain || m_Frame == Frame::Bar) button.Set("h", "34").Set("font", "small");
}

void TemplateBuilder::AddImage(TemplateNodePtr node) {
    const bool isFirst = !m_Slots.contains("icons");
    if (m_Frame != Frame::Plain || isFirst) {
        const std::string size = m_Frame == Frame::Plain && !m_IsPart ? "56" : "32";
        node->Set("w", size).Set("h", size);
        if (isFirst) m_Slots["icons"] = nullptr;
        Put("body", std::move(node));
        return;
    }
    Node*& icons = m_Slots["icons"]; // the smaller ones share a line
    if (!icons) icons = &Put("body", Node::Make("row", "", {{"gap", "4"}, {"justify", "center"}}));
    node->Set("w", "20").Set("h", "20");
    icons->Add(std::move(node));
}

void TemplateBuilder::AddCard(const Item& item, TemplateNodePtr content) {
    TemplateNodePtr card = Node::Make("col", "", {{"style", "card"}, {"pad", "10"}, {"gap", "8"}, {"stretch", "1"}});
    card->Add(
        Node::Make("text", "", {{"color", "dim"}, {"font", "small"}}, TemplateNames::Caption(Topic(item.name), true)));
    content->Set("stretch");
    card->Add(std::move(content));
    Put("body", std::move(card));
}

void TemplateBuilder::AddList(const Item& item, TemplateNodePtr node) {
    FindCell(*node);
    const bool isMain = m_MainList && m_MainList->children.empty() && !m_IsHandMade;
    if (isMain) {
        m_MainList->Add(Node::Make("text", "", {{"color", "dim"}, {"font", "small"}},
                                   TemplateNames::Caption(Topic(item.name), true)));
        node->Set("grow").Set("stretch");
        m_MainList->Add(std::move(node));
        m_Slots["panel"]->Drop("grow");
        m_Slots["panel"]->Set("w", "330");
        m_Slots["body"]->Set("cols", "1");
    } else if (m_Frame == Frame::Screen) {
        node->Set("style", "row").Set("h", "130");
        AddCard(item, std::move(node));
    } else {
        node->Set("stretch").Default("h", m_Frame == Frame::Dialog ? "220" : "80");
        Put("body", std::move(node));
        if (m_Frame == Frame::Dialog && !m_IsHandMade) m_Slots["panel"]->Set("w", "760");
    }
}

void TemplateBuilder::AddWidget(const Item& item) {
    // Dialogs, figures and the like are no parts of a screen; code leads these fields to them.
    if (Templates::FrameOf(*item.type) != Frame::Plain) return;
    TemplateNodePtr node = Node::Make(item.type->name, item.name);
    m_Used.erase(item.name);
    ResolveWidget(node);
    node->isResolved = true;
    const std::string caption = TemplateNames::Caption(Topic(item.name), true);
    if (node->kind == "button") { // tabs and the like stand side by side
        SetFirstText(*node, caption);
        Node*& line = m_Slots["tabs"];
        if (!line) line = &Put("body", Node::Make("flow", "", {{"gap", "8"}, {"justify", "center"}}));
        line->Add(std::move(node));
    } else if (m_Frame == Frame::Screen && ShowsAnything(*node)) {
        AddCard(item, std::move(node));
    } else {
        Put("body", std::move(node));
    }
}

// ---- handlers

void TemplateBuilder::GiveHandler(Node& button, const std::string& handler) {
    button.handler = handler;
    m_Handled.insert(handler);
}

// Those without a handler, but not the ones inside of widgets.
void TemplateBuilder::CollectButtons(Node& node, std::vector<Node*>& buttons) {
    for (TemplateNodePtr& child : node.children) {
        if (child->kind == "button" && child->handler.empty()) buttons.push_back(child.get());
        if (!child->type) CollectButtons(*child, buttons);
    }
}

// How well they belong together; 0: not at all.
static int Kinship(const std::string& handler, const std::string& button) {
    constexpr int kBoth = 100;
    if (TemplateFields::IsClosing(handler) && TemplateFields::IsClosing(button)) return kBoth;
    const auto words = Topic(handler);
    const int common = CountCommon(words, Topic(button));
    return common ? common * 4 - static_cast<int>(words.size()) + kBoth / 2 : 0;
}

// A handler belongs to the button that shares words with it; one that is left over gets a button of its own.
void TemplateBuilder::PairHandlers() {
    std::vector<Node*> buttons;
    CollectButtons(m_Root, buttons);
    struct Pair {
        int kinship;
        const std::string* handler;
        Node* button;
    };
    std::vector<Pair> pairs;
    const std::vector<std::string> handlers = TemplateFields::ClickHandlers(m_Type, false);
    for (const std::string& handler : handlers)
        for (Node* button : buttons)
            if (const int kinship = Kinship(handler, button->name)) pairs.push_back({kinship, &handler, button});
    std::stable_sort(pairs.begin(), pairs.end(), [](const Pair& a, const Pair& b) { return a.kinship > b.kinship; });
    for (const Pair& pair : pairs)
        if (!m_Handled.contains(*pair.handler) && pair.button->handler.empty())
            GiveHandler(*pair.button, *pair.handler);

    for (const std::string& handler : handlers) {
        if (m_Handled.contains(handler) || (m_Frame == Frame::Dialog && TemplateFields::IsClosing(handler))) continue;
        const bool isWhole = m_Frame == Frame::Plain && m_Root.handler.empty() && buttons.empty();
        if (isWhole) // a cell with one thing to do is pressed anywhere
            GiveHandler(m_Root, handler);
        else
            AddButtonFor(handler);
    }
}

void TemplateBuilder::AddButtonFor(const std::string& handler) {
    TemplateNodePtr button = Node::Make("button", "", {}, TemplateNames::Caption(Topic(handler), true));
    GiveHandler(*button, handler);
    StyleButton(*button);
    Put("buttons", std::move(button));
}

// Every dialog can be closed: by its own handler, else by what its base class offers.
void TemplateBuilder::AddClosing() {
    if (!m_Slots["close"]->children.empty() || m_Root.Get("close") == "none") return;
    std::string closing;
    for (const reflect::Record* type = &m_Type; type && closing.empty(); type = type->base)
        for (std::size_t i = 0; i < type->methodCount; i++) {
            const std::string name = type->methods[i].name;
            if (!TemplateFields::IsClosing(name) || type->methods[i].takesArgument) continue;
            if (closing.empty() || TemplateFields::IsClickHandler(name) || !TemplateFields::IsClickHandler(closing))
                closing = name;
        }
    if (closing.empty() || m_Handled.contains(closing)) return;
    TemplateNodePtr button = Node::Make("button", "Close", {{"style", "danger"}, {"icon", "x"}, {"fill", "1"}});
    GiveHandler(*button, closing);
    m_Slots["close"]->Add(std::move(button));
}

void TemplateBuilder::Tidy() {
    if (m_Frame == Frame::Dialog) {
        if (m_Slots["title"]->children.empty())
            m_Slots["title"]->Add(
                Node::Make("text", "", {{"font", "title"}}, TemplateNames::Caption(Topic(m_Type.name), true)));
        const auto& buttons = m_Slots["buttons"]->children;
        const bool hasPrimary =
            std::any_of(buttons.begin(), buttons.end(), [](auto& b) { return b->Get("style") == "primary"; });
        const auto first = std::find_if(buttons.begin(), buttons.end(),
                                        [](auto& b) { return b->kind == "button" && !b->Has("style"); });
        if (!hasPrimary && first != buttons.end()) (*first)->Set("style", "primary");
    }
    if (m_MainList && m_MainList->children.empty()) m_MainList->Set("hidden");
    for (const Item& item : m_Items) // groups that nothing went into
        if (const auto node = m_ByName.find(item.name);
            item.role == Role::Group && node != m_ByName.end() && node->second->line == 0) {
            if (node->second->children.empty())
                node->second->Set("hidden");
            else if (m_Frame != Frame::Plain && m_Frame != Frame::Overlay)
                node->second->Default("style", "strip").Default("pad", "8").Default("h", "36");
        }
    for (auto& [name, slot] : m_Slots)
        if (slot && slot != &m_Root && slot != m_Slots["panel"] && !ShowsAnything(*slot)) slot->Set("hidden");
}
