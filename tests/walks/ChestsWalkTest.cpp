#include "data/facade/Rows.h"
#include "economy/items/NewItems.h"
#include "walks/ScreenWalk.h"

WALK(Chests, "SceneChest") {
    DBHelper::AddNewItem(NewItems::Chest({.chest_type = "wood", .chest_ref_id = 2}));
    Visit("Home", "SceneHome");
    Open("room1", "SceneChest");
    Finger::Click("btnOpenOne");
    Look("PopupChestOpen", 5);
    PressWords("OK");
}
