#include "data/facade/Heroes.h"
#include "features/TaskRooms.h"
#include "features/assignments/SceneAssignment.h"
#include "hero_screens/HeroRoom.h"
#include "shell/dialogs/PopupHeroBusy.h"
#include "support/Videos.h"

using namespace AssignmentUtils;

namespace {

class AssignmentScreen : public HeroRoom {
protected:
    AssignmentScreen() {
        SetHour(0);
        BuildRoom(HomeRoom::Assignment);
        Videos::Offer();
    }
    static void Open(const List<int>& jobs) {
        OfferJobs(jobs);
        SceneAssignment::Open();
        World::Get().Run(2);
    }
    static void ExpectToast(const char* button, const char* words) {
        Finger::Click(button);
        World::Get().Run(0.3);
        EXPECT_EQ(Finger::TextOf("Toast"), words);
        World::Get().Run(2);
    }
    static void CloseReveal() {
        World::Get().Run(4);
        for (PopupBase* popup : Object::FindAllOfType<PopupBase>()) popup->RemovePopup();
        World::Get().Run(0.5);
    }
    static int Status(int job) { return DBHelper::GetPlayerAssignmentById(job)->status; }
};

TEST(HeroSlots, ThoseWithAClassChooseFirst) {
    const struct {
        std::vector<int> slots, classes; // a hero's uid is its place among the selected
        std::vector<Text> seated;
    } cases[] = {{{2, -1}, {2, 3}, {"0", "1"}},
                 {{-1, 2}, {2}, {"", "0"}},
                 {{-1, 2}, {3}, {"0", ""}},
                 {{-1, 2, -1}, {2, 0, 2}, {"1", "0", "2"}}};
    for (const auto& c : cases) {
        PopupAssignment::Heroes heroes;
        for (const int heroClass : c.classes) {
            const auto hero = std::make_shared<HeroModel>();
            hero->m_HeroClass = static_cast<HeroClass>(heroClass);
            hero->m_PlayerHeroUId = std::to_string(heroes.size());
            heroes.push_back(hero);
        }
        EXPECT_EQ(PopupAssignment::GetHeroInSlot(heroes, c.slots), c.seated);
    }
}

TEST_F(AssignmentScreen, AJobAsksForClassesNumbersAndPower) {
    OwnHero(kJenny);
    OwnWeapon(kSunBreaker, 30); // Hank could be much stronger than he is
    Open({7});
    Press("btnStartAssignment7");
    ExpectToast("itemHeroAssault", "Class needed: Sniper");
    Press("itemHeroSniper");
    ExpectToast("btnPopupStartAssignment", "Select more heroes");
    Press("itemHeroAssault");
    ExpectToast("btnPopupStartAssignment", "Not enough power");
    Press("itemHero", *PopupAssignment::getInstance()->assignmentItem);
    ExpectToast("btnPopupStartAssignment", "Select more heroes");
    EXPECT_EQ(Status(7), kIdle);
}

TEST_F(AssignmentScreen, AHeroIsAwayUntilHisJobIsCollectedOnce) {
    Open({1, 2});
    EXPECT_FALSE(HavePendingAssignment());
    for (const char* button : {"btnStartAssignment2", "itemHeroAssault", "btnPopupStartAssignment"}) Press(button);
    World::Get().Run(1);
    for (const char* button : {"btnStartAssignment1", "itemHeroAssault"}) Press(button);
    ASSERT_TRUE(Object::FindOfType<PopupHeroBusy>());
    Press("OK");
    EXPECT_FALSE(Object::FindOfType<PopupAssignment>());

    Press("btnAdsAssignment2");
    Videos::End(/*isWatched*/ true);
    EXPECT_TRUE(Finger::IsShown("30m/1h0m"));
    LetMinutesPass(30);
    World::Get().Run(2);
    EXPECT_TRUE(HavePendingAssignment());
    APIHelper::CompleteAssignment(2, "normal"); // behind the list's back
    const auto gold = save->gold;
    Press("btnReceiveAssignment2");
    EXPECT_EQ(save->gold, gold);
    EXPECT_EQ(DBHelper::GetDBPlayerHeroById(hank->uid)->busy_status, 0);
    EXPECT_FALSE(Finger::IsShown("btnReceiveAssignment2"));
}

// A job that has started moves to the front, and FINISH costs rubies.
TEST_F(AssignmentScreen, NothingLiesWhereStartWas) {
    Open({2});
    for (const char* button : {"btnStartAssignment2", "itemHeroAssault"}) Press(button);
    const Rect start = UIRect::Of(*Object::Find("btnPopupStartAssignment")).CanvasRect();
    Press("btnPopupStartAssignment");
    for (const char* button : {"btnRubyAssignment2", "btnAdsAssignment2"})
        EXPECT_LE(UIRect::Of(*Object::Find(button)).CanvasRect().Top(), start.y) << button;
}

TEST_F(AssignmentScreen, TheAdJobComesBackForRubiesOrWithTheNextFrame) {
    Open({30, 1});
    const auto watch = [] {
        Press("btnWatchAd");
        Videos::End(/*isWatched*/ true);
        CloseReveal();
        EXPECT_FALSE(Finger::IsShown("btnWatchAd"));
    };
    watch();
    const auto ruby = save->ruby;
    Finger::Click("btnResetAll");
    World::Get().Run(0.2);
    Press("btnResetAll"); // a double click
    World::Get().Run(1);
    EXPECT_EQ(save->ruby, ruby - 20);
    watch();
    SetHour(3);
    World::Get().Run(2);
    EXPECT_TRUE(Finger::IsShown("btnWatchAd"));
    EXPECT_EQ(Object::FindAllOfType<AssignmentItem>().size(), 5u);
}

}
