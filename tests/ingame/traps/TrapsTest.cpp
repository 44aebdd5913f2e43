/*
 * Puts traps and boxes from the level templates into the arena and checks what they do to the
 * hero, to enemies and to one another's timing. Place gives a trap its entry as a level would, and
 * LostIn measures the damage the hero takes in a stretch of simulated time. Successive runs in a
 * test share one clock, so each measurement begins where the last one ended.
 */
#include "enemies/Arena.h"
#include "engine/physics/Body.h"
#include "heroes/body/ColliderDetector.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/body/HeroLegs.h"
#include "ingame/pickups/ItemBaseController.h"
#include "ingame/pickups/ItemBoxController.h"
#include "ingame/traps/BeamTrap.h"

namespace {

class Traps : public Arena {
protected:
    // Builds the entry as JSON text and lets ApplyData read it. The settings are pasted in before
    // the closing brace, so they must start with a comma: {8, 0} with ,"range":4 gives
    // {"x":8.000000,"y":0.000000,"scale_x":1,"scale_y":1,"range":4}.
    template <class T>
    static T* Place(const char* name, Vec2 at, const char* settings = "") {
        const Object* original = Resources::LoadTemplate("LevelDesign/Environment/Trap/" + Text(name));
        auto* trap = Object::Instantiate(*original)->GetComponent<T>();
        trap->m_TrapData->m_Data = R"({"x":)" + Text(std::to_string(at.x)) + R"(,"y":)" + std::to_string(at.y) +
                                   R"(,"scale_x":1,"scale_y":1)" + settings + "}";
        trap->ApplyData();
        return trap;
    }
    void WalkForASecond() const {
        // The speed is changed in a copy that is then handed over. At 5 a free hero gets about 5
        // units far in the second, well past the obstacles at x = 2.
        HeroModel model = *hero->m_HeroData;
        model.m_MoveSpeed = 5;
        hero->SetHeroData(model);
        hero->Legs().DoAutoMove(MoveDirect::Right);
        Run(1);
    }
    float LostIn(double seconds) const {
        const float before = Lost();
        Run(seconds);
        return Lost() - before;
    }
};

TEST_F(Traps, ABeamHurtsAfterItsWarmUpUntilItSwitchesOff) {
    const auto* laser = Place<LaserTrap>("LaserTrap", {0, 0}, R"(,"range":4,"delay":0.5,"time_on":3,"time_off":2)");
    // One hit is the damage per second times the interval between hits.
    const float hit = laser->m_Dam * laser->timeUpdate;
    // By its settings the beam goes on at 0.5, off at 3.5 and on again at 5.5. No damage up to
    // 1.4, nor from 3.6 to 6.4, shows that a warm-up follows each switching on. The four hits in
    // between may be one more or less, depending on where the intervals fall.
    EXPECT_EQ(LostIn(1.4), 0);
    EXPECT_NEAR(LostIn(2.2), 4 * hit, hit * 1.1f);
    EXPECT_EQ(LostIn(2.8), 0);
    EXPECT_GT(LostIn(1.5), 0);
}

TEST_F(Traps, ABeamStaysDarkUnlessTheHeroIsNearWhenItSwitchesOn) {
    auto* laser = Place<LaserTrap>("LaserTrap", {8, 0}, R"(,"range":4,"range_detect":5,"time_on":3)");
    Run(0.5);
    // The hero was out of the detection range of 5 when the beam's turn came, so stepping in now
    // is too late for this round. IS_ACTIVE is true all the same, so it doesn't tell whether the
    // beam burns; the next round does hurt.
    hero->SetPosition({8, 0.05f});
    EXPECT_EQ(LostIn(2), 0);
    EXPECT_TRUE(laser->IS_ACTIVE);
    EXPECT_GT(LostIn(5), 0);
}

TEST_F(Traps, ABeamThatOthersSwitchStaysOffWhenToldSoDuringItsWarmUp) {
    auto* flames = Place<FireThrowerTrap>("FireThrowerTrap", {0, 0}, R"(,"range":3)");
    flames->AUTO_ON_OFF = false;
    Run(0.5);
    // Half a second is still within the warm-up. What was already on its way must not light the
    // flames after this call.
    flames->DoOff();
    EXPECT_EQ(LostIn(3), 0);
    flames->DoOn();
    EXPECT_GT(LostIn(2), 0);
}

TEST_F(Traps, SpikesKeepTheirSize) {
    const auto* spikes = Place<SpikeTrap>("Spike", {0.9f, 0}, R"(,"scale_x":3,"scale_y":3,"range":10,"time_on":3)");
    // The entry asks for a scale of 3, yet the collider keeps these measures.
    EXPECT_EQ(spikes->m_Collider->Bounds().w, 2.2f);
    EXPECT_EQ(spikes->m_Collider->Bounds().h, 0.5f);
    EXPECT_GT(LostIn(2.5), 0);
}

TEST_F(Traps, ABallWaitsForTheHeroAndFallsOnHim) {
    const auto* ball = Place<SpikeBall>("Ball", {12, 4}, R"(,"range_detect":5)");
    Run(1);
    // Compared exactly, because a ball that waits must not have moved at all.
    EXPECT_EQ(ball->Position().y, 4);
    hero->SetPosition({12, 0.05f});
    EXPECT_GT(LostIn(1.5), 0);
}

TEST_F(Traps, EveryKindThatHurtsHurtsWhoStandsInIt) {
    for (const char* name : {"ElectricTrap", "FireThrowerTrap", "ToxicSmoke", "MagmaPool"}) {
        const auto* trap = Place<TrapDPS>(name, {0, 0}, R"(,"range":3)");
        EXPECT_GT(LostIn(1.9), 0) << name;
        // Removed so that the next kind is measured alone; the second without damage also shows
        // that nothing lingers on the hero.
        Object::Destroy(trap->GetObject());
        EXPECT_EQ(LostIn(1), 0) << name;
    }
}

// Its zone would wait for it.
TEST_F(Traps, AChasmKillsEnemiesAlsoWhileTheHeroIsDead) {
    Place<TrapController>("Chasm", {110, -4});
    for (const bool isHeroAlive : {true, false}) {
        ZombieController* enemy = Ready(EnemyClass::Runner, {50, 0.05f});
        // Changed only after Ready, so that the enemy of the second round is still set up while
        // the hero lives and only its fall happens after his death.
        hero->IS_ALIVE = isHeroAlive;
        enemy->SetPosition({110, 0});
        Run(1.2);
        EXPECT_TRUE(enemy->IsDead()) << isHeroAlive;
    }
}

TEST_F(Traps, ASteelBoxStopsTheHero) {
    Place<TrapController>("UnBreakableBox", {2, 0});
    WalkForASecond();
    EXPECT_NEAR(hero->Position().x, 1.3f, 0.3f);
}

TEST_F(Traps, ABallRollsOnAfterAFallThatPausesTwice) {
    auto* ball = Place<SpikeBall>("Ball", {3, 4});
    Run(0.3);
    // Pauses don't add up: after two of them a single DoResume must let the ball fall on to the
    // ground.
    ball->DoPause();
    ball->DoPause();
    const float height = ball->Position().y;
    EXPECT_LT(height, 4);
    Run(0.3);
    EXPECT_EQ(ball->Position().y, height);
    ball->DoResume();
    Run(1);
    EXPECT_NEAR(ball->Position().y, 0.45f, 0.1f) << "it lies on the ground";
}

TEST_F(Traps, AWallStopsTheHeroUntilItIsShot) {
    // data_extend is itself JSON inside a string, which is why its quotes are escaped.
    auto* wall = Place<TrapController>("BreakableWall", {2, 0}, R"(,"data_extend":"{\"height\":0}")")
                     ->GetComponent<ShootableObjectController>();
    const auto walk = [&] {
        WalkForASecond();
        return hero->Position().x;
    };
    EXPECT_LT(walk(), 2);
    EXPECT_TRUE(wall->DoHitted(2));
    EXPECT_LT(walk(), 2);
    // The second hit of 2 still counts and breaks the wall. The third finds nothing left to hit
    // and returns false, and the way is free.
    EXPECT_TRUE(wall->DoHitted(2));
    EXPECT_FALSE(wall->DoHitted(2));
    EXPECT_GT(walk(), 3);
}

TEST_F(Traps, ABoxStaysInTheAirUnlessItsEntrySaysOtherwise) {
    // Both boxes hang at height 2 and differ only in is_static, so only the loose one may reach
    // the ground.
    const auto* fixed = Place<TrapController>("BreakableBox", {3, 2}, R"(,"data_extend":"{\"is_static\":true}")");
    const auto* loose = Place<TrapController>("BreakableBox", {5, 2}, R"(,"data_extend":"{\"is_static\":false}")");
    Run(1);
    EXPECT_EQ(fixed->Position().y, 2);
    EXPECT_NEAR(loose->Position().y, 0, 0.05f);
}

TEST_F(Traps, AnItemBoxLeavesOneItemThatWorksOnce) {
    int broken = 0;
    const Object* original = Resources::LoadTemplate("LevelDesign/Items/ItemBox");
    auto* box = Object::Instantiate(*original, Vec2{3, 0})->GetComponent<ItemBoxController>();
    box->m_ItemData = std::make_shared<ItemModel>();
    box->m_ItemData->m_ItemType = ItemInGame::ItemType::ItemSpeed;
    box->OnBreak.Add(box, [&] { broken++; });
    Run(0.3);
    // Half of its health leaves the box whole and without an item. The next hit breaks it, and the
    // one after that is refused, so neither OnBreak nor the item can come twice.
    EXPECT_TRUE(box->DoHitted(box->m_HP / 2));
    EXPECT_FALSE(Object::FindOfType<ItemBaseController>());
    EXPECT_TRUE(box->DoHitted(1000));
    EXPECT_FALSE(box->DoHitted(1000));
    EXPECT_EQ(broken, 1);
    ASSERT_EQ(Object::FindAllOfType<ItemBaseController>().size(), 1u);

    const float speed = hero->Legs().SpeedBuff();
    hero->SetPosition({3, 0.05f});
    Run(0.3);
    EXPECT_GT(hero->Legs().SpeedBuff(), speed);
    EXPECT_FALSE(Object::FindOfType<ItemBaseController>());
}

}
