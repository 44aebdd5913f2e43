/*
 * Walks through the inventory and the workshop with a well-filled save. The inventory walk selects
 * gear and goes on to taking it apart. The workshop walk crafts one item, buying the missing
 * material on the way, and then starts on a second one.
 */
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "hero_screens/inventory/SceneInventory.h"
#include "support/RemoteValues.h"
#include "support/Videos.h"
#include "walks/ScreenWalk.h"

WALK(Inventory, "SceneInventory", "PopupDisassemble") {
    // Mixes the gear: two classes, five types and five rarities with twelve pieces apiece. For i =
    // 37 that is class 4, type 3, rarity 3 and a last argument of 2.
    for (int i = 0; i < 60; i++)
        OwnGear(Gear(HeroClass(3 + i % 2), GearType(1 + i % 5), ItemRarity(i / 12)), 1 + i % 9);
    SceneInventory::Open(/*showTut*/ true);
    Look("SceneInventory");
    Open("tanker", "SceneInventory");
    Press("all");
    Press("btnSelectItems");
    Open("btnSelectLowStat", "SceneInventory");
    Open("btnDASM", "PopupDisassemble");
}

WALK(Workshop, "SceneCraft", "PopupSelectCraftHero", "PopupSelectGearType", "PopupSelectGearMaterial",
     "PopupBuyMaterial", "PopupStartCraft") {
    Videos::Offer();
    const auto room = DBHelper::GetPlayerRoom(static_cast<int>(HomeRoom::Craft));
    // Room and slots are saved before the visit, so that the scene finds them when it opens. The
    // second slot is for the craft that follows the first.
    room->level = 2;
    DBHelper::AddNewItem(room);
    save->compose_slot = 2;
    DBHelper::SaveGameData(save);
    OwnHero(kMia);
    OwnHero(kJenny);
    Visit("SceneCraft", "SceneCraft");
    Finger::Click("btnHelp");
    Glance("PopupLevelInfo", 0.5);
    Press("emptySlot");
    Open("itemCraftHeroHank", "PopupSelectGearType");
    Open("itemCraftTypeWeapon", "PopupSelectGearMaterial");
    UseRemoteValues(R"({"buy_material_ad": 1})");
    Finger::Click("itemCraftGearUnCommon");
    Look("PopupStartCraft");
    Press("Close");

    // The same way as before, without looks, since these dialogs have been seen. The epic piece
    // then lacks material, where the uncommon one went straight to PopupStartCraft.
    for (const char* button : {"emptySlot", "itemCraftHeroHank", "itemCraftTypeWeapon"}) Press(button);
    Open("itemCraftGearEpic", "PopupBuyMaterial");
    Open("btnRuby", "PopupChestOpen");
    PressWords("OK");
    Look("PopupStartCraft");
    Open("btnConfirm", "SceneCraft");
    Open("btnHero", "PopupSelectCraftHero");
    for (const char* button : {"itemCraftHeroMia", "itemCraftTypeGloves"}) Press(button);
    Open("itemCraftGearCommon", "PopupBuyMaterial");
}
