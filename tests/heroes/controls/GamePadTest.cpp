#include <SDL.h>

#include "engine/app/Events.h"
#include "heroes/Field.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "weapons/beams/LineController.h"
#include "weapons/explosives/GrenadeController.h"

namespace {

// A pad that the system believes in: what it reports goes the whole way to the hero.
class GamePad : public Field {
protected:
    GamePad() {
        SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");
        device = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                           SDL_CONTROLLER_BUTTON_MAX, 0);
        pad = SDL_JoystickOpen(device);
        Push(SDL_CONTROLLER_AXIS_TRIGGERRIGHT, -1, 0); // at rest
    }
    ~GamePad() override { SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER); }

    void Wait(double seconds) {
        events.Gather();
        world.Run(seconds);
    }
    void Push(SDL_GameControllerAxis axis, float value, double seconds) {
        SDL_JoystickSetVirtualAxis(pad, axis, static_cast<Sint16>(value * SDL_JOYSTICK_AXIS_MAX));
        Wait(seconds);
    }
    void Tap(SDL_GameControllerButton button, double seconds) {
        SDL_JoystickSetVirtualButton(pad, button, SDL_PRESSED);
        Wait(seconds);
        SDL_JoystickSetVirtualButton(pad, button, SDL_RELEASED);
        Wait(0.05);
    }

    Events events;
    int device = -1;
    SDL_Joystick* pad = nullptr;
};

TEST_F(GamePad, SteersTheHero) {
    ASSERT_TRUE(Input::IsPadConnected()) << SDL_GetError();
    Play(Model());
    Push(SDL_CONTROLLER_AXIS_LEFTX, -1, 0.4);
    EXPECT_NEAR(hero->Position().x, -0.4f * kSpeed, 0.3f);
    Push(SDL_CONTROLLER_AXIS_LEFTX, 0, 0.1);
    Push(SDL_CONTROLLER_AXIS_LEFTY, 1, 0.1);
    EXPECT_EQ(hero->m_CurrentState, HeroState::Crouch);
    Push(SDL_CONTROLLER_AXIS_LEFTY, 0, 0.1);
    Tap(SDL_CONTROLLER_BUTTON_B, 0.3);
    EXPECT_GT(hero->Position().y, 3);

    const ZombieController* enemy = Enemy({5, 1});
    Wait(1);
    Tap(SDL_CONTROLLER_BUTTON_A, 0.05);
    Wait(0.5);
    const float tapped = Taken(enemy);
    EXPECT_GE(tapped, kDamage);
    Push(SDL_CONTROLLER_AXIS_TRIGGERRIGHT, 1, 0.3);
    Push(SDL_CONTROLLER_AXIS_TRIGGERRIGHT, -1, 0.5);
    EXPECT_GE(Taken(enemy), tapped + 3 * kDamage);
    EXPECT_FALSE(hero->Gun().IsShooting());

    Tap(SDL_CONTROLLER_BUTTON_LEFTSHOULDER, 0.6);
    EXPECT_EQ(Object::FindAllOfType<GrenadeController>().size(), 1u);
    Tap(SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, 0.3);
    Wait(0.1);
    EXPECT_EQ(Object::FindAllOfType<RocketLauncherController>().size(), 2u);
}

TEST_F(GamePad, ItsRightStickAimsByHandWhilePushedFar) {
    Play(Model());
    const ZombieController *near = Enemy({4, 1}), *above = Enemy({-4, 5});
    Push(SDL_CONTROLLER_AXIS_RIGHTX, -0.7f, 0);
    Push(SDL_CONTROLLER_AXIS_RIGHTY, -0.7f, 0.3);
    Tap(SDL_CONTROLLER_BUTTON_A, 0.3);
    Wait(0.5);
    EXPECT_GT(Taken(above), 0);
    EXPECT_EQ(Taken(near), 0);

    Push(SDL_CONTROLLER_AXIS_RIGHTX, 0, 0);
    Push(SDL_CONTROLLER_AXIS_RIGHTY, 0, 0.3);
    EXPECT_TRUE(controls->IsAutoAim());
    EXPECT_FALSE(hero->GetObject()->FindBelow("m_AimingLine")->IsActiveInTree());
}

TEST_F(GamePad, PutAsideForTheKeysLeavesNothingHeld) {
    Play(Model());
    Enemy({5, 1});
    for (const auto button : {SDL_CONTROLLER_BUTTON_A, SDL_CONTROLLER_BUTTON_RIGHTSHOULDER}) {
        SDL_JoystickSetVirtualButton(pad, button, SDL_PRESSED);
        Wait(0.3);
        Press(Key::Shift);
        SDL_JoystickSetVirtualButton(pad, button, SDL_RELEASED);
        Wait(1.5);
        EXPECT_FALSE(hero->Gun().IsShooting()) << button;
        EXPECT_TRUE(hero->CanResetPose()) << button;
    }
}

TEST_F(GamePad, PulledOutLetsGoOfEverything) {
    Play(Model());
    Push(SDL_CONTROLLER_AXIS_LEFTX, 1, 0.2);
    ASSERT_TRUE(hero->Legs().IsRunning());
    SDL_JoystickDetachVirtual(device);
    Wait(0.1);
    EXPECT_FALSE(Input::IsPadConnected());
    EXPECT_FALSE(hero->Legs().IsRunning());
}

}
