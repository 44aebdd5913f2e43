/*
 * Lists the reference fields of a component type and tells which of them lead to templates and
 * which kind of line makes a type. Of() keeps single references and lists of references as Items.
 * An Item judges by its field's name whether it wants a template, and asks TemplateFiles for the
 * path. KindOf() and IsElement() share one table, searched by the address of the record.
 */
#include "engine/templates/Fields.h"

#include "engine/templates/Files.h"
#include "engine/ui/UI.h"

using reflect::recordOf;
using TemplateFields::Item;

namespace {

struct ElementType {
    const reflect::Record* type;
    std::string_view kind;
};
// An empty kind still makes the type an element, but one that no kind of line stands for.
const ElementType kElements[] = {
    {&recordOf<Label>, "text"},      {&recordOf<Image>, "image"},
    {&recordOf<Button>, "button"},   {&recordOf<Toggle>, "toggle"},
    {&recordOf<Slider>, "slider"},   {&recordOf<InputField>, "input"},
    {&recordOf<ScrollView>, "list"}, {&recordOf<RecyclingList>, "list"},
    {&recordOf<LayoutGroup>, ""},    {&recordOf<UIRect>, ""},
    {&recordOf<CanvasGroup>, ""},    {&recordOf<Canvas>, ""},
    {&recordOf<Component>, ""},      {&recordOf<Object>, ""},
};

const ElementType* FindElement(const reflect::Record& type) {
    const auto found = std::ranges::find(kElements, &type, &ElementType::type);
    return found == std::end(kElements) ? nullptr : found;
}

// What follows the word that marks a template.
std::optional<std::string_view> AfterMark(std::string_view name) {
    // The longer mark has to come before its own beginning: with "Pref" first, m_PrefabShopItem
    // would give "abShopItem" instead of "ShopItem".
    for (const std::string_view mark : {"Prefab", "prefab", "Pref", "pref", "Template", "template"}) {
        const std::size_t at = name.find(mark);
        if (at == name.npos) continue;
        const std::string_view rest = name.substr(at + mark.size());
        return rest.starts_with('_') ? rest.substr(1) : rest;
    }
    return std::nullopt;
}

}

bool Item::IsTemplate() const { return AfterMark(Name()).has_value(); }

std::string Item::TemplatePath() const {
    const auto name = AfterMark(Name());
    if (!name || isList) return "";
    // beamStartPrefab has nothing after its mark, so the name of its type decides. A list gets no
    // path at all.
    const std::string path = TemplateFiles::PathOf(*name);
    return path.empty() && type->name ? TemplateFiles::PathOf(type->name) : path;
}

std::vector<Item> TemplateFields::Of(const reflect::Record& type) {
    std::vector<Item> items;
    type.EachField([&](const reflect::Field& field) {
        const bool isList = field.type->kind == reflect::Kind::List;
        const reflect::Type& single = isList ? *field.type->item : *field.type;
        if (single.ref) items.push_back({&field, single.record, isList});
    });
    return items;
}

// The result points into `items` and holds only as long as that vector stays unchanged.
const Item* TemplateFields::Find(const std::vector<Item>& items, std::string_view name) {
    const auto found = std::ranges::find(items, name, &Item::Name);
    return found == items.end() ? nullptr : &*found;
}

std::string_view TemplateFields::KindOf(const reflect::Record& type) {
    // Classes derived from RecyclingList count as "list" too. Every other type has to be in the
    // table itself.
    const ElementType* element = FindElement(type.IsA(recordOf<RecyclingList>) ? recordOf<RecyclingList> : type);
    return element ? element->kind : "";
}
bool TemplateFields::IsElement(const reflect::Record& type) { return FindElement(type) || !KindOf(type).empty(); }
