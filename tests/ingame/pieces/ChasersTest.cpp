/*
 * Sends a snowball or a fire wall after the hero in small levels and checks when it catches him,
 * where it stops, and how a revive, a fall or a pause changes the chase. In the Chasers tests,
 * which run once per piece, Start builds the road and keeps the manager's list of copies. The
 * copies are used in order, one per life. RunAhead, IsCaughtWithin and Revive all let game time
 * pass, so each test is a timed script in which a step depends on those before it. The other tests
 * play campaign missions or levels of their own.
 */
#include "heroes/body/HeroLegs.h"
#include "ingame/pieces/Chasers.h"

#include "data/state/GameConfigManager.h"
#include "ingame/SmallMap.h"
#include "support/HeroOfPower.h"
#include "support/MissionPlayer.h"

namespace {

struct Chase {
    const char* name;
    const char* piece;
    float reach; // from its place to its front
    friend void PrintTo(const Chase& chase, std::ostream* out) { *out << chase.name; }
};

class Chased : public SmallMap {
protected:
    // Needs a dead hero. It returns once he is alive, unpaused and under control, so a time
    // measured next begins with a hero who can act. A failed ASSERT leaves only this method, and
    // the calling test goes on.
    void Revive() const {
        ASSERT_TRUE(Until([] { return Finger::IsShown("m_BtnRevive"); }));
        Run(1);
        Finger::Click("m_BtnRevive");
        ASSERT_TRUE(Until([&] { return !hero->IsDead() && !InGameManager::IS_PAUSE && hero->CanControl(); }));
    }
    // Uses up game time: a false result means that all the seconds have passed.
    bool IsCaughtWithin(double seconds) const {
        return Until([&] { return hero->IsDead(); }, seconds);
    }
};

class Chasers : public Chased, public testing::WithParamInterface<Chase> {
protected:
    // The settings are glued to the end of the piece's own text, so they have to begin with a
    // space, as " within 20" does.
    void Start(const std::string& more = "", const std::string& settings = "") {
        Own(/*tickets*/ 9, 0);
        GameConfigManager::getInstance()->CF_SAVE_ME_STORYMODE_MAX = 2;
        Play(more + kRoad + GetParam().piece + settings);
        all = Object::FindOfType<ChaserManager>()->m_List;
    }
    // The speed of 5 stays after the call. Only the key is released, so the hero then stands still
    // and the chaser gains on him.
    void RunAhead(double seconds) const { // as the slowest hero
        hero->m_HeroDataCurrent->m_MoveSpeed = 5;
        Input::FeedKey(Key::D, true);
        Run(seconds);
        Input::FeedKey(Key::D, false);
    }

    std::vector<Ref<ChasingHazard>> all;
};

TEST_P(Chasers, TheSlowestHeroGetsAwayAndItStaysBehindAWinner) {
    Start();
    RunAhead(38);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete);
    EXPECT_FALSE(IsCaughtWithin(20));
}

// The death of life 0 belongs to all[0]; the revive puts that copy away and brings all[1]. After
// two rounds both revives are used, and the third copy has to end the last life.
TEST_P(Chasers, WhoStopsDiesAndHasThreeSecondsAfterEachRevive) {
    Start();
    ASSERT_EQ(all.size(), 3u);
    RunAhead(4);
    for (std::size_t life = 0; life < 2; life++) {
        ASSERT_TRUE(IsCaughtWithin(30));
        // He dies at the front of the piece, not at its centre: about 2.4 ahead of the snowball's
        // position, but level with the fire wall's.
        EXPECT_NEAR(hero->Position().x - all[life]->Position().x, GetParam().reach, 0.8f);
        EXPECT_FALSE(all[life + 1]->m_Render->IsActive());
        Revive();
        EXPECT_FALSE(IsCaughtWithin(3));
        EXPECT_FALSE(all[life]->m_Render->IsActive());
        EXPECT_TRUE(all[life + 1]->m_Render->IsActive());
        RunAhead(2.3);
    }
    EXPECT_TRUE(IsCaughtWithin(30));
}

// A revive leads back to the last checkpoint, which may be as far behind as the view reaches.
TEST_P(Chasers, LeaveThreeSecondsAlsoAtTheEdgeOfTheView) {
    Start();
    RunAhead(8);
    Run(1);
    // Read while the hero is still alive. The spot is then forced as his respawn position between
    // death and revive, so that the revive uses it.
    const Vec2 edge{scene->m_CameraController->Position().x - 8.9f, 0.1f};
    ASSERT_TRUE(IsCaughtWithin(30));
    hero->Legs().SetRespawnPos(edge, /*isForced*/ true);
    Revive();
    EXPECT_NEAR(hero->Position().x, edge.x, 1);
    EXPECT_FALSE(IsCaughtWithin(3));
}

TEST_P(Chasers, StandStillInAPauseWhichStartsNoCopy) {
    Start();
    RunAhead(3);
    const float first = all[0]->Position().x, second = all[1]->Position().x;
    PauseFor(20);
    Run(1);
    // Only the second after the pause may count. Had the piece moved during the pause, it would be
    // up to 20 times its speed further on.
    EXPECT_NEAR(all[0]->Position().x, first + all[0]->m_Speed, 0.3f);
    EXPECT_EQ(all[1]->Position().x, second);
}

TEST_P(Chasers, AFallIsNoReviveAndTheSameOneComesOn) {
    Start();
    Put({40, 0.1f});
    Run(2);
    hero->DoRespawn(1.5f, /*isForced*/ false);
    ASSERT_TRUE(Until([] { return InGameManager::IS_PAUSE; })); // time itself runs on for half a second
    Run(0.04);
    // Read once the pause has begun: the piece has to keep this x for two seconds, and later the
    // same copy, still the main one, must catch him.
    const float x = all[0]->Position().x;
    Run(2);
    EXPECT_NEAR(all[0]->Position().x, x, 0.01f);
    Run(3);
    EXPECT_TRUE(all[0]->IS_MAIN);
    EXPECT_TRUE(IsCaughtWithin(15));
    EXPECT_NEAR(hero->Position().x - all[0]->Position().x, GetParam().reach, 0.8f);
}

TEST_P(Chasers, HurryFromFarBehindUntilTheyAreSeenAndNoFurther) {
    Start("", " within 20");
    Put({45, 0.1f});
    const auto isSeen = [&] { return scene->m_CameraController->CheckPointInsideCamera(all[0]->Front().x, 1); };
    ASSERT_TRUE(Until(isSeen));
    Run(0.6); // until the whole front shows
    const float place = all[0]->Position().x;
    Run(1);
    // Once seen, it covers just its normal speed in one second; if it still hurried, it would
    // overshoot the tolerance.
    EXPECT_NEAR(all[0]->Position().x, place + all[0]->m_Speed, 0.5f);
}

TEST_P(Chasers, KillEnemiesInTheirWay) {
    Start("zone MoveRight 60 0\n waiting 1 Turret 10 0 range 1\n");
    const Ref<ZombieController> turret = Object::FindOfType<ZombieController>();
    Put({40, 0.1f});
    EXPECT_TRUE(Until([&] { return turret->IsDead(); }));
    // The front, not the centre, is near the turret at 10 when it dies, so the snowball's position
    // is then about 7.6.
    EXPECT_NEAR(all[0]->Position().x + GetParam().reach, 10, 2);
}

// The last argument names each test after its piece, which lets a filter pick one. gtest needs
// these names to be unique and made of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(, Chasers,
                         testing::Values(Chase{"SnowBall", "piece snowball -12 0", 2.4f},
                                         Chase{"FireWall", "piece firewall -9 0 to 172 0", 0}),
                         [](const auto& chase) { return chase.param.name; });

TEST_F(Chased, InTheCampaignARevivedHeroIsThreeSecondsAheadWhereverHeStopped) {
    DBHelper::GetGameData()->revive = 99;
    for (const auto& [act, number] : {std::pair{3, 3}, {6, 2}}) {
        GrowHeroTo(DBHelper::GetMissionConfigByActAndNum(act, number)->power);
        // Gives six stopping times, from 2 to 52 seconds, for each of the two missions.
        for (int seconds = 2; seconds < 60; seconds += 10) {
            SCOPED_TRACE(testing::Message() << act << "-" << number << ", he stops after " << seconds << " s");
            EnterAct(act, number);
            WalkIn();
            hero = scene->m_Hero.Get();
            hero->m_HeroData->m_MoveSpeed = hero->m_HeroDataCurrent->m_MoveSpeed = 5;
            MissionPlayer(*scene).Play(seconds);
            ASSERT_TRUE(IsCaughtWithin(60));
            Revive();
            // Without this check, surviving the next three seconds could just mean that the piece
            // had already passed him.
            EXPECT_GT(hero->Position().x, Object::FindOfType<ChaserManager>()->m_List.front()->Position().x);
            Run(3);
            EXPECT_FALSE(hero->IsDead());
        }
    }
}

TEST_F(Chased, AFireThatKeepsCloseLeavesRoomForWhoHasFallen) {
    Play(std::string(kRoad) + "piece firewall -9 0 to 172 0 within 15");
    Put({20, 0.1f});
    const auto* wall = Object::FindOfType<FireWall>();
    ASSERT_TRUE(Until([&] { return wall->Position().x > 14; }));
    // The wall is beyond 14 by now, so this spot at 12 lies behind it. It has to make room for 2.5
    // seconds and still catch him in the 2.5 after that.
    hero->Legs().SetRespawnPos({12, 0.1f}, /*isForced*/ true);
    hero->DoRespawn(1.5f, /*isForced*/ false);
    ASSERT_TRUE(Until([] { return InGameManager::IS_PAUSE; })); // he is counted in
    ASSERT_TRUE(Until([] { return !InGameManager::IS_PAUSE; }));
    EXPECT_FALSE(IsCaughtWithin(2.5));
    EXPECT_TRUE(IsCaughtWithin(2.5));
}

using SnowBalls = SmallMap;
TEST_F(SnowBalls, RollDownStepsAndStopForGoodAtAWall) {
    Play("ground -24 0 10\n ground 10 -2 30\n ground 30 4 99\n zone TriggerFinish 80 4 last\n piece snowball -12 0");
    Put({50, 4.1f});
    const auto* ball = Object::FindOfType<SnowBall>();
    Run(15);
    // The ball rests on the floor at -2 and against the wall at 30. Its radius of 2.4 gives x = 30
    // - 2.4 = 27.6 and y = -2 + 2.4 = 0.4.
    EXPECT_LT(Vec2::Distance(ball->Position(), {27.6f, 0.4f}), 0.1f);
    EXPECT_FALSE(ball->IS_ACTIVE);
}

}
