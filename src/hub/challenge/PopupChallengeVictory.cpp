#include "hub/challenge/PopupChallengeVictory.h"

#include "backend/api/ErrorMgr.h"
#include "backend/operations/MissionOperations.h"
#include "data/state/GameDataManager.h"
#include "economy/missions/ChallengeUtils.h"
#include "economy/tasks/BattlePassUtils.h"
#include "economy/tasks/EventUtils.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "hub/map/SceneMission.h"
#include "hub/results/LeaveResult.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/rewards/RewardShower.h"

REFLECT_COMPONENT(PopupChallengeVictory, PopupBase,
                  FIELDS(txtProgress, logoAnim, missionEnd, btnReceive, startList, txtBtnReceive),
                  METHODS(ClickReceive, ClickReplay, ShowBtnReceive))

namespace {

constexpr float kBetweenStars = 0.5f, kBetweenEmptyStars = 0.2f, kButtonAfter = 2;

void OpenHub() { SceneMission::Open("challenge"); }

void LeaveRewarded(bool gotoChest) {
    LeaveResult("challenge", gotoChest);
    if (AdUtils::CheckShowAdEndChallenge(SegmentConfigType::interstitial_end_challenge, "Win"))
        AdUtils::ShowInterstitialEndChallenge("challenge_end", nullptr);
}

}

void PopupChallengeVictory::ShowProgress(int missionId, int stars, float seconds) {
    mission_id = missionId;
    star = stars;
    time = seconds;
    isLoadingReward = true;
    isClickedReceive = false;
    hasReward = ChallengeUtils::GetProgress(missionId)->star < stars;
    Show();
    txtBtnReceive->SetText(LanguageUtils::Caption(hasReward ? "receive" : "ok"));
    btnReceive->SetActive(false);
    logoAnim->SetActive(stars > 0);
    txtProgress->SetActive(stars > 0);
    missionEnd->SetActive(stars <= 0);

    const auto mission = GameDataManager::getInstance()->GetCurMission();
    if (stars <= 0) {
        HMGameLog::LogMissionFail(*mission);
        return ShowStars(kBetweenEmptyStars);
    }
    EventUtils::RecordTask("playchallenge_50");
    BattlePassUtils::RecordTask("playchallenge_50");
    HMGameLog::LogMissionComplete(*mission, stars);
    for (const auto& each : startList) each->SetActive(false);
    logoAnim->ShowAnim("appear_victory", [this] {
        logoAnim->SetRepeatAnim("idle_victory");
        ShowStars(kBetweenStars);
    });
    SilentCompleteMission();
}

void PopupChallengeVictory::ShowStars(float secondsBetween) {
    int number = 0;
    for (const auto& each : startList) {
        number++;
        each->SetActive(true);
        each->ShowStar(star >= number, secondsBetween * static_cast<float>(number));
    }
    CallLater(&PopupChallengeVictory::ShowBtnReceive, kButtonAfter);
}

void PopupChallengeVictory::SilentCompleteMission() {
    isLoadingReward = true;
    APIHelper::CompleteChallengeMission(mission_id, time, star, [this, me = Ref(this)](bool ok, int, auto* answer) {
        PopupLoading::Hide();
        if (!me) return;
        _completeChallengeMissionResponse = answer ? std::optional(*answer) : std::nullopt;
        isLoadingReward = false;
        if (ok) HMGameLog::SetFirebaseUserProperty();
        OnGetRewardDone();
    });
}

void PopupChallengeVictory::ClickReceive() {
    if (GetObject()->IsDying()) return; // an earlier press has led on
    isClickedReceive = true;
    if (hasReward) {
        const auto& answer = _completeChallengeMissionResponse;
        if (isLoadingReward) return PopupLoading::Show("Loading...");
        const bool isReported = answer && answer->error_code == 0;
        return isReported ? OnGetRewardDone() : SilentCompleteMission(); // what was in the way may be gone
    }
    BackToHub();
    if (AdUtils::CheckShowAdEndChallenge(SegmentConfigType::interstitial_lose_challenge, "Lose"))
        AdUtils::ShowInterstitialEndChallenge("challenge_fail", nullptr);
}

// Both the answer and the player may be the last to come.
void PopupChallengeVictory::OnGetRewardDone() {
    if (isLoadingReward || !isClickedReceive) return;
    const auto& answer = _completeChallengeMissionResponse;
    if (!answer || answer->error_code != 0) {
        const auto retry = [this] {
            PopupLoading::Show("Loading...");
            SilentCompleteMission();
        };
        return ErrorMgr::ShowWithRetry(answer ? &*answer : nullptr, retry, [this] { BackToHub(); });
    }
    if (!answer->hasReward) return BackToHub();
    RewardShower(answer->data).ShowReward(LeaveRewarded);
    RemovePopup();
}

void PopupChallengeVictory::BackToHub() {
    OpenHub();
    RemovePopup();
}

void PopupChallengeVictory::ClickReplay() {
    const auto mission = GameDataManager::getInstance()->m_CurChallengeMission;
    PopupLoading::Show("Starting Challenge Mission");
    APIHelper::StartChallengeMission(mission->m_MissionId, [mission](bool ok, int, const auto* answer) {
        PopupLoading::Hide();
        if (!ok) return ErrorMgr::ShowError(answer, OpenHub);
        HMGameLog::LogMissionStart(*mission, /*needPower*/ false);
        SceneConfig::LoadSceneWithLoadingScreen(SceneConfig::SCENE_CHALLENGE_MODE, /*disableAds*/ false);
    });
    RemovePopup();
}
