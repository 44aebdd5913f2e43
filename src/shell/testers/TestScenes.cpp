/*
 * Replaces one loaded map with another chosen by mode, act and mission, starts a story mission
 * with the test-map flag raised, and collects the weapon codes open to a hero's class.
 */
#include "shell/testers/TestScenes.h"

#include "data/facade/Items.h"
#include "framework/assets/AssetBundleManager.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"

REFLECT_COMPONENT(LevelDesignAB, Component, FIELDS(m_GameMode, m_Act, m_Mission), METHODS(TestLoadMap))
REFLECT_COMPONENT(SceneLevelDesign, SceneStoryMode, FIELDS(), METHODS())
REFLECT_COMPONENT(TestEnemy, SceneLevelDesign, FIELDS(), METHODS())
REFLECT_COMPONENT(TestWeapon, Component, FIELDS(), METHODS())

void LevelDesignAB::TestLoadMap() {
    // The old map goes before the new one is known, so a load that finds nothing leaves m_Map
    // null.
    if (m_Map) Object::Destroy(m_Map.Get());
    const Object* original = AssetBundleManager::getInstance()->LoadMap(m_GameMode, m_Act, m_Mission);
    m_Map = original ? Object::Instantiate(*original) : nullptr;
}

void SceneLevelDesign::OnCreate() {
    // Raised before the base runs, so its set-up can already see it.
    IS_TEST_MAP = true;
    SceneStoryMode::OnCreate();
}

void TestWeapon::OnEnable() {
    // Emptied first, or enabling again would list the weapons twice.
    m_ListWeapons.clear();
    m_Hero = GetComponent<HeroController>();
    if (!m_Hero || !m_Hero->m_HeroData) return;
    for (const auto& weapon : DBHelper::GetListWeaponForHeroClass(m_Hero->m_HeroData->m_HeroClass))
        m_ListWeapons.push_back(weapon->m_NameCode);
    m_CurWeapon = m_Hero->Gun().CurrentWeapon();
}
