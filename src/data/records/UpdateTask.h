#pragma once
#include "data/records/Table.h"

// A change that still has to reach the backend; ids follow the order of creation.
struct DBUpdateTask : CachableObject {
    std::optional<int> id;
    Text name_code;
    Text type;      // "increment" or "override"
    Text data;      // what changed, as JSON
    int status = 0; // 0 pending, 1 complete, 2 failed
    int retry_count = 0;
    bool by_itself = false; // nobody has played for it

    std::string getId() const override { return KeyOf(id); }
};
