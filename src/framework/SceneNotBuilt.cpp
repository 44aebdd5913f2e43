#include "framework/SceneNotBuilt.h"

#include "engine/resources/Templates.h"
#include "framework/PopupMessage.h"
#include "framework/SceneConfig.h"

REFLECT_COMPONENT(SceneNotBuilt, MyScene, FIELDS(), METHODS())
static const Templates::RegisterFrame s_Frame(reflect::recordOf<SceneNotBuilt>, Templates::Frame::Overlay);

void SceneNotBuilt::OnStart() {
    MyScene::OnStart();
    const Text back = SceneConfig::PreviousScene();
    PopupMessage::Show("This screen isn't built yet.", Text(World::Get().SceneName()), "BACK", [back] {
        if (!back.empty()) SceneConfig::LoadScene(back);
    });
}
