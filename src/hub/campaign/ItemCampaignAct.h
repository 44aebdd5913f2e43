#pragma once
#include <functional>

#include "data/records/MissionConfig.h"
#include "data/records/PlayerProgress.h"
#include "framework/rules/GameMode.h"
#include "shell/cards/Star.h"

// A mission on the map of its act.
class ItemMission : public Component {
    COMPONENT(ItemMission)
public:
    using Choose = std::function<void(int missionId, MissionDifficulty difficulty, bool isFirstTime)>;

    Ref<Star> star;
    int mission_number = 0; // within its act
    Row<DBMissionConfig> missionConfig;
    Choose OnClickMissionModel;

    void UpdateUI(const DBPlayerMission& progress);
    bool UpdateLock(MissionDifficulty difficulty); // true for an open one that wasn't won yet
    void SetSelected(bool isSelected);
    void AnimShow();
    void OnClickMission();

private:
    float TargetScale() const;
    bool IsUnlocked() const;

    Ref<Label> txNumber;
    Ref<Object> starHolder; // what an open mission shows
    Ref<Object> starHolderActive;
    Ref<Image> m_ImgHolder, imgActive;
    MissionDifficulty mission_difficulty = MissionDifficulty::Normal;
};

// The map of an act; its missions stand where its template puts them.
class ItemCampaignAct : public Component {
    COMPONENT(ItemCampaignAct)
public:
    std::vector<Ref<ItemMission>> m_ListItemMission;

    void AnimShow();

protected:
    void OnCreate() override;
};
