#include "data/facade/Rows.h"
#include "data/facade/Texts.h"
#include "enemies/body/ZombieController.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/camera/MyCamera2DFollow.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "framework/assets/TemplateLoaders.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "ingame/Story.h"
#include "ingame/map/LevelPlan.h"
#include "ingame/modes/story/MissionStoryModeController.h"
#include "ingame/traps/BeamTrap.h"
#include "ingame/tutorial/InGameTutorialController.h"
#include "support/Keyboard.h"
#include "support/LoggedErrors.h"

namespace {

// What missions can do that none of the starter's does: on the ground of the third one, with zones of its own.
class OwnLevel : public Story {
protected:
    OwnLevel() { Enter(3); }

    void Play(std::string_view level) {
        const LevelPlan plan = LevelPlan::Read(TextLine::Read("level", level));
        MissionModel& map = *scene->m_MissionController->m_Mission;
        map.m_ListZoneData = plan.zones;
        map.m_ListTrapData = plan.traps;
        map.m_EnemyData = map.ConvertToJSON().Write();
        PlayChangedMap();
    }
    void EnterWritten(const std::string& lines) {
        const std::string level = "mission 1 3\nlook old_mill\nground -24 0 120\n" + lines + "\n" + kQuiet;
        Resources::Mount("levels/own", {{"level.txt", level}});
        GameUtils::LoadMapStory(1, 3)->GetComponent<MapController>()->m_Plan = "levels/own/level";
        Enter(3);
        Resources::Unmount("levels/own");
        WalkIn();
    }
    static void ExplainAt(const char* trigger) {
        const auto tutorial = DBHelper::GetTutorialByNameCode("meet_mantys");
        tutorial->trigger = trigger;
        DBHelper::AddNewItem(tutorial);
    }
    static void Hold(std::initializer_list<Key> keys, double seconds) {
        for (const Key key : keys) {
            Input::FeedKey(key, true);
            Run(seconds);
        }
        for (const Key key : keys) Input::FeedKey(key, false);
    }
    static void ShootByHand() {
        TakeTheKeyboard();
        Run(0.1);
        for (const bool isDown : {true, false}) {
            Input::FeedMouse({900, 300}, 0, isDown);
            Run(0.5);
        }
    }
    void GoTo(Vec2 place) const {
        scene->m_Hero->SetPosition(place);
        Run(1.5);
    }
    static bool HasEnemies() { return Object::FindOfType<ZombieController>() != nullptr; }

    static constexpr char kQuiet[] = "zone TriggerFinish 100 0 last\n";
};

TEST_F(OwnLevel, AnUnfinishedSceneLeadsBackToTheHub) {
    ExpectError("empty reference");
    World::Get().LoadScene("a template that lost its parts",
                           [] { Object::Create("scene")->AddComponent<SceneStoryMode>(); });
    Run(1);
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
}

TEST_F(OwnLevel, ANumberOfEnemiesThatWouldTakeAllMemoryIsAMistake) {
    ExpectError("own/level.txt:6: these are too many enemies");
    EnterWritten("zone MoveRight 2 0\n wave\n1000000000 Runner 12 0");
    GoTo({2, 0});
    EXPECT_FALSE(HasEnemies());
}

TEST_F(OwnLevel, AFixedCameraShowsItsOnlyZoneWhoseWavesComeByThemselves) {
    scene->m_MissionController->m_Mission->m_IsFixedCam = true;
    Play("zone LockScene 6 0 last\n entrance 50 51\n wave\n 1 Runner 12 0");
    Run(0.8);
    EXPECT_FALSE(HasEnemies());
    Run(0.7);
    EXPECT_TRUE(HasEnemies());
    GoTo({10, 0.1f});
    EXPECT_EQ(scene->m_CameraController->Position().x, 6);
}

TEST_F(OwnLevel, AZoneWaitsWithItsWavesForItsTutorial) {
    Play("zone MoveRight 30 0 last\n entrance 5 7\n tutorial meet_mantys\n wave\n 1 Runner 14 0");
    GoTo({6, 0.1f});
    EXPECT_TRUE(InGameManager::IS_PAUSE);
    EXPECT_FALSE(HasEnemies());
    Finger::Click("btnSkip");
    Run(1);
    EXPECT_FALSE(InGameManager::IS_PAUSE);
    EXPECT_TRUE(HasEnemies());
}

TEST_F(OwnLevel, ABossThatWaitsIsAnnouncedWithItsZoneAndTheVictoryWaitsForWhatIsSaidAtItsDeath) {
    ExplainAt("kill_mantys_1_3_normal");
    Play("zone LockScene 20 0 last\n waiting 1 Mantys 26 0\n wave\n 1 Runner 26 0 after 100");
    Run(5);
    EXPECT_FALSE(scene->m_Boss);
    scene->m_Hero->CAN_HITTED = false;
    GoTo({20, 0.1f});
    EXPECT_TRUE(Finger::IsShown("DANGER!"));
    Run(2);
    EXPECT_TRUE(Finger::IsShown("FIGHT!"));
    Run(3);
    scene->m_Boss->ForceDie();
    Run(10);
    EXPECT_FALSE(scene->IS_ENDED_GAME || scene->m_Hero->CanControl());
    Finger::Click("btnNext");
    Run(7);
    EXPECT_TRUE(Finger::IsShown("VICTORY"));
}

TEST_F(OwnLevel, TheResultWaitsForWhatIsSaidAtTheEnd) {
    ExplainAt("end_mission_1_3_normal");
    Play(kQuiet);
    scene->OnClickFinishNow();
    Run(10);
    EXPECT_FALSE(Finger::IsShown("VICTORY"));
    Finger::Click("btnNext");
    Run(2);
    EXPECT_TRUE(Finger::IsShown("VICTORY"));
}

TEST_F(OwnLevel, AShotByHandAndAFallCostTheirStarsAtOnce) {
    scene->m_Mission->m_ListReward = {{.m_RequirementType = "noshoot"}, {.m_RequirementType = "nofall"}};
    Play(kQuiet);
    const auto isLost = [&](int star) { return scene->m_ListStarUI[star]->m_StarUnCheck->IsActive(); };
    EXPECT_FALSE(isLost(0));
    ShootByHand();
    EXPECT_TRUE(isLost(0));
    EXPECT_FALSE(isLost(1));
    scene->m_Hero->DoRespawn(0, /*isForced*/ false);
    Run(1);
    EXPECT_TRUE(isLost(1));
}

TEST_F(OwnLevel, TheCameraComesDownToAHeroWhoIsBackBelowItsLowestPlace) {
    Play("zone MoveAll 10 0\n camera lowest 25\n" + std::string(kQuiet));
    GoTo({10, 0.1f});
    const auto isSeen = [&] { return scene->m_CameraController->CheckPointInsideCamera(10, 0); };
    ASSERT_FALSE(isSeen());
    scene->m_Hero->Legs().SetRespawnPos({10, 1}, /*isForced*/ true);
    scene->m_Hero->DoRespawn(0, /*isForced*/ false);
    Run(8);
    EXPECT_TRUE(isSeen());
    EXPECT_EQ(scene->m_CameraController->GetComponent<MyCamera2DFollow>()->Damping(), CameraProperty().m_Damping);
}

TEST_F(OwnLevel, WhoIsRevivedFarFromTheLastCheckpointGetsUpWhereHeFell) {
    Own(1, 0);
    Play(kQuiet);
    GoTo({30, 0.1f});
    scene->m_Hero->Legs().SetRespawnPos({0, 0.1f}, /*isForced*/ true);
    Die();
    Finger::Click("m_BtnRevive");
    Run(6);
    EXPECT_NEAR(scene->m_Hero->Position().x, 30, 1);
}

TEST_F(OwnLevel, ALessonEndsWhenTheHeroDoesWhatItTeaches) {
    Play(kQuiet);
    GoTo({21, 2.5f}); // a platform
    const struct {
        TutCode code;
        std::function<void()> hero;
    } cases[] = {{TutCode::Fire, ShootByHand},
                 {TutCode::JumpDown,
                  [] {
                      Hold({Key::S, Key::W}, 0.3);
                  }},
                 {TutCode::FlyParachute, [] { Hold({Key::D}, 0.4); }},
                 {TutCode::FlyParachute, [] { Run(2.1); }},
                 {TutCode::AimShoot, [] { Run(5.1); }}};
    auto* lessons = InGameTutorialController::getInstance();
    lessons->SetHero(scene->m_Hero.Get());
    scene->m_Hero->m_HeroControlEventHandler->ShowAllControlBtn(true);
    for (const auto& c : cases) {
        lessons->StartTut(scene->m_Hero.Get(), c.code);
        Run(1);
        EXPECT_EQ(lessons->m_CurTut, c.code);
        c.hero();
        Run(0.2);
        EXPECT_EQ(lessons->m_CurTut, TutCode::None) << int(c.code);
        EXPECT_FALSE(Finger::IsShown("txt")) << int(c.code);
    }
}

TEST_F(OwnLevel, ALessonsTrapsWaitForItAndNotForTheHero) {
    const char* level = "trap Laser 12 0\ntrap Laser 18 0\nteach Jump 9 0 beams 5 once";
    const auto burning = [] {
        std::vector<float> places;
        for (const auto* laser : Object::FindAllOfType<LaserTrap>())
            if (laser->IS_ACTIVE) places.push_back(laser->Position().x);
        return places;
    };
    EnterWritten(level);
    GoTo({6, 0.1f});
    EXPECT_THAT(burning(), testing::ElementsAre(18));
    GoTo({9, 0.1f});
    EXPECT_THAT(burning(), testing::UnorderedElementsAre(12, 18));

    EnterWritten(level);
    GoTo({6, 0.1f});
    EXPECT_THAT(burning(), testing::UnorderedElementsAre(12, 18)) << "a lesson that is known holds none";
    GoTo({9, 0.1f});
    EXPECT_FALSE(Finger::IsShown("txt"));
}

TEST_F(OwnLevel, ALessonsBeamKeepsOneRhythmWheneverTheHeroComes) {
    for (const double wait : {0.0, 1.0, 2.0}) {
        EnterWritten("trap Laser 14 0 on 3 off 2\nteach Jump 9 0 beams 6");
        Run(wait);
        GoTo({9, 0.1f}); // the lesson is 1.5 s old; a beam warms up for 1 s
        const Collider& beam = *Object::FindOfType<LaserTrap>()->m_Collider;
        std::string burns;
        for (int second = 0; second < 12; second++, Run(1)) burns += beam.IsEnabled() ? '#' : '.';
        EXPECT_EQ(burns, "##...##...##") << wait;
    }
}

TEST_F(OwnLevel, ALessonMayHoldTheHeroUntilItStarts) {
    EnterWritten("teach Jump 9 0 after 3 hold");
    GoTo({9, 0.1f});
    Hold({Key::D}, 1);
    EXPECT_NEAR(scene->m_Hero->Position().x, 9, 0.1);
    EXPECT_EQ(InGameTutorialController::getInstance()->m_CurTut, TutCode::None);
    Run(1);
    EXPECT_EQ(InGameTutorialController::getInstance()->m_CurTut, TutCode::Jump);
    Hold({Key::D}, 1);
    EXPECT_GT(scene->m_Hero->Position().x, 10);
}

TEST_F(OwnLevel, ATipSaysHowLongAndHowOftenItShows) {
    const struct {
        const char* line;
        bool shows, lasts;
    } runs[] = {{"tip tip_spikes 9 0", true, true},
                {"tip tip_spikes 9 0", false, false},
                {"tip tip_spikes 9 0 for 2 always", true, false}};
    for (const auto& run : runs) {
        EnterWritten(run.line);
        GoTo({9, 0.1f});
        EXPECT_EQ(Finger::IsShown("txt"), run.shows) << run.line;
        Run(2);
        EXPECT_EQ(Finger::IsShown("txt"), run.lasts) << run.line;
        Run(3);
    }
}

TEST_F(OwnLevel, ThingsAtAbsurdPlacesDontEndTheGame) {
    Play(
        "trap BreakableBox 9e8 0 falls 1\ntrap BreakableWall 9 9e8 wide 9e8 high 9e8 foot 9e8\n"
        "trap Laser 20 0 beam 9e8\nzone TriggerFinish 100 0 last\n waiting 1 Runner 9e8 -9e8");
    Run(1);
    EXPECT_TRUE(scene->m_Hero->IS_ALIVE);
}

}
