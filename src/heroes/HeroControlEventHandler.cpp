/*
 * Holds the control axes and the events through which orders reach a hero. StartControl and
 * StopControll switch the whole object on and off, while ResetCallback empties the events and
 * leaves the axes alone.
 */
#include "heroes/HeroControlEventHandler.h"

#include "heroes/BloodScreen.h"
#include "heroes/HeroController.h"

REFLECT_COMPONENT(HeroControlEventHandler, Component,
                  FIELDS(IS_AUTO, m_BloodScreen, m_LayoutAttackControl, m_InputType), METHODS())

void HeroControlEventHandler::SetHero(HeroController* hero) { m_Hero = hero; }

void HeroControlEventHandler::ResetCallback() {
    // These share the type Event<>, so one loop can clear them; the two skill events carry
    // arguments and need their own calls.
    for (Event<>* action : {&ActionMoveLeft, &ActionMoveRight, &ActionMoveEnd, &ActionShootStart, &ActionShootEnd,
                            &ActionCrouchStart, &ActionCrouchEnd, &ActionReload, &ActionJump})
        action->Clear();
    ActionActiveSkill.Clear();
    ActionPrepareSkill.Clear();
}
void HeroControlEventHandler::ResetControl() { m_AxisX = m_AxisY = m_AxisX_Fire = m_AxisY_Fire = 0; }
void HeroControlEventHandler::StartControl() { SetActive(true); }
void HeroControlEventHandler::StopControll() {
    // The axes are zeroed as well, so a direction held at this moment is not still there when
    // control starts again.
    SetActive(false);
    ResetControl();
}
// IS_AUTO wins over the stick: a bot aims automatically even when m_AutoAim is off.
bool HeroControlEventHandler::IsAutoAim() const { return IS_AUTO || m_AutoAim; }
bool HeroControlEventHandler::IsHoldingFire() const { return false; }

// There are no buttons yet.
void HeroControlEventHandler::UpdateWeaponState(const WeaponModel&) {}
void HeroControlEventHandler::SetLayoutShoot(bool) {}
void HeroControlEventHandler::LoadHeroSkill(const HeroModel&) {}
void HeroControlEventHandler::StartCoolDown(const HeroSkill&) {}
void HeroControlEventHandler::SetCanActiveSkill(const HeroSkill&, bool) {}
void HeroControlEventHandler::SetCanActiveAllSkill(bool) {}
