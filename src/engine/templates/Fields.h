#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflect/Reflect.h"

// The references of a component, which its template has to fill.
namespace TemplateFields {
struct Item {
    const reflect::Field* field = nullptr;
    const reflect::Record* type = nullptr; // what it leads to
    bool isList = false;

    std::string_view Name() const { return field->name; }
    // A field says by its name that it holds what code makes copies of: m_PrefabShopItem, beamStartPrefab.
    bool IsTemplate() const;
    std::string TemplatePath() const; // of ShopItem, else of the file named after its type; empty without one
};
std::vector<Item> Of(const reflect::Record& type); // base classes first
const Item* Find(const std::vector<Item>& items, std::string_view name);

// "text" for a Label. Empty for a part that any element may have, and for what is no part of the UI at all.
std::string_view KindOf(const reflect::Record& type);
// An object, or one of the components that lines are made of; not one of the game's, nor one of the world's.
bool IsElement(const reflect::Record& type);
}
