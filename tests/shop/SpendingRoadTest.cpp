#include <gmock/gmock.h>

#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/items/NewItems.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "hero_screens/room/SceneEquipment.h"
#include "shell/startup/SceneSplash.h"
#include "support/Inspector.h"
#include "support/Program.h"
#include "support/TakePicture.h"

namespace {

// A player without gold spends the last rubies, through the real buttons and the real videos.
class SpendingRoad : public Program {
protected:
    SpendingRoad() {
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

    void ComeHome() {
        if (m_World) m_StartsAt = Time::UtcNow().AddMinutes(1);
        Start();
        SceneSplash::LeadTo("Home");
        EXPECT_EQ(Reach(/*seconds*/ 60), "Home");
        m_Top = "SceneHome";
        World::Get().Run(2);
    }
    static Row<DBGameData> Save() { return DBHelper::GetGameData(); }
    static int Items() { return DBHelper::GetPlayerWeapons().Count() + DBHelper::GetPlayerGears().Count(); }

    // Afterwards that screen lies on top, with all its buttons in reach.
    void Press(std::string_view button, const std::string& next) {
        Finger::Click(Find(button));
        World::Get().Run(3);
        TakePicture("spending-" + std::to_string(++m_Steps) + "-" + next);
        EXPECT_THAT(m_Inspector.Complaints(next), testing::IsEmpty()) << "after " << button;
        if (!Inspector::Find(m_Top = next)) throw std::runtime_error("the road ends before " + next);
    }
    void Watch(std::string_view button) {
        Press(button, "PopupAd");
        World::Get().Run(5);
        Press("m_BtnClose", "PopupChestOpen");
    }

private:
    // By its name or its words; the screens below may have the same.
    const Object& Find(std::string_view button) const {
        for (const char* screen : {m_Top.c_str(), "UIHeader"})
            for (const UIRect* element : Inspector::Find(screen)->GetComponentsInChildren<UIRect>()) {
                const Label* words = element->GetComponent<Label>();
                const Object& object = *element->GetObject();
                if (object.Name() == button || (words && words->GetText() == button)) return object;
            }
        throw std::runtime_error(m_Top + " has no " + std::string(button));
    }

    Inspector m_Inspector;
    std::string m_Top;
    int m_Steps = 0;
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
