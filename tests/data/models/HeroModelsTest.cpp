/*
 * Checks the hero models that are built from configuration, owned heroes, shards, equipment,
 * weapons and skills. The fixture stores two heroes, their skills and one rifle, with formulas
 * simple enough to work out by hand; the tests then add what the player owns. Some hold on to a
 * model and expect later saves to reach it, others compare stats, power, prices and skill values
 * with sums written out in the expectation.
 */
#include "data/Content.h"
#include "data/facade/Account.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/models/SkillCodes.h"
#include "data/records/Boards.h"
#include "data/rules/HeroPower.h"
#include "engine/json/Json.h"
#include "framework/rules/Formulas.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "support/LoggedErrors.h"

namespace {

// Two configured heroes. Stats double with each level, so that they are easy to follow.
class HeroModels : public Content {
protected:
    // The formulas are stored before LoadFunc, since a stats formula has no effect until it is
    // loaded. The skills are added in the order in which the tests number them: Grenade is 0 and
    // Courage is 1.
    HeroModels() {
        Configure("calc_stats_func", "base_stat*2^(level-1)*evolve");
        Configure("power_active_skill_fn", "skill_level*20");
        MyUtils::LoadFunc();
        AddHero(4, "Hank", HeroClass::Assault);
        AddHero(2, "Mia", HeroClass::Hitman);
        AddSkill(4, "Grenade", {{"dmg", 2}});
        AddSkill(4, "Courage", {{"passive_skill", 1}, {"value", 0.05f}});

        DBWeaponConfig rifle;
        rifle.weaponId = 3;
        rifle.name_code = "Assault"; // also for heroes without a weapon
        rifle.hero_class = static_cast<int>(HeroClass::Assault);
        rifle.dmg = 10;
        rifle.rate = 4;
        rifle.bullet_per_shot = 2;
        rifle.bullets = 25;
        rifle.base_power = 100;
        Add(rifle);
    }
    void AddHero(int id, const Text& name, HeroClass heroClass) {
        DBHeroConfig hero;
        hero.heroId = id;
        hero.hero_name_code = name;
        hero.hero_class = static_cast<int>(heroClass);
        hero.base_hp = 1000;
        hero.base_dmg = 80;
        hero.base_state = 200;
        // Hank gets the lowest rarity used here and any other hero 4, which the test of the prices
        // relies on.
        hero.rarity = id == 4 ? 0 : 4;
        Add(hero);
    }
    void AddSkill(int heroId, const Text& name, Map<Text, float> data) {
        DBHeroSkill skill;
        skill.hero_ref_id = heroId;
        skill.name_code = name;
        skill.data = std::move(data);
        skill.cool_down = 12;
        Add(skill);
    }
    // Returns the stored row itself, so a test can change it and save it again.
    Row<DBPlayerHero> Own(int heroId, const Text& uid, int level = 1, int evolve = 1) {
        DBPlayerHero hero;
        hero.uid = uid;
        hero.hero_ref_id = heroId;
        hero.level = level;
        hero.evolve = evolve;
        return Add(hero);
    }
    // Stores a gear's configuration, a piece of it at level 2 that the player owns, and puts that
    // piece on the hero. By default the piece belongs to the Tanker's set. The first one is called
    // "gear 1".
    void Wear(const Text& heroUid, GearType slot, Map<Text, float> supports, HeroClass setOf = HeroClass::Tanker) {
        DBGearConfig gear;
        gear.gearId = ++m_LastGear;
        gear.slot = static_cast<int>(slot);
        gear.hero_class = static_cast<int>(setOf);
        // Has to read the first key before the next line moves the map away.
        gear.main_support = supports.empty() ? "" : supports.begin()->key;
        gear.supports = std::move(supports);
        gear.base_power = 10;
        Add(gear);
        DBPlayerGear owned;
        owned.uid = "gear " + std::to_string(gear.gearId);
        owned.gear_ref_id = gear.gearId;
        owned.level = 2;
        Add(owned);
        const auto worn = DBHelper::LoadHeroEquipment(heroUid);
        worn->UpdateHeroEquipmentId(owned.uid, gear.slot);
        DBHelper::SaveHeroEquipment(worn);
    }

private:
    int m_LastGear = 0;
};

// Writes the list as one text, so that order, ownership and repeats are compared at once.
std::string Names(const List<Shared<HeroModel>>& heroes) {
    std::string names;
    for (const auto& hero : heroes) names += (hero->m_IsUnlock ? "own " : "") + hero->m_NameCode + " ";
    return names;
}

// Without owned heroes the list follows the configuration and the levels are 0. Owning Mia moves
// her to the front instead of listing her twice, and an owned hero without configuration is left
// out.
TEST_F(HeroModels, TheRosterHasOwnedHeroesFirstAndEachOnce) {
    EXPECT_EQ(Names(DBHelper::GetAllPlayersHeroModels()), "Hank Mia ");
    EXPECT_EQ(DBHelper::GetAllPlayersHeroModels()[0]->m_Level, 0);
    Own(2, "mia");
    Own(99, "without configuration");
    EXPECT_EQ(Names(DBHelper::GetListHero()), "own Mia Hank ");
    EXPECT_EQ(Names(DBHelper::GetAllPlayersHeroModels()), "own Mia Hank ");
    // Two calls must give the same object, since screens may hold on to a model.
    EXPECT_EQ(DBHelper::GetAllPlayersHeroModels()[0], DBHelper::GetAllPlayersHeroModels()[0]);
    EXPECT_EQ(DBHelper::GetDBPlayerHeroByNamecode("Mia")->uid, "mia");
    EXPECT_EQ(DBHelper::GetDBPlayerHeroByNamecode("Hank"), nullptr);
    EXPECT_EQ(Names(DBHelper::GetListHeroForClass(HeroClass::Hitman)), "own Mia ");
}

// Both pointers are taken before the changes. Saving a shard or an equipment must reach these very
// models, without asking for the list again.
TEST_F(HeroModels, KeptModelsFollowShardsAndEquipment) {
    Own(4, "hank");
    const auto hank = DBHelper::GetAllPlayersHeroModels()[0], mia = DBHelper::GetAllPlayersHeroModels()[1];
    const auto shard = DBHelper::GetHeroShard(2);
    EXPECT_EQ(shard->count, 0);
    shard->count = 7;
    DBHelper::SaveHeroShard(shard);
    EXPECT_EQ(mia->m_HeroShard->count, 7);
    Wear("hank", GearType::Belt, {{"hp", 50}});
    EXPECT_EQ(hank->m_HeroEquipment->belt_uid, "gear 1");
}

// A chosen uid that nobody owns gives no hero and is also wiped from the preferences. With no
// choice left, Mia plays because she was added first.
TEST_F(HeroModels, TheChosenHeroPlaysElseTheFirstOwnedOne) {
    GamePlayerPrefs::SaveCurHeroID("sold");
    EXPECT_EQ(DBHelper::GetCurrentHero(), nullptr);
    EXPECT_EQ(GamePlayerPrefs::GetCurHeroID(), "");
    Own(2, "mia");
    Own(4, "hank");
    EXPECT_EQ(DBHelper::GetCurrentHero()->m_NameCode, "Mia");
    GamePlayerPrefs::SaveCurHeroID("hank");
    EXPECT_EQ(DBHelper::GetCurrentHero()->m_NameCode, "Hank");
}

// Base values double from level 1 to 2, and so do the hp and dmg of the gear, which is at level 2
// too. Shares such as reload_reduce don't grow with the level.
TEST_F(HeroModels, StatsAddUpLevelGearSetAndWeapon) {
    Own(4, "hank", /*level*/ 2);
    Wear("hank", GearType::Helmet, {{"hp", 50}, {"max_bullet", 0.15f}});
    Wear("hank", GearType::Gloves, {{"dmg", 3}, {"reload_reduce", 0.1f}});
    Wear("hank", GearType::Bag, {});
    // From another set, so that only three pieces count for the Tanker's.
    Wear("hank", GearType::Belt, {{"aim_range", 9}}, HeroClass::Sniper);

    const auto hank = DBHelper::GetHeroFromPlayerHeroId("hank")->CalcStats();
    EXPECT_EQ(hank->m_HP, 2000 + 100 + 1500);           // three of the Tanker's set
    // The hero's 80 * 2 = 160 is spread over 4 * 2 = 8 bullets a second, which makes 20. The
    // gloves add 3 * 2 = 6, and the weapon at level 0 gives half of its 10. Together that is 31 a
    // bullet, so 248 a second.
    EXPECT_EQ(hank->m_Dmg, 160 / (4 * 2) + 6 + 10 / 2); // the default weapon is at level 0
    EXPECT_EQ(hank->GetDPS(), hank->m_Dmg * 8);
    EXPECT_FLOAT_EQ(hank->m_CDReduce, 0.1f);
    EXPECT_FLOAT_EQ(hank->m_ReloadReduce, 0.1f);
    // 25 * 1.15 = 28.75, and the part of a bullet is dropped.
    EXPECT_EQ(hank->m_MaxBullet, 28); // of 28.75
    // Four pieces of 10 * 2, half of the rifle's 100 and the hero's 200 * 2: 80 + 50 + 400 = 530.
    EXPECT_EQ(hank->m_TotalPower, 4 * 20 + 100 / 2 + 200 * 2);
    EXPECT_EQ(hank->m_Weapon->m_NameCode, "Assault");
}

// Compares the whole text, so names and order of the fields are fixed as well. The armor appears
// with its slot, its configured id and its level; the default weapon isn't owned and isn't listed.
TEST_F(HeroModels, ItemsAreToldToTheArenaAsTheyAreWorn) {
    Own(4, "hank", 3, 2);
    Wear("hank", GearType::Armor, {{"hp", 50}});
    const DBArenaHero hank = DBHelper::GetHeroFromPlayerHeroId("hank")->GetArenaHero();
    EXPECT_EQ(
        json::ToText(hank),
        R"({"heroId":4,"level":3,"power":2170,"evolve":2,"hp":0,"hero_items":[{"type":3,"item_id":1,"item_level":2}]})");
}

// Given values win over computed ones: CalcStats must not replace 777 and 888 by what the formulas
// yield.
TEST_F(HeroModels, AnArenaBotHasTheHealthAndPowerThatTheArenaGives) {
    const auto bot = DBHelper::GetHeroByNameCode("Hank");
    bot->arena_bot = 1;
    bot->m_ArenaBotHp = 777;
    bot->m_ArenaBotPower = 888;
    const auto computed = bot->CalcStats();
    EXPECT_EQ(computed->m_HP, 777);
    EXPECT_EQ(computed->m_TotalPower, 888);
}

// Hank wins through the rifle in the bag: 200 + 100 * 2^5 = 3400, against Mia's 200 * 2^2 = 800 at
// level 3. The rifle is of Hank's class and doesn't help her.
TEST_F(HeroModels, TheStrongestHeroIsFoundWithTheBestItems) {
    // Mia's class has no default weapon in this content, which may be logged while her power is
    // computed.
    AllowError("there is no weapon Hitman");
    Own(4, "hank");
    Own(2, "mia", 3);
    DBPlayerWeapon free;
    free.uid = "free";
    free.weapon_ref_id = 3;
    free.level = 6;
    Add(free);
    const auto [power, best] = HeroUtils::FindBestHero();
    EXPECT_EQ(best->m_NameCode, "Hank");
    EXPECT_EQ(power, 200 + 100 * 32);
    EXPECT_EQ(HeroUtils::FindBestHero(static_cast<int>(HeroClass::Hitman)).second->m_NameCode, "Mia");
    // A class without owned heroes gives power 0 and no hero.
    EXPECT_EQ(HeroUtils::FindBestHero(static_cast<int>(HeroClass::Merc)), HeroUtils::HeroOfPower(0, nullptr));
    EXPECT_EQ(HeroUtils::FindCurrentBestHero().second->m_NameCode, "Mia"); // nobody wears it
    EXPECT_TRUE(HeroUtils::CheckIsUnlockClass(static_cast<int>(HeroClass::Assault)));
    EXPECT_FALSE(HeroUtils::CheckIsUnlockClass(-1));
}

// The first prices come without any setting stored by the test. A rarity outside the list, above
// or below, takes the last price, and a hero without configuration has a price of its own, 50.
TEST_F(HeroModels, PricesFollowTheConfiguredLists) {
    ExpectError("_shard_require has no entry");
    EXPECT_EQ(DBHelper::GetHeroUnlockShardRequire(1), 40);
    EXPECT_EQ(DBHelper::GetHeroUnlockShardRequire(7), 75);
    EXPECT_EQ(DBHelper::GetHeroUnlockShardRequire(-1), 75);
    EXPECT_EQ(DBHelper::GetHeroUnlockShardRequireById(2), 75); // legendary
    EXPECT_EQ(DBHelper::GetHeroUnlockShardRequireById(99), 50);
    EXPECT_EQ(DBHelper::GetRaiseTierHeroShardRequire(3), 140);
    EXPECT_EQ(DBHelper::GetRaiseTierHeroShardRequire(4), 0);
    EXPECT_EQ(DBHelper::GetAscensionHeroRubyCost(9), 10);
    EXPECT_EQ(DBHelper::GetHeroDisplayRarity(2, 25), 4);
    EXPECT_EQ(DBHelper::GetHeroDisplayRarity(1, 9), 1);
    Configure("raise_tier_hero_shard_require", "20|45");
    // The setting is read again at once. It has only two entries, so 3 takes the last of them, 45.
    EXPECT_EQ(DBHelper::GetRaiseTierHeroShardRequire(3), 45);
    Configure("hero_unlock_shard_require", "");
    EXPECT_EQ(DBHelper::GetHeroUnlockShardRequire(1), 0);
}

// ---- skills

HeroSkill Skill(HeroSkill::NameCode name, Map<Text, float> data = {}) {
    HeroSkill skill(name, 10);
    skill.m_SkillData = std::move(data);
    return skill;
}

// Each ten levels have their own gain per level: 0.02 for the first ten and 0.015 for the next, so
// level 15 gives 10 * 0.02 + 5 * 0.015 = 0.275.
TEST_F(HeroModels, SkillsGainLessWithEachTenLevels) {
    ExpectError("upgrade_value_blink has no entry 1");
    const auto bonus = [](int level) {
        return DBHelper::GetBonusValueActiveSkill({}, level, "upgrade_value_blink", nullptr);
    };
    EXPECT_EQ(bonus(0), 0);
    EXPECT_FLOAT_EQ(bonus(10), 0.2f);
    EXPECT_FLOAT_EQ(bonus(15), 0.275f);
    EXPECT_FLOAT_EQ(bonus(50), 0.53f);
    // With a single entry, the first ten levels give 10 * 0.1 = 1 and those up to 30 nothing more,
    // apart from the expected error.
    Configure("upgrade_value_blink", "0.1");
    EXPECT_FLOAT_EQ(bonus(5), 0.5f);
    EXPECT_FLOAT_EQ(bonus(30), 1); // missing steps add nothing

    // The price changes with the ten, from 2 at level 9 to 5 at level 10, and stays at the last
    // one for high levels.
    for (const auto& [level, price] : {std::pair(9, 2), {10, 5}, {49, 25}, {70, 25}})
        EXPECT_EQ(DBHelper::GetHeroSkillRequire(level), price) << level;
}

// The expected texts carry the unit of each kind of value: a share in percent, a time in seconds
// and damage as a bare number.
TEST_F(HeroModels, SkillValuesAreShownWithTheirUnit) {
    using enum HeroSkill::NameCode;
    HeroModel hero;
    hero.m_Dmg = 10;
    hero.m_Weapon = std::make_shared<WeaponModel>();
    hero.m_Weapon->m_Rate = 5;
    const auto shown = [&](const HeroSkill& skill, int level) {
        const auto text = DBHelper::GetFinalSkillValueText(skill, hero, level);
        return text.Get("desc") + ": " + text.Get("value");
    };
    EXPECT_EQ(shown(Skill(KiBarrier), 12), "skill_stat_desc_dmg_reduce: 61.40 %");
    // At level 50 the bonus is 0.53, so of the cooldown of 10 given by Skill, 4.70 seconds remain.
    EXPECT_EQ(shown(Skill(Blink), 50), "skill_stat_desc_cooldown: 4.70 s");
    EXPECT_EQ(shown(Skill(Grenade, {{"dmg", 2}}), 0), "skill_stat_desc_damage: 100");
    EXPECT_EQ(shown(Skill(Courage, {{"value", 0.05f}}), 3), "skill_stat_desc_damage: 110");
    // A skill that has no value to show gives an empty answer instead of a zero.
    EXPECT_FALSE(DBHelper::GetSkillValue(Skill(IonShield_Ship), hero, 1));
}

// An active skill's level is the player's own, kept in a row and in the save's data; a passive one
// follows the evolve of its hero. The test changes each source in turn and asks the models again.
TEST_F(HeroModels, SkillLevelsAreThePlayers) {
    const auto save = Add(DBGameData{});
    save->playerId = DBHelper::GetPlayerId();
    save->data.emplace().hero_skill = {{"Grenade", 12}};
    const auto hank = Own(4, "hank", 1, /*evolve*/ 2);
    // Fetches the model anew each time, so the level is the one that the list gives at that
    // moment.
    const auto level = [](int index) { return DBHelper::GetAllPlayersHeroModels()[0]->m_ListSkill[index]->m_Level; };
    EXPECT_EQ(level(0), 12); // its lost row is written anew from the save row
    EXPECT_EQ(level(1), 2);  // a passive one is as high as the hero's evolve

    // Saving the hero must raise the passive skill in the kept model and in its own row, from 2 to
    // 3.
    hank->evolve = 3;
    DBHelper::SavePlayerHero(hank);
    EXPECT_EQ(level(1), 3);
    EXPECT_EQ(DBHelper::GetDBPlayerHeroSkillByNamecode(HeroSkill::NameCode::Courage)->level, 3);

    // A copy, so the later calls work from a skill at level 12, for which 4 points are too few and
    // 5 are enough.
    const HeroSkill grenade = *DBHelper::GetAllPlayersHeroModels()[0]->m_ListSkill[0];
    save->data->skillpoint = 4;
    EXPECT_FALSE(DBHelper::CanUpgradeSkill(grenade));
    save->data->skillpoint = 5;
    EXPECT_TRUE(DBHelper::CanUpgradeSkill(grenade));
    // The new level first goes to the skill; SaveAllHeroSkill then carries it into the save's
    // data.
    DBHelper::SetHeroSkillLevel(grenade, 13);
    DBHelper::SaveAllHeroSkill();
    EXPECT_EQ(save->data->hero_skill.Get("Grenade"), 13);

    DBHelper::ClearCache(); // as each answer about texts does, also during a fight
    EXPECT_EQ(DBHelper::GetHeroFromPlayerHeroId("hank")->m_ListSkill[0]->m_Level, 13);
    EXPECT_EQ(DBHelper::GetHeroFromPlayerHeroId("hank")->m_ListSkill[1]->m_Level, 3) << "as its row says";
}

// The misspelt skill is logged and skipped, while the hero keeps the other one. Both are stored
// before the model is asked for.
TEST_F(HeroModels, ASkillThatTheGameDoesNotKnowIsLeftOut) {
    ExpectError("there is no skill Blnik");
    AddSkill(2, "Blnik", {});
    AddSkill(2, "Blink", {});
    const auto mia = DBHelper::GetHeroByNameCode("Mia");
    ASSERT_EQ(mia->m_ListSkill.size(), 1u);
    EXPECT_EQ(mia->m_ListSkill[0]->m_NameCode, HeroSkill::NameCode::Blink);
}

}
