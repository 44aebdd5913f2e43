#pragma once
#include "backend/api/BaseResponse.h"
#include "economy/modes/Rotation.h"
#include "services/remote/UserSegmentUtils.h"

// Reports a run of strike or survival while its result is shown. Once the answer has come and the player has pressed
// receive, it leads through the rewards, and perhaps an ad, back to the hub. Its dialog owns it.
class FinishHelper {
public:
    virtual ~FinishHelper() = default;

    // `count`: the enemies of a strike, or the waves that were passed.
    void Start(int missionId, int heroClass, int count, std::function<void()> hideParent);
    void ClickReceive();
    void LeaveAsLoser(int count) const; // for a defeat that has nothing to show

protected:
    struct Differences {
        const Rotation& rotation;
        SegmentConfigType leastCountForAd, adAfterReward, adAfterLoss;
        const char *placeAfterReward, *placeAfterLoss;
        bool (*CheckShowAd)(SegmentConfigType);
        void (*ShowAd)(const Text& place, const std::function<void()>& onFinish);
    };
    explicit FinishHelper(const Differences& mode) : m_Mode(mode) {}

    virtual void FinishMission(int missionId, int classSlot, int count, int nextMission) = 0;
    template <class Response>
    auto TakeAnswer() {
        return [this](bool ok, int, const Response* answer) {
            m_Rewards = ok && answer ? std::optional<BaseRewardData>(answer->data) : std::nullopt;
            m_Answer = answer ? std::make_shared<BaseResponse>(*answer) : nullptr;
            OnAnswer();
        };
    }

private:
    void SilentCompleteMission();
    void OnAnswer();
    void OnGetRewardDone();
    void RetryGetReward();
    void RetryFailed();
    void OnChooseRewardResult(bool isWatched, const BaseRewardData& reward);
    void ShowRewards(const BaseRewardData& reward);
    void CheckShowInter();
    void CheckGoToChest() const;
    bool IsAdDue(int count, SegmentConfigType rule) const;

    const Differences m_Mode;
    std::function<void()> HideParent;
    int m_MissionId = 0, hero_class = 0, m_Count = 0;
    bool isLoadingReward = false; // the report has no answer yet
    bool isClickedReceive = false;
    bool m_IsRewarded = false; // the rewards have begun, and begin only once
    bool watch_ads_bonus = false;
    bool gotoChest = false;                  // chosen in the reveal
    std::optional<BaseRewardData> m_Rewards; // none when the report failed
    std::shared_ptr<BaseResponse> m_Answer;
};

class StrikeFinishHelper : public FinishHelper {
public:
    StrikeFinishHelper();

private:
    void FinishMission(int missionId, int classSlot, int totalEnemies, int nextMission) override;
};

class SurvivalFinishHelper : public FinishHelper {
public:
    SurvivalFinishHelper();

private:
    void FinishMission(int missionId, int classSlot, int waves, int nextMission) override;
};
