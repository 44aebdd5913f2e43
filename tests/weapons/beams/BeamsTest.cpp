/*
 * Tests the weapons that draw lines: the steady beam, the lightning and the brief line of a shot,
 * along with the casing that a shot throws out. The objects are made from their templates and
 * driven directly, without a gun. What they do is read from the damage taken, from the ends of the
 * LineRenderers and from whether the pool has them back.
 */
#include "engine/draw/Renderers.h"
#include "engine/pool/Pool.h"
#include "heroes/Field.h"
#include "weapons/beams/BeamController.h"
#include "weapons/beams/ElectricFireController.h"
#include "weapons/beams/LineController.h"
#include "weapons/effects/ShotVisuals.h"

namespace {

class Beams : public Field {
protected:
    // T must sit on the template's root object, as GetComponent is asked there.
    template <class T>
    static T* Place(const char* name, Vec2 place) {
        return Object::Instantiate(Template(Text("Weapon/Beams/") + name), place)->GetComponent<T>();
    }
    static std::vector<LineRenderer*> Lines() { return Object::FindAllOfType<LineRenderer>(); }
};

TEST_F(Beams, HurtTheFirstOneAheadOfTheirHero) {
    Play(Model());
    Object::Instantiate(Template("GameCamera")); // its box is all around
    const ZombieController *first = Enemy({4, 1}), *second = Enemy({6, 1});
    auto* beam = Place<BeamController>("Beam", {0, 1});
    beam->mHero = hero;
    world.Run(0.3);
    EXPECT_EQ(Taken(first), 0);
    beam->StartShoot();
    // A single frame is enough for one hit of 10. The line ends at 3.5, half a metre before the
    // middle of the enemy at 4, and so never gets to the second one.
    world.Frame(0.02);
    EXPECT_FLOAT_EQ(Taken(first), 10);
    ASSERT_EQ(Lines().size(), 1u);
    EXPECT_NEAR(Lines()[0]->m_To.x, 3.5f, 0.05f);
    Pause(1);
    EXPECT_FLOAT_EQ(Taken(first), 10);
    world.Run(0.3);
    TakePicture("beam");
    EXPECT_EQ(Taken(second), 0);
}

// The wall is 1 wide around x = 3, so the lower beam ends at 2.5. It reaches up to y = 1.5, and
// the upper beam at y = 3 passes over it to its full length. Starting and ending the first beam
// does the same to its subBeam.
TEST_F(Beams, EndAtWallsAndGoOutTogether) {
    Ground({3, 1}, {1, 1});
    const ZombieController* behind = Enemy({5, 1});
    auto* beam = Place<BeamController>("Beam", {0, 1});
    beam->subBeam = Place<BeamController>("Beam", {0, 3});
    world.Run(0.1);
    beam->StartShoot();
    world.Run(0.1);
    std::vector<float> ends;
    // Rounded to tenths, since the matcher compares exactly; the order in which the lines are
    // found doesn't matter.
    for (const LineRenderer* line : Lines()) ends.push_back(std::round(line->m_To.x * 10) / 10);
    EXPECT_THAT(ends, testing::UnorderedElementsAre(2.5f, beam->maxLenght));
    EXPECT_EQ(Taken(behind), 0);
    beam->EndShoot();
    EXPECT_THAT(Lines(), testing::IsEmpty());
}

TEST_F(Beams, LightningCracklesUntilItIsEnded) {
    auto* fire = Place<ElectricFireController>("ElectricFire", {0, 2});
    // A lambda, because the three signs have to be read afresh after the end.
    const auto signs = [&] {
        return std::array{fire->m_LightingPath->m_Line->m_IsVisible, fire->m_EmissionSound->IsPlaying(),
                          fire->m_EmissionParticleSystem->IsPlaying()};
    };
    world.Run(0.3);
    EXPECT_THAT(signs(), testing::Each(true));
    TakePicture("lightning");
    fire->DoEndFire();
    world.Run(0.5);
    EXPECT_THAT(signs(), testing::Each(false));
}

TEST_F(Beams, AShotsLineIsBriefAndItsCasingFliesBack) {
    Ground({0, -0.5f}, {60, 1});
    const CartoucheController* casing = CartoucheController::SpawnCartouche(
        *Template("Weapon/Shots/Cartouche").GetComponent<CartoucheController>(), {0, 1}, MoveDirect::Right);
    world.Run(0.1);
    EXPECT_NEAR(casing->Position().x, -0.25f, 0.06f);
    EXPECT_GT(casing->Position().y, 1);

    const BulletLine* line =
        BulletLine::Spawn(*Template("Weapon/Shots/BulletLine").GetComponent<BulletLine>(), {8, 2}, MoveDirect::Left);
    // A shot to the left from x = 8 ends at -2, so the line is 10 long.
    EXPECT_EQ(line->m_LineController->m_Line->m_To, Vec2(-2, 2));
    TakePicture("shot-line");
    world.Run(0.15);
    // Both objects go back to the pool instead of being destroyed, so their pointers can still be
    // asked here.
    EXPECT_TRUE(Pool::IsInBin(line->GetObject()));
    world.Run(3);
    EXPECT_TRUE(Pool::IsInBin(casing->GetObject()));
}

}
