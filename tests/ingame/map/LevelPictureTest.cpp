#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "heroes/run/GamePrefabManager.h"
#include "ingame/map/LevelPlan.h"
#include "ingame/modes/story/MissionStoryModeController.h"
#include "support/StoryLevels.h"
#include "support/TakePicture.h"

namespace {

using LevelPictures = testing::TestWithParam<StoryLevel>;

// The whole of a level in strips, with its traps, items and those who wait:
// PICTURES=/tmp build/tests --gtest_filter='LevelPictures*/act1_*'.
TEST_P(LevelPictures, ShowTheWholeMap) {
    constexpr float kStrip = 40, kStart = -4, kRoomAbove = 7, kRoomBelow = 2.5f, kPixels = 48;
    if (!std::getenv("PICTURES")) GTEST_SKIP() << "set PICTURES to a folder";
    const OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    const LevelPlan plan = LevelPlan::Load(GetParam().plan).value();
    float end = kStart + kStrip, lowest = 0, highest = 0;
    for (const auto& zone : plan.zones) {
        end = std::max(end, zone->m_Pos.x + zone->m_CamProps->m_CameraWidth / 2);
        lowest = std::min(lowest, zone->m_Pos.y);
        highest = std::max(highest, zone->m_Pos.y);
    }
    const Rect view{kStart, lowest - kRoomBelow, kStrip, highest - lowest + kRoomAbove + kRoomBelow};
    Screen::SetHeadlessSize(view.Size() * kPixels);
    auto* camera = Object::Create("Camera")->AddComponent<Camera>();
    camera->m_OrthographicSize = view.h / 2;
    GamePrefabManager::getInstance()->LoadPrefabs();
    Object::Instantiate(*Resources::LoadTemplate(GetParam().Map()))->GetComponent<MapController>()->ExtractMapData();
    World::Get().Run(2.5);
    for (int strip = 0; kStart + kStrip * static_cast<float>(strip) < end; strip++) {
        camera->SetPosition(view.Center() + Vec2{kStrip * static_cast<float>(strip), 0});
        World::Get().Run(0.1);
        TakePicture(GetParam().Name() + "_strip" + std::to_string(strip));
    }
}
FOR_EVERY_STORY_LEVEL(LevelPictures);
FOR_EVERY_CHALLENGE(LevelPictures);

}
