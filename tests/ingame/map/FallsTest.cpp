#include "enemies/waves/EnemyZoneController.h"
#include "enemies/waves/RespawnPoint.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/body/OnPlatformDetect.h"
#include "ingame/Story.h"
#include "support/StoryLevels.h"

namespace {

class Falls : public Story, public testing::WithParamInterface<StoryLevel> {
protected:
    // Upright on the ground, clear of planks, and in view.
    void ExpectIsBack(const char* when) const {
        SCOPED_TRACE(when);
        const HeroController& hero = *scene->m_Hero;
        const Vec2 feet = hero.Position();
        EXPECT_TRUE(scene->m_CameraController->Shows(hero))
            << "the camera is at " << scene->m_CameraController->Position().x;
        EXPECT_FALSE(hero.m_SkeletonAnim->Current(kRollTrack));
        EXPECT_EQ(hero.m_CurrentState, HeroState::Idle);
        const std::uint32_t solid = OnPlatformDetect::GroundLayers();
        const PhysicsHit ground = Physics::RayCast(feet + Vec2{0, 0.3f}, {0, -1}, 1, solid);
        EXPECT_TRUE(ground && std::abs(ground.point.y - feet.y) < 0.1f);
        EXPECT_TRUE(Physics::OverlapBox(feet + Vec2{0, 0.9f}, {0.5f, 1.2f}, 0, solid).empty());
    }
};

TEST_P(Falls, LeadBackToEachCheckpoint) {
    EnterAct(GetParam().act, GetParam().number);
    WalkIn();
    HeroController& hero = *scene->m_Hero;
    const GameCameraController& camera = *scene->m_CameraController;
    hero.IS_AUTO_SHOOT = false;
    hero.m_HeroData->m_HP = hero.m_HeroDataCurrent->m_HP = 1e9f;
    std::vector<Vec2> checkpoints;
    for (const RespawnPoint* point : Object::FindAllOfType<RespawnPoint>()) checkpoints.push_back(point->Position());
    std::ranges::sort(checkpoints, {}, &Vec2::x);
    for (const Vec2 place : checkpoints) {
        SCOPED_TRACE("the one at " + std::to_string(place.x));
        constexpr Vec2 kRunsOn{12, 3};
        hero.SetPosition(place + kRunsOn);
        scene->m_CameraController->JumpToTarget();
        hero.Legs().DoJump();
        hero.Legs().SetRespawnPos(place, /*isForced*/ true);
        hero.DoRespawn(0.1f, /*isForced*/ false);
        const float lowest = camera.m_CamProps->m_MinHeight;
        const auto zone = hero.m_CurZone;
        for (int i = 0; i < 50 && scene->m_TimerResume != 3; i++) Run(0.1);
        ExpectIsBack("at the countdown's start");
        const Vec2 stood = hero.Position();
        for (int i = 0; i < 50 && InGameManager::IS_PAUSE; i++) Run(0.1);
        Run(0.1);
        ExpectIsBack("after it");
        EXPECT_LT(Vec2::Distance(hero.Position(), stood), 0.1f);
        const bool isBelowView = hero.Position().y < lowest - camera.m_HeightToView / 2 + 2;
        if (hero.m_CurZone == zone && !isBelowView)
            EXPECT_GE(camera.m_CamProps->m_MinHeight, lowest) << "the view sinks for nothing";
    }
}
FOR_EVERY_STORY_LEVEL(Falls);

}
