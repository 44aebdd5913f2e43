#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// A few words from the player to the makers. They stay in the dialog until they have arrived.
class PopupFeedback : public SingletonPopup<PopupFeedback> {
    COMPONENT(PopupFeedback)
public:
    using PopupBase::Show;
    void Show(std::function<void()> onClose);
    void OnClickSend();
    void ClickHide();

protected:
    void OnStart() override;
    void OnUpdate() override { btnSend->SetInteractable(!txtContent->GetText().empty()); }

private:
    void Thank();

    Ref<InputField> txtContent;
    Ref<Button> btnSend;
    std::function<void()> _onSubmit;
};
