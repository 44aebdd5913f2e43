/*
 * Offers rubies that the player either claims through the server or leaves by closing the popup.
 * Both ways take actionNext out before removing the popup, so it runs at most once for each
 * showing.
 */
#include "shell/rewards/PopupInterRewards.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/GiftOperations.h"
#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "services/remote/AdKeys.h"
#include "shell/rewards/RewardShower.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(PopupInterRewards, PopupBase, FIELDS(rewardHolder), METHODS(ClickReceive, Close))

static int Rubies() { return GetRemoteConfigInt(MyFirebase::RUBY_INTER_REWARD); }
bool PopupInterRewards::CanShow() { return Rubies() > 0; }

void PopupInterRewards::ShowReward(const Text& location, const Action& nextAction) {
    _location = location;
    actionNext = nextAction;
    Show();
    LoadReward();
}

void PopupInterRewards::LoadReward() {
    _offerData = OfferData();
    // ClickReceive sends this same record, so the amount claimed is the one displayed, even if the
    // configuration changes in between.
    _offerData.ruby = Rubies();
    OfferMgr::Show(_offerData, *rewardHolder);
}

void PopupInterRewards::ClickReceive() {
    APIHelper::ReceiveInterReward(_offerData, _location,
                                  WhenDone(this, [this](const auto& answer) { ShowReceived(answer.data); }));
}

void PopupInterRewards::ShowReceived(const BaseRewardData& reward) {
    const Action next = std::exchange(actionNext, nullptr);
    RemovePopup();
    // The continuation is captured by value because the popup is already removed. The money update
    // is posted first, so observers hear of it before the game goes on.
    RewardShower(reward).ShowReward([next](bool) {
        Notifications::Post(GameEvent::UPDATE_MONEY); // the header hears it too
        if (next) next();
    });
}

void PopupInterRewards::Close() {
    const Action next = std::exchange(actionNext, nullptr);
    RemovePopup();
    if (next) next();
}
