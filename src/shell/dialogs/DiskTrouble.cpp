#include "backend/api/ErrorMgr.h"
#include "data/store/Salvage.h"
#include "engine/core/Caught.h"
#include "framework/dialogs/NewestDialog.h"
#include "framework/dialogs/PopupError.h"
#include "framework/objects/CallFuncDelay.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "ingame/mission/InGameBase.h"

// An action that the disk has refused explains itself. Whatever else fails there ends up here: the player is told, a
// screen that couldn't be finished is opened anew, and a dialog closed, so that the same press opens it again.
namespace {

bool IsExplained() { return PopupError::Existing() || Object::FindOfType<InGameBase>(); } // a fight goes on

void Explain(bool isSceneIncomplete, PopupBase* unfinished) {
    if (IsExplained()) return;
    if (unfinished) unfinished->RemovePopup();
    const std::string scene(World::Get().SceneName());
    const auto reload = [=] {
        if (isSceneIncomplete) SceneConfig::LoadScene(scene, /*showLoading*/ false);
    };
    PopupError::Show(ErrorMgr::getErrorCodeString(ErrorCode::kLocalFailure), LanguageUtils::Caption("notice"),
                     LanguageUtils::Caption(isSceneIncomplete ? "retry" : "ok"), reload,
                     /*disableXClose*/ isSceneIncomplete);
}

void Hear(std::string_view hook, const std::exception& error) {
    const auto* trouble = dynamic_cast<const DatabaseError*>(&error);
    if (!trouble || !Salvage::IsOfTheDisk(*trouble) || IsExplained()) return;
    const bool isSceneIncomplete = hook == "created" || hook == "enabled" || hook == "start";
    CallFuncDelay::CallFunc(0, /*isRealTime*/ true,
                            [=, unfinished = Ref(NewestDialog())] { Explain(isSceneIncomplete, unfinished.Get()); });
}

[[maybe_unused]] const bool s_Listens = (Caught::listener = &Hear, true);

}
