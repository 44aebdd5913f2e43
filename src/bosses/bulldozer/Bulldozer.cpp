/*
 * Runs a boss with three skills, each a routine that repeats its attack as often as the phase
 * allows and then hands back through Rest. OnCreate registers the skills and ties animation events
 * to dust and damage box. ChooseSkill renews the counts through SetPhase before it draws, so a
 * routine finds them ready. StartFight notes the place that every charge starts from and returns
 * to. Death starts two movements to the left, one replacing the other, and the object is switched
 * off after the second.
 */
#include "bosses/bulldozer/Bulldozer.h"

#include "bosses/shots/BulldozerRocket.h"
#include "enemies/body/ZombieDamBox.h"
#include "engine/physics/Body.h"
#include "engine/pool/Pool.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(Bulldozer, ZombieController,
                  FIELDS(m_DamBox, m_DamBoxLaser, m_FirePoint_1, m_FirePoint_2, m_FirePoint_3, m_FirePoint_4,
                         m_PrefRocket, m_AnimFootstepLeft, m_AnimFootstepRight, m_AnimLaser),
                  METHODS())

namespace {
constexpr int kOrder = 99, kDriveTrack = 1, kRocketsInSalvo = 4, kDustsInStock = 4;
constexpr float kRests = 1, kBlastShakesAfter = 1.3f, kLongestBlast = 3.5f, kRocketsEvery = 1; // seconds
constexpr float kAdvances = 5.5f, kCrushes = 1.5f, kBacksUp = 3.5f, kChargesAgainAfter = 0.5f; // seconds
constexpr float kChargeLength = 15.5f;
constexpr Vec2 kRocketRises{9, 3.5f};
constexpr float kDustDriftsBy = 10, kDustDriftsFor = 3;
constexpr float kBurstsAfter = 0.5f, kFallsBackBy = 30, kFallsBackFor = 15;
constexpr float kLeavesAfter = 2, kLeavesBy = 40, kLeavesFor = 6;
}

void Bulldozer::OnCreate() {
    m_ZombieData->m_BossClass = BossClass::Bulldozer;
    Boss::OnCreate();
    m_SkillTrack = 3;
    m_RenewsSecondPhase = true;
    AddSkill(Skill::DozerBlast, &Bulldozer::DoSkill_DozerBlast);
    AddSkill(Skill::DozerRocket, &Bulldozer::DoSkill_DozerRocket);
    AddSkill(Skill::DozerCrush, &Bulldozer::DoSkill_DozerCrush);
    Whenever("reset_dame_box", [this] { m_DamBox->ResetData(); });
    Whenever("footstep_L", [this] { SpawnFootStepFX(m_AnimFootstepLeft); });
    Whenever("footstep_R", [this] { SpawnFootStepFX(m_AnimFootstepRight); });
    LoadAudio();
}

void Bulldozer::LoadPrefabs() {
    Boss::LoadPrefabs();
    // Enough for two salvos: 2 * 4 = 8 rockets.
    Stock(m_PrefRocket, 2 * kRocketsInSalvo);
    for (const auto& dust : {m_AnimFootstepLeft, m_AnimFootstepRight}) Stock(dust, kDustsInStock);
}

void Bulldozer::LoadConfig() {
    Boss::LoadConfig();
    ReadSkillDamages(
        {{"DozerRocket", m_DamDozerRocket}, {"DozerCrush", m_DamDozerCrush}, {"DozerBlast", m_DamDozerBlast}});
}

void Bulldozer::InitAnim() {
    Boss::InitAnim();
    m_AnimLaser->OnEvent(this, [this](const TrackEntry&, const Text& event) { OnLaserEvent(event); });
}

void Bulldozer::UpdateRenderOrder() {
    Boss::UpdateRenderOrder();
    // Comes after the base call, so that 99 stands whatever the base has chosen.
    m_SkeletonAnim->m_SortingOrder = kOrder;
}

void Bulldozer::Appear() {
    SetDirectToward(MoveDirect::Right, /*force*/ true);
    Boss::Appear();
    ShakeAtEntrance();
}

void Bulldozer::ShowIdle(bool) {
    if (IsDead()) return;
    // Clearing a track leaves the figure in its last pose, so the setup pose is restored before
    // "run" starts on its own track.
    m_SkeletonAnim->ClearTrack(m_SkillTrack);
    m_SkeletonAnim->SetToSetupPose();
    Play(kDriveTrack, "run", /*isLoop*/ true);
}

void Bulldozer::StartFight() {
    m_FirstPos = Position();
    Rest(kRests);
}

BossSkill Bulldozer::ChooseSkill() {
    SetPhase(m_CurPhase); // draws the number of salvos again
    return DrawSkill();
}

void Bulldozer::OnPhase(int phase) {
    const bool isAngry = phase == 2;
    numberDozerRocket = isAngry ? Random::Range(2, 5) : 1;
    numberDozerCrush = numberDozerBlast = isAngry ? 2 : 1;
    if (isAngry) m_DeltaTimeRocket = 1.75f;
}

// ---- the laser

Routine Bulldozer::DoSkill_DozerBlast() {
    // Registered before the first shot, because the last round leaves the loop without hiding the
    // laser itself.
    AtSkillEnd([this] { HideLaser(); });
    for (int countDozerBlast = 1;; countDozerBlast++) {
        m_DamBoxLaser->SetOwnDamage(m_DamDozerBlast);
        m_DamBoxLaser->ResetData();
        m_AnimLaser->SetActive(true);
        m_AnimLaser->PlayOnce("idle");
        ShakeCamera(Shake::Strong, 1, kBlastShakesAfter);
        // Goes on after 3.5 seconds at the latest, even if the animation hasn't ended by then.
        co_await PlayToEnd("skill_Blast").AtMost(kLongestBlast);
        if (countDozerBlast >= numberDozerBlast) break;
        HideLaser();
        Idle();
        co_await Seconds(kRests);
    }
    Rest(kRests);
}

void Bulldozer::OnLaserEvent(const Text& event) {
    SoundManager& sounds = *SoundManager::getInstance();
    if (event == "laser_start") sounds.PlaySound(m_Sounds.m_SoundLaserStart);
    if (event == "laser_loop") sounds.PlaySound(m_Sounds.m_SoundLaserLoop, /*isLoop*/ true);
    if (event != "laser_end") return;
    // HideLaser stops the loop too: once it has cleared the tracks, "laser_end" may not come any
    // more.
    sounds.StopSoundLoop(m_Sounds.m_SoundLaserLoop);
    sounds.PlaySound(m_Sounds.m_SoundLaserEnd);
}

void Bulldozer::HideLaser() {
    m_AnimLaser->ClearTracks();
    m_AnimLaser->SetActive(false);
    SoundManager::getInstance()->StopSoundLoop(m_Sounds.m_SoundLaserLoop);
}

// ---- the rockets

Routine Bulldozer::DoSkill_DozerRocket() {
    // Counts along with the points, so "rocket_1" fires from m_FirePoint_1 and "rocket_4" from
    // m_FirePoint_4. The handlers must stand before the first animation that sends these events.
    int tube = 0;
    for (const Ref<Object>& point : {m_FirePoint_1, m_FirePoint_2, m_FirePoint_3, m_FirePoint_4})
        When("rocket_" + std::to_string(++tube), [this, point] { SpawnDozerRocket(point->Position()); });
    co_await PlayToEnd("skill_Rocket_start");
    for (int countDozerRocket = 1;; countDozerRocket++) {
        // Rockets 1 to 3 follow a beat of one second and the fourth plays to its end, so a salvo
        // lasts 3 seconds plus the length of "skill_Rocket_4".
        for (int rocket = 1; rocket < kRocketsInSalvo; rocket++) {
            Animate("skill_Rocket_" + std::to_string(rocket));
            co_await Seconds(kRocketsEvery);
        }
        co_await PlayToEnd("skill_Rocket_4");
        if (countDozerRocket >= numberDozerRocket) break;
        co_await Seconds(m_DeltaTimeRocket);
    }
    Animate("skill_Rocket_end");
    co_await Seconds(kRests);
    // The pause was already spent above, while the tubes close, so none is added here.
    Rest(0);
}

void Bulldozer::SpawnDozerRocket(Vec2 from) {
    BulldozerRocket* rocket = Pool::Spawn(m_PrefRocket, from);
    rocket->m_ZombieData->m_Dmg = m_DamDozerRocket;
    // The throw aims 9 to the right of the tube and 3.5 above it; the hero is handed over as the
    // target.
    rocket->ThrowToPos(m_Hero.Get(), from + kRocketRises);
}

// ---- the charge

Routine Bulldozer::DoSkill_DozerCrush() {
    m_DamBox->SetOwnDamage(m_DamDozerCrush);
    for (int countDozerCrush = 1;; countDozerCrush++) {
        Animate("skill_Crush", /*isLoop*/ true);
        // Both ends are measured from m_FirstPos and not from the current place, so repeated
        // charges don't drift. One takes 5.5 + 1.5 + 3.5 = 10.5 seconds: 15.5 units out at about
        // 2.8 a second, back at about 4.4.
        co_await EndOf(TweenForSkill(GetObject())
                           .MoveX(m_FirstPos.x + kChargeLength, kAdvances, Ease::Linear)
                           .Then([this] { Animate("skill_Crushfinal"); })
                           .Wait(kCrushes)
                           .MoveX(m_FirstPos.x, kBacksUp, Ease::Linear));
        if (countDozerCrush >= numberDozerCrush) break;
        Idle();
        co_await Seconds(kChargesAgainAfter);
    }
    Rest(kRests);
}

void Bulldozer::SpawnFootStepFX(const Ref<Skeleton>& dust) {
    Object* cloud = Footstep(dust);
    // A cloud that is used again may still carry the drift of its last use, and two tweens would
    // pull at it together.
    Tween::KillOn(cloud);
    Tween::On(cloud).MoveBy({-kDustDriftsBy, 0}, kDustDriftsFor);
}

// ---- its end: it rolls back out of the arena, slowly at first

void Bulldozer::OnDeath() {
    ShakeCamera(Shake::Strong);
    ShowParticleDieFXIn(kBurstsAfter);
    // 30 units in 15 seconds is 2 a second on average. After 2 seconds MoveBack takes over with 40
    // units in 6 seconds, nearly 7 a second. The slow tween has to be killed first, or both would
    // move the same object.
    const auto slowly = Tween::On(this).MoveBy({-kFallsBackBy, 0}, kFallsBackFor).Handle();
    Tween::On(this).Wait(kLeavesAfter).Then([this, slowly] {
        Tween::Kill(slowly);
        MoveBack();
    });
}

void Bulldozer::MoveBack() {
    DisablePhysicsCollider();
    // With the body out of the simulation, the tween alone decides where the wreck goes.
    m_RigidBody->SetSimulated(false);
    Tween::On(this).MoveBy({-kLeavesBy, 0}, kLeavesFor).Then([this] { SetActive(false); });
}
