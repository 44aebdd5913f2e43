#pragma once
#include "data/facade/Config.h"
#include "data/facade/Rows.h"

// Sets a value of the game's configuration in the open database.
inline void Configure(const Text& name, const Text& value) {
    constexpr int kUnusedId = 9000;
    auto setting = DBHelper::GetGameConfigByName(name);
    if (!setting) {
        setting = std::make_shared<DBGameConfig>();
        setting->id = kUnusedId + DBHelper::GetList<DBGameConfig>().Count();
    }
    setting->name = name;
    setting->value = value;
    DBHelper::AddNewItem(setting);
}
