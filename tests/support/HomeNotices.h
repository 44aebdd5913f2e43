#pragma once
#include "data/facade/Rows.h"

// The starter notices would greet every test that comes home. With "all" they do again.
inline void KeepNoticesFor(const Text& platform) {
    const auto notices = DBHelper::GetList<DBHomeNotice>();
    for (const auto& notice : notices) notice->data->platform = platform;
    DBHelper::AddNewItems(notices);
}
