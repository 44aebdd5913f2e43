/*
 * Reports a finished run and leads the player from its result back to the hub. Start sends the
 * report at once; the answer and the press on receive may come in either order and meet in
 * OnGetRewardDone, which goes on only when it has both. From there the path is the choice of
 * reward, the reveal, an ad if one is due, and LeaveResult. Both modes share this flow: their
 * constructors hand over the differences as data, and FinishMission sends the request. The
 * callbacks hold `this`, so the helper must outlive them.
 */
#include "hub/results/FinishHelpers.h"

#include "backend/api/ErrorMgr.h"
#include "backend/operations/ModeOperations.h"
#include "data/rules/HeroPower.h"
#include "features/ad_rewards/PopupChooseReward.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/objects/SimpleLog.h"
#include "hub/map/SceneMission.h"
#include "hub/results/LeaveResult.h"
#include "services/ads/AdUtils.h"
#include "shell/rewards/RewardShower.h"

using enum SegmentConfigType;

StrikeFinishHelper::StrikeFinishHelper()
    : FinishHelper({.rotation = StrikeUtils::kRotation,
                    .leastCountForAd = strike_enemies,
                    .adAfterReward = interstitial_end_strike,
                    .adAfterLoss = interstitial_lose_strike,
                    .placeAfterReward = "strike_end",
                    .placeAfterLoss = "strike_fail",
                    .CheckShowAd = AdUtils::CheckShowAdEndStrike,
                    .ShowAd = AdUtils::ShowInterstitialEndStrike}) {}

// The count of enemies isn't sent; for a strike it only decides whether an ad is due.
void StrikeFinishHelper::FinishMission(int missionId, int classSlot, int /*totalEnemies*/, int nextMission) {
    APIHelper::FinishStrikeMission(missionId, classSlot, nextMission, TakeAnswer<FinishStrikeMissionResponse>());
}

SurvivalFinishHelper::SurvivalFinishHelper()
    : FinishHelper({.rotation = SurvivalUtils::kRotation,
                    .leastCountForAd = survival_waves,
                    .adAfterReward = interstitial_end_survival,
                    .adAfterLoss = interstitial_lose_survival,
                    .placeAfterReward = "survival_end",
                    .placeAfterLoss = "survival_end",
                    .CheckShowAd = AdUtils::CheckShowAdEndSurvival,
                    .ShowAd = AdUtils::ShowInterstitialEndSurvival}) {}

void SurvivalFinishHelper::FinishMission(int missionId, int classSlot, int waves, int nextMission) {
    APIHelper::FinishSurvivalMission(missionId, classSlot, waves, nextMission,
                                     TakeAnswer<FinishSurvivalMissionResponse>());
}

// ---- the report

void FinishHelper::Start(int missionId, int heroClass, int count, std::function<void()> hideParent) {
    m_MissionId = missionId;
    hero_class = heroClass;
    m_Count = count;
    HideParent = std::move(hideParent);
    // m_Rewards may still hold an earlier run's reward here. isLoadingReward keeps it from being
    // used until TakeAnswer has replaced it.
    isClickedReceive = m_IsRewarded = watch_ads_bonus = gotoChest = false;
    SilentCompleteMission();
}

void FinishHelper::SilentCompleteMission() {
    // Set before the request goes out, so that an answer can't be overtaken by it.
    isLoadingReward = true;
    const auto mission = m_Mode.rotation.FindMission(m_MissionId);
    // Slots count from 1, so a hero_class of 2 is sent as 3. 0 means no slot: the mission wasn't
    // found, or the class it requires isn't unlocked.
    const int classSlot = mission && HeroUtils::CheckIsUnlockClass(mission->require_class) ? hero_class + 1 : 0;
    FinishMission(m_MissionId, classSlot, m_Count, m_Mode.rotation.GetNextMission(m_MissionId));
}

void FinishHelper::OnAnswer() {
    PopupLoading::Hide();
    // Must be cleared first, as OnGetRewardDone returns while it is set.
    isLoadingReward = false;
    OnGetRewardDone();
}

void FinishHelper::ClickReceive() {
    isClickedReceive = true;
    if (isLoadingReward) PopupLoading::Show("Loading...");
    // A report that failed before the press has shown no error yet. The press sends it again, and
    // the player sees an error only if that fails too.
    if (!isLoadingReward && !m_Rewards) return RetryGetReward(); // what was in the way may be gone
    OnGetRewardDone();
}

void FinishHelper::RetryGetReward() {
    PopupLoading::Show("Loading...");
    SilentCompleteMission();
}

void FinishHelper::RetryFailed() {
    HideParent();
    SceneMission::Open(m_Mode.rotation.name);
}

// ---- the rewards

// Both the answer and the player may be the last to come.
void FinishHelper::OnGetRewardDone() {
    SimpleLog::Log("On reward done", isLoadingReward, isClickedReceive);
    if (isLoadingReward || !isClickedReceive || m_IsRewarded) return;
    if (!m_Rewards)
        return ErrorMgr::ShowWithRetry(
            m_Answer.get(), [this] { RetryGetReward(); }, [this] { RetryFailed(); });
    // Set before the dialogs change, so that another press can't offer the same rewards twice.
    m_IsRewarded = true;
    HideParent();
    const ChestResultData won = RewardShower::GetChestResultData(*m_Rewards);
    PopupChooseReward::Offer(m_Mode.rotation.name, *m_Rewards,
                             {.gold = won.gold, .ruby = won.ruby, .shards = won.listShards, .chests = won.listChest},
                             std::bind_front(&FinishHelper::OnChooseRewardResult, this));
}

void FinishHelper::OnChooseRewardResult(bool isWatched, const BaseRewardData& reward) {
    watch_ads_bonus = isWatched;
    ShowRewards(reward);
}

// Who has watched a video sees no further ad.
void FinishHelper::ShowRewards(const BaseRewardData& reward) {
    RewardShower(reward).ShowReward([this](bool wantsChest) {
        // Kept in a member because an ad may run before CheckGoToChest reads it.
        gotoChest = wantsChest;
        watch_ads_bonus ? CheckGoToChest() : CheckShowInter();
    });
}

// ---- the way out

bool FinishHelper::IsAdDue(int count, SegmentConfigType rule) const {
    // Both must hold. The count is compared first, so a run that is too short never asks
    // CheckShowAd.
    return count >= UserSegmentUtils::GetAdSegmentInterValue(m_Mode.leastCountForAd) && m_Mode.CheckShowAd(rule);
}

void FinishHelper::CheckShowInter() {
    if (!IsAdDue(m_Count, m_Mode.adAfterReward)) return CheckGoToChest();
    m_Mode.ShowAd(m_Mode.placeAfterReward, [this] { CheckGoToChest(); });
}

void FinishHelper::CheckGoToChest() const { LeaveResult(m_Mode.rotation.name, gotoChest); }

void FinishHelper::LeaveAsLoser(int count) const {
    SceneMission::Open(m_Mode.rotation.name);
    // The hub has been opened already, so nothing is left to do after the ad and no callback is
    // passed.
    if (IsAdDue(count, m_Mode.adAfterLoss)) m_Mode.ShowAd(m_Mode.placeAfterLoss, nullptr);
}
