/*
 * Lets a test write its own level as text and play it inside a real story scene. Play loads
 * mission 1.4, swaps its map controller for one that takes the written plan, and only then has the
 * base class reload the map and walk the hero in.
 */
#pragma once
#include "engine/input/Input.h"
#include "ingame/Story.h"
#include "ingame/map/LevelPlan.h"
#include "ingame/modes/story/MissionStoryModeController.h"

// A story mission on a map that the test writes itself.
class SmallMap : public Story {
protected:
    static constexpr char kRoad[] =
        "ground -24 0 200\n zone MoveRight 0 0\n entrance -4 100\n zone TriggerFinish 180 0 last\n";

    void Play(const std::string& level, const std::string& look = "night_quarry") {
        Enter(4);
        Object::Destroy(scene->m_MissionController->GetObject());
        MapController* map = Object::Create("map", scene->GetObject()->FindBelow("m_MapParent"))
                                 ->AddComponent<MissionStoryModeController>();
        map->TakePlan(LevelPlan::Read(TextLine::Read("level", "look " + look + "\n" + level)));
        PlayChangedMap();
        hero = scene->m_Hero.Get();
        hero->IS_AUTO_SHOOT = false;
    }
    template <class F>
    static bool Until(F&& isSo, double atMost = 10) {
        // Checks before each step of 0.02 seconds, so a condition that already holds costs no
        // time, and once more after the limit.
        for (double seconds = 0; seconds < atMost && !isSo(); seconds += 0.02) Run(0.02);
        return isSo();
    }
    void Put(Vec2 place) const {
        hero->SetPosition(place);
        scene->m_CameraController->JumpToTarget(); // else its walls would sweep him away
    }
    static void PauseFor(double seconds) {
        InGameManager::PauseGame();
        Run(seconds);
        InGameManager::ResumeGame(0);
    }
    float Lost() const { return hero->m_HeroData->m_HP - hero->m_HeroDataCurrent->m_HP; }

    HeroController* hero = nullptr;
};
