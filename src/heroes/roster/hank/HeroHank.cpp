#include "heroes/roster/hank/HeroHank.h"

#include "engine/draw/Renderers.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/GameTag.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/hud/AimTargetController.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/beams/LineController.h"
#include "weapons/damage/Target.h"
#include "weapons/effects/GunEffect.h"
#include "weapons/explosives/GrenadeController.h"

REFLECT_COMPONENT(HeroHank, HeroController,
                  FIELDS(m_TimePrepareRocketLauncher, m_KnifeRate, m_PrefabRocketLauncher, m_PrefabGrenade),
                  METHODS(SpawnGrenade, DoEndSkill_Grenade, DoReadyRocketLauncher, DoEndSkillRocketLauncher))

namespace {
constexpr int kGrenadeTrack = kFirstSkillTrack, kRocketTrack = kSecondSkillTrack;
constexpr int kReserve = 5; // rockets and grenades made in advance
constexpr int kAimLineOrder = 122;
constexpr float kAimLineFadesIn = 0.8f; // seconds
constexpr float kSkillLasts = 0.5f;     // a throw and a shot, at most
constexpr float kLowersLauncher = 0.1f; // seconds
constexpr float kRocketSees = 35, kRocketAhead = 10;
constexpr float kBladeRange = 2;
constexpr float kLeastKnifeRatio = 0.2f; // it takes more to be one
}

void HeroHank::OnCreate() {
    HeroController::OnCreate();
    m_OnLoadHeroDataFinish.Add(this, &HeroHank::LoadSkillData);
    if (!m_SoundGrenade)
        m_SoundGrenade = GameUtils::LoadAudio("zombie_melee_attack_1", "Audio/Character/enemy/zombie_melee_attack_1");
}

void HeroHank::OnStart() {
    HeroController::OnStart();
    m_OnStartSkill.Add(this, &HeroHank::StartSkill);
    m_OnPrepareSkill.Add(this, &HeroHank::PrepareSkill);
    m_OnUndoSkills.Add(this, &HeroHank::UndoSkills);
    m_SkeletonAnim->OnComplete(this, [this](const TrackEntry& entry) {
        if (entry.animation == "skill_Rocket_attack") OnEndRocketLauncher();
        if (entry.animation == "skill_Grenade") DoEndSkill_Grenade();
    });
    m_SkeletonAnim->OnEvent(this, [this](const TrackEntry&, const Text& event) {
        if (event == "fire_rocket") SpawnRocket();
        if (event == "grenade") SpawnGrenade();
    });
    if (m_AimingLine && m_AimingLine->m_Line) m_AimingLine->m_Line->m_SortingOrder = kAimLineOrder;
}

void HeroHank::LoadPrefabs() {
    HeroController::LoadPrefabs();
    if (!IS_INGAME) return;
    if (m_PrefabRocketLauncher) Pool::Prepare(*m_PrefabRocketLauncher->GetObject(), kReserve);
    if (m_PrefabGrenade) Pool::Prepare(*m_PrefabGrenade->GetObject(), kReserve);
}

void HeroHank::LoadSkillData() {
    const HeroModel& hero = *m_HeroDataCurrent;
    m_SkillRocketLauncher = SkillKit::Find(hero, HeroSkill::NameCode::RocketLauncher);
    m_SkillGrenade = SkillKit::Find(hero, HeroSkill::NameCode::Grenade);
    m_SkillCourage = SkillKit::Find(hero, HeroSkill::NameCode::Courage);
    if (m_SkillRocketLauncher) {
        m_RocketLauncherDamRatio = SkillKit::Read(*m_SkillRocketLauncher, "dmg", 1);
        m_BonusRocketLauncherDamRatio = SkillKit::ActiveBonus(*m_SkillRocketLauncher, "rocket_launcher");
    }
    if (m_SkillGrenade) {
        m_GrenadeDamRatio = m_SkillGrenade->m_SkillData.Get("dmg", 1);             // the same in the arena
        m_BonusGrenadeDamRatio = SkillKit::ActiveBonus(*m_SkillGrenade, "genade"); // so the key is written
    }
    if (m_SkillCourage) m_BonusKnifeDamRatio = SkillKit::PassiveBonus(*m_SkillCourage);
    const float knife = m_HeroData->m_Data.Get("passive");
    m_KnifeDamRatio = knife > kLeastKnifeRatio ? knife : 1;
}

// ---- the protocol

void HeroHank::PrepareSkill(const SkillRef& skill, const SkillCallback& onPrepared) {
    if (IsDead()) return;
    if (skill->m_NameCode == HeroSkill::NameCode::Grenade)
        DoStartSkill_Grenade();
    else if (skill->m_NameCode == HeroSkill::NameCode::RocketLauncher)
        DoPrepareRocketLauncher(skill->m_RequireAim);
    else
        return;
    onPrepared();
}

// A grenade that was prepared by the same press only begins anew.
void HeroHank::StartSkill(const SkillRef& skill, const SkillCallback& onStarted) {
    if (IsDead()) return;
    if (skill->m_NameCode == HeroSkill::NameCode::Grenade) {
        DoStartSkill_Grenade();
    } else if (skill->m_NameCode == HeroSkill::NameCode::RocketLauncher) {
        // The button may have gone down while it still cooled.
        if (!m_IsPreparingRocketLauncher) DoPrepareRocketLauncher(/*isHeld*/ false);
        m_IsHoldRocketLauncher = false;
        DoStartSkillRocketLauncher();
    } else {
        return;
    }
    onStarted();
}

void HeroHank::UndoSkills() {
    for (void (HeroHank::*call)() :
         {&HeroHank::DoEndSkill_Grenade, &HeroHank::DoReadyRocketLauncher, &HeroHank::DoEndSkillRocketLauncher})
        CancelCalls(call);
    m_SkeletonAnim->ClearTrack(kGrenadeTrack);
    m_SkeletonAnim->ClearTrack(kRocketTrack);
    m_ReadyRocketLauncher = m_IsHoldRocketLauncher = m_IsPreparingRocketLauncher = false;
    if (m_IsUseKnife) EndBlade();
}

// Whoever has no control any more won't let go of the button either.
void HeroHank::StopControl() {
    if (m_IsPreparingRocketLauncher) DropRocketLauncher();
    HeroController::StopControl();
}

// ---- grenade

void HeroHank::DoStartSkill_Grenade() {
    if (m_IsHoldRocketLauncher) DropRocketLauncher(); // its button is locked now, and would miss the release
    CancelCalls(&HeroHank::DoEndSkill_Grenade);
    if (IsRollingJump()) ResetAnim(/*endsAim*/ true);
    m_CanResetPose = m_CanFlipTowardDirect = m_CanShoot = false;
    PlayAtOnce(kAimTrack, "aim_off");
    PlayAtOnce(kGrenadeTrack, "skill_Grenade");
    CallLater(&HeroHank::DoEndSkill_Grenade, kSkillLasts);
}

const Object& HeroHank::GetGrenadeTarget() const {
    if (!AimsByItself() && m_AimTarget) return *m_AimTarget->GetObject();
    return m_CurAimTarget ? *m_CurAimTarget : *m_DefaultAimTarget;
}

void HeroHank::SpawnGrenade() {
    if (IsDead() || !m_PrefabGrenade) return;
    ShowAimingLine(false);
    SoundManager::getInstance()->PlaySound(m_SoundGrenade);
    GrenadeController* grenade = Pool::Spawn(m_PrefabGrenade, m_SkeletonAnim->BonePosition(kBoneFirePoint));
    grenade->Throw(this, GetGrenadeTarget(), SkillKit::Damage(*this, m_GrenadeDamRatio, m_BonusGrenadeDamRatio));
    m_CanFlipTowardDirect = true;
    Flip();
}

void HeroHank::DoEndSkill_Grenade() {
    CancelCalls(&HeroHank::DoEndSkill_Grenade);
    if (IsDead()) return;
    RegainControl();
    Flip();
    DoStartAim();
}

// ---- rocket launcher

void HeroHank::DoPrepareRocketLauncher(bool isHeld) {
    m_ReadyRocketLauncher = false;
    m_IsHoldRocketLauncher = isHeld;
    m_IsPreparingRocketLauncher = true;
    ResetAnim(/*endsAim*/ true);
    CancelCalls(&HeroHank::DoReadyRocketLauncher);
    CallLater(&HeroHank::DoReadyRocketLauncher, m_TimePrepareRocketLauncher);
    m_SkeletonAnim->SetAnimation(kRocketTrack, "skill_Rocket_prepare", true).mixSeconds = 0;
    AimRocket();
    ShowAimingLine(true);
    if (!m_AimingLine || !m_AimingLine->m_Line) return;
    m_AimingLine->m_Line->m_Color.a = 0;
    Tween::On(m_AimingLine->m_Line.Get()).Fade(1, kAimLineFadesIn);
}

void HeroHank::AimRocket() {
    m_DetectRange = kRocketSees;
    m_CanResetPose = false;
    if (AimsByItself())
        DoStartAim();
    else
        m_CanShoot = false;
}

// Who may not shoot doesn't aim either, but a rocket is still pointed by hand.
void HeroHank::OnFixedUpdate() {
    HeroController::OnFixedUpdate();
    if (m_IsPreparingRocketLauncher && !m_CanShoot && !AimsByItself()) UpdateAimManual();
}

void HeroHank::DoReadyRocketLauncher() {
    m_ReadyRocketLauncher = true;
    if (!m_IsHoldRocketLauncher) DoStartSkillRocketLauncher();
}

void HeroHank::DoStartSkillRocketLauncher() {
    if (IsDead() || !m_ReadyRocketLauncher) return; // it fires as soon as it is
    m_ReadyRocketLauncher = m_IsHoldRocketLauncher = m_IsPreparingRocketLauncher = false;
    PlayAtOnce(kRocketTrack, "skill_Rocket_attack");
    AimRocket();
    CallLater(&HeroHank::DoEndSkillRocketLauncher, kSkillLasts);
}

Vec2 HeroHank::GetRocketTarget(Vec2 from) const {
    if (!AimsByItself()) return m_SkeletonAnim->BonePosition(kBoneGunDirect);
    if (m_CurAimTarget && m_CurAimTarget != m_DefaultAimTarget) return m_CurAimTarget->Position();
    return from + Vec2{kRocketAhead * static_cast<float>(m_TowardDirect), 0};
}

void HeroHank::SpawnRocket() {
    if (IsDead() || !m_PrefabRocketLauncher) return;
    ShowAimingLine(false);
    const Vec2 from = m_SkeletonAnim->BonePosition(kBoneFirePoint);
    RocketLauncherController* rocket = Pool::Spawn(m_PrefabRocketLauncher, from);
    rocket->m_Dam = SkillKit::Damage(*this, m_RocketLauncherDamRatio, m_BonusRocketLauncherDamRatio);
    rocket->m_Hero = this;
    rocket->StartMove(GetRocketTarget(from));
    if (AimsByItself() && m_ListEnemies.empty()) DoCanKillBossEffect(rocket->m_Dam);
    DoEndAim();
}

void HeroHank::OnEndRocketLauncher() {
    if (IsDead()) return;
    m_SkeletonAnim->SetAnimation(kRocketTrack, "skill_Rocket_end", false).mixSeconds = 0;
    CallLater(&HeroHank::DoEndSkillRocketLauncher, kLowersLauncher);
}

void HeroHank::DoEndSkillRocketLauncher() {
    CancelCalls(&HeroHank::DoEndSkillRocketLauncher);
    if (!IsDead()) RegainControl();
}

void HeroHank::DropRocketLauncher() {
    CancelCalls(&HeroHank::DoReadyRocketLauncher);
    m_ReadyRocketLauncher = m_IsHoldRocketLauncher = m_IsPreparingRocketLauncher = false;
    m_SkeletonAnim->ClearTrack(kRocketTrack);
    DoEndSkillRocketLauncher();
}

// ---- knife

Collider* HeroHank::GetEnemyInBladeRange() const {
    const Vec2 middle = Position() + Vec2{0, kBladeRange / 2};
    const std::uint32_t hitBoxes = Layers::Mask({GameTag::HERO_HITBOX, GameTag::ZOMBIE});
    for (Collider* near : Physics::OverlapBox(middle, {2 * kBladeRange, kBladeRange}, 0, hitBoxes))
        if (Targets::FoeOf(this, *near).CanHitted()) return near;
    return nullptr;
}

void HeroHank::DoStartShoot() {
    if (!CanStartShoot()) return;
    if (const Collider* enemy = GetEnemyInBladeRange()) StartBlade(*enemy);
    HeroController::DoStartShoot();
}

Text HeroHank::GetAnimAttack() {
    const Collider* enemy = GetEnemyInBladeRange();
    if (!enemy) {
        if (m_IsUseKnife) EndBlade();
        return HeroController::GetAnimAttack();
    }
    StartBlade(*enemy);
    Swing(*enemy);
    return m_CountShoot % 2 ? "skill_Knife_a" : "skill_Knife_b";
}

void HeroHank::StartBlade(const Collider& target) {
    if (m_IsUseKnife) return;
    m_MoveDirect = target.Position().x >= Position().x ? MoveDirect::Right : MoveDirect::Left;
    DoUpdateDirectToward();
    m_IsUseKnife = true;
    ResetAnim(/*endsAim*/ true);
    m_CanResetPose = m_CanFlipTowardDirect = false;
    m_CurrentWeapon->m_Rate = m_KnifeRate;
    Swing(target);
}

// Each one may hurt everybody again. It goes where the enemy is, wherever the player aims.
void HeroHank::Swing(const Collider& target) {
    m_SkeletonHolder->SetLocalScale({target.Position().x >= Position().x ? 1.0f : -1.0f, 1});
    StartSwing(SkillKit::Damage(*this, m_KnifeDamRatio, m_BonusKnifeDamRatio));
}

void HeroHank::EndBlade() {
    m_IsUseKnife = false;
    m_HeroDataCurrent->m_Dmg = m_HeroData->m_Dmg;
    m_CanResetPose = m_CanFlipTowardDirect = true;
    Flip();
    m_CurrentWeapon->m_Rate = m_HeroData->m_Weapon->m_Rate;
    ResetAnim(/*endsAim*/ true);
}

void HeroHank::DoEndShoot() {
    HeroController::DoEndShoot();
    if (m_IsUseKnife) EndBlade();
}
