/*
 * Leads the player to the chests, as a dialog or as a scene of its own, depending on a remote
 * setting that is read again at each call, and announces when the dialog is closed.
 */
#include "shop/chests/PopupChest.h"

#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "services/remote/MissionKeys.h"
#include "shop/chests/SceneChest.h"

REFLECT_COMPONENT(PopupChest, PopupBase, FIELDS(), METHODS(ClickClose))

bool PopupChest::IsWanted() { return GetRemoteConfigInt(MyFirebase::POPUP_CHEST) >= 1; }

bool PopupChest::CheckShowPopup() {
    if (!IsWanted()) {
        SceneChest::OpenScene();
        return false;
    }
    if (!Existing()) getInstance()->Show(); // an open one stays below its details
    return true;
}

void PopupChest::ClickClose() {
    RemovePopup();
    Notifications::Post(GameEvent::EVENT_CHEST_CLOSE);
}
