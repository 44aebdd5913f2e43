#pragma once
#include "framework/dialogs/SingletonPopup.h"

// A dialog for one of the choices before a craft. Cancelling it gives up all of them.
class CraftPicker : public PopupBase {
    COMPONENT(CraftPicker)
public:
    void ClickCancel();

protected:
    // The dialog is gone before the next one opens.
    template <class Choice>
    void CloseWith(std::function<void(Choice)>& onChosen, std::remove_cvref_t<Choice> choice) {
        const auto tell = std::exchange(onChosen, nullptr);
        RemovePopup();
        if (tell) tell(choice);
    }

    Ref<Object> listItemHolder;
};
