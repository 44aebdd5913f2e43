/*
 * Drives the on-screen controls with fed touches, keys, mouse and pad input and checks what they
 * ask of the hero. The fixture instantiates the controls' prefab, gives it two skills and listens
 * to its events, turning each into a word in the shared list of orders. A test feeds input, and
 * Take runs the world for 0.1 seconds and hands over the words gathered since the last call. Input
 * therefore shows up only after the world has run. Other tests look at the parts themselves:
 * sticks, skill buttons, the bullet counter and the arrows.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/models/SkillCodes.h"
#include "engine/figures/Skeleton.h"
#include "engine/resources/Resources.h"
#include "engine/ui/UI.h"
#include "engine/ui/pointer/Finger.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/CountDownProgress.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/controls/Joystick.h"
#include "support/Keyboard.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Controls : public ::testing::Test {
protected:
    Controls() {
        const Object* original = Resources::LoadTemplate("Prefabs/GamePlay/Controls/HeroControlEventHandler");
        controls = Object::Instantiate(*original)->GetComponent<HeroControlEventHandler>();
        const struct {
            Event<>& action;
            const char* name;
        } actions[] = {{controls->ActionMoveLeft, "left"},      {controls->ActionMoveRight, "right"},
                       {controls->ActionMoveEnd, "stand"},      {controls->ActionCrouchStart, "crouch"},
                       {controls->ActionJump, "jump"},          {controls->ActionShootStart, "shoot"},
                       {controls->ActionShootEnd, "hold fire"}, {controls->ActionReload, "reload"}};
        for (const auto& action : actions)
            action.action.Add(controls, [this, name = action.name] {
                // Only a repeat of the last word is dropped. Standing, shooting once and standing
                // on gives "stand", "shoot", "stand", which is why many expectations end with the
                // movement that simply goes on.
                if (orders.empty() || orders.back() != name) orders.emplace_back(name);
            });
        const auto use = [this](const char* verb) {
            return [this, verb](const Shared<HeroSkill>& skill, const std::function<void()>& done) {
                // Skills are written down without dropping repeats, so a skill used twice in a row
                // would show twice.
                orders.push_back(verb + skill->m_Name);
                // Reporting the end at once lets the button finish within the same call, with no
                // animation to wait for.
                done();
            };
        };
        controls->ActionPrepareSkill.Add(controls, use("prepare "));
        controls->ActionActiveSkill.Add(controls, use("use "));

        HeroModel hero;
        // The order of adding decides the index: Button(0) is dash with one charge, Button(1) is
        // the aimed rocket with three.
        hero.m_ListSkill.Add(Skill("dash", 1, false));
        hero.m_ListSkill.Add(Skill("rocket", 3, true));
        controls->LoadHeroSkill(hero);
        controls->StartControl();
        world.Run(0.1);
        // Starting up gives orders of its own, and the tests are to begin with an empty list.
        orders.clear();
    }
    template <class T>
    T& Part(const char* name) const {
        return *controls->GetObject()->FindBelow(name)->GetComponent<T>();
    }
    void UseKeys() {
        TakeTheKeyboard();
        Take();
    }
    static Shared<HeroSkill> Skill(const char* name, int charges, bool isAimed) {
        // The 2 seconds are the time a charge takes to come back, which the test of the charges
        // counts on.
        auto skill = std::make_shared<HeroSkill>(HeroSkill::NameCode::Blink, 2.0f);
        if (isAimed) skill->m_NameCode = HeroSkill::NameCode::RocketLauncher;
        skill->m_Class = isAimed ? HeroClass::Assault : HeroClass::Hitman;
        skill->m_HeroNameCode = isAimed ? "Hank" : "Mia";
        skill->m_Name = name;
        skill->m_Charge = charges;
        skill->m_RequireAim = skill->m_RequireJoystick = isAimed;
        return skill;
    }
    BtnSkill& Button(int index) { return *controls->m_BtnSkills[index]; }
    std::vector<std::string> Take() {
        world.Run(0.1);
        // The list is left empty, so an order that still goes on is written down again in the next
        // call. A hero who keeps standing gives "stand" each time.
        return std::exchange(orders, {});
    }

    World world;
    HeroControlEventHandler* controls;
    std::vector<std::string> orders; // each once until another one comes
};

TEST_F(Controls, TheMoveStickRunsAndCrouches) {
    // Sideways wins over down: at the same -0.5 downwards, 0.05 to the side crouches but 0.35
    // runs. A push of 0.08 still stands while -0.1 already runs, and then the axis is a full -1,
    // not a share of it.
    const struct {
        Vec2 stick;
        const char* order;
        float axis;
    } cases[] = {{{0.05f, -0.5f}, "crouch", 0},
                 {{0.35f, -0.5f}, "right", 1},
                 {{-0.1f, 0.9f}, "left", -1},
                 {{0.08f, 0}, "stand", 0}};
    for (const auto& c : cases) {
        controls->m_MoveJoystick->input = c.stick;
        EXPECT_THAT(Take(), ElementsAre(c.order)) << c.stick.x << " " << c.stick.y;
        EXPECT_EQ(controls->m_AxisX, c.axis);
    }
}

TEST_F(Controls, AFingerPushesTheStickAndLetsGo) {
    Finger::Tap({600, 600}); // somewhere else: from now on there are sticks
    world.Run(0.1);
    const Vec2 thumb{300, 200};
    Input::FeedTouch(2, thumb, true);
    Take();
    // The finger moves 200 to the left of where it landed, which is enough for a full push of -1.
    Input::FeedTouch(2, thumb + Vec2{-200, 0}, true);
    EXPECT_THAT(Take(), ElementsAre("left"));
    EXPECT_NEAR(controls->m_MoveJoystick->input.x, -1, 0.001f);
    controls->m_MoveJoystick->SetActive(false); // the release comes all the same
    Input::FeedTouch(2, thumb, false);
    EXPECT_THAT(Take(), ElementsAre("stand"));
    EXPECT_FALSE(controls->m_MoveJoystick->m_IsHolding);
}

TEST_F(Controls, AStickTakesTheThumbThatWaitsForIt) {
    controls->StopControll();
    const Vec2 thumb{300, 200};
    Input::FeedTouch(2, thumb, true);
    Take();
    // The finger lands and moves while the controls are stopped. Once they start, the stick has to
    // find it already down and count the 100 it has moved to the right.
    Input::FeedTouch(2, thumb + Vec2{100, 0}, true);
    Take();
    controls->StartControl();
    EXPECT_THAT(Take(), testing::Contains("right")) << "it was pulled before the stick came";
    controls->StopControll(); // a pause
    controls->StartControl();
    EXPECT_THAT(Take(), testing::Contains("right"));
    Input::FeedTouch(2, thumb, false);
    EXPECT_THAT(Take(), ElementsAre("stand"));
}

TEST_F(Controls, AStickBelongsToItsFirstFinger) {
    Finger::Tap({600, 600});
    const Vec2 fire = Part<Joystick>("m_FireJoystick").background->CanvasCenter();
    Take();
    Input::FeedTouch(2, fire, true);
    EXPECT_THAT(Take(), ElementsAre("shoot", "stand"));
    // A second finger on the same stick must neither fire again when it lands nor stop the fire
    // when it lifts, so "stand" is the only word.
    for (const bool isDown : {true, false}) {
        Input::FeedTouch(3, fire, isDown);
        EXPECT_THAT(Take(), ElementsAre("stand"));
    }
    EXPECT_TRUE(controls->IsHoldingFire());
    Input::FeedTouch(2, fire, false);
    EXPECT_THAT(Take(), ElementsAre("hold fire", "stand"));
}

TEST_F(Controls, KeysDoWhatFingersDo) {
    UseKeys();
    // Both lists hold what comes after the order already going on. Dash is used on the press, but
    // the aimed rocket is only prepared then and used when the key is let go.
    const struct {
        Key key;
        std::vector<std::string> pressed, released;
    } cases[] = {
        {Key::D, {"right"}, {"stand"}},
        {Key::Left, {"left"}, {"stand"}},
        {Key::S, {"crouch"}, {"stand"}},
        {Key::W, {"jump", "stand"}, {}},
        {Key::F, {"reload", "stand"}, {}},
        {Key::E, {"prepare dash", "use dash", "stand"}, {}},
        {Key::R, {"prepare rocket", "stand"}, {"use rocket", "stand"}},
    };
    Take();
    for (const auto& c : cases) {
        // The list is seeded with the order in progress, and the seed is erased again below. For D
        // the list becomes "stand", "right", which leaves "right". The seed also makes sure there
        // is a first element to erase.
        orders = {"stand"}; // which it does
        Input::FeedKey(c.key, true);
        auto pressed = Take();
        pressed.erase(pressed.begin());
        EXPECT_EQ(pressed, c.pressed) << static_cast<int>(c.key);
        // The seed for the release is the last order of the press: "right" for D, so only "stand"
        // is new, and "stand" for W, so nothing is.
        if (!c.pressed.empty()) orders = {c.pressed.back()};
        Input::FeedKey(c.key, false);
        auto released = Take();
        released.erase(released.begin());
        EXPECT_EQ(released, c.released) << static_cast<int>(c.key);
    }
}

TEST_F(Controls, KeysOfHiddenButtonsDoNothing) {
    UseKeys();
    controls->ShowAllControlBtn(false);
    for (const Key key : {Key::D, Key::W, Key::E}) Input::FeedKey(key, true);
    EXPECT_THAT(Take(), ElementsAre("stand"));
    // The keys are let go while the buttons are hidden, so that the next presses are new ones.
    for (const Key key : {Key::D, Key::W, Key::E}) Input::FeedKey(key, false);
    controls->ShowAllControlBtn(true);
    controls->m_LayoutAttackControl->SetActive(false); // below a parachute, which a jump lets go of
    // With only the attack layout hidden, W still jumps, but E no longer prepares dash.
    for (const Key key : {Key::W, Key::E}) Input::FeedKey(key, true);
    EXPECT_THAT(Take(), ElementsAre("jump", "stand"));
}

TEST_F(Controls, TheMouseFiresOutsideOfButtonsAndAimsUntilTheGameDoes) {
    UseKeys();
    EXPECT_FALSE(controls->IsAutoAim());
    Input::FeedMouse({500, 500}, 0, true);
    EXPECT_THAT(Take(), ElementsAre("shoot", "stand"));
    EXPECT_TRUE(controls->IsHoldingFire());
    Input::FeedMouse({500, 500}, 0, false);
    EXPECT_THAT(Take(), ElementsAre("hold fire", "stand"));

    for (const char* button : {"skill1", "m_BtnShootModeSwitch"}) {
        const Vec2 place = Part<UIRect>(button).CanvasCenter();
        // The mouse gets there before it presses, and the orders up to then are thrown away. The
        // press itself must then fire, without preparing the skill under it.
        Input::FeedMouse(place);
        Take();
        Input::FeedMouse(place, 0, true);
        EXPECT_THAT(Take(), ElementsAre("shoot", "stand")) << "the mouse aims at what is behind " << button;
        Input::FeedMouse(place, 0, false);
        Take();
    }

    Finger::Click(*controls->m_ToggleAutoAim->GetObject());
    EXPECT_TRUE(controls->IsAutoAim());
    // Going to touch and back must not lose the choice just made with the keyboard in use.
    controls->SetInputType(InputType::MobileTouch);
    controls->SetInputType(InputType::PC_Keyboard);
    EXPECT_TRUE(controls->IsAutoAim()) << "as the player has chosen for keys";
    Take();
    Input::FeedKey(Key::Space, true);
    EXPECT_THAT(Take(), ElementsAre("shoot", "stand"));
}

TEST_F(Controls, AMouseAloneRunsWithTheStickAndJumpsOnTheWay) {
    Input::FeedKey(Key::Escape, true); // a pause makes no keyboard player
    Input::FeedMouse({150, 136}, 0, true);
    world.Run(0.1);
    // The left button stays down and drags the stick 100 to the right. The right button then has
    // to jump without ending the run.
    Input::FeedMouse({250, 136});
    EXPECT_THAT(Take(), testing::Contains("right"));
    Input::FeedMouse({250, 136}, 1, true);
    EXPECT_THAT(Take(), ElementsAre("jump", "right"));
    EXPECT_TRUE(controls->IsAutoAim());
}

TEST_F(Controls, GoWithTheDeviceInUse) {
    UseKeys();
    const auto shown = [&] { return controls->m_MoveJoystick->IsLive(); };
    EXPECT_FALSE(shown());
    Finger::Tap({600, 600});
    world.Run(0.1);
    EXPECT_TRUE(shown());
    EXPECT_EQ(controls->m_InputType, InputType::MobileTouch);
    Input::FeedPadAxis(0, 1);
    EXPECT_THAT(Take(), testing::Contains("right"));
    EXPECT_FALSE(shown());
    // The axis returns to 0 first, so that no push on the pad competes with the wish for touch.
    Input::FeedPadAxis(0, 0);
    controls->SetInputType(InputType::MobileTouch); // the game's wish holds until somebody takes another device
    world.Run(0.1);
    EXPECT_TRUE(shown());
}

TEST_F(Controls, WhoAimsOrFiresByHandHasAFireStickAndAJumpButtonBesideIt) {
    constexpr float kBelowTheFight = 200;
    Finger::Tap({600, 600});
    const struct {
        bool fires, aims; // by itself
    } cases[] = {{true, true}, {false, true}, {true, false}};
    for (const auto& c : cases) {
        controls->SetLayoutShoot(c.fires);
        controls->m_ToggleAutoAim->Set(c.aims);
        world.Run(0.1);
        // One choice left to the player is enough to need the stick: aiming by itself but not
        // firing, or firing but not aiming. Only with both automatic does the frame take its
        // place.
        const bool isByHand = !c.fires || !c.aims;
        EXPECT_EQ(Part<Joystick>("m_FireJoystick").IsLive(), isByHand);
        EXPECT_EQ(Part<Skeleton>("m_AutoShootAnim").IsLive(), !isByHand) << "the frame of AUTO FIRE";
        const Rect jump = Part<UIRect>("m_BtnJump").CanvasRect(), fire = Part<UIRect>("m_BtnFire").CanvasRect();
        // Canvas heights grow upwards, so the top edge of the jump button may reach no higher than
        // 200.
        EXPECT_LE(jump.Top(), kBelowTheFight);
        if (isByHand) EXPECT_FALSE(jump.Overlaps(fire));
    }
}

TEST_F(Controls, AStickPushedFarAimsByHand) {
    controls->SetInputType(InputType::MobileTouch);
    // The two pushes lie on either side of the limit: at 0.79 the game still aims, at 0.81 the
    // player does.
    for (const auto& [push, isAutomatic] : {std::pair{0.79f, true}, std::pair{0.81f, false}}) {
        auto& stick = Part<Joystick>("m_FireJoystick");
        // The stick is set directly, without a finger, so it has to be told that it is held.
        stick.m_IsHolding = true;
        stick.input = {0, push};
        world.Run(0.1);
        EXPECT_EQ(controls->IsAutoAim(), isAutomatic) << push;
    }
}

TEST_F(Controls, APreparedSkillAimsWithItsOwnStick) {
    controls->SetInputType(InputType::MobileTouch);
    const Vec2 button = UIRect::Of(*Button(1).GetObject()).CanvasCenter();
    Input::FeedTouch(3, button, true);
    world.Run(0.1);
    Input::FeedTouch(3, button + Vec2{0, 300}, true);
    EXPECT_THAT(Take(), testing::Contains("prepare rocket"));
    // The skill's stick and the fire stick feed the same axis. The skill drives it while prepared,
    // sets it back to 0 on release and leaves it to the fire stick afterwards.
    EXPECT_FLOAT_EQ(controls->m_AxisY_Fire, 1);
    Input::FeedTouch(3, button, false);
    EXPECT_THAT(Take(), testing::Contains("use rocket"));
    EXPECT_EQ(controls->m_AxisY_Fire, 0);
    auto& stick = Part<Joystick>("m_FireJoystick");
    stick.m_IsHolding = true;
    stick.input = {0, -1};
    world.Run(0.1);
    EXPECT_FLOAT_EQ(controls->m_AxisY_Fire, -1) << "the fire stick aims again";
}

TEST_F(Controls, SkillsSpendChargesAndGetThemBack) {
    BtnSkill& rocket = Button(1);
    // No time passes between the uses, so no charge can come back in between.
    const auto use = [&] {
        rocket.DoPrepareSkill();
        rocket.DoActiveSkill();
    };
    use();
    EXPECT_EQ(Finger::TextOf(*rocket.m_LbCharge->GetObject()), "2/3");
    EXPECT_TRUE(rocket.CanActive());
    EXPECT_TRUE(rocket.m_ProgressHighlight->IsLive());
    use();
    use();
    // The uses before this one took the charges from 3 to 0. This one must change nothing, so the
    // count stays at "0/3" and does not fall below.
    use(); // too many
    EXPECT_EQ(Finger::TextOf(*rocket.m_LbCharge->GetObject()), "0/3");
    EXPECT_FALSE(rocket.CanActive());
    EXPECT_TRUE(rocket.m_ProgressNormal->IsLive());
    // The 2 seconds have run since the first use: 2 - 1.54 leaves 0.46, shown as "0.5". Another
    // 0.5 seconds makes 2.04, just enough for one charge.
    world.Run(1.54);
    EXPECT_EQ(Finger::TextOf(*rocket.m_LbCountTimeNormal->GetObject()), "0.5");
    world.Run(0.5);
    EXPECT_EQ(rocket.m_CurCharge, 1);
    EXPECT_TRUE(rocket.CanActive());

    controls->StopControll();
    controls->StartControl();
    EXPECT_EQ(rocket.m_CurCharge, 1) << "a pause gives nothing";
    // The button still has a charge here, so it is this flag alone that blocks it.
    rocket.SetCanActive(false);
    EXPECT_FALSE(rocket.CanActive()) << "another skill is in use";
}

TEST_F(Controls, AOneTimeSkillIsSpentForGood) {
    BtnSkill& dash = Button(0);
    dash.IS_ONE_TIME = true;
    dash.DoActiveSkill();
    EXPECT_FALSE(dash.m_Progress->COUNTING);
    // Even a charge put back by hand does not revive the skill, so being spent does not depend on
    // the count.
    dash.m_CurCharge = 1;
    EXPECT_FALSE(dash.CanActive());
}

TEST_F(Controls, TheMagazineIsCounted) {
    WeaponModel weapon;
    weapon.m_Bullets = 30;
    // Parts of a bullet are cut off, not rounded: 14.8 shows as 14, not 15.
    weapon.m_CurBullets = 14.8f;
    controls->UpdateWeaponState(weapon);
    EXPECT_EQ(Part<Label>("m_LbNumberBullet").GetText(), "14");
    // A magazine of size 0 has no share to show, so the number stays empty and the bar is full,
    // however many bullets there are.
    weapon.m_Bullets = 0;
    weapon.m_CurBullets = 999999;
    controls->UpdateWeaponState(weapon);
    EXPECT_THAT(Part<Label>("m_LbNumberBullet").GetText(), IsEmpty());
    EXPECT_EQ(Part<CountDownProgress>("m_ReloadProgress").m_ProgressBar->m_FillAmount, 1);
}

TEST_F(Controls, ArrowsShowTheWay) {
    controls->HideGoArrow();
    // Hiding takes effect with a delay of at most 1.1 seconds, as the end of this test shows.
    // Showing an arrow has to cancel it, and a run of 2 seconds would reveal a hide that was still
    // pending.
    controls->ShowGoArrow(GoDirect::Up);
    world.Run(2); // the older wish to hide them is over
    EXPECT_TRUE(Part<Skeleton>("m_AnimGo_Up").IsLive());
    // A new direction replaces the old arrow at once, without the world running in between.
    controls->ShowGoArrow(GoDirect::Left);
    EXPECT_FALSE(Part<Skeleton>("m_AnimGo_Up").IsLive());
    controls->HideGoArrow();
    world.Run(1.1);
    EXPECT_FALSE(Part<Skeleton>("m_AnimGo_Left").IsLive());
}

TEST_F(Controls, AVariableStickStaysComesOrFollows) {
    Finger::Tap({600, 600});
    world.Run(0.1);
    Joystick& usual = *controls->m_MoveJoystick;
    // The new stick borrows the background and handle of the usual one, which is switched off so
    // that the two do not both move them.
    usual.SetEnabled(false);
    auto* stick = usual.GetObject()->AddComponent<VariableJoystick>();
    stick->background = usual.background;
    stick->handle = usual.handle;
    const Vec2 thumb{250, 200}, further{400, 200};
    const float radius = usual.background->Size().x / 2;
    // The finger lands at 250 and moves to 400. A fixed stick keeps its place, a floating one
    // stays centred at 250, and a dynamic one is pulled along until the finger is on its rim, one
    // radius left of 400. The fixed place is read here, before another type has moved the
    // background.
    const struct {
        JoystickType type;
        float middle;
    } cases[] = {{JoystickType::Fixed, usual.background->CanvasCenter().x},
                 {JoystickType::Floating, thumb.x},
                 {JoystickType::Dynamic, further.x - radius}};
    for (const auto& c : cases) {
        stick->m_JoystickType = c.type;
        for (const Vec2 finger : {thumb, further}) {
            Input::FeedTouch(2, finger, true);
            world.Run(0.1);
        }
        EXPECT_NEAR(stick->background->CanvasCenter().x, c.middle, 1) << static_cast<int>(c.type);
        EXPECT_GT(stick->Horizontal(), 0.9f);
        // The finger lifts before the next type is set, so that each case begins with a new touch.
        Input::FeedTouch(2, further, false);
        world.Run(0.1);
    }
}

TEST(Joystick, SnapsToEightDirections) {
    World world;
    auto* stick = Object::Create("stick")->AddComponent<Joystick>();
    stick->snapX = stick->snapY = true;
    const struct {
        Vec2 input, told;
    } cases[] = {{{0.5f, 0.8f}, {1, 1}}, {{0.2f, 0.9f}, {0, 1}}, {{-0.9f, -0.1f}, {-1, 0}}, {{0, 0}, {0, 0}}};
    for (const auto& c : cases) {
        stick->input = c.input;
        EXPECT_EQ(stick->Direction(), c.told) << c.input.x << " " << c.input.y;
    }
}

}
