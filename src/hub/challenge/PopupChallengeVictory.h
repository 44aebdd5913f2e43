#pragma once
#include "backend/records/MissionResponses.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"
#include "hub/results/MissionResultAnim.h"

// The end of every challenge, won or lost. It reports the stars while it shows them, and pays the new ones.
class PopupChallengeVictory : public SingletonPopup<PopupChallengeVictory> {
    COMPONENT(PopupChallengeVictory)
public:
    void ShowProgress(int missionId, int stars, float seconds);
    void ClickReceive();
    void ClickReplay();

private:
    void ShowStars(float secondsBetween);
    void ShowBtnReceive() { btnReceive->SetActive(true); }
    void SilentCompleteMission();
    void OnGetRewardDone();
    void BackToHub();

    Ref<Label> txtProgress, txtBtnReceive;
    Ref<LogoAnim> logoAnim;
    Ref<Object> missionEnd; // in place of the logo, for a run without a star
    Ref<Button> btnReceive;
    List<Ref<StarAnim>> startList;
    int mission_id = 0, star = 0;
    float time = 0;
    bool hasReward = false; // more stars than the player held
    bool isLoadingReward = false, isClickedReceive = false;
    std::optional<CompleteChallengeMissionResponse> _completeChallengeMissionResponse;
};
