/*
 * Teaches the controls step by step during play. A trigger reaches OnTriggerTut, which halts the
 * hero and books the step; StartTut then clears the last step's hints, lets Prepare set up buttons
 * and protection, and shows the text. The hero's events, hooked up once in SetHero, or a time
 * limit end the step through the OnTut handlers. m_CurTut tells which step is open, and each
 * handler ignores events that belong to another.
 */
#include "ingame/tutorial/InGameTutorialController.h"

#include "data/facade/Texts.h"
#include "data/models/SkillCodes.h"
#include "engine/figures/Skeleton.h"
#include "engine/input/Input.h"
#include "engine/ui/UI.h"
#include "engine/values/EnumName.h"
#include "framework/tutorial/TutorialMgr.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/run/InGameManager.h"
#include "ingame/mission/GuideText.h"
#include "services/analytics/HMGameLog.h"

REFLECT_COMPONENT(InGameTutorialController, PopupBase, FIELDS(),
                  METHODS(StartNext, HideText, OnTut_Move_Done, OnSkill1Finish, OnTut_AimShoot_Done,
                          OnTut_FlyParachuteDone))

namespace {

constexpr float kSlowerEnemies = -0.05f, kWeakerEnemies = -0.25f;
constexpr float kInNeed = 0.2f, kHelp = 0.1f; // shares of a hero's health
constexpr float kUntilHidden = 1000;          // seconds
constexpr float kMoveLasts = 1, kFireTextShown = 2, kAimLasts = 6, kFlyLasts = 3, kSteeringLasts = 0.2f;
constexpr float kAfterSkill = 1;
constexpr float kBelowTheParachute = 0.75f; // of the screen's height
constexpr auto kFirstSkill = HeroSkill::NameCode::Grenade;
constexpr auto kSecondSkill = HeroSkill::NameCode::RocketLauncher;

// The name under which the text is looked up, and the wording used if none is found.
struct Lesson {
    const char* nameCode;
    const char* otherwise;
};
// Each step that shows a text needs an entry, since ShowText reads with at(), which throws for an
// unknown code.
const std::map<TutCode, Lesson> kLessons = {
    {TutCode::Move, {"tut_move", "Drag joystick to move."}},
    {TutCode::Jump, {"tut_jump", "Tap to jump."}},
    {TutCode::Fire, {"tut_fire", "Hold to fire."}},
    {TutCode::Skill_1, {"tut_skill_1", "You should use Dash to dodge these electric traps."}},
    {TutCode::Skill_2, {"tut_skill_2", "Use Rocket Launcher to crowd control."}},
    {TutCode::JumpDown, {"tut_jump_down", "Drag joystick and tap jump button to jump down."}},
    {TutCode::AimShoot, {"tut_manual_aim", "Drag fire joystick to shoot around."}},
    {TutCode::FlyParachute, {"tut_strike", "Drag the joystick to choose your good landing place!"}},
};

// Who has only a mouse may find the keys handier.
Text SuffixOf(InputType type) {
    // A touch layout without a mouse gives no suffix and so leads to the general text.
    if (type == InputType::MobileTouch) return Input::LastDevice() == InputDevice::Mouse ? "_mouse" : "";
    return type == InputType::PC_Keyboard ? "_keys" : "_pad";
}

void ShowHint(const Ref<HeroControlBtn>& button) {
    if (button) button->ShowTut();
}

// The hero is held until he uses it: he shall not wait for its cooldown among the enemies.
void AskFor(const Ref<BtnSkill>& skill) {
    skill->Setup();
    skill->ShowTut();
}

bool HasSkill(const HeroController& hero, HeroSkill::NameCode nameCode) {
    const auto& skills = hero.m_HeroData->m_ListSkill;
    return std::any_of(skills.begin(), skills.end(), [&](const auto& skill) { return skill->m_NameCode == nameCode; });
}
// Who can't do it would wait for ever.
bool CanLearn(const HeroController& hero, TutCode code) {
    // Only the two skill steps ask for something; the others can be learned by every hero.
    if (code == TutCode::Skill_1) return HasSkill(hero, kFirstSkill);
    return code != TutCode::Skill_2 || HasSkill(hero, kSecondSkill);
}

}

// Needs m_Hero to be set.
HeroControlEventHandler& InGameTutorialController::Controls() const { return *m_Hero->m_HeroControlEventHandler; }

// Takes the message of the tutorial's first action only. A missing tutorial or one without actions
// gives an empty text, which the callers take as a sign to fall back.
Text InGameTutorialController::GetTutString(const Text& nameCode) {
    const auto tutorial = DBHelper::GetTutorialByNameCode(nameCode);
    if (!tutorial) return "";
    const auto steps = DBHelper::GetTutorialActions(tutorial->tutorialId);
    return steps.empty() ? "" : TutorialMgr::GetMessage(*steps[0]);
}
Text InGameTutorialController::GetTutString(const Text& nameCode, const HeroController& hero) {
    // With keys, "tut_jump" is first sought as "tut_jump_keys" and then under its plain name.
    const Text own = GetTutString(nameCode + SuffixOf(hero.m_HeroControlEventHandler->m_InputType));
    return own.empty() ? GetTutString(nameCode) : own;
}

void InGameTutorialController::Show() {
    SingletonPopup::Show();
    UI::PopBackHandler(this); // it is no dialog: the key stays with the pause
    // Only while no hero is known: StartTut calls Show at every step, and a repeated SetHero would
    // add the handlers again.
    if (!m_Hero) SetHero(InGameManager::getInstance()->m_Hero.Get());
}
void InGameTutorialController::Hide() {
    SingletonPopup::Hide();
    GuideText::getInstance()->ForceHideGuideText();
}

// The handlers stay attached through all steps and sort out by m_CurTut what concerns them.
// Enemies are made easier here too, and the controls are hidden until a step brings them back.
void InGameTutorialController::SetHero(HeroController* hero) {
    m_Hero = hero;
    hero->Health().m_OnHitted.Add(this, [hero](const DamModel&) { HelpInNeed(*hero); });
    hero->Gun().m_OnShoot.Add(this, &InGameTutorialController::OnTut_FireDone);
    hero->Gun().m_OnAimShoot.Add(this, &InGameTutorialController::OnTut_FireDone);
    hero->Gun().m_OnAimShoot.Add(this, &InGameTutorialController::OnTut_AimShoot_Done);
    hero->Legs().m_OnJumpDown.Add(this, &InGameTutorialController::OnTut_JumpDown_Done);
    hero->Legs().m_OnStartMove.Add(this, [this] {
        // The same event serves two steps: steering the parachute counts after 0.2 seconds,
        // walking after 1, so the hero gets to move a little before the text goes.
        if (m_CurTut == TutCode::FlyParachute)
            CallLater(&InGameTutorialController::OnTut_FlyParachuteDone, kSteeringLasts);
        else
            CallLater(&InGameTutorialController::OnTut_Move_Done, kMoveLasts);
    });
    hero->m_OnStartSkill.Add(this, [this](const SkillRef& skill, const SkillCallback&) { OnSkill(*skill); });
    m_CurTut = TutCode::None;
    InGameManager::FAKE_SPEED_ENEMY = kSlowerEnemies;
    InGameManager::FAKE_HP_ENEMY = kWeakerEnemies;
    Controls().ShowAllControlBtn(false);
}

void InGameTutorialController::HelpInNeed(const HeroController& hero) {
    float& health = hero.m_HeroDataCurrent->m_HP;
    const float full = hero.m_HeroData->m_HP;
    // With 1000 at full health, a hit that leaves 200 or less gives back 100: from 150 to 250. The
    // dead get nothing, and the sum never passes full health.
    if (hero.IsDead() || health > full * kInNeed) return;
    health = std::min(health + full * kHelp, full);
    hero.Health().ShowHealth(/*isTrailing*/ true);
}

// ---- steps start

bool InGameTutorialController::OnTriggerTut(HeroController* hero, TutCode code, TriggerPhase phase, float delayTime,
                                            bool lockControl) {
    if (!m_Hero) m_Hero = hero;
    // Ending needs no delay and no lock, so it is dealt with before either.
    if (phase == TriggerPhase::EndTut) {
        OnEndTut(code);
        return true;
    }
    if (lockControl) {
        Controls().ShowAllControlBtn(false);
        hero->StopControl();
        // Remembered so that StartTut hands the controls back.
        m_IsLocked = true;
    }
    return OnStartTut(hero, code, delayTime);
}

bool InGameTutorialController::OnStartTut(HeroController* hero, TutCode code, float delayTime) {
    m_Hero = hero;
    hero->HandleStateChanged(HeroState::None);
    hero->Legs().DoIdle(/*isForced*/ true);
    // Kept in a field because the booked call carries no argument. Another trigger within the
    // delay replaces the code.
    m_NextTut = code;
    CallLater(&InGameTutorialController::StartNext, delayTime);
    return true;
}

void InGameTutorialController::StartTut(HeroController* hero, TutCode code) {
    // Comes before the test that may skip the step; otherwise a hero who lacks the skill would
    // stay locked.
    if (std::exchange(m_IsLocked, false)) { // nobody else would give the controls back
        hero->StartControl();
        Controls().ShowAllControlBtn(true);
    }
    // The exchange marks the first skill's step as shown, so it comes once. It is reached only if
    // the hero has that skill, so a hero without it doesn't use up the chance.
    if (!CanLearn(*hero, code) || (code == TutCode::Skill_1 && std::exchange(SHOW_TUT_SKILL_1, true))) return;
    m_Hero = hero;
    Show();
    HideHints(); // a step that was cut short leaves its own
    // Lifts the protection a skill step may have left. Prepare must come later, as it can set it
    // again.
    m_Hero->CAN_HITTED = true;
    m_CurTut = code;
    Prepare(code);
    // Follows Prepare, which cancels a hiding still booked, and needs m_CurTut to choose the
    // lesson.
    ShowText();
    HMGameLog::LogTutorialStart(Text(EnumName(code)));
}

void InGameTutorialController::ShowText() {
    const Lesson& lesson = kLessons.at(m_CurTut);
    // Noted for OnUpdate, which shows the text again once the suffix differs.
    m_TextIsFor = SuffixOf(Controls().m_InputType);
    const Text text = GetTutString(lesson.nameCode, *m_Hero);
    const float line = m_CurTut == TutCode::FlyParachute ? kBelowTheParachute : 1;
    GuideText::getInstance()->showGuideText(text.empty() ? Text(lesson.otherwise) : text, kUntilHidden, line);
}

// What somebody plays with shows only at their first press.
void InGameTutorialController::OnUpdate() {
    const GuideText* text = GuideText::Existing();
    // The text must still be live, so one that was hidden on purpose doesn't come back when the
    // device changes.
    const bool isTold = m_CurTut != TutCode::None && m_Hero && text && text->IsLive();
    if (isTold && SuffixOf(Controls().m_InputType) != m_TextIsFor) ShowText();
}

void InGameTutorialController::Prepare(TutCode code) {
    HeroControlEventHandler& controls = Controls();
    // The Fire step books its hiding ahead; left standing, that call would take away the next
    // step's text.
    CancelCalls(&InGameTutorialController::HideText);
    switch (code) {
        case TutCode::Move:
            return PrepareMove();
        case TutCode::Jump:
            controls.ShowBtnFire(false);
            controls.ShowBtnJump(true);
            return ShowHint(controls.m_BtnJump);
        case TutCode::Fire:
            // Only the text has a time limit. The step itself stays open until the first shot.
            return CallLater(&InGameTutorialController::HideText, kFireTextShown);
        case TutCode::Skill_1:
            return PrepareSkill1();
        case TutCode::Skill_2:
            return PrepareSkill2();
        case TutCode::JumpDown:
            controls.ShowBtnJump(true);
            ShowHint(controls.m_BtnJump);
            return ShowHint(controls.m_BtnMove);
        case TutCode::AimShoot:
            return PrepareAimShoot();
        case TutCode::FlyParachute:
            controls.ShowBtnMove(true);
            ShowHint(controls.m_BtnMove);
            // Ends by itself after 3 seconds, or sooner once the hero steers.
            return CallLater(&InGameTutorialController::OnTut_FlyParachuteDone, kFlyLasts);
        case TutCode::None:
            return;
    }
}

void InGameTutorialController::PrepareMove() const {
    HeroControlEventHandler& controls = Controls();
    controls.SetActive(true);
    // Hides everything first, so that the joystick alone is left.
    controls.ShowAllControlBtn(false);
    controls.SetLayoutShoot(m_Hero->IS_AUTO_SHOOT);
    controls.ShowBtnMove(true);
    ShowHint(controls.m_BtnMove);
}

void InGameTutorialController::PrepareSkill1() {
    HeroControlEventHandler& controls = Controls();
    // Saved before it is switched off below; OnSkill1Finish puts it back.
    m_WasAutoShoot = m_Hero->IS_AUTO_SHOOT;
    m_Hero->Legs().DoIdle(/*isForced*/ true);
    // Hiding the joystick is not relied on alone: the legs are held too, until OnSkill1Finish
    // frees them.
    m_Hero->Legs().SetCanMove(false);
    m_Hero->IS_AUTO_SHOOT = false;
    m_Hero->CAN_HITTED = false; // he can't get out of the way
    controls.ShowBtnMove(false);
    controls.ShowBtnJump(false);
    controls.ShowBtnShootMode(false); // it does nothing now
    controls.ShowBtnSkill1(true);
    AskFor(controls.m_BtnSkills[0]);
}

void InGameTutorialController::PrepareSkill2() const {
    HeroControlEventHandler& controls = Controls();
    m_Hero->Legs().DoIdle(/*isForced*/ true);
    // He is kept from harm while the text holds him up; OnTut_Skill2_Done lifts this.
    m_Hero->CAN_HITTED = false;
    controls.ShowBtnSkill2(true);
    controls.ShowBtnMove(false);
    controls.ShowBtnFire(false);
    controls.ShowBtnSkill1(false);
    // With the fire button hidden, shooting already under way is ended here.
    m_Hero->Gun().DoEndShootImmediate();
    AskFor(controls.m_BtnSkills[1]);
}

void InGameTutorialController::PrepareAimShoot() {
    HeroControlEventHandler& controls = Controls();
    controls.ShowAllControlBtn(true);
    ShowHint(controls.m_BtnFire);
    // Set after ShowHint, so that the aiming picture is the one that stays.
    if (controls.m_BtnFire && controls.m_BtnFire->m_BtnTut) controls.m_BtnFire->m_BtnTut->SetAnimation(0, "aim", true);
    // Goes on after 6 seconds even if nobody aims.
    CallLater(&InGameTutorialController::OnTut_AimShoot_Done, kAimLasts);
}

// ---- steps end

void InGameTutorialController::HideText() { GuideText::getInstance()->ForceHideGuideText(); }

void InGameTutorialController::HideHints() const {
    const HeroControlEventHandler& controls = Controls();
    // These buttons may be missing from a layout, so each is checked.
    for (const auto& button : {controls.m_BtnMove, controls.m_BtnJump, controls.m_BtnFire})
        if (button) button->HideTut();
    for (const auto& button : controls.m_BtnSkills) button->HideTut();
}

// The common end of a step: clears text and hints, logs it, and closes m_CurTut, so that later
// events of the same kind find nothing to end.
void InGameTutorialController::Finish(TutCode code) {
    HideText();
    HideHints();
    HMGameLog::LogTutorialComplete(Text(EnumName(code)));
    m_CurTut = TutCode::None;
}

void InGameTutorialController::OnEndTut(TutCode code) {
    m_CurTut = TutCode::None;
    HMGameLog::LogTutorialComplete(Text(EnumName(code)));
    if (code == TutCode::FlyParachute || code == TutCode::Jump || code == TutCode::Move) Finish(code);
}

void InGameTutorialController::OnSkill(const HeroSkill& skill) {
    // Using either skill outside its step does nothing, since the handlers test m_CurTut.
    if (skill.m_NameCode == kFirstSkill) OnTut_Skill1_Done();
    if (skill.m_NameCode == kSecondSkill) OnTut_Skill2_Done();
}

void InGameTutorialController::OnTut_Move_Done() {
    // The call comes a second after the move began, when another step may have taken over.
    if (m_CurTut == TutCode::Move) Finish(TutCode::Move);
}

void InGameTutorialController::OnTut_FireDone() {
    // Every shot arrives here, aimed or not; only the first one in the step counts.
    if (m_CurTut != TutCode::Fire) return;
    HMGameLog::LogTutorialComplete(Text(EnumName(m_CurTut))); // its text goes by itself
    m_CurTut = TutCode::None;
}

void InGameTutorialController::OnTut_Skill1_Done() {
    if (m_CurTut != TutCode::Skill_1) return;
    Finish(TutCode::Skill_1);
    // Stays off for the second until OnSkill1Finish, which restores the player's own setting.
    m_Hero->IS_AUTO_SHOOT = false;
    CallLater(&InGameTutorialController::OnSkill1Finish, kAfterSkill);
}
// Gives back what PrepareSkill1 took. Until it runs, the hero can neither walk nor be hurt, so the
// skill has a second to play out.
void InGameTutorialController::OnSkill1Finish() {
    m_Hero->CAN_HITTED = true;
    m_Hero->Legs().SetCanMove(true);
    m_Hero->IS_AUTO_SHOOT = m_WasAutoShoot;
    Controls().ShowBtnMove(true);
    Controls().ShowBtnJump(true);
    Controls().ShowBtnShootMode(true);
}

void InGameTutorialController::OnTut_Skill2_Done() {
    if (m_CurTut != TutCode::Skill_2) return;
    Finish(TutCode::Skill_2);
    // Unlike after the first skill, protection and buttons change back at once.
    m_Hero->CAN_HITTED = true;
    Controls().ShowAllControlBtn(true);
    Controls().SetLayoutShoot(m_Hero->IS_AUTO_SHOOT);
}

void InGameTutorialController::OnTut_JumpDown_Done() {
    if (m_CurTut == TutCode::JumpDown) Finish(TutCode::JumpDown);
}

void InGameTutorialController::OnTut_AimShoot_Done() {
    // Either an aimed shot or the time limit gets here first. The other call is dropped, or it
    // could cut short a later step of the same kind.
    CancelCalls(&InGameTutorialController::OnTut_AimShoot_Done);
    if (m_CurTut != TutCode::AimShoot) return;
    Finish(TutCode::AimShoot);
    Controls().ShowAllControlBtn(true);
}

void InGameTutorialController::OnTut_FlyParachuteDone() {
    // Steering and the time limit both book this call, so whichever comes first removes the rest.
    CancelCalls(&InGameTutorialController::OnTut_FlyParachuteDone);
    if (m_CurTut == TutCode::FlyParachute) Finish(TutCode::FlyParachute);
}
