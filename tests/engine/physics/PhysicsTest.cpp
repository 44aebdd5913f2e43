/*
 * Runs the physics engine in a small World, one fixed step per frame, and checks who met whom,
 * where bodies end up and what queries answer. Static helpers build colliders and bodies, Steps
 * lets time pass, and the assertions read positions or the trace. Witness components append
 * contacts to the shared s_Trace; StepAndTell empties it before its step, so whatever a change
 * causes at once has to be read before that call.
 */
#include <gtest/gtest.h>

#include "engine/physics/Physics.h"

namespace {

// Reads "a+b " when a is told that b came and "a-b " when it is told that b left. Entries end in a
// space, so the expected strings do too, and their order is the order of the calls.
std::string s_Trace;

// Writes down whom its object's colliders met and left.
class Witness : public Component {
    COMPONENT(Witness)
public:
    std::function<void(Collider&)> onEnter;
    void OnTriggerEnter(Collider& other) override {
        s_Trace += GetObject()->Name() + "+" + other.GetObject()->Name() + " ";
        // Comes after the entry is written, so a callback that takes objects away still leaves its
        // own meeting in the trace.
        if (onEnter) onEnter(other);
    }
    void OnTriggerExit(Collider& other) override {
        s_Trace += GetObject()->Name() + "-" + other.GetObject()->Name() + " ";
    }
};
REFLECT_COMPONENT(Witness, Component, FIELDS(), METHODS())

class PhysicsTest : public ::testing::Test {
protected:
    PhysicsTest() {
        s_Trace.clear();
        Physics::SetGravity({0, -30});
    }
    static Collider* Trigger(const char* name, Vec2 at, Vec2 size = {1, 1}) {
        auto* box = Object::Create(name)->AddComponent<BoxCollider>();
        box->m_IsTrigger = true;
        box->m_Size = size;
        box->SetPosition(at);
        return box;
    }
    static Collider* Ground(Vec2 at, Vec2 size) {
        auto* box = Object::Create("ground")->AddComponent<BoxCollider>();
        box->m_Size = size;
        box->GetObject()->SetLayer(Layers::Index("Ground"));
        box->SetPosition(at);
        return box;
    }
    // A dynamic body with an upright capsule, 0.8 wide and 2 high.
    static Body* Runner(Vec2 at, const char* layer = "Hero") {
        Object* object = Object::Create("runner");
        object->SetPosition(at);
        object->SetLayer(Layers::Index(layer));
        object->AddComponent<CapsuleCollider>()->m_Size = {0.8f, 2};
        return object->AddComponent<Body>();
    }
    void Steps(int count) {
        // A frame as long as the fixed delta of 0.02 s stands for one physics step, so 25 make
        // half a second.
        for (int i = 0; i < count; i++) world.Frame(Time::kFixedDelta);
    }
    std::string StepAndTell() {
        s_Trace.clear();
        Steps(1);
        return s_Trace;
    }
    World world;
};

// The boxes are 1 wide and overlap from about i = 10 to 30. The contact lasts some twenty steps
// and must still be told once per side; the last place, 1.9, is clear of b.
TEST_F(PhysicsTest, ColliderMovedByCodeMeetsOnceAndLeavesOnce) {
    Collider* a = Trigger("a", {-2, 0});
    a->GetObject()->AddComponent<Witness>();
    Trigger("b", {0, 0})->GetObject()->AddComponent<Witness>();
    for (int i = 0; i < 40; i++) {
        a->SetPosition({-2 + static_cast<float>(i) * 0.1f, 0});
        Steps(1);
    }
    EXPECT_EQ(s_Trace, "a+b b+a a-b b-a ");
}

// Rows build on one another, so their order matters. Switching off ends a contact within the call,
// while switching on, a new size and destruction are noticed by the next step. The second
// StepAndTell proves that nothing is told twice. Only b has a Witness, so the trace shows its side
// alone.
TEST_F(PhysicsTest, SwitchingOnAndOffInPlaceStartsAndEndsAContact) {
    Collider* a = Trigger("a", {0, 0});
    Trigger("b", {0.7f, 0})->GetObject()->AddComponent<Witness>();
    Steps(1);
    const struct {
        const char* what;
        std::function<void()> change;
        const char* atOnce;
        const char* nextStep;
    } cases[] = {
        {"collider off", [&] { a->SetEnabled(false); }, "b-a ", ""},
        {"collider on", [&] { a->SetEnabled(true); }, "", "b+a "},
        {"object off", [&] { a->SetActive(false); }, "b-a ", ""},
        {"object off and on", [&] { a->SetActive(true); }, "", "b+a "},
        {"reused within a frame",
         [&] {
             a->SetActive(false);
             a->SetActive(true);
         },
         "b-a ", "b+a "},
        {"shrunk",
         [&] {
             static_cast<BoxCollider*>(a)->m_Size = {0.1f, 0.1f};
         },
         "", "b-a "},
        {"grown",
         [&] {
             static_cast<BoxCollider*>(a)->m_Size = {1, 1};
         },
         "", "b+a "},
        {"destroyed", [&] { Object::Destroy(a->GetObject()); }, "", "b-a "},
    };
    for (const auto& c : cases) {
        s_Trace.clear();
        c.change();
        EXPECT_EQ(s_Trace, c.atOnce) << c.what;
        EXPECT_EQ(StepAndTell(), c.nextStep) << c.what;
        EXPECT_EQ(StepAndTell(), "") << c.what;
    }
}

TEST_F(PhysicsTest, ContactsOfChildrenReachTheirBodysObject) {
    Object* hero = Object::Create("hero");
    // Without gravity hero stays at the origin, and its own circle of radius 0.5 is far from the
    // coin at 3. So "hero+coin" can only come from the hand, which has no Body of its own.
    hero->AddComponent<Body>()->m_GravityScale = 0;
    hero->AddComponent<Witness>();
    Object* hand = Object::Create("hand", hero);
    hand->AddComponent<Witness>();
    hand->AddComponent<CircleCollider>()->m_IsTrigger = true;
    hero->AddComponent<CircleCollider>()->m_IsTrigger = true; // they don't meet each other
    hand->SetPosition({3, 0});
    Trigger("coin", {3, 0});
    EXPECT_EQ(StepAndTell(), "hand+coin hero+coin ");
}

// Contacts are told nearest first, though the boxes are made in another order. While hearing of
// "1", the callback destroys "2", switches "3" off and adds a collider: the first two may not be
// told of any more, and the round must go on to "4" and "5".
TEST_F(PhysicsTest, WhoIsToldMayTakeAnythingAway) {
    Collider* blast = Trigger("blast", {0, 0}, {20, 1});
    std::vector<Collider*> found;
    for (float x : {3, 2, 1, 4, 5}) {
        const std::string name(1, static_cast<char>('0' + x));
        found.push_back(Trigger(name.c_str(), {x, 0}, {0.1f, 1}));
    }
    auto* witness = blast->GetObject()->AddComponent<Witness>();
    witness->onEnter = [&](Collider& other) {
        if (&other != found[2]) return;
        Object::Destroy(found[1]->GetObject()); // the nearest takes "2" and "3" away
        found[0]->SetActive(false);
        Ground({100, 0}, {1, 1});
    };
    EXPECT_EQ(StepAndTell(), "blast+1 blast+4 blast+5 ");
    witness->onEnter = nullptr;
    s_Trace.clear();
    // Destruction waits for the next frame, so "4" still counts as touched when blast is switched
    // off, and its exit is told too.
    Object::Destroy(found[3]->GetObject());
    blast->SetEnabled(false);
    EXPECT_EQ(s_Trace, "blast-1 blast-4 blast-5 ");
}

// The bullet hears first and switches itself off in its callback. The wall is still told of the
// meeting before either exit, so its entries stay paired.
TEST_F(PhysicsTest, BothSidesHearOfABulletThatTakesItselfAway) {
    Trigger("bullet", {0, 0})->GetObject()->AddComponent<Witness>()->onEnter = [](Collider&) {
        Object::Find("bullet")->SetActive(false);
    };
    Trigger("wall", {0, 0})->GetObject()->AddComponent<Witness>();
    EXPECT_EQ(StepAndTell(), "bullet+wall wall+bullet bullet-wall wall-bullet ");
}

// Speeds of 20, 40 and 60 move the bullet 0.4, 0.8 or 1.2 per step, while bullet and target
// together are only 0.14 wide. End places alone would miss many targets, so the way between two
// steps has to count.
TEST_F(PhysicsTest, FastBulletsMissNothing) {
    int hits = 0;
    constexpr int kShots = 200;
    for (int i = 0; i < kShots; i++) {
        const float speed = 20 + static_cast<float>(i % 3) * 20, shift = static_cast<float>(i) * 0.013f;
        Collider* target = Trigger("target", {5 + shift, 0}, {0.04f, 1});
        Collider* bullet = Trigger("bullet", {0, 0}, {0.1f, 0.1f});
        bullet->GetObject()->AddComponent<Witness>();
        s_Trace.clear();
        for (int step = 0; step < 25; step++) {
            Steps(1);
            bullet->SetPosition(bullet->Position() + Vec2{speed * 0.02f, 0});
        }
        hits += s_Trace == "bullet+target bullet-target ";
        Object::Destroy(target->GetObject());
        Object::Destroy(bullet->GetObject());
        Steps(1);
    }
    EXPECT_EQ(hits, kShots);
}

// A long jump is taken as a new place and not as a flight: going from 0 to 10 doesn't meet
// "between" at 5.
TEST_F(PhysicsTest, WhatIsPlacedElsewhereMeetsNothingOnTheWay) {
    Trigger("between", {5, 0});
    Collider* hero = Trigger("hero", {0, 0});
    hero->GetObject()->AddComponent<Witness>();
    Steps(1);
    hero->SetPosition({10, 0});
    EXPECT_EQ(StepAndTell(), "");
    hero->SetActive(false); // pooled, and placed by its next user
    hero->SetPosition({6, 0});
    hero->SetActive(true);
    // The way from 6 to 3.5 crosses "between", but hero was switched on since the last step, so it
    // doesn't count. At 3.5 hero ends at x = 4, short of the edge at 4.5.
    hero->SetPosition({3.5f, 0});
    EXPECT_EQ(StepAndTell(), "");
}

// The capsule's feet start at 0.6, just above the ground's top at 0.5. On solid ground it rests
// near y = 1.5, otherwise 30 steps of free fall take it more than 5 down, so 1.4 tells the two
// apart.
TEST_F(PhysicsTest, LayersDecideWhoIsSolid) {
    const struct {
        const char *mover, *ground;
        bool isSolid;
    } cases[] = {{"Hero", "Ground", true},       {"Zombie", "Platform", true},  {"Coin", "Ground", true},
                 {"Bomb", "Ground", true},       {"Hero", "EnemyWall", false},  {"Zombie", "EnemyWall", true},
                 {"Hero", "HeroWall", true},     {"Zombie", "HeroWall", false}, {"Hero", "Zombie", false},
                 {"HeroHitBox", "Ground", false}};
    for (const auto& c : cases) {
        Collider* ground = Ground({0, 0}, {10, 1});
        ground->GetObject()->SetLayer(Layers::Index(c.ground));
        Body* body = Runner({0, 1.6f}, c.mover);
        Steps(30);
        EXPECT_EQ(body->Position().y > 1.4f, c.isSolid) << c.mover << " on " << c.ground;
        Object::Destroy(ground->GetObject());
        Object::Destroy(body->GetObject());
        Steps(1);
    }
    EXPECT_THROW(Layers::Index("Nowhere"), std::logic_error);
}

TEST_F(PhysicsTest, BodiesDoWhatTheirFieldsSay) {
    Body* still = Runner({0, 50});
    still->SetSimulated(false);
    Body* flying = Runner({10, 50});
    flying->SetGravityScale(0);
    flying->SetVelocity({1, 0});
    Body* half = Runner({20, 50});
    half->SetGravityScale(0.5f);
    Body* frozen = Runner({30, 50});
    frozen->m_FreezeY = true;
    frozen->AddForce({2, 5});
    Body* spinning = Runner({40, 50});
    spinning->SetSpin(360);
    Body* held = Runner({50, 50});
    held->SetType(BodyType::Static);
    Body* hanging = Runner({52, 50});
    held->JoinTo(*hanging);
    Steps(25); // half a second
    EXPECT_EQ(still->Position(), (Vec2{0, 50}));
    EXPECT_NEAR(flying->Position().x, 10.5f, 0.01f);
    EXPECT_EQ(flying->Position().y, 50);
    // Half of gravity's 30 falls 1.875 in half a second. Adding it up in 25 steps may give 1.95
    // instead, which the tolerance allows.
    EXPECT_NEAR(half->Position().y, 50 - 15 * 0.25f / 2, 0.1f);
    EXPECT_EQ(frozen->Position().y, 50);
    // The force acts as a single change of speed by 2, so x gains 1 in half a second.
    EXPECT_NEAR(frozen->Position().x, 31, 0.01f);
    EXPECT_NEAR(std::abs(DeltaAngle(0, spinning->GetObject()->Rotation())), 180, 1);
    EXPECT_EQ(held->Position(), (Vec2{50, 50}));
    EXPECT_NEAR(hanging->Position().y, 50, 0.05f);

    Body* stone = Runner({60, 50});
    stone->SetType(BodyType::Kinematic);
    stone->SetSimulated(false);
    Steps(1);
    stone->SetPosition({61, 50});
    Steps(1);
    stone->SetSimulated(true);
    stone->SetVelocity({0, 1});
    Steps(50);
    EXPECT_NEAR(Vec2::Distance(stone->Position(), {61, 51}), 0, 0.01f) << "from where it was put while it was off";

    held->CutJoint();
    held->SetType(BodyType::Dynamic);
    still->SetSimulated(true);
    Steps(25);
    EXPECT_LT(held->Position().y, 49);
    EXPECT_LT(hanging->Position().y, 49);
    EXPECT_LT(still->Position().y, 49);
}

// Falling 2.5 gives a speed of about 12.2, and 0.8 of it sends the ball up at about 9.8. The first
// bounce comes after some 20 steps, within the 30 watched.
TEST_F(PhysicsTest, BallsBounceAndRoll) {
    Ground({0, -0.5f}, {40, 1});
    Object* object = Object::Create("ball");
    object->SetPosition({0, 3});
    object->AddComponent<CircleCollider>();
    Body* ball = object->AddComponent<Body>();
    ball->m_Bounce = 0.8f;
    ball->m_Friction = 1;
    ball->m_CanRotate = true;
    float fastest = 0;
    for (int i = 0; i < 30; i++) {
        Steps(1);
        fastest = std::max(fastest, ball->Velocity().y);
    }
    EXPECT_GT(fastest, 7);
    Steps(300);
    ball->SetVelocity({2, 0});
    Steps(100);
    // Rolling at 2 with radius 0.5 would be about 229 degrees per second, negative when going
    // right. The bound leaves room for speed lost while sliding.
    EXPECT_LT(ball->Spin(), -90) << "friction turns it";
}

// Standing height is the platform's top at 3.2 plus 1 for half the capsule. A jump at 18 rises 18
// * 18 / 60 = 5.4, which lifts the feet well above that top.
TEST_F(PhysicsTest, PlatformsAreOpenFromBelow) {
    Ground({0, -0.5f}, {20, 1});
    Collider* platform = Ground({0, 3}, {6, 0.4f});
    platform->m_IsOneWay = true;
    Body* runner = Runner({0, 1});
    Steps(20);
    runner->SetVelocityY(18);
    Steps(80);
    EXPECT_NEAR(runner->Position().y, 4.2f, 0.03f) << "through it and onto it";
    Collider* feet = runner->GetComponent<Collider>();
    EXPECT_TRUE(feet->IsTouchingLayers(Layers::Mask({"Ground"})));
    EXPECT_TRUE(feet->IsTouching(*platform));

    Collider::Ignore(*feet, *platform);
    Steps(60);
    EXPECT_NEAR(runner->Position().y, 1, 0.03f) << "dropped through it";
    EXPECT_FALSE(feet->IsTouching(*platform));
    Collider::Ignore(*feet, *platform, false);
    runner->SetVelocityY(18);
    Steps(80);
    EXPECT_NEAR(runner->Position().y, 4.2f, 0.03f);
}

// The test gives the sideways speed itself, so following the lift up and down is left to physics.
// The lift's downward acceleration peaks at 1.5 * 4 = 6, less than gravity's 30, so the runner can
// stay on it.
TEST_F(PhysicsTest, MovingGroundCarriesWhatStandsOnIt) {
    Collider* lift = Ground({0, 0}, {4, 0.4f});
    Body* runner = Runner({0, 1.2f});
    float slip = 0, gap = 0;
    for (int i = 0; i < 300; i++) {
        const float t = static_cast<float>(i) * 0.02f;
        const Vec2 before = lift->Position();
        lift->SetPosition({3 * std::sin(t), 1.5f * std::sin(t * 2)});
        runner->SetVelocityX((lift->Position().x - before.x) / 0.02f); // as a hero does
        Steps(1);
        slip = std::max(slip, std::abs(runner->Position().x - lift->Position().x));
        gap = std::max(gap, std::abs(runner->Position().y - lift->Position().y - 1.2f));
    }
    EXPECT_LT(slip, 0.1f);
    EXPECT_LT(gap, 0.1f);
}

// Tiles side by side make a flat floor with a seam at each whole number. 450 steps of 0.18 cover
// 81 of the 100 laid out ahead, and a step shorter than 0.162 counts as a stumble.
TEST_F(PhysicsTest, NobodyStumblesOverTheSeamsOfTheGround) {
    for (int i = -2; i < 100; i++) Ground({static_cast<float>(i) + 0.5f, -0.5f}, {1, 1});
    for (bool isBox : {false, true}) {
        Body* runner = Runner({0, 1.02f});
        if (isBox) {
            Object::DestroyComponent(runner->GetComponent<CapsuleCollider>());
            runner->GetObject()->AddComponent<BoxCollider>()->m_Size = {0.8f, 2};
        }
        int stumbles = 0;
        for (int i = 0; i < 450; i++) {
            const float x = runner->Position().x;
            runner->SetVelocityX(9);
            if (i % 37 == 0) runner->SetVelocityY(5);
            Steps(1);
            stumbles += runner->Position().x - x < 9 * 0.02f * 0.9f;
        }
        EXPECT_EQ(stumbles, 0) << (isBox ? "box" : "capsule");
        Object::Destroy(runner->GetObject());
    }
}

// The three shapes are 1 across, so along the x axis they begin at 2.5, 4.5 and 6.5. The direction
// {2, 0} is longer than 1, and distances still come out in world units.
TEST_F(PhysicsTest, QueriesAnswerNearestFirst) {
    Collider* second = Trigger("second", {5, 0});
    Collider* first = Ground({3, 0}, {1, 1});
    Collider* third = Object::Create("third")->AddComponent<CircleCollider>();
    third->SetPosition({7, 0});
    const std::uint32_t ground = Layers::Mask({"Ground"});

    const auto hits = Physics::RayCastAll({0, 0}, {2, 0}, 10);
    ASSERT_EQ(hits.size(), 3u);
    EXPECT_EQ(hits[0].collider, first);
    EXPECT_EQ(hits[1].collider, second);
    EXPECT_EQ(hits[2].collider, third);
    EXPECT_NEAR(hits[0].distance, 2.5f, 0.001f);
    EXPECT_NEAR(hits[2].point.x, 6.5f, 0.001f);
    EXPECT_NEAR(hits[0].normal.x, -1, 0.001f);

    EXPECT_EQ(Physics::RayCast({10, 0}, {-1, 0}, 10, ground).collider, first);
    EXPECT_FALSE(Physics::RayCast({0, 0}, {1, 0}, 2));
    EXPECT_FALSE(Physics::RayCast({0, 0}, {0, 0}, 10)) << "no direction, no way";
    EXPECT_NEAR(Physics::BoxCast({0, 0.6f}, {1, 0.5f}, 0, {1, 0}, 10).distance, 2, 0.001f);
    // The circle's front ends at 4.5, exactly where second begins, and a bare touch counts.
    EXPECT_EQ(Physics::CircleCastAll({0, 0}, 0.5f, {1, 0}, 4).size(), 2u);
    EXPECT_EQ(Physics::OverlapPoint({5.2f, 0.2f}), second);
    EXPECT_EQ(Physics::OverlapCircle({4.1f, 0}, 1), (std::vector<Collider*>{second, first}));
    EXPECT_EQ(Physics::OverlapBox({5, 0}, {6, 0.2f}).size(), 3u);
    EXPECT_EQ(Physics::Overlap(*second), std::vector<Collider*>{});
    EXPECT_NEAR(third->ClosestPoint({7, 3}).y, 0.5f, 0.001f);
    EXPECT_EQ(second->ClosestPoint({5.1f, 0}), (Vec2{5.1f, 0}));

    second->SetPosition({3, 0}); // they see it at once
    EXPECT_EQ(Physics::Overlap(*second), std::vector<Collider*>{first});
    first->SetActive(false);
    Object::Destroy(third->GetObject());
    EXPECT_EQ(Physics::RayCastAll({0, 0}, {1, 0}, 10).size(), 1u);
}

// The scale of -2 puts hand at x = -2 and its offset another 1 to the left, so the box is 2 wide
// around -3. Bounds must keep a positive width, counted from the left edge at -4.
TEST_F(PhysicsTest, MirroredAndScaledObjectsKeepTheirShapesInPlace) {
    Object* holder = Object::Create("holder");
    holder->SetLocalScale({-2, 2});
    Object* hand = Object::Create("hand", holder);
    hand->SetLocalPosition({1, 0});
    hand->AddComponent<BoxCollider>()->m_Offset = {0.5f, 0};
    EXPECT_EQ(hand->GetComponent<Collider>()->Bounds(), (Rect{-4, -1, 2, 2}));
    EXPECT_TRUE(Physics::OverlapPoint({-3.9f, 0.9f}));
}

// The scene's object goes and the kept one stays, which hears of the exit in the first step after
// loading.
TEST_F(PhysicsTest, ADestroyedSceneEndsContactsOfWhatPersists) {
    Collider* manager = Trigger("manager", {0, 0});
    manager->GetObject()->AddComponent<Witness>();
    Object::KeepAcrossScenes(manager->GetObject());
    Trigger("old", {0, 0});
    EXPECT_EQ(StepAndTell(), "manager+old ");
    world.LoadScene("next", [] {});
    EXPECT_EQ(StepAndTell(), "manager-old ");
}

// Crates 1 wide and only 0.4 apart sideways topple over each other, so a different order of
// solving would show. Places are compared as exact floats.
TEST(PhysicsOrder, TheSameFightRunsTheSameWayTwice) {
    const auto fight = [] {
        World world;
        for (int i = 0; i < 20; i++) {
            Object* object = Object::Create("crate");
            object->SetPosition({static_cast<float>(i % 4) * 0.4f, static_cast<float>(i)});
            object->SetLayer(Layers::Index(i < 4 ? "Ground" : "PhysicsObject"));
            object->AddComponent<BoxCollider>();
            if (i >= 4) object->AddComponent<Body>()->m_CanRotate = true;
        }
        world.Run(3, Time::kFixedDelta);
        std::vector<float> places;
        for (Collider* collider : Object::FindAllOfType<Collider>())
            places.insert(places.end(), {collider->Position().x, collider->Position().y});
        return places;
    };
    const auto first = fight();
    const std::vector<std::string> elsewhere(100, std::string(100, 'x')); // other addresses in the second one
    EXPECT_EQ(first, fight());
}

}
