#include "shell/dialogs/DiskTrouble.h"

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

struct Trouble {
    bool isSceneIncomplete = false;
    Ref<PopupBase> unfinishedDialog;
    bool isExplainedSoon = false;
};
Trouble& TheTrouble() { return World::Get().Module<Trouble>(); }

void Explain() {
    const Trouble trouble = std::exchange(TheTrouble(), {});
    if (Object::FindOfType<InGameBase>()) return; // a fight goes on
    if (PopupError::Existing() && !trouble.isSceneIncomplete) return;
    if (trouble.unfinishedDialog) trouble.unfinishedDialog->RemovePopup();
    const std::string scene(World::Get().SceneName());
    const auto reload = [=] {
        if (trouble.isSceneIncomplete) SceneConfig::LoadScene(scene, /*showLoading*/ false);
    };
    PopupError::Show(ErrorMgr::getErrorCodeString(ErrorCode::kLocalFailure), LanguageUtils::Caption("notice"),
                     LanguageUtils::Caption(trouble.isSceneIncomplete ? "retry" : "ok"), reload,
                     /*disableXClose*/ trouble.isSceneIncomplete);
}

bool IsOfTheDisk(const std::exception& error) {
    const auto* ofDatabase = dynamic_cast<const DatabaseError*>(&error);
    return ofDatabase ? Salvage::IsOfTheDisk(*ofDatabase) : dynamic_cast<const std::system_error*>(&error) != nullptr;
}

void Hear(std::string_view hook, const std::exception& error) {
    if (!IsOfTheDisk(error)) return;
    Trouble& trouble = TheTrouble();
    trouble.isSceneIncomplete |= hook == "created" || hook == "enabled" || hook == "start";
    if (PopupBase* dialog = NewestDialog(); dialog && dialog != PopupError::Existing())
        trouble.unfinishedDialog = dialog;
    if (!std::exchange(trouble.isExplainedSoon, true)) CallFuncDelay::CallFunc(0, /*isRealTime*/ true, &Explain);
}

[[maybe_unused]] const bool s_Listens = (Caught::listener = &Hear, true);

}

bool DiskTrouble::IsExplainedSoon() { return TheTrouble().isExplainedSoon; }
