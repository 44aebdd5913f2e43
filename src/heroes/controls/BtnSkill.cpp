/*
 * The stick, keys or a bot ask for the skill, CanActive decides, and OnPrepareSkill and
 * OnActiveSkill pass the order on to their listeners. A second loop runs beside this:
 * UpdateChargeState starts a countdown while charges are lacking, and its finish adds one charge
 * and calls UpdateChargeState again. The charges are kept in m_CurCharge, while m_CountUseSkill
 * counts the uses left and matters only to one-time buttons. The rings, labels and the size of the
 * icon follow from these values.
 */
#include "heroes/controls/BtnSkill.h"

#include "engine/ui/text/Label.h"
#include "engine/ui/widgets/Image.h"
#include "engine/values/Number.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/Show.h"
#include "heroes/controls/CountDownProgress.h"
#include "heroes/controls/Joystick.h"

REFLECT_COMPONENT(BtnSkill, HeroControlBtn,
                  FIELDS(IS_ONE_TIME, m_Progress, m_ProgressNormal, m_ProgressHighlight, m_ImgSkill,
                         m_ImgCountTimeSmallBG, m_ImgCharge, m_ImgShadow, m_Joystick, m_LbCountTimeNormal,
                         m_LbCountTimeSmall, m_LbCharge),
                  METHODS())

void BtnSkill::OnStart() {
    Setup();
    m_Joystick->m_OnStart.Add(this, [this] {
        ShowStick(m_SkillData && m_SkillData->m_RequireJoystick);
        Press();
    });
    m_Joystick->m_OnEnd.Add(this, [this] {
        ShowStick(false);
        Release();
    });
    // The rings are hidden before UpdateChargeState, because that may start the next countdown and
    // show one of them again.
    m_Progress->OnCountDownFinish.Add(this, [this] {
        HideRings(); // they darken the icon
        m_CurCharge++;
        UpdateChargeState();
    });
    m_Progress->OnCounting.Add(this, &BtnSkill::UpdateTimeCount);
}

void BtnSkill::SetSkillData(const HeroSkill& skill) {
    m_SkillData = skill.Clone();
    UpdateUI();
}
void BtnSkill::UpdateUI() {
    if (m_ImgSkill && m_SkillData) m_ImgSkill->SetPicture(GameUtils::LoadSkillSprite(*m_SkillData));
}

void BtnSkill::Setup() {
    // Cleared before the calls below, which draw the button by it. Without skill data there are 0
    // charges, and the button can't be used.
    m_Progress->COUNTING = false;
    m_CurCharge = m_CountUseSkill = m_SkillData ? m_SkillData->m_Charge : 0;
    UpdateChargeState();
    UpdateTimeCount(0);
    ShowStick(false);
    HideRings();
}

void BtnSkill::HideRings() {
    for (const Ref<Image>& ring : {m_ProgressNormal, m_ProgressHighlight}) {
        if (ring) ring->SetFill(0);
        Show(ring, false);
    }
}

// ---- use

bool BtnSkill::CanActive() const { return IS_ENABLE && CAN_ACTIVE && m_CurCharge > 0 && !IsSpent(); }

void BtnSkill::SetCanActive(bool on) {
    CAN_ACTIVE = on;
    ShowJoystick(CanActive());
    // The shadow follows only this switch, not the charges or IS_ENABLE.
    Show(m_ImgShadow, !on);
}

void BtnSkill::SetEnable(bool on) {
    IS_ENABLE = on;
    ShowJoystick(CanActive());
}

void BtnSkill::DoPrepareSkill() {
    if (CanActive()) OnPrepareSkill();
}
void BtnSkill::DoActiveSkill() {
    if (!CanActive()) return;
    // A one-time button with 3 charges is spent after its third use. On other buttons the count
    // may fall below 0 without effect. m_CurCharge isn't touched here: whoever lowers it has to
    // call UpdateChargeState to bring the cooldown about.
    m_CountUseSkill--; // first: the last use of a one-time button starts no cooldown
    OnActiveSkill();
    if (m_BtnFX) m_BtnFX->DoAnimActive();
}

void BtnSkill::Press() {
    if (!m_SkillData) return;
    m_IsPressed = true;
    DoPrepareSkill();
    if (!m_SkillData->m_RequireAim) DoActiveSkill();
}
void BtnSkill::Release() {
    // Only a release that follows a press counts, and only once. Press sets the flag only when
    // there is skill data, so it can be read here.
    if (std::exchange(m_IsPressed, false) && m_SkillData->m_RequireAim) DoActiveSkill();
}

void BtnSkill::ShowJoystick(bool on) { Show(m_Joystick, on); }
void BtnSkill::ResetControl() {
    // Cleared before the stick is reset: should that report an end, Release won't fire an aimed
    // skill.
    m_IsPressed = false;
    m_Joystick->ResetControl();
    ShowStick(false);
}
void BtnSkill::ShowStick(bool on) {
    if (on) {
        m_Joystick->ShowBackground();
        m_Joystick->ShowHandler();
    } else {
        m_Joystick->HideBackground();
        m_Joystick->HideHandler();
    }
}

// ---- charges and cooldown

void BtnSkill::UpdateChargeState() {
    const int most = m_SkillData ? m_SkillData->m_Charge : 0;
    m_CurCharge = std::clamp(m_CurCharge, 0, most);
    const std::string ready = std::to_string(m_CurCharge), total = "/" + std::to_string(most);
    // With 1 of 3 ready the label reads 1/3; with none the 0 is red.
    if (m_LbCharge) m_LbCharge->SetText(m_CurCharge ? ready + total : "<color=#ff0000>" + ready + "</color>" + total);
    Show(m_ImgCharge, most > 1);
    ShowJoystick(CanActive());
    // Charges come back one at a time: from 0 of 3, three countdowns run one after another.
    if (m_CurCharge < most) StartCoolDown(1);
}

void BtnSkill::StartCoolDown(float startPart) {
    if (!IS_ENABLE || IsSpent() || !m_SkillData) return;
    // Must come before the countdown starts, which then finds its bar already chosen.
    UseRing(m_CurCharge == 0);
    m_Progress->StartCountDown(m_SkillData->m_CoolDown, startPart);
    UpdateTimeCount(0);
    ShowJoystick(CanActive());
}

void BtnSkill::UseRing(bool isEmpty) {
    // With 0 of 2 ready the normal ring and the normal label are used, with 1 of 2 the highlight
    // and the small label.
    const Ref<Image>& used = isEmpty ? m_ProgressNormal : m_ProgressHighlight;
    const Ref<Image>& other = isEmpty ? m_ProgressHighlight : m_ProgressNormal;
    m_Progress->m_ProgressBar = used;
    if (other) other->SetFill(0);
    Show(other, false);
    Show(used, true);
    m_LbCountTime = isEmpty ? m_LbCountTimeNormal : m_LbCountTimeSmall;
    Show(isEmpty ? m_LbCountTimeSmall : m_LbCountTimeNormal, false);
    // UpdateTimeCount shows it again when the small label counts.
    Show(m_ImgCountTimeSmallBG, false);
}

void BtnSkill::UpdateTimeCount(float seconds) {
    const bool isCounting = m_Progress->COUNTING;
    if (m_LbCountTime) m_LbCountTime->SetText(seconds < 1 ? Decimals(seconds, 0, 1) : Decimals(seconds, 0, 0));
    Show(m_LbCountTime, isCounting);
    Show(m_ImgCountTimeSmallBG, isCounting && m_LbCountTime && m_LbCountTime == m_LbCountTimeSmall);
    if (!m_ImgSkill) return;
    const bool hasCharges = m_SkillData && m_SkillData->m_Charge > 1;
    // The icon has its plain size during any countdown, even if a charge is ready; at rest it
    // grows to 1.2 with several charges, else to 1.5.
    m_ImgSkill->GetObject()->SetLocalScale(isCounting ? 1 : hasCharges ? 1.2f : 1.5f);
}
