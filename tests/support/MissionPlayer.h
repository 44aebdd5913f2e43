#pragma once
#include "enemies/body/ZombieController.h"
#include "engine/core/World.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/ui/UI.h"
#include "engine/ui/pointer/Finger.h"
#include "heroes/body/HeroController.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "ingame/tutorial/InGameTutorialController.h"

// Somebody who plays with keys and mouse, or with nothing but fingers on the screen.
class MissionPlayer {
public:
    enum With { Keys, Fingers };
    explicit MissionPlayer(SceneStoryMode& scene, With with = Keys) : m_Scene(&scene), m_With(with) {}

    // Runs on, jumps where the way asks for it, and stops for fights.
    void Play(double seconds) {
        constexpr double kThinksEvery = 0.1;
        if (m_With == Fingers) Finger::Tap(Screen::Canvas() / 2); // the sticks show themselves
        for (double t = 0; t < seconds && m_Scene && !m_Scene->IS_ENDED_GAME; t += kThinksEvery) {
            if (Finger::IsShown("btnNext")) Finger::Click("btnNext"); // somebody explains the boss
            const ZombieController* enemy = FindNearestEnemy();
            const float way = enemy ? enemy->Position().x - Hero().x : 100;
            Walk(way > kComfortable ? 1 : way < -kComfortable ? -1 : 0);
            Drum(Key::W, "m_BtnJump", way > kComfortable && MustJump());
            Shoot(enemy);
            UseSkillsAsTold();
            World::Get().Run(kThinksEvery);
        }
        LetGo();
    }

private:
    static constexpr float kComfortable = 6, kPull = 70;
    static constexpr Vec2 kToShoulder{0, 1};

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

    void Walk(float side) {
        if (m_With == Fingers) return Touch("m_BtnMove", side != 0, {side, 0});
        Hold(Key::D, side > 0);
        Hold(Key::A, side < 0);
    }
    void Shoot(const ZombieController* enemy) {
        const Vec2 aim = enemy ? enemy->m_HitBox->Position() : Vec2();
        if (m_With == Fingers) return Touch("m_FireJoystick", enemy, (aim - Hero() - kToShoulder).Normalized());
        if (enemy) Input::FeedMouse(Camera::Main()->WorldToScreen(aim));
        if (Input::IsMouseHeld(0) != bool(enemy)) Input::FeedMouse(Input::MousePosition(), 0, bool(enemy));
    }
    void UseSkillsAsTold() {
        const auto* lessons = InGameTutorialController::Existing();
        const TutCode told = lessons ? lessons->m_CurTut : TutCode::None;
        Drum(Key::E, "skill1", told == TutCode::Skill_1);
        Drum(Key::R, "skill2", told == TutCode::Skill_2);
    }
    void LetGo() {
        for (const Key key : {Key::A, Key::D, Key::W, Key::E, Key::R}) Hold(key, false);
        Shoot(nullptr);
        for (const auto& [control, finger] : m_Fingers) Touch(control, false);
    }

    // Down and up in turns.
    void Drum(Key key, const std::string& control, bool on) {
        if (m_With == Fingers) return Touch(control, on && !m_Fingers[control].isDown);
        Hold(key, on && !Input::IsHeld(key));
    }
    static void Hold(Key key, bool on) {
        if (Input::IsHeld(key) != on) Input::FeedKey(key, on);
    }
    // Each control has a finger of its own, which lands on its middle and then pulls.
    void Touch(const std::string& control, bool on, Vec2 pull = {}) {
        OneFinger& finger = m_Fingers[control];
        const Object* element = on ? UI::FindElement(control) : nullptr;
        const bool isDown = element && element->IsActiveInTree();
        if (isDown) finger.at = UIRect::Of(*element).CanvasCenter() + (finger.isDown ? pull * kPull : Vec2());
        if (!finger.id) finger.id = 1 + static_cast<int>(m_Fingers.size());
        if (isDown || finger.isDown) Input::FeedTouch(finger.id, finger.at, isDown);
        finger.isDown = isDown;
    }

    struct OneFinger {
        int id = 0;
        bool isDown = false;
        Vec2 at;
    };
    Ref<SceneStoryMode> m_Scene;
    With m_With;
    std::map<std::string, OneFinger> m_Fingers;
};
