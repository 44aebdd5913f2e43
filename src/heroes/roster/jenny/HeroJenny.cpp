/*
 * Adds two skills and a kill reward to a HeroController on behalf of a separate component. Melting
 * hides the hero from enemy targeting, sets a clone in her place, and ends either by its timer, by
 * a mega bullet or by being cut short. The mega bullet has a charging stage, during which
 * OnLateUpdate keeps the aiming line and the glow on the gun, and a firing stage that launches a
 * pooled bullet. Kill notices shorten the wait for that bullet. The flag m_IsMelting ties the ways
 * out of the melt together, so its ending is played at most once.
 */
#include "heroes/roster/jenny/HeroJenny.h"

#include "data/models/SkillCodes.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "engine/core/Make.h"
#include "engine/core/Notifications.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/Notices.h"
#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/CountDownProgress.h"
#include "heroes/roster/jenny/FXMelt.h"
#include "heroes/roster/jenny/MegaBulletController.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/beams/LineController.h"

REFLECT_COMPONENT(HeroJenny, Component,
                  FIELDS(m_HeroController, m_PrefabMelt, m_PrefabMegaBullet, m_GunFireFX, m_AimingLineMegaBullet,
                         m_FXMegaBulletCharging),
                  METHODS(OnBulletKillEnemy))

namespace {
using enum HeroSkill::NameCode;

constexpr int kMeltTrack = kFirstSkillTrack, kMegaTrack = kSecondSkillTrack;
constexpr int kReserve = 5;                             // mega bullets made in advance
constexpr float kShortestMelt = 1, kComesBackIn = 0.2f; // seconds
constexpr Color kMelted{0.6f, 1, 1, 0.62f};
constexpr float kCharges = 0.2f, kAimLineFadesIn = 0.8f, kGrowsIn = 0.1f; // seconds
constexpr float kRecoilOnGround = 0.3f, kRecoilInTheAir = 0.1f;           // seconds
constexpr float kMegaSees = 35, kNearestAim = 5;
}

void HeroJenny::OnCreate() {
    HeroController& hero = *m_HeroController;
    hero.m_Skills.Add(Melt, this, &HeroJenny::DoStartSkillMelt);
    hero.m_Skills.Add(MegaBullet, this, &HeroJenny::DoPrepareMegaBullet, &HeroJenny::DoSpawnMegaBullet);
    hero.m_OnLoadHeroDataFinish.Add(this, &HeroJenny::LoadSkillData);
    // The flash hides itself when its clip completes; ShowGunFire switches it on again for the
    // next shot.
    m_GunFireFX->OnComplete(this, [this](const TrackEntry&) { m_GunFireFX->SetActive(false); });
    sfx_mega_bullet = GameUtils::LoadAudio("zombie_melee_attack_1", "Audio/Character/enemy/zombie_melee_attack_1");
}

void HeroJenny::OnStart() {
    // Outside a game no clone is made, no bullets are stocked and no kills are listened for.
    if (!m_HeroController->IS_INGAME) return;
    m_FXMelt = Make<FXMelt>(m_PrefabMelt->GetObject());
    SkillKit::Stock(*m_HeroController, m_PrefabMegaBullet, kReserve);
    Notifications::Observe(this, NotificationKey::OnBulletKillEnemy);
}

void HeroJenny::OnDestroy() {
    Notifications::Leave(this);
    // The clone is an object of its own, made in OnStart, so it is removed here. It is empty if
    // OnStart returned early.
    if (m_FXMelt) Object::Destroy(m_FXMelt->GetObject());
}

void HeroJenny::LoadSkillData() {
    const HeroModel& hero = *m_HeroController->m_HeroDataCurrent;
    m_SkillMelt = SkillKit::Find(hero, Melt);
    // Keeps a melt at one second or more before the bonus: a time of 0.4 becomes 1, while 5 stays
    // 5.
    m_TimeMelt = std::max(kShortestMelt, SkillKit::Read(*m_SkillMelt, "time", 5));
    m_BonusmeltTime = SkillKit::ActiveBonus(*m_SkillMelt, "melt");

    m_SkillMegaBullet = SkillKit::Find(hero, MegaBullet);
    m_MegaBulletDamRatio = SkillKit::Read(*m_SkillMegaBullet, "dmg", 1);
    m_BonusMegaBulletRatioDam = SkillKit::ActiveBonus(*m_SkillMegaBullet, "mega_bullet");

    m_SkillFastReload = SkillKit::Find(hero, FastReload);
    m_FastReloadTime = m_SkillFastReload->m_SkillData.Get("passive", 2);
    m_BonusFastReload = SkillKit::PassiveBonus(*m_SkillFastReload);
}

// ---- melt

void HeroJenny::DoStartSkillMelt(RunningSkill& melt) {
    HeroController& hero = *m_HeroController;
    // Shooting is stopped before the pose is taken, so no burst runs on into the melt.
    hero.Gun().DoEndShootImmediate();
    melt.Linger();
    melt.Take(Hold::Hits | Hold::Pose);
    melt.Set(hero.m_SkeletonAnim->m_Color, kMelted);
    melt.Play(kMeltTrack, "skill_Melt_start");
    melt.Loop(kFirstLookTrack, "skill_Melt");
    melt.ShowAfterimages();
    m_IsMelting = true;
    // Enemies lose her as a target here and get the clone instead. OnMeltFinish undoes this, and
    // it is hooked to the skill's end rather than to the timer, so that a melt cut short restores
    // her too.
    hero.m_ZombieTargetAttack->SetEnabled(false);
    m_FXMelt->StartFX(Position(), static_cast<int>(hero.Legs().TowardDirect()));
    SoundConfig::PlaySoundSkillMeltStart();
    // The bonus stretches the time: 5 s with a bonus of 0.2 lasts 6 s. This starts the way back;
    // the skill itself ends 0.2 s later.
    melt.After(m_TimeMelt * (1 + m_BonusmeltTime), [this] { DoEndSkillMelt(); });
    melt.OnEnd([this] { OnMeltFinish(); });
}

void HeroJenny::DoEndSkillMelt() {
    // Both the timer and a mega bullet can call this. The first call clears the flag and later
    // ones leave at once, so Running is asked for the melt just while it is still under way.
    if (!std::exchange(m_IsMelting, false)) return;
    RunningSkill& melt = *m_HeroController->m_Skills.Running(Melt);
    melt.Play(kFirstLookTrack, "skill_Melt_end");
    melt.GiveBack(Hold::Pose);
    melt.EndAfter(kComesBackIn);
    m_FXMelt->EndEffect();
    SoundConfig::PlaySoundSkillMeltEnd();
}

void HeroJenny::OnMeltFinish() {
    m_HeroController->m_ZombieTargetAttack->SetEnabled(true);
    const bool wasCutShort = std::exchange(m_IsMelting, false);
    // If the flag is still set, DoEndSkillMelt never ran, so the clone is hidden at once. After a
    // normal ending the flag is already clear and the clone is left to finish its closing clip.
    if (wasCutShort) m_FXMelt->SetActive(false);
}

// ---- mega bullet

void HeroJenny::DoPrepareMegaBullet(RunningSkill& skill) {
    HeroController& hero = *m_HeroController;
    // From idle the shot needs 0.2 s of charging; in other states it is ready at once.
    skill.ReadyAfter(hero.m_CurrentState == HeroState::Idle ? kCharges : 0);
    if (hero.Legs().IsRollingJump()) hero.ResetAnim(/*endsAim*/ true);
    skill.Take(Hold::Pose);
    skill.Set(hero.Gun().CurrentWeapon()->m_CollideWithGround, false); // she aims through walls, as it flies
    // Widens her detection range to 35 through the skill, as with the ground collision above,
    // instead of writing the field directly.
    skill.Set(hero.Aim().DetectRange(), kMegaSees);
    skill.Play(kMegaTrack, "skill_MegaBullet_start");
    skill.FollowAim();
    skill.Show(m_FXMegaBulletCharging);
    skill.Show(m_AimingLineMegaBullet);
    // The line starts invisible and a fade left from an earlier charge is stopped first, so two
    // tweens don't work on the same alpha.
    m_AimingLineMegaBullet->m_Line->m_Color.a = 0;
    Tween::KillOn(m_AimingLineMegaBullet->GetObject());
    Tween::On(m_AimingLineMegaBullet.Get()).Fade(1, kAimLineFadesIn);
}

void HeroJenny::OnLateUpdate() {
    // The line's visibility stands for the whole charge: once ShowGunFire hides it, the glow and
    // both ends of the line stop following the bones.
    if (!m_AimingLineMegaBullet->IsLive()) return;
    const Skeleton& figure = *m_HeroController->m_SkeletonAnim;
    m_FXMegaBulletCharging->SetPosition(figure.BonePosition(kBoneFirePoint));
    m_AimingLineMegaBullet->m_PointStart->SetPosition(figure.BonePosition(kBoneFirePoint));
    m_AimingLineMegaBullet->m_PointEnd->SetPosition(figure.BonePosition(kBoneGunDirect));
    m_AimingLineMegaBullet->UpdateLine();
}

void HeroJenny::DoSpawnMegaBullet(RunningSkill& skill) {
    HeroController& hero = *m_HeroController;
    // Both points are read before the idle and the firing clip below change her pose, so the
    // bullet and the flash share one direction.
    const Vec2 from = SkillKit::FirePoint(hero), to = SkillKit::AimPoint(hero, kNearestAim);
    MegaBulletController* bullet = Pool::Spawn(m_PrefabMegaBullet, from);
    bullet->m_Dam = SkillKit::Damage(hero, m_MegaBulletDamRatio, m_BonusMegaBulletRatioDam);
    bullet->m_Speed = m_SpeedMegaBullet;
    bullet->m_HeroController = &hero;
    bullet->StartMove(to);
    // Grows the bullet from nothing to full size in 0.1 s, while it is already on its way.
    bullet->GetObject()->SetLocalScale(0);
    Tween::On(bullet).Scale(1, kGrowsIn);
    ShowGunFire(from, to);

    skill.Take(Hold::Control);
    if (hero.Legs().IsOnGround()) hero.Legs().DoIdle(/*isForced*/ true);
    skill.Play(kMegaTrack, "skill_MegaBullet_fire");
    // The recoil holds her for 0.3 s on the ground but 0.1 s in the air, where a longer hold would
    // take up more of the jump.
    skill.EndAfter(hero.Legs().IsOnGround() ? kRecoilOnGround : kRecoilInTheAir);
    // Firing while melted brings her back early; without a melt this does nothing.
    DoEndSkillMelt();
}

void HeroJenny::ShowGunFire(Vec2 from, Vec2 to) {
    m_FXMegaBulletCharging->SetActive(false);
    m_AimingLineMegaBullet->SetActive(false);
    m_GunFireFX->SetActive(true);
    m_GunFireFX->SetPosition(from);
    // Turns the flash along the line from the muzzle to the aim point.
    m_GunFireFX->GetObject()->SetRotation((to - from).Angle());
    m_GunFireFX->PlayOnce("idle").mixSeconds = 0;
    SoundConfig::PlaySoundSkillMegaBullet();
    SoundManager::getInstance()->PlaySound(sfx_mega_bullet);
}

// ---- fast reload

void HeroJenny::OnBulletKillEnemy() {
    const BtnSkill* button = SkillKit::ButtonOf(*m_HeroController, MegaBullet);
    // The button may be missing, and a bullet can still kill after she has died; neither case
    // changes the count. Otherwise the bonus is added in seconds: 2 and 0.5 take 2.5 off for each
    // kill.
    if (button && !m_HeroController->IsDead())
        button->m_Progress->currentTimeCount -= m_FastReloadTime + m_BonusFastReload;
}
