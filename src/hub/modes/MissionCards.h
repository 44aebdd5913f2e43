#pragma once
#include "economy/modes/Rotation.h"
#include "engine/ui/UI.h"
#include "shell/cards/AbstractItemUI.h"
#include "shell/cards/Star.h"
#include "shell/cards/UIHeroClass.h"

// A mission on offer: its picture, its name and who may play it.
class ItemRotatingMission : public AbstractItemUI {
    COMPONENT(ItemRotatingMission)
public:
    std::function<void(int missionId)> ActionClick;

    void SetSelected(int missionId);

protected:
    void Fill(const Text& mode, int missionId, int requireClass);
    virtual void Tint(Color color) = 0;

    Ref<Label> txtName;
    Ref<UIHeroClass> heroClass;
    Ref<Object> img_icon, img_selected;
    Color selected_color; // in spite of its name, that of the cards that aren't chosen

private:
    void OnClick() { ActionClick(m_MissionId); }

    int m_MissionId = 0;
};

class ItemStrikeMission : public ItemRotatingMission {
    COMPONENT(ItemStrikeMission)
public:
    void SetStrikeMission(const DBStrikeMission& mission);

private:
    void Tint(Color color) override { txtName->SetColor(color); }

    Ref<Star> threatLevel;
};

class ItemSurvivalMission : public ItemRotatingMission {
    COMPONENT(ItemSurvivalMission)
public:
    void SetSurvivalMission(const DBSurvivalMission& mission);

private:
    void Tint(Color color) override;
};

// Sells one more mission, of either mode.
class ItemMissionLock : public AbstractItemUI {
    COMPONENT(ItemMissionLock)
public:
    std::function<void()> ActionUnlockMission;

    void SetData(const Price& price);

private:
    void OnClick() { ActionUnlockMission(); }

    Ref<Label> txtRuby;
};

// Says that the period has nothing left.
class ItemMissionEmpty : public AbstractItemUI {
    COMPONENT(ItemMissionEmpty)
};
