/*
 * Drives the mission hub by its own buttons and checks what the player then sees, which scene
 * follows and what the save holds. The fixture opens the database, creates a new player and resets
 * static switches. A typical test records wins through the backend, opens the hub, clicks elements
 * by name, lets the simulated time run and reads labels, scene names or rows. Scenes and popups
 * need that time to arrive, so the Run between a click and its check matters.
 */
#include <gmock/gmock.h>

#include "backend/api/APIHelper.h"
#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/state/GameDataManager.h"
#include "economy/items/NewItems.h"
#include "economy/kit/OfflineMgr.h"
#include "economy/missions/ChallengeUtils.h"
#include "engine/core/Notifications.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/layout/CheckLayout.h"
#include "engine/ui/pointer/Finger.h"
#include "engine/values/Number.h"
#include "framework/objects/Notices.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "hero_screens/room/SceneEquipment.h"
#include "heroes/body/HeroController.h"
#include "hub/campaign/ActRewards.h"
#include "hub/campaign/PanelCampaign.h"
#include "hub/map/SceneMission.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "shell/cards/ItemHero.h"
#include "support/Configure.h"
#include "support/HeroOfPower.h"
#include "support/MissionPlayer.h"
#include "support/TakePicture.h"
#include "support/ToldEvents.h"

namespace {

class MissionHub : public testing::Test {
protected:
    // The database member is declared last but is still built before this body runs, so InitData
    // finds it open. The section and equipment switches are static and would otherwise carry over
    // from an earlier test in the same process.
    MissionHub() {
        OfflineMgr::InitData();
        SceneMission::SHOW_SECTION = "campaign";
        SceneEquipment::SHOW_MISSION = SceneEquipment::AUTO_PLAY = false;
        Preferences::SetInt("show_popup_help", 1); // seen before
    }
    // Records the win with the backend instead of playing it. Missions 1.1 and 1.2 bring three
    // stars each this way, hence the 3/4 and 6/4 that the tests expect on the star bar. The
    // mission must exist, as the lookup is dereferenced at once.
    static void Win(int number, const char* difficulty = "normal", int act = 1) {
        const int mission = DBHelper::GetMissionConfigByActAndNum(act, number)->missionId;
        APIHelper::CompleteMission(mission, difficulty, true, true, true);
        World::Get().Run(3);
    }
    static void Enter() {
        SceneMission::Open("campaign");
        World::Get().Run(2);
    }
    static void WinTheAct(int act = 1) {
        for (int number = 1; number <= 6; number++) Win(number, "normal", act);
    }
    // Fits only where the warning with btnPlayAnyway comes up after START. If no card bears the
    // name code, no card is clicked and START goes on with the earlier choice, so callers check
    // afterwards who fights.
    static void StartAnywayWith(const Text& hero) {
        for (ItemHero* card : Object::FindAllOfType<ItemHero>())
            if (card->m_HeroData->m_NameCode == hero) Finger::Click(*card->GetObject());
        Finger::Click("START");
        World::Get().Run(0.5);
        Finger::Click("btnPlayAnyway");
    }
    // Runs twelve rounds of three seconds, 36 in sum, even when no dialog is up. A round clicks
    // only the first button shown, in list order, and then breaks off, because that click can
    // change what is on screen.
    static void ConfirmEverything() {
        for (int dialogs = 0; dialogs < 12; dialogs++) {
            World::Get().Run(3);
            for (const char* button : {"btnNext", "OK", "EQUIP", "Close", "btnContinue"})
                if (Finger::IsShown(button)) {
                    Finger::Click(button);
                    break;
                }
        }
    }
    // A failed ASSERT_EQ leaves only this function, so callers wrap it in ASSERT_NO_FATAL_FAILURE
    // to stop their own test too. It starts and ends in the hub, which lets calls follow one
    // another.
    static void PlayAndWin(const char* mission) {
        ASSERT_EQ(Finger::TextOf("txtMissionId"), mission);
        Finger::Click("READY");
        ASSERT_EQ(SceneAfter(5), "StoryMode");
        MissionPlayer(*Object::FindOfType<SceneStoryMode>()).Play(200);
        World::Get().Run(8);
        ConfirmEverything();
        ASSERT_EQ(SceneAfter(1), "SceneMission");
    }
    static bool HasDot(std::string_view name) { return UI::FindElement(name)->FindBelow("icon_notice")->IsActive(); }
    // Moves the game on before it answers, so two calls in a row see different moments.
    static Text SceneAfter(double seconds) {
        World::Get().Run(seconds);
        return Text(World::Get().SceneName());
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
};

TEST_F(MissionHub, OffersTheNextMissionAndStartsIt) {
    Win(1);
    Enter();
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 1.2");
    EXPECT_EQ(Finger::TextOf(*UI::FindElement("missionInfo")->FindBelow("txtValue")), "6");
    const int stamina = DBHelper::GetGameData()->stamina->value;
    Finger::Click("READY");
    EXPECT_EQ(SceneAfter(5), "StoryMode");
    EXPECT_EQ(Object::FindOfType<SceneStoryMode>()->m_Mission->m_Number, 2);
    EXPECT_EQ(DBHelper::GetGameData()->stamina->value, stamina - 6);
}

TEST_F(MissionHub, ReadySendsTheStrongestHeroUnlessThePowerFallsShort) {
    const auto whoFights = [] { return Object::FindOfType<SceneStoryMode>()->m_Hero->m_HeroData->m_NameCode; };
    const auto mia = NewItems::Hero(DBHelper::GetHeroConfigByNameCode("Mia")->heroId);
    mia->level = 5;
    DBHelper::SavePlayerHero(mia);
    Enter();
    Finger::Click("READY");
    ASSERT_EQ(SceneAfter(5), "StoryMode");
    EXPECT_EQ(whoFights(), "Mia");

    // Five wins make 1.6 the next mission, and its required power is beyond Mia. READY then stops
    // at the equipment screen, where the player may still choose Hank.
    for (int number = 1; number <= 5; number++) Win(number);
    Enter();
    Finger::Click("READY");
    ASSERT_EQ(SceneAfter(2), "SceneEquipment");
    StartAnywayWith("Hank");
    ASSERT_EQ(SceneAfter(5), "StoryMode");
    EXPECT_EQ(whoFights(), "Hank");
}

TEST_F(MissionHub, TheFirstActUnlocksAHeroOfEveryClass) {
    WinTheAct();
    for (int step = 1; step <= ActStars::kSteps; step++) APIHelper::ClaimActRewards(1, "normal", step, {});
    World::Get().Run(3);
    using enum HeroClass;
    for (const HeroClass heroClass : {Assault, Hitman, Sniper, Merc, Tanker})
        EXPECT_EQ(DBHelper::GetListHeroForClass(heroClass).size(), 1u) << static_cast<int>(heroClass);
}

TEST_F(MissionHub, BobIsEarnedPickedAndWins) {
    Random::Seed(1);
    WinTheAct();
    Enter();
    // With act 1 won the hub opens on act 2, so the way to mission 1.3 begins by turning one page
    // back.
    for (const char* button : {"btnPrevAct", "BtnChapter3", "READY"}) {
        Finger::Click(button);
        World::Get().Run(2);
    }
    StartAnywayWith("Bob");
    ASSERT_EQ(SceneAfter(5), "StoryMode");
    SceneStoryMode& mission = *Object::FindOfType<SceneStoryMode>();
    EXPECT_EQ(mission.m_Hero->m_HeroData->m_NameCode, "Bob");
    MissionPlayer(mission).Play(200);
    EXPECT_EQ(mission.m_EndGameType, InGameBase::EndGameType::MissionComplete);
}

TEST_F(MissionHub, AskedForANetworkThePlayerWaitsAMomentOrPlaysAnyway) {
    // After RETRY the hub is still up one second later, and the mission starts within the next
    // four. PLAY OFFLINE is in StoryMode within the first second. The second pass begins in
    // StoryMode, from where Enter returns to the hub.
    for (const auto& [button, sceneAfterASecond] :
         {std::pair{"RETRY", "SceneMission"}, {"PLAY OFFLINE", "StoryMode"}}) {
        Enter();
        Object::FindOfType<PanelCampaign>()->AskActiveInternet();
        World::Get().Run(0.5);
        Finger::Click(button);
        EXPECT_EQ(SceneAfter(1), sceneAfterASecond);
        EXPECT_EQ(SceneAfter(4), "StoryMode");
    }
}

TEST_F(MissionHub, ALockedMissionSaysWhatComesFirst) {
    Win(1);
    Enter();
    // The next open mission is 1.2, yet the message has to name 1.3, the direct predecessor of the
    // one clicked. The selection stays at 1.2.
    Finger::Click("BtnChapter4");
    World::Get().Run(0.5);
    EXPECT_EQ(Finger::TextOf(*UI::FindElement("PopupSmallInfo")->FindBelow("txtDesc")),
              "Complete mission 1.3 (Normal) first");
    Finger::Click("OK");
    World::Get().Run(0.5);
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 1.2");
    Finger::Click("BtnChapter1");
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 1.1");
    Finger::Click("HARD"); // opens with the end of the act
    World::Get().Run(0.5);
    EXPECT_FALSE(Finger::IsShown("txtMissionId"));
    EXPECT_FALSE(Finger::IsShown("PopupSmallInfo"));
}

TEST_F(MissionHub, StarsPayForASecondHero) {
    Win(1);
    Enter();
    EXPECT_EQ(Finger::TextOf("fillBar"), "3/4");
    Finger::Click("actRewards");
    World::Get().Run(0.5);
    EXPECT_TRUE(Finger::IsShown("REWARDS FOR STARS"));
    EXPECT_FALSE(UI::FindElement("btnClaim")->GetComponent<Button>()->m_Interactable);
    EXPECT_EQ(Finger::TextOf("step3"), "12");
    EXPECT_THAT(CheckLayout(*PopupActReward::getInstance()->GetObject()), testing::IsEmpty());
    TakePicture("act_rewards");
    PopupActReward::getInstance()->Hide();
    Win(2);
    Enter();
    EXPECT_EQ(Finger::TextOf("fillBar"), "6/4");
    Finger::Click("actRewards");
    // Six stars reach the first step at 4, so this click claims it straight away and brings the
    // second hero. Stars are not spent: the count stays 6 while the goal moves to 8.
    World::Get().Run(1);
    EXPECT_EQ(DBHelper::GetListPlayerHeros().size(), 2u);
    EXPECT_EQ(Finger::TextOf("fillBar"), "6/8");
}

TEST_F(MissionHub, FitsEveryWindow) {
    Win(1);
    // Two windows are close to 16:9, the last is the wider 20:9. The size is set before the scenes
    // load, so both the hub and the equipment screen are built for it.
    for (const Vec2 window : {Vec2{1136, 640}, Vec2{1280, 720}, Vec2{1600, 720}}) {
        Screen::SetHeadlessSize(window);
        Enter();
        EXPECT_THAT(CheckLayout(*World::Get().Scene()), testing::IsEmpty()) << window.x;
        TakePicture("hub_" + std::to_string(int(window.x)));
        SceneEquipment::SHOW_MISSION = true;
        SceneConfig::LoadScene(SceneConfig::SCENE_EQUIPMENT);
        World::Get().Run(1);
        EXPECT_THAT(CheckLayout(*World::Get().Scene()), testing::IsEmpty()) << window.x;
    }
    // The size is static and would reach later tests. The checks above are EXPECT, not ASSERT, so
    // a failed one still gets to this line.
    Screen::SetHeadlessSize(Screen::kReference);
}

TEST_F(MissionHub, ALockedSectionNamesItsLevel) {
    Configure("survival_unlock_level", "5");
    Enter();
    for (const auto& [section, message] :
         {std::pair{"STRIKE", "Strike opens at level 8"}, {"SURVIVAL", "Survival opens at level 5"}}) {
        Finger::Click(section);
        World::Get().Run(0.5);
        EXPECT_EQ(Finger::TextOf("Toast"), message);
        EXPECT_TRUE(Finger::IsShown("txtMissionId"));
        World::Get().Run(3);
    }
    SceneMission::Open("survival");
    EXPECT_EQ(SceneMission::SHOW_SECTION, "campaign");
}

TEST_F(MissionHub, OfTwoQuickChoicesOnlyTheLastIsShown) {
    Enter();
    auto* hub = Object::FindOfType<SceneMission>();
    // The handlers are called directly with no Run between them, so the second choice comes before
    // the first has had time to take effect.
    hub->OnClickSection("survival");
    hub->OnClickSection("campaign");
    World::Get().Run(0.5);
    for (const auto& panel : hub->listMissionPanels)
        EXPECT_EQ(panel->GetObject()->IsActive(), panel->name_code == "campaign") << panel->name_code;
}

TEST_F(MissionHub, TheChallengesDotStaysOnlyForAReward) {
    Configure("challenge_unlock_level", "0");
    Enter();
    EXPECT_TRUE(HasDot("challengeMapSection")); // new missions
    Finger::Click("CHALLENGE");
    EXPECT_FALSE(HasDot("challengeMapSection"));
    const auto progress = DBHelper::GetPlayerChallengeMission(ChallengeUtils::GetListMission(false)[0]->missionId,
                                                              ChallengeUtils::GetCurrentChallengeTimeFrame());
    // Three stars go straight into the save, and the event makes the hub look again. The dot that
    // the visit cleared must return at once, now for a reward.
    progress->star = 3;
    DBHelper::AddNewItem(progress);
    Notifications::Post(GameEvent::EVENT_UPDATE_CHALLENGE_TAB);
    EXPECT_TRUE(HasDot("challengeMapSection"));
}

TEST_F(MissionHub, LeadsToTheChestsOnce) {
    // The wish to see the chests is used up by the first visit. If it stayed, loading the hub
    // would lead away from it again.
    SceneMission::Open("campaign", /*showChest*/ true);
    EXPECT_EQ(SceneAfter(2), "SceneChest");
    SceneConfig::LoadScene(SceneConfig::SCENE_SELECT_MISSION);
    EXPECT_EQ(SceneAfter(2), "SceneMission");
}

TEST_F(MissionHub, LookingAtLockedMissionsIsNoProgress) {
    Win(1);
    Enter();
    const auto furthest = [] { return GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_CAMPAIGN_LEVEL_MAX); };
    const Text before = furthest();
    EXPECT_NE(before, "");
    Finger::Click("HARD");
    World::Get().Run(0.5);
    TakePicture("hub_locked");
    EXPECT_EQ(Finger::TextOf("txtNoMission"), "Complete mission 1.6 (Normal) first");
    EXPECT_EQ(furthest(), before);
}

TEST_F(MissionHub, TooLittleStaminaKeepsThePlayerHere) {
    Win(1);
    Enter();
    // One less than the 6 that mission 1.2 costs.
    DBHelper::GetGameData()->stamina->value = 5;
    Finger::Click("READY");
    EXPECT_EQ(SceneAfter(1), "SceneMission");
    EXPECT_TRUE(Finger::IsShown("MORE STAMINA"));
}

TEST_F(MissionHub, ThePowerIsThatOfWhatTheHeroWearsNow) {
    Win(2);
    Enter();
    // Mission 1.1 is chosen both times so that only the weapon differs between the two readings.
    // The hub is opened again to show the hero as equipped now.
    Finger::Click("BtnChapter1");
    const Text before = Finger::TextOf("txtPower");
    APIHelper::EquipWeapon(DBHelper::GetListPlayerHeros()[0]->uid, DBHelper::GetPlayerWeapons()[0]->uid);
    Enter();
    Finger::Click("BtnChapter1");
    EXPECT_NE(Finger::TextOf("txtPower"), before);
}

TEST_F(MissionHub, TheBackKeyClosesADialogFirstAndThenLeadsHome) {
    const auto goBack = [] {
        // Key down and key up are fed with no Run between them, so even the shortest tap has to
        // count.
        for (const bool isDown : {true, false}) Input::FeedKey(Key::Escape, isDown);
        return SceneAfter(1);
    };
    Win(1);
    Enter();
    Finger::Click("actRewards");
    EXPECT_EQ(SceneAfter(1), "SceneMission");
    EXPECT_EQ(goBack(), "SceneMission");
    EXPECT_EQ(goBack(), "Home");
}

TEST_F(MissionHub, ItAndTheHomeShowTheStrongestHeroWhomReadySends) {
    const auto mia = NewItems::Hero(2);
    mia->level = 9;
    // Hank stands first in the list, so code that took the first hero instead of the strongest
    // would show him and fail here.
    DBHelper::SavePlayerHeros({DBHelper::GetListPlayerHeros()[0], mia}); // Hank was played last
    Enter();
    EXPECT_EQ(Finger::TextOf("txtPower"), ToText(HeroUtils::FindCurrentBestHero().first));
    Finger::Click("READY");
    EXPECT_EQ(SceneAfter(5), "StoryMode");
    EXPECT_EQ(GameDataManager::getInstance()->m_CurHero->m_NameCode, "Mia");
    SceneConfig::LoadScene(SceneConfig::SCENE_HOME);
    EXPECT_EQ(SceneAfter(3), "Home");
    EXPECT_EQ(Finger::TextOf("txtHeroName"), "Mia");
}

TEST_F(MissionHub, AfterTheActComeTheNextOneAndItsOwnHardMode) {
    WinTheAct();
    Enter();
    TakePicture("hub_won");
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 2.1");
    Finger::Click("btnPrevAct");
    Finger::Click("HARD");
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 1.1 HARD");
    EXPECT_EQ(Finger::TextOf("txtPowerRequire"), "/1900");
    EXPECT_EQ(Finger::TextOf("fillBar"), "0/4"); // each difficulty has its own stars
    EXPECT_FALSE(HasDot("actRewards"));
    EXPECT_TRUE(HasDot("normal")) << "where the act's reward waits";
    // Hard mission 1.1 costs 9 where normal 1.2 costs 6. The number is copied before READY because
    // the row changes once the mission starts.
    const int stamina = DBHelper::GetGameData()->stamina->value;
    Finger::Click("READY");
    EXPECT_EQ(SceneAfter(1), "SceneEquipment");
    Finger::Click("START");
    World::Get().Run(0.5);
    Finger::Click("btnPlayAnyway");
    EXPECT_EQ(SceneAfter(5), "StoryMode");
    EXPECT_EQ(GameDataManager::getInstance()->m_Difficulty, MissionDifficulty::Hard);
    EXPECT_EQ(DBHelper::GetGameData()->stamina->value, stamina - 9);

    for (int number = 1; number <= 6; number++) Win(number, "hard");
    Enter();
    TakePicture("hub_all_won");
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 2.1");
}

TEST_F(MissionHub, ByItsButtonsAPlayerGoesFromTheFirstActToARewardOfTheSecond) {
    Random::Seed(1);
    for (int number = 1; number <= 5; number++) Win(number);
    const auto hank = DBHelper::GetListPlayerHeros()[0];
    hank->level = 30; // the fights are not the question here
    DBHelper::SavePlayerHero(hank);
    Enter();
    ASSERT_NO_FATAL_FAILURE(PlayAndWin("MISSION 1.6"));
    Finger::Click("btnPrevAct");
    EXPECT_EQ(Finger::TextOf("txtActName"), "ACT 1: Dusk Road");
    Finger::Click("btnNextAct");
    World::Get().Run(1);
    ASSERT_NO_FATAL_FAILURE(PlayAndWin("MISSION 2.1"));
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 2.2");
    Win(2, "normal", 2);
    Enter();
    Finger::Click("actRewards");
    ConfirmEverything();
    EXPECT_EQ(DBHelper::GetPlayerAct(2, "normal")->claims[0], 1);
    // Mission 2.1 was really fought, so its stars depend on the run. Only the goal is checked: 8
    // means that the first step is paid.
    EXPECT_THAT(std::string(Finger::TextOf("fillBar")), testing::EndsWith("/8"));
}

TEST_F(MissionHub, ByItsButtonsAPlayerBeatsTheSheriffAndGetsHisGun) {
    const auto hasTheGun = [] {
        const int gun = DBHelper::GetWeaponConfigByNameCode("IronChoir")->m_WeaponConfigId;
        return std::ranges::any_of(DBHelper::GetPlayerWeapons(),
                                   [&](const auto& own) { return own->weapon_ref_id == gun; });
    };
    Random::Seed(1);
    WinTheAct(1);
    for (int number = 1; number <= 5; number++) Win(number, "normal", 2);
    // Raises the hero to the power that 2.6 asks for, since PlayAndWin expects READY to lead
    // straight into the fight.
    GrowHeroTo(DBHelper::GetMissionConfigByActAndNum(2, 6)->power);
    Enter();
    ConfirmEverything();
    ASSERT_FALSE(hasTheGun());
    ASSERT_NO_FATAL_FAILURE(PlayAndWin("MISSION 2.6"));
    EXPECT_TRUE(hasTheGun());
}

TEST_F(MissionHub, TheFourthActWaitsForTheThirdMissionOnHard) {
    // The hub may open on hard mode, hence the click on NORMAL. From act 1 it takes three pages to
    // act 4, and the limit of three ends the loop even if that title never comes.
    const auto pageTo4_1 = [] {
        Enter();
        Finger::Click("NORMAL");
        for (int page = 0; page < 3 && !Finger::TextOf("txtActName").starts_with("ACT 4"); page++)
            Finger::Click("btnNextAct");
        World::Get().Run(1.5);
        Finger::Click("BtnChapter1");
        World::Get().Run(0.5);
    };
    for (int act = 1; act <= 3; act++) WinTheAct(act);
    Enter();
    // Act 4 is still closed although three acts are won on normal, so the hub offers hard mode
    // from its start.
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 1.1 HARD");
    pageTo4_1();
    EXPECT_EQ(Finger::TextOf(*UI::FindElement("PopupSmallInfo")->FindBelow("txtDesc")),
              "Complete mission 1.3 (Hard) first");
    Finger::Click("OK");
    for (int number = 1; number <= 3; number++) Win(number, "hard");
    pageTo4_1();
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 4.1");
}

TEST_F(MissionHub, ALaterActPointsBackToARewardThatWaits) {
    Win(1);
    Win(2);
    Enter();
    // Six stars already reach the first step, but act 1 is the page in view, so no pointer to it
    // is needed. It appears on act 2.
    EXPECT_FALSE(Finger::IsShown("btnFreeChest"));
    Finger::Click("btnNextAct");
    EXPECT_EQ(Finger::TextOf("txtActName"), "ACT 2: Dry Canyon");
    Finger::Click("HARD");
    EXPECT_FALSE(Finger::IsShown("btnFreeChest")); // the stars are those of normal
    Finger::Click("NORMAL");
    const ToldEvents earlier;
    Finger::Click("btnFreeChest");
    EXPECT_EQ(Finger::TextOf("txtActName"), "ACT 1: Dusk Road");
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 1.3");
    EXPECT_EQ(ToldEvents().Names(), "mfc");
}

TEST_F(MissionHub, OneClaimPaysEveryStepThatWasReached) {
    WinTheAct();
    Enter();
    Finger::Click("btnFreeChest");
    World::Get().Run(1);
    EXPECT_TRUE(HasDot("actRewards"));
    EXPECT_EQ(ActStars(1, "normal").ChestOf(1) + " " + ActStars(1, "normal").ChestOf(2) + " " +
                  ActStars(1, "normal").ChestOf(3),
              "wood iron gold");
    TakePicture("hub_normal_won");
    Finger::Click("actRewards");
    World::Get().Run(1);
    // One click sets the three claim flags together. With no further step to reach, the goal stays
    // at 12 and the bar reads 12/12.
    EXPECT_THAT(DBHelper::GetPlayerAct(1, "normal")->claims, testing::ElementsAre(1, 1, 1));
    EXPECT_FALSE(HasDot("actRewards"));
    EXPECT_TRUE(Finger::IsShown("m_ImgClaimed"));
    EXPECT_EQ(Finger::TextOf("fillBar"), "12/12");
    EXPECT_EQ(Finger::TextOf("m_LbDiamond"), std::to_string(DBHelper::GetGameData()->ruby));
}

}
