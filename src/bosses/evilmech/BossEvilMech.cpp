/*
 * Alternates between volleys from two guns and rounds of six rockets, with the numbers set by
 * difficulty and phase. Each skill routine plays a start, a repeated loop and an end animation,
 * and events in these trigger the shots. A gun volley runs as a coroutine of its own beside the
 * animation. For the rockets, AimRockets fixes a target and a pattern once per round, and LandingX
 * derives from them where each numbered rocket comes down.
 */
#include "bosses/evilmech/BossEvilMech.h"

#include "bosses/shots/EvilMechRocket.h"
#include "data/state/GameDataManager.h"
#include "enemies/body/Gunnery.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/core/Random.h"
#include "engine/pool/Pool.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(BossEvilMech, BossController,
                  FIELDS(numberBulletMachineGun, deltaTimeBulletMachineGun, rocketStartOffset, stepDistanceRocketDown,
                         m_BulletData, m_PrefBullet, m_PrefRocket, m_WarningMachineGun, m_ParticleDieFX),
                  METHODS())

namespace {
constexpr float kOpensAfter = 0.5f, kRests = 1, kRoundsEvery = 2.5f, kWarnsAfter = 0.75f,
                kBurstsAfter = 0.65f; // seconds
constexpr int kShotsInStock = 12, kRockets = 6;
constexpr float kScatter = 0.2f, kAimsAhead = 30, kBetweenRows = 8, kBetweenPairs = 6;

bool IsHard() { return GameDataManager::getInstance()->m_Difficulty == MissionDifficulty::Hard; }
Text RocketName(int number) { return "rocket_fire_" + std::to_string(number); } // of its bone and of its event
}

void BossEvilMech::OnCreate() {
    BossController::OnCreate();
    m_WarningMachineGun->SetActive(false);
    AddSkill(Skill::MachineGun, &BossEvilMech::DoSkill_MachineGun);
    AddSkill(Skill::RocketDown, &BossEvilMech::DoSkill_RocketDown);
    Whenever("foot_step", [this] { Footstep(); });
}

void BossEvilMech::LoadPrefabs() {
    BossController::LoadPrefabs();
    Stock(m_PrefBullet, kShotsInStock);
    Stock(m_PrefRocket, kShotsInStock);
}

void BossEvilMech::LoadConfig() {
    BossController::LoadConfig();
    ReadSkillDamages({{"MachineGun", m_DamMachineGun}, {"RocketDown", m_DamRocketDown}});
}

void BossEvilMech::ResetData() {
    BossController::ResetData();
    SetDirectToward(MoveDirect::Left, /*force*/ true);
}

// Hard difficulty opens with rockets, any other with the guns. Later skills come from ChooseSkill.
void BossEvilMech::StartFight() { Rest(kOpensAfter, IsHard() ? Skill::RocketDown : Skill::MachineGun); }

void BossEvilMech::OnPhase(int phase) {
    const bool isHard = IsHard(), isWounded = phase == 2;
    // Four volleys are fired only while it is unwounded and the difficulty isn't Hard; in all
    // other cases two. Hard also halves the time between them.
    numberRoundMachineGun = isHard || isWounded ? 2 : 4;
    deltaTimeRoundMachineGun = isHard ? 1 : 2;
    numberRoundRocketDown = !isHard ? 1 : isWounded ? Random::Range(3, 5) : 2;
    // In the first phase the step keeps the value of its field, 2 unless set otherwise.
    if (isWounded) stepDistanceRocketDown = isHard ? 2 : 1.8f;
}

void BossEvilMech::OnDeath() {
    ShakeCamera(Shake::Strong);
    ShowParticleDieFXIn(kBurstsAfter);
}

Vec2 BossEvilMech::FirePoint(const Text& bone) const {
    return m_SkeletonAnim->HasBone(bone) ? m_SkeletonAnim->BonePosition(bone) : Middle();
}
Vec2 BossEvilMech::GetMachinePoint(int gun) const { return FirePoint("fire_point_" + std::to_string(gun)); }
Vec2 BossEvilMech::GetRocketPoint(int number) const { return FirePoint(RocketName(number)); }

// ---- the guns

Routine BossEvilMech::DoSkill_MachineGun() {
    // A local copy, so that a new phase in the middle of the skill can't change its rhythm.
    const float every = deltaTimeRoundMachineGun;
    SetDamage(m_DamMachineGun);
    When("fire", [this] { Meanwhile(OnFireMachineGun()); });
    AtSkillEnd([this] { m_WarningMachineGun->SetActive(false); });
    Animate("Machine_gun_start");
    // The first pause is a full interval, in which the start animation plays. Later ones are
    // shortened by the loop's length, so that volleys begin one interval apart: with 2 seconds and
    // a loop of 0.5, the pause is 1.5.
    float pause = every;
    for (int left = numberRoundMachineGun; left > 0; left--) {
        co_await Seconds(pause);
        co_await PlayToEnd("Machine_gun_loop");
        ShowGunWarning();
        pause = every - m_SkeletonAnim->AnimationLength("Machine_gun_loop");
    }
    co_await PlayToEnd("Machine_gun_end");
    Rest(kRests);
}

Routine BossEvilMech::OnFireMachineGun() {
    ShowGunWarning();
    SoundConfig::PlaySoundEvilMechMachineGun();
    // Each step fires one bullet from both guns, so the count is halved: 6 bullets make 3 pairs.
    // An odd count loses its last bullet, so 7 also gives 3.
    for (int i = 0; i < numberBulletMachineGun / 2; i++) {
        SpawnBullet(i);
        co_await Seconds(deltaTimeBulletMachineGun);
    }
}

void BossEvilMech::SpawnBullet(int index) {
    for (const int gun : {1, 2}) {
        // Even pairs start 0.2 below the muzzle and odd ones 0.2 above. The aim point is shifted
        // along with the start, so the bullets fly level to the left.
        const Vec2 from = GetMachinePoint(gun) + Vec2{0, index % 2 == 0 ? -kScatter : kScatter};
        Gunnery::Shoot(m_PrefBullet, *this, *m_BulletData, from, from - Vec2{kAimsAhead, 0});
    }
}

void BossEvilMech::ShowGunWarning() {
    m_WarningMachineGun->SetActive(true);
    // Without this a warning that is still running might not start again from its beginning.
    m_WarningMachineGun->ClearTracks();
    m_WarningMachineGun->PlayOnce("horizon_1");
}

// ---- the rockets

Routine BossEvilMech::DoSkill_RocketDown() {
    // Copied for the same reason as the gun interval: a phase change must not alter the number of
    // rounds under way.
    const int rounds = numberRoundRocketDown;
    SetDamage(m_DamRocketDown);
    DoFindTargetAttack();
    // One handler for each rocket's event. The number is captured by value, since the loop
    // variable is gone when the events come.
    for (int number = 1; number <= kRockets; number++)
        When(RocketName(number), [this, number] { SpawnRocket(number); });
    co_await PlayToEnd("Rocket_down_start");
    for (int round = 0; round < rounds; round++) {
        // Rounds begin 2.5 seconds apart, so the loop's own length is taken off: after a loop of 1
        // second, 1.5 are left. The first round starts without a wait.
        if (round > 0) co_await Seconds(kRoundsEvery - m_SkeletonAnim->AnimationLength("Rocket_down_loop"));
        AimRockets();
        co_await PlayToEnd("Rocket_down_loop");
    }
    co_await PlayToEnd("Rocket_down_end");
    Rest(kRests);
}

void BossEvilMech::AimRockets() {
    m_TargetPosRocket = AimPoint();
    // The remainder is cast straight to RocketPattern, so the order of its three values matters: a
    // roll of 7 gives 1, TwoRows.
    m_RocketThrowStyle = static_cast<RocketPattern>(Random::Range(0, 10) % 3);
}

float BossEvilMech::LandingX(int number) const {
    const auto before = static_cast<float>(number - 1);
    // Centres the six on the target. With a step of 2 they land at +5, +3, +1, -1, -3 and -5 from
    // its x.
    if (m_RocketThrowStyle == RocketPattern::AroundTarget)
        return m_TargetPosRocket.x - (before - (kRockets - 1) / 2.0f) * stepDistanceRocketDown;
    const bool isRows = m_RocketThrowStyle == RocketPattern::TwoRows;
    // Integer division puts rockets into groups, each moved further out by an extra gap. With an
    // offset of 4 and a step of 2, rows land 4, 6, 8 and 18, 20, 22 to the left of the boss; pairs
    // at 4, 6, then 14, 16, then 24, 26.
    const auto group = static_cast<float>((number - 1) / (isRows ? 3 : 2));
    return Position().x - rocketStartOffset - before * stepDistanceRocketDown -
           group * (isRows ? kBetweenRows : kBetweenPairs);
}

void BossEvilMech::SpawnRocket(int number) {
    const float x = LandingX(number);
    EvilMechRocket* rocket = Pool::Spawn(m_PrefRocket, GetRocketPoint(number));
    rocket->SetData(*m_ZombieDataCurrent, *m_BulletData);
    // Rocket and warning sign share x and the height 0, so the sign marks the true landing point.
    rocket->ThrowToPos({x, 0});
    InGameManager::ShowWarning(x, 0, kWarnsAfter, /*scale*/ 1);
}
