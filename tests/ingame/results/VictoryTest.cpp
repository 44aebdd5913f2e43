/*
 * Wins missions and follows the player from the victory screen through rewards, dialogs and offers
 * to the next scene. A test prepares the save, remote values and videos, enters a mission, and Win
 * reports it complete and waits for the screen. Press and ConfirmAll then work through the
 * dialogs, each press waiting for what it opens. What a win does can depend on earlier wins, so
 * the order of rounds within a test matters.
 */
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/missions/MissionUtils.h"
#include "engine/ui/UI.h"
#include "hub/results/MissionResultAnim.h"
#include "ingame/Story.h"
#include "ingame/mission/FirstGame.h"
#include "ingame/results/UIMissionComplete.h"
#include "shell/cards/ItemReward.h"
#include "shell/dialogs/PopupRate.h"
#include "shell/startup/PopupTerm.h"
#include "shop/reveal/OfferRewards.h"
#include "shop/reveal/PopupChestOpen.h"
#include "support/RemoteValues.h"
#include "support/Videos.h"

namespace {

class Victory : public Story {
protected:
    void Win() {
        WalkIn();
        scene->DoMissionComplete();
        Run(7);
    }
    static void Press(const char* button) {
        Finger::Click(button);
        Run(3);
    }
    static void ConfirmAll() { // the reveal, perhaps a new level
        // Five rounds at most, so that a dialog which keeps coming back fails the check below
        // instead of hanging the test.
        for (int dialog = 0; dialog < 5 && Finger::IsShown("OK"); dialog++) Press("OK");
        EXPECT_FALSE(Finger::IsShown("OK"));
    }
    static void SeeRewards() {
        Press("CONTINUE");
        ConfirmAll();
    }
};

TEST_F(Victory, AFailedReportMayBeTriedAgainOrGivenUp) {
    Own(0, 0);
    WalkIn();
    // The id is spoilt only after the hero has walked in, so the mission plays as usual and just
    // the report of its end fails. The task queue then stays paused until the player has decided.
    GameDataManager::getInstance()->m_CurMission->m_MissionId = 999;
    scene->DoMissionComplete();
    Run(8);
    EXPECT_TRUE(UpdateTaskMgr::getInstance()->pauseTask);
    Finger::Click("CONTINUE");
    Run(3);
    // The right button reports again, which fails again and leaves the dialog to be answered; the
    // left one gives up, which frees the queue and returns to SceneMission.
    Finger::Click("m_BtnRight");
    Run(3);
    Finger::Click("m_BtnLeft");
    Run(1);
    EXPECT_FALSE(UpdateTaskMgr::getInstance()->pauseTask);
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
}

TEST_F(Victory, ShowsWhichStarsWereWon) {
    const auto rewards = DBHelper::GetList<DBMissionReward>();
    // Known limits replace those of the database: 0.3 for health, which the screen words as 30%,
    // and 300 for the others, worded as seconds. The star for completing has no limit to set.
    for (const auto& reward : rewards)
        if (reward->requirement_type != "complete")
            reward->requirement_value = reward->requirement_type == "HP" ? 0.3f : 300;
    DBHelper::AddNewItems(rewards);
    Enter(1);
    WalkIn();
    // 1000 seconds are well over the limit of 300, so the third star is lost while the first two
    // are won.
    scene->m_Timer = 1000;
    Win();
    TakePicture("victory");
    const auto& screen = *UIMissionComplete::getInstance();
    for (std::size_t i = 0; const bool isWon : {true, true, false}) {
        EXPECT_EQ(screen.startList[i]->logoAnim->skelGraphic->CurrentAnimation(0),
                  isWon ? "star_ok_idle" : "star_fail_idle");
        EXPECT_EQ(screen.requireList[i]->animStar->skelGraphic->CurrentAnimation(0), isWon ? "V_idle" : "X_idle");
        i++;
    }
    EXPECT_EQ(Finger::TextOf(*screen.requireList[1]->GetObject()), "Finish with 30% health or more");
    EXPECT_EQ(Finger::TextOf(*screen.requireList[2]->GetObject()), "Finish within 300 seconds");
}

TEST_F(Victory, RewardsComeOnceWhetherThePlayerOrTheTimerGoesOn) {
    UseRemoteValues(R"({"auto_receive_reward": 5})");
    // The first round leaves the screen alone until the timer of 5 seconds goes on by itself. The
    // second presses the button and then waits 8 seconds, long enough for a timer that was still
    // running to hand out the rewards again. Both must end with exactly one chest popup.
    for (const bool isPressed : {false, true}) {
        Enter(5);
        Win();
        if (isPressed) Finger::Click("CONTINUE");
        Run(8);
        ASSERT_EQ(Object::FindAllOfType<PopupChestOpen>().size(), 1u) << isPressed;
        ConfirmAll();
        EXPECT_EQ(World::Get().SceneName(), "SceneMission");
        EXPECT_FALSE(UpdateTaskMgr::getInstance()->pauseTask);
    }
}

TEST_F(Victory, TheFirstOneChoosesTheSecondMission) {
    Win();
    SeeRewards();
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
    // Winning has already moved the choice on, without the player picking a mission.
    EXPECT_EQ(GameDataManager::getInstance()->m_CurMission->m_Number, 2);
}

TEST_F(Victory, TheTermsMayFollowTheSecondMissionOnce) {
    UseRemoteValues(R"({"show_tos": 1})");
    // The same mission is won twice. The first win ends in StoryMode with the terms on top, the
    // second goes straight to SceneMission.
    for (const bool isFirst : {true, false}) {
        Enter(2);
        Win();
        SeeRewards();
        EXPECT_EQ(World::Get().SceneName(), isFirst ? "StoryMode" : "SceneMission");
        ASSERT_EQ(bool(PopupTerm::Existing()), isFirst);
        // Taken away by hand, or the next round would still find this popup and couldn't tell
        // whether the terms were shown again.
        if (isFirst) PopupTerm::getInstance()->RemovePopup();
    }
}

TEST_F(Victory, ARatingIsAskedForAfterTheBossAndBeforeTheNewWeapon) {
    Enter(6);
    Win();
    SeeRewards();
    ASSERT_TRUE(PopupRate::Existing());
    PopupRate::getInstance()->HideRate();
    Run(1);
    // The equip button is pressed only where it is shown; btnContinue has to lead on in either
    // case.
    if (Finger::IsShown("btnEquip")) Press("btnEquip");
    Press("btnContinue");
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
}

TEST_F(Victory, AChestMayBeOpenedAtOnce) {
    DBHelper::GetGameData()->level = 20;
    Enter(6, MissionDifficulty::Hard);
    Win();
    Press("CONTINUE");
    Press("btnGotoChest");
    EXPECT_EQ(World::Get().SceneName(), "SceneChest");
}

TEST_F(Victory, TheRewardMayBeChosenWhereTheOperatorsWantIt) {
    UseRemoteValues(R"({"choose_reward": 1})");
    Videos::Offer();
    const auto save = DBHelper::GetGameData();
    save->level = 20;
    Enter(6, MissionDifficulty::Hard);
    const auto before = save->gold;
    Win();
    Press("CONTINUE");
    const auto won = save->gold - before;
    // Counted after the first rewards were handed out, so that only a chest given by the video
    // would change the number.
    const auto chests = DBQueries::GetListUnopenedChest().size();
    Press("btnExtra");
    Videos::End(/*isWatched*/ true);
    Run(3);
    // The video adds half of the gold won, rounded up: after winning 71 it adds (71 + 1) / 2 = 36,
    // which makes 107. The screen must show this total and not just the extra.
    EXPECT_EQ(save->gold - before, won + (won + 1) / 2);
    EXPECT_EQ(DBQueries::GetListUnopenedChest().size(), chests) << "a chest isn't given twice";
    EXPECT_TRUE(Finger::IsShown(std::to_string(save->gold - before)));
    ConfirmAll();
    EXPECT_FALSE(Finger::IsShown("btnExtra"));
}

TEST_F(Victory, OnlyTheFirstOneAtNormalOffersTheBonusWeapon) {
    constexpr int kForHank = 43;
    Videos::Offer();
    const struct {
        MissionDifficulty difficulty;
        bool isOffered;
    } cases[] = {
        {MissionDifficulty::Hard, false}, {MissionDifficulty::Normal, true}, {MissionDifficulty::Normal, false}};
    // All rounds share one save, so their order is part of the test: the win at Hard must not use
    // up the offer, the first at Normal gets it, and the second at Normal comes too late.
    for (const auto& c : cases) {
        const auto owned = DBHelper::GetPlayerWeapons().size();
        Enter(4, c.difficulty);
        // Written between Enter and Win, since it is the entered mission that must hold the weapon
        // when it is won. The weapon is fixed to Hank's so that the check below can find it on the
        // first unlocked hero.
        scene->m_Mission->bonusWeapon.value() = {.weapon_id = kForHank, .level = 1};
        Win();
        SeeRewards();
        ASSERT_EQ(Finger::IsShown("BONUS WEAPON"), c.isOffered);
        if (c.isOffered) {
            TakePicture("bonus-weapon");
            Finger::Click("WATCH");
            Videos::End(/*isWatched*/ true);
            Run(1);
            Press("btnContinue");
            EXPECT_EQ(DBHelper::GetListUnlockedHero()[0]->CalcStats()->m_Weapon->m_WeaponConfigId, kForHank);
        }
        // The bool counts as 0 or 1, so exactly one weapon is added in the round with the offer
        // and none in the others.
        EXPECT_EQ(DBHelper::GetPlayerWeapons().size(), owned + c.isOffered);
        EXPECT_EQ(World::Get().SceneName(), "SceneMission");
    }
}

TEST_F(Victory, TheFirstWeaponIsOfferedOnlyToItsOwner) {
    int left = 0;
    // Without the weapon there is nothing to ask, and the callback runs before the call returns.
    MissionUtils::EquipFirstWeapon([&] { left++; });
    EXPECT_EQ(left, 1);

    // A copy of an existing row, so that the new weapon has complete data and the row it came from
    // keeps its own id.
    const auto config = std::make_shared<DBWeaponConfig>(*DBHelper::GetList<DBWeaponConfig>()[0]);
    config->id = config->weaponId = 37;
    DBHelper::AddNewItem(config);
    const auto weapon = std::make_shared<DBPlayerWeapon>();
    weapon->uid = "first";
    weapon->playerId = DBHelper::GetPlayerId();
    weapon->weapon_ref_id = 37;
    weapon->level = 1;
    DBHelper::AddNewItem(weapon);
    MissionUtils::EquipFirstWeapon([&] { left++; });
    Run(1);
    // Still 1: now that the weapon is owned, the callback waits while the dialog with EQUIP is
    // open.
    EXPECT_EQ(left, 1);
    EXPECT_TRUE(Finger::IsShown("EQUIP"));
}

TEST_F(Victory, AListOfRewardsLeavesOutWhatIsHidden) {
    OfferData reward;
    reward.gold = 70;
    reward.exp = 30;
    Object* holder = Object::Create("rewards");
    holder->AddComponent<Canvas>();
    // Of the two rewards, 70 gold and 30 exp, the hidden type drops one, which leaves a single
    // item.
    MissionUtils::ShowRewards(reward, *holder, {RewardType::exp});
    Run(0.1);
    EXPECT_EQ(holder->GetComponentsInChildren<ItemReward>().size(), 1u);
}

}
