#include "heroes/controls/HeroControlEventHandler.h"

#include "data/state/GameConfigManager.h"
#include "engine/core/Make.h"
#include "engine/figures/Skeleton.h"
#include "engine/resources/Resources.h"
#include "engine/ui/UI.h"
#include "engine/values/Number.h"
#include "framework/objects/Show.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/CountDownProgress.h"
#include "heroes/controls/Joystick.h"
#include "heroes/hud/BloodScreen.h"
#include "weapons/damage/DamModel.h"

REFLECT_COMPONENT(HeroControlEventHandler, Component,
                  FIELDS(IS_AUTO, m_BloodScreen, m_LayoutAttackControl, m_MoveJoystick, m_FireJoystick, m_JumpJoystick,
                         m_ShootModeSwitchJoystick, m_BtnJump, m_BtnFire, m_BtnMove, m_BtnShootModeSwitch,
                         m_ReloadProgress, m_BtnSkills, m_ToggleAutoAim, m_TxtAuto, m_LbNumberBullet, m_AutoShootAnim,
                         m_AnimGo_Left, m_AnimGo_Right, m_AnimGo_Up, m_AnimGo_Down, m_KeyHints, m_Dials),
                  METHODS(DoHideGoArrow, OnClickReload))

namespace {

constexpr float kUnlimitedMagazine = 100000; // bullets from here on aren't counted
constexpr float kArrowStays = 1;             // second

// Where the buttons lie, from the lower right corner: low, out of the fight. The jump button's picture points down.
struct ButtonLayout {
    Vec2 jumpAt, jumpScale, fireAt;
    std::array<Vec2, 2> skillsAt;
};
constexpr ButtonLayout kFiresItself{{-151, 111}, {2, -2}, {-151, 111}, {{{-285, 58}, {-275, 150}}}},
    kForFingers{{-48, 150}, {1, -1}, {-176, 111}, {{{-310, 58}, {-300, 150}}}},
    kForKeys{{-151, 111}, {2, -2}, {-200, 330}, {{{-268, 62}, {-156, 62}}}};

template <class T>
void Place(const Ref<T>& button, Vec2 at) {
    if (button) UIRect::Of(*button->GetObject()).SetAnchored(at);
}
void Press(const Ref<HeroControlBtn>& button) {
    if (button && button->m_BtnFX) button->m_BtnFX->DoAnimActive();
}

}

// ---- set-up

HeroControlEventHandler* HeroControlEventHandler::MakeForPlayer() {
    const auto load = [](const char* name) {
        return Resources::LoadTemplate(std::string("Prefabs/GamePlay/Controls/") + name);
    };
    auto* blood = Make<BloodScreen>(load("BloodScreen")); // beside the layer: it stays when the hero dies
    auto* controls = Make<HeroControlEventHandler>(load("HeroControlEventHandler"));
    controls->m_BloodScreen = blood;
    controls->SetActive(false); // until its hero obeys: the buttons start with that hero's skills
    return controls;
}

void HeroControlEventHandler::OnCreate() {
    SetupControlButton();
    SetupSkillButtons();
    m_CurJoystickAttack = m_FireJoystick;
    m_Device = Input::LastDevice();
    SetInputType(TypeOf(m_Device));
    HideGoArrow();
    if (m_ToggleAutoAim) m_ToggleAutoAim->SetChange(this, [this](bool isAuto) { OnAimChange(isAuto); });
}

void HeroControlEventHandler::OnAimChange(bool isAuto) {
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_AUTO_AIM, isAuto);
    // Something else fires from now on: nobody would end the burst.
    if (m_Hero && m_Hero->Gun().IsShooting() && !IsHoldingFire()) OnTouchShootEnd();
    ShowLayout();
}

void HeroControlEventHandler::SetHero(HeroController* hero) {
    if (m_Hero) {
        m_Hero->Health().m_OnHitted.Remove(this);
        m_Hero->m_OnDie.Remove(this);
    }
    m_Hero = hero;
    if (m_BloodScreen && hero->m_HeroData) m_BloodScreen->SetupHP(hero->m_HeroData->m_HP);
    hero->Health().m_OnHitted.Add(this, &HeroControlEventHandler::OnHitted);
    hero->m_OnDie.Add(this, &HeroControlEventHandler::OnDie);
}

void HeroControlEventHandler::SetupControlButton() {
    using Self = HeroControlEventHandler;
    if (m_JumpJoystick) m_JumpJoystick->m_OnStart.Add(this, &Self::OnClickJump);
    if (m_ShootModeSwitchJoystick) m_ShootModeSwitchJoystick->m_OnStart.Add(this, &Self::OnClickShootMode);
    if (!m_FireJoystick) return;
    m_FireJoystick->m_OnStart.Add(this, &Self::OnTouchShootStart);
    m_FireJoystick->m_OnEnd.Add(this, &Self::OnTouchShootEnd);
}

void HeroControlEventHandler::SetupSkillButtons() {
    for (const Ref<BtnSkill>& button : m_BtnSkills) {
        button->OnPrepareSkill.Add(this, [this, button] { OnPrepareSkill(*button); });
        button->OnActiveSkill.Add(this, [this, button] { OnActiveSkill(*button); });
    }
}

void HeroControlEventHandler::ResetCallback() {
    for (Event<>* action : {&ActionMoveLeft, &ActionMoveRight, &ActionMoveEnd, &ActionShootStart, &ActionShootEnd,
                            &ActionCrouchStart, &ActionCrouchEnd, &ActionReload, &ActionJump})
        action->Clear();
    ActionActiveSkill.Clear();
    ActionPrepareSkill.Clear();
}

void HeroControlEventHandler::ResetControl() {
    for (const Ref<Joystick>& stick : {m_MoveJoystick, m_FireJoystick})
        if (stick) stick->ResetControl();
    m_CurJoystickAttack = m_FireJoystick;
    m_SkillAim = {};
    for (const Ref<BtnSkill>& button : m_BtnSkills) button->ResetControl();
}

void HeroControlEventHandler::StartControl() {
    SetActive(true);
    for (const Ref<BtnSkill>& button : m_BtnSkills) button->SetEnable(true);
}
void HeroControlEventHandler::StopControll() {
    SetActive(false);
    for (const Ref<BtnSkill>& button : m_BtnSkills) button->SetEnable(false);
    ResetControl();
}

// ---- the weapon

void HeroControlEventHandler::UpdateWeaponState(const WeaponModel& weapon) {
    if (IS_AUTO) return;
    const bool isCounted = weapon.m_CurBullets <= kUnlimitedMagazine;
    if (m_LbNumberBullet) m_LbNumberBullet->SetText(isCounted ? std::to_string(ToInt(weapon.m_CurBullets)) : "");
    SetReloadProgress(weapon.m_Bullets > 0 ? weapon.m_CurBullets / static_cast<float>(weapon.m_Bullets) : 1);
}
void HeroControlEventHandler::SetReloadProgress(float part) {
    if (m_ReloadProgress) m_ReloadProgress->SetProgress(part);
}

// ---- skills

void HeroControlEventHandler::LoadHeroSkill(const HeroModel& hero) {
    const std::size_t count = std::min(m_BtnSkills.size(), hero.m_ListSkill.size());
    for (std::size_t i = 0; i < count; i++) m_BtnSkills[i]->SetSkillData(*hero.m_ListSkill[i]);
    SetCanActiveAllSkill(true);
}

static bool IsFor(const Ref<BtnSkill>& button, const HeroSkill& skill) {
    return button->m_SkillData && button->m_SkillData->m_NameCode == skill.m_NameCode;
}
void HeroControlEventHandler::StartCoolDown(const HeroSkill& skill) {
    for (const Ref<BtnSkill>& button : m_BtnSkills)
        if (IsFor(button, skill)) return button->StartCoolDown(1);
}
void HeroControlEventHandler::SetCanActiveSkill(const HeroSkill& skill, bool on) {
    for (const Ref<BtnSkill>& button : m_BtnSkills)
        if (IsFor(button, skill)) button->SetCanActive(on);
}
void HeroControlEventHandler::SetCanActiveAllSkill(bool on) {
    m_IsSkillInUse = !on;
    for (const Ref<BtnSkill>& button : m_BtnSkills) button->SetCanActive(on);
}

void HeroControlEventHandler::OnPrepareSkill(BtnSkill& button) {
    m_CurJoystickAttack = button.m_Joystick;
    ActionPrepareSkill(button.m_SkillData, [] {});
}
void HeroControlEventHandler::OnActiveSkill(BtnSkill& button) {
    m_CurJoystickAttack = m_FireJoystick;
    m_SkillAim = button.m_SkillData->m_RequireAim ? button.m_Joystick->m_LetGo : Vec2();
    ActionActiveSkill(button.m_SkillData, [used = Ref(&button)] {
        used->m_CurCharge--;
        used->UpdateChargeState();
    });
}

// ---- buttons

void HeroControlEventHandler::OnTouchShootStart() {
    ActionShootStart();
    if (m_AxisX_Fire == 0 && m_AxisY_Fire == 0) Press(m_BtnFire);
}
void HeroControlEventHandler::OnClickJump() {
    ActionJump();
    Press(m_BtnJump);
}
void HeroControlEventHandler::OnClickShootMode() {
    const bool isChosen = m_Hero && m_Hero->IS_AUTO_SHOOT;
    if (!isChosen || !AimsByHand()) ActionShootModeSwitch(); // what looks off is turned on
    if (m_Hero && m_Hero->IS_AUTO_SHOOT) {                   // nothing fires itself that doesn't aim itself
        m_ToggleAutoAim->Set(true, /*tells*/ false);
        OnAimChange(true);
    }
    Press(m_BtnShootModeSwitch);
    SwitchLayoutShootMode();
}
void HeroControlEventHandler::SwitchLayoutShootMode() {
    if (m_Hero) SetLayoutShoot(m_Hero->IS_AUTO_SHOOT);
}

// ---- what is shown

void HeroControlEventHandler::SetInputType(InputType type) {
    if (IS_AUTO) return;
    m_InputType = type;
    m_AxisX_Fire = m_AxisY_Fire = 0;
    m_AutoAim = true;
    // The mouse aims by hand, unless the player has said otherwise.
    const bool usesKeys = type == InputType::PC_Keyboard;
    const bool aims = !usesKeys || GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_AUTO_AIM, 0);
    if (m_ToggleAutoAim) m_ToggleAutoAim->Set(aims, /*tells*/ false);
    for (const Ref<Object>& hint : m_KeyHints) Show(hint, usesKeys);
    for (const Ref<Object>& dial : m_Dials) dial->GetOrAddComponent<CanvasGroup>()->m_BlocksPointer = !usesKeys;
    ShowLayout();
}

// Who aims by hand fires by hand, too.
void HeroControlEventHandler::ShowLayout() {
    constexpr float kOff = 0.5f;
    const bool isTouch = m_InputType == InputType::MobileTouch, firesItself = m_IsLayoutAuto && !AimsByHand();
    const ButtonLayout& layout = !isTouch ? kForKeys : firesItself ? kFiresItself : kForFingers;
    Place(m_BtnJump, layout.jumpAt);
    if (m_BtnJump) m_BtnJump->GetObject()->SetLocalScale(layout.jumpScale);
    Place(m_BtnFire, layout.fireAt);
    const std::size_t count = std::min(m_BtnSkills.size(), layout.skillsAt.size());
    for (std::size_t i = 0; i < count; i++) Place(m_BtnSkills[i], layout.skillsAt[i]);

    Show(m_MoveJoystick, isTouch);
    Show(m_JumpJoystick, isTouch);
    Show(m_FireJoystick, isTouch && !firesItself);
    // Who aims with the mouse would hit it instead of what is behind it.
    Show(m_ShootModeSwitchJoystick, m_InputType != InputType::PC_Keyboard || !AimsByHand());
    Show(m_AutoShootAnim, firesItself);
    if (m_TxtAuto) m_TxtAuto->SetColor(Color{1, 1, 1, firesItself ? 1 : kOff});
}

void HeroControlEventHandler::SetLayoutShoot(bool isAuto) {
    m_IsLayoutAuto = isAuto;
    ShowLayout();
}

void HeroControlEventHandler::ShowBtnJump(bool on) { Show(m_BtnJump, on); }
void HeroControlEventHandler::ShowBtnFire(bool on) { Show(m_BtnFire, on); }
void HeroControlEventHandler::ShowBtnShootMode(bool on) { Show(m_BtnShootModeSwitch, on); }
void HeroControlEventHandler::ShowBtnMove(bool on) {
    Show(m_BtnMove, on);
    if (!on && m_MoveJoystick) m_MoveJoystick->Release();
}
void HeroControlEventHandler::ShowBtnSkill(int index, bool on) {
    if (index < static_cast<int>(m_BtnSkills.size())) Show(m_BtnSkills[index], on);
}

void HeroControlEventHandler::ShowAllControlBtn(bool on) {
    ShowBtnJump(on);
    ShowBtnMove(on);
    ShowBtnFire(on);
    ShowBtnSkill1(on);
    ShowBtnSkill2(on);
    ShowBtnShootMode(on);
    const int usual = GameConfigManager::getInstance()->CF_AUTO_SHOT;
    SetLayoutShoot(GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_AUTO_SHOOT, usual) == 1);
}

void HeroControlEventHandler::ShowGoArrow(GoDirect direction) {
    if (IS_AUTO) return;
    DoHideGoArrow();
    Show(direction == GoDirect::Left   ? m_AnimGo_Left
         : direction == GoDirect::Up   ? m_AnimGo_Up
         : direction == GoDirect::Down ? m_AnimGo_Down
                                       : m_AnimGo_Right,
         true);
}
void HeroControlEventHandler::HideGoArrow() {
    if (!IS_AUTO) CallLater(&HeroControlEventHandler::DoHideGoArrow, kArrowStays);
}
void HeroControlEventHandler::DoHideGoArrow() {
    if (IS_AUTO) return;
    CancelCalls(&HeroControlEventHandler::DoHideGoArrow);
    for (const auto& arrow : {m_AnimGo_Left, m_AnimGo_Right, m_AnimGo_Up, m_AnimGo_Down}) Show(arrow, false);
}

// ---- what happens to the hero

void HeroControlEventHandler::OnHitted(const DamModel&) {
    if (m_BloodScreen) m_BloodScreen->DoHitted(m_Hero->m_HeroDataCurrent->m_HP);
}
void HeroControlEventHandler::OnDie() {
    if (m_BloodScreen) m_BloodScreen->DoDie();
}
