#include "engine/templates/Fields.h"

#include "engine/templates/Names.h"
#include "engine/ui/UI.h"

using reflect::recordOf;
using TemplateFields::Item;
using TemplateFields::Role;
using TemplateNames::HasAny;

namespace {

Role RoleOfObject(std::string_view name) {
    if (HasAny(name, {"noti", "notice", "dot"})) return Role::Notice;
    if (HasAny(name, {"selected", "lock", "disable", "highlight"})) return Role::Overlay;
    if (HasAny(name, {"btn", "button"})) return Role::Button;
    if (HasAny(name, {"grid", "list", "skills", "content", "container"})) return Role::List;
    return Role::Group;
}
Role RoleOfImage(std::string_view name) {
    if (HasAny(name, {"selected", "lock", "highlight"})) return Role::Overlay;
    if (HasAny(name, {"bg", "light", "border", "background"})) return Role::Backdrop;
    return Role::Image;
}

Role RoleOf(std::string_view name, const reflect::Record& type) {
    if (!type.name) return Role::None;
    if (HasAny(name, {"prefab", "pref", "template"})) return Role::Template;
    if (&type == &recordOf<Object>) return RoleOfObject(name);
    if (&type == &recordOf<Image>) return RoleOfImage(name);
    const struct {
        const reflect::Record* type;
        Role role;
    } kRoles[] = {{&recordOf<Label>, Role::Text},       {&recordOf<Button>, Role::Button},
                  {&recordOf<Toggle>, Role::Toggle},    {&recordOf<Slider>, Role::Slider},
                  {&recordOf<InputField>, Role::Input}, {&recordOf<UIRect>, Role::Place},
                  {&recordOf<ScrollView>, Role::List},  {&recordOf<RecyclingList>, Role::List},
                  {&recordOf<LayoutGroup>, Role::List}, {&recordOf<CanvasGroup>, Role::Group},
                  {&recordOf<Canvas>, Role::None},      {&recordOf<Component>, Role::None}};
    for (const auto& row : kRoles)
        if (row.type == &type) return row.role;
    if (type.IsA(recordOf<RecyclingList>)) return Role::List;
    return type.makeComponent ? Role::Widget : Role::None;
}

}

std::vector<Item> TemplateFields::Of(const reflect::Record& type) {
    std::vector<Item> items;
    type.EachField([&](const reflect::Field& field) {
        const bool isList = field.type->kind == reflect::Kind::List;
        const reflect::Type& single = isList ? *field.type->item : *field.type;
        if (!single.ref) return;
        items.push_back({&field, field.name, RoleOf(field.name, *single.record), single.record, isList});
    });
    return items;
}

const Item* TemplateFields::Find(const std::vector<Item>& items, std::string_view name) {
    for (const Item& item : items)
        if (item.name == name) return &item;
    return nullptr;
}

TemplateNodePtr TemplateFields::MakeNode(const Item& item) {
    const std::string icon = TemplateNames::IconFor(item.name);
    const auto topic = TemplateNames::Topic(item.name);
    const auto make = [&](std::string kind, TemplateNode::Settings settings = {}) {
        return TemplateNode::Make(std::move(kind), item.name, std::move(settings));
    };
    switch (item.role) {
        case Role::Text: {
            auto node = make("text");
            node->text = TemplateNames::Caption(topic, false);
            if (HasAny(item.name, {"msg", "message", "desc", "content"})) node->Set("wrap");
            return node;
        }
        case Role::Image:
            return make("image", {{"icon", icon.empty() ? "shard" : icon}});
        case Role::Overlay:
            return make("rect", {{"fill", "1"},
                                 {"hidden", "1"},
                                 {"through", "1"},
                                 {"style", HasAny(item.name, {"lock", "disable"}) ? "veil" : "ring"}});
        case Role::Backdrop:
            return make("rect", {{"fill", "1"}, {"style", "back"}, {"through", "1"}});
        case Role::Button: {
            auto node = make("button");
            node->text = TemplateNames::Caption(topic, true);
            if (HasAny(item.name, {"back", "home", "setting", "settings", "add", "info", "help"}))
                node->Set("icon", icon);
            return node;
        }
        case Role::Toggle:
            return make("toggle");
        case Role::Slider:
            return make("slider");
        case Role::Input:
            return make("input", {{"stretch", "1"}});
        case Role::List:
            return make("list");
        case Role::Notice:
            return make("dot", {{"at", "top-right"}, {"x", "4"}, {"y", "-4"}, {"hidden", "1"}});
        case Role::Group:
            return make("row", {{"gap", "6"}});
        default:
            return make("rect");
    }
}

std::string TemplateFields::TemplateName(const Item& item) {
    for (std::string_view mark : {"Prefab", "prefab", "Pref", "pref", "Template", "template"})
        if (const std::size_t at = item.name.find(mark); at != std::string::npos) {
            std::string rest = item.name.substr(at + mark.size());
            return rest.starts_with('_') ? rest.substr(1) : rest;
        }
    return "";
}
const Item* TemplateFields::CellFor(const std::vector<Item>& items, std::string_view list) {
    const Item* best = nullptr;
    int most = 0;
    for (const Item& item : items) {
        if (item.role != Role::Template) continue;
        const auto words = TemplateNames::Topic(std::string(item.type->name) + "_" + item.name);
        int score = 1 + 10 * TemplateNames::CountCommon(TemplateNames::Topic(list), words);
        for (const Item& other : items) // rather the one that no other list waits for
            if (other.role == Role::List && other.name != list)
                score -= TemplateNames::CountCommon(TemplateNames::Topic(other.name), words) > 0;
        if (best && score <= most) continue;
        best = &item;
        most = score;
    }
    return best;
}
bool TemplateFields::IsClosing(std::string_view name) { return HasAny(name, {"close", "hide", "remove", "x"}); }
bool TemplateFields::IsClickHandler(std::string_view method) { return HasAny(method, {"click"}); }

std::vector<std::string> TemplateFields::ClickHandlers(const reflect::Record& type, bool withArgument) {
    std::vector<std::string> handlers;
    for (const reflect::Record* r = &type; r; r = r->base)
        for (std::size_t i = 0; i < r->methodCount; i++) {
            const reflect::Method& method = r->methods[i];
            const bool isNew = std::find(handlers.begin(), handlers.end(), method.name) == handlers.end();
            if (isNew && method.takesArgument == withArgument && IsClickHandler(method.name))
                handlers.push_back(method.name);
        }
    return handlers;
}
