#pragma once
#include "backend/records/ShopResponses.h"
#include "engine/ui/UI.h"
#include "features/ad_rewards/WatchAdRewardUtils.h"
#include "framework/dialogs/SingletonPopup.h"

// After a victory: the plain reward, or more for a video. It has no other way out, for the victory waits for it.
class PopupChooseReward : public SingletonPopup<PopupChooseReward> {
    COMPONENT(PopupChooseReward)
public:
    using Next = std::function<void(bool isWatched, const BaseRewardData& reward)>;

    // Only where a bonus is on offer; else the plain reward counts at once.
    static void Offer(const Text& place, const BaseRewardData& reward, const WatchAdRewardUtils::Earned& earned,
                      const Next& next);
    using PopupBase::Show;
    void Show(const Text& place, const BaseRewardData& reward, const OfferData& bonus, Next next);

private:
    void ClaimReward() { Answer(false, m_Reward); }
    void WatchExtra();
    void GetBonus();
    void Answer(bool isWatched, const BaseRewardData& reward);

    Ref<Object> rewardList1, rewardList2; // without and with the bonus
    Text location;
    BaseRewardData m_Reward; // granted already
    OfferData bonusRewards;
    Next m_Next; // told once
};
