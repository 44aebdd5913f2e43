#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "data/records/MissionConfig.h"
#include "engine/input/Input.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/DurationTexts.h"
#include "framework/tutorial/TutorialMgr.h"
#include "hero_screens/preparation/PopupEquipWeapon.h"
#include "shell/Menus.h"
#include "shop/chests/BasicSlotAdapter.h"
#include "shop/chests/ChestPremium.h"
#include "shop/chests/FreeChestControl.h"
#include "shop/chests/PopupChest.h"
#include "shop/chests/PopupChestDetail.h"
#include "shop/chests/SceneChest.h"
#include "shop/reveal/PopupChestOpen.h"
#include "shop/store/SceneShop.h"
#include "support/Configure.h"
#include "support/ToldEvents.h"
#include "support/Videos.h"

namespace {

class ChestRoom : public Menus {
protected:
    ChestRoom() {
        Random::Seed(1);
        Videos::Offer();
        save->data = DBUserProperty();
        save->chest_time =
            ChestTime{ChestTimeWoodData(), ChestTimeData(), ChestTimeData(), ChestPremiumData(), ChestTimeWoodData()};
        for (const char* kind : {"wood", "iron", "gold", "premium", "shard"}) HoldsHelmets(kind);
    }
    static void Holds(const char* kind, const List<float>& slots, const List<float>& rarities) {
        const auto chest = DBHelper::GetChestConfigByType(kind);
        chest->data->gear_rate = slots;
        chest->data->rarity_rate = rarities;
        DBHelper::AddNewItem(chest);
    }
    static void HoldsHelmets(const char* kind) { Holds(kind, {0.f, 1.f}, {1.f}); }
    static void HoldsRareWeapons(const char* kind) { Holds(kind, {1.f}, {0.f, 0.f, 1.f}); }
    void TakeTheFreeOnes() {
        ChestTime& time = *save->chest_time;
        time.chest_wood->last_free_open = time.chest_iron->last_free_open = time.chest_gold->last_free_open =
            time.chest_shard->last_free_open = Time::UtcNow();
    }
    static DateTime Ago(double minutes) { return Time::UtcNow().AddMinutes(-minutes); }
    static int Items() { return DBHelper::GetPlayerWeapons().Count() + DBHelper::GetPlayerGears().Count(); }

    static void EnterRoom() {
        SceneChest::OpenScene();
        Run(2);
    }
    static Object& In(std::string_view box, std::string_view name) { return *UI::FindElement(box)->FindBelow(name); }
    static void Press(std::string_view box, std::string_view button) {
        Finger::Click(In(box, button));
        Run(2);
    }
    static void Press(std::string_view button) {
        Finger::Click(button);
        Run(2);
    }
    static void Escape() {
        for (const bool isDown : {true, false}) {
            Input::FeedKey(Key::Escape, isDown);
            Run(0.5);
        }
    }
    static void Watch(std::string_view box, bool toTheEnd = true) {
        Press(box, "btnWatchAds");
        Videos::End(toTheEnd);
        Run(2);
    }
    static bool IsRevealing() { return Object::FindOfType<PopupChestOpen>(); }
};

TEST_F(ChestRoom, TimersTellWhatIsDueAndHowLongTheRestTakes) {
    constexpr double kNever = -1;
    const struct {
        const char* kind;
        double unlocked; // all times are minutes ago
        int opened;
        double last;
        bool isFree, isAd;
        const char *freeIn, *adIn;
    } cases[] = {
        {"wood", kNever, 0, kNever, true, true, "", ""},
        {"wood", 10.5, 0, kNever, false, false, "FREE IN 19m", "9m"}, // a new player's waits
        {"wood", 25, 0, 25, false, true, "FREE IN 5m", "35m"},        // the first video has only that wait
        {"wood", 500, 1, 10.5, false, false, "FREE IN 3h50m", "50m"},
        {"wood", 500, 1, 100.2, false, true, "FREE IN 2h20m", ""},
        {"wood", 500, 1, 240, true, true, "", ""},
        {"wood", 500, 9999, 10, false, false, "", ""},   // used up for today
        {"shard", 1, 0, kNever, false, true, "", "19m"}, // its video doesn't ask for the unlock
        {"shard", 500, 1, 239, false, false, "", "1m"},
        {"iron", 500, 0, kNever, true, false, "", ""},
    };
    Configure("new_user_free_chest_wait", "30");
    Configure("new_user_ads_chest_wait", "20");
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_TIME_UNLOCK_CHEST, "0");
        if (c.unlocked != kNever)
            GamePlayerPrefs::SetDate(GamePlayerPrefs::PREF_TIME_UNLOCK_CHEST, Ago(c.unlocked).ToLocal());
        const auto last = c.last == kNever ? std::nullopt : std::optional(Ago(c.last));
        save->chest_time->chest_wood = save->chest_time->chest_shard = {{}, last, c.opened, c.opened, last};
        const ChestBoxItem box(c.kind);
        EXPECT_EQ(FreeChestControl::canOpenFreeChest(box), c.isFree);
        EXPECT_EQ(FreeChestControl::canOpenAdsChest(box), c.isAd);
        EXPECT_EQ(FreeChestControl::haveCountDown(box).value_or(""), c.freeIn);
        EXPECT_EQ(FreeChestControl::haveCountDownAds(box).value_or(""), c.adIn);
    }
}

TEST_F(ChestRoom, OpensOwnedFreeAndBoughtChestsAndThenShowsTheirDetails) {
    save->ruby = 70;
    for (int i = 0; i < 3; i++) DBHelper::AddNewItem(NewItems::Chest({.chest_type = "iron", .chest_ref_id = 3}));
    EnterRoom();
    EXPECT_FALSE(Finger::IsShown("m_ChestPremium"));
    EXPECT_EQ(Finger::TextOf(In("wood", "txtCount")), "1") << "the free one";
    Press("iron", "btnOpenOneiron");
    EXPECT_EQ(Items(), 1);
    Press("OK");
    EXPECT_EQ(Finger::TextOf(In("normalChest", "txtCount")), "2");
    int items = 2;
    for (const char* button : {"btnOpenAlliron", "btnOpenFree", "txtPriceRuby1"}) {
        Press("normalChest", button);
        EXPECT_EQ(Items(), ++items) << button;
        Press("OK");
        EXPECT_FALSE(IsRevealing());
    }
    EXPECT_EQ(save->ruby, 10);
    EXPECT_EQ(Finger::TextOf(In("moneyPanel", "m_LbDiamond")), "10");
    EXPECT_EQ(Finger::TextOf(In("iron", "txtTimeCountDown")), "FREE IN 24h0m");
    const ToldEvents told;
    for (const char* code : {"Cf", "CO"}) EXPECT_EQ(told.ParametersOf(code), R"({"chest_type":"iron"})") << code;

    SceneConfig::LoadScene(SceneConfig::SCENE_HOME);
    Run(2);
    EXPECT_FALSE(PopupChestDetail::Existing());
}

TEST_F(ChestRoom, AVideoOpensAChestOnlyWhenItIsDueAndWatchedToItsEnd) {
    TakeTheFreeOnes();
    EnterRoom();
    Watch("wood", /*toTheEnd*/ false);
    EXPECT_EQ(Items(), 0);
    Watch("wood");
    EXPECT_EQ(Items(), 1);
    Press("OK");
    for (const char* box : {"normalChest", "wood"}) {
        EXPECT_EQ(Finger::TextOf(In(box, "btnWatchAds")), "1h0m");
        EXPECT_FALSE(In(box, "btnWatchAds").GetComponent<Button>()->m_Interactable) << box;
    }
    Escape();

    EXPECT_FALSE(In("shard", "btnOpenTen").IsActive());
    const auto gold = save->gold;
    Watch("shard");
    EXPECT_GE(save->gold - gold, 300);
    EXPECT_TRUE(In("shard", "btnOpenTen").IsActive());
    EXPECT_FALSE(In("shard", "btnWatchAds").IsActive());
}

TEST_F(ChestRoom, ThePremiumChestPaysForFiveVideosAndTheLastTwoBringAnItem) {
    save->level = 7;
    EnterRoom();
    for (int video = 1; video <= 5; video++) {
        const auto gold = save->gold;
        Watch("m_ChestPremium");
        EXPECT_EQ(save->gold - gold, 190);
        EXPECT_EQ(save->ruby, 2 * video);
        EXPECT_EQ(Items(), std::max(video - 3, 0));
        Press("OK");
        EXPECT_EQ(Finger::TextOf("displayText"), std::to_string(video) + "/5");
        EXPECT_THAT(Finger::TextOf("txtWatchAds"), testing::StartsWith(video < 5 ? "NEXT IN 9m5" : "WATCH"));
        const Button& watch = *In("m_ChestPremium", "btnWatchAds").GetComponent<Button>();
        EXPECT_FALSE(watch.m_Interactable);
        Time::SetWallClock(Time::UtcNow().AddMinutes(10));
        Run(1.1);
        EXPECT_EQ(watch.m_Interactable, video < 5);
    }
}

TEST_F(ChestRoom, TheNextVideoIsCountedDownToTheSecond) {
    const ChestConfigData chest = *DBHelper::GetChestConfigByType("premium")->data;
    for (int passed = 0; passed < 600; passed++) {
        ChestPremiumData record;
        record.last_ads_open = Time::UtcNow().AddSeconds(-passed);
        EXPECT_EQ(ChestPremium::haveCountDown(record, chest), "NEXT IN " + MyUtils::FormatTimeSeconds(600 - passed));
    }
}

TEST_F(ChestRoom, ALoneNewWeaponIsOfferedInPlaceOfTheReveal) {
    HoldsRareWeapons("wood");
    DBHelper::AddNewItem(NewItems::Chest({.chest_type = "wood", .chest_ref_id = 2}));
    EnterRoom();
    Press("wood", "btnOpenOnewood");
    EXPECT_TRUE(Object::FindOfType<PopupEquipWeapon>());
    EXPECT_FALSE(IsRevealing());
    EXPECT_FALSE(Finger::IsShown("btnOpenOnewood"));
}

TEST_F(ChestRoom, EachRevealOffersTheWeaponsOfItsOwnOpening) {
    HoldsRareWeapons("iron");
    save->ruby = 60;
    EnterRoom();
    Press("iron", "btnOpenFree");
    Press("OK");
    ASSERT_TRUE(Object::FindOfType<PopupEquipWeapon>());
    PopupEquipWeapon::getInstance()->ClickContinue();
    HoldsHelmets("iron");
    Press("normalChest", "txtPriceRuby1");
    Press("OK");
    EXPECT_FALSE(Object::FindOfType<PopupEquipWeapon>());
}

TEST_F(ChestRoom, AfterAgainTheDetailsLieBelowWhatThePurchaseBrings) {
    TakeTheFreeOnes();
    save->ruby = 130;
    EnterRoom();
    Press("iron", "txtPriceRuby1");
    Press("btnAgain");
    EXPECT_EQ(Items(), 2);
    Press("btnAgain"); // it could be reached, but there are too few rubies now
    EXPECT_EQ(save->ruby, 10);
    EXPECT_FALSE(IsRevealing());
    EXPECT_THROW(Finger::Click("btnInfo"), std::runtime_error);
    Escape();
    Press("btnInfo");
    EXPECT_TRUE(Finger::IsShown("PopupImageInfo"));
}

TEST_F(ChestRoom, EveryHeroThatAChestUnlocksIsPresented) {
    TakeTheFreeOnes();
    save->chest_time->chest_shard->last_ads_open = Time::UtcNow();
    save->ruby = 240;
    Configure("chest_hero_shard_reward", "900,900,0,0,0,0,0,0,0,0,900,900");
    EnterRoom();
    Press("shard", "txtPriceRuby1");
    const int first = DBHelper::GetListPlayerHeros().Count();
    Configure("chest_hero_shard_reward", "0,0,900,900,0,0,0,0,0,0,900,900");
    Press("btnAgain");
    ASSERT_GT(first, 1);
    ASSERT_GT(DBHelper::GetListPlayerHeros().Count(), first);
    Press("OK");
    for (int purchase = 0; purchase < 2; purchase++) {
        EXPECT_TRUE(Finger::IsShown("PopupUnlockHero2"));
        Press("OK");
    }
    EXPECT_FALSE(Finger::IsShown("PopupUnlockHero2"));
    EXPECT_EQ(Finger::TextOf("m_GoldRewardCount"), "300-1000");
}

TEST_F(ChestRoom, TenAreBoughtAtOnceAndAgain) {
    TakeTheFreeOnes();
    save->chest_time->chest_shard->last_ads_open = Time::UtcNow();
    save->ruby = 1080 + 2 * 540;
    EnterRoom();
    Press("iron", "txtPriceRuby10");
    Press("btnAgain");
    EXPECT_EQ(Items(), 20);
    Press("OK");
    Escape();
    Press("shard", "txtPriceRuby10");
    EXPECT_EQ(save->ruby, 0);
    EXPECT_EQ(Items(), 20);
}

TEST_F(ChestRoom, HankLeadsWhoKnowsTheHouseFromTheFirstChestToTheHeroRoom) {
    DBHelper::AddNewItem(NewItems::Chest({.chest_type = "wood", .chest_ref_id = 2}));
    EnterRoom();
    EXPECT_FALSE(TutorialMgr::IsShowingTutorial());
    TutorialMgr::SetTutorialOpened("tutorial_build");
    EnterRoom();
    Press("btnNext");
    Press("btnMask"); // opens the chest itself
    EXPECT_EQ(Items(), 1);
    EXPECT_FALSE(TutorialMgr::IsShowingTutorial()) << "Hank lets the player see what was in it";
    Run(3);
    Press("btnNext");
    EXPECT_FALSE(TutorialMgr::IsShowingTutorial());
    Press("OK");
    Press("Close"); // the chest's details
    Press("m_BtnBack");
    Press("btnNext");
    Press("btnMask");
    EXPECT_EQ(World::Get().SceneName(), "SceneEquipment");
}

TEST_F(ChestRoom, TheDetailsListWhatTheRatesAllowWithTheRarestFirst) {
    Holds("gold", {0.f, 0.f, 1.f}, {0.f, 0.5f, 0.5f});
    EnterRoom();
    Press("gold", "picture");
    std::vector<int> rarities;
    for (const BasicSlotItemModel& row : PopupChestDetail::Existing()->slotItemAdapter->Data()) {
        ASSERT_EQ(row.itemType, "gear");
        EXPECT_EQ(DBHelper::GetGearConfigById(row.configId)->slot, 2);
        if (rarities.empty() || rarities.back() != row.rarity) rarities.push_back(row.rarity);
    }
    EXPECT_THAT(rarities, testing::ElementsAre(2, 1));
}

TEST_F(ChestRoom, TheDetailsPromiseNoWeaponThatNobodyFinds) {
    Holds("wood", {1.f}, {1.f});
    EnterRoom();
    Press("wood", "picture");
    for (const BasicSlotItemModel& row : PopupChestDetail::Existing()->slotItemAdapter->Data())
        if (row.itemType == "weapon") EXPECT_EQ(DBHelper::GetWeaponById(row.configId)->special_type, 0) << row.configId;
}

TEST_F(ChestRoom, TheFirstChestIsSpokenOfAlsoWhenItIsAFreeOne) {
    EnterRoom();
    Press("wood", "btnOpenFree");
    Run(1);
    EXPECT_FALSE(TutorialMgr::IsShowingTutorial()) << "the room itself was never explained";
    Press("OK");
    Escape();
    TutorialMgr::SetTutorialOpened("tutorial_open_chest");
    Press("iron", "btnOpenFree");
    Run(1);
    EXPECT_TRUE(TutorialMgr::IsShowingTutorial());
}

TEST_F(ChestRoom, AsADialogItLeavesTheScreenBelowAsItIsAndDoesNotCoverTheNextOne) {
    UseRemoteValues(R"({"popup_chest": 1})");
    Enter();
    EXPECT_TRUE(PopupChest::CheckShowPopup());
    Run(1);
    Press("wood", "btnOpenFree");
    Press("OK");
    Escape(); // the details
    EXPECT_TRUE(PopupChest::Existing());
    Escape();
    EXPECT_FALSE(PopupChest::Existing());
    EXPECT_EQ(World::Get().SceneName(), "Home");
    EXPECT_TRUE(Finger::IsShown("m_PanelUserInfo"));

    PopupChest::CheckShowPopup();
    Run(1);
    SceneShop::OpenScene();
    Run(2);
    EXPECT_FALSE(PopupChest::Existing());
}

}
