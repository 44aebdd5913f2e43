#pragma once
#include "backend/api/ErrorMgr.h"
#include "engine/core/Notifications.h"
#include "engine/values/Text.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/Notices.h"

// What other screens ask of the shop and the offers, which aren't built yet. A dialog that the player asks for says so;
// one that would open by itself answers that it didn't.

namespace PopupChest {
void CheckShowPopup(int sortingOrder = 5); // the chest room is always a scene of its own
}
namespace OfferMgr {
inline bool TriggerOffer(const Text& /*trigger*/) { return false; }
inline void UpdateOfferList() {}
inline void CheckNewVersionMessage() {}
}
