#include <span>

#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "economy/items/NewItems.h"
#include "engine/input/Input.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "shell/home/RoomController.h"
#include "shell/home/SceneHome.h"
#include "support/Road.h"

namespace {

// A player of level 6 with too little material, and a spare piece of gear that would bring enough.
class WorkshopRoad : public Road {
protected:
    WorkshopRoad() : Road("workshop") {
        Configure(R"({"lv_show_offer": 99})");
        m_StartsAt = DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = 13}, DateTime::Kind::Utc);
        ComeHome();
        Save()->level = 6;
        Save()->gold = 1000;
        Save()->material->m = 200;
        DBHelper::SaveGameData(Save());
        DBHelper::AddNewItem(NewItems::Gear(112, 1));
        GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_PLAY_FIRST_GAME, 1); // else a restart begins a new game
        ComeHome();
    }
    static RoomController& Tile() {
        const auto tiles = Object::FindAllOfType<RoomController>();
        return **std::ranges::find(tiles, static_cast<int>(HomeRoom::Craft), &RoomController::roomId);
    }
    static bool HasDot() {
        const Object* dot = Tile().GetObject()->FindChild("icon_notice");
        return dot && dot->IsActive();
    }
    void PressOnTile(const Ref<Button>& button) {
        Finger::Click(*button->GetObject());
        Expect("SceneHome");
    }
    void Choose(int steps) {
        const std::pair<const char*, const char*> way[] = {{"emptySlot", "PopupSelectCraftHero"},
                                                           {"itemCraftHeroHank", "PopupSelectGearType"},
                                                           {"itemCraftTypeWeapon", "PopupSelectGearMaterial"},
                                                           {"itemCraftGearUnCommon", "PopupStartCraft"}};
        for (const auto& [button, next] : std::span(way).first(static_cast<std::size_t>(steps))) Press(button, next);
    }
    static Row<DBPlayerHero> Hank() { return DBHelper::GetListPlayerHeros()[0]; }
};

TEST_F(WorkshopRoad, OldGearBecomesANewWeapon) {
    PressOnTile(Tile().btnUpgrade);
    EXPECT_EQ(Save()->gold, 400);
    ComeHome(/*minutesLater*/ 5);
    PressOnTile(Tile().btnComplete);
    Finger::Click("WORKSHOP");
    World::Get().Run(6);
    ASSERT_TRUE(Finger::IsShown("The workshop runs again. Give somebody a recipe and some time."));
    Finger::Click("btnNext");
    Expect("SceneCraft");

    Choose(3);
    Press("itemCraftGearUnCommon", "PopupBuyMaterial");
    Press("btnShop", "SceneInventory");
    EXPECT_TRUE(Finger::IsShown("btnSelectAnim"));
    Press("btnSelectItems", "SceneInventory");
    Press("basicSlotGearButton", "SceneInventory");
    Press("btnDASM", "PopupDisassemble");
    Press("btnOk", "PopupChestOpen");
    Press("Close", "SceneInventory");
    Press("m_BtnBack", "SceneHome");
    Press("INVENTORY", "SceneInventory");
    EXPECT_FALSE(Finger::IsShown("btnSelectAnim"));
    Press("m_BtnBack", "SceneHome");

    Press("WORKSHOP", "SceneCraft");
    for (int steps = 1; steps <= 4; steps++) {
        Choose(steps);
        for (const bool isDown : {true, false}) Input::FeedKey(Key::Escape, isDown);
        Expect("SceneCraft");
        EXPECT_TRUE(Finger::IsShown("noHeroSelect")) << "after step " << steps;
    }
    Choose(4);
    Press("btnConfirm", "SceneCraft");
    EXPECT_EQ(Save()->gold, 110);

    ComeHome(/*minutesLater*/ 10);
    Press("WORKSHOP", "SceneCraft");
    EXPECT_EQ(Finger::TextOf("m_ProgressBar"), "10/65m");
    Watch("btnAds", "SceneCraft");
    EXPECT_EQ(Finger::TextOf("m_ProgressBar"), "40/65m");
    EXPECT_EQ(Hank()->busy_status, 1);

    ComeHome(/*minutesLater*/ 24);
    EXPECT_FALSE(HasDot());
    World::Get().Run(60);
    EXPECT_TRUE(HasDot()) << "it ended while the player waited at home";
    EXPECT_TRUE(SceneHome::HasHomeNoti());
    const int weaponsBefore = DBHelper::GetPlayerWeapons().Count();
    Press("WORKSHOP", "SceneCraft");
    Press("btnReceive", "PopupChestOpen");
    Watch("btnChange");
    EXPECT_FALSE(Finger::IsShown("btnChange"));
    Press("Close", "PopupEquipWeapon");
    Press("btnEquip", "PopupEquipWeapon");

    ComeHome();
    EXPECT_EQ(DBHelper::GetPlayerWeapons().Count(), weaponsBefore + 1);
    EXPECT_EQ(DBHelper::GetPlayerWeaponByUId(DBHelper::LoadHeroEquipment(Hank()->uid)->weapon_uid)->m_Rarity,
              ItemRarity::UnCommon);
    EXPECT_EQ(Hank()->busy_status, 0);
}

}
