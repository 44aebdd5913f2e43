/*
 * Runs a boss fight as a chain of coroutine attacks: each plays its animation, spawns shots on the
 * animation's events and ends in Rest. The attacks meet in m_ListMovableGround_Active, the grounds
 * that still stand. DoEarthquakeFX rebuilds that list, and the missiles, the shards and the hero's
 * respawn take their places from it. StartFight has to collect the grounds before the first
 * attack, and OnPhase sets how many shots the attacks fire.
 */
#include "bosses/ymir/BossYmir.h"

#include "bosses/shots/EvilMechRocket.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/shots/ZombieBomb.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/core/Notifications.h"
#include "engine/physics/Body.h"
#include "engine/pool/Pool.h"
#include "framework/objects/Notices.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/run/InGameManager.h"
#include "ingame/pieces/MovableGround.h"
#include "weapons/beams/LineController.h"

REFLECT_COMPONENT(BossYmir, HoveringBoss,
                  FIELDS(m_ThrowPoint, m_ChasingBulletPoint, m_AimingLine, m_AnimFire, m_PrefabYmirBullet,
                         m_PrefabIceShard, m_PrefabGroundingMissile, m_PrefabSnowBomb, m_ListBoomDie),
                  METHODS(OnHeroRespawn))

namespace {
constexpr int kOrder = -500; // before the scenery, behind the ground and its walls
constexpr float kRests = 0.1f, kAimsOn = 0.5f, kLongestEnd = 0.9f, kSignAfter = 0.5f, kBurstsEvery = 0.3f; // seconds
constexpr int kShotsInStock = 5;
constexpr float kSignScale = 1.3f, kSnowballSpeed = 10, kShardHeight = 14, kShardsStray = 2.8f;
constexpr float kSinksBy = 6, kSinkingSpeed = 0.6f, kShiftingSpeed = 1, kRespawnHeight = 3;

// Of a list, but never its last unless that is the only one.
std::size_t DrawPlace(std::size_t count) {
    // The upper bound is left out, so a count of 4 draws 0, 1 or 2. A count of 0 also gives 0, so
    // callers check for an empty list before they index.
    return count < 2 ? 0 : static_cast<std::size_t>(Random::Range(0, static_cast<int>(count) - 1));
}
}

void BossYmir::OnCreate() {
    m_ZombieData->m_BossClass = BossClass::Ymir;
    HoveringBoss::OnCreate();
    AddSkill(Skill::ChasingBullet, &BossYmir::DoSkill_ChasingBullet);
    AddSkill(Skill::GroundingMissile, &BossYmir::DoSkill_GroundingMissile);
    AddSkill(Skill::IceShard, &BossYmir::DoSkill_IceShard);
    AddSkill(Skill::Earthquake, &BossYmir::DoSkill_Earthquake);
}

void BossYmir::LoadPrefabs() {
    Boss::LoadPrefabs();
    Stock(m_PrefabGroundingMissile, kShotsInStock);
    Stock(m_PrefabIceShard, kShotsInStock);
    Stock(m_PrefabYmirBullet, kShotsInStock);
    Stock(m_PrefabSnowBomb, kShotsInStock);
}

void BossYmir::LoadConfig() {
    HoveringBoss::LoadConfig();
    ReadSkillDamages({{"GroundingMissile", m_DamGroundingMissile},
                      {"IceShard", m_DamIceShard},
                      {"ChasingBullet", m_DamChasingBullet}});
}

void BossYmir::UpdateRenderOrder() {
    m_SkeletonAnim->m_SortingOrder = kOrder;
    // One above his body, so the bursts are drawn over him.
    for (const Ref<Skeleton>& boom : m_ListBoomDie) boom->m_SortingOrder = kOrder + 1;
}

void BossYmir::Appear() {
    HoveringBoss::Appear();
    ShakeCamera(Shake::Strong, 3, /*delay*/ 5);
}

void BossYmir::ShowIdle(bool) {
    // Nothing may put him back into the idle loop once he is dead.
    if (IsDead()) return;
    m_SkeletonAnim->ClearTrack(m_SkillTrack);
    m_SkeletonAnim->SetToSetupPose();
    m_SkeletonAnim->PlayLoop("idle");
}

void BossYmir::StartFight() {
    if (auto* camera = Object::FindOfType<GameCameraController>()) camera->ShowWall(true);
    // The lists have to be filled before the earthquake named below goes through them.
    UpdateListMovableGround();
    Notifications::Observe(this, NotificationKey::OnHeroRespawn);
    Rest(kRests, Skill::Earthquake);
}

BossSkill BossYmir::ChooseSkill() {
    // Looks again in case no ground was found when the fight began.
    if (m_ListMovableGround.empty()) UpdateListMovableGround();
    return DrawSkill();
}

void BossYmir::OnPhase(int phase) {
    const bool isAngry = phase == 2;
    // The upper bound is left out here too: 8 to 11 shards in phase 2, otherwise 6 or 7.
    numberIceShard = isAngry ? Random::Range(8, 12) : Random::Range(6, 8);
    numberGroundingMissile = numberChasingBullet = isAngry ? 3 : 2;
}

void BossYmir::OnDeath() {
    HoveringBoss::OnDeath();
    // The bursts follow each other: the first at once, the second after 0.3 seconds, the third
    // after 0.6.
    for (std::size_t i = 0; i < m_ListBoomDie.size(); i++)
        Tween::On(this).Wait(kBurstsEvery * static_cast<float>(i)).Then([this, i] {
            SpawnBoomDie(i);
            SoundConfig::PlaySoundRocketBoom();
        });
}

// ---- snowballs

Routine BossYmir::DoSkill_ChasingBullet() {
    ShowForSkill(m_AimingLine);
    ShowForSkill(m_AnimFire);
    UpdateAiming();
    // Both the hero and the bones move during the attack, so the aim is renewed at each step.
    EachStep([this] { UpdateAiming(); });
    co_await PlayToEnd("skill_ChasingBullet_start");
    Animate("skill_ChasingBullet_loop", /*isLoop*/ true);
    for (int countChasingBullet = 0; countChasingBullet < numberChasingBullet; countChasingBullet++) {
        // The looped animation sets the pace: one snowball for each event, until the phase's
        // number is reached.
        co_await NextEvent("ChasingBullet");
        SpawnChasingBullet();
    }
    co_await Seconds(kAimsOn);
    m_AimingLine->SetActive(false);
    // The cap keeps a long closing animation from holding up the next attack.
    co_await PlayToEnd("skill_ChasingBullet_end").AtMost(kLongestEnd);
    Rest(2 * kRests);
}

void BossYmir::UpdateAiming() {
    const Vec2 target = AimPoint();
    // The aim bone is set first, and the muzzle's place is read from the skeleton afterwards.
    m_SkeletonAnim->SetBonePosition("Aim_target", target);
    m_AimingLine->m_PointEnd->SetPosition(target);
    m_ChasingBulletPoint->SetPosition(m_SkeletonAnim->BonePosition("fire_point"));
}

void BossYmir::SpawnChasingBullet() {
    UpdateAiming();
    const Vec2 from = m_ChasingBulletPoint->Position();
    ZombieBomb* snowball = Pool::Spawn(m_PrefabSnowBomb, from);
    snowball->SetData(*m_ZombieData);
    // Written after SetData, so that this skill's damage counts and not the boss's own.
    snowball->m_ZombieData->m_Dmg = m_DamChasingBullet;
    snowball->DoDrop(from);
    // Normalizing makes the speed the same at any distance. A hero 3 to the right and 4 below
    // gives the direction (0.6, -0.8) and the velocity (6, -8).
    snowball->m_RigidBody2D->SetVelocity((AimPoint() - from).Normalized() * kSnowballSpeed);
    m_AnimFire->ClearTracks();
    m_AnimFire->PlayOnce("idle");
}

// ---- missiles

Routine BossYmir::DoSkill_GroundingMissile() {
    // Registered before the animation starts, so that its first event finds a handler.
    When("GroundingMissile", [this] { SpawnGroundingMissile(); });
    for (int countGroundingMissile = 1;; countGroundingMissile++) {
        // Each volley starts at the front of a freshly shuffled list, so its missiles go to
        // different grounds until all have had one.
        rocketIndex = 0;
        RandomGroundActive();
        co_await PlayToEnd("skill_GroundingMissile");
        if (countGroundingMissile >= numberGroundingMissile) break;
        co_await Seconds(kRests);
    }
    Rest(kRests);
}

void BossYmir::SpawnGroundingMissile() {
    const auto& grounds = m_ListMovableGround_Active;
    // With three grounds, four missiles take places 0, 1, 2 and 0 again. With none standing, they
    // go for the hero.
    const Vec2 target = grounds.empty() ? AimPoint() : grounds[rocketIndex++ % grounds.size()]->Position();
    EvilMechRocket* missile = Pool::Spawn(m_PrefabGroundingMissile, m_ThrowPoint->Position());
    missile->m_ZombieData->m_Dmg = m_DamGroundingMissile;
    missile->ThrowToPos(target);
    InGameManager::ShowWarning(target.x, target.y, kSignAfter, kSignScale);
}

// ---- shards

Routine BossYmir::DoSkill_IceShard() {
    // Eight shards take 4 to 5.6 seconds, so the rain runs beside the animation, not inside it.
    When("IceShard", [this] { Meanwhile(RainShards()); });
    co_await PlayToEnd("skill_IceShard");
    Rest(kRests);
}

Routine BossYmir::RainShards() {
    // A plain comparison would turn a negative int into a huge unsigned number; cmp_less compares
    // the true values.
    for (std::size_t countIceShard = 0; std::cmp_less(countIceShard, numberIceShard); countIceShard++) {
        SpawnIceShard(countIceShard);
        co_await Seconds(Random::Range(0.5f, 0.7f));
    }
}

void BossYmir::SpawnIceShard(std::size_t countIceShard) {
    const auto& grounds = m_ListMovableGround_Active;
    // With three grounds, shards 0 to 2 hit each ground once. From shard 3 on, the list is
    // shuffled before each shard, so the place is drawn anew.
    if (countIceShard >= grounds.size()) RandomGroundActive();
    const float x = grounds.empty() ? Position().x : grounds[countIceShard % grounds.size()]->Position().x;
    const Vec2 place{x + Random::Range(-kShardsStray, kShardsStray), kShardHeight};
    Z_IceBomb* shard = Pool::Spawn(m_PrefabIceShard, place);
    shard->SetData(*m_ZombieData);
    shard->m_ZombieData->m_Dmg = m_DamIceShard;
    shard->DoDrop(place);
}

// ---- the grounds

Routine BossYmir::DoSkill_Earthquake() {
    When("Earthquake", [this] { DoEarthquakeFX(); });
    co_await PlayToEnd("skill_Earthquake");
    Rest(kRests);
}

void BossYmir::DoEarthquakeFX() {
    ShakeCamera(Shake::Strong);
    m_ListMovableGround_Active.clear();
    const std::vector<int> sinking = DrawSinkingGrounds();
    int place = 0;
    // Goes through the sunken grounds too, so one that sank in the last earthquake can rise again.
    // Heights count from m_OriginPosY, so repeated earthquakes don't add up: from an origin of 2 a
    // ground sinks to -4 or shifts to between 1 and 4.
    for (const Ref<MovableGround>& ground : m_ListMovableGround) {
        const float x = ground->Position().x;
        if (std::ranges::count(sinking, place++) > 0) {
            ground->StartMove(x, ground->m_OriginPosY - kSinksBy, kSinkingSpeed);
            continue;
        }
        ground->StartMove(x, ground->m_OriginPosY + static_cast<float>(Random::Range(-1, 3)), kShiftingSpeed);
        m_ListMovableGround_Active.push_back(ground);
        // Each standing ground replaces the point of the one before, so the rightmost one remains.
        if (m_Hero) m_Hero->Legs().SetRespawnPos({x, kRespawnHeight}, /*isForced*/ true);
    }
    RandomGroundActive();
}

// Never the last one, and never two neighbours.
std::vector<int> BossYmir::DrawSinkingGrounds() const {
    // The last place is left out of the draw. With one ground or none, nothing sinks.
    const int candidates = static_cast<int>(m_ListMovableGround.size()) - 1;
    if (candidates < 1) return {};
    const int first = Random::Range(0, candidates);
    std::vector<int> others;
    for (int i = 0; i < candidates; i++)
        if (std::abs(i - first) >= 2) others.push_back(i);
    // Of five grounds, 0 to 3 can sink. If the first drawn is 1, only 3 is far enough away to join
    // it from phase 2 on. With three grounds there is never a second.
    if (m_CurPhase < 2 || others.empty()) return {first};
    return {first, others[static_cast<std::size_t>(Random::Range(0, static_cast<int>(others.size())))]};
}

void BossYmir::UpdateListMovableGround() {
    const auto grounds = Object::FindAllOfType<MovableGround>();
    m_ListMovableGround.assign(grounds.begin(), grounds.end());
    // DrawSinkingGrounds takes adjacent places for neighbours, which holds only in this order.
    std::ranges::sort(m_ListMovableGround, {}, [](const auto& ground) { return ground->Position().x; });
    m_ListMovableGround_Active = m_ListMovableGround;
}

void BossYmir::RandomGroundActive() {
    auto& grounds = m_ListMovableGround_Active;
    // The ground in the last place is swapped forward at the end, so the one that
    // GetRandomGroundPos couldn't draw before can be drawn next time.
    for (Ref<MovableGround>& ground : grounds) std::swap(ground, grounds[DrawPlace(grounds.size())]);
}

Vec2 BossYmir::GetRandomGroundPos() const {
    const auto& grounds = m_ListMovableGround_Active;
    // Without grounds this reads the hero, so the caller has to make sure that he exists.
    return grounds.empty() ? m_Hero->Legs().RespawnPos() : grounds[DrawPlace(grounds.size())]->Position();
}

void BossYmir::OnHeroRespawn() {
    if (!m_Hero) return;
    // The point is renewed before ComeBack, since the old one may lie over a ground that has sunk.
    m_Hero->Legs().SetRespawnPos(GetRandomGroundPos() + Vec2{0, kRespawnHeight}, /*isForced*/ true);
    m_Hero->Legs().ComeBack();
}
