#pragma once
#include "economy/daily/DailyMissionUtils.h"
#include "engine/ui/UI.h"

// A daily mission: its task, how far it is, its reward and the buttons that fit.
class DailyMissionItem : public Component {
    COMPONENT(DailyMissionItem)
public:
    Ref<Label> txtName, txtDesc;
    Ref<Button> btnReceive, btnRuby, btnAds, btnReset, btnGoto;
    std::function<void(int missionId, const Text& passType)> ActionPassDailyMission;
    std::function<void(int missionId)> ActionCompleteDailyMission, ActionResetDailyMission;

    void SetDailyMission(const Row<DBDailyMission>& mission, const Text& frame);

protected:
    virtual Text Describe(const DBDailyMissionTask& task) const;

    Ref<Label> txtRuby;
    Ref<Image> bg, m_ImgTask, m_ImgProgress;
    Ref<Object> rewardsList, m_ClaimedMark;
    Color title_color_normal, title_color_claimed;

private:
    void ShowTask(const Text& frame);
    void ShowReward(bool isClaimed);
    void ShowButtons(DailyMissionUtils::State state);

    void ClickReceive();
    void ClickRuby() { Pass("ruby"); }
    void ClickAds() { Pass("ads"); }
    void Pass(const Text& passType);
    void ClickReset();
    void ClickGoto();

    Row<DBDailyMission> m_Mission;
};

// The same by itself, with the task's target in its description.
// Nothing uses it yet.
class PanelDailyMissionDetail : public DailyMissionItem {
    COMPONENT(PanelDailyMissionDetail)
public:
    void SetDailyMission(const Row<DBDailyMission>& mission);

protected:
    Text Describe(const DBDailyMissionTask& task) const override;
};
