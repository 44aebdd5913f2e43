#pragma once
#include "economy/assignments/AssignmentUtils.h"
#include "features/assignments/ItemHeroHolder.h"

// What every job shows: its picture, its name and its reward.
class AssignmentCard : public Component {
    COMPONENT(AssignmentCard)
protected:
    void ShowJob(const Row<DBAssignment>& job, Object& rewards);

    Ref<Image> assignmentIcon;
    Ref<Label> txtName;
    Row<DBAssignment> m_Job;
};

// A job that a video does.
class AssignmentAdItem : public AssignmentCard {
    COMPONENT(AssignmentAdItem)
public:
    std::function<void(Row<DBAssignment>)> actionWatchAd;

    void SetAssignment(const Row<DBAssignment>& job) { ShowJob(job, *rewardHolder); }

private:
    void WatchAdClick();

    Ref<Object> rewardHolder;
};

// A job for heroes: free with its slots, or running with its heroes and its time.
class AssignmentItem : public AssignmentCard {
    COMPONENT(AssignmentItem)
public:
    static constexpr float kNoTeam = -1;

    std::function<void(Row<DBAssignment>)> StartAction;
    std::function<void(Row<DBAssignment>, const Text& finishType)> CompleteAction;
    std::function<void(HeroHolderData)> ClickHeroHolderAction;

    void SetAssignment(const Row<DBAssignment>& job, const Row<DBPlayerAssignment>& row);
    void ShowPowerRequire(float current, int required); // kNoTeam: the required power alone
    void ShowListHeros(const std::vector<HeroHolderData>& holders);
    void SetStartButtonName(const Text& name) { btnStart->GetObject()->SetName(name); }
    void SetClickHolderToSelf();

protected:
    void OnUpdate() override;

private:
    void ShowFree();
    void ShowRunning();
    void UpdateTime();

    void ClickBtnStart();
    void ClickBtnRuby() { Complete("ruby"); }
    void ClickBtnAds() { Complete("ads"); }
    void ClickBtnReceive() { Complete("normal"); }
    void Complete(const Text& finishType);
    void ClickItem();

    Ref<Object> listRewards, listHeros, powerHolder;
    Ref<Label> txtCurrentPower, txtPowerRequire, txtRuby, txtAdTime;
    Ref<Button> btnStart, btnRuby, btnAds, btnReceive;
    Ref<ItemHeroHolder> m_PrefabHeroHolder;
    Ref<FillBar> fillBar;
    Row<DBPlayerAssignment> m_Row;
    double nextUpdate = 0; // real seconds
};
