#pragma once
#include "framework/rules/GameMode.h"
#include "ingame/modes/story/SceneStoryMode.h"

// Loads a downloaded map by its numbers, to look at it.
class LevelDesignAB : public Component {
    COMPONENT(LevelDesignAB)
public:
    void TestLoadMap();

private:
    GameMode m_GameMode = GameMode::StoryMode;
    int m_Act = 1, m_Mission = 1;
    Ref<Object> m_Map;
};

// A mission on the map that stands in its scene's file.
class SceneLevelDesign : public SceneStoryMode {
    COMPONENT(SceneLevelDesign)
protected:
    void OnCreate() override;
};

class TestEnemy : public SceneLevelDesign {
    COMPONENT(TestEnemy)
};

// Beside a hero: the weapons that its class could hold.
// Nothing uses it yet.
class TestWeapon : public Component {
    COMPONENT(TestWeapon)
protected:
    void OnEnable() override;

private:
    std::vector<Text> m_ListWeapons; // name codes
    Ref<HeroController> m_Hero;
    Shared<WeaponModel> m_CurWeapon;
};
