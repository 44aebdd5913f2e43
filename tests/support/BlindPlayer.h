#pragma once
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/ui/pointer/Finger.h"
#include "engine/ui/widgets/Toggle.h"
#include "heroes/body/HeroController.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "ingame/mission/InGameBase.h"

// Runs one way and fires, whatever comes, and uses his skills by the clock. The game aims for him.
class BlindPlayer {
public:
    explicit BlindPlayer(const InGameBase& scene, Key direction = Key::D) : m_Scene(scene), m_Direction(direction) {}

    void Play(double seconds) {
        constexpr double kStep = 0.1;
        constexpr int kJump = 10, kFirstSkill = 25, kSecondSkill = 40; // steps from one to the next
        for (double t = 0; t < seconds && !m_Scene.IS_ENDED_GAME; t += kStep, m_Steps++) {
            if (Finger::IsShown("btnNext")) Finger::Click("btnNext"); // somebody explains the boss
            m_Scene.m_Hero->m_HeroControlEventHandler->m_ToggleAutoAim->Set(true);
            Hold(m_Direction, true);
            Hold(Key::Space, true);
            Hold(Key::W, m_Steps % kJump == 0);
            Hold(Key::E, m_Steps % kFirstSkill == 0);
            Hold(Key::R, m_Steps % kSecondSkill == 0);
            World::Get().Run(kStep);
        }
        for (const Key key : {m_Direction, Key::Space, Key::W, Key::E, Key::R}) Hold(key, false);
    }

private:
    static void Hold(Key key, bool on) {
        if (Input::IsHeld(key) != on) Input::FeedKey(key, on);
    }
    const InGameBase& m_Scene;
    Key m_Direction;
    int m_Steps = 0;
};
