#include "backend/api/ErrorMgr.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "data/state/GameConfigManager.h"
#include "economy/items/ItemCosts.h"
#include "engine/ui/widgets/Theme.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/HeroRoom.h"
#include "hero_screens/inventory/PopupInventoryItem.h"
#include "hero_screens/items/PopupItemList.h"
#include "hero_screens/items/PopupReplaceItem.h"
#include "hero_screens/items/SetBonusText.h"
#include "services/analytics/HMGameLogCode.h"
#include "support/RemoteValues.h"
#include "support/ToldEvents.h"

using testing::ElementsAre;
using enum GearType;

static int PowerOf(const Text& weapon) { return static_cast<int>(DBHelper::GetPlayerWeaponByUId(weapon)->CalcPower()); }

// ---- slots

TEST_F(HeroRoom, EquipsUpgradesAndTakesOffAWeapon) {
    Configure("upgrade_cost_fn", "base+level*10");
    const Text uid = OwnWeapon(kFieldHand);
    Enter();
    Press("slotWeapon");
    Press("itemWeapon");
    EXPECT_FALSE(Finger::IsShown("leftSlotItem"));
    Press("EQUIP");
    EXPECT_EQ(Worn(GearType::Weapon), uid);

    Press("slotWeapon");
    Press("Close"); // what the back key presses; it takes nothing off
    Press("slotWeapon");
    Press("btnReplace"); // there is no other one
    Press("btnUpgrade");
    EXPECT_EQ(DBHelper::getDBPlayerWeaponByUId(uid)->level, 2);
    EXPECT_EQ(Finger::TextOf("txtDMGCount"), std::to_string(PowerOf(uid)));
    EXPECT_EQ(Finger::TextOf("txtGoldRequire"), "120");
    EXPECT_EQ(Finger::TextOf("txtCurrentLevel"), "2"); // the room behind the dialog follows
    EXPECT_EQ(ToldEvents().Count(HMGameLogCode::upgrade_item), 1);
    Press("REMOVE");
    EXPECT_EQ(Worn(GearType::Weapon), "");
}

TEST_F(HeroRoom, TheHeaderCountsMaterialAmongItemsAndElseTheHerosBadges) {
    Wear(*hank, GearType::Weapon, OwnWeapon(kFieldHand));
    OwnWeapon(kIronChoir);
    Enter();
    for (const char* button : {"slotWeapon", "btnReplace", "itemWeapon"}) {
        Press(button);
        EXPECT_TRUE(Finger::IsShown("lb_Material")) << button;
    }
    Press("Close");
    EXPECT_FALSE(Finger::IsShown("lb_Material"));
    EXPECT_EQ(Finger::TextOf("badge_count_txt"), "100");
    Select(kMia);
    EXPECT_EQ(Finger::TextOf("badge_count_txt"), "0");
}

TEST_F(HeroRoom, AnEmptySlotWithoutItemsOpensNothing) {
    OwnWeapon(kShotgun); // a tanker's
    Enter();
    Finger::Click("slotWeapon");
    World::Get().Run(0.5);
    EXPECT_TRUE(Finger::IsShown("No Items"));
    EXPECT_FALSE(PopupItemList::Existing());
}

TEST_F(HeroRoom, OffersWhatNobodyWearsStrongestFirst) {
    const auto helmet = [](ItemRarity rarity) { return OwnGear(Gear(HeroClass::Sniper, Helmet, rarity)); };
    const Text weak = helmet(ItemRarity::Common), strong = helmet(ItemRarity::Epic);
    Wear(*hank, Helmet, helmet(ItemRarity::Rare));
    Wear(*OwnHero(kMia), Helmet, helmet(ItemRarity::Legendary));
    Enter();
    Select(kHank);
    Press("btnSlotGearHelmet");
    EXPECT_EQ(Finger::TextOf("txtRemainingCount"), "2");
    Press("btnReplace");
    std::vector<std::pair<Text, bool>> offered;
    for (const auto* cell : PopupItemList::getInstance()->gridItemLis->GetComponentsInChildren<BasicSlotItem>())
        offered.emplace_back(cell->_gearModel->m_PlayerGearUId, cell->iconPowerUp->IsActive());
    EXPECT_THAT(offered, ElementsAre(std::pair(strong, true), std::pair(weak, false)));
}

TEST_F(HeroRoom, AutoEquipTakesWhatIsBetterAndKeepsWhatIsAsGood) {
    const Text belt = OwnGear(Gear(HeroClass::Assault, Belt));
    Wear(*hank, Belt, belt);
    OwnGear(Gear(HeroClass::Merc, Belt));
    Enter();
    EXPECT_FALSE(Finger::IsShown("iconNotice"));
    EXPECT_FALSE(Finger::IsShown("m_AutoEquipNotice"));

    OwnWeapon(kFieldHand);
    const Text weapon = OwnWeapon(kIronChoir), bag = OwnGear(Gear(HeroClass::Tanker, Bag));
    Enter();
    EXPECT_TRUE(Finger::IsShown("iconNotice"));
    Press("btnAutoEquip");
    EXPECT_THAT((std::vector{Worn(GearType::Weapon), Worn(Bag), Worn(Belt)}), ElementsAre(weapon, bag, belt));
    EXPECT_FALSE(Finger::IsShown("iconNotice"));
    EXPECT_FALSE(Finger::IsShown("m_AutoEquipNotice"));
}

TEST_F(HeroRoom, WhereLevelsCountAnItemAboveTheHeroIsRefused) {
    GameConfigManager::getInstance()->EQUIP_REQUIRE_LEVEL = true;
    OwnWeapon(kFieldHand, 2);
    Enter();
    EXPECT_FALSE(Finger::IsShown("m_AutoEquipNotice"));
    Press("slotWeapon");
    Press("itemWeapon");
    Press("EQUIP");
    EXPECT_TRUE(Finger::IsShown(LanguageUtils::GetLocalizeShort("hero_level_not_enough_msg")));
    EXPECT_EQ(Worn(GearType::Weapon), "");
}

// ---- the card

TEST_F(HeroRoom, ALossHasItsOwnSign) {
    const Text strong = OwnWeapon(kIronChoir), weak = OwnWeapon(kFieldHand);
    const std::string loss = std::to_string(PowerOf(weak) - PowerOf(strong));
    auto* compare = PopupReplaceItem::getInstance();
    compare->Show(DBHelper::GetHeroFromPlayerHero(hank), GearType::Weapon, strong, weak);
    EXPECT_EQ(TextIn(*compare->leftSlotItem, "txtDMGCount"), std::to_string(PowerOf(strong)));
    EXPECT_EQ(TextIn(*compare->rightSlotItem, "txtDMGCount"), std::to_string(PowerOf(weak)));
    EXPECT_EQ(TextIn(*compare->rightSlotItem, "txtDmgGain"), "(" + loss + ")");
    EXPECT_EQ(compare->rightSlotItem->GetComponentInChildren<ItemSupport>()->txtValue->m_Color, Theme::ColorOf("bad"));

    compare->leftSlotItem->Show(GearType::Weapon, weak, "", nullptr);
    World::Get().Run(0.2);
    EXPECT_TRUE(Finger::IsShown(loss));
}

TEST_F(HeroRoom, StatsOfGearAreSharesButForHealthDamageAndSpeed) {
    auto* row =
        Object::Instantiate(*Resources::LoadTemplate("Prefabs/UI/Equipment/ItemSupport"))->GetComponent<ItemSupport>();
    const struct {
        const char *type, *key;
        HeroClass of;
        float value;
        const char* text;
        float bar;
    } cases[] = {{"gear", "HP", HeroClass::Tanker, 882, "882", 0.1f},
                 {"gear", "Crit_Chance", HeroClass::Sniper, 0.07f, "7%", 0.014f},
                 {"gear", "Crit_Chance", HeroClass::Sniper, 0.035f, "4%", 0.007f},
                 {"gear", "Dmg", HeroClass::Sniper, 1.6f, "1.6", 1},
                 {"gear", "Move_Speed", HeroClass::Sniper, 0.2f, "0.2", 1},
                 {"weapon", "Reload", HeroClass::Tanker, 1.5f, "1.5", 0.3f},
                 {"weapon", "Reload", HeroClass::Hitman, 1.5f, "1.5", 0.5f},
                 {"weapon", "Reload", HeroClass::Merc, 1.5f, "1.5", 1}};
    for (const auto& c : cases) {
        row->SetValue({.key = c.key, .value = c.value, .type = c.type, .hero_class = static_cast<int>(c.of)}, {});
        EXPECT_EQ(row->txtValue->GetText(), c.text);
        EXPECT_NEAR(row->fillBar->imgBar->m_FillAmount, c.bar, 1e-4) << c.key;
    }
    row->SetValue("CD_Reduce", 0.1f, "gear");
    EXPECT_EQ(row->txtValue->GetText(), "10%");
}

TEST_F(HeroRoom, TheInventoryComparesWithWhatTheChosenHeroWears) {
    const Text worn = OwnWeapon(kFieldHand), chosen = OwnWeapon(kIronChoir);
    Wear(*hank, GearType::Weapon, worn);
    std::vector<Text> choice;
    const auto choose = [&](const auto& hero, GearType, const Text& left, const Text& right) {
        choice = {hero->m_PlayerHeroUId, left, right};
    };
    auto* compare = PopupReplaceItem::getInstance();
    compare->ActionClickReplace = choose;
    compare->Show(DBHelper::GetListUnlockedHero(), GearType::Weapon, chosen);
    World::Get().Run(0.5);
    EXPECT_TRUE(Finger::IsShown("equipByHero"));
    Press("REPLACE");
    EXPECT_THAT(choice, ElementsAre(hank->uid, worn, chosen));

    const auto mia = OwnHero(kMia);
    compare = PopupReplaceItem::getInstance();
    compare->ActionClickReplace = choose;
    compare->Show(DBHelper::GetListUnlockedHero(), GearType::Weapon, chosen);
    World::Get().Run(0.5);
    Finger::Click(*compare->gridHeroList->GetComponentsInChildren<ItemHero>().back()->GetObject());
    World::Get().Run(0.5);
    EXPECT_FALSE(Finger::IsShown("leftSlotItem"));
    Press("EQUIP");
    EXPECT_THAT(choice, ElementsAre(mia->uid, "", chosen));

    PopupInventoryItem::getInstance()->Show(GearType::Weapon, worn, [&](GearType, const Text& uid) { choice = {uid}; });
    World::Get().Run(0.5);
    Press("TAKE APART");
    EXPECT_THAT(choice, ElementsAre(worn));
    EXPECT_FALSE(PopupInventoryItem::Existing());
}

// ---- upgrades

TEST_F(HeroRoom, AnItemAscendsForRubiesAndNeverOutgrowsItsPlayer) {
    save->level = 10;
    Wear(*hank, Armor, OwnGear(Gear(HeroClass::Assault, Armor), 9));
    Enter();
    Press("btnSlotGearArmor");
    EXPECT_EQ(Finger::TextOf("txtRubyRequire"), "8");
    Press("ASCEND");
    EXPECT_EQ(save->ruby, 500 - 8);
    EXPECT_FALSE(Finger::IsShown("lbRequire"));
    Press("grayBtn");
    EXPECT_EQ(Finger::TextOf("m_LbMsg"), ErrorMgr::getErrorCodeString(ErrorCode::EQUIPMENT_REQUIRE_LEVEL));
}

TEST_F(HeroRoom, EachQuickClickOnLevelUpCountsAndNoneTakesRubies) {
    save->level = 12;
    const Text uid = OwnGear(Gear(HeroClass::Assault, Armor), 7);
    Wear(*hank, Armor, uid);
    Enter();
    Press("btnSlotGearArmor");
    const auto click = [] {
        Finger::Click("btnUpgrade");
        World::Get().Run(0.1);
    };
    for (int clicks = 0; clicks < 2; ++clicks) click();
    EXPECT_EQ(DBHelper::getDBPlayerGearByUId(uid)->level, 9);
    EXPECT_TRUE(Finger::IsShown("ASCEND"));
    for (int clicks = 0; clicks < 6; ++clicks) click();
    EXPECT_EQ(save->ruby, 500);
    World::Get().Run(0.4);
    click();
    EXPECT_EQ(save->ruby, 500 - 8);
}

TEST_F(HeroRoom, AnUpgradeThatIsTooDearShowsWhatLacksAndTakesNothing) {
    const Text uid = OwnWeapon(kFieldHand);
    Wear(*hank, GearType::Weapon, uid);
    save->material = MaterialData{9};
    Enter();
    Press("slotWeapon");
    EXPECT_TRUE(IsRed("txtMaterialRequire"));
    EXPECT_FALSE(IsRed("txtGoldRequire"));
    Press("btnUpgrade");
    EXPECT_EQ(Finger::TextOf("m_LbMsg"), ErrorMgr::getErrorCodeString(ErrorCode::EQUIPMENT_NOT_ENOUGH_MATERIAL));
    EXPECT_EQ(DBHelper::getDBPlayerWeaponByUId(uid)->level, 1);
    EXPECT_EQ(save->gold, 5000);
}

TEST_F(HeroRoom, OperatorsCanSwitchItemUpgradesOff) {
    UseRemoteValues(R"({"upgrade_config": ""})");
    Wear(*hank, GearType::Weapon, OwnWeapon(kFieldHand));
    Enter();
    Press("slotWeapon");
    for (const char* name : {"btnUpgrade", "grayBtn", "lbRequire"}) EXPECT_FALSE(Finger::IsShown(name)) << name;
}

TEST_F(HeroRoom, ARentedWeaponCanNotBeLevelled) {
    Rent(kFieldHand, "");
    Enter();
    Press("slotWeapon");
    EXPECT_TRUE(Finger::IsShown("REMOVE"));
    for (const char* name : {"btnUpgrade", "grayBtn", "lbRequire"}) EXPECT_FALSE(Finger::IsShown(name)) << name;
}

TEST(ItemUpgrade, CostsRubiesAtEveryTenthLevel) {
    OpenDatabase database;
    const struct { int level, gold, material, ruby; } cases[] = {{1, 100, 10, 0}, {9, 429, 42, 17}, {10, 515, 51, 0}};
    for (const auto& c : cases) {
        const auto price = HeroUtils::CostOfNextItemLevel(ItemRarity::Common, c.level);
        EXPECT_EQ(price.gold_price, c.gold) << c.level;
        EXPECT_EQ(price.material, c.material) << c.level;
        EXPECT_EQ(price.ruby_price, c.ruby) << c.level;
    }
}

TEST_F(HeroRoom, ABagThatPromisesBulletsGivesAtLeastOne) {
    for (const auto& gear : DBHelper::GetList<DBGearConfig>()) {
        const float promised = gear->supports.Get("max_bullet");
        const auto weapon = GameUtils::LoadDefaultWeapon(static_cast<HeroClass>(gear->hero_class));
        if (promised > 0) EXPECT_GE(promised * static_cast<float>(weapon->m_Bullets), 1) << gear->name;
    }
}

// ---- sets

TEST_F(HeroRoom, TheBonusOfASetThatCountsIsLit) {
    Configure("bonus_set_item", R"({"bonus3":[{0:1500,2:0.15}],"bonus5":[{1:1}]})");
    HeroModel hero;
    const auto wear = [&](int count) {
        hero.m_ListGear = List<Shared<GearModel>>::Empty();
        for (int i = 0; i < count; i++) hero.m_ListGear.Add(std::make_shared<GearModel>()); // a Tanker's
        return SetBonusText::OfHero(hero);
    };
    EXPECT_EQ(wear(2), "");
    EXPECT_EQ(wear(3),
              "Gear set bonus\nTanker <color=lime>(3/3)</color> (3/5)\n"
              "<color=lime>1500 Health, 15% Critical damage\n</color>1 Damage");
    EXPECT_EQ(wear(5),
              "Gear set bonus\nTanker (5/3) (<color=lime>5/5</color>)\n"
              "1500 Health, 15% Critical damage\n<color=lime>1 Damage</color>");
    EXPECT_EQ(
        SetBonusText::OfItem(HeroClass::Tanker, 5),
        "Set item bonuses (5/5):\n"
        "    - 3 Tanker items: 1500 Health, 15% Critical damage\n<color=lime>    - 5 Tanker items: 1 Damage</color>");
    Configure("bonus_set_item", "");
    EXPECT_EQ(wear(5), "");
}
