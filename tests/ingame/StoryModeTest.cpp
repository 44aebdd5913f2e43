/*
 * Plays story missions from the walk-in to the screens after them, partly with a simulated player
 * at the keys and partly by setting the scene's state directly. Player looks at the scene ten
 * times a second and feeds keys and mouse like a person, so whole missions are won through the
 * normal input path. The fixture loads the scene, waits for the start and can kill the hero or
 * hand out tickets and rubies. Tests then check scenes, labels, quests, pausing and reviving.
 */
#include <gtest/gtest.h>

#include "backend/UpdateTaskMgr.h"
#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "enemies/GameCameraController.h"
#include "enemies/ZombieController.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/resources/Resources.h"
#include "engine/ui/Finger.h"
#include "framework/GamePlayerPrefs.h"
#include "heroes/HeroControlEventHandler.h"
#include "heroes/HeroController.h"
#include "heroes/InGameManager.h"
#include "ingame/InGameTutorialController.h"
#include "ingame/MissionUtils.h"
#include "ingame/SceneStoryMode.h"

namespace {

// Somebody who plays with the keys only.
class Player {
public:
    explicit Player(SceneStoryMode& scene) : m_Scene(&scene) {}

    // Runs on, jumps where the way asks for it, and stops for fights.
    void Play(double seconds) {
        constexpr double kThinksEvery = 0.1;
        for (double t = 0; t < seconds && !m_Scene->IS_ENDED_GAME; t += kThinksEvery) {
            if (Finger::IsShown("btnNext")) Finger::Click("btnNext"); // somebody explains the boss
            const ZombieController* enemy = FindNearestEnemy();
            // With no enemy in view the way counts as 100, which is more than the comfortable 6,
            // so the hero runs right. An enemy at 4 stops him, and one at -8 makes him turn left.
            const float way = enemy ? enemy->Position().x - Hero().x : 100;
            Hold(Key::D, way > kComfortable);
            Hold(Key::A, way < -kComfortable);
            // Reads D after it was set above, so he jumps only while running right. A held W is
            // let go on the next round, which makes the next jump a new key press.
            Hold(Key::W, Input::IsHeld(Key::D) && MustJump() && !Input::IsHeld(Key::W));
            Shoot(enemy);
            UseSkillsAsTold();
            World::Get().Run(kThinksEvery);
        }
        for (const Key key : {Key::A, Key::D, Key::W}) Hold(key, false);
    }

private:
    static constexpr float kComfortable = 6;

    Vec2 Hero() const { return m_Scene->m_Hero->Position(); }
    const ZombieController* FindNearestEnemy() const {
        const ZombieController* nearest = nullptr;
        float distance = 100;
        for (const ZombieController* enemy : Object::FindAllOfType<ZombieController>()) {
            const float way = std::abs(enemy->Position().x - Hero().x);
            if (enemy->CanHitted() && enemy->IsOnScreen() && way < distance) {
                nearest = enemy;
                distance = way;
            }
        }
        return nearest;
    }
    bool MustJump() const {
        const std::uint32_t ground = Layers::Mask({"Ground", "Platform"});
        // The ray starts one unit ahead and half a unit up and goes down 4, so a drop of more than
        // 3.5 counts as a gap. The second ray finds walls within one unit; platforms are left out
        // of it.
        const bool isGapAhead = !Physics::RayCast(Hero() + Vec2{1, 0.5f}, {0, -1}, 4, ground);
        return isGapAhead || Physics::RayCast(Hero() + Vec2{0, 0.5f}, {1, 0}, 1, Layers::Mask({"Ground"}));
    }
    static void Shoot(const ZombieController* enemy) {
        const Vec2 aim = enemy ? enemy->m_HitBox->Position() : Vec2();
        // The pointer moves to the enemy before the button goes down, so the first shot already
        // has the right aim.
        if (enemy) Input::FeedMouse(Camera::Main()->WorldToScreen(aim));
        if (Input::IsMouseHeld(0) != bool(enemy)) Input::FeedMouse(Input::MousePosition(), 0, bool(enemy));
    }
    static void UseSkillsAsTold() {
        const auto* lessons = InGameTutorialController::Existing();
        const TutCode told = lessons ? lessons->m_CurTut : TutCode::None;
        // Pressed on one round and let go on the next for as long as the lesson asks, so a press
        // that came too early is repeated.
        Hold(Key::E, told == TutCode::Skill_1 && !Input::IsHeld(Key::E));
        Hold(Key::R, told == TutCode::Skill_2 && !Input::IsHeld(Key::R));
    }
    static void Hold(Key key, bool on) {
        if (Input::IsHeld(key) != on) Input::FeedKey(key, on);
    }

    SceneStoryMode* m_Scene;
};

class Story : public testing::Test {
protected:
    Story() {
        Random::Seed(1);
        Enter();
    }
    void Enter() {
        // EXPECT is used because the constructor calls this too, and ASSERT does not work in
        // constructors. The scene pointer has to be fetched again after each load.
        EXPECT_TRUE(Resources::LoadScene("StoryMode"));
        Run(0.1);
        scene = Object::FindOfType<SceneStoryMode>();
    }
    static void Run(double seconds) { World::Get().Run(seconds); }
    void WalkIn() {
        for (int i = 0; i < 50 && !scene->m_IsStartMission; i++) Run(0.1);
        Run(0.3);
    }

    void Hit() {
        scene->m_Hero->DoHitted({.m_Dam = 1e6f, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
    }
    void Die() {
        Hit();
        Run(3.5);
    }
    static Row<DBGameData> Own(int tickets, int rubies) {
        const auto player = std::make_shared<DBGameData>();
        player->id = player->level = 1;
        player->playerId = DBHelper::GetPlayerId();
        player->revive = tickets;
        player->ruby = rubies;
        DBHelper::ReplaceGameData(player);
        return player;
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    SceneStoryMode* scene = nullptr;
};

TEST_F(Story, APlayerWinsTheFirstMissionAndItsReward) {
    const auto player = Own(0, 0);
    WalkIn();
    EXPECT_TRUE(scene->m_IsStartMission);
    EXPECT_FALSE(Finger::IsShown("VICTORY"));
    Player(*scene).Play(200);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete);
    EXPECT_GT(InGameManager::getInstance()->m_CoinCollected, 0);
    Run(7);
    EXPECT_TRUE(Finger::IsShown("VICTORY"));
    Finger::Click("CONTINUE");
    Run(1);
    EXPECT_TRUE(Finger::IsShown("ItemReward"));
    for (int dialog = 0; dialog < 3 && Finger::IsShown("OK"); dialog++) { // the reveal, perhaps a new level
        Finger::Click("OK");
        Run(1);
    }
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
    EXPECT_GT(player->gold, 400); // three stars and the coins
    EXPECT_TRUE(MissionUtils::CheckMissionComplete(1, 1));
}

TEST_F(Story, BeginnersSeeOnlyTheControlThatTheyLearn) {
    GamePlayerPrefs::SetInt("first_tut", 0);
    WalkIn();
    Run(0.5);
    EXPECT_TRUE(Finger::IsShown("m_BtnMove"));
    EXPECT_FALSE(Finger::IsShown("m_BtnJump"));
    const Text lesson = Finger::TextOf("txt");
    EXPECT_EQ(lesson, InGameTutorialController::GetTutString("tut_move"));
    Input::FeedKey(Key::D, true);
    Run(0.4);
    Input::FeedKey(Key::D, false);
    // The lesson outlasts the moment at which it is fulfilled and is gone a second later.
    EXPECT_TRUE(Finger::IsShown(lesson));
    Run(1);
    EXPECT_FALSE(Finger::IsShown(lesson));
    Input::FeedKey(Key::D, true);
    Run(1);
    EXPECT_TRUE(Finger::IsShown("m_BtnJump"));
    EXPECT_EQ(Finger::TextOf("txt"), InGameTutorialController::GetTutString("tut_jump"));
    Input::FeedKey(Key::D, false);
}

TEST_F(Story, AHeroStandsStillUntilHeHasLearntHisSkill) {
    WalkIn();
    scene->m_Hero->StartControl();
    // Switched on beforehand, so that the test can see the lesson turn it off and the skill bring
    // it back.
    scene->m_Hero->IS_AUTO_SHOOT = true;
    InGameTutorialController::getInstance()->StartTut(scene->m_Hero.Get(), TutCode::Skill_1);
    const auto walked = [&] {
        const float from = scene->m_Hero->Position().x;
        Input::FeedKey(Key::D, true);
        Run(0.5);
        Input::FeedKey(Key::D, false);
        return scene->m_Hero->Position().x - from;
    };
    EXPECT_LT(walked(), 0.1f);
    EXPECT_FALSE(scene->m_Hero->IS_AUTO_SHOOT);
    Input::FeedKey(Key::E, true);
    Run(0.1);
    Input::FeedKey(Key::E, false);
    Run(2);
    EXPECT_GT(walked(), 1);
    EXPECT_TRUE(scene->m_Hero->IS_AUTO_SHOOT);
}

TEST_F(Story, APlayerWinsTheRestOfTheAct) {
    for (int number = 2; number <= 6; number++) {
        // The mission is set before the scene loads, since the scene takes it from there. The
        // pointer is then renewed for the new scene.
        GameDataManager::getInstance()->SetCurMission(*DBHelper::GetMissionModelByActAndNum(1, number));
        EXPECT_TRUE(Resources::LoadScene("StoryMode"));
        Run(0.1);
        scene = Object::FindOfType<SceneStoryMode>();
        WalkIn();
        Player(*scene).Play(200);
        EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete) << number;
    }
}

TEST_F(Story, AFailedReportMayBeTriedAgainOrGivenUp) {
    Own(0, 0);
    WalkIn();
    // No mission has this id, so the report of the victory fails. The right button tries again, in
    // vain, and the left one gives up, which ends the pause of the update tasks and leads to the
    // hub.
    GameDataManager::getInstance()->m_CurMission->m_MissionId = 999;
    scene->DoMissionComplete();
    Run(8);
    EXPECT_TRUE(UpdateTaskMgr::getInstance()->pauseTask);
    Finger::Click("CONTINUE");
    Finger::Click("m_BtnRight");
    Run(3);
    Finger::Click("m_BtnLeft");
    Run(1);
    EXPECT_FALSE(UpdateTaskMgr::getInstance()->pauseTask);
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
}

// Time stands still while the offer counts down.
TEST_F(Story, TheBackKeyPausesAndGoesOn) {
    WalkIn();
    // The first press pauses and the second resumes. Five seconds leave room for a resume
    // countdown, such as the three seconds after a revive.
    for (const bool isPaused : {true, false}) {
        Input::FeedKey(Key::Escape, true);
        Run(0.1);
        Input::FeedKey(Key::Escape, false);
        Run(5);
        EXPECT_EQ(InGameManager::IS_PAUSE, isPaused);
    }
}

TEST_F(Story, AHeroWhoComesBackAtTheEdgeOfTheScreenIsSeen) {
    WalkIn();
    scene->m_Hero->SetPosition({22, 0.1f});
    Run(3);
    const GameCameraController& camera = *scene->m_CameraController;
    // The left edge of the view. Suppose the camera is at 20 with a width of 16: the edge is 12
    // and the hero is told to return at 12.1, which is 7.9 from the middle. The check allows less
    // than 7.5, so he must end up further inside.
    const float edge = camera.Position().x - camera.m_WidthToView / 2;
    scene->m_Hero->DoRespawn(0.1f, /*isForced*/ false);
    scene->m_Hero->SetRespawnPos({edge + 0.1f, 0.1f}, /*isForced*/ true);
    Run(6);
    EXPECT_LT(std::abs(scene->m_Hero->Position().x - camera.Position().x), camera.m_WidthToView / 2 - 0.5f);
}

TEST_F(Story, AFallenHeroComesBackOnceForATicketOrRubies) {
    const struct {
        int tickets, rubies;
        const char* button;
        int ticketsLeft, rubiesLeft;
    } cases[] = {{1, 30, "m_BtnRevive", 0, 30}, {0, 30, "m_BtnRuby", 0, 20}};
    // A ticket goes first and leaves the 30 rubies alone; without one, the revive costs 10. The
    // mission's timer stands still during the offer and the countdown, and goes on only when play
    // does.
    for (const auto& c : cases) {
        Enter();
        const auto player = Own(c.tickets, c.rubies);
        WalkIn();
        Die();
        EXPECT_TRUE(InGameManager::IS_PAUSE);
        EXPECT_EQ(Finger::TextOf("m_LbCoolDown"), "9");
        const float timer = scene->m_Timer;
        Finger::Click(c.button);
        Run(1);
        EXPECT_FALSE(scene->m_Hero->IsDead()) << c.button;
        EXPECT_EQ(player->revive, c.ticketsLeft);
        EXPECT_EQ(player->ruby, c.rubiesLeft);
        EXPECT_EQ(Finger::TextOf("m_LbTimerResume"), "3");
        EXPECT_EQ(scene->m_Timer, timer);
        Run(3);
        EXPECT_FALSE(InGameManager::IS_PAUSE);
        EXPECT_GT(scene->m_Timer, timer);

        // The revived hero cannot be hurt at first, so the second blow waits. That death ends the
        // run without an offer, even though the 20 rubies left in the second case would pay for
        // one.
        Run(6); // it was immortal
        Die();
        EXPECT_FALSE(Finger::IsShown("m_LbCoolDown"));
        EXPECT_TRUE(scene->IS_ENDED_GAME);
    }
}

TEST_F(Story, AfterADeclinedReviveTheDefeatScreenLeadsOn) {
    WalkIn();
    Die();
    Finger::Click("GIVE UP");
    Run(1);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionFail);
    Finger::Click("TRY AGAIN");
    Run(1);
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
}

// A death shortly before the last enemy's leaves nothing behind that could pause the victory.
TEST_F(Story, AWonRunOffersNoRevive) {
    WalkIn();
    // Only the blow, not Die, because the mission must be completed before the revive offer comes
    // up.
    Hit();
    Run(1);
    scene->DoMissionComplete();
    Run(8);
    EXPECT_FALSE(InGameManager::IS_PAUSE);
    EXPECT_FALSE(Finger::IsShown("m_LbCoolDown"));
    EXPECT_TRUE(Finger::IsShown("CONTINUE"));
}

TEST_F(Story, QuestsStayOpenUntilTheyAreLostOrTheRunIsWon) {
    using State = StarInGame::QuestState;
    WalkIn();
    float& health = scene->m_Hero->m_HeroDataCurrent->m_HP;
    const float full = health;
    scene->m_MaxTimePlay = 90;
    // Cases run in order and their changes stay, but each kind of quest reads its own value. A
    // quest for health holds at 0.6 and is lost at 0.4 against 0.5. The time quest is lost at 90.5
    // although its value is 90.7, so the fraction does not count in the player's favour. The
    // unknown kind, destroy, stays open even after a victory.
    const struct {
        const char* quest;
        float value;
        std::function<void()> happens;
        State running, won;
    } cases[] = {{"complete", 1, [] {}, State::Able, State::Finish},
                 {"HP", 0.5f, [&] { health = full * 0.6f; }, State::Able, State::Finish},
                 {"HP", 0.5f, [&] { health = full * 0.4f; }, State::Fail, State::Fail},
                 {"time", 90.7f, [&] { scene->m_Timer = 90; }, State::Able, State::Finish},
                 {"time", 90.7f, [&] { scene->m_Timer = 90.5f; }, State::Fail, State::Fail},
                 {"nofall", 0, [] {}, State::Able, State::Finish},
                 {"nofall", 0, [&] { scene->m_FallCount = 1; }, State::Fail, State::Fail},
                 {"noshoot", 0, [&] { scene->m_ShootCount = 1; }, State::Fail, State::Fail},
                 {"class_assault", 0, [] {}, State::Able, State::Finish},
                 {"class_sniper", 0, [] {}, State::Fail, State::Fail},
                 {"destroy", 0, [] {}, State::Able, State::Able}};
    for (const auto& c : cases) {
        c.happens();
        const ItemRewardModel quest{.m_RequirementType = c.quest, .m_RequirementValue = c.value};
        // From the second case on the end type still says MissionComplete, so it is this flag
        // alone that turns the check back to a running mission.
        scene->IS_ENDED_GAME = false;
        EXPECT_EQ(scene->CheckQuestState(quest), c.running) << c.quest;
        scene->IS_ENDED_GAME = true;
        scene->m_EndGameType = InGameBase::EndGameType::MissionComplete;
        EXPECT_EQ(scene->CheckQuestState(quest), c.won) << c.quest;
    }
}

}
