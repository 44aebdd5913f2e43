/*
 * Shows four item dialogs directly over Home, without clicking through the screens that normally
 * lead to them.
 */
#include "data/facade/Heroes.h"
#include "hero_screens/inventory/PopupInventoryItem.h"
#include "hero_screens/items/PopupReplaceItem.h"
#include "hero_screens/preparation/PopupEquipWeapon.h"
#include "hero_screens/preparation/PopupGetBonusWeapon.h"
#include "walks/ScreenWalk.h"

WALK(Items, "PopupInventoryItem", "PopupEquipWeapon", "PopupGetBonusWeapon") {
    Visit("Home", "SceneHome");
    // Owned before the next line collects the unlocked heroes, so Mia is in that list too.
    OwnHero(kMia, 3, 2);
    PopupReplaceItem::getInstance()->Show(DBHelper::GetListUnlockedHero(), GearType::Armor, m_SpareGear);
    Glance("PopupReplaceItem");
    PopupInventoryItem::getInstance()->Show(GearType::Weapon, m_SpareWeapon, kNothing);
    Glance("PopupInventoryItem");
    // Hank already wears a weapon from the constructor, so the spare one is offered as a swap.
    PopupEquipWeapon::Open(m_SpareWeapon, hank->uid, /*force*/ false, kNothing);
    Glance("PopupEquipWeapon");
    PopupGetBonusWeapon::getInstance()->Show({.weapon_id = kSunBreaker, .level = 9}, kNothing);
    Glance("PopupGetBonusWeapon", 5);
}
