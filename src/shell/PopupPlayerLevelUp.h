#pragma once
#include "data/records/Rewards.h"
#include "engine/ui/UI.h"
#include "framework/SingletonPopup.h"

// The player has reached the next level: what that gives, and the room that can be built now.
class PopupPlayerLevelUp : public SingletonPopup<PopupPlayerLevelUp> {
    COMPONENT(PopupPlayerLevelUp)
public:
    using Action = std::function<void()>;

    Ref<Label> txtLevelUp, txtUnlockRoom;
    Ref<Object> listRewardHolder;

    using PopupBase::Show;
    void Show(Action onNext, int level, const OfferData& rewards);
    void ClickOk();

private:
    Action actionNext;
};
