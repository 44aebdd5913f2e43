#pragma once
#include "framework/dialogs/SingletonPopup.h"
#include "shell/widgets/ActionButton.h"

// A button for each language that the game speaks.
class PopupLanguage : public SingletonPopup<PopupLanguage> {
    COMPONENT(PopupLanguage)
public:
    void Show() override;
    void OnClickActionButton(const Text& code);

private:
    Ref<Object> listHolder;
    Ref<ActionButton> prefab_actionButton;
};
