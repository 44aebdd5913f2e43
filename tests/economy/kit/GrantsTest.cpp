/*
 * Follows rewards from an offer to the player's holdings, the stored rows, the queued tasks and
 * the analytics. Give runs a whole grant inside one transaction, and the tests then look at the
 * result, often after ForgetEverything so that the database has to answer. Items drawn at random
 * go through RandomItemCache first: it remembers the draw under the offer's key, so that what was
 * shown is also what is given. The later tests cover amounts at the limit of int and database
 * errors in the middle of a grant, which must leave no half of it behind.
 */
#include "data/facade/Arena.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "economy/Economy.h"
#include "economy/items/NewItems.h"
#include "economy/items/RandomItemCache.h"
#include "economy/kit/OfflineLogic.h"
#include "engine/resources/Resources.h"
#include "framework/rules/Formulas.h"
#include "support/LoggedErrors.h"
#include "support/ToldEvents.h"

namespace {

constexpr int kHank = 4, kWeapon = 12;

class Grants : public Economy {
protected:
    // Level 1 needs 100 * 1 = 100 experience for the next level, and a hero of rarity 0 costs the
    // first entry of the list, 30 shards. The two weapons share rate and rarity, so a draw by
    // rarity can end on either.
    Grants() {
        Configure("player_level_up_func", "100*player_level");
        Configure("hero_unlock_shard_require", "30|40|50|60|75");
        MyUtils::LoadFunc();
        DBHeroConfig hero;
        hero.heroId = kHank;
        hero.rarity = 0;
        Add(hero);
        for (int id : {kWeapon, kWeapon + 1}) {
            DBWeaponConfig weapon;
            weapon.weaponId = id;
            weapon.name_code = "w" + std::to_string(id);
            weapon.rate = 1;
            weapon.rarity = 1;
            Add(weapon);
        }
    }
    // The transaction is open before GiveReward starts, and Commit is reached only if that doesn't
    // throw. An exception therefore leaves Give without a commit, and the database keeps what it
    // had.
    static BaseRewardData Give(const OfferData& offer) {
        Transaction all;
        return all.Commit(OfflineLogic::GiveReward(offer, Save(), "test"));
    }
    static OfferData Shards(int count) {
        OfferData offer;
        offer.shards = {{.id_shard = kHank, .num_shard = count}};
        return offer;
    }
};

}

TEST_F(Grants, ExperienceRaisesTheLevelByOneAtMost) {
    // The player starts from level 1 with 10 experience each time. 10 + 89 = 99 falls one short,
    // while 10 + 900 - 100 leaves 810, which isn't spent on a further level even though it would
    // be enough.
    const auto check = [&](const char* what, int exp, const char* holds) {
        Check({what, [] { Save()->exp = 10; },
               [&] {
                   Give({.exp = exp});
                   return 0;
               },
               0, holds, "update_game_data"});
    };
    check("none", 0, "level 1, exp 10");
    check("too little", 89, "level 1, exp 99");
    check("just enough", 90, "level 2");
    check("for three levels", 900, "level 2, exp 810");
    // The formula takes the level just reached: 2 * 50.5 = 101 gold.
    Configure("level_up_gold_func", "player_level*50.5");
    check("with gold", 90, "level 2, gold 101");
    EXPECT_EQ(Give({.exp = 200}).level_up_rewards->ruby, -1) << "as nothing is configured";
    Configure("level_up_ruby", "5");
    check("with rubies", 90, "level 2, gold 101, ruby 5");
}

TEST_F(Grants, ShardsUnlockAHeroThenGrowItThenBuyThings) {
    EXPECT_TRUE(Give(Shards(25)).unlock_heros.empty());
    // 25 + 10 = 35 shards pay the 30 for the hero and leave 5. The reward still reports the 10
    // that came in, under the hero's id as text.
    const auto reward = Give(Shards(10));
    ASSERT_EQ(reward.unlock_heros.size(), 1u);
    EXPECT_EQ(reward.shard_inc.Get("4"), 10);
    EXPECT_EQ(Tasks(), "update_game_data update_hero_shard_id update_hero_id");
    DBHelper::ForgetEverything();
    EXPECT_EQ(DBHelper::GetHeroShard(kHank)->count, 5);
    ASSERT_EQ(DBHelper::GetListPlayerHeros().size(), 1u);

    const auto hero = DBHelper::GetListPlayerHeros()[0];
    EXPECT_EQ(hero->uid.size(), 36u);
    // These changes are not saved, so the next grant must meet this same object in memory; a
    // ForgetEverything in between would lose them.
    hero->evolve = 5;
    hero->level = 40;
    // Empties the task queue, so that Tasks shows the second grant alone.
    DBService::ReplaceItems(Rows<DBUpdateTask>::Empty());
    // This hero takes no more shards, so the 5 left over and the 35 new ones turn into 40 shop
    // tokens, one for each.
    const auto spare = Give(Shards(35));
    EXPECT_EQ(Tasks(), "update_hero_shard_id update_game_data");
    EXPECT_EQ(spare.shop_token, 40);
    EXPECT_TRUE(spare.shards.empty());
    EXPECT_EQ(DBHelper::GetHeroShard(kHank)->count, 0);
    EXPECT_EQ(Holdings(), "level 1, shop tokens 40");
}

TEST_F(Grants, BadgesOfAnyClassAreSpreadAndUnknownThingsSkipped) {
    ExpectError("there is no gear 99");
    ExpectError("there is no hero 99");
    ExpectError("there is no weapon 99");
    OfferData offer;
    // The seven badges of id 5 are spread over classes, so only their sum is checked. The three of
    // id 9 are missing from it: they are dropped without failing the grant.
    offer.badges = {{.id_badge = 5, .num_badge = 7}, {.id_badge = 9, .num_badge = 3}};
    // The unknown weapon comes first to show that the one behind it in the same list is still
    // given.
    offer.weapons = {{.weapon_id = 99, .level = 1}, {.weapon_id = kWeapon, .level = 3}};
    offer.gears = {{.gear_id = 99}};
    offer.shards = {{.id_shard = 99, .num_shard = 500}};
    offer.trophy = 4;
    const auto reward = Give(offer);
    int badges = 0;
    for (const auto& badge : reward.badges) badges += badge.num_badge;
    EXPECT_EQ(badges, 7);
    ASSERT_EQ(reward.weapons.size(), 1u);
    EXPECT_EQ(reward.weapons[0]->level, 3);
    EXPECT_TRUE(reward.gears.empty());
    EXPECT_TRUE(reward.unlock_heros.empty());
    EXPECT_EQ(DBHelper::GetPlayerArena(false)->trophy, 4);
    EXPECT_EQ(Tasks(), "update_player_arena update_game_data update_weapon");
}

TEST_F(Grants, WhatWasShownIsWhatIsGiven) {
    OfferData offer;
    // Both weapons share a key, but the second names its id, and the draw kept under that key must
    // not replace it.
    offer.weapons = {{.rarity = 1, .key = "day", .flevel = "max_level+3"}, {.weapon_id = kWeapon, .key = "day"}};
    Configure("level_hero_room_func", "10.5");
    RandomItemCache cache;
    // Has to follow the configured formula, since the offer's level is built on max_level: 10.5 +
    // 3 ends as 13, without the fraction.
    cache.UpdateMaxLevel();
    EXPECT_EQ(cache.IsExist(offer), CacheStatus::NotCached);
    EXPECT_EQ(cache.IsExist({}), CacheStatus::NotHas);
    std::set<int> drawn;
    // A new cache object stands for a restart and must repeat the id and level of the one that
    // drew. At even odds, fifty draws miss one of the two weapons with a chance of only 2 *
    // 0.5^50.
    for (int i = 0; i < 50; i++) {
        cache.RandomOffer(offer);
        const int id = cache.GetItemId(offer.weapons[0]);
        RandomItemCache afterRestart;
        ASSERT_EQ(afterRestart.GetItemId(offer.weapons[0]), id);
        ASSERT_EQ(afterRestart.GetItemLevel(offer.weapons[0]), 13);
        ASSERT_EQ(afterRestart.GetItemId(offer.weapons[1]), kWeapon);
        drawn.insert(id);
    }
    EXPECT_EQ(drawn, (std::set{kWeapon, kWeapon + 1}));
}

TEST_F(Grants, GearIsDrawnByItsRarityAndGivenAsDrawn) {
    for (int id = 1; id <= 20; id++) {
        DBGearConfig gear;
        gear.gearId = id;
        // Odd ids get rarity 1, so the parity of a drawn id tells whether the rarity was
        // respected.
        gear.rarity = id % 2;
        Add(gear);
    }
    OfferData offer;
    offer.gears = {{.level = 6, .rarity = 1, .key = "week"}};
    // Give is handed only the offer, so the draw has to be made in the shared instance for the
    // grant to find it.
    RandomItemCache::getInstance()->RandomOffer(offer);
    const int shown = RandomItemCache::getInstance()->GetItemId(offer.gears[0]);
    EXPECT_EQ(shown % 2, 1);
    for (int i = 0; i < 5; i++) {
        const auto given = Give(offer).gears[0];
        EXPECT_EQ(std::pair(given->gear_ref_id, given->level), std::pair(shown, 6));
    }
}

TEST_F(Grants, WhatAnUpdateTookFromTheTablesIsDrawnAnewAndStillGivenAsShown) {
    OfferData offer;
    offer.weapons = {{.rarity = 1, .key = "day"}};
    RandomItemCache& cache = *RandomItemCache::getInstance();
    cache.RandomOffer(offer);
    const int gone = cache.GetItemId(offer.weapons[0]);
    DBHelper::DeleteItems<DBWeaponConfig>({DBHelper::GetWeaponById(gone)});
    // Twenty new weapons and the one that is left make 21 candidates, so two separate draws would
    // hardly agree by luck.
    for (int id = 100; id < 120; id++) {
        DBWeaponConfig weapon;
        weapon.weaponId = id;
        weapon.rate = 1;
        weapon.rarity = 1;
        Add(weapon);
    }
    // The remembered id no longer has a row, so asking for it draws again. The new draw must be
    // kept too, or the fresh cache below and the grant would each come to their own.
    const int shown = cache.GetItemId(offer.weapons[0]);
    EXPECT_EQ(RandomItemCache().GetItemId(offer.weapons[0]), shown) << "after a restart";
    EXPECT_EQ(Give(offer).weapons[0]->weapon_ref_id, shown);
}

TEST_F(Grants, TheAnalyticsHearOfEveryBalanceThatChanges) {
    const ToldEvents earlier;
    Save()->material->m = 4;
    // The 100 experience lifts the player to level 2, and the event for the material already
    // carries that level.
    Give({.exp = 100, .material = 6});
    const auto gained = json::Node::Parse(ToldEvents().ParametersOf("asset_change"));
    const auto tell = [](const json::Node& change) {
        std::string text;
        for (const char* name : {"type", "location", "value_type", "value_before", "value_change", "value_after"})
            text += change[name].AsText() + " ";
        return text + "at level " + std::string(change["level"].AsText());
    };
    EXPECT_EQ(tell(gained), "material test increase 4 6 10 at level 2");

    Save()->revive = 3;
    Code(APIHelper::UsingRevive, "story");
    EXPECT_EQ(tell(json::Node::Parse(ToldEvents().ParametersOf("asset_change"))),
              "revive story decrease 3 1 2 at level 2");

    OfferData offer{.gold = 1, .ruby = 1, .revive = 1, .stamina = 1, .material = 1, .skill_point = 1};
    offer.badges = {{.id_badge = 2, .num_badge = 1}};
    Give(offer);
    // Six amounts and one badge make seven. The two changes checked above are not counted again.
    EXPECT_EQ(ToldEvents().Count("asset_change"), 7);
}

TEST_F(Grants, HalfAFileOfDrawnItemsCountsAsNone) {
    ExpectError("random items: JSON");
    // The text breaks off inside its second key, so even the complete "day" entry before it is not
    // used.
    const std::string file = Resources::PersistentFolder() + "/random_cache.json", half = R"({"day":12,"day_le)";
    Files::Write(file, half);
    // Both names lead to the same file contents. Writing in place would change what the second
    // name shows, while putting a new file under the first name leaves it alone.
    std::filesystem::create_hard_link(file, file + ".before");
    OfferData offer;
    offer.weapons = {{.rarity = 1, .key = "day"}};
    RandomItemCache cache;
    EXPECT_EQ(cache.IsExist(offer), CacheStatus::NotCached);
    cache.RandomOffer(offer);
    EXPECT_EQ(RandomItemCache().IsExist(offer), CacheStatus::Cached);
    EXPECT_EQ(Files::Read(file + ".before"), half) << "a file is replaced whole, never written in place";
}

TEST_F(Grants, WhatWasBoughtIsKeptAndTold) {
    const auto shards = DBHelper::GetHeroShard(kHank);
    // The count is changed only in memory here; UpdateData has to store it, or the read after
    // ForgetEverything would miss the 3.
    shards->count = 3;
    OfflineLogic::UpdateData({.shards = {shards}, .unlock_heros = {NewItems::Hero(kHank)}});
    DBHelper::ForgetEverything();
    EXPECT_EQ(DBHelper::GetHeroShard(kHank)->count, 3);
    EXPECT_EQ(DBHelper::GetListPlayerHeros().size(), 1u);
    EXPECT_EQ(Tasks(), "update_hero_shard_id update_hero_id");
}

TEST_F(Grants, StaminaComesBackUpToItsLimit) {
    Configure("stamina_max", "150");
    Configure("stamina_gain_value", "5");
    // Type 2 stands for unlimited stamina in the cases below, where a gain changes nothing and
    // queues no task. 148 + 5 is cut to 150, but 160 is not brought down to it.
    const auto has = [](int value, int type = DBStamina::kRegenerates) {
        return [=] { Save()->stamina = DBStamina{.type = type, .value = value}; };
    };
    const auto gain = [&] { return Code(APIHelper::GainStamina); };
    Check({"an hour's", has(10), gain, 0, "level 1, stamina 15", "update_game_data"});
    Check({"beyond the limit", has(160), gain, 0, "level 1, stamina 160", ""});
    Check({"unlimited", has(10, 2), gain, 0, "level 1, stamina 10", ""});
    Check({"the last of it", has(148), gain, 0, "level 1, stamina 150", "update_game_data"});
}

TEST_F(Grants, HugeAmountsStayAtTheLimit) {
    constexpr int kMost = std::numeric_limits<int>::max();
    OfferData offer = Shards(kMost);
    offer.ruby = kMost;
    offer.tokens = {{"candy", kMost}};
    offer.badges = {{.id_badge = 1, .num_badge = kMost}};
    // Doubling the largest int would overflow, so the sum has to stop at the limit.
    offer.AddOffer(offer.Clone());
    EXPECT_EQ(offer.ruby, kMost);
    // A second entry for the same hero makes the sum within one offer overflow too, and the second
    // Give adds to balances that are already full.
    offer.shards.Add({.id_shard = kHank, .num_shard = kMost});
    offer.badges.Add({.id_badge = OfflineLogic::kBadgeOfAnyClass, .num_badge = kMost});
    Give(offer);
    EXPECT_EQ(Give(offer).shard_inc.Get("4"), kMost);
    EXPECT_EQ(Save()->tokens.Get("candy"), kMost);
    EXPECT_EQ(Save()->data->badges.BadgeOfClass(1).m, kMost);
}

// A stop in the middle leaves the same as an error there: what the database had before.
TEST_F(Grants, AnErrorOnTheWayTakesEverythingBack) {
    ExpectError("DBPlayerHero");
    Save()->gold = 100;
    // Stores the 100 gold, as the failed grant goes back to what the database holds.
    DBHelper::SaveGameData(Save());
    // One shard short of the hero, so that the next five reach 34 and force the insert that the
    // trigger refuses.
    Give(Shards(29));
    const std::string tasks = Tasks();
    Database::Get().Run(
        "create trigger full before insert on DBPlayerHero begin select raise(abort, 'disk full'); end");
    OfferData offer = Shards(5);
    offer.gold = 50;
    EXPECT_THROW(Give(offer), std::exception);
    EXPECT_EQ(Holdings(), "level 1, gold 100");
    EXPECT_EQ(DBHelper::GetHeroShard(kHank)->count, 29);
    EXPECT_EQ(Tasks(), tasks);

    DBActConfig act;
    act.actId = 1;
    act.data = ActData{.rewards = {offer}};
    Add(act);
    // The action reports the error as a code where Give throws. The claim must not count as used,
    // so the same call succeeds once the trigger is gone: 100 + 50 gold and 34 - 30 = 4 shards.
    EXPECT_EQ(Code(APIHelper::ClaimActRewards, 1, "normal", 1), ErrorCode::kLocalFailure);
    Database::Get().Run("drop trigger full");
    EXPECT_EQ(Code(APIHelper::ClaimActRewards, 1, "normal", 1), 0);
    EXPECT_EQ(Holdings(), "level 1, gold 150");
    EXPECT_EQ(DBHelper::GetHeroShard(kHank)->count, 4);
}

// It is done with the next one.
TEST_F(Grants, ADiskThatRefusesToCleanUpAfterAGrantDoesntFailIt) {
    const auto watch = [&] { return Code(APIHelper::WatchAdReward, "shop", OfferData{.gold = 50}); };
    const auto left = [] {
        auto marks = Database::Get().Prepare("select count(*) from DBMark");
        // The count can be read only after stepping onto the result's single row.
        marks.Next();
        return marks.Whole(0);
    };
    EXPECT_EQ(watch(), 0);
    // Lets grants write their marks but not delete them. The second video still pays, making 2 *
    // 50 = 100 gold, and one mark stays until the third call removes it along with its own.
    Database::Get().Run("create trigger full before delete on DBMark begin select raise(abort, 'disk full'); end");
    EXPECT_EQ(watch(), 0);
    EXPECT_EQ(Holdings(), "level 1, gold 100");
    EXPECT_EQ(left(), 1);
    Database::Get().Run("drop trigger full");
    EXPECT_EQ(watch(), 0);
    EXPECT_EQ(left(), 0);
}
