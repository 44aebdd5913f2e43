/*
 * Takes challenge missions from the hub's list to the payment of their rewards and checks stars,
 * stamina, gold and locks on the way. A test either goes through the hub by its buttons or starts
 * in the mission with Enter(), and MissionPlayer, CarryTo() and Scratch() bring the run to the
 * point that matters. Stars are reported when the button of the result is pressed, and
 * LeaveTheRewards() then closes the popups that follow. The last test restarts the whole program
 * to see what was kept.
 */
#include "heroes/body/HeroLegs.h"
#include "ingame/modes/challenge/Challenge.h"

#include "backend/api/APIHelper.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/physics/Body.h"
#include "framework/scenes/SceneConfig.h"
#include "hub/challenge/PanelChallenge.h"
#include "hub/challenge/PopupChallengeVictory.h"
#include "hub/challenge/UIChallengeComplete.h"
#include "hub/map/SceneMission.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/LoggedErrors.h"
#include "support/MissionPlayer.h"
#include "support/Program.h"
#include "weapons/damage/DamModel.h"

namespace {

using ChallengeUtils::StarsOf;

class ChallengeHub : public Challenge {
protected:
    static void OpenHub() {
        SceneMission::Open("challenge");
        Run(2);
    }
    static void Press(const char* button, double seconds = 2) {
        Finger::Click(button);
        Run(seconds);
    }
    // Listed() and Card() take the same place, counted from zero, so the list and the grid have to
    // be in the same order.
    static Row<DBChallengeMission> Listed(std::size_t place) { return ChallengeUtils::GetListMission(false)[place]; }
    static ChallengeMissionItem& Card(std::size_t place) {
        return *Object::FindOfType<PanelChallenge>()
                    ->m_GridList->GetComponentsInChildren<ChallengeMissionItem>()[place];
    }
    static void Choose(std::size_t place) {
        Finger::Tap(UIRect::Of(*Card(place).GetObject()).CanvasCenter());
        Run(1);
    }
    // Stores a result without a run, so that a hub opened afterwards already shows its stars.
    static void Earn(std::size_t place, int stars) {
        APIHelper::CompleteChallengeMission(Listed(place)->missionId, 50, stars);
    }
    static int Claims() { return DBHelper::GetChallengeReward(ChallengeUtils::GetCurrentChallengeTimeFrame())->claims; }
    static void LeaveTheRewards() {
        // How many popups follow is not fixed, so six rounds of three seconds each close whatever
        // has appeared by then.
        for (int i = 0; i < 6; i++) {
            Run(3);
            for (const char* button : {"OK", "Close"})
                if (Finger::IsShown(button)) Press(button, 0.1);
        }
    }
    static bool IsInHub() { return Object::FindOfType<PanelChallenge>() != nullptr; }

    // High above the map, where nothing hurts him.
    void CarryTo(float share) const {
        // Switched off before he is moved, or he would fall from the height he is put at.
        scene->m_Hero->Legs().SetSimulated(false);
        // The share is a part of the last zone's x: with that zone at 200, a share of 0.3 puts him
        // at 60.
        scene->m_Hero->SetPosition({scene->m_LastZoneController->Position().x * share, 30});
        Run(0.1);
    }
    void Scratch() const {
        // One point is enough where a single hit ends the run. Each hit gets a new id, so a second
        // one cannot pass for the first.
        scene->m_Hero->DoHitted({.m_Dam = 1, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
    }
    // Looks at the stars after every Play(3) and gives up after 30 of them, so a star out of reach
    // ends in a failed expectation and not in an endless loop. The hero may be past the star when
    // this returns.
    void PlayUntilStar(int star) const {
        MissionPlayer player(*scene);
        for (int i = 0; i < 30 && scene->star < star; i++) player.Play(3);
    }
};

TEST_F(ChallengeHub, ByItsButtonsAPlayerWinsTheFirstAndClaimsItsChest) {
    OpenHub();
    // One auto needs one type for both variables, hence the explicit std::int64_t.
    const auto gold = save->gold, stamina = std::int64_t{save->stamina->value};
    Choose(0);
    Press("btnPlay");
    Press("START", 0.5);
    WalkIn();
    // The price is taken on the way in, before anything has been played.
    EXPECT_EQ(save->stamina->value, stamina - Listed(0)->stamina);
    MissionPlayer(*scene).Play(90);
    Run(7);
    Press("RECEIVE");
    LeaveTheRewards();

    ASSERT_TRUE(IsInHub());
    // Read before CLAIM is pressed, so the 650 does not include the chest.
    EXPECT_EQ(save->gold, gold + 650);
    EXPECT_TRUE(Card(0).tickComplete->IsActiveInTree());
    // A win opens just the next mission: the second card is free and the third stays locked.
    EXPECT_FALSE(Card(1).lockLayer->IsActiveInTree());
    EXPECT_TRUE(Card(2).lockLayer->IsActiveInTree());
    Press("CLAIM");
    EXPECT_EQ(Claims(), 1);
}

TEST_F(ChallengeHub, LockedAndCompletedMissionsOpenNothing) {
    // Three stars complete the first mission and open the second, so the third is the first that
    // is still locked.
    Earn(0, 3);
    OpenHub();
    for (const auto& [place, toast] :
         {std::pair(0u, "You have completed this challenge."), std::pair(2u, "This challenge isn't open yet.")}) {
        Choose(place);
        EXPECT_TRUE(Finger::IsShown(toast));
        EXPECT_FALSE(Finger::IsShown("btnPlay"));
    }
}

TEST_F(ChallengeHub, ANewPeriodTakesTheStarsBeforeAPressCanClaimThem) {
    Earn(0, 3);
    OpenHub();
    // Puts a play button on screen, which the new period then has to take away.
    Choose(1);
    SetClock("2026-03-04 06:00:01");
    // Calls the handler directly, before the world has run at the new time, so the handler itself
    // has to notice that the period is over.
    Object::FindOfType<ChallengeRewards>()->OnClick();
    Run(1);
    EXPECT_EQ(Claims(), 0);
    EXPECT_FALSE(Finger::IsShown("btnPlay"));
    EXPECT_TRUE(Card(1).lockLayer->IsActiveInTree());
    // A period that began at 06:00 and lasts six hours has just under 5h60m left after the first
    // seconds, shown as 5h59m.
    EXPECT_THAT(std::string(Finger::TextOf("txtResetTime")), testing::EndsWith("5h59m"));
}

TEST_F(ChallengeHub, AnEarlyHitEndsTheRunWithoutReviveOrPay) {
    Enter(1, 1);
    const auto gold = save->gold;
    // No star has been reached yet, so there is nothing to revive for and nothing to pay.
    Scratch();
    Run(5);
    EXPECT_TRUE(Finger::IsShown("END OF THE RUN"));
    Press("OK");
    EXPECT_TRUE(IsInHub());
    EXPECT_EQ(save->gold, gold);
}

TEST_F(ChallengeHub, AfterTheOneReviveAHitEndsTheRunAgain) {
    // Five are in stock, so the second hit ends the run because one revive is the limit, not
    // because none is left.
    save->revive = 5;
    Enter(1, 1);
    // Without a first star the hit would end the run with no offer to revive.
    PlayUntilStar(1);
    Scratch();
    Run(3.5);
    Press("m_BtnRevive", 9);
    ASSERT_FALSE(scene->m_Hero->IsDead());
    Scratch();
    Run(8);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionFail);
    EXPECT_TRUE(Finger::IsShown("RECEIVE"));
}

TEST_F(ChallengeHub, ADeclinedRevivePaysTheStarsReachedOnce) {
    Enter(1, 1);
    const auto gold = save->gold;
    PlayUntilStar(2);
    Scratch();
    Run(3.5);
    Press("GIVE UP", 8);
    const Ref<PopupChallengeVictory> result = PopupChallengeVictory::getInstance();
    ASSERT_TRUE(Finger::IsShown("RECEIVE"));
    result->ClickReceive();
    // The world does not run between the two presses. The second must neither open another popup
    // nor pay again, which the count of 1 and the 350 gold show.
    result->ClickReceive();
    Run(3);
    EXPECT_EQ(std::ranges::count_if(Object::FindAllOfType<PopupBase>(), std::identity()), 1);
    LeaveTheRewards();
    EXPECT_TRUE(IsInHub());
    EXPECT_EQ(save->gold, gold + 350);
}

TEST_F(ChallengeHub, AResultThatTheDiskRefusedIsReportedByTheNextPress) {
    ExpectError("readonly database");
    Enter(1, 1);
    const auto gold = save->gold;
    Database::Get().Run("pragma query_only = on");
    PopupChallengeVictory::getInstance()->ShowProgress(1, 2, 40);
    Run(5);
    Press("RECEIVE");
    ASSERT_TRUE(Finger::IsShown("RETRY"));
    // Declining the retry must not lose the result: once writing works again, the same RECEIVE
    // stores it and pays.
    Press("btnX");
    Database::Get().Run("pragma query_only = off");
    Press("RECEIVE");
    LeaveTheRewards();
    EXPECT_TRUE(IsInHub());
    EXPECT_EQ(save->gold, gold + 350);
}

TEST_F(ChallengeHub, StarsFollowTheHeroBackButNotBelowOne) {
    Enter(1, 1);
    // The steps share one run, so their order matters. 0.3 earns nothing, 0.7 gives two stars and
    // going back to 0.5 takes one away, but 0.1 leaves one, because the first star stays once it
    // is reached.
    for (const auto& [share, stars] : {std::pair(0.3f, 0), {0.7f, 2}, {0.5f, 1}, {0.1f, 1}}) {
        CarryTo(share);
        EXPECT_EQ(scene->star, stars) << share;
    }
}

TEST_F(ChallengeHub, TheBarShowsOnlyRewardsThatAreStillOpen) {
    APIHelper::CompleteChallengeMission(1, 50, 2);
    Resources::LoadScene("ChallengeMode"); // nobody has chosen one
    WalkIn();
    // Two stars are stored, so the reward at index 1 is taken and the one at index 2 is still
    // open.
    EXPECT_FALSE(scene->listRewards[1]->GetObject()->IsActiveInTree());
    EXPECT_TRUE(scene->listRewards[2]->GetObject()->IsActiveInTree());
}

TEST_F(ChallengeHub, AReplayStartsTheSameMissionForItsStamina) {
    Enter(2, 1);
    const int stamina = save->stamina->value;
    PopupChallengeVictory::getInstance()->ClickReplay();
    // Waits up to five seconds for the old scene to go, or WalkIn() could be satisfied with the
    // mission that is being left.
    for (int i = 0; i < 50 && scene; i++) Run(0.1);
    ASSERT_FALSE(scene);
    WalkIn();
    EXPECT_EQ(scene->m_Mission->m_Name, "Scaffold");
    EXPECT_EQ(save->stamina->value, stamina - 7);
}

TEST_F(ChallengeHub, TheResultWithTheTimeReportsAtItsButton) {
    Enter(1, 2);
    UIChallengeComplete::getInstance()->Show(61.5f, 2);
    Run(4);
    const auto mission = DBHelper::GetChallengeMissionById(2);
    EXPECT_TRUE(Finger::IsShown("Time: 61.50 s"));
    // Showing the result stores nothing; the stars arrive with the press below.
    EXPECT_EQ(StarsOf(*mission), 0);
    Press("RECEIVE");
    EXPECT_EQ(StarsOf(*mission), 2);
    LeaveTheRewards();
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
}

using ChallengeRestart = Program;

TEST_F(ChallengeRestart, KeepsListStarsAndClaimsAndTheBackendHearsOfThem) {
    Backend backend;
    // A fixed time keeps the period, and with it the claims, independent of the real clock.
    m_StartsAt = DateTime::FromUnixSeconds(1.8e9);
    Start();
    Reach();
    const auto before = ChallengeUtils::GetListMission(false);
    APIHelper::CompleteChallengeMission(before[0]->missionId, 50, 3);
    APIHelper::ClaimPlayerChallengeReward(1);
    EXPECT_TRUE(Await(*m_World, [&] {
        m_World->Run(0.2); // the queue is sent only now and then
        return backend.Count("/v2/challenge/update_challenge_mission") > 0 &&
               backend.Count("/v2/challenge/update_challenge_reward") > 0;
    }));

    // With the backend down, the second start can know the stars and the claim only from what was
    // kept on the device.
    backend.GoDown();
    Start();
    Reach();
    const auto after = ChallengeUtils::GetListMission(false);
    for (std::size_t i = 0; i < before.size(); i++) EXPECT_EQ(after[i]->missionId, before[i]->missionId);
    EXPECT_EQ(StarsOf(after), 3);
    // Three stars alone would leave a reward to claim, so false means that the claim was kept as
    // well.
    EXPECT_FALSE(ChallengeUtils::HasReward());
}

}
