/*
 * Plays a hero against one enemy and checks that the AUTO FIRE animation agrees with the damage
 * the enemy takes, and that the player can still fire by hand. Begin sets up a round: it places
 * the enemy, saves the two choices and switches devices by feeding input. ExpectHonest then
 * compares the enemy's health across a stretch of game time. The measuring methods share m_Enemy,
 * so Begin has to come first.
 */
#include "engine/ui/UI.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "heroes/Field.h"

namespace {

// A player with fingers, keys and mouse, or a pad, who has chosen AUTO AIM and AUTO FIRE or not.
class AutoFire : public Field {
protected:
    // The choices are saved outside the fixture, so each test leaves aim off and fire on behind
    // it.
    ~AutoFire() override { Choose(false, true); }

    static void Choose(bool aims, bool fires) {
        GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_AUTO_AIM, aims);
        GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_AUTO_SHOOT, fires);
    }
    void Begin(InputType device, bool aims, bool fires) {
        Play(Model());
        // A test calls Begin once per round, so the enemy of the round before has to go; in the
        // first round there is none.
        if (m_Enemy) Object::Destroy(m_Enemy->GetObject());
        m_Enemy = Enemy({5, 1}, 1e6f);
        Choose(aims, fires);
        hero->SetHeroControl(controls);
        // Another device comes first, so that taking the wanted one is a real change: touch
        // follows the pad, while keys and pad follow touch.
        Take(device == InputType::MobileTouch ? InputType::PS4_GamePad : InputType::MobileTouch);
        Take(device);
    }
    void Take(InputType device) {
        if (device == InputType::PC_Keyboard) TakeTheKeyboard();
        for (const bool isDown : {true, false}) {
            if (device == InputType::MobileTouch) Input::FeedTouch(0, {560, 630}, isDown);
            if (device == InputType::PS4_GamePad) Input::FeedPadButton(6, isDown);
            world.Run(0.1);
        }
    }
    // Whoever holds a pad takes the mouse for it.
    void PressAt(Vec2 place, bool isDown) const {
        controls->m_InputType == InputType::MobileTouch ? Input::FeedTouch(0, place, isDown)
                                                        : Input::FeedMouse(place, 0, isDown);
    }
    void Press(const char* button) {
        const Vec2 place = UIRect::Of(*controls->GetObject()->FindBelow(button)).CanvasCenter();
        for (const bool isDown : {true, false}) {
            PressAt(place, isDown);
            world.Run(0.1);
        }
    }

    bool Glows() const { return controls->GetObject()->FindBelow("m_AutoShootAnim")->IsActiveInTree(); }
    bool Fires() {
        world.Run(0.8); // the last burst has ended
        // Health is read only after the wait, so damage from earlier shots does not count as
        // firing now.
        const float health = m_Enemy->m_ZombieDataCurrent->m_HP;
        world.Run(0.5);
        return m_Enemy->m_ZombieDataCurrent->m_HP < health;
    }
    bool FiresWhenTold() {
        const Object& stick = *controls->GetObject()->FindBelow("m_FireJoystick");
        const bool hasPad = controls->m_InputType == InputType::PS4_GamePad;
        // Without a fire stick on the screen, the press goes to where the enemy appears, so that a
        // mouse aims at it too. A pad uses its button and ignores the place.
        const Vec2 place = stick.IsActiveInTree() ? UIRect::Of(stick).CanvasCenter()
                                                  : Camera::Main()->WorldToScreen(m_Enemy->Position());
        const auto tell = [&](bool on) { hasPad ? Input::FeedPadButton(0, on) : PressAt(place, on); };
        tell(true);
        const bool fires = Fires();
        tell(false);
        return fires;
    }
    void ExpectHonest(const char* when) {
        // Damage without the glow fails, and so does a glow without damage.
        EXPECT_EQ(Fires(), Glows()) << when;
        EXPECT_TRUE(FiresWhenTold()) << when;
    }

private:
    ZombieController* m_Enemy = nullptr;
};

TEST_F(AutoFire, DoesWhatItLooksLikeAndNeverTakesThePlayersGun) {
    for (const auto device : {InputType::MobileTouch, InputType::PC_Keyboard, InputType::PS4_GamePad})
        for (const bool aims : {false, true})
            for (const bool fires : {false, true})
                for (const char* button : {"m_ShootModeSwitchJoystick", "m_ToggleAutoAim"}) {
                    SCOPED_TRACE(testing::Message() << "device " << static_cast<int>(device) << ", AUTO AIM " << aims
                                                    << ", AUTO FIRE " << fires << ", pressed " << button);
                    Begin(device, aims, fires);
                    ExpectHonest("as it was saved");
                    Press(button);
                    ExpectHonest("pressed");
                    const bool glows = Glows();
                    Take(InputType::PC_Keyboard);
                    ExpectHonest("with keys");
                    EXPECT_EQ(Glows(), glows) << "the press holds for the keys, too";
                }
}

TEST_F(AutoFire, EndsWithAutoAimDuringAReload) {
    for (const bool takesKeys : {false, true}) {
        Begin(InputType::MobileTouch, false, true);
        hero->Gun().ReloadBullet(/*isForced*/ true);
        world.Run(0.3);
        // Either way the change arrives 0.3 seconds after the reload was ordered, and the gun must
        // be silent a second later.
        takesKeys ? Take(InputType::PC_Keyboard) : Press("m_ToggleAutoAim");
        world.Run(1);
        EXPECT_FALSE(hero->Gun().IsShooting()) << (takesKeys ? "the mouse aims" : "the fire stick aims");
    }
}

}
