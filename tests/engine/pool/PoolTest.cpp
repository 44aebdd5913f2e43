/*
 * Checks that a pool hands objects out again in the state of their original, and drops those that
 * were destroyed meanwhile. Shot notes in OnEnable how often and where it was switched on, and
 * with a life it asks there for its own delayed return.
 */
#include "engine/pool/Pool.h"

#include <gtest/gtest.h>

namespace {

class Shot : public Component {
    COMPONENT(Shot)
public:
    int uses = 0;
    Vec2 enabledAt;
    float m_Life = 0;
    void OnEnable() override {
        uses++;
        enabledAt = Position();
        if (m_Life > 0) Pool::Return(GetObject(), m_Life);
    }
};
// Listed so that spawned copies take m_Life over from the original, which a test sets.
REFLECT_COMPONENT(Shot, Component, FIELDS(m_Life), METHODS())

class PoolTest : public ::testing::Test {
protected:
    PoolTest() : original(Object::Create("shot", world.Templates())->AddComponent<Shot>()) {}
    // Declared before original, whose initializer already needs the world's templates.
    World world;
    Ref<Shot> original;
};

TEST_F(PoolTest, ObjectsAreReusedAndPlacedBeforeTheyAreSwitchedOn) {
    Pool::Prepare(*original->GetObject(), 2);
    Object* gun = Object::Create("gun");
    Shot* first = Pool::Spawn(original, {1, 2}, gun);
    EXPECT_EQ(first->uses, 1);
    EXPECT_EQ(first->enabledAt, (Vec2{1, 2}));
    EXPECT_EQ(first->GetObject()->Parent(), gun);
    first->GetObject()->SetLocalScale(5);
    Pool::Return(first->GetObject());
    Pool::Return(first->GetObject()); // twice does no harm
    EXPECT_TRUE(Pool::IsInBin(first->GetObject()));
    EXPECT_FALSE(first->IsLive());

    Shot* again = Pool::Spawn(original, {3, 4});
    EXPECT_EQ(again, first);
    EXPECT_EQ(again->enabledAt, (Vec2{3, 4}));
    EXPECT_EQ(again->GetObject()->LocalScale(), (Vec2{1, 1}));
    EXPECT_EQ(again->GetObject()->Parent(), world.Scene());
    // Had the second Return put first into the bin twice, one of these two would get it again.
    EXPECT_NE(Pool::Spawn(original), first);
    EXPECT_NE(Pool::Spawn(original), first) << "an empty bin makes more";
}

// The first use asks for a return at 1.0 and the second, begun at 0.6, for one at 1.6. So the shot
// must be active at 1.2 and back in its bin at 1.8.
TEST_F(PoolTest, ADelayedReturnDoesNotTakeTheNextUsersObject) {
    original->m_Life = 1; // asked for at each use, from the first on
    Object* shot = Pool::Spawn(original)->GetObject();
    world.Run(0.6);
    Pool::Return(shot);
    ASSERT_EQ(Pool::Spawn(original)->GetObject(), shot);
    world.Run(0.6);
    EXPECT_TRUE(shot->IsActive());
    world.Run(0.6);
    EXPECT_TRUE(Pool::IsInBin(shot));
}

TEST_F(PoolTest, BinsForgetWhatWentWithItsParentOrItsScene) {
    Object* enemy = Object::Create("enemy");
    Pool::Spawn(original, {}, enemy);
    Object::Destroy(enemy);
    Pool::Prepare(*original->GetObject(), 3);
    world.LoadScene("next", [] {});
    world.Frame(0.01);
    Shot* shot = Pool::Spawn(original);
    world.Frame(0.01);
    EXPECT_TRUE(shot->IsLive());

    Ref<Object> stranger = Object::Create("stranger");
    Pool::Return(stranger.Get());
    Pool::Return(shot->GetObject());
    Ref<Shot> idle = shot;
    Pool::Clear();
    world.Frame(0.01);
    EXPECT_FALSE(stranger);
    EXPECT_FALSE(idle);
}

}
