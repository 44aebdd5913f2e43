/*
 * Checks which event codes, parameters and user properties the game's log calls produce. A test
 * makes the calls and then reads the recorded events, which are taken away by reading, so each
 * look covers only what came since the last one. Purchases are also followed to the attribution
 * service, which is switched by static settings that the tests set and put back themselves.
 */
#include <gtest/gtest.h>

#include "data/facade/Heroes.h"
#include "data/records/Boards.h"
#include "data/rules/HeroPower.h"
#include "data/state/GameDataManager.h"
#include "economy/Economy.h"
#include "economy/items/NewItems.h"
#include "engine/resources/Preferences.h"
#include "engine/values/Number.h"
#include "framework/settings/Constants.h"
#include "services/analytics/HMGameLog.h"
#include "services/analytics/MyAdjust.h"
#include "support/LoggedErrors.h"
#include "support/ToldEvents.h"

namespace {

class AnalyticsTest : public Economy {
protected:
    // Drops the events told while the base fixture was set up.
    AnalyticsTest() { Told(); }
    ~AnalyticsTest() override {
        // The limit is static and would carry over into the next test.
        HMGameLog::MAX_LAST_EVENT = 5;
        Preferences::DeleteAll();
    }
    // Reading empties the record, so a call made only for its effect clears the past.
    static std::string Told() { return ToldEvents().Names(); }
};

}

TEST_F(AnalyticsTest, TheTrailNamesTheNewestCodesThatFit) {
    // Two limits work together, the number of codes and the length of the text. Five codes of
    // eight letters with four bars make 44 characters, which is too long; without the oldest they
    // make 4 * 8 + 3 = 35, which fits. In the third case lt, Sa and asset_change neither enter the
    // trail nor push others out. If the newest code alone is too long, as with 37 characters, the
    // trail is empty even though the older "a" would fit.
    const struct {
        int most;
        std::vector<const char*> codes;
        const char* trail;
    } cases[] = {
        {5, {"aaaaaa", "bbbbbb", "cccccc", "dddddd", "eeeeee", "ffffff"}, "bbbbbb|cccccc|dddddd|eeeeee|ffffff"},
        {5, {"aaaaaaaa", "bbbbbbbb", "cccccccc", "dddddddd", "eeeeeeee"}, "bbbbbbbb|cccccccc|dddddddd|eeeeeeee"},
        {2, {"a", "b", "c", "lt", "Sa", "asset_change"}, "b|c"},
        {5, {"a", "a code of thirty-five letters or more"}, ""},
        {0, {"a"}, ""},
    };
    for (const auto& c : cases) {
        HMGameLog::MAX_LAST_EVENT = c.most;
        for (const char* code : c.codes) HMGameLog::LogEvent(code);
        EXPECT_EQ(Analytics::GetUserProperty("last_event"), c.trail);
    }
}

TEST_F(AnalyticsTest, EventsKeepTheirOrderAndParameters) {
    std::string expected;
    for (int i = 0; i < 200; i++) {
        HMGameLog::LogEvent(std::to_string(i));
        expected += std::to_string(i) + " ";
    }
    // expected ends with a space after the last number, so one is added to the other side.
    EXPECT_EQ(Told() + " ", expected);
    HMGameLog::LogShopRubyItem(7, "gold", 2.5f);
    HMGameLog::EventData mine{{"a", 1}};
    HMGameLog::LogAdEvent("Ad1", "chest", mine);
    // The map is changed after the call but before the events are read. The event must still say
    // 1, so logging may not hold on to the caller's map.
    mine["a"] = 2;
    const ToldEvents told;
    EXPECT_EQ(told.ParametersOf("S2"), R"({"item_id":7,"item_type":"gold","item_price":2.5})");
    EXPECT_EQ(told.ParametersOf("Ad1"), R"({"button_name":"chest","a":1})");
}

TEST_F(AnalyticsTest, MissionsAreToldByWhatTheyAre) {
    MissionStoryModeModel third(1, 3), late(4, 3);
    third.m_ActId = 1;
    late.m_ActId = 4;
    third.m_Number = late.m_Number = 3;
    MissionModel other;
    other.m_ActId = 2;
    // Changes and returns the one shared model, so a result is good only until the next call.
    const auto as = [&](MissionType type) -> const MissionModel& {
        other.m_MissionType = type;
        return other;
    };
    HMGameLog::LogMissionStart(third, false);
    // The number after M3 or M4 is the mode: 0 for the story, 3 for survival, 4 for challenge and
    // 5 for strike. For the story the act follows it, and a further code names act and mission,
    // here 1 and 3.
    EXPECT_EQ(Told(), "M3 M3_0_1 M3_1_3");
    HMGameLog::LogMissionStart(as(MissionType::Strike), true);
    // The true flag becomes the ending _p. For a completed mission the same ending comes from
    // needPower instead, as the last case shows.
    EXPECT_EQ(Told(), "M3 M3_5_p");
    HMGameLog::LogMissionStartInGame(third);
    EXPECT_EQ(Told(), "sm sm_1_3 start_level_1_3");
    HMGameLog::LogMissionComplete(third, 0);
    EXPECT_EQ(Told(), "M4 M4_0_1 M4_1_3 win_level_1_3 completed_level_1_3");
    HMGameLog::LogMissionComplete(third, 0);
    // The second completion of the same mission no longer tells completed_level, while win_level
    // is told each time.
    EXPECT_EQ(Told(), "M4 M4_0_1 M4_1_3 win_level_1_3");
    HMGameLog::LogMissionComplete(late, 0);
    // In act 4 the codes for the single mission are left out and only the act is told.
    EXPECT_EQ(Told(), "M4 M4_0_4");
    HMGameLog::LogMissionComplete(as(MissionType::Challenge), 3);
    HMGameLog::LogChallengeStarReward(6);
    EXPECT_EQ(Told(), "M4 M4_4_2_3 csr_6");
    HMGameLog::LogMissionComplete(as(MissionType::DailyMission), 3);
    // A daily mission tells nothing, not even the bare M4.
    EXPECT_EQ(Told(), "");
    GameDataManager::getInstance()->needPower = true;
    HMGameLog::LogMissionComplete(as(MissionType::Survival), 2);
    EXPECT_EQ(Told(), "M4 M4_3_2_p");
}

TEST_F(AnalyticsTest, SomeAdsOfADeviceAreCounted) {
    for (int i = 0; i < 4; i++) HMGameLog::LogAFEvent_Ad_InterDisplayed();
    // Discards the first four, so that the fifth call is seen alone. Only the fifth brings the
    // extra event; the sixth is plain again.
    Told();
    HMGameLog::LogAFEvent_Ad_InterDisplayed();
    EXPECT_EQ(Told(), "af_inters_displayed af_inters_displayed_5_times");
    HMGameLog::LogAFEvent_Ad_InterDisplayed();
    EXPECT_EQ(Told(), "af_inters_displayed");
}

TEST_F(AnalyticsTest, KnowThePlayerAndTheTutorial) {
    Save()->gold = 1234;
    Save()->data->ad_watched = 3;
    HMGameLog::SetFirebaseUserProperty();
    HMGameLog::LogTutorialStart("X");
    // Setting the user properties tells no event of its own: both codes come from the tutorial.
    EXPECT_EQ(Told(), "t1 t1X");
    const std::pair<const char*, const char*> known[] = {{"user_id", "1"},
                                                         {"gold", "1234"},
                                                         {"ad_watched", "3"},
                                                         {"version_code", "64"},
                                                         {"user_segment", "default"},
                                                         {"tut_status", "start_X"}};
    for (const auto& [name, value] : known) EXPECT_EQ(Analytics::GetUserProperty(name), value) << name;
    // A property without a value is left unset, which is not the same as an empty text.
    EXPECT_TRUE(Analytics::GetUserProperty("fb_id").IsNull());
}

TEST_F(AnalyticsTest, OnlyRealPurchasesReachTheAttributionAndOnlyWhereItIsOn) {
    const PurchaseItemData purchase{"gems", "a receipt", 4.5, "EUR", "t1"};
    MyAdjust::IAP_EVENT_TOKEN = "abc";
    HMGameLog::LogOfferPurchase(3, purchase);
    // While the attribution is off, a real purchase tells only its own event.
    EXPECT_EQ(Told(), "O2");
    Constants::ENABLE_ADJUST = true;
    // Offer 11 and stamina for rubies stay out of the attribution even when it is on; of these
    // three calls only offer 3 reaches it.
    HMGameLog::LogOfferPurchase(11, purchase);
    HMGameLog::BuyStamina("ruby", purchase);
    HMGameLog::LogOfferPurchase(3, purchase);
    const ToldEvents told;
    EXPECT_EQ(told.Names(), "Ofb stb O2 attribution_abc");
    EXPECT_EQ(told.ParametersOf("attribution_abc"), R"({"offer_id":3,"iap_id":"gems","org_event":"O2","revenue":4.5,)"
                                                    R"("currency":"EUR","transaction_id":"t1"})");
    // The fixture's destructor leaves these two statics alone, so they are put back here. The
    // checks above are EXPECT and not ASSERT, so a failing one does not skip this.
    Constants::ENABLE_ADJUST = false;
    MyAdjust::IAP_EVENT_TOKEN = "";
}

TEST_F(AnalyticsTest, EveryKindOfPurchaseAlsoCountsAsRevenue) {
    const PurchaseItemData purchase{"gems", "a receipt", 4.5, "EUR", "t1"};
    // The calls capture the purchase by reference and run inside the test. Stamina counts as
    // revenue here because it is paid in "usd".
    const struct {
        std::function<void()> buy;
        std::string code, parameters;
    } cases[] = {
        {[&] { HMGameLog::LogShopPurchaseItem(7, 4.5f, "ruby", purchase); }, "S4",
         R"({"item_id":7,"price":4.5,"item_type":"ruby","iap_id":"gems"})"},
        {[&] { HMGameLog::LogPurchaseSub(7, 4, purchase); }, "S4",
         R"({"item_id":7,"price":4,"item_type":"sub","iap_id":"gems"})"},
        {[&] { HMGameLog::LogEventShopBuy(7, purchase); }, "Ep", R"({"item_id":7,"iap_id":"gems"})"},
        {[&] { HMGameLog::LogPurchaseShopArena(7, "gear", 2, purchase); }, "api",
         R"({"item_id":7,"item_type":"gear","index":2,"iap_id":"gems"})"},
        {[&] { HMGameLog::BuyStamina("usd", purchase); }, "stb", R"({"type":"usd"})"},
    };
    MyAdjust::IAP_EVENT_TOKEN = "abc";
    Constants::ENABLE_ADJUST = true;
    for (const auto& c : cases) {
        c.buy();
        const ToldEvents told;
        EXPECT_EQ(told.Names(), c.code + " attribution_abc");
        EXPECT_EQ(told.ParametersOf(c.code), c.parameters);
    }
    Constants::ENABLE_ADJUST = false;
    MyAdjust::IAP_EVENT_TOKEN = "";
}

TEST_F(AnalyticsTest, ArenaTeamsAreToldHeroByHero) {
    AllowError("there is no weapon Tanker");
    // The order of adding is mixed on purpose for the check: the told text goes by hero id.
    for (const int id : {3, 1, 2}) {
        DBHeroConfig hero;
        hero.heroId = id;
        hero.hero_name_code = "Hero" + std::to_string(id);
        Add(hero);
    }
    DBHelper::SavePlayerHeros({NewItems::Hero(2), NewItems::Hero(3)});
    List<Shared<HeroModel>> team = List<Shared<HeroModel>>::Empty();
    for (const auto& hero : DBHelper::GetListHero())
        if (hero->m_HeroConfigId == 2) team.Add(hero);
    // Computed before the gear is swapped, so the text must carry this number.
    const int power = ToInt(HeroUtils::CalcCurrentPower(*team[0]));
    team[0]->m_ListGear = List<Shared<GearModel>>{std::make_shared<GearModel>()};
    // One place for each configured hero: x for hero 1, who is not owned, the power for hero 2 in
    // the team, and 0 for hero 3, who is owned but stays out.
    EXPECT_EQ(HMGameLog::GetMyPlayerData(team), "x_" + std::to_string(power) + "_0");
    EXPECT_EQ(team[0]->m_ListGear.size(), 1u) << "telling of a hero changes nothing about it";

    DBPlayerArena enemy;
    enemy.heros.emplace().hero_list = {DBArenaHero{.heroId = 3, .power = 900}};
    EXPECT_EQ(HMGameLog::GetPlayerBData(enemy), "x_x_900");
    enemy.bot = 1;
    HMGameLog::LogArenaStart(team, enemy);
    HMGameLog::LogArenaFinish(team, enemy, /*isWin*/ true, 40, 2);
    const ToldEvents told;
    // For a bot the missing heroes are told as y instead of x.
    EXPECT_EQ(json::Node::Parse(told.ParametersOf("as"))["player_b"].AsText(), "y_y_900");
    EXPECT_TRUE(told.ParametersOf("af").ends_with(R"("result":1,"time":40,"alive_hero":2,"bot":1})"));
}
