/*
 * Builds the objects of a template in three passes. MakeNode() goes down the tree, creates objects
 * and components, sets plain values at once and queues references as links. When the whole tree
 * exists, Resolve() points each link at its target, and FillTheRest() fills what is still open by
 * type. m_Owners is the stack of components that the current node may bind to, and m_Given
 * remembers which fields are decided, so that later passes leave them alone. Mistakes are
 * collected as problems and the work goes on.
 */
#include "engine/templates/Maker.h"

#include "engine/draw/Renderers.h"
#include "engine/physics/Layers.h"
#include "engine/resources/Resources.h"
#include "engine/templates/Element.h"
#include "engine/templates/Fields.h"
#include "engine/templates/Files.h"
#include "engine/templates/Names.h"
#include "engine/templates/Parser.h"
#include "engine/templates/Samples.h"
#include "engine/templates/Values.h"
#include "engine/ui/pointer/ClickListener.h"

namespace {

// From the object downwards.
std::vector<Component*> AllOfType(const Object& object, const reflect::Record& type) {
    std::vector<Component*> found;
    // Inactive ones count, because a node with `hidden` has already been switched off by then.
    for (Component* component : object.GetComponentsInChildren<Component>(/*withInactive*/ true))
        if (component->GetRecord().IsA(type)) found.push_back(component);
    return found;
}

std::vector<std::string> SplitList(const std::string& text) {
    std::vector<std::string> parts;
    std::istringstream all(text);
    // "a|b" gives two parts, an empty text gives none, and a bar at the end adds no empty part.
    for (std::string part; std::getline(all, part, '|');) parts.push_back(part);
    return parts;
}

// A field may ask for a part of the engine that the kind alone doesn't have.
Component* AddPart(Object& object, const reflect::Record& type) {
    static const reflect::Record* const kParts[] = {&reflect::recordOf<Button>,     &reflect::recordOf<CanvasGroup>,
                                                    &reflect::recordOf<Image>,      &reflect::recordOf<LayoutGroup>,
                                                    &reflect::recordOf<ScrollView>, &reflect::recordOf<RecyclingList>,
                                                    &reflect::recordOf<Canvas>,     &reflect::recordOf<Mask>};
    const bool isPart = std::find(std::begin(kParts), std::end(kParts), &type) != std::end(kParts);
    if (isPart || type.IsA(reflect::recordOf<RecyclingList>)) return object.AddComponent(type);
    const auto* image = object.GetComponent<Image>();
    // A slider is added only to an image with the style "bar". For any other type that isn't a
    // part the answer is null, which PointInside() reports.
    if (!image || image->m_Style != "bar" || &type != &reflect::recordOf<Slider>) return nullptr;
    auto* slider = object.AddComponent<Slider>();
    slider->SetEnabled(false); // code moves it, not a finger
    return slider;
}

}

void TemplateMaker::Fail(const TemplateNode& node, const std::string& what) {
    m_Problems.push_back(node.file + ":" + std::to_string(node.line) + ": " + what);
}

Object* TemplateMaker::Make(const TemplateNode& root, bool isUI, const std::function<void(Object*)>& announce) {
    Object* made = nullptr;
    // The root is caught here and not from MakeNode()'s result, so that the caller has it before
    // the children are made.
    m_Announce = [&](Object* object) {
        made = object;
        announce(object);
    };
    MakeNode(root, {World::Get().Templates(), nullptr, isUI});
    // Links go first: FillTheRest() leaves out what other fields already hold, and it can see that
    // only once the links are resolved.
    for (const Link& link : m_Links) Resolve(link, *made);
    for (const Owner& owner : m_Made) FillTheRest(owner);
    return made;
}

Object* TemplateMaker::MakeNode(const TemplateNode& node, const Place& place) {
    // A canvas starts UI anywhere and its children inherit it, until an "object" ends it: a text
    // below canvas > object gets no UIRect.
    const bool isUI = (place.isUI && node.kind != "object") || node.kind == "canvas" || node.Has("canvas");
    const char* type = node.type ? node.type->name : nullptr;
    Object* object = Object::Create(!node.name.empty() ? node.name : type ? type : node.kind, place.parent);
    // What lies above this height on the stack was added by this node and is taken off again
    // before it ends.
    const std::size_t outerOwners = m_Owners.size();
    if (isUI) object->AddComponent<UIRect>();
    if (node.type) AddOwner(node, *node.type, *object);
    // The callback is cleared before it is called, so only the root is announced. Its own
    // component is there by then, and a template that leads back here can find it.
    if (m_Announce) std::exchange(m_Announce, nullptr)(object);

    PlaceInWorld(node, *object);
    if (isUI) TemplateElement(node, place.above, *object, [&](auto& what) { Fail(node, what); }).Make();
    if (Sample::IsOn() && node.Has("sample")) {
        auto* sample = object->AddComponent<Sample>();
        sample->m_Values = node.Get("sample");
        sample->m_Cell = node.Get("of");
    }
    // Component lines come before the node's settings, which may name fields of these components,
    // and before the other children, which may bind to them.
    for (const auto& child : node.children)
        if (child->kind == "+") AddComponentLine(*child, *object);
    SetFields(node, *object);
    DeclareEmpty(node, *object);
    for (const auto& child : node.children)
        if (child->kind != "+") MakeNode(*child, {object, &node, isUI});

    // The node's own components are still on the stack, so they are asked for the handler first.
    BindHandler(node, *object);
    // The children have bound themselves by now, so only fields that none of them took get a
    // template. The stack must be back at its old height before Bind(), or the node's name would
    // be looked up in its own components.
    for (; m_Owners.size() > outerOwners; m_Owners.pop_back()) LinkTemplates(node, *m_Owners.back());
    Bind(node, *object);
    return object;
}

void TemplateMaker::AddOwner(const TemplateNode& node, const reflect::Record& type, Object& object) {
    // A type without makeComponent can't be created, and the node then gets no owner.
    std::unique_ptr<Component> component(type.makeComponent ? type.makeComponent() : nullptr);
    if (!component) return Fail(node, std::string(type.name) + " is only a base for other components");
    m_Owners.push_back(object.AddComponent(std::move(component)));
    // m_Owners shrinks again as the nodes end, while m_Made keeps each component for
    // FillTheRest().
    m_Made.push_back({m_Owners.back(), &node});
}

void TemplateMaker::AddComponentLine(const TemplateNode& line, Object& object) {
    const reflect::Record* type = reflect::Register::Find(line.name);
    if (!type || !type->IsA(reflect::recordOf<Component>))
        return Fail(line, "there is no component '" + line.name + "'");
    const std::size_t before = m_Owners.size();
    AddOwner(line, *type, object);
    // AddOwner() has reported the failure already. Going on would set the fields of some outer
    // owner.
    if (m_Owners.size() == before) return;
    Component* component = m_Owners.back();
    for (const auto& [key, value] : line.settings) {
        const reflect::Field* field = type->FindField(key);
        // Settings on this line reach only its own component, unlike those in SetFields(). `empty`
        // and `as` are read elsewhere, unless the component has a field of that name.
        if (field)
            SetField(line, *component, *field, value);
        else if (key != "empty" && key != "as")
            Fail(line, "'" + key + "' is no field of " + type->name);
    }
    DeclareEmpty(line, object);
}

void TemplateMaker::SetLayer(const TemplateNode& node, Object& object) {
    // An exception about the layer becomes a problem of this node, so the rest of the tree is
    // still made.
    try {
        object.SetLayer(Layers::Index(node.Get("layer")));
    } catch (const std::exception& unknown) {
        Fail(node, unknown.what());
    }
}

void TemplateMaker::PlaceInWorld(const TemplateNode& node, Object& object) {
    if (node.Has("hidden")) object.SetActive(false);
    if (node.Has("tag")) object.SetTag(node.Get("tag"));
    if (node.Has("layer")) SetLayer(node, object);
    // The type of `value` decides how the text is read. Without the key the value comes back as it
    // was, so a missing `at` means the origin.
    const auto read = [&](const char* key, auto value) {
        if (node.Has(key) && !TemplateValues::Set(reflect::TypeOf<decltype(value)>::value, &value, node.Get(key)))
            Fail(node, std::string(key) + " can't be '" + node.Get(key) + "'");
        return value;
    };
    if (node.Has("rotation")) object.SetLocalRotation(read("rotation", 0.0f));
    // "2" scales both axes alike and is read as one number, "2x1" or "2,1" as a Vec2.
    const bool isEven = node.Get("scale").find_first_of("x,") == std::string::npos;
    if (node.Has("scale") && isEven) object.SetLocalScale(read("scale", 1.0f));
    if (node.Has("scale") && !isEven) object.SetLocalScale(read("scale", Vec2{1, 1}));
    // An object with a UIRect gets no position here unless the node has `world`.
    if (!object.GetComponent<UIRect>() || node.Has("world")) object.SetLocalPosition(read("at", Vec2()));
}

// ---- fields

void TemplateMaker::SetFields(const TemplateNode& node, Object& object) {
    static const std::vector<std::string_view> s_Keys = TemplateParser::Keys();
    static const std::vector<std::string_view> s_Flags = TemplateParser::Flags();
    for (const auto& [key, value] : node.settings) {
        const reflect::Field* field = nullptr;
        // The first component with a field of this name takes the value, even if the parser knows
        // the key as a setting of its own. Only a key that neither knows is a mistake.
        for (std::size_t i = 0; i < object.Components().size() && !field; i++) {
            Component& component = *object.Components()[i];
            field = component.GetRecord().FindField(key);
            if (field) SetField(node, component, *field, value);
        }
        const auto isKnown = [&](const auto& words) {
            return std::find(words.begin(), words.end(), key) != words.end();
        };
        if (!field && !isKnown(s_Keys) && !isKnown(s_Flags))
            Fail(node, "unknown setting '" + key + "'" + TemplateNames::Likely(key, s_Keys));
    }
}

void TemplateMaker::SetField(const TemplateNode& node, Component& component, const reflect::Field& field,
                             const std::string& value) {
    const bool isListOfRefs = field.type->kind == reflect::Kind::List && field.type->item->ref;
    // This comes before the value is read, so that a field with a bad value isn't reported again
    // as missing.
    m_Given.emplace(&component, &field);
    if (field.type->ref || isListOfRefs) {
        // References have to wait, since their target may be further down the file. "a|b" becomes
        // two links, which fill a list in that order.
        for (const std::string& part : SplitList(value)) m_Links.push_back({&component, &field, part, &node});
    } else if (!TemplateValues::Set(*field.type, field.In(&component), value)) {
        Fail(node, std::string(field.name) + " wants " + std::string(TemplateValues::Describe(*field.type)) +
                       ", not '" + value + "'");
    }
}

void TemplateMaker::DeclareEmpty(const TemplateNode& node, Object& object) {
    if (!node.Has("empty")) return;
    const auto hasNoFields = [](const auto& component) { return TemplateFields::Of(component->GetRecord()).empty(); };
    if (std::ranges::all_of(object.Components(), hasNoFields)) return; // a body, which gets its class in other files
    for (const std::string& name : SplitList(node.Get("empty"))) {
        bool isField = false;
        // Each component of the object that has a field of this name gets it marked, not just the
        // first.
        for (const auto& component : object.Components())
            if (const reflect::Field* field = component->GetRecord().FindField(name)) {
                m_Given.emplace(component.get(), field);
                isField = true;
            }
        if (!isField) Fail(node, "'" + name + "' is declared empty, but is no field here");
    }
}

// An object of this file, or a template by its path or its name. A part that is there several times means its own.
static Object* FindTarget(const std::string& name, Object& part, Object& root) {
    // The order is a rule: a slash always means a template path, and an object of this tree hides
    // a template of the same name.
    if (name.find('/') != std::string::npos) return Resources::LoadTemplate(name);
    if (root.Name() == name) return &root;
    if (Object* own = part.FindBelow(name)) return own;
    if (Object* inside = root.FindBelow(name)) return inside;
    const std::string path = TemplateFiles::PathOf(name);
    return path.empty() ? nullptr : Resources::LoadTemplate(path);
}

TemplateMaker::RefPlace TemplateMaker::PlaceOfRef(Component& component, const reflect::Field& field) {
    void* place = field.In(&component);
    // Each call for a list of references appends an item, so call it once for each target and not
    // just to look.
    if (field.type->kind != reflect::Kind::List) return {field.type, place};
    return {field.type->item, field.type->item->ref ? field.type->box->add(place) : nullptr};
}

void TemplateMaker::Resolve(const Link& link, Object& root) {
    Object* target = FindTarget(link.target, *link.component->GetObject(), root);
    if (!target) return Fail(*link.node, "there is neither an object nor a template '" + link.target + "'");
    // The place is taken only after the target is found, so an unknown name leaves no empty item
    // in a list.
    const RefPlace ref = PlaceOfRef(*link.component, *link.field);
    Point(ref, *target);
    if (!ref.Get()) Fail(*link.node, "'" + link.target + "' is no " + ref.type->record->name);
}

// Lets the reference lead to the object or to the component of its type there.
void TemplateMaker::Point(const RefPlace& ref, Object& target) {
    // A target of the wrong type leaves the reference empty. So the object is tried first, then
    // its components in order until one fits.
    ref.Set(&target);
    for (std::size_t i = 0; i < target.Components().size() && !ref.Get(); i++) ref.Set(target.Components()[i].get());
}

// A button stands for its caption, a figure's holder for the figure.
void TemplateMaker::PointInside(const TemplateNode& node, const RefPlace& ref, Object& object) {
    const reflect::Record& type = *ref.type->record;
    const std::vector<Component*> inside = AllOfType(object, type);
    if (inside.size() > 1) return Fail(node, "'" + node.name + "' wants one " + type.name + ", and there are several");
    // Exactly one match inside is taken. Without any, AddPart() may create the part, so a plain
    // image named by a Button field becomes a button.
    ref.Set(inside.empty() ? AddPart(object, type) : inside[0]);
    if (!ref.Get()) Fail(node, "'" + node.name + "' wants a " + type.name + ", not a " + node.kind);
}

void TemplateMaker::Bind(const TemplateNode& node, Object& object) {
    const std::string& name = node.name;
    if (name.empty()) return;
    // From the innermost owner outwards: a name inside a cell goes to the cell's component before
    // the screen around it. If no owner has such a field, it stays a mere name and is no mistake.
    for (auto owner = m_Owners.rbegin(); owner != m_Owners.rend(); ++owner) {
        const reflect::Field* field = (*owner)->GetRecord().FindField(name);
        const RefPlace ref = field ? PlaceOfRef(**owner, *field) : RefPlace();
        // A field that holds no reference, such as a number of the same name, doesn't end the
        // search.
        if (!ref.type || !ref.type->ref) continue;
        m_Given.emplace(*owner, field);
        Point(ref, object);
        if (!ref.Get()) PointInside(node, ref, object);
        if (auto* list = object.GetComponent<RecyclingList>(); list && node.Has("of"))
            SetField(node, *list, *list->GetRecord().FindField("m_CellTemplate"), node.Get("of"));
        return;
    }
}

void TemplateMaker::BindHandler(const TemplateNode& node, Object& object) {
    if (node.handler.empty()) return;
    std::vector<std::string_view> known;
    for (auto owner = m_Owners.rbegin(); owner != m_Owners.rend(); ++owner) {
        const reflect::Record& type = (*owner)->GetRecord();
        if (type.FindMethod(node.handler)) return SetHandler(node, object, *owner);
        // Gathers the methods of the owners passed so far, base classes included, for the
        // suggestion below.
        for (const reflect::Record* r = &type; r; r = r->base)
            for (std::size_t i = 0; i < r->methodCount; i++) known.push_back(r->methods[i].name);
    }
    Fail(node, "there is no handler '" + node.handler + "'" + TemplateNames::Likely(node.handler, known));
}

void TemplateMaker::SetHandler(const TemplateNode& node, Object& object, Component* owner) {
    const auto set = [&](auto& control) {
        control.m_Target = owner;
        control.m_Method = node.handler;
    };
    // An object with neither toggle nor slider is made a button, so any text or picture can have a
    // handler. Only toggles and buttons take the argument.
    if (auto* toggle = object.GetComponent<Toggle>()) {
        set(*toggle);
        toggle->m_Argument = node.argument;
    } else if (auto* slider = object.GetComponent<Slider>()) {
        set(*slider);
    } else {
        auto* button = object.GetOrAddComponent<Button>();
        ClickListener::AddToButton(object);
        set(*button);
        button->m_Argument = node.argument;
    }
}

// ---- fields that no line names

void TemplateMaker::LinkTemplates(const TemplateNode& node, Component& owner) {
    // The path is checked before the field is marked, so a field without a template file stays
    // open and FillTheRest() can report it. A field that was marked before keeps what it has.
    for (const TemplateFields::Item& item : TemplateFields::Of(owner.GetRecord()))
        if (const std::string path = item.TemplatePath(); !path.empty() && m_Given.emplace(&owner, item.field).second)
            m_Links.push_back({&owner, item.field, path, &node});
}

// What there is of the field's type and no other field of the owner has: on the owner's object, else below it. Figures,
// texts and pictures look too much alike for that: only the one counts that the owner was added to.
static std::vector<Component*> Candidates(Component& owner, const TemplateNode& line,
                                          const TemplateFields::Item& wanted) {
    // Templates are never guessed, and elements only for a component with a "+" line.
    const bool isElement = TemplateFields::IsElement(*wanted.type);
    if (wanted.IsTemplate() || (isElement && line.kind != "+")) return {};
    std::vector<Component*> found = AllOfType(*owner.GetObject(), *wanted.type);
    // A component that has a field of its own type must not find itself.
    std::erase(found, &owner);
    for (const TemplateFields::Item& other : TemplateFields::Of(owner.GetRecord()))
        if (!other.isList) std::erase(found, other.field->type->ref->get(other.field->In(&owner)));
    // The owner's own object comes first: with one collider there and two below, a single field
    // sees only its own, but a list sees all three. For elements and renderers, those below never
    // count.
    const auto isBelow = [&](const Component* c) { return c->GetObject() != owner.GetObject(); };
    if (isElement || wanted.type->IsA(reflect::recordOf<Renderer>) ||
        (!wanted.isList && !std::ranges::all_of(found, isBelow)))
        std::erase_if(found, isBelow);
    return found;
}

// "+ CapsuleCollider as=m_PhysicsCollider", for the other components of the same object.
void TemplateMaker::BindNamedComponents(Component& owner) {
    // Runs over everything made in this tree, but a component can be bound by `as` only within its
    // own object.
    for (const Owner& other : m_Made) {
        const reflect::Field* field = owner.GetRecord().FindField(other.node->Get("as"));
        if (!field || !field->type->ref || other.component->GetObject() != owner.GetObject()) continue;
        const RefPlace ref = PlaceOfRef(owner, *field);
        ref.Set(other.component);
        // If the type doesn't fit, the field stays open and is filled by type or reported.
        if (ref.Get()) m_Given.emplace(&owner, field);
    }
}

// A list takes all of its type, any other field the only one. What stays without is a mistake.
void TemplateMaker::FillTheRest(const Owner& owner) {
    Component& component = *owner.component;
    if (TemplateFields::IsElement(component.GetRecord())) return; // their references are all optional
    BindNamedComponents(component);
    std::vector<TemplateFields::Item> open = TemplateFields::Of(component.GetRecord());
    // This has to follow BindNamedComponents(), which marks more fields.
    std::erase_if(open, [&](const auto& item) { return m_Given.contains({&component, item.field}); });
    std::string missing;
    for (const TemplateFields::Item& item : open) {
        // Asked anew for each field, since what an earlier one has just received no longer counts.
        std::vector<Component*> found = Candidates(component, *owner.node, item);
        // Two open fields of one type can't be told apart, so with m_Left and m_Right both wanting
        // a Collider neither is filled and both are reported.
        const bool hasRival = std::ranges::count(open, item.type, &TemplateFields::Item::type) > 1;
        if (hasRival || (!item.isList && found.size() > 1)) found.clear();
        // For a list, PlaceOfRef() appends a new item for each component.
        for (Component* each : found) PlaceOfRef(component, *item.field).Set(each);
        // A list that finds nothing is missing too. The names are joined with bars, the form in
        // which `empty` takes them.
        if (found.empty()) missing += (missing.empty() ? "" : "|") + std::string(item.Name());
    }
    if (missing.empty()) return;
    Fail(*owner.node, std::string(component.GetRecord().name) +
                          " has fields that are neither placed nor declared empty: " + missing);
}
