#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/resources/Resources.h"
#include "ingame/modes/story/MissionStoryModeController.h"

namespace {

// The whole of a level in a few strips: PICTURES=/tmp build/tests --gtest_filter='LevelPictures*'.
TEST(LevelPictures, ShowsEveryStoryMission) {
    const char* folder = std::getenv("PICTURES");
    if (!folder) GTEST_SKIP() << "set PICTURES to a folder";
    Screen::SetHeadlessSize({2400, 480});
    for (const std::string& path : Resources::List("LevelDesign/Level/StoryMode/Act_1")) {
        World world;
        auto* camera = Object::Create("Camera")->AddComponent<Camera>();
        camera->m_OrthographicSize = 5.4f;
        Object::Instantiate(*Resources::LoadTemplate(path));
        for (int strip = 0; strip < 3; strip++) {
            camera->SetPosition({16.0f + 38 * static_cast<float>(strip), 3.3f});
            world.Run(0.1);
            Screen::SaveScreenshot(std::string(folder) + "/" + path.substr(path.rfind('/') + 1) + "_" +
                                   std::to_string(strip) + ".png");
            world.Run(0.1);
        }
    }
}

}
