/*
 * Checks weapon, gear and chest models against the rows they come from. The fixture adds
 * configuration rows and owned rows, and the tests then ask DBHelper or GameUtils for the models
 * made of them. Tests of plain arithmetic skip the rows and build a WeaponModel by hand. Stat
 * lines are flattened to one text, so that a single comparison covers their order, values and
 * display types.
 */
#include "data/Content.h"
#include "data/facade/Items.h"
#include "data/models/ChestResultData.h"
#include "support/LoggedErrors.h"

namespace {

class ItemModels : public Content {
protected:
    void AddRifle(int weaponId) {
        DBWeaponConfig rifle;
        rifle.weaponId = weaponId;
        rifle.name_code = "Rifle";
        rifle.dmg = 10;
        rifle.rate = 2;
        rifle.bullets = 10;
        Add(rifle);
    }
    // Adds the owned row whether or not weaponId has a configuration; the tests use this for both
    // cases.
    Row<DBPlayerWeapon> OwnWeapon(const Text& uid, int weaponId) {
        DBPlayerWeapon owned;
        owned.uid = uid;
        owned.weapon_ref_id = weaponId;
        owned.level = 2;
        return Add(owned);
    }
};

WeaponModel Weapon(float dmg, float rate, float reload, int bullets) {
    WeaponModel weapon;
    weapon.m_Dmg = dmg;
    weapon.m_Rate = rate;
    weapon.m_Reload = reload;
    weapon.m_Bullets = bullets;
    return weapon;
}

std::string Shown(const List<ItemSupportData>& lines) {
    std::string text;
    for (const auto& line : lines)
        text += line.key + " " + ToText(line.value) + " " + std::string(EnumName(line.displayType)) + "; ";
    return text;
}

TEST_F(ItemModels, DamageASecondCountsTheReloadAndIsRounded) {
    // A full magazine is worth 10 * 10 = 100 damage and takes 10 / 2 = 5 seconds to empty plus 1
    // to reload, so 100 / 6 = 16.7 shows as 17.
    EXPECT_EQ(Weapon(10, 2, 1, 10).calcDPSValue(), 17);
    EXPECT_EQ(Weapon(3, 2, 1, 10).calcDPSValue(), 5);
    EXPECT_EQ(Weapon(25, 1, 1, 1).calcDPSValue(), 12); // 12.5: to the even neighbour
    // 27 / 2 = 13.5 goes up to 14, where 12.5 above went down: a half goes to the even number, not
    // always the same way.
    EXPECT_EQ(Weapon(27, 1, 1, 1).calcDPSValue(), 14);
}

TEST_F(ItemModels, AMagazineHoldsFromNothingToItsSize) {
    WeaponModel weapon = Weapon(10, 2, 1, 10);
    // The count is clamped at both ends: -3 becomes 0, and 0 + 99 stops at the magazine's 10.
    weapon.SetNumberBullet(-3);
    EXPECT_EQ(weapon.m_CurBullets, 0);
    weapon.AddBullet(99);
    EXPECT_EQ(weapon.m_CurBullets, 10);
}

TEST_F(ItemModels, AShorterReloadIsBetterAndEverythingElseIsBetterWhenHigher) {
    const WeaponModel slow = Weapon(10, 2, 3, 10), quick = Weapon(10, 2, 1, 10);
    // The argument is the weapon to compare with. An equal value counts as Better, as Rate and
    // Range show here; without an argument each line is Normal.
    EXPECT_EQ(Shown(quick.getListSupportData(&slow)),
              "DPS 17 Better; Reload 1 Better; Rate 2 Better; Range 15 Better; ");
    EXPECT_EQ(Shown(slow.getListSupportData(&quick)), "DPS 12 Worse; Reload 3 Worse; Rate 2 Better; Range 15 Better; ");
    EXPECT_EQ(Shown(slow.getListSupportData()), "DPS 12 Normal; Reload 3 Normal; Rate 2 Normal; Range 15 Normal; ");
}

TEST_F(ItemModels, OnlyTheMainStatOfGearGrowsWithItsLevel) {
    DBGearConfig helmet;
    helmet.gearId = 5;
    helmet.slot = static_cast<int>(GearType::Helmet);
    helmet.main_support = "hp";
    // The main stat stands second on purpose: it must still be shown first. At level 2 its 500
    // becomes 520, while crit and speed keep their configured values.
    helmet.supports = {{"crit", 0.1f}, {"hp", 500}, {"speed", 7}};
    Add(helmet);
    DBPlayerGear owned;
    owned.uid = "worn";
    owned.gear_ref_id = 5;
    owned.level = 2;
    Add(owned);

    const auto gear = DBHelper::GetPlayerGearByUId("worn");
    EXPECT_EQ(gear->m_GearType, GearType::Helmet);
    EXPECT_EQ(Shown(gear->getListSupportData()), "HP 520 Normal; Crit 0.1 Normal; HP 7 Normal; "); // unknown: HP
    EXPECT_EQ(DBHelper::GetPlayerGearByUId("lost"), nullptr);
}

TEST_F(ItemModels, OwnedOnesAreKeptAndFollowTheirRows) {
    AddRifle(3);
    OwnWeapon("a", 3);
    OwnWeapon("b", 3);
    // Has no row in the weapon configuration, so no model comes of it and the count below is 3,
    // not 4.
    OwnWeapon("without configuration", 99);
    DBHelper::ClearCache();
    OwnWeapon("c", 3); // into an empty cache, which must not take it for everything
    ASSERT_EQ(DBHelper::GetAllPlayersWeaponModels().size(), 3u);

    const auto first = DBHelper::GetAllPlayersWeaponModels()[0];
    EXPECT_EQ(first->m_PlayerWeaponUId, "a");
    EXPECT_EQ(first->m_Level, 2);
    // An id that isn't owned is passed over, and the others in the same call are still deleted.
    DBHelper::DeleteWeaponIds({"a", "never there"});
    EXPECT_EQ(DBHelper::GetAllPlayersWeaponModels()[0]->m_PlayerWeaponUId, "b");
    EXPECT_EQ(DBHelper::getDBPlayerWeaponByUId("a"), nullptr);

    // The list given replaces what is owned: "b" isn't in it and is gone afterwards, which leaves
    // one model.
    DBHelper::SavePlayerWeapons({DBHelper::getDBPlayerWeaponByUId("c")});
    EXPECT_EQ(DBHelper::GetAllPlayersWeaponModels().size(), 1u);
}

TEST_F(ItemModels, AWeaponWithoutARateOrBulletsStillShoots) {
    ExpectError("Rifle never shoots");
    AddRifle(3);
    const auto rifle = DBHelper::GetWeaponById(3);
    // Changes the configuration row in place; the model made from it below must carry 1 for both
    // values instead of the zeros.
    rifle->rate = 0;
    rifle->bullet_per_shot = 0;
    EXPECT_EQ(DBHelper::GetWeaponFromDBConfig(rifle)->m_BulletsPerShot, 1);
    EXPECT_EQ(DBHelper::GetWeaponFromDBConfig(rifle)->m_Rate, 1);
}

TEST_F(ItemModels, AHeroWithoutAWeaponGetsThatOfTheClass) {
    ExpectError("there is no weapon Sniper");
    ExpectError("Sniper never shoots");
    EXPECT_GT(GameUtils::LoadDefaultWeapon(HeroClass::Sniper)->calcDPSValue(), 0); // not configured
    DBWeaponConfig own;
    own.weaponId = 10;
    own.name_code = "Sniper";
    // The default is found by its name code, which equals the class name; the id 10 only proves
    // that this row was taken.
    Add(own);
    EXPECT_EQ(GameUtils::LoadDefaultWeapon(HeroClass::Sniper)->m_WeaponConfigId, 10);
}

TEST_F(ItemModels, AChestWithOneWeaponAloneOffersToEquipIt) {
    ChestResultData chest;
    chest.stamina = 50;
    EXPECT_FALSE(chest.HasOnlyOneWeapon());
    // The stamina of 50 set above doesn't count as another item, but a token or gold does, as the
    // next steps show.
    chest.listWeapons.Add(OwnWeapon("a", 3));
    EXPECT_TRUE(chest.HasOnlyOneWeapon());
    chest.tokens = {{"bronze", 1}};
    EXPECT_FALSE(chest.HasOnlyOneWeapon());
    chest.tokens = nullptr;
    chest.gold = 10;
    EXPECT_FALSE(chest.HasOnlyOneWeapon());

    DBHeroConfig hero;
    hero.heroId = 12;
    hero.rarity = static_cast<int>(ItemRarity::Legendary);
    Add(hero);
    // Shards are keyed by the hero id as text. Hero 7 has no row here and so can't count as
    // legendary; adding "12" finds the hero above.
    chest.shard_inc = {{"7", 3}};
    EXPECT_FALSE(chest.HasHeroShardLegend());
    chest.shard_inc["12"] = 1;
    EXPECT_TRUE(chest.HasHeroShardLegend());
}

}
