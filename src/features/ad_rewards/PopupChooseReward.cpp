/*
 * Gives the player the choice between a reward as it stands and a larger one for a watched video,
 * and reports the outcome through one callback. Offer opens the popup only if there is a bonus;
 * otherwise the callback gets the plain reward at once. Claiming and a granted video both end in
 * Answer, which closes the popup and hands over the reward.
 */
#include "features/ad_rewards/PopupChooseReward.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/GiftOperations.h"
#include "economy/missions/MissionUtils.h"
#include "services/ads/AdMediationMgr.h"
#include "services/remote/MyFirebase.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(PopupChooseReward, PopupBase, FIELDS(rewardList1, rewardList2), METHODS(ClaimReward, WatchExtra))

void PopupChooseReward::Offer(const Text& place, const BaseRewardData& reward, const WatchAdRewardUtils::Earned& earned,
                              const Next& next) {
    const auto bonus = MyFirebase::IsChooseReward() ? WatchAdRewardUtils::CheckReward(place, earned) : std::nullopt;
    if (!bonus) return next(false, reward);
    getInstance()->Show(place, reward, *bonus, next);
}

void PopupChooseReward::Show(const Text& place, const BaseRewardData& reward, const OfferData& bonus, Next next) {
    location = place;
    m_Reward = reward;
    bonusRewards = bonus;
    m_Next = std::move(next);
    AdMediationMgr::CheckReloadRewardVideo();
    Show();
    const ChestResultData plain = MissionUtils::GetRewards(reward);
    OfferMgr::ShowChestResult(*rewardList1, plain);
    OfferMgr::Show(MissionUtils::CombineReward(plain, bonus), *rewardList2);
}

void PopupChooseReward::WatchExtra() {
    // The Ref is tested when the video ends, as the popup may be gone by then. An unearned video
    // leaves the choice open.
    WatchAdRewardUtils::ShowVideo(location, [popup = Ref(this)](bool isEarned) {
        if (isEarned && popup) popup->GetBonus();
    });
}

void PopupChooseReward::GetBonus() {
    const auto add = [this](const WatchAdRewardResponse& answer) {
        Answer(true, MissionUtils::CombineReward(m_Reward, answer.data));
    };
    const auto explain = [this](const BaseResponse* refusal) {
        // A refused bonus still answers with the plain reward, or whoever waits for m_Next would
        // hear nothing.
        Answer(false, m_Reward);
        ErrorMgr::ShowError(refusal);
    };
    APIHelper::WatchAdReward(/*location*/ "", bonusRewards,
                             WhenDone(this, add).Behind("Loading...").OnRefused(explain));
}

void PopupChooseReward::Answer(bool isWatched, const BaseRewardData& reward) {
    // Emptied before the call, so a second answer finds nothing to call, and a callback that shows
    // the popup again keeps its new m_Next.
    const Next next = std::exchange(m_Next, nullptr);
    RemovePopup();
    if (next) next(isWatched, reward);
}
