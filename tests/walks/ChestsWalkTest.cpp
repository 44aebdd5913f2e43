/*
 * Walks the chest room, its detail dialogs and a tenfold opening, then reaches the dialog version
 * of the chests from the same Home button.
 */
#include "data/facade/Rows.h"
#include "economy/items/NewItems.h"
#include "engine/ui/UI.h"
#include "support/RemoteValues.h"
#include "walks/ScreenWalk.h"

WALK(Chests, "SceneChest", "PopupChest", "PopupChestDetail") {
    const DateTime now = Time::UtcNow();
    // One shared timestamp makes the recorded openings happen at the same instant, while the iron
    // chest keeps its default times.
    save->chest_time =
        ChestTime{.chest_wood = ChestTimeWoodData{.last_free_open = now, .ads_open = 1, .last_ads_open = now},
                  .chest_iron = ChestTimeData(),
                  .chest_gold = ChestTimeData{.last_free_open = now},
                  .chest_premium = ChestPremiumData{.ads_open = 2, .last_ads_open = now},
                  .chest_shard = ChestTimeWoodData{.last_free_open = now}};
    for (int i = 0; i < 12; i++) DBHelper::AddNewItem(NewItems::Chest({.chest_type = "wood", .chest_ref_id = 2}));
    Visit("Home", "SceneHome");
    Open("room1", "SceneChest");
    for (const char* box : {"gold", "shard", "m_ChestPremium"}) {
        // The search for the picture starts inside the named box, because the name alone doesn't
        // tell which box is meant.
        Finger::Click(*UI::FindElement(box)->FindBelow("picture"));
        Glance("PopupChestDetail");
    }
    Finger::Click(*UI::FindElement("gold")->FindBelow("btnOpenTen"));
    Glance("PopupChestOpen", 5);

    // Remote value and level are both changed before Home is loaded again; after that, room1 opens
    // PopupChest instead of SceneChest.
    UseRemoteValues(R"({"popup_chest": 1})");
    save->level = 5;
    Visit("Home", "SceneHome");
    Open("room1", "PopupChest");
}
