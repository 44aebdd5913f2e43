#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// Takes a new name, which the backend must allow.
class PopupChangeName : public SingletonPopup<PopupChangeName> {
    COMPONENT(PopupChangeName)
public:
    using PopupBase::Show;
    void Show(std::function<void()> onNameChange);

private:
    void OnClickUpdate();
    void OnAnswer();

    Ref<InputField> txtName;
    Ref<Label> txtRuby;
    std::function<void()> _onNameChange;
};
