#pragma once
#include "engine/values/Text.h"

// One purchase in the store, as the analytics and the user acquisition hear of it.
struct PurchaseItemData {
    Text iap_id = "";
    Text receipt = ""; // never log it
    double price = 0;
    Text isoCode = ""; // of the currency
    Text transactionId = "";
};
