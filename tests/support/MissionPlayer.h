#pragma once
#include "enemies/ZombieController.h"
#include "engine/core/World.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Finger.h"
#include "heroes/HeroController.h"
#include "ingame/InGameTutorialController.h"
#include "ingame/SceneStoryMode.h"

// Somebody who plays with keys and mouse.
class MissionPlayer {
public:
    explicit MissionPlayer(SceneStoryMode& scene) : m_Scene(&scene) {}

    // Runs on, jumps where the way asks for it, and stops for fights.
    void Play(double seconds) {
        constexpr double kThinksEvery = 0.1;
        for (double t = 0; t < seconds && !m_Scene->IS_ENDED_GAME; t += kThinksEvery) {
            if (Finger::IsShown("btnNext")) Finger::Click("btnNext"); // somebody explains the boss
            const ZombieController* enemy = FindNearestEnemy();
            const float way = enemy ? enemy->Position().x - Hero().x : 100;
            Hold(Key::D, way > kComfortable);
            Hold(Key::A, way < -kComfortable);
            Hold(Key::W, Input::IsHeld(Key::D) && MustJump() && !Input::IsHeld(Key::W));
            Shoot(enemy);
            UseSkillsAsTold();
            World::Get().Run(kThinksEvery);
        }
        for (const Key key : {Key::A, Key::D, Key::W}) Hold(key, false);
        Shoot(nullptr);
    }

private:
    static constexpr float kComfortable = 6;

    Vec2 Hero() const { return m_Scene->m_Hero->Position(); }
    const ZombieController* FindNearestEnemy() const {
        const ZombieController* nearest = nullptr;
        float distance = 100;
        for (const ZombieController* enemy : Object::FindAllOfType<ZombieController>()) {
            const float way = std::abs(enemy->Position().x - Hero().x);
            if (enemy->CanHitted() && enemy->IsOnScreen() && way < distance) {
                nearest = enemy;
                distance = way;
            }
        }
        return nearest;
    }
    bool MustJump() const {
        const std::uint32_t ground = Layers::Mask({"Ground", "Platform"});
        const bool isGapAhead = !Physics::RayCast(Hero() + Vec2{1, 0.5f}, {0, -1}, 4, ground);
        return isGapAhead || Physics::RayCast(Hero() + Vec2{0, 0.5f}, {1, 0}, 1, Layers::Mask({"Ground"}));
    }
    static void Shoot(const ZombieController* enemy) {
        const Vec2 aim = enemy ? enemy->m_HitBox->Position() : Vec2();
        if (enemy) Input::FeedMouse(Camera::Main()->WorldToScreen(aim));
        if (Input::IsMouseHeld(0) != bool(enemy)) Input::FeedMouse(Input::MousePosition(), 0, bool(enemy));
    }
    static void UseSkillsAsTold() {
        const auto* lessons = InGameTutorialController::Existing();
        const TutCode told = lessons ? lessons->m_CurTut : TutCode::None;
        Hold(Key::E, told == TutCode::Skill_1 && !Input::IsHeld(Key::E));
        Hold(Key::R, told == TutCode::Skill_2 && !Input::IsHeld(Key::R));
    }
    static void Hold(Key key, bool on) {
        if (Input::IsHeld(key) != on) Input::FeedKey(key, on);
    }

    SceneStoryMode* m_Scene;
};
