#include "framework/SceneNotBuilt.h"

#include "framework/PopupMessage.h"
#include "framework/SceneConfig.h"
#include "shell/UIHeader.h"

REFLECT_COMPONENT(SceneNotBuilt, MyScene, FIELDS(), METHODS())

void SceneNotBuilt::OnStart() {
    MyScene::OnStart();
    UIHeader::ForceHide();
    const Text before = SceneConfig::PreviousScene();
    PopupMessage::Show(
        "This screen isn't built yet.", Text(World::Get().SceneName()), "BACK",
        [back = before.empty() ? Text(SceneConfig::SCENE_HOME) : before] { SceneConfig::LoadScene(back); });
}
