#include "heroes/body/HeroController.h"

#include "data/facade/HeroSkills.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "engine/core/Make.h"
#include "engine/draw/Renderers.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "engine/resources/Resources.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/Show.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroEquipmentManager.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/body/WeaponDamBox.h"
#include "heroes/controls/AIHeroPvP.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/hud/BloodScreen.h"
#include "heroes/hud/HeroPos.h"
#include "weapons/effects/GunEffect.h"

REFLECT_COMPONENT(HeroController, CharacterBase,
                  FIELDS(IS_FEMALE, m_ScaleHitBoxCrouch, m_HitBox, m_HeroDamBox, m_ZombieTargetAttack, m_SkeletonHolder,
                         m_SkeletonAnim, m_EquipManager, m_TextDamSpawner),
                  METHODS(AnimWin, DoDie))

namespace {
constexpr int kOrder = 100;                                                                 // of its figure
constexpr float kLooksAroundEvery = 10, kCelebratesAfter = 1, kSparedAfterCountdown = 0.5f; // seconds
constexpr char kCommon[] = "Prefabs/GamePlay/Common/";

// What the body shows in a state.
struct BodyAnimation {
    const char* name;
    bool isLooping = true;
    bool hasPose = true; // there is one for each way to hold a weapon
};
BodyAnimation AnimationOf(HeroState state) {
    switch (state) {
        case HeroState::Run:
            return {"run"};
        case HeroState::Roll:
            return {"rolling", false, false};
        case HeroState::Jump:
            return {"jump"};
        case HeroState::Fall:
            return {"fall", false};
        case HeroState::Crouch:
            return {"crouch"};
        case HeroState::Die:
            return {"die", false};
        case HeroState::FlyParachute:
            return {"parasailing"};
        default:
            return {"idle"};
    }
}
}

// ---- set-up

void HeroController::OnCreate() {
    struct AllOrNone { // its parts rely on each other
        Object* hero;
        ~AllOrNone() {
            if (hero) Object::Destroy(hero);
        }
    } whole{GetObject()};
    m_Legs = &Need<HeroLegs>(*this);
    m_Legs->SetHero(*this);
    m_Aim = &Need<HeroAim>(*this);
    m_Aim->SetHero(*this);
    m_Gun = &Need<HeroGun>(*this);
    m_Gun->SetHero(*this);
    m_Health = &Need<HeroHealth>(*this);
    m_Health->SetHero(*this);
    m_PlayTeam = PlayTeam::Team_A;
    InitHeroControl();
    InitHeroAnim();
    m_Skills.Connect();
    if (m_HitBox) m_HitBox->SetHero(*this);
    if (m_HeroDamBox) m_HeroDamBox->m_HeroController = this;
    SetObeying(false);
    AllowAttacks(false);
    HandleStateChanged(HeroState::Idle);
    UpdateRenderOrder();
    ShowUIInfo(false);
    whole.hero = nullptr;
}

void HeroController::OnStart() { LoadPrefabs(); }

void HeroController::OnDestroy() {
    if (m_HeroPos) Object::Destroy(m_HeroPos->GetObject());
}

void HeroController::UpdateRenderOrder() { m_SkeletonAnim->m_SortingOrder = kOrder; }

void HeroController::InitHeroAnim() {
    m_SkeletonAnim->SetToSetupPose();
    m_SkeletonAnim->OnEvent(this, [this](const TrackEntry&, const Text& event) {
        if (event == HeroAnimEvent::Fire) m_Gun->FireVolley();
    });
}

void HeroController::LoadPrefabs() {
    m_Gun->LoadPrefabs();
    m_Aim->LoadPrefabs();
    if (const auto* marker = Resources::LoadTemplate<HeroPos>(kCommon + std::string("HeroPos"))) {
        m_HeroPos = Make<HeroPos>(marker->GetObject());
        m_HeroPos->SetHero(this);
    }
    m_Health->LoadPrefabs();
}

// ---- its controls

void HeroController::SetHeroControl(HeroControlEventHandler* controls) {
    m_HeroControlEventHandler = controls;
    InitHeroControl();
}

void HeroController::InitHeroControl() {
    if (!m_HeroControlEventHandler) return;
    const int isUsual = GameConfigManager::getInstance()->CF_AUTO_SHOT;
    IS_AUTO_SHOOT = GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_AUTO_SHOOT, isUsual) == 1;
    HeroControlEventHandler& controls = *m_HeroControlEventHandler;
    controls.ResetControl();
    controls.ResetCallback();
    controls.SetHero(this);
    if (m_Gun->CurrentWeapon()) m_Gun->ShowBullets();

    const auto obey = [this](Event<>& action, auto order) {
        action.Remove(this);
        action.Add(this, [this, order] {
            if (CanControl()) order(*this);
        });
    };
    obey(controls.ActionMoveLeft, [](HeroController& hero) { hero.Legs().DoStartMove(MoveDirect::Left); });
    obey(controls.ActionMoveRight, [](HeroController& hero) { hero.Legs().DoStartMove(MoveDirect::Right); });
    obey(controls.ActionMoveEnd, [](HeroController& hero) { hero.Legs().DoEndMove(); });
    obey(controls.ActionShootStart, [](HeroController& hero) { hero.Gun().DoStartShoot(); });
    obey(controls.ActionShootEnd, [](HeroController& hero) { hero.Gun().ControlEndShoot(); });
    obey(controls.ActionCrouchStart, [](HeroController& hero) { hero.Legs().DoCrouchStart(); });
    obey(controls.ActionCrouchEnd, [](HeroController& hero) { hero.Legs().DoCrouchEnd(); });
    obey(controls.ActionReload, [](HeroController& hero) { hero.Gun().ReloadBullet(/*isForced*/ true); });
    obey(controls.ActionJump, [](HeroController& hero) {
        if (hero.Legs().IsFlying())
            hero.Legs().DoFlyParachuteEnd();
        else
            hero.Legs().DoJump();
    });
    obey(controls.ActionShootModeSwitch, [](HeroController& hero) { hero.SwitchAutoShoot(); });
    controls.ActionActiveSkill.Add(this, &HeroController::DoStartSkill);
    controls.ActionPrepareSkill.Add(this, &HeroController::DoPrepareSkill);
    if (!GameDataManager::IsPvP()) controls.SetLayoutShoot(IS_AUTO_SHOOT);
}

void HeroController::SwitchAutoShoot() {
    m_Gun->DoEndShoot();
    IS_AUTO_SHOOT = !IS_AUTO_SHOOT;
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_AUTO_SHOOT, IS_AUTO_SHOOT);
}

void HeroController::SetAIPvP(AIHeroPvP* bot) {
    m_AIPvP = bot;
    if (bot) bot->SetHero(this);
}

// ---- its data

void HeroController::SetHeroData(const HeroModel& model) {
    m_Skills.EndAll(); // they may have changed the data and the weapon that go now
    m_HeroData = model.Clone();
    LoadHeroData();
}

void HeroController::LoadHeroData() {
    m_HeroDataCurrent = m_HeroData->Clone();
    m_HeroDataCurrent->m_ListSkill = List<SkillRef>::Empty(); // the model's own keep their cooldowns
    for (const SkillRef& skill : m_HeroData->m_ListSkill) m_HeroDataCurrent->m_ListSkill.Add(skill->Clone());
    if (m_HeroDataCurrent->m_Weapon) {
        m_HeroDataCurrent->m_Weapon = m_HeroDataCurrent->m_Weapon->Clone();
        const int magazine = m_HeroDataCurrent->m_MaxBullet; // with what its gear adds
        if (magazine > 0) m_HeroDataCurrent->m_Weapon->m_Bullets = magazine;
        m_HeroDataCurrent->m_Weapon->ResetData();
    }
    ReduceCooldowns();
    m_Legs->LoadHeroData();
    m_Aim->CalcRangeDetect();
    UpdateSkin();
    UpdateWeapon();
    m_HeroDataCurrent->UpdateSkillLevel();
    if (m_HeroControlEventHandler) {
        m_HeroControlEventHandler->LoadHeroSkill(*m_HeroDataCurrent);
        if (m_HeroControlEventHandler->m_BloodScreen)
            m_HeroControlEventHandler->m_BloodScreen->SetupHP(m_HeroData->m_HP);
    }
    m_OnLoadHeroDataFinish();
}

void HeroController::UpdateSkin() {
    m_SkeletonAnim->SetSkin("default");
    if (m_EquipManager) m_EquipManager->SetSkin("default");
}

void HeroController::UpdateWeapon() {
    m_Gun->DoEndShootImmediate();
    if (!m_HeroDataCurrent->m_Weapon) return;
    m_Gun->SetWeapon(*m_HeroDataCurrent->m_Weapon);
    m_Aim->CalcRangeDetect();
    if (m_CurrentState == HeroState::Idle || m_CurrentState == HeroState::Run)
        HandleStateChanged(m_CurrentState, /*isForced*/ true); // it holds the new one in another way
    m_Gun->m_OnUpdateWeapon(*m_Gun->CurrentWeapon());
    UpdateWeaponImage();
    m_Gun->ShowBullets();
}

void HeroController::UpdateWeaponImage() {
    if (m_EquipManager) m_EquipManager->Equip({GearType::Weapon, m_Gun->CurrentWeapon()->m_NameCode, nullptr});
}

// ---- states

Text HeroController::GetAnimNameByWeaponPose(const Text& name) const {
    const auto& weapon = m_Gun->CurrentWeapon();
    const bool isSecond = weapon && weapon->m_PoseType == WeaponPoseType::Pose_2;
    return (isSecond ? "w2_" : "w1_") + name;
}

int HeroController::GetAttackTrack() const { return kWeaponTrack; }

FireDirect HeroController::GetFireDirect() const {
    return {m_SkeletonAnim->BonePosition(kBoneFirePoint), m_SkeletonAnim->BonePosition(kBoneGunDirect)};
}

float HeroController::GetDamBullet(bool /*isSpecial*/) { return m_HeroDataCurrent->m_Dmg; }

void HeroController::HandleStateChanged(HeroState state, bool isForced) {
    m_SkeletonAnim->ClearTrack(kRollTrack);
    if (state == m_CurrentState && !isForced) return;
    m_Legs->UpdateDirectToward();
    m_CurrentState = state;
    ScaleHitBox(state == HeroState::Crouch ? m_ScaleHitBoxCrouch : 1);
    const BodyAnimation body = AnimationOf(state);
    const Text name = body.name + Text(state == HeroState::Run && m_Legs->IsMoveBack() ? "back" : "");
    const Text animation = body.hasPose ? GetAnimNameByWeaponPose(name) : name;
    if (m_SkeletonAnim->HasAnimation(animation)) m_SkeletonAnim->SetAnimation(kBodyTrack, animation, body.isLooping);
}

void HeroController::PlayAtOnce(int track, const Text& animation) {
    m_SkeletonAnim->ClearTrack(track);
    m_SkeletonAnim->SetAnimation(track, animation, false).mixSeconds = 0;
}

// A shot on its way to the chest goes over who ducks.
void HeroController::ScaleHitBox(float height) {
    if (m_HitBox) m_HitBox->Shrink(height, /*isToGround*/ m_CurrentState == HeroState::Crouch);
}

void HeroController::TurnFigure(MoveDirect side) { m_SkeletonHolder->SetLocalScale({static_cast<float>(side), 1}); }

bool HeroController::ResetAnim(bool endsAim) {
    if (!CanResetPose() && m_CurrentState != HeroState::Jump) return false;
    m_CurrentState = HeroState::None;
    m_Legs->StopRunning();
    for (int track = 0; track <= kLastTrack; track++)
        if (!m_Skills.KeepsTrack(track)) m_SkeletonAnim->ClearTrack(track);
    m_SkeletonAnim->SetToSetupPose();
    if (endsAim) m_Aim->DoEndAim();
    return true;
}

// ---- control

void HeroController::SetObeying(bool on) {
    m_IsObeying = on;
    m_Gun->UpdateCanShoot();
}

void HeroController::StartMission() {
    m_Legs->SetRespawnPos(Position(), /*isForced*/ false);
    StartControl();
    m_Legs->DoIdle();
}

void HeroController::StartControl() {
    m_HasControl = true;
    m_Legs->TakeOrders();
    m_Health->SetCanHitted(true);
    IS_ALIVE = CAN_FOCUS = true;
    SetObeying(true);
    m_Gun->EndFinishing();
    AllowAttacks(m_CurrentState != HeroState::FlyParachute && !m_Health->IsImmortal());
    if (!m_Skills.Holds(Hold::Body)) m_Legs->StandOrFall(/*isForced*/ false);
    DoScheduleIdleSpecial();
    Show(m_SkeletonHolder, true);
    ShowControls(true);
}

void HeroController::StopControl() {
    if (IsDead()) return;
    m_HasControl = false;
    m_Skills.EndHolding(Hold::Body);
    SuspendControl();
}

void HeroController::SuspendControl() {
    m_Skills.EndWaiting();
    m_Gun->DoEndShootImmediate();
    m_Aim->DoEndAim();
    if (!m_Skills.Holds(Hold::Body)) m_Legs->StandOrFall(/*isForced*/ true);
    m_Health->SetCanHitted(false);
    SetObeying(false);
    m_Gun->Interrupt();
    CancelCalls(&HeroController::LookAround);
    AllowAttacks(false);
    ShowControls(false);
}

void HeroController::ShowControls(bool on) {
    if (HeroControlEventHandler* controls = m_HeroControlEventHandler.Get())
        on ? controls->StartControl() : controls->StopControll();
    ShowUIInfo(on);
}

void HeroController::DoScheduleIdleSpecial() {
    CancelCalls(&HeroController::LookAround);
    CallLater(&HeroController::LookAround, kLooksAroundEvery);
}

void HeroController::LookAround() {
    DoScheduleIdleSpecial();
    const bool isBusy = m_Legs->IsRunning() || m_Gun->IsShooting() || IsUsingSkill() || m_Aim->IsAiming() ||
                        !CanResetPose() || IsDead();
    const Text look = GetAnimNameByWeaponPose("turnhead");
    if (!isBusy && m_SkeletonAnim->HasAnimation(look)) m_SkeletonAnim->SetAnimation(kHitTrack, look, false);
}

void HeroController::AllowAttacks(bool on) {
    if (m_ZombieTargetAttack) m_ZombieTargetAttack->CAN_ATTACK = on;
}

void HeroController::ShowUIInfo(bool on) {
    const bool isShown = on && Constants::SHOW_TEXT_DAM;
    m_Health->ShowBar(isShown && SHOW_BLOOD);
    if (!isShown) m_Gun->ShowReload(false);
}

// A pause takes the control away and gives it back, unless somebody else has decided since. Skills that have started
// just wait with the clock.
void HeroController::DoPause() {
    CharacterBase::DoPause();
    if (!IsDead()) SuspendControl();
}

void HeroController::DoResume() {
    CharacterBase::DoResume();
    if (IsDead()) return;
    if (m_WaitRespawn)
        DoRespawnEnd();
    else if (m_HasControl)
        StartControl();
    if (m_WaitRespawnFinish) m_Health->Spare(kSparedAfterCountdown); // what waited beside him can't be dodged
    m_Gun->EndReload();
}

void HeroController::OnFixedUpdate() {
    m_Legs->StandStill();
    m_Skills.Update();
    if (IS_PAUSE || IS_SLEEPING || IsDead() || m_IsAnimWin) return;
    m_Gun->Update();
    m_Aim->Update();
    m_Gun->UpdateHeldFire();
    m_Legs->Update();
}

void HeroController::OnLateUpdate() { m_Aim->UpdateLine(); }

// ---- sleep and blindness

void HeroController::DoSleepStart(float timeSleep) {
    if (!IS_ALIVE || IsDead()) return;
    m_Skills.EndWaiting();
    m_CurrentState = HeroState::None;
    m_Gun->DoEndShootImmediate();
    m_Legs->DoIdle(/*isForced*/ true);
    CharacterBase::DoSleepStart(timeSleep);
}
void HeroController::DoSleepEnd() {
    if (!IsDead()) CharacterBase::DoSleepEnd();
}
void HeroController::DoBlindStart(float timeBlind) {
    CharacterBase::DoBlindStart(timeBlind);
    m_Gun->DoEndShootImmediate();
}
Vec2 HeroController::GetTextFXPosition() const { return m_TextDamSpawner->Position(); }

// ---- shows

void HeroController::DoAppearAndDance() {
    m_Legs->StandOnShow();
    SetObeying(false);
    m_CurrentState = HeroState::None;
    m_SkeletonAnim->ClearTracks();
    m_SkeletonAnim->SetToSetupPose();
    m_SkeletonAnim->SetAnimation(kBodyTrack, GetAnimNameByWeaponPose("appear"), false);
    m_SkeletonAnim->AddAnimation(kBodyTrack, GetAnimNameByWeaponPose("dance"), true);
}

void HeroController::DoTakeWeapon() {
    m_SkeletonAnim->SetAnimation(kWeaponTrack, GetAnimNameByWeaponPose("take"), false);
}

void HeroController::CountAsWinner() {
    if (IsDead()) return;
    m_HasWon = true;
    if (m_WaitRespawn) DoRespawnEnd(); // who has fallen sees his victory
    m_CurrentState = HeroState::Win;
}

void HeroController::DoWin() {
    if (IsDead()) return;
    if (m_Health->IsImmortal()) m_Health->DoEndImmortal(); // else the end of its shield would end this, too
    CountAsWinner();
    m_Health->SetImmortal(true);
    CallLater(&HeroController::AnimWin, kCelebratesAfter);
}

void HeroController::StandAsWinner() {
    m_CurrentState = HeroState::None;
    m_Legs->DoIdle(/*isForced*/ true);
    m_CurrentState = HeroState::Win;
}

void HeroController::AnimWin() {
    CancelCalls(&HeroController::AnimWin);
    if (std::exchange(m_IsAnimWin, true)) return;
    m_Aim->ShowAimingLine(false);
    StopControl();
    m_Skills.EndAll();
    StandAsWinner();
    DoDance();
}

void HeroController::DoDance() {
    const Text dance = GetAnimNameByWeaponPose("dance");
    if (!m_SkeletonAnim->HasAnimation(dance)) return;
    m_SkeletonAnim->ClearTracks();
    m_SkeletonAnim->SetToSetupPose();
    m_SkeletonAnim->SetAnimation(kBodyTrack, dance, true).mixSeconds = 0;
}
