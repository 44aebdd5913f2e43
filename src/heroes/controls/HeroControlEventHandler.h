#pragma once
#include "data/models/HeroModel.h"
#include "engine/input/Input.h"
#include "framework/objects/Event.h"

class BloodScreen;
class BtnSkill;
class CountDownProgress;
class HeroControlBtn;
class HeroController;
class Joystick;
class Label;
class Skeleton;
class Toggle;
struct DamModel;

enum class InputType : std::int32_t { MobileTouch, PS4_GamePad, Xbox_GamePad, PC_Keyboard };
enum class GoDirect : std::int32_t { Left, Right, Up, Down };

// The layer of controls: it turns fingers, keys, the mouse and pads into orders for its hero. It goes with what the
// player uses. ControlDevices.cpp reads the devices, HeroControlEventHandler.cpp holds its buttons and what it shows.
class HeroControlEventHandler : public Component {
    COMPONENT(HeroControlEventHandler)
public:
    using SkillCallback = std::function<void()>;

    Ref<HeroController> m_Hero;

    // ---- parts of the template; those of a fighter in the arena are only the skill buttons
    Ref<BloodScreen> m_BloodScreen;
    Ref<Object> m_LayoutAttackControl;
    Ref<Joystick> m_MoveJoystick;
    Ref<HeroControlBtn> m_BtnJump, m_BtnFire, m_BtnMove;
    List<Ref<BtnSkill>> m_BtnSkills;
    Ref<Toggle> m_ToggleAutoAim;

    // ---- what the hero reads
    float m_AxisX = 0;
    float m_AxisX_Fire = 0, m_AxisY_Fire = 0;
    bool m_AutoAim = true; // the aiming stick is near its middle
    InputType m_InputType = InputType::MobileTouch;

    // ---- orders. Moves and the end of a crouch are repeated in every step.
    Event<> ActionMoveLeft, ActionMoveRight, ActionMoveEnd, ActionShootStart, ActionShootEnd, ActionCrouchStart,
        ActionCrouchEnd, ActionReload, ActionJump, ActionShootModeSwitch;
    // The hero calls back when the skill is really in use.
    Event<const Shared<HeroSkill>&, const SkillCallback&> ActionActiveSkill, ActionPrepareSkill;

    // The player's layer with its blood screen, in the current scene.
    static HeroControlEventHandler* MakeForPlayer();

    // ---- for the hero
    void SetHero(HeroController* hero);
    void ResetCallback(); // all but ActionShootModeSwitch
    void ResetControl();
    void StartControl();
    void StopControll();
    void UpdateWeaponState(const WeaponModel& weapon);
    void LoadHeroSkill(const HeroModel& hero);
    void StartCoolDown(const HeroSkill& skill);
    void SetCanActiveSkill(const HeroSkill& skill, bool on);
    void SetCanActiveAllSkill(bool on);
    bool IsAutoAim() const;
    bool IsHoldingFire() const; // by whatever fires

    // ---- for missions and the tutorial
    void SetInputType(InputType type); // until the player takes another device
    void SetLayoutShoot(bool isAuto);
    void SwitchLayoutShootMode(); // to the one that its hero has
    void ShowBtnJump(bool on);
    void ShowBtnMove(bool on); // hidden, it lets go of the stick
    void ShowBtnFire(bool on);
    void ShowBtnSkill1(bool on) { ShowBtnSkill(0, on); }
    void ShowBtnSkill2(bool on) { ShowBtnSkill(1, on); }
    void ShowBtnShootMode(bool on);
    void ShowAllControlBtn(bool on);
    void ShowGoArrow(GoDirect direction);
    void HideGoArrow(); // a second later

    // ---- what a touch does
    void OnTouchMoveLeft() { Move(-1, ActionMoveLeft); }
    void OnTouchMoveRight() { Move(1, ActionMoveRight); }
    void OnTouchMoveEnd() { Move(0, ActionMoveEnd); }
    void OnTouchShootStart();
    void OnTouchShootEnd() { ActionShootEnd(); }
    void OnTouchCrouchStart() { ActionCrouchStart(); }
    void OnTouchCrouchEnd() { ActionCrouchEnd(); }
    void OnClickJump();
    void OnClickShootMode();
    void OnClickReload() { ActionReload(); }

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;

private:
    void SetReloadProgress(float part);
    void DoHideGoArrow();

    void SetupControlButton();
    void SetupSkillButtons();
    void OnPrepareSkill(BtnSkill& button);
    void OnActiveSkill(BtnSkill& button);
    void OnHitted(const DamModel& dam);
    void OnDie();
    void OnAimChange(bool isAuto);

    static InputType TypeOf(InputDevice device);
    void FollowDevice();
    bool IsAnyTrigger(bool (*isMouse)(int), bool (*isKey)(Key)) const;
    void ReadKeys();
    void ReadPad();
    void PressSkill(int index, bool isDown, bool isUp);
    Vec2 ReadDirection() const;
    Vec2 ReadAim() const;
    void UpdateMoving();
    void UpdateAiming();
    void Move(float direction, const Event<>& action);

    bool AimsByHand() const;
    void ShowLayout();
    void ShowBtnSkill(int index, bool on);

    bool IS_AUTO = false; // the arena's bot presses the skill buttons, nobody the others
    Ref<Joystick> m_FireJoystick;
    Ref<Joystick> m_JumpJoystick, m_ShootModeSwitchJoystick; // buttons that answer the touch itself
    Ref<HeroControlBtn> m_BtnShootModeSwitch;
    Ref<CountDownProgress> m_ReloadProgress;
    Ref<Label> m_TxtAuto, m_LbNumberBullet;
    Ref<Object> m_AutoShootAnim;
    Ref<Skeleton> m_AnimGo_Left, m_AnimGo_Right, m_AnimGo_Up, m_AnimGo_Down;
    List<Ref<Object>> m_KeyHints; // shown to those who play with keys
    List<Ref<Object>> m_Dials;    // for them they only tell: a click there is a shot

    Ref<Joystick> m_CurJoystickAttack; // aims: the fire stick, or that of the skill that is being prepared
    Vec2 m_SkillAim; // where the stick of the skill in use was pulled when it was let go; zero without one
    bool m_IsSkillInUse = false;
    float m_AxisY = 0;
    InputDevice m_Device = InputDevice::Keyboard;
    bool m_IsLayoutAuto = false;
};
