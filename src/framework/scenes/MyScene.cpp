#include "framework/scenes/MyScene.h"

#include "data/state/PlayerToken.h"
#include "engine/templates/Templates.h"
#include "framework/sound/SoundButton.h"
#include "framework/tutorial/TutorialMgr.h"

REFLECT_COMPONENT(MyScene, Component, FIELDS(), METHODS(TrackView))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<MyScene>, Templates::Frame::Screen);

void MyScene::OnStart() {
    APIHelper::GetPlayerToken(); // from here on it is known in memory
    for (const Button* button : Object::FindAllOfType<Button>()) button->GetObject()->GetOrAddComponent<SoundButton>();
    TutorialMgr::UpdateScene();
}

void MyScene::TrackView() {
    const std::string line = "MyScene: TrackView " + std::string(World::Get().SceneName());
    Log::Info(line);
    Log::Info(line + " Done");
}
