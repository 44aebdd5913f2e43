#pragma once
#include "backend/records/MissionResponses.h"
#include "data/models/MissionModel.h"
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"
#include "shell/startup/LogoAnim.h"

enum class OpenNextAction;

// A result that shows the time, and reports only when its button is pressed. The scene uses PopupChallengeVictory.
// Nothing uses it yet.
class UIChallengeComplete : public SingletonObject<UIChallengeComplete> {
    COMPONENT(UIChallengeComplete)
public:
    static UIChallengeComplete* getInstance();

    void Show(float seconds, int stars);
    void OnClickReceiveReward();

private:
    void OnLogoAnimFinish();
    void ShowBtnReceive();
    void ShowRewards(const CompleteChallengeMissionResponse& answer);
    void SaveHomeTrigger() const;
    void NextShowReward(OpenNextAction choice);
    void GoHome();

    Ref<LogoAnim> logoAnim;
    Ref<Label> txtTime;
    Ref<Button> btnReceive;
    Shared<MissionChallengeModeModel> m_Mission;
    float m_TimeFinish = 150;
    int m_Star = 0;
    bool gotoChest = false;
};
