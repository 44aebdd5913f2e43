#include "backend/operations/TaskOperations.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Rows.h"
#include "features/AtTheFair.h"
#include "features/events/EventStoreCells.h"
#include "features/events/EventTaskInfo.h"
#include "features/events/SceneEvent.h"
#include "shell/widgets/ButtonTabHolder.h"
#include "shop/shortages/PopupBuyRuby.h"
#include "support/StoreOffers.h"
#include "support/Videos.h"

namespace {

using testing::ElementsAre;

class EventScreen : public AtTheFair {
protected:
    void Visit() {
        ComeHome();
        Press("btnEvent");
    }
    template <class Cell>
    static std::vector<Cell*> Cells() {
        return Object::FindOfType<SceneEvent>()->GetObject()->GetComponentsInChildren<Cell>();
    }
    // Each task's name and what its cell offers.
    static std::vector<std::string> Tasks() {
        std::vector<std::string> lines;
        for (const EventTaskInfo* cell : Cells<EventTaskInfo>()) {
            std::string& line = lines.emplace_back(cell->txtName->GetText());
            for (const char* part : {"btnClaim", "btnGoto", "btnAds", "btnRuby", "lockHolder", "iconClaim"})
                if (cell->GetObject()->FindBelow(part)->IsActive()) line += std::string("|") + part;
        }
        return lines;
    }
    static void ClaimFirst() {
        Press("btnClaim", *Cells<EventTaskInfo>()[0]);
        CloseReveal();
    }
};

TEST_F(EventScreen, ExactlyOneEventRunsWhateverTheDate) {
    const std::pair<const char*, const char*> cases[] = {
        {"1999-12-31 23:59:59", "harvest"}, {"2000-01-01 00:00:00", "frost"},   {"2028-02-29 12:00:00", "frost"},
        {"2040-03-31 23:59:59", "frost"},   {"2040-04-01 00:00:00", "blossom"}, {"2100-07-01 00:00:00", "sun"},
        {"2150-10-01 00:00:00", "harvest"}};
    for (const auto& [now, name] : cases) {
        SetClock(now);
        EXPECT_EQ(EventUtils::GetRunningEvent()->name_code, name) << now;
    }
    for (SetClock("1999-01-01 00:00:00"); Time::UtcNow().Split().year <= 2150;) {
        const auto running = DBHelper::GetListActiveEvent();
        ASSERT_EQ(running.size(), 1u) << Time::UtcNow().ToColumn();
        Time::SetWallClock({running[0]->end_date.ticks, DateTime::Kind::Utc});
    }
}

TEST_F(EventScreen, TasksAreEarnedBoughtAndClaimedUpToTheLast) {
    Videos::Offer();
    EventUtils::RecordTask("playchallenge_50,survival_victory");
    Visit();
    EXPECT_THAT(Tasks(), ElementsAre("Test of courage |btnClaim", "Picture show (0/2)|btnAds",
                                     "Hold the night (1/2)|btnGoto", "Many hands (0/2)|lockHolder", "Guest of honor "));
    ClaimFirst();
    for (const bool isWatched : {false, true, true}) {
        Press("btnAds", *Cells<EventTaskInfo>()[0]);
        Videos::End(isWatched);
    }
    EventUtils::RecordTask("survival_victory");
    ClaimFirst();
    ClaimFirst();
    EXPECT_EQ(Tasks()[0], "Many hands (0/2)|btnRuby|lockHolder");

    save->ruby = 29;
    Press("btnRuby", *Cells<EventTaskInfo>()[0]);
    EXPECT_EQ(Tasks()[0], "Many hands (1/2)|btnRuby|lockHolder");
    save->ruby = 9;
    Press("btnRuby", *Cells<EventTaskInfo>()[0]);
    EXPECT_EQ(Tasks()[0], "Many hands (1/2)|btnRuby|lockHolder");
    ASSERT_TRUE(IsOpen("PopupBuyRuby"));
    EXPECT_EQ(TextIn(*PopupBuyRuby::getInstance(), "txtRuby"), "1");
    PopupBuyRuby::getInstance()->RemovePopup();
    save->ruby = 10;
    Press("btnRuby", *Cells<EventTaskInfo>()[0]);
    ClaimFirst();
    EXPECT_EQ(Tasks()[0], "Guest of honor |btnClaim");
    ClaimFirst();
    EXPECT_EQ(Finger::TextOf("tokenSilver") + " " + Finger::TextOf("tokenGold"), "25 1");

    DBHelper::ForgetEverything();
    EXPECT_EQ(DBHelper::GetGameData()->ruby, 0);
    EXPECT_EQ(DBHelper::GetGameData()->GetTokenCount("silver"), 25);
    EXPECT_TRUE(EventUtils::CheckFinishAllMission(EventUtils::GetRunningEvent()->eventId));
}

TEST_F(EventScreen, LeftOpenItShowsTheNextFrameAndTheNextEvent) {
    SetClock("2026-03-31 17:00:00");
    PutOffWeeklyGift();
    EventUtils::RecordTask("playchallenge_50");
    Visit();
    EXPECT_EQ(Tasks()[0], "Test of courage |btnClaim");
    Pass(2);
    EXPECT_EQ(Tasks()[0], "Picture show (0/2)|btnAds");
    Pass(6);
    EXPECT_EQ(Finger::TextOf("txtEventName"), "Blossom Days");
    EXPECT_EQ(Tasks().size(), 6u);
}

TEST_F(EventScreen, OneTapBuysAllThatIsAffordable) {
    const auto sack = EventUtils::ListedGoods()[0];
    sack->price = {{"copper", 0}, {"silver", 10}, {"gold", 3}};
    sack->rewards = {OfferData{.gold = 500}};
    save->tokens = {{"silver", 24}, {"gold", 4}};
    Visit();
    const Object& storeTab = *Cells<ButtonTab>().back()->GetObject();
    EXPECT_TRUE(HasDot(storeTab));
    Press("STORE");
    EXPECT_EQ(Cells<EventStoreInfo>()[0]->txtBuy->GetText(), "OPEN x 2");
    EXPECT_FALSE(Cells<EventStoreInfo>()[1]->btnBuy->m_Interactable);
    Press("btnBuy", *Cells<EventStoreInfo>()[0]);
    EXPECT_EQ(save->gold, 6000);
    EXPECT_FALSE(HasDot(storeTab));
    EXPECT_EQ(Finger::TextOf("tokenSilver") + " " + Finger::TextOf("tokenGold"), "4 0");
    EXPECT_EQ(sack->rewards[0].gold, 500);
}

TEST_F(EventScreen, TheFirstOrdinaryPurchaseBringsUpTheOffer) {
    OpenTheStore();
    UseRemoteValues("{}");
    save->tokens = {{"silver", 10}, {"gold", 10}};
    ASSERT_TRUE(Resources::LoadScene("SceneEvent"));
    World::Get().Run(1);
    Press("STORE");
    Press("btnBuy", *Cells<EventStoreSpecial>()[0]);
    EXPECT_FALSE(IsOpen("PopupOffer"));
    for (PopupBase* reveal : Object::FindAllOfType<PopupBase>()) reveal->RemovePopup();
    World::Get().Run(1);
    Press("btnBuy", *Cells<EventStoreInfo>()[0]);
    EXPECT_TRUE(IsOpen("PopupOffer"));
}

TEST_F(EventScreen, TheHomesDotComesAndGoes) {
    const auto isNoticed = [this] { return ComeHome(), HasDot("btnEvent"); };
    EXPECT_TRUE(isNoticed()) << "a frame that wasn't looked at";
    Press("btnEvent");
    EXPECT_FALSE(isNoticed());
    save->tokens = {{"silver", 10}};
    EXPECT_TRUE(isNoticed());
    save->tokens = {{"silver", 9}};
    EXPECT_FALSE(isNoticed());
    EventUtils::RecordTask("playchallenge_50");
    EXPECT_TRUE(isNoticed());
}

}
