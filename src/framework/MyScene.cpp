#include "framework/MyScene.h"

REFLECT_COMPONENT(MyScene, Component, FIELDS(), METHODS(TrackView))

void MyScene::OnStart() {}

void MyScene::TrackView() {
    const std::string line = "MyScene: TrackView " + std::string(World::Get().SceneName());
    Log::Info(line);
    Log::Info(line + " Done");
}
