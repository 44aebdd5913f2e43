/*
 * Holds where the player is and what the hero is busy with until OK is pressed, then loads the
 * matching screen if needed and runs the callback.
 */
#include "shell/dialogs/PopupHeroBusy.h"

#include "framework/scenes/SceneConfig.h"

REFLECT_COMPONENT(PopupHeroBusy, PopupBase, FIELDS(txtTitle, txtDesc), METHODS(ClickOk))

void PopupHeroBusy::Show(int sceneType, int busyType, std::function<void()> onOk) {
    _sceneType = sceneType;
    _busyType = busyType;
    onOkAction = std::move(onOk);
    Show();
}

void PopupHeroBusy::ClickOk() {
    // A crafting hero met on the crafting screen gives 1 and 1, so no scene is loaded.
    const bool isElsewhere = _busyType != _sceneType;
    if (isElsewhere && _busyType == kCrafting) SceneConfig::LoadScene(SceneConfig::SCENE_CRAFT);
    if (isElsewhere && _busyType == kOnAssignment) SceneConfig::LoadScene(SceneConfig::SCENE_ASSIGNMENT);
    const auto onOk = std::exchange(onOkAction, nullptr);
    RemovePopup();
    if (onOk) onOk();
}
