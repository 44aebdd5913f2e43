#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// Says that a hero is at work elsewhere, and leads there.
class PopupHeroBusy : public SingletonPopup<PopupHeroBusy> {
    COMPONENT(PopupHeroBusy)
public:
    static constexpr int kCrafting = 1, kOnAssignment = 2; // a hero's busy status, and the screen of that work

    using PopupBase::Show;
    void Show(int sceneType, int busyType, std::function<void()> onOk = nullptr);
    void ClickOk();

private:
    Ref<Label> txtTitle, txtDesc;
    int _busyType = 0, _sceneType = 0;
    std::function<void()> onOkAction;
};
