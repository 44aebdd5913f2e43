#include "framework/scenes/SceneNotBuilt.h"

#include "engine/core/Notifications.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/objects/Notices.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(SceneNotBuilt, MyScene, FIELDS(), METHODS())

// Some scenes can't be gone back to: they would begin anew, a mission without its price.
static Text WayBack() {
    const Text& before = SceneConfig::PreviousScene();
    const bool beginsAnew = before == SceneConfig::SCENE_STORY_MODE || before == SceneConfig::SCENE_SPLASH ||
                            before == SceneConfig::SCENE_CHECK_ASSETS;
    return before.empty() || beginsAnew ? Text(SceneConfig::SCENE_HOME) : before;
}

void SceneNotBuilt::OnStart() {
    using LanguageUtils::GetLocalizeString;
    MyScene::OnStart();
    Notifications::Post(GameEvent::LEAVE_MENUS);
    PopupMessage::Show(GetLocalizeString("screen_not_built", "This screen isn't built yet."),
                       GetLocalizeString("coming_soon", "coming soon"), GetLocalizeString("button_back", "BACK"),
                       [back = WayBack()] { SceneConfig::LoadScene(back); });
}
