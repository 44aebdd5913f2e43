#pragma once
#include "backend/records/MissionResponses.h"
#include "data/models/MissionModel.h"
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

class LogoAnim;
class MissionResultAnim;
class StarAnim;

// The screen after a won story mission. It reports the mission while the stars appear; when the player goes on, the
// rewards follow, and then the mission hub.
class UIMissionComplete : public SingletonObject<UIMissionComplete> {
    COMPONENT(UIMissionComplete)
public:
    Ref<LogoAnim> logoAnim;
    List<Ref<MissionResultAnim>> requireList;
    List<Ref<StarAnim>> startList;

    static UIMissionComplete* getInstance();

    // Once for each mission that was won.
    void Show(bool quest1, bool quest2, bool quest3);
    void Hide();
    void OnClickReceiveReward();

private:
    void SilentCompleteMission();
    void OnReported(const CompleteMissionResponse& answer);
    void OnReportRefused(const BaseResponse* refusal);
    void OnLogoAnimFinish();
    void ShowBtnReceive();
    void OnGetRewardDone();
    void CheckChooseReward();
    void ShowRewards();
    void CheckBonusWeapon();
    void OnBonusWeapon(bool isReceived);
    void GoHome();
    void OfferNewWeapon(std::function<void()> next) const;
    void CheckGoToChest();
    void RetryFailed();
    void HoldSync(bool on);

    Ref<Object> panelListMisisonResult, starHolder;
    Ref<Button> btnContinue;
    Shared<MissionStoryModeModel> _mission;
    std::array<bool, 3> completeData{};
    // True when the mission *was* complete before this run.
    bool is_not_complete_before = true;
    bool isLoadingReward = false; // the report has no answer yet
    bool isClickedReceive = false;
    bool watch_ads_bonus = false;
    bool gotoChest = false;                    // chosen in the reveal
    bool m_IsRewarded = false;                 // the rewards have begun, and begin only once
    std::shared_ptr<BaseRewardData> m_Rewards; // none when the report failed
    std::shared_ptr<BaseResponse> m_Refusal;
};
