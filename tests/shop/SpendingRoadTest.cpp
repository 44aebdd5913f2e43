#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/items/NewItems.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "hero_screens/room/SceneEquipment.h"
#include "support/Road.h"

namespace {

// A player without gold spends the last rubies, through the real buttons and the real videos.
class SpendingRoad : public Road {
protected:
    SpendingRoad() : Road("spending") {
        m_StartsAt = DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = 13}, DateTime::Kind::Utc);
        ComeHome();
        Save()->level = 3;
        Save()->ruby = 138;
        Save()->data->badges.BadgeOfClass(HeroClass::Assault).m = 100;
        DBHelper::SaveGameData(Save());
        for (const auto& weapon :
             DBHelper::GetList<DBWeaponConfig>()) // none from a chest is new, whatever the dice say
            DBHelper::AddNewItem(NewItems::Weapon(weapon->weaponId, 1));
        GamePlayerPrefs::SetInt(SceneEquipment::SHOW_POPUP_HELP, 1);
        GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_PLAY_FIRST_GAME, 1); // else a restart begins a new game
        ComeHome();
    }

    static int Items() { return DBHelper::GetPlayerWeapons().Count() + DBHelper::GetPlayerGears().Count(); }
};

TEST_F(SpendingRoad, EveryShortageLeadsOnAndNothingIsLostInARestart) {
    const int itemsBefore = Items();
    Press("CHESTS", "SceneChest");
    Watch("btnWatchAds");
    Press("Close", "PopupChestDetail");
    Press("Close", "SceneChest");
    Press("btnOpenFree", "PopupChestOpen");
    Press("Close", "PopupChestDetail");
    Press("1x", "PopupChestOpen");
    Press("btnAgain", "PopupChestOpen");
    Press("btnAgain", "PopupBuyRuby");
    EXPECT_EQ(Finger::TextOf("txtRuby"), "42");
    Press("btnShop", "PopupShop");
    Watch("btnAds");
    Press("Close", "PopupShop");
    Press("Close", "PopupChestDetail");
    EXPECT_EQ(Save()->ruby, 21);
    Press("Close", "SceneChest");

    ComeHome();
    EXPECT_EQ(Items(), itemsBefore + 4);
    Press("HERO ROOM", "SceneEquipment");
    Press("btnLevelUp", "PopupBuyGold");
    const int price = std::stoi(Finger::TextOf("txtRuby"));
    Press("btnRuby", "SceneEquipment");
    Press("m_BtnBack", "SceneHome");
    Press("btnAddStamina", "PopupStamina");
    Press("15", "PopupChestOpen");
    Press("Close", "PopupStamina");

    ComeHome();
    EXPECT_EQ(DBHelper::GetListPlayerHeros()[0]->level, 2);
    EXPECT_EQ(Finger::TextOf("m_LbGold"), "0");
    EXPECT_EQ(Finger::TextOf("m_LbDiamond"), std::to_string(21 - price - 15));
    EXPECT_EQ(Finger::TextOf("iconStamina"), "150/100");
    Press("btnShop", "PopupShop");
    Press("RUBIES", "PopupShop");
    EXPECT_THAT(Finger::TextOf("txtAds"), testing::StartsWith("FREE IN 11h5"));
}

}
