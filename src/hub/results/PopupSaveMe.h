#pragma once
#include "ingame/mission/ReviveOffer.h"

// A short offer to get up again for a video, and for nothing else.
// Nothing uses it yet.
class PopupSaveMe : public SingletonPopup<PopupSaveMe, ReviveOffer> {
    COMPONENT(PopupSaveMe)
public:
    using PopupBase::Show;
    void Show(Action onSaveMeSuccess, Action onSaveMeFail, Action onSaveMeSkip, int timeCount);

protected:
    Routine ICountDown() override;
    Text Placement() const override { return "save_me"; }
};
