/*
 * Checks that a Price takes each currency from its own balance, names what is lacking and takes
 * nothing unless all of it can be paid. Buy carries a payment through to the database, so the
 * balances read afterwards are the stored ones. Check gives a Refusal with a code and the missing
 * amounts, or nothing if the price is covered, and CanPay gives the plain yes or no.
 */
#include "economy/kit/Price.h"

#include "data/facade/Arena.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "economy/Economy.h"
#include "economy/kit/OfflineLogic.h"

namespace {

constexpr int kHank = 4;

class Prices : public Economy {
protected:
    // Pay comes before KeepGameData, so that the game data is stored with the price already taken
    // off.
    static void Buy(const Price& price) {
        Transaction all;
        price.Pay("test");
        OfflineLogic::KeepGameData(Save());
        all.Commit();
        DBHelper::ForgetEverything();
    }
};

TEST_F(Prices, EachCurrencyPaysFromItsOwnBalanceAndNamesItsLack) {
    using namespace ErrorCode;
    // Plain function pointers are enough, as none of the lambdas captures anything. Shards and
    // arena tokens lie outside the game data, so their setup stores the row itself.
    const struct {
        Price (*of)(double);
        void (*holdTen)();
        int code;
    } cases[] = {
        {Price::Gold, [] { Save()->gold = 10; }, EQUIPMENT_NOT_ENOUGH_GOLD},
        {Price::Ruby, [] { Save()->ruby = 10; }, RUBY_NOT_ENOUGH},
        {Price::Material, [] { Save()->material->m = 10; }, EQUIPMENT_NOT_ENOUGH_MATERIAL},
        {Price::SkillPoints, [] { Save()->data->skillpoint = 10; }, EQUIPMENT_NOT_ENOUGH_SKILL_POINT},
        {Price::Stamina, [] { Save()->stamina->value = 10; }, STAMINA_NOT_FOUND},
        {[](double n) { return Price::Badges(HeroClass::Sniper, n); }, [] { Save()->data->badges.badge_sniper.m = 10; },
         EQUIPMENT_NOT_ENOUGH_BADGE},
        {[](double n) { return Price::Shards(kHank, n); },
         [] {
             const auto shards = DBHelper::GetHeroShard(kHank);
             shards->count = 10;
             DBHelper::SaveHeroShard(shards);
         },
         EQUIPMENT_NOT_ENOUGH_SHARD},
        {[](double n) { return Price::InUnit("token", n); }, [] { Save()->shop_token = 10; }, SHOP_NOT_ENOUGH_TOKEN},
        {[](double n) { return Price::InUnit("arena_token", n); },
         [] {
             const auto arena = DBHelper::GetPlayerArena(false);
             arena->token = 10;
             DBHelper::AddNewItem(arena);
         },
         ARENA_NOT_ENOUGH_ARENA_TOKEN},
        {[](double n) {
             return Price::EventTokens({{"moon", 1}}, ToInt(n));
         },
         [] {
             Save()->tokens = {{"moon", 10}};
         },
         EVENT_NOT_ENOUGH_TOKEN},
    };
    // The player isn't reset between cases: each leaves 3 behind, and the next currency must still
    // find itself empty. Of 10, a price of 11 is refused and 7 is paid, after which 3 can be paid
    // but 4 can't.
    for (const auto& c : cases) {
        SCOPED_TRACE(c.code);
        EXPECT_FALSE(c.of(1).CanPay()) << "what is left of the others doesn't count";
        c.holdTen();
        // If nothing is refused, the empty Refusal makes the comparison fail instead of throwing.
        EXPECT_EQ(c.of(11).Check().value_or(Refusal()).error_code, c.code);
        Buy(c.of(7));
        EXPECT_TRUE(c.of(3).CanPay());
        EXPECT_FALSE(c.of(4).CanPay());
    }
    // Buy keeps only the game data, so these two tasks have to come from Pay.
    EXPECT_THAT(Tasks(), testing::HasSubstr("update_hero_shard_id"));
    EXPECT_THAT(Tasks(), testing::HasSubstr("update_player_arena"));
}

TEST_F(Prices, TheFirstLackIsToldUnderTheFeaturesCode) {
    Save()->gold = 100;
    Save()->ruby = 3;
    const Price::Codes craft{.gold = 601, .ruby = 607};
    // 100 gold is just enough, so the rubies are the first lack: 5 - 3 = 2. The material is
    // missing too but isn't told.
    const auto rubies = (Price::Gold(100) + Price::Ruby(5) + Price::Material(1)).Check(craft).value();
    EXPECT_EQ(std::tuple(rubies.error_code, rubies.gold_need, rubies.ruby_need), std::tuple(607, 0, 2));
    // The two gold parts count as one, 120 - 100 = 20, and gold is told first because it was added
    // first.
    const auto gold = (Price::Gold(60) + Price::Ruby(5) + Price::Gold(60)).Check(craft).value();
    EXPECT_EQ(std::tuple(gold.error_code, gold.gold_need, gold.ruby_need), std::tuple(601, 20, 0));
}

TEST_F(Prices, OddAmountsNeverFavourThePlayer) {
    Save()->ruby = 5;
    // The fraction counts: 5 rubies don't cover 5.5.
    EXPECT_FALSE(Price::Ruby(5.5).CanPay());
    // A negative amount gives no gold, and one that isn't a number neither blocks the purchase nor
    // takes material.
    Buy(Price::Ruby(4.5) + Price::Gold(-100) + Price::Material(std::nan("")));
    EXPECT_EQ(Holdings(), "level 1, ruby 1");
}

TEST_F(Prices, UnlimitedStaminaPaysAnything) {
    Save()->stamina = DBStamina{.type = 2, .value = 3};
    // 50 is far more than the 3 held, yet it is paid and the 3 stay.
    Buy(Price::Stamina(50));
    EXPECT_EQ(Holdings(), "level 1, stamina 3");
}

TEST_F(Prices, AnOperationThatForgetsToCheckTakesNothing) {
    Save()->gold = 100;
    // The gold alone would be covered, so the whole price must be checked before the first balance
    // is touched.
    EXPECT_THROW((Price::Gold(100) + Price::Ruby(1)).Pay("test"), std::logic_error);
    EXPECT_EQ(Holdings(), "level 1, gold 100");
}

}
