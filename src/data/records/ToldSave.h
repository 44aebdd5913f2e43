#pragma once
#include "data/records/Table.h"

// A state of the save row that the backend may have from this device.
struct DBToldSave : CachableObject {
    std::optional<int> id;
    Text state; // gold, rubies, level and the like

    std::string getId() const override { return KeyOf(id); }
};
