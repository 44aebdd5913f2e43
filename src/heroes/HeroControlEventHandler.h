#pragma once
#include "data/models/HeroModel.h"
#include "framework/Event.h"

class BloodScreen;
class HeroController;

enum class InputType : std::int32_t { MobileTouch, PS4_GamePad, Xbox_GamePad, PC_Keyboard };

// The layer of controls: it turns fingers, keys and pads into orders for its hero.
class HeroControlEventHandler : public Component {
    COMPONENT(HeroControlEventHandler)
public:
    using SkillCallback = std::function<void()>;

    bool IS_AUTO = false; // pressed by the arena's bot
    Ref<HeroController> m_Hero;
    Ref<BloodScreen> m_BloodScreen;
    Ref<Object> m_LayoutAttackControl;
    InputType m_InputType = InputType::MobileTouch;
    float m_AxisX = 0, m_AxisY = 0;
    float m_AxisX_Fire = 0, m_AxisY_Fire = 0;
    bool m_AutoAim = true; // the aiming stick is near its middle

    Event<> ActionMoveLeft, ActionMoveRight, ActionMoveEnd, ActionShootStart, ActionShootEnd, ActionCrouchStart,
        ActionCrouchEnd, ActionReload, ActionJump, ActionShootModeSwitch;
    Event<const Shared<HeroSkill>&, const SkillCallback&> ActionActiveSkill, ActionPrepareSkill;

    void SetHero(HeroController* hero);
    void ResetCallback(); // all but ActionShootModeSwitch
    void ResetControl();
    void StartControl();
    void StopControll();
    void UpdateWeaponState(const WeaponModel& weapon);
    void SetLayoutShoot(bool isAuto);
    void LoadHeroSkill(const HeroModel& hero);
    void StartCoolDown(const HeroSkill& skill);
    void SetCanActiveSkill(const HeroSkill& skill, bool on);
    void SetCanActiveAllSkill(bool on);
    bool IsAutoAim() const;
    bool IsHoldingFire() const; // by whatever fires
};
