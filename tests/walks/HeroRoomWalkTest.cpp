/*
 * Walks the hero room with Hank selected: slots, item lists, skills, shards, help and upgrade,
 * then every configured hero. Most steps open a dialog from a button and close it before the next.
 * A few texts are compared as well, to make sure that the dialog shows the right item, skill or
 * page.
 */
#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/PopupUnlockHero.h"
#include "hero_screens/room/SceneEquipment.h"
#include "shell/dialogs/PopupHeroBusy.h"
#include "walks/ScreenWalk.h"

using LanguageUtils::GetLocalizeShort;

WALK(HeroRoom, "SceneEquipment", "PopupSlotItem", "PopupItemList", "PopupReplaceItem", "PopupSkillDetail",
     "PopupGetShard", "PopupImageInfo", "PopupLevelInfo", "PopupHelpHeroRoom", "PopupUnlockHero2", "PopupPowerUp",
     "PopupUnlockHero", "PopupHeroBusy") {
    // A static switch that outlives the scene, so it is set before the load; the lost mission walk
    // needs it true.
    SceneEquipment::SHOW_MISSION = false;
    Visit("SceneEquipment", "SceneEquipment");
    Select(kHank);
    // The first pair is spelled out so that its type applies to the bare braces after it.
    for (const auto& [slot, item] : {std::pair{"slotWeapon", "itemWeapon"}, {"btnSlotGearArmor", "itemGear"}}) {
        Open(slot, "PopupSlotItem");
        Open("btnReplace", "PopupItemList");
        Open(item, "PopupReplaceItem");
        Press("Close");
    }
    Open("slotWeapon", "PopupSlotItem");
    // Iron Choir is the weapon the constructor gave Hank. Closing PopupReplaceItem above must have
    // left it in place.
    EXPECT_EQ(Finger::TextOf("txtItemName"), GetLocalizeShort("Iron Choir"));
    Press("Close");
    Open("IconSkill", "PopupSkillDetail");
    EXPECT_EQ(Finger::TextOf("m_SkillName"), GetLocalizeShort("Grenade"));
    Press("Close");
    for (const auto& [button, dialog] : {std::pair{"btnGetShard", "PopupGetShard"},
                                         {"m_IconPassiveSkill", "PopupImageInfo"},
                                         {"btnLevelInfo", "PopupLevelInfo"}}) {
        Open(button, dialog);
        Press("Close");
    }
    Open("setItem", "PopupHelpHeroRoom");
    // The help opens at page 2 of 3, so the two clicks below are one more than it takes to reach
    // the last page.
    EXPECT_EQ(Finger::TextOf("pageText"), "2/3");
    Open("btnNext", "PopupHelpHeroRoom");
    Open("btnNext", "PopupHelpHeroRoom");
    Press("Close");
    Open("btnInfoTab", "SceneEquipment");
    Open("btnUpgrade", "PopupUnlockHero2");
    PressWords("OK");
    Finger::Click("btnAutoEquip");
    Look("PopupPowerUp", 0.8);
    // No step closes PopupPowerUp, so the walk lets 3 seconds pass before it selects other heroes.
    Wait(3);
    for (const auto& hero : DBHelper::GetList<DBHeroConfig>()) {
        Select(Hero(hero->id));
        Look("SceneEquipment", 0);
    }
    PopupUnlockHero::getInstance()->Show("unlock_hero", kNothing, DBHelper::GetListPlayerHeros());
    Glance("PopupUnlockHero");
    PopupHeroBusy::getInstance()->Show(PopupHeroBusy::kOnAssignment, PopupHeroBusy::kCrafting);
    Glance("PopupHeroBusy");
}
