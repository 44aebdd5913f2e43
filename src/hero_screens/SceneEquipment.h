#pragma once
#include "framework/MyScene.h"
#include "hero_screens/MissionInfoAdapter.h"
#include "hero_screens/SlotItem.h"

class Skeleton;

// The hero room: choose a hero and make him stronger. Before a mission it shows that mission beside him and starts it.
class SceneEquipment : public MyScene {
    COMPONENT(SceneEquipment)
public:
    static inline bool SHOW_MISSION = false; // opened to prepare a mission
    static inline bool AUTO_PLAY = false;    // start it at once if the hero is strong enough; once

    Ref<Skeleton> heroFigure;
    Ref<Label> txtHeroName, txtLevel, txtPower, txtLevelGoldRequire, txtLevelBadgeRequire;
    Ref<Button> btnPrevHero, btnNextHero, btnLevelUp;
    Ref<Object> missionInfoPanel;
    Ref<MissionInfoAdapter> missionInfoAdapter;
    Ref<Object> detailPanel; // in its place when there is no mission
    List<Ref<SlotItem>> listSlots;
    Ref<Object> listSkillsHolder;
    Ref<IconSkill> m_PrefabIconSkill;
    Ref<Button> btnAutoEquip;

    void ClickPrevHero() { ChooseHero(m_Chosen - 1); }
    void ClickNextHero() { ChooseHero(m_Chosen + 1); }
    void ClickLevelUp();
    void ClickAutoEquip();
    void OnBackPress();

protected:
    void OnStart() override;

private:
    void ChooseHero(int index);
    void ShowHero();
    void ShowDetails();
    void ShowPowerUpdate();
    const Shared<HeroModel>& Hero() const { return m_Heroes[static_cast<std::size_t>(m_Chosen)]; }
    bool IsStrongEnough() const;

    List<Shared<HeroModel>> m_Heroes; // owned ones
    int m_Chosen = 0;
};
