#pragma once
#include "data/records/Rewards.h"
#include "engine/core/Async.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class ChestAnimation;
class LogoAnim;

// The player has reached the next level: what that gives, and the room that can be built now.
class PopupPlayerLevelUp : public SingletonPopup<PopupPlayerLevelUp> {
    COMPONENT(PopupPlayerLevelUp)
public:
    using Action = std::function<void()>;

    Ref<LogoAnim> logoAnim;
    Ref<ChestAnimation> chestAnimation;

    using PopupBase::Show;
    void Show(Action onNext, int level, const OfferData& rewards);
    static Completion<bool> OpenAsync(int level, const OfferData& rewards);
    void ClickOk();

protected:
    void OnStart() override;

private:
    void ShowUnlockedRoom(int level);
    void ShowIdle();

    Ref<Label> txtLevelUp, txtUnlockRoom;
    Ref<Object> listRewardHolder;
    Action actionNext;
};
