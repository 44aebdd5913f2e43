#include "economy/kit/OfflineMgr.h"
#include "enemies/Arena.h"
#include "enemies/camera/GameCameraController.h"
#include "engine/templates/Templates.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "ingame/modes/story/SceneCampaign.h"

using StandAloneLevel = Arena;

TEST_F(StandAloneLevel, StartsWhereTheHeroWalksInAndTellsOfHisDeath) {
    OfflineMgr::InitData();
    Problems problems;
    const Object* original = Templates::Build(R"(object SceneCampaign empty=m_CameraController
  + BoxCollider m_IsTrigger=true m_Size=1x12
  object m_HeroStartPos at=-4,1
  object m_HeroParent
  object m_ClockCameraCollider
  object m_UIHeroControl
  object m_UIGameOver
  HeroControlEventHandler m_HeroControlEventHandler
)",
                                              "level", problems);
    original->GetComponent<SceneCampaign>()->m_CameraController =
        Object::Instantiate(*Resources::LoadTemplate("Prefabs/GamePlay/GameCamera"))
            ->GetComponent<GameCameraController>();
    auto* level = Object::Instantiate(*original)->GetComponent<SceneCampaign>();
    EXPECT_FALSE(level->m_UIHeroControl->IsActive());
    ASSERT_TRUE(Until([&] { return level->m_IsStartMission; }));
    EXPECT_TRUE(level->m_Hero->CanControl());
    EXPECT_FALSE(level->m_UIGameOver->IsActive());
    level->m_Hero->DoHitted({.m_Dam = 1e6f, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
    EXPECT_TRUE(Until([&] { return level->m_UIGameOver->IsActive(); }));
}
