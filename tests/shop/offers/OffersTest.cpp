#include "data/facade/Rows.h"
#include "data/facade/Shop.h"
#include "framework/objects/Notices.h"
#include "services/remote/UserSegmentUtils.h"
#include "shell/Menus.h"
#include "shop/offers/OfferMgr.h"
#include "shop/offers/OfferRow.h"
#include "shop/offers/PopupOffer.h"
#include "shop/offers/PopupOfferLoginFb.h"
#include "support/Friends.h"
#include "support/StoreOffers.h"

// Stands for the home, whose tutorials wait for an offer to close.
struct OfferListener : Component {
    COMPONENT(OfferListener)
public:
    int closings = 0;
    void OnCloseOffer() { closings++; }
};
REFLECT_COMPONENT(OfferListener, Component, FIELDS(), METHODS(OnCloseOffer))

namespace {

class Offers : public Menus {
protected:
    enum Id : int { kFriends = 11, kTraveller = 12, kHunter = 13 };

    Offers() {
        Notifications::Observe(listener, GameEvent::EVENT_CLOSE_OFFER);
        Friends::Join();
        OpenTheStore();
    }
    static void Pass(double minutes) { Time::SetWallClock(Time::UtcNow().AddMinutes(minutes)); }
    static std::vector<std::string> Icons() {
        std::vector<std::string> texts;
        for (const OfferItem* icon : Object::FindOfType<OfferRow>()->GetObject()->GetComponentsInChildren<OfferItem>())
            texts.push_back(icon->txtName->GetText());
        return texts;
    }
    static void Press(const char* button) {
        Finger::Click(button);
        Run(2);
    }

    OfferListener* listener = Object::Create("listener", World::Get().Persistent())->AddComponent<OfferListener>();
};

TEST_F(Offers, AreShownByLevelSegmentAndTime) {
    const Text own = UserSegmentUtils::GetUserSegment(save.get());
    const struct {
        const char* what;
        std::function<void(DBOffer&)> change;
        bool atFirst, afterAnHour;
    } cases[] = {
        {"within its time", [](DBOffer& o) { o.time_open = 61; }, true, true},
        {"time is up", [](DBOffer& o) { o.time_open = 60; }, true, false},
        {"no time at all", [](DBOffer& o) { o.time_open = 0; }, true, false},
        {"social, without a time", [](DBOffer& o) { o.type = "facebook", o.time_open = 0; }, true, true},
        {"inactive", [](DBOffer& o) { o.is_active = false; }, false, false},
        {"too early", [](DBOffer& o) { o.level = 7; }, false, false},
        {"outgrown", [](DBOffer& o) { o.level_hide = 6; }, false, false},
        {"one of its segments", [&](DBOffer& o) { o.segment = "other, " + own + " "; }, true, true},
        {"another segment", [&](DBOffer& o) { o.segment = own + "_too"; }, false, false},
        {"no segment", [](DBOffer& o) { o.segment = ""; }, false, false},
    };
    for (const auto& c : cases) {
        DBOffer offer = *DBHelper::GetOfferById(kTraveller);
        offer.name_code = c.what;
        c.change(offer);
        EXPECT_EQ(OfferMgr::CanShowOffer(offer, 6, nullptr, *save), c.atFirst) << c.what;
        Pass(60);
        EXPECT_EQ(OfferMgr::CanShowOffer(offer, 6, nullptr, *save), c.afterAnHour) << c.what;
    }
    DBPlayer linked;
    linked.fbid = "17";
    const DBOffer friends = *DBHelper::GetOfferById(kFriends);
    EXPECT_FALSE(OfferMgr::CanShowOffer(friends, 6, &linked, *save));
    MyFacebookUtil::getInstance()->m_Network = nullptr;
    EXPECT_FALSE(OfferMgr::CanShowOffer(friends, 6, nullptr, *save)) << "nobody could take it";
}

TEST_F(Offers, OpenByThemselvesOnceARunForEachTrigger) {
    const struct {
        int level;
        const char* trigger;
        bool opens;
    } steps[] = {
        {5, "offer_home_", false},  // the social one is there from level 3, but none shows below 6
        {6, "offer_home_8", false}, // not yet
        {6, "offer_home_6", true},  {6, "offer_home_6", false}, {6, "home_6", true}, // a part of the trigger
        {7, "offer_home_7", true},  {8, "offer_home_8", true},  {9, "offer_home_9", false},
    };
    for (const auto& step : steps) {
        save->level = step.level;
        EXPECT_EQ(OfferMgr::TriggerOffer(step.trigger), step.opens) << &step - steps;
    }
}

TEST_F(Offers, TheEventsOfferComesAtEveryThirdPurchaseAsOftenAsAllowed) {
    UseRemoteValues(R"({"offer_show_time": 2})");
    std::vector<int> opened;
    for (int purchase = 1; purchase <= 7; purchase++)
        if (OfferMgr::TriggerEventOffer(purchase)) opened.push_back(purchase);
    EXPECT_THAT(opened, testing::ElementsAre(1, 4));
    EXPECT_EQ(Finger::TextOf("txtTitle"), "Supplies for the event");
}

TEST_F(Offers, TheHomeGreetsWithOneAndShowsTheTimeLeftOfThree) {
    auto fourth = std::make_shared<DBOffer>(*DBHelper::GetOfferById(kHunter));
    fourth->id = fourth->offerId = 99;
    fourth->name_code = fourth->trigger = "fourth";
    DBHelper::AddNewItem(fourth);
    save->level = 8;
    Enter();
    EXPECT_EQ(Finger::TextOf("txtTitle"), "For the big hunt");
    Press("Close");
    EXPECT_EQ(listener->closings, 1);

    Pass(90);
    Enter();
    EXPECT_FALSE(PopupOffer::Existing());
    EXPECT_THAT(Icons(), testing::ElementsAre("FB", "22h29m", "2D 22h"));
    Pass(1440);
    Enter();
    EXPECT_THAT(Icons(), testing::ElementsAre("FB", "1D 22h", testing::AnyOf("3D 0h", "2D 23h")))
        << "the time of the fourth begins only now";
    Press("1D 22h");
    EXPECT_TRUE(PopupOffer::Existing());
}

TEST_F(Offers, TheSocialOneIsGrantedForANewLinkOnlyAndAlwaysLetsTheHomeGoOn) {
    save->level = 7;
    const auto network = std::make_shared<Friends>();
    network->loginError = "Not today";
    MyFacebookUtil::getInstance()->m_Network = network;
    Enter();
    Press("Close");
    EXPECT_EQ(listener->closings, 1);
    Press("FB");
    Press("LINK ACCOUNT");
    EXPECT_EQ(listener->closings, 2);
    EXPECT_EQ(save->ruby, 0);
    Press("OK");

    Press("FB");
    PopupOfferLoginFb::Existing()->OnLoginFBComplete(/*isNewLink*/ true);
    Run(2);
    EXPECT_EQ(save->ruby, 30);
    EXPECT_EQ(listener->closings, 2);
    Press("OK");
    EXPECT_EQ(listener->closings, 3);
    EXPECT_FALSE(Finger::IsShown("FB"));
}

TEST_F(Offers, TheMessageOfAnUpdateShowsOnce) {
    const auto isTold = [] {
        OfferMgr::CheckNewVersionMessage();
        Run(1);
        return Finger::IsShown("News!");
    };
    EXPECT_FALSE(isTold());
    const auto text = std::make_shared<DBGameLanguage>();
    text->id = 99'999;
    text->name_code = "msg_update_64";
    text->languages = {{"en", "News!"}};
    DBHelper::AddNewItem(text);
    DBHelper::ForgetEverything();
    ASSERT_TRUE(isTold());
    Press("m_BtnMiddle");
    EXPECT_FALSE(isTold());
}

}
