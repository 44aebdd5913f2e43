#pragma once
#include "engine/reflect/Reflect.h"
#include "engine/templates/Node.h"

// What a component's declared fields want to see on a screen, by their types and the words in their names.
namespace TemplateFields {
enum class Role {
    None, // a value, or something that isn't shown
    Text,
    Image,
    Overlay,  // covers the whole element, hidden at first: a lock, a selection
    Backdrop, // lies behind everything
    Button,
    Toggle,
    Slider,
    Input,
    Place, // an invisible spot, e.g. where coins fly to
    List,
    Notice, // the red dot
    Group,
    Widget,  // a component with a look of its own
    Template // what code makes copies of
};

struct Item {
    const reflect::Field* field = nullptr;
    std::string name;
    Role role = Role::None;
    const reflect::Record* type = nullptr; // what the reference leads to
    bool isList = false;
};
std::vector<Item> Of(const reflect::Record& type); // base classes first
const Item* Find(const std::vector<Item>& items, std::string_view name);

// The node that such a field gets when nothing else is said about it.
TemplateNodePtr MakeNode(const Item& item);
std::string TemplateName(const Item& item);                                 // "ShopItem" for m_PrefabShopItem
const Item* CellFor(const std::vector<Item>& items, std::string_view list); // the template that fits a list's name
bool IsClosing(std::string_view name);                                      // "Close", "Hide", "btnX"...
bool IsClickHandler(std::string_view method);
std::vector<std::string> ClickHandlers(const reflect::Record& type, bool withArgument);
}
