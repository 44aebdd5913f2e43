#include "data/facade/Rows.h"
#include "features/AtTheFair.h"
#include "features/battle_pass/BattlePassPanels.h"
#include "features/battle_pass/PopupBattlePass.h"

namespace {

constexpr double kSeasonHours = 672;

class BattlePassScreen : public AtTheFair {
protected:
    void Open(int tokens) {
        ComeHome();
        save->data->bp_token = tokens;
        Press("btnBattlePass");
    }
    template <class Cell>
    static Cell& Nth(std::size_t index) {
        return *PopupBattlePass::Existing()->GetObject()->GetComponentsInChildren<Cell>().at(index);
    }
    static BPRewardItem& Tier(std::size_t index) { return Nth<BPRewardItem>(index); }
    static Text Tokens() { return Finger::TextOf("currentToken"); }
};

TEST_F(BattlePassScreen, ATaskPaysItsTokensOnceAndAgainTheNextDay) {
    BattlePassUtils::RecordTask("craftgear");
    BattlePassUtils::RecordTask("traininghero");
    Open(0);
    EXPECT_TRUE(HasDot("btnMission"));
    Press("TASKS");
    EXPECT_EQ(TextIn(Nth<BPTaskItem>(2), "fillBar"), "1/2");
    EXPECT_FALSE(Nth<BPTaskItem>(2).btnClaim->m_Interactable);
    Press("btnClaim", Nth<BPTaskItem>(1));
    Nth<BPTaskItem>(1).onClaim(DBHelper::GetListBPTask()[1]); // a double click
    CloseReveal();
    EXPECT_EQ(Tokens(), "10");
    EXPECT_TRUE(Nth<BPTaskItem>(1).icon_claimed->IsActive());
    EXPECT_FALSE(HasDot("btnMission"));

    Pass(24);
    EXPECT_FALSE(Nth<BPTaskItem>(1).icon_claimed->IsActive()) << "left open over midnight";
    BattlePassUtils::RecordTask("craftgear");
    DBHelper::ForgetEverything();
    EXPECT_TRUE(BattlePassUtils::HasPendingTask());
    EXPECT_EQ(BattlePassUtils::Tokens(), 10);
}

TEST_F(BattlePassScreen, EachTrackOfATierIsClaimedOnItsOwn) {
    Open(50);
    Press("itemNormal", Tier(2));
    EXPECT_FALSE(IsOpen("PopupChestOpen")) << "out of reach";
    Press("itemPremium", Tier(1));
    CloseReveal();
    EXPECT_TRUE(Tier(1).claim_premium->IsActive());
    EXPECT_TRUE(HasDot(*Tier(1).itemNormal));
    for (const std::size_t tier : {0u, 1u}) {
        EXPECT_TRUE(HasDot("btnBattlePass"));
        Press("itemNormal", Tier(tier));
        CloseReveal();
    }
    Press("itemPremium", Tier(1));
    EXPECT_EQ(save->ruby, 520);
    EXPECT_EQ(save->gold, 5400);
    EXPECT_FALSE(HasDot("btnReward"));
    EXPECT_FALSE(HasDot("btnBattlePass"));
}

TEST_F(BattlePassScreen, TheByPassBuysTheWayToTheNextTierOnce) {
    Open(60);
    EXPECT_FALSE(Tier(0).btnPass->IsActive());
    Press("btnPass", Tier(1));
    Tier(1).onByPass(1, 100, *DBHelper::GetListBPReward()[1]); // a double click
    CloseReveal();
    EXPECT_EQ(Tokens(), "100");
    EXPECT_EQ(save->ruby, 460);

    save->ruby = 59;
    Press("btnPass", Tier(2));
    EXPECT_TRUE(IsOpen("PopupBuyRuby"));
    EXPECT_EQ(Tokens(), "100");
}

TEST_F(BattlePassScreen, AWrongClockTakesNoTokens) {
    Open(60);
    const DateTime now = Time::UtcNow();
    for (const int days : {-2000, 2000}) {
        Time::SetWallClock(now.AddDays(days));
        BattlePassUtils::CheckSeason();
        EXPECT_EQ(BattlePassUtils::Tokens(), 0);
        Time::SetWallClock(now);
        BattlePassUtils::CheckSeason();
        EXPECT_EQ(BattlePassUtils::Tokens(), 60);
    }
}

TEST_F(BattlePassScreen, LeftOpenOverASeasonsEndOldTokensBuyNothing) {
    for (const char* button : {"itemNormal", "btnPass"}) {
        PutOffWeeklyGift();
        Open(60);
        save->data->bp_purchase = save->data->bp_time_frame;
        Time::SetWallClock(Time::UtcNow().AddHours(kSeasonHours)); // pressed before the list is filled anew
        Press(button, Tier(1));
        EXPECT_EQ(save->gold + save->ruby, 5500) << button;
        EXPECT_EQ(Tokens(), "0");
        EXPECT_EQ(save->data->bp_purchase, "");
        EXPECT_TRUE(Tier(0).btnPass->IsActive());
        PopupBattlePass::Existing()->RemovePopup();
    }
}

}
