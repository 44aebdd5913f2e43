#include "framework/MyScene.h"

#include "engine/resources/Templates.h"
#include "framework/SoundButton.h"

REFLECT_COMPONENT(MyScene, Component, FIELDS(), METHODS(TrackView))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<MyScene>, Templates::Frame::Screen);

void MyScene::OnStart() {
    for (const Button* button : Object::FindAllOfType<Button>()) button->GetObject()->GetOrAddComponent<SoundButton>();
}

void MyScene::TrackView() {
    const std::string line = "MyScene: TrackView " + std::string(World::Get().SceneName());
    Log::Info(line);
    Log::Info(line + " Done");
}
