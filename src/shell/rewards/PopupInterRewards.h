#pragma once
#include "data/records/Rewards.h"
#include "framework/dialogs/SingletonPopup.h"

struct BaseRewardData;

// Thanks for a full-screen ad with some rubies; how many, the remote configuration says.
class PopupInterRewards : public SingletonPopup<PopupInterRewards> {
    COMPONENT(PopupInterRewards)
public:
    using Action = std::function<void()>;

    static bool CanShow();
    void ShowReward(const Text& location, const Action& nextAction); // then goes on, taken or not
    void ClickReceive();
    void Close();

private:
    void ShowReceived(const BaseRewardData& reward);
    void LoadReward();

    Ref<Object> rewardHolder;
    Action actionNext;
    OfferData _offerData;
    Text _location = "";
};
