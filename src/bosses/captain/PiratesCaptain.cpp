/*
 * Runs a boss with three attacks: a barrage from above, a row of thrown kegs and a wave along the
 * ground. Each routine first awaits WindUp, which sets the damage and starts the animation, and
 * lets go when the matching event arrives. Balls and kegs both come from TakeBomb, which gives
 * them the captain's current data, while the wave is set up on its own. The barrage also steers a
 * warning marker, whose place decides where the balls fall.
 */
#include "bosses/captain/PiratesCaptain.h"

#include "bosses/captain/CannonWarning.h"
#include "enemies/shots/ZombieBomb.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/core/Random.h"
#include "engine/physics/Body.h"
#include "engine/pool/Pool.h"

REFLECT_COMPONENT(PiratesCaptain, BossController,
                  FIELDS(m_BulletData, m_PrefCannon, m_PrefKeg, m_PrefBladeWave, m_CannonWarning), METHODS())

namespace {
constexpr float kRests = 1, kLingers = 1; // seconds
constexpr int kWavesInStock = 4, kBallsInStock = 20, kKegsInStock = 15;

constexpr int kBalls = 40, kBarrageReach = 6;
constexpr float kBallsEvery = 0.1f, kBallsFallFrom = 20;

constexpr int kKegs = 10;
constexpr float kFuse = 3.5f, kKegsEvery = 0.5f, kKegsLateBy = 0.3f; // seconds
constexpr Vec2 kKegsFrom{5, 4}, kFastestKeg{-15, 10};

constexpr float kWaveAhead = 2, kWaveRange = 30;
}

void PiratesCaptain::OnCreate() {
    BossController::OnCreate();
    m_ZombieData->m_BossClass = BossClass::PiratesCaptain;
    m_SkillTrack = 1;
    m_WaitsForTarget = 1;
    AddSkill(Skill::CannonBarrage, &PiratesCaptain::DoSkill_CannonBarrage);
    AddSkill(Skill::ExplosiveKeg, &PiratesCaptain::DoSkill_ExplosiveKeg);
    AddSkill(Skill::PowerOfTheTide, &PiratesCaptain::DoSkill_PowerOfTheTide);
    m_CannonWarning->Hide();
    // Without a parent the marker stays where it is put while the captain moves. Its scale is set
    // afterwards, since it now counts on its own.
    m_CannonWarning->GetObject()->SetParent(nullptr);
    m_CannonWarning->GetObject()->SetLocalScale(1);
}

void PiratesCaptain::LoadPrefabs() {
    BossController::LoadPrefabs();
    Stock(m_PrefBladeWave, kWavesInStock);
    Stock(m_PrefCannon, kBallsInStock);
    Stock(m_PrefKeg, kKegsInStock);
}

void PiratesCaptain::LoadConfig() {
    BossController::LoadConfig();
    ReadSkillDamages({{"CannonBarrage", m_DamCannonBarrage},
                      {"ExplosiveKeg", m_DamExplosiveKeg},
                      {"PowerOfTheTide", m_DamPowerOfTheTide}});
}

void PiratesCaptain::ResetData() {
    BossController::ResetData();
    // The offsets of kegs and wave are written for a captain who looks left.
    SetDirectToward(MoveDirect::Left, /*force*/ true);
}

// The remainder starts at 0, so 1 is added to reach the first skill. With three skills a roll of 7
// gives 7 % 3 + 1 = 2, and a roll of 9 gives 1.
BossSkill PiratesCaptain::ChooseSkill() { return static_cast<Skill>(Random::Range(1, 100) % SkillCount() + 1); }

void PiratesCaptain::OnDeath() { PlayOwnSound("captain/wreck"); }

// The event has to bear the same name as the animation, or the attack would wait for it in vain.
AnimationWait PiratesCaptain::WindUp(const Text& animation, float damage) {
    SetDamage(damage);
    Animate(animation);
    return NextEvent(animation);
}

ZombieBomb& PiratesCaptain::TakeBomb(const Ref<ZombieBomb>& original) const {
    ZombieBomb& bomb = *Pool::Spawn(original, Position());
    bomb.SetData(*m_ZombieDataCurrent);
    bomb.SHAKE_WHEN_BOOM = true;
    return bomb;
}

// ---- cannon balls

Routine PiratesCaptain::DoSkill_CannonBarrage() {
    co_await WindUp("cannon_barrage", m_DamCannonBarrage);
    WarnOfBarrage();
    // 40 balls at 0.1 seconds make a barrage of 4 seconds. Each falls from 20 above the marker, up
    // to 6 whole units to either side.
    for (int i = 0; i < kBalls; i++) {
        co_await Seconds(kBallsEvery);
        const auto aside = static_cast<float>(Random::Range(-kBarrageReach, kBarrageReach));
        TakeBomb(m_PrefCannon).DoDrop(m_CannonWarning->Position() + Vec2{aside, kBallsFallFrom});
    }
    m_CannonWarning->StopWarning();
    co_await Seconds(kLingers);
    Rest(kRests);
}

void PiratesCaptain::WarnOfBarrage() {
    PlayOwnSound("captain/broadside");
    // Taken once, from the aim's x and the captain's own height; whoever walks on leaves the
    // barrage behind.
    m_CannonWarning->SetPosition({AimPoint().x, Position().y});
    m_CannonWarning->StartWarning();
    // Covers a skill that ends early. After a full barrage the marker has already been stopped,
    // and this call changes nothing.
    AtSkillEnd([this] { m_CannonWarning->StopWarning(); });
}

// ---- kegs

Routine PiratesCaptain::DoSkill_ExplosiveKeg() {
    co_await WindUp("explosive_keg", m_DamExplosiveKeg);
    for (int i = 0; i < kKegs; i++) {
        ThrowKeg();
        // Kegs follow each other after 0.5 to 0.8 seconds, so ten of them take 5 to 8 seconds.
        co_await Seconds(kKegsEvery + Random::Range(0.0f, kKegsLateBy));
    }
    co_await Seconds(kLingers);
    Rest(kRests);
}

void PiratesCaptain::ThrowKeg() {
    PlayOwnSound("captain/catapult");
    ZombieBomb& keg = TakeBomb(m_PrefKeg);
    keg.m_TimeLive = kFuse;
    keg.DoDrop(Position() + kKegsFrom);
    // The speed to the left is fixed and the upward one is drawn from 0 to 10, which spreads the
    // kegs over different distances.
    keg.m_RigidBody2D->SetVelocity({kFastestKeg.x, Random::Range(0.0f, kFastestKeg.y)});
}

// ---- the wave

Routine PiratesCaptain::DoSkill_PowerOfTheTide() {
    co_await WindUp("Power_of_the_tide", m_DamPowerOfTheTide);
    OnSpawnBladeSplash();
    co_await Seconds(kRests); // within the skill, so that he finishes his swing
    // The rest has been waited out within the skill, so the next one follows at once.
    NextSkill();
}

void PiratesCaptain::OnSpawnBladeSplash() {
    PlayOwnSound("captain/tide");
    // From a captain at x = 50 the wave starts at 48 and heads for 18; its range matches those 30
    // units.
    Z_GunnerBullet* wave = Pool::Spawn(m_PrefBladeWave, Position() - Vec2{kWaveAhead, 0});
    wave->SetData(*m_ZombieDataCurrent, *m_BulletData);
    wave->m_ZombieData->m_Range = kWaveRange;
    wave->StartMove(wave->Position() - Vec2{kWaveRange, 0});
}
