#include "engine/input/Input.h"
#include "services/remote/UserSegmentUtils.h"
#include "shell/Menus.h"
#include "shell/home/PopupHomeAdsRuby.h"
#include "shell/home/PopupHomeNotice.h"
#include "support/Configure.h"
#include "support/Inspector.h"
#include "support/StoreOffers.h"
#include "support/Videos.h"

namespace {

class Greetings : public Menus {
protected:
    Greetings() { DBHelper::ReplaceItems(Rows<DBHomeNotice>::Empty()); }

    static Row<DBHomeNotice> AddNotice(int id) {
        const auto notice = std::make_shared<DBHomeNotice>();
        notice->id = notice->notice_id = id;
        notice->title = {{"en", std::to_string(id)}};
        notice->data = {.level_min = 3, .level_max = 3, .segment = "all", .img = "arena", .action_name = "open"};
        DBHelper::AddNewItem(notice);
        return notice;
    }
    static Text Next() { // the title of the notice that an arrival shows
        if (!PopupHomeNotice::Trigger("test")) return "";
        return PopupHomeNotice::Existing()->title->GetText();
    }
};

TEST_F(Greetings, ANoticeShowsOnlyToThoseItIsMeantFor) {
    const struct {
        void (*change)(DBHomeNotice&);
        bool shows;
    } cases[] = {
        {[](DBHomeNotice&) {}, true},
        {[](DBHomeNotice& n) { n.data->level_min = 4; }, false},
        {[](DBHomeNotice& n) { n.data->level_max = 2; }, false},
        {[](DBHomeNotice& n) { n.data->platform = "another"; }, false},
        {[](DBHomeNotice& n) { n.data->segment = "another"; }, false},
        {[](DBHomeNotice& n) { n.data->segment = UserSegmentUtils::GetUserSegment(DBHelper::GetGameData().get()); },
         true},
        {[](DBHomeNotice& n) { n.exclude_level = "2, 3"; }, false},
        {[](DBHomeNotice& n) { n.exclude_level = "13,30"; }, true},
        {[](DBHomeNotice& n) { n.action_type = "go_to", n.action = "arena"; }, false},
        {[](DBHomeNotice& n) { n.data.reset(); }, false},
    };
    for (const auto& c : cases) {
        c.change(*AddNotice(1));
        EXPECT_EQ(!Next().empty(), c.shows) << &c - cases;
    }
}

TEST_F(Greetings, NoticesTakeTheirTurns) {
    AddNotice(1)->data->show_time = 1;
    AddNotice(2)->data->check = true;
    AddNotice(3);
    for (const char* title : {"1", "2", "2"}) EXPECT_EQ(Next(), title);
    for (int twice = 0; twice < 2; twice++) {
        Run(0.5);
        Finger::Click("btnAction");
        EXPECT_EQ(Next(), "3");
    }
}

TEST_F(Greetings, AnOfferWaitsUntilTheNoticeIsClosed) {
    OpenTheStore();
    save->level = AddNotice(1)->data->level_max = 8;
    Enter();
    EXPECT_FALSE(Inspector::Find("PopupOffer"));
    for (const bool isDown : {true, false}) {
        Input::FeedKey(Key::Escape, isDown);
        Run(0.5);
    }
    EXPECT_FALSE(PopupHomeNotice::Existing());
    EXPECT_TRUE(Inspector::Find("PopupOffer"));
}

TEST_F(Greetings, TheWelcomeComesOnceAndIsInNobodysWay) {
    Enter();
    const Object* card = UI::FindElement("m_Card");
    ASSERT_TRUE(Finger::IsShown("WELCOME HOME!"));
    const Object* pressed = Finger::WhatCovers(*card);
    EXPECT_FALSE(pressed && pressed->IsBelow(*card->Parent()));
    Run(5.2);
    EXPECT_FALSE(Finger::IsShown("WELCOME HOME!"));
    Enter();
    EXPECT_FALSE(Finger::IsShown("WELCOME HOME!"));
}

TEST_F(Greetings, FreeRubiesNeedTheWholeVideoAndComeBackInTime) {
    UseRemoteValues(R"({"home_ads_ruby": 60})");
    Configure("home_ads_ruby", "player_level*10");
    Videos::Offer();
    PopupHomeAdsRuby::getInstance()->Show();
    for (const bool isWatched : {false, true}) {
        Run(1);
        Finger::Click("WATCH");
        Videos::End(isWatched);
        Run(1);
        EXPECT_EQ(save->ruby, isWatched ? 30 : 0);
        EXPECT_EQ(HomeUtils::CanShowBtnRuby(), !isWatched);
    }
    Time::SetWallClock(Time::UtcNow().AddMinutes(59));
    EXPECT_FALSE(HomeUtils::CanShowBtnRuby());
    Time::SetWallClock(Time::UtcNow().AddMinutes(1));
    EXPECT_TRUE(HomeUtils::CanShowBtnRuby());
}

}
