#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "economy/items/Inventory.h"
#include "hero_screens/HeroRoom.h"
#include "hero_screens/inventory/PopupDisassemble.h"
#include "hero_screens/inventory/SceneInventory.h"
#include "shell/cards/ItemMaterial.h"
#include "shell/header/MoneyPanel.h"
#include "shell/header/UIHeader.h"

namespace {

class InventoryScreen : public HeroRoom {
protected:
    static void Open() {
        SceneInventory::Open(/*showTut*/ false);
        World::Get().Run(2);
    }
    static InventoryGridAdapter& Grid() { return *Object::FindOfType<InventoryGridAdapter>(); }
    static BasicSlotItem& Card(const Text& uid) {
        for (BasicSlotItem* card : Grid().GetObject()->GetComponentsInChildren<BasicSlotItem>())
            if ((card->_weaponModel ? card->_weaponModel->m_PlayerWeaponUId : card->_gearModel->m_PlayerGearUId) == uid)
                return *card;
        throw std::runtime_error("no card shows it");
    }
    static void Click(const Text& uid) {
        Finger::Click(*Card(uid).GetObject());
        World::Get().Run(0.5);
    }
    static int Material() { return DBHelper::GetGameData()->material->m; }
    static Text MaterialInHeader() { return UIHeader::getInstance()->materialInfo->m4->txtValue->GetText(); }
};

TEST_F(InventoryScreen, TheLowStatPickTakesWhatNoHeroOfTheClassWouldWear) {
    using enum GearType;
    const auto second = OwnHero(kHank);
    const auto assault = [](GearType slot, int level) { return OwnGear(Gear(HeroClass::Assault, slot), level); };
    Wear(*hank, Weapon, OwnWeapon(kFieldHand, 9));
    Wear(*second, Weapon, OwnWeapon(kFieldHand, 5));
    Wear(*hank, Armor, assault(Armor, 5));
    Wear(*second, Armor, assault(Armor, 9));
    Wear(*hank, Helmet, assault(Helmet, 9));
    const struct {
        const char* what;
        Text uid;
        bool isPicked;
    } cases[] = {
        {"below both", OwnWeapon(kFieldHand, 4), true},
        {"as strong as the weaker one", OwnWeapon(kFieldHand, 5), false},
        {"gear below both", assault(Armor, 4), true},
        {"gear between them", assault(Armor, 7), false},
        {"one hero has the slot empty", assault(Helmet, 1), false},
        {"a class without a hero", OwnWeapon(kShotgun), false},
    };
    std::vector<Text> picked, expected;
    const Inventory::Items low = Inventory::SelectLowStatItems();
    for (const auto& weapon : low.weapons) picked.push_back(weapon->m_PlayerWeaponUId);
    for (const auto& gear : low.gears) picked.push_back(gear->m_PlayerGearUId);
    for (const auto& c : cases) {
        EXPECT_EQ(std::ranges::count(picked, c.uid), c.isPicked ? 1 : 0) << c.what;
        if (c.isPicked) expected.push_back(c.uid);
    }
    EXPECT_EQ(picked, expected);
}

TEST_F(InventoryScreen, TicksOutlastScrollingAndTabsAndThePreviewIsExact) {
    Wear(*hank, GearType::Weapon, OwnWeapon(kSunBreaker, 9));
    const Text shotgun = OwnWeapon(kShotgun);
    std::vector<Text> weak;
    for (int i = 0; i < 199; i++) weak.push_back(OwnWeapon(kFieldHand));
    Open();
    Press("btnSelectItems");
    Finger::Click("btnDASM");
    EXPECT_EQ(Finger::TextOf("Toast"), "No item selected");
    Press("tanker");
    Press("btnSelectLowStat");
    EXPECT_EQ(Finger::TextOf("txtItemCount"), "199");
    Click(shotgun);
    Press("all");
    Click(weak[0]);
    for (const int index : {199, 0}) {
        Grid().ScrollToItem(index);
        World::Get().Run(2);
        EXPECT_EQ(Card(index == 0 ? weak[0] : weak[198]).is_select, index != 0);
    }
    EXPECT_TRUE(Card(shotgun).is_select);
    Click(weak[0]);

    Press("btnDASM");
    Press("Close");
    Press("btnDASM");
    EXPECT_EQ(PopupDisassemble::getInstance()->listItemHolder->GetComponentsInChildren<BasicSlotItem>().size(), 200u);
    EXPECT_EQ(Finger::TextOf("itemReward"), "10000");
    Press("btnOk");
    EXPECT_EQ(Material(), 10500);
    EXPECT_EQ(MaterialInHeader(), "10,500");
    EXPECT_TRUE(Finger::IsShown("PopupChestOpen"));
    EXPECT_EQ(Grid().Count(), 0);
}

TEST_F(InventoryScreen, AClickUpgradesEquipsOrTakesApart) {
    Configure("upgrade_material_fn", "12");
    const Text old = OwnWeapon(kFieldHand), better = OwnWeapon(kFieldHand, 2);
    const Text helmet = OwnGear(Gear(HeroClass::Tanker, GearType::Helmet));
    Wear(*hank, GearType::Weapon, old);
    Open();
    Click(better);
    Press("btnUpgrade");
    EXPECT_EQ(Card(better).txtLevel->GetText(), "3");
    EXPECT_EQ(MaterialInHeader(), "488");
    Press("REPLACE");
    World::Get().Run(1);
    EXPECT_EQ(Worn(GearType::Weapon), better);
    EXPECT_EQ(Grid().Data()[0].Uid(), old);

    Click(helmet);
    EXPECT_EQ(Finger::TextOf("Toast"), "You have no hero of this class");
    Press("TAKE APART");
    EXPECT_EQ(MaterialInHeader(), "513");
    EXPECT_EQ(Grid().Count(), 1);
}

TEST_F(InventoryScreen, ARentEndsAtTheDoor) {
    const Text own = OwnWeapon(kFieldHand);
    Rent(kSunBreaker, own);
    Open();
    EXPECT_EQ(Worn(GearType::Weapon), own);
    EXPECT_EQ(Grid().Count(), 0);
}

}
