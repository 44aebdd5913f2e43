#pragma once
#include "data/facade/Rows.h"

// As in a build with a store: what only it could grant is offered, too.
inline void OpenTheStore() {
    const auto offers = DBHelper::GetList<DBOffer>();
    for (const auto& offer : offers) offer->is_active = true;
    DBHelper::AddNewItems(offers);
}
