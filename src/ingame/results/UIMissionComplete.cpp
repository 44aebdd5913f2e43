/*
 * Leads from a won mission to the next screen as a chain of callbacks. Show sends the report and
 * starts the animation side by side; OnGetRewardDone joins the two, going on once the answer is in
 * and the player has pressed. Then come the choice of reward, the reveal, a bonus weapon, a rating
 * or an ad, and GoHome picks the way out. The screen itself is hidden from the choice of reward
 * on, but its fields carry the state through the rest. Sending of other tasks is held from the
 * report until GoHome or an error.
 */
#include "ingame/results/UIMissionComplete.h"

#include "backend/api/ErrorMgr.h"
#include "backend/api/WhenDone.h"
#include "backend/operations/MissionOperations.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/heroes/RentedWeapon.h"
#include "economy/missions/MissionUtils.h"
#include "features/ad_rewards/PopupChooseReward.h"
#include "framework/assets/ImageCacheMgr.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "hero_screens/preparation/PopupEquipWeapon.h"
#include "hero_screens/preparation/PopupGetBonusWeapon.h"
#include "heroes/run/InGameManager.h"
#include "hub/map/SceneMission.h"
#include "hub/results/LeaveResult.h"
#include "hub/results/MissionResultAnim.h"
#include "ingame/mission/FirstGame.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/LinkKeys.h"
#include "services/remote/MissionKeys.h"
#include "shell/dialogs/PopupRate.h"
#include "shell/rewards/RewardShower.h"
#include "shell/startup/PopupTerm.h"

REFLECT_COMPONENT(UIMissionComplete, Component,
                  FIELDS(logoAnim, panelListMisisonResult, starHolder, requireList, startList, btnContinue),
                  METHODS(ShowBtnReceive, OnClickReceiveReward))

namespace {

constexpr float kBetweenStars = 0.5f, kButtonAfter = 2;
constexpr int kBeginnersLevel = 2, kTermsUpToLevel = 3;

// onFinish carries the chain on, so it goes to the ad when there is one and is called directly
// when there is none.
void CheckShowInter(const AdUtils::Action& onFinish) {
    if (AdUtils::CheckShowAdEndGameWin()) return AdUtils::ShowInterstitialEndGame("storymode_complete", onFinish);
    onFinish();
}

void OpenHub() { SceneMission::Open("campaign"); }

// Asking also marks: the first call answers true and writes 1, so later calls answer false.
bool IsFirstTime(const char* preference) {
    const bool isFirst = GamePlayerPrefs::GetInt(preference) <= 0;
    GamePlayerPrefs::SetInt(preference, 1);
    return isFirst;
}

void GoToSecondMission() {
    MissionUtils::PlayFirstGame(1, 2);
    ImageCacheMgr::LoadCache();
    ImageCacheMgr::StartLoadCacheGear();
}

bool IsUpToLevel(int level) {
    const auto save = DBHelper::GetGameData();
    // A player without a save counts as a beginner.
    return !save || save->level <= level;
}

// Its weapon isn't offered: the tutorial at home leads to it.
void LeaveSecondMission() {
    GamePlayerPrefs::SetInt("second_tut", 1);
    // IsFirstTime stands first in the condition, so the visit is marked even when the terms are
    // switched off or the level is too high.
    const bool showsTerms = IsFirstTime(GamePlayerPrefs::PREF_PLAY_MISSION_1_2) &&
                            GetRemoteConfigInt(MyFirebase::SHOW_TOS) > 0 && IsUpToLevel(kTermsUpToLevel);
    showsTerms ? PopupTerm::getInstance()->Show() : OpenHub();
}

}

UIMissionComplete* UIMissionComplete::getInstance() {
    return SingletonObject::getInstance("Prefabs/UI/Missions/UIMissionComplete", "UIMissionComplete");
}

// ---- the report and the stars

void UIMissionComplete::Show(bool quest1, bool quest2, bool quest3) {
    // Takes the flag and clears it at once, so a second Show does nothing until the flag is raised
    // again.
    if (!std::exchange(InGameManager::getInstance()->WAIT_SHOW_MISSION_COMPLETE, false)) return;
    // The one instance serves every mission, so what the last one left must go.
    isClickedReceive = m_IsRewarded = watch_ads_bonus = false;
    completeData = {quest1, quest2, quest3};
    _mission = GameDataManager::getInstance()->m_CurMission;
    // Must be read before the report below is sent, or this win itself could count as an earlier
    // one.
    is_not_complete_before =
        DBHelper::GetDBPlayerMission(_mission->m_MissionId, NameOf(_mission->m_Difficulty))->is_complete;
    HMGameLog::LogMissionComplete(*_mission, 0);
    SetActive(true);
    panelListMisisonResult->SetActive(false);
    starHolder->SetActive(false);
    btnContinue->SetActive(false);
    logoAnim->ShowAnim("appear_victory", [this] { OnLogoAnimFinish(); });
    SilentCompleteMission();
    DailyMissionUtils::RecordWinStreak();
    HeroUtils::ClearRentWeapon();
}

void UIMissionComplete::Hide() {
    CancelCalls();
    SetActive(false);
}

// Nothing is sent while rewards are being granted and shown.
void UIMissionComplete::HoldSync(bool on) { UpdateTaskMgr::getInstance()->pauseTask = on; }

void UIMissionComplete::SilentCompleteMission() {
    isLoadingReward = true;
    HoldSync(true);
    // The loading flag has to fall before either handler runs, because both end in
    // OnGetRewardDone, which turns back while it is up.
    auto answered = WhenDone(this, &UIMissionComplete::OnReported)
                        .First([this] { isLoadingReward = false; })
                        .OnRefused(&UIMissionComplete::OnReportRefused);
    if (isClickedReceive) answered = std::move(answered).Behind("Loading..."); // now the player waits for it
    APIHelper::CompleteMission(_mission->m_MissionId, NameOf(_mission->m_Difficulty), completeData[0], completeData[1],
                               completeData[2], std::move(answered));
}

void UIMissionComplete::OnReported(const CompleteMissionResponse& answer) {
    m_Rewards = std::make_shared<BaseRewardData>(answer.data);
    HMGameLog::LogMissionLoadedReward(*_mission);
    OnGetRewardDone();
}

// It is explained when the player goes on.
void UIMissionComplete::OnReportRefused(const BaseResponse* refusal) {
    m_Rewards = nullptr;
    // Copied, since it is needed later, when the player goes on. Without a refusal body it stays
    // null.
    m_Refusal = refusal ? std::make_shared<BaseResponse>(*refusal) : nullptr;
    OnGetRewardDone();
}

void UIMissionComplete::OnLogoAnimFinish() {
    logoAnim->SetRepeatAnim("idle_victory");
    panelListMisisonResult->SetActive(true);
    starHolder->SetActive(true);
    const auto& quests = _mission->m_ListReward;
    // With fewer than three quests in the mission, all three rows and stars stay hidden rather
    // than some.
    const bool hasQuests = quests.size() >= completeData.size();
    for (std::size_t i = 0; i < completeData.size(); i++) {
        requireList[i]->SetActive(hasQuests);
        startList[i]->SetActive(hasQuests);
        if (!hasQuests) continue;
        // The stars come after 0.5, 1 and 1.5 seconds, and the button after 2, behind the last of
        // them.
        const float delay = kBetweenStars * static_cast<float>(i + 1);
        requireList[i]->UpdateText(completeData[i], quests[i].m_RequirementType, quests[i].m_RequirementValue, delay);
        startList[i]->ShowStar(completeData[i], delay);
    }
    CallLater(&UIMissionComplete::ShowBtnReceive, kButtonAfter);
}

void UIMissionComplete::ShowBtnReceive() {
    btnContinue->SetActive(true);
    HMGameLog::LogMissionCompleteAnimFinish(*_mission);
    // The setting is in seconds. At 0 or less the screen waits for the player.
    const int pressesItself = GetRemoteConfigInt(MyFirebase::AUTO_RECEIVE_REWARD);
    if (pressesItself > 0) CallLater(&UIMissionComplete::OnClickReceiveReward, static_cast<float>(pressesItself));
}

void UIMissionComplete::OnClickReceiveReward() {
    // The automatic press may still be booked; a press by hand must not be followed by it.
    CancelCalls(&UIMissionComplete::OnClickReceiveReward);
    isClickedReceive = true;
    HMGameLog::LogMissionClickReceiveReward(*_mission);
    // The report has failed unseen. It is sent again, now with the press noted, so the new answer
    // itself leads into OnGetRewardDone, and just a further failure shows an error.
    if (!isLoadingReward && !m_Rewards) return SilentCompleteMission(); // what was in the way may be gone
    OnGetRewardDone();
}

// ---- the rewards

// Both the answer and the player may be the last to come.
void UIMissionComplete::OnGetRewardDone() {
    // If the answer comes first, isClickedReceive stops it here and the press calls again; if the
    // press comes first, isLoadingReward does. m_IsRewarded stops a second press from granting
    // twice.
    if (isLoadingReward || !isClickedReceive || m_IsRewarded) return;
    if (!m_Rewards) {
        // Released while the error is up, as the player may give up there. A retry takes the hold
        // again in SilentCompleteMission.
        HoldSync(false);
        ErrorMgr::ShowWithRetry(
            m_Refusal.get(), [this] { SilentCompleteMission(); }, [this] { RetryFailed(); });
        return;
    }
    m_IsRewarded = true;
    HMGameLog::LogMissionReceiveReward(*_mission);
    // False here means that this is the first win of the mission.
    if (!is_not_complete_before) TutorialTrigger::SaveHomeRewardTrigger(_mission);
    TutorialTrigger::TriggerGetReward(_mission);
    CheckChooseReward();
}

void UIMissionComplete::RetryFailed() {
    Hide();
    OpenHub();
}

void UIMissionComplete::CheckChooseReward() {
    // Hide merely deactivates the screen and cancels its booked calls; the callbacks below still
    // work with its fields.
    Hide();
    const ChestResultData won = MissionUtils::GetRewards(*m_Rewards);
    PopupChooseReward::Offer(WatchAdRewardUtils::WATCH_AD_REWARD_CAMPAIGN, *m_Rewards,
                             {.gold = won.gold, .ruby = won.ruby, .shards = won.listShards},
                             [this](bool isWatched, const BaseRewardData& reward) {
                                 watch_ads_bonus = isWatched;
                                 // The offer may hand back a different reward, and from here on
                                 // this one is shown and searched for weapons.
                                 m_Rewards = std::make_shared<BaseRewardData>(reward);
                                 ShowRewards();
                             });
}

void UIMissionComplete::ShowRewards() {
    RewardShower(*m_Rewards).ShowReward([this](bool wantsChest) {
        gotoChest = wantsChest;
        CheckBonusWeapon();
    });
}

void UIMissionComplete::CheckBonusWeapon() {
    const bool isFirstWin = !is_not_complete_before && _mission->m_Difficulty == MissionDifficulty::Normal;
    // No bonus weapon, a repeated win or another difficulty than Normal goes on as if none had
    // been received.
    if (!_mission->bonusWeapon || !isFirstWin) return OnBonusWeapon(false);
    PopupGetBonusWeapon::getInstance()->Show(
        *_mission->bonusWeapon, [this](const Rows<DBPlayerWeapon>& received) { OnBonusWeapon(!received.empty()); });
}

// Who is asked for a rating or has watched a video sees no further ad.
void UIMissionComplete::OnBonusWeapon(bool isReceived) {
    const auto goHome = [this] { GoHome(); };
    // Act 1, number 2 gives "mission_1_2_" and then the name of the difficulty.
    const Text location = "mission_" + std::to_string(_mission->m_ActId) + "_" + std::to_string(_mission->m_Number) +
                          "_" + NameOf(_mission->m_Difficulty);
    // The rating is asked for first; it takes the place of the ad even if no weapon came and no
    // video was watched.
    if (PopupRate::CheckShowRate(location)) return PopupRate::getInstance()->ShowRate(goHome);
    if (isReceived || watch_ads_bonus) return goHome();
    CheckShowInter(goHome);
}

// ---- the way out

void UIMissionComplete::GoHome() {
    // The rewards have been shown by now, so the hold from SilentCompleteMission ends, whichever
    // way out is taken.
    HoldSync(false);
    const bool hasLessons = _mission->m_ActId == 1 && _mission->m_Difficulty == MissionDifficulty::Normal;
    if (hasLessons && _mission->m_Number == 2) return LeaveSecondMission();
    if (hasLessons && _mission->m_Number == 1) {
        GamePlayerPrefs::SetInt("first_tut", 1);
        // The first win of mission 1 by a player up to level 2 leads straight into mission 2.
        // Otherwise it ends like other missions, at the chest or the hub.
        if (IsFirstTime(GamePlayerPrefs::PREF_PLAY_FIRST_GAME) && IsUpToLevel(kBeginnersLevel))
            return OfferNewWeapon(GoToSecondMission);
    }
    OfferNewWeapon([this] { CheckGoToChest(); });
}

void UIMissionComplete::OfferNewWeapon(std::function<void()> next) const {
    PopupEquipWeapon::CheckNewWeapon(m_Rewards->weapons, std::move(next));
}

void UIMissionComplete::CheckGoToChest() {
    // Taking the wish also clears it, so it doesn't linger in the instance for the next mission.
    if (!std::exchange(gotoChest, false)) return OpenHub();
    LeaveResult("campaign", /*gotoChest*/ true);
}
