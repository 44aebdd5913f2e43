#pragma once
#include "backend/records/FeatureResponses.h"
#include "features/assignments/PopupAssignment.h"
#include "framework/scenes/MyScene.h"

// The board of jobs: those that run, those that were drawn for this frame, and the one that a video does.
class SceneAssignment : public MyScene {
    COMPONENT(SceneAssignment)
public:
    Ref<Object> gridAssignmentList;

    static void Open();

protected:
    void OnStart() override;

private:
    using Job = Row<DBAssignment>;

    void UpdateTime();
    void ReloadAssignment(); // draws, unless this frame has its jobs
    void ShowListAssignments(bool reroll);
    void AddJobCell(const Job& job, float maxPower);
    void AddAdCell(const Job& job);

    // The list may be older than the saved game. Unless the job `fits`, the list is filled anew.
    bool Confirm(bool fits);
    void StartAssignment(const Job& job, const PopupAssignment::Heroes& heroes);
    void CompleteAssignment(const Job& job, const Text& finishType);
    void WatchAdItem(const Job& job);
    void ShowCollected(const CompleteAssignmentData& collected, int loggedId);
    void ResetMission();

    Ref<Object> m_NoJobs;
    Ref<AssignmentItem> m_PrefabAssignmentItem;
    Ref<AssignmentAdItem> m_PrefabAdItem;
    Ref<Label> txtTime, txtRuby;
    Text m_Frame; // of the list
};
