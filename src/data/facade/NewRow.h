#pragma once
#include "data/facade/Account.h"

// Player rows that may not exist yet: a missing one is made up, and stored only when somebody saves it.
namespace DBHelper {
template <class T, class Fill>
Row<T> OrNewRow(Row<T> found, Fill&& fill) {
    if (found) return found;
    auto row = std::make_shared<T>();
    row->playerId = GetPlayerId();
    fill(*row);
    return row;
}
}
