/*
 * Fights from the right with three skills, of which ChooseSkill picks only two: drums or saw
 * blades. Grenades follow the drums, because the drum routine names them as the next skill in its
 * Rest. Both volleys share m_DeltaX, which shifts them against each other so that the grenades
 * land between the drums thrown last. Events in the animations release the bombs and refresh the
 * saws, while the routines count repeats and keep the pauses. OnPhase sets those counts, the
 * grenade rhythm and the burn time.
 */
#include "bosses/devastator/BossDevastator.h"

#include "bosses/devastator/DevastatorDrum.h"
#include "enemies/body/ZombieDamBox.h"
#include "engine/pool/Pool.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(BossDevastator, Z_Runner,
                  FIELDS(m_SawDamBox_1, m_SawDamBox_2, m_Trail1, m_Trail2, m_FirePoint_1, m_FirePoint_2, m_ListDrumPos,
                         m_PrefDrum, m_PrefBouncingBullet, m_ParticleDieFX, numberFuelTank),
                  METHODS())

namespace {
constexpr float kBeginsAfter = 2, kRests = 1, kDrumsAgainAfter = 0.5f, kSignAfter = 0.5f;           // seconds
constexpr float kSawsShakeAfter = 1.3f, kSawsTurnAfter = 2, kShortBurn = 6.5f, kBurstsAfter = 0.7f; // seconds
constexpr float kNearestDrum = 6.5f, kApart = 7.5f, kHalfApart = kApart / 2;
constexpr float kDrumSign = 1.3f, kGrenadeSign = 1, kSawSign = 2; // their scales
constexpr int kBombsInStock = 6;
constexpr Vec2 kUpAndLeft{-1, 2};
}

void BossDevastator::OnCreate() {
    Boss::OnCreate();
    m_RenewsSecondPhase = true;
    AddSkill(Skill::BouncingSawBlade, &BossDevastator::DoSkill_BouncingSawBlade);
    AddSkill(Skill::BouncingGrenade, &BossDevastator::DoSkill_BouncingGrenade);
    AddSkill(Skill::FuelTank, &BossDevastator::DoSkill_FuelTank);
}

void BossDevastator::LoadPrefabs() {
    Boss::LoadPrefabs();
    Stock(m_PrefBouncingBullet, kBombsInStock);
    Stock(m_PrefDrum, kBombsInStock);
}

void BossDevastator::LoadConfig() {
    Boss::LoadConfig();
    ReadSkillDamages({{"BouncingGrenade", m_DamBouncingGrenade},
                      {"FuelTank", m_DamFuelTank},
                      {"BouncingSawBlade", m_DamBouncingSawBlade}});
}

void BossDevastator::Appear() {
    SetDirectToward(MoveDirect::Left, /*force*/ true);
    Boss::Appear();
    ShakeAtEntrance();
}

// Only delays the first choice of a skill by two seconds.
void BossDevastator::StartFight() { Rest(kBeginsAfter); }

BossSkill BossDevastator::ChooseSkill() {
    // A roll below 60 throws drums, so they come more often than the saws.
    return Random::Range(1, 100) < 60 ? Skill::FuelTank : Skill::BouncingSawBlade;
}

// The burn time is written through the shared pointer. Putting a new pointer in its place would
// cut off drums already thrown, which still hold the old one. Any phase but the second takes the
// time from the fire's template again, so a shortened 6.5 doesn't stay behind.
void BossDevastator::OnPhase(int phase) {
    const bool isAngry = phase == 2;
    numberBouncingSawBlade = isAngry ? Random::Range(1, 3) : 1;
    numberBouncingGrenade = isAngry ? Random::Range(4, 6) : 3;
    m_DeltaTimeGrenade = isAngry ? 0.65f : 1;
    *m_TimeBurn = isAngry ? kShortBurn : m_PrefDrum->m_PrefabFireFX->m_TimeBurn;
}

void BossDevastator::OnDeath() {
    ShakeCamera(Shake::Strong);
    ShowParticleDieFXIn(kBurstsAfter);
}

// ---- drums, then grenades between them

Routine BossDevastator::DoSkill_FuelTank() {
    When("throw_drum", [this] { SpawnDrum(); });
    for (int countFuelTank = 1;; countFuelTank++) {
        // Switches between 0 and 3.75 before each throw. The grenades that follow read the value
        // left here, so it must not change again before they are thrown.
        m_DeltaX = kHalfApart - m_DeltaX;
        co_await PlayToEnd("skill_FuelTank");
        if (countFuelTank >= numberFuelTank) break;
        Idle();
        co_await Seconds(kDrumsAgainAfter);
    }
    // The grenades are asked for by name, and the wait before the first of them equals the one
    // between their volleys.
    Rest(m_DeltaTimeGrenade, Skill::BouncingGrenade);
}

void BossDevastator::SpawnDrum() {
    // One drum goes to each point of the list, 7.5 apart. With m_DeltaX at 3.75 they land 10.25,
    // 17.75 and so on from the boss; with 0, at 6.5, 14 and so on.
    float distance = kNearestDrum + m_DeltaX;
    for (const Ref<Object>& point : m_ListDrumPos) {
        DevastatorDrum* drum = Pool::Spawn(m_PrefDrum, point->Position());
        // Has to come before the throw: the drum needs the height of the boss's ground for the
        // fire it will leave there.
        drum->SetData(m_DamFuelTank, Position().y, m_TimeBurn);
        Lob(*drum, distance, kDrumSign);
        distance += kApart;
    }
}

Routine BossDevastator::DoSkill_BouncingGrenade() {
    When("fire", [this] { SpawnBouncingGrenade(); });
    for (int countBouncingGrenade = 1;; countBouncingGrenade++) {
        co_await PlayToEnd("skill_BouncingGrenade");
        if (countBouncingGrenade >= numberBouncingGrenade) break;
        Idle();
        co_await Seconds(m_DeltaTimeGrenade);
    }
    Rest(kRests);
}

void BossDevastator::SpawnBouncingGrenade() {
    // Mirrors the offset of the drums. With m_DeltaX at 3.75 the two grenades land at 6.5 and 14,
    // half a gap away from drums at 10.25 and 17.75.
    float distance = kNearestDrum + kHalfApart - m_DeltaX;
    for (const Ref<Object>& point : {m_FirePoint_1, m_FirePoint_2}) {
        Z_ThrowerBullet* grenade = Pool::Spawn(m_PrefBouncingBullet, point->Position());
        grenade->m_ZombieData->m_Dmg = m_DamBouncingGrenade;
        Lob(*grenade, distance, kGrenadeSign);
        distance += kApart;
    }
}

void BossDevastator::Lob(Z_ThrowerBullet& bomb, float distance, float signScale) const {
    // The distance is subtracted because the boss faces left, so targets lie at smaller x and at
    // its own height. The warning sign uses the same point and must follow any change here.
    const Vec2 target = Position() - Vec2{distance, 0};
    bomb.ThrowToPos(target, kUpAndLeft);
    InGameManager::ShowWarning(target.x, target.y, kSignAfter, signScale);
}

// ---- the saw blades

Routine BossDevastator::DoSkill_BouncingSawBlade() {
    m_SawDamBox_1->SetOwnDamage(m_DamBouncingSawBlade);
    m_SawDamBox_2->SetOwnDamage(m_DamBouncingSawBlade);
    // These handlers are set once, before the loop, and serve all its throws.
    When("saw_start", [this] {
        RefreshSaws();
        ShowTrails(true);
        SoundConfig::PlaySoundEnemyMeleeAttack(2);
    });
    When("saw_return", [this] {
        RefreshSaws();
        InGameManager::ShowWarning(m_Arena.m_LeftPos.x, Position().y, /*delay*/ 0, kSawSign);
    });
    When("saw_end", [this] { ShowTrails(false); });
    for (int countBouncingSawBlade = 1;; countBouncingSawBlade++) {
        // Refreshes the damage boxes once more, two seconds into each throw, beside the refreshes
        // at saw_start and saw_return. It runs in parallel, as the animation must not wait for it.
        Meanwhile(OnSawReturn());
        // Ordered at the start of the throw, but felt 1.3 seconds into it.
        ShakeCamera(Shake::Strong, 1, kSawsShakeAfter);
        co_await PlayToEnd("skill_BouncingSawBlade");
        if (countBouncingSawBlade >= numberBouncingSawBlade) break;
        Idle();
        co_await Seconds(kRests);
    }
    Rest(kRests);
}

Routine BossDevastator::OnSawReturn() {
    co_await Seconds(kSawsTurnAfter);
    RefreshSaws();
}

void BossDevastator::RefreshSaws() {
    m_SawDamBox_1->RefreshDamBox();
    m_SawDamBox_2->RefreshDamBox();
}

void BossDevastator::ShowTrails(bool on) {
    m_Trail1->SetActive(on);
    m_Trail2->SetActive(on);
}
