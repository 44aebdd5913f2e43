/*
 * Builds small levels around single pieces and traps and checks what they do as time passes: which
 * settings they take from the text, when they fire, where their bombs land, and how platforms and
 * ground carry the hero. Play or OnTheRoad builds a level, Put places the hero, Run or Until moves
 * the game on, and the piece is found by its type. A new Play means a new level, so tests that
 * loop over several levels look their pieces up again in each round. Pictures checks nothing and
 * only saves images on request.
 */
#include "enemies/effects/WarningSingle.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/draw/Camera.h"
#include "engine/physics/Physics.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/run/PlatformController.h"
#include "ingame/SmallMap.h"
#include "ingame/pieces/DropablePlatform.h"
#include "ingame/pieces/MovableGround.h"
#include "ingame/pieces/MovablePlatform.h"
#include "ingame/pieces/ReflexPlane.h"
#include "ingame/traps/AutoSpawnBombTrap.h"
#include "ingame/traps/BeamTrap.h"
#include "ingame/traps/Breakables.h"
#include "weapons/damage/ShootableObjectController.h"

namespace {

class Pieces : public SmallMap {
protected:
    void OnTheRoad(const std::string& pieces) { Play(kRoad + pieces); }
    template <class T>
    static std::vector<T*> Flying() {
        std::vector<T*> all = Object::FindAllOfType<T>();
        std::erase_if(all, [](const T* one) { return !one->IS_ALIVE; });
        return all;
    }
    // Waits until no bomb is in the air before it waits for one, so a second call gives a later
    // throw and not the same bomb again. The result is nullptr if none comes before Until gives
    // up.
    static ZombieBomb* NextBomb() {
        Until([] { return Flying<ZombieBomb>().empty(); });
        return Until([] { return !Flying<ZombieBomb>().empty(); }) ? Flying<ZombieBomb>().front() : nullptr;
    }

    // There is no firm ground between 10 and 60, so whoever stands there is held up by the piece
    // under test alone.
    static constexpr char kGap[] = "ground -24 0 10\n chasm 10 0 60\n ground 60 0 99\n zone TriggerFinish 80 0 last\n";
};

TEST(PieceText, SaysWhatIsWrong) {
    // One text per kind of mistake: an unknown piece, an unknown setting, a word in place of a
    // number, a setting this piece doesn't take, a missing target and an unknown material.
    for (const char* text : {"piece anvil 1 2", "piece darts 1 2 colour 3", "piece darts 1 2 count many",
                             "piece magma 1 2 to 3 4", "piece firewall 1 2", "piece drop 1 2 of cheese"})
        EXPECT_THROW(Piece::Read(TextLine::Read("level", text).front()), std::invalid_argument) << text;
}

TEST_F(Pieces, TrapsTakeTheSettingsOfTheText) {
    OnTheRoad(
        "trap Laser 9 0 beam 3 delay 1 on 5 off 6\n trap BreakableWall 12 0 foot 1\n trap BreakableBox 15 2 falls 1");
    const auto* laser = Object::FindOfType<LaserTrap>();
    EXPECT_EQ((std::array{laser->m_Height, laser->m_TimeDelayStart, laser->m_TimeOn, laser->m_TimeOff}),
              (std::array{3.0f, 1.0f, 5.0f, 6.0f}));
    EXPECT_EQ(Object::FindOfType<WallBreakable>()->m_Height, 1);
    EXPECT_FALSE(Object::FindOfType<BreakableBox>()->IS_STATIC);
}

TEST_F(Pieces, DartsFlyInVolleysWhileTheHeroIsNear) {
    OnTheRoad("piece darts 40 0.8 turn 90 count 3 every 4 range 8");
    EXPECT_FALSE(Until([] { return !Flying<ZombieBulletController>().empty(); }, 5));
    // Now 7 away from the trap at 40, and so within its range of 8.
    Put({33, 0.1f});
    ASSERT_TRUE(Until([] { return Flying<ZombieBulletController>().size() == 3; }));
    // Shorter than the 4 seconds between volleys, so the loss below comes from a single volley of
    // three darts.
    Run(1.5);
    const float dart = 150 * GameDataManager::getInstance()->m_EnemyDMGScaleStats;
    EXPECT_NEAR(Lost(), 3 * dart, 1);
}

TEST_F(Pieces, ADartTrapOfTheLevelDataFiresSingleDartsAsItIsTurned) {
    OnTheRoad("trap Dart 5 4 turn -90");
    ASSERT_TRUE(Until([] { return !Flying<ZombieBulletController>().empty(); }));
    Run(0.5);
    ASSERT_EQ(Flying<ZombieBulletController>().size(), 1u);
    // A turn of -90 points along +x, while the volley test's turn of 90 sends its darts towards
    // -x, where its hero stands.
    EXPECT_NEAR(Flying<ZombieBulletController>().front()->m_MoveDirect.x, 1, 0.001f);
}

TEST_F(Pieces, ABombComesDownWhereTheLevelSaysAndItsSignIsInView) {
    const struct {
        const char* piece;
        float lands;
    } cases[] = {{"piece kegs 29 2 to 23 0", 23},
                 {"piece snowballs 33 1 to 25 0 range 20", 25}, // from beside the view
                 {"piece stones 24 6", 24},
                 {"piece ice 25 6", 25}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.piece);
        OnTheRoad(c.piece);
        Put({20, 0.1f});
        Run(1);
        const ZombieBomb* bomb = NextBomb();
        ASSERT_TRUE(bomb);
        Run(0.1);
        const auto* sign = Object::FindOfType<WarningSingle>();
        ASSERT_TRUE(sign);
        const Rect view = Camera::Main()->View();
        // The view without a margin of 0.7 at the left, the right and the bottom, and of 2.2 - 0.7
        // = 1.5 at the top.
        const Rect whole{view.x + 0.7f, view.y + 0.7f, view.w - 1.4f, view.h - 2.2f}; // and below the buttons
        EXPECT_TRUE(whole.Contains(sign->Position()))
            << sign->Position().x << " " << sign->Position().y << " in " << view.x << " to " << view.Top();
        // The bomb is still read after it is over: its last position is the place where it came
        // down.
        Until([&] { return !bomb->IS_ALIVE; });
        EXPECT_NEAR(bomb->Position().x, c.lands, 0.6f);
        EXPECT_LT(bomb->Position().y, 0.6f);
    }
}

TEST_F(Pieces, RandomThrowsDifferInHeightAndEndWithTheSpawning) {
    OnTheRoad("piece kegs 10 3 speed 6 every 2");
    // The two declarators are evaluated from left to right, and the second call waits until the
    // first keg is gone, so these are two different throws. The sideways speed is fixed by the
    // text; only the height of the throw varies.
    const Vec2 first = NextBomb()->m_RigidBody2D->Velocity(), second = NextBomb()->m_RigidBody2D->Velocity();
    EXPECT_EQ(first.x, 6);
    EXPECT_GT(std::abs(first.y - second.y), 0.5f);
    InGameManager::getInstance()->CAN_SPAWN_ENEMY = false;
    // NextBomb lets a keg that is still flying finish first, so nullptr here means that no new one
    // was thrown.
    EXPECT_FALSE(NextBomb());
}

TEST_F(Pieces, MagmaBurnsAsWideAsItIsWritten) {
    OnTheRoad("piece magma 20 0 wide 6");
    // A width of 6 around 20 covers 17 to 23, so 16.4 is just outside and 17.2 just inside. The
    // outside spot has to come first, while nothing has been lost yet.
    Put({16.4f, 0.05f});
    Run(1);
    EXPECT_EQ(Lost(), 0);
    Put({17.2f, 0.05f});
    Run(1);
    EXPECT_GT(Lost(), 0);
}

TEST_F(Pieces, APlatformWaitsForTheHeroAndThenShuttles) {
    OnTheRoad("trap MovablePlatform 40 3 to 44 3");
    const auto* lift = Object::FindOfType<MovablePlatform>();
    Run(1);
    EXPECT_EQ(lift->Position().x, 40);
    Put({30, 0.1f});
    // Each run of 2 seconds takes the platform across its 4 units, so it is found at the other end
    // each time. The third station shows that it turns at both ends.
    for (const float x : {44.0f, 40.0f, 44.0f}) {
        Run(2);
        EXPECT_NEAR(lift->Position().x, x, 0.15f);
    }
}

TEST_F(Pieces, TheHeroKeepsHisPlaceOnAPlatformThroughTurnsAndPauses) {
    // One route goes sideways, one straight up and one aslant.
    for (const char* route : {"to 20 0", "to 12 6", "to 18 4"}) {
        SCOPED_TRACE(route);
        Play(std::string(kGap) + "trap MovablePlatform 12 0 " + route);
        const auto* lift = Object::FindOfType<MovablePlatform>();
        Put(lift->Position() + Vec2{0, 0.3f});
        Run(0.5);
        // Measured once he has settled. All 200 steps are compared with this first offset, so a
        // small slip that adds up over the turns is noticed too.
        const Vec2 place = hero->Position() - lift->Position();
        for (int i = 0; i < 200; i++) {
            // Pauses at the steps 20, 70, 120 and 170 of a ride of 20 seconds.
            if (i % 50 == 20) PauseFor(1);
            Run(0.1);
            ASSERT_LT(Vec2::Distance(hero->Position() - lift->Position(), place), 0.25f) << i;
            ASSERT_TRUE(hero->Legs().IsOnGround()) << i;
        }
    }
}

TEST_F(Pieces, APlatformCarriesWhoeverStandsOnItWhateverHeDoes) {
    Play(std::string(kGap) + "trap MovablePlatform 12 0 to 20 0");
    GameDataManager::getInstance()->m_CurHero->m_NameCode = "Bob";
    scene->ReloadHeroTest();
    // The reload replaces the hero, so the pointer has to be fetched again before he is put on the
    // platform.
    hero = scene->m_Hero.Get();
    const auto* lift = Object::FindOfType<MovablePlatform>();
    Put(lift->Position() + Vec2{0, 0.3f});
    Run(0.5);
    const struct {
        const char* name;
        std::function<void()> does;
    } cases[] = {{"a lullaby", [] { Input::FeedKey(Key::E, true); }},
                 {"a smash", [] { Input::FeedKey(Key::R, true); }},
                 {"sleep", [&] { hero->DoSleepStart(2); }},
                 {"death", [&] { hero->DoDie(); }}};
    // Sleep lasts 2 seconds and is checked after 1.8, while he is still asleep. The 2 seconds at
    // the end of each round let the act pass before the next offset is taken. Death comes last,
    // since a dead hero could not do the others.
    for (const auto& c : cases) {
        const Vec2 place = hero->Position() - lift->Position();
        c.does();
        Run(1.8);
        EXPECT_LT(Vec2::Distance(hero->Position() - lift->Position(), place), 0.3f) << c.name;
        for (const Key key : {Key::E, Key::R}) Input::FeedKey(key, false);
        Run(2);
    }
}

TEST_F(Pieces, AFallFromWhatMovesLeadsBackToFirmGround) {
    for (const char* piece : {"trap MovablePlatform 30 0 to 34 0", "piece ground 30 0"}) {
        SCOPED_TRACE(piece);
        Play(std::string(kGap) + piece);
        Put({8, 0.5f});
        Run(1);
        // He has stood on firm ground at 8 first and on the moving piece last. After the fall he
        // has to be back at the firm ground, left of 10, and not at the place he stood on last.
        Put({30, 0.5f});
        Run(1);
        ASSERT_TRUE(hero->Legs().IsOnGround());
        hero->SetPosition({25, -2});
        ASSERT_TRUE(Until([&] { return hero->IsRespawning(); }));
        Run(7);
        EXPECT_LT(hero->Position().x, 10);
        EXPECT_TRUE(hero->Legs().IsOnGround());
    }
}

TEST_F(Pieces, APlatformDropsWhenItsEngineIsShotAndCrushesNobody) {
    OnTheRoad("piece drop 20 5");
    const auto* drop = Object::FindOfType<DropablePlatform>();
    Put({20, 0.1f});
    Run(1.5);
    EXPECT_EQ(drop->Position().y, 5);
    EXPECT_EQ(hero->Aim().FindAutoTarget(), drop->m_Engine->GetObject());
    // Leaves a single point of health: the platform has to stay up until the next hit takes that
    // one too.
    drop->m_Engine->DoHitted(drop->m_HP - 1);
    Run(1);
    EXPECT_EQ(drop->Position().y, 5);
    drop->m_Engine->DoHitted(1);
    Run(1.5);
    EXPECT_TRUE(drop->IS_LANDED);
    // The road is at 0, so a position of one thickness above it is the platform's upper side. The
    // hero at 20 was right below and must not have been pushed away.
    EXPECT_NEAR(drop->Position().y, DropablePlatform::kThickness, 0.05f);
    EXPECT_LT(Vec2::Distance(hero->Position(), {20, 0}), 0.1f);
}

TEST_F(Pieces, GroundSinksAndRisesWithTheHeroUntilItIsStopped) {
    Play(std::string(kGap) + "piece ground 30 9");
    auto* ground = Object::FindOfType<MovableGround>();
    Put({30, 9.1f});
    ground->StartMove(3, 2, MovableGround::MoveType::AutoMove);
    const struct {
        double after;
        // The times add up, so the checks come at 2.9, 13.1, 14.9, 25.1 and 28.4 seconds and find
        // the ground up, down, still down, up and still up. The equal neighbours show that it
        // rests at both ends.
        float height;
    } stations[] = {{2.9, 9}, {10.2, -1}, {1.8, -1}, {10.2, 9}, {3.3, 9}};
    for (const auto& [after, height] : stations) {
        Run(after);
        EXPECT_NEAR(ground->Position().y, height, 0.01f);
        EXPECT_NEAR(hero->Position().y, height, 0.1f);
    }
    Run(2);
    // Stopped on its way down, below 8 but not yet at the lower end, so that staying put for 30
    // seconds means something.
    ground->StopMove();
    const float stopped = ground->Position().y;
    EXPECT_LT(stopped, 8);
    Run(30);
    EXPECT_EQ(ground->Position().y, stopped);
}

TEST_F(Pieces, GroundGoesWhereItIsToldUnlessItIsThatHighAlready) {
    Play(std::string(kGap) + "piece ground 30 0");
    auto* ground = Object::FindOfType<MovableGround>();
    // The target is 5 units to the side but only 0.1 higher than the ground is now. The height
    // alone decides, so this order is ignored.
    ground->StartMove(35, 0.1f, 1);
    EXPECT_FALSE(ground->m_IsMoving);
    ground->StartMove(30, -6, 1);
    Run(1);
    // Given while the ground is still under way to (30, -6); the new target replaces the old one.
    ground->StartMove(33, 4, 2); // instead
    Run(4);
    EXPECT_EQ(ground->Position(), (Vec2{33, 4}));
    EXPECT_FALSE(ground->m_IsMoving);
}

TEST_F(Pieces, ABounceSurfaceFacesAsItIsTurnedAndThrowsEnemiesBackOnceItIsSolid) {
    OnTheRoad("piece bounce 20 5 turn 90 wide 10");
    const auto* plane = Object::FindOfType<ReflexPlane>();
    EXPECT_LT(Vec2::Distance(plane->m_Normal, {-1, 0}), 0.001f);
    for (const bool isSolid : {false, true}) {
        plane->m_Collider->m_IsTrigger = !isSolid;
        Object* diver = Object::Create("diver");
        diver->SetLayer(Layers::Index("Zombie"));
        diver->SetPosition({16, 5});
        diver->AddComponent<CircleCollider>();
        auto* body = diver->AddComponent<Body>();
        body->m_GravityScale = 0;
        // Full bounce and no gravity keep the sideways speed at 10, so only its sign can change.
        // From 16 the diver reaches the plane at 20 after about 0.4 seconds, at a height near 5.8,
        // which is within the 0 to 10 that the upright plane covers.
        body->m_Bounce = 1;
        body->SetVelocity({10, 2});
        Run(1);
        EXPECT_NEAR(body->Velocity().x, isSolid ? -10 : 10, 0.1f);
    }
}

// PICTURES=/tmp build/tests --gtest_filter='Pieces.Pictures'
TEST_F(Pieces, Pictures) {
    if (!std::getenv("PICTURES")) GTEST_SKIP() << "set PICTURES to a folder";
    const std::pair<const char*, const char*> scenes[] = {
        {"throwers", "block 29 5 3 5\n piece darts 29 0.9\n piece kegs 30 6 to 24 0\n piece snowballs 15 1 to 23 0"},
        {"droppers",
         "block 12 8 20 1.5\n piece stones 23 5.5\n piece ice 27 5.5\n piece magma 25 0 wide 5\n"
         "trap UnBreakableBox 15 0\n trap BreakableBox 16 0\n trap Ball 17.5 0.5\n trap BreakableWall 30 0"},
        {"platforms", "trap MovablePlatform 14 2.5 to 19 4\n piece drop 25 5\n piece ground 29 2 wide 3"},
        {"snowball", "piece snowball 12 0 delay 0 speed 1"},
        {"firewall", "piece firewall 15 0 to 99 0 delay 0 speed 1"}};
    for (const auto& [name, pieces] : scenes) {
        Play(kRoad + std::string(pieces));
        // Hides the interface so that the pictures show the level alone.
        for (auto* canvas : Object::FindAllOfType<Canvas>()) canvas->SetEnabled(false);
        Put({20, 0.1f});
        for (int i = 0; i < 6; i++) {
            // Of these scenes only "platforms" has such a piece. Its engine is shot before the
            // fourth picture, so 0 to 2 show it hanging and 3 to 5 show what follows.
            if (auto* drop = Object::FindOfType<DropablePlatform>(); drop && i == 3) drop->m_Engine->DoHitted(1e6f);
            Run(0.45);
            TakePicture(std::string(name) + std::to_string(i));
        }
    }
}

}
