#pragma once
#include "backend/api/WhenDone.h"
#include "hub/info/MissionInfoBase.h"
#include "hub/map/MissionPanel.h"
#include "hub/modes/MissionCards.h"

// The hub's section of strike or survival: the period's open missions as cards, one more for rubies, and the time left.
class RotationPanel : public MissionPanel {
    COMPONENT(RotationPanel)
public:
    static constexpr std::size_t MAX_DISPLAY_MISSION = 3;

    void LoadInit() override;

protected:
    void OnUpdate() override;
    virtual void LoadMissionList();
    bool ReloadIfPeriodIsOver(); // then a press meant what is no longer there

    // ---- what the twins do in their own way
    virtual const Rotation& Rules() const = 0;
    virtual MissionInfoBase& Info() const = 0;
    virtual void RequestList() = 0;
    virtual void RequestBoost(int missionId) = 0;
    virtual ItemRotatingMission* AddCard(int missionId) = 0;
    virtual void SetMission(int missionId) = 0; // of the info and of the play state
    virtual void TriggerTutorial(int playerLevel) const = 0;

    // How their requests wait. The list shown is the stored one, whatever the answer says.
    static constexpr auto kNothing = [](const auto&) {};
    auto ThenShowList() {
        return WhenDone(this, kNothing).First(&RotationPanel::LoadMissionList).Quietly().Behind("Loading");
    }
    auto ThenShowPurchase() {
        return WhenDone(this, kNothing).First(&RotationPanel::OnBoostAnswered).Behind("Loading");
    }

    Ref<Object> m_GridList;

private:
    void OnBoostAnswered();
    void UpdateRemoteData();
    void UpdateTimeReset();
    void AddLastCard();
    void OnClickMission(int missionId);
    void Choose(int missionId);
    void ClickReady();
    void UnlockMoreMission();

    Ref<ItemMissionLock> m_PrefabItemMissionLock;
    Ref<ItemMissionEmpty> m_PrefabItemMissionEmpty;
    Ref<Object> m_NoMissionInfo; // in the info's place until a card is chosen
    Ref<Label> txtResetTime;
    float m_CountdownEvery = 1; // seconds
    TimeFrame m_Period;         // that the list is of
    std::vector<Ref<ItemRotatingMission>> m_Cards;
    int m_Chosen = Rotation::kNoMission;
    double nextUpdate = 0;
};
