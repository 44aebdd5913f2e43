/*
 * Covers what heroes cost to train, evolve, unlock and exchange, what they wear, how strong that
 * makes them, and how a rented weapon is returned. The fixture's tables hold one hero, one weapon
 * and one helmet, so differences in power come from levels and from what is worn. Hero arranges
 * the player with exact amounts, and the short helpers run an action on him and return its code.
 * The preview functions of HeroUtils are compared with what the actions charge, since both must
 * agree. Tests of equipment add items first, equip them through the API and then read the saved
 * equipment or the hero's power.
 */
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/rules/HeroPower.h"
#include "data/state/GameConfigManager.h"
#include "economy/Economy.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/heroes/HeroNotices.h"
#include "economy/heroes/RentedWeapon.h"
#include "economy/kit/OfflineLogic.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace {

constexpr int kHank = 4, kAssault = 3, kWeapon = 12, kHelmet = 7;

class HeroActions : public Economy {
protected:
    HeroActions() {
        // Caps heroes at level 25 whatever the rooms are.
        Configure("level_hero_room_func", "25");
        DBHeroConfig hero;
        hero.heroId = kHank;
        hero.hero_class = kAssault;
        hero.base_state = 500;
        hero.rarity = 2;
        Add(hero);
        DBWeaponConfig weapon;
        weapon.weaponId = kWeapon;
        weapon.name_code = "Assault";
        weapon.hero_class = kAssault;
        weapon.rate = 1;
        weapon.dmg = 10;
        weapon.base_power = 100;
        Add(weapon);
        DBGearConfig helmet;
        helmet.gearId = kHelmet;
        helmet.slot = 1;
        Add(helmet);
    }

    // Sets everything that a cost can draw on, zeros included, so amounts from an earlier call
    // don't linger. The badges go to the assault kind because Train pays with that class.
    std::function<void()> Hero(int level, int evolve, int shards, int gold = 0, int ruby = 0, int badges = 0) {
        return [=, this] {
            DBPlayerHero hero;
            hero.uid = "hank";
            hero.hero_ref_id = kHank;
            hero.playerId = 1;
            hero.level = level;
            hero.evolve = evolve;
            DBHelper::SavePlayerHero(Add(hero));
            // Shards returns a function as well; the second pair of parentheses runs it.
            Shards(shards)();
            Save()->gold = gold;
            Save()->ruby = ruby;
            Save()->data->badges.badge_assault.m = badges;
        };
    }
    static std::function<void()> Shards(int count) {
        return [=] {
            const auto shard = DBHelper::GetHeroShard(kHank);
            shard->count = count;
            DBHelper::SaveHeroShard(shard);
        };
    }
    int Train() { return Code(APIHelper::LevelUpHero, "hank", kAssault); }
    int Evolve() { return Code(APIHelper::EvolveHero, "hank"); }
    int Unlock() { return Code(APIHelper::UnlockHero, kHank); }
    int Exchange() { return Code(APIHelper::CheckHeroShopToken, "hank"); }
};

}

TEST_F(HeroActions, CostWhatTheyShould) {
    const auto train = [&] { return Train(); };
    const auto evolve = [&] { return Evolve(); };
    const auto unlock = [&] { return Unlock(); };
    const auto exchange = [&] { return Exchange(); };
    // A level costs 100 gold plus 50 for each level already held: 150 at level 1 and 550 at level
    // 9, so 600 leaves 50. Reaching level 10 is an ascension, which also takes 100 shards and 500
    // rubies. Amounts one short of a price are refused and stay untouched. The fifth star is the
    // last. Spare shards can be exchanged from level 20 with all stars, but not at 19, when the
    // next ascension may still ask for them.
    const Case cases[] = {
        {"a level", Hero(1, 1, 0, 150, 0, 3), train, 0, "level 1", "update_game_data update_hero_id"},
        {"without the gold", Hero(1, 1, 0, 149, 0, 3), train, ErrorCode::EQUIPMENT_NOT_ENOUGH_GOLD, "level 1, gold 149",
         ""},
        {"without the badges", Hero(1, 1, 0, 150, 0, 2), train, ErrorCode::EQUIPMENT_NOT_ENOUGH_BADGE,
         "level 1, gold 150", ""},
        {"an ascension", Hero(9, 1, 100, 600, 500, 3), train, 0, "level 1, gold 50",
         "update_hero_shard_id update_game_data update_hero_id"},
        {"without the rubies", Hero(9, 1, 100, 600, 499, 3), train, ErrorCode::RUBY_NOT_ENOUGH,
         "level 1, gold 600, ruby 499", ""},
        {"without the shards", Hero(9, 1, 99, 600, 500, 3), train, ErrorCode::EQUIPMENT_NOT_ENOUGH_SHARD,
         "level 1, gold 600, ruby 500", ""},
        {"as far as the room allows", Hero(25, 1, 0, 9000, 0, 9), train, ErrorCode::EQUIPMENT_ROOM_LEVEL_LIMIT,
         "level 1, gold 9000", ""},
        {"nobody", nullptr, train, ErrorCode::HERO_NOT_FOUND, "level 1", ""},
        {"a star", Hero(1, 1, 30), evolve, 0, "level 1", "update_hero_shard_id update_game_data update_hero_id"},
        {"too few shards for the fourth", Hero(1, 4, 209), evolve, ErrorCode::EQUIPMENT_NOT_ENOUGH_SHARD, "level 1",
         ""},
        {"all stars", Hero(1, 5, 270), evolve, ErrorCode::HERO_ALREADY_FULLY_UPGRADE, "level 1", ""},
        {"a new hero", Shards(50), unlock, 0, "level 1", "update_hero_shard_id update_hero_id update_game_data"},
        {"too early", Shards(49), unlock, ErrorCode::EQUIPMENT_NOT_ENOUGH_SHARD, "level 1", ""},
        {"twice", Hero(1, 1, 50), unlock, ErrorCode::EQUIPMENT_HERO_ALREADY_UNLOCKED, "level 1", ""},
        {"spare shards", Hero(20, 5, 8), exchange, 0, "level 1, shop tokens 8",
         "update_game_data update_hero_shard_id"},
        {"shards that may be needed", Hero(19, 5, 8), exchange, ErrorCode::HERO_NOT_EVOLVE_MAX, "level 1", ""},
        {"none", Hero(20, 5, 0), exchange, ErrorCode::HERO_SHARD_EMPTY, "level 1", ""},
    };
    for (const Case& c : cases) Check(c);

    // Check doesn't refill the tables, so this case comes last. Without a config the level is
    // still paid for and gained, but no hero update is queued.
    DBHelper::ReplaceItems(Rows<DBHeroConfig>::Empty());
    Check({"a level of a hero whom the content lacks", Hero(1, 1, 0, 150, 0, 3), train, 0, "level 1",
           "update_game_data"});
    EXPECT_EQ(DBHelper::GetDBPlayerHeroById("hank")->level, 2);
}

TEST_F(HeroActions, ItemsGoIntoTheirSlotsAndCountForThePower) {
    Hero(1, 1, 0)();
    DBPlayerWeapon weapon;
    weapon.uid = "gun";
    weapon.weapon_ref_id = kWeapon;
    weapon.level = 5;
    Add(weapon);
    // Two equal helmets show that a slot is emptied whichever of them is named, and that wearing
    // one or the other gives the same power.
    for (const char* uid : {"hat", "cap"}) {
        DBPlayerGear gear;
        gear.uid = uid;
        gear.gear_ref_id = kHelmet;
        Add(gear);
    }
    EXPECT_EQ(Code(APIHelper::EquipWeapon, "hank", "gun"), 0);
    EXPECT_EQ(Tasks(), "update_hero_equipment_id update_game_data update_hero_id");
    EXPECT_EQ(Code(APIHelper::EquipGear, "hank", "hat"), 0);
    EXPECT_EQ(Code(APIHelper::EquipGear, "hank", "sold"), ErrorCode::INVENTORY_GEAR_NOT_FOUND);
    // Equipment and power are read again after this, so they must have been stored.
    DBHelper::ForgetEverything();
    const auto worn = [] { return DBHelper::LoadHeroEquipment("hank"); };
    EXPECT_EQ(worn()->weapon_uid, "gun");
    EXPECT_EQ(worn()->helmet_uid, "hat");
    // Includes the helmet as well as the weapon, since both are on by now. AutoEquip has to reach
    // this same number with the other helmet.
    const int armed = DBHelper::GetDBPlayerHeroById("hank")->power;
    EXPECT_EQ(Save()->best_hero, armed);

    EXPECT_EQ(Code(APIHelper::UnEquipWeapon, "hank", "gun"), 0);
    EXPECT_LT(DBHelper::GetDBPlayerHeroById("hank")->power, armed);
    // Hank wears the hat and not the cap. The call finds the slot from the item named and empties
    // it.
    EXPECT_EQ(Code(APIHelper::UnEquipGear, "hank", "cap"), 0) << "of the same slot";
    EXPECT_EQ(worn()->helmet_uid, "");
    EquipData best{.weapon_uid = "gun"};
    best.setData(1, "cap");
    EXPECT_EQ(Code(APIHelper::AutoEquip, "hank", best), 0);
    EXPECT_EQ(worn()->helmet_uid, "cap");
    EXPECT_EQ(DBHelper::GetDBPlayerHeroById("hank")->power, armed);
}

TEST_F(HeroActions, APreviewAsksForWhatIsCharged) {
    const auto hank = [] { return DBHelper::GetHeroFromPlayerHeroId("hank"); };
    // Exactly the price of reaching level 10 with two stars: 100 + 9 * 50 = 550 gold, and 6 badges
    // where one star needs 3.
    Hero(9, 2, 100, 550, 500, 6)();
    const auto need = HeroUtils::CanLevelUpHero(*hank());
    EXPECT_TRUE(need.can);
    EXPECT_EQ(std::tie(need.gold, need.badges, need.ruby, need.shards), std::make_tuple(550, 6, 500, 100));
    EXPECT_TRUE(HeroUtils::ShouldNoticeHeroRoom());
    EXPECT_EQ(Train(), 0);
    // Nothing is left over, which shows that the preview named the same amounts as the action
    // took.
    EXPECT_EQ(Holdings(), "level 1");
    EXPECT_FALSE(HeroUtils::CanLevelUpHero(*hank()).can);
    EXPECT_FALSE(HeroUtils::ShouldNoticeHeroRoom());
    EXPECT_EQ(HeroUtils::CanUpgradeHero(*hank()).shards, 90);
    // A hero built from the config isn't owned yet, so the preview gives the 50 shards for
    // unlocking instead of the 90 for the next star.
    EXPECT_EQ(HeroUtils::CanUpgradeHero(*DBHelper::GetHeroFromConfig(DBHelper::GetHeroConfigById(kHank))).shards, 50);

    DBPlayerGear hat;
    hat.uid = "hat";
    hat.gear_ref_id = kHelmet;
    Add(hat);
    EXPECT_TRUE(HeroUtils::ShouldNoticeHeroRoom()) << "there is something to wear";
    EXPECT_EQ(Code(APIHelper::EquipGear, "hank", "hat"), 0);
    EXPECT_FALSE(HeroUtils::ShouldNoticeHeroRoom());
}

TEST_F(HeroActions, TheBestWeaponIsTheStrongestThatMayBeWorn) {
    Hero(5, 1, 0)();
    DBPlayerHero other;
    other.uid = "other";
    other.hero_ref_id = kHank;
    DBHelper::SavePlayerHero(Add(other));
    // Two equal weapons and a stronger one. "twin" is added before "worn", so a mere search for
    // the first best would prefer the wrong one in a tie.
    for (const auto& [uid, level] : {std::pair{"twin", 3}, {"worn", 3}, {"taken", 5}}) {
        DBPlayerWeapon weapon;
        weapon.uid = uid;
        weapon.weapon_ref_id = kWeapon;
        weapon.level = level;
        Add(weapon);
    }
    Code(APIHelper::EquipWeapon, "hank", "worn");
    Code(APIHelper::EquipWeapon, "other", "taken");
    // Fetched only after the equipping, so that the object knows what Hank wears.
    const auto hank = DBHelper::GetHeroFromPlayerHero(DBHelper::GetDBPlayerHeroById("hank"));
    const auto best = [&](bool onlyFree) { return HeroUtils::FindBestWeapon(*hank, onlyFree)->m_PlayerWeaponUId; };

    EXPECT_EQ(best(true), "worn") << "it wins a tie";
    EXPECT_FALSE(HeroUtils::ShouldAutoEquip(*hank));
    // Weapons worn by others count when onlyFree is false, so the search then finds the one of
    // level 5.
    EXPECT_EQ(best(false), "taken");
    EXPECT_GT(HeroUtils::CalcMaxPower(*hank), HeroUtils::CalcCurrentPower(*hank));

    Code(APIHelper::UnEquipWeapon, "other", "taken");
    EXPECT_TRUE(HeroUtils::ShouldAutoEquip(*hank));
    // With the level rule on, a hero of level 4 may not wear the weapon of level 5, and the choice
    // falls back to his own of level 3.
    hank->m_Level = 4;
    GameConfigManager::getInstance()->EQUIP_REQUIRE_LEVEL = true;
    EXPECT_EQ(best(true), "worn");
}

TEST_F(HeroActions, PowerIsRememberedByClassUntilItIsWorkedOutAnew) {
    Hero(5, 1, 0)();
    HeroUtils::CalculateCachePower();
    const float bare = HeroUtils::GetCachePower(kAssault);
    EXPECT_GT(bare, 0);
    // A class of -1 asks for the best of all classes, which is Hank's as he is the only hero. A
    // class without heroes gives 0.
    EXPECT_EQ(HeroUtils::GetCachePower(-1), bare);
    EXPECT_EQ(HeroUtils::GetCachePower(kAssault + 1), 0);

    EXPECT_EQ(Code(APIHelper::GetBonusWeapon, WeaponItem{.weapon_id = kWeapon, .level = 5}), 0);
    // A new weapon doesn't touch the remembered value; it changes only when CalculateCachePower
    // runs again. That value includes the best weapon available, while TotalPower below counts
    // only what is worn.
    EXPECT_EQ(HeroUtils::GetCachePower(kAssault), bare);
    HeroUtils::CalculateCachePower();
    EXPECT_GT(HeroUtils::GetCachePower(kAssault), bare) << "although the weapon isn't worn";
    EXPECT_EQ(HeroUtils::TotalPower(), std::pair(bare, bare));
}

TEST_F(HeroActions, AscensionsComeAsOftenAsConfigured) {
    const auto train = [&] { return Train(); };
    // With 0 no level is an ascension, so going from 9 to 10 takes neither rubies nor shards, of
    // which the hero has none.
    Configure("ascension_hero_per_level", "0");
    Check({"never", Hero(9, 1, 0, 550, 0, 3), train, 0, "level 1", "update_game_data update_hero_id"});
    // Every third level now, so reaching 21 is an ascension. It costs 21 * 50 = 1050 rubies on top
    // of 100 + 20 * 50 = 1100 gold, and having no shards doesn't stop it.
    Configure("ascension_hero_per_level", "3");
    Check({"a legendary hero's takes no shards", Hero(20, 1, 0, 1100, 21 * 50, 3), train, 0, "level 1",
           "update_game_data update_hero_id"});
}

TEST_F(HeroActions, ARentedWeaponGoesBack) {
    using namespace GamePlayerPrefs;
    const auto worn = [] { return DBHelper::LoadHeroEquipment("hank")->weapon_uid; };
    // Once with a weapon to go back to and once without, where the hero must end up empty-handed.
    for (const char* old : {"own", ""}) {
        Hero(1, 1, 0, 30)();
        DBPlayerWeapon own;
        own.uid = "own";
        own.weapon_ref_id = kWeapon;
        Add(own);
        // One gold more than he has is refused, and the 30 must still be there for the next call.
        EXPECT_EQ(Code(APIHelper::RentWeapon, RentWeapon{.type = "gold", .price = 31}, kWeapon),
                  ErrorCode::ROOM_NOT_ENOUGH_GOLD);
        Text rented;
        APIHelper::RentWeapon({.type = "gold", .price = 30}, kWeapon,
                              [&](bool, int, const auto* answer) { rented = answer->data.rent_weapon->uid; });
        EXPECT_EQ(Save()->gold, 0);
        // The preferences name no renter yet, so this call must leave the new weapon alone. In the
        // second round that depends on the first having cleared them.
        HeroUtils::ClearRentWeapon();
        EXPECT_TRUE(DBHelper::getDBPlayerWeaponByUId(rented)) << "nobody wears it yet";

        EXPECT_EQ(Code(APIHelper::EquipWeapon, "hank", rented), 0);
        SetString(PREF_RENT_WEAPON_HERO_UID, "hank");
        SetString(PREF_RENT_WEAPON_UID, rented);
        SetString(PREF_OLD_WEAPON_UID, old);
        // Empties the queue, so that the tasks compared below come from returning the weapon
        // alone.
        DBService::ReplaceItems(Rows<DBUpdateTask>::Empty());
        HeroUtils::ClearRentWeapon();
        EXPECT_EQ(worn(), old);
        EXPECT_EQ(Tasks(), "update_hero_equipment_id decompose_item");
        EXPECT_FALSE(DBHelper::getDBPlayerWeaponByUId(rented));
        EXPECT_EQ(GetString(PREF_RENT_WEAPON_HERO_UID), "");
    }
}

TEST_F(HeroActions, TheEndOfARentTouchesOnlyWhatTheRentChanged) {
    using namespace GamePlayerPrefs;
    // The rented weapon is removed in all four cases, from whoever wears it. The old one goes back
    // only if the renter still has the rented one on and nobody else has taken the old one;
    // otherwise he keeps his new choice or is left with nothing.
    const struct {
        const char *what, *renterWears, *otherWears, *renterGets, *otherKeeps;
    } cases[] = {
        {"nothing has changed", "rented", "", "own", ""},
        {"he has put on a better one", "better", "", "better", ""},
        {"somebody else took the old one", "rented", "own", "", "own"},
        {"somebody else took the rented one", "better", "rented", "better", ""},
    };
    for (const auto& c : cases) {
        // Added again in each round, because the previous one removed "rented".
        for (const char* uid : {"own", "better", "rented"}) {
            DBPlayerWeapon weapon;
            weapon.uid = uid;
            weapon.weapon_ref_id = kWeapon;
            Add(weapon);
        }
        const std::pair<const char*, const char*> worn[] = {{"hank", c.renterWears}, {"mia", c.otherWears}};
        for (const auto& [hero, weapon] : worn) {
            // Reuses the row that a hero already has, so that later rounds change it instead of
            // adding another. In the first round there is none and a new one is made.
            const auto known = DBHelper::LoadHeroEquipment(hero);
            const auto equipment = known ? known : std::make_shared<DBHeroEquipment>();
            equipment->hero_uid = hero;
            equipment->weapon_uid = weapon;
            DBHelper::SaveHeroEquipment(equipment);
        }
        SetString(PREF_RENT_WEAPON_HERO_UID, "hank");
        SetString(PREF_RENT_WEAPON_UID, "rented");
        SetString(PREF_OLD_WEAPON_UID, "own");
        HeroUtils::ClearRentWeapon();
        EXPECT_EQ(DBHelper::LoadHeroEquipment("hank")->weapon_uid, c.renterGets) << c.what;
        EXPECT_EQ(DBHelper::LoadHeroEquipment("mia")->weapon_uid, c.otherKeeps) << c.what;
        EXPECT_FALSE(DBHelper::getDBPlayerWeaponByUId("rented")) << c.what;
    }
}

TEST_F(HeroActions, LeftBadgesBuyGold) {
    // Without badges the exchange is refused. Three badges bring 1500 gold, 500 apiece, and are
    // all used up.
    EXPECT_EQ(Code(APIHelper::ConvertHeroBadgeToOffer), ErrorCode::EQUIPMENT_NOT_ENOUGH_BADGE);
    Hero(1, 1, 0, 0, 0, 3)();
    EXPECT_EQ(Code(APIHelper::ConvertHeroBadgeToOffer), 0);
    DBHelper::ForgetEverything();
    EXPECT_EQ(Holdings(), "level 1, gold 1500");
    EXPECT_EQ(Save()->data->badges.badge_assault.m, 0);
}
