/*
 * Opens the chest scene if chests were chosen and PopupChest isn't wanted, otherwise the hub
 * section.
 */
#include "hub/results/LeaveResult.h"

#include "hub/map/SceneMission.h"
#include "shop/chests/PopupChest.h"
#include "shop/chests/SceneChest.h"

void LeaveResult(const Text& section, bool gotoChest) {
    if (gotoChest && !PopupChest::IsWanted()) return SceneChest::OpenScene();
    SceneMission::Open(section, /*showChest*/ gotoChest);
}
