/*
 * Alternates seven seconds of its kind's own fire with a series of dives. DoSkill_Fire fills
 * m_DiveCount, and EndSkillDive counts it down and asks for another dive until it runs out. A dive
 * is two launches, at the hero's place and back to m_SpawnPos; the body flies and rebounds by
 * physics, while UpdateDive turns the figure at each step and watches for the way home to end.
 * StopDive undoes the dive's state when the skill ends.
 */
#include "bosses/pyrobat/BossPyroBat.h"

#include "enemies/body/Gunnery.h"
#include "enemies/body/ZombieDamBox.h"
#include "enemies/effects/Z_GunFireEffect.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "ingame/pieces/ReflexPlane.h"

REFLECT_COMPONENT(BossPyroBat, Z_FireBat, FIELDS(m_DiveDamBox, m_Trail, m_DiveSpeed), METHODS())

namespace {
constexpr float kSpits = 7, kWindsUp = 0.5f, kDives = 1.5f, kRests = 0.5f, kBurstsAfter = 0.5f; // seconds
constexpr int kShotsInStock = 10, kFanEachSide = 2;
constexpr float kFanStep = 18;      // degrees
constexpr float kDiveFactor = 2.5f; // where its row names none
constexpr float kHome = 0.5f;       // above or below
constexpr float kSeesWall = 200;
}

void BossPyroBat::OnCreate() {
    Boss::OnCreate();
    m_TimeDelayBoomDieFX = kBurstsAfter;
    AddSkill(Skill::Fire, &BossPyroBat::DoSkill_Fire);
    AddSkill(Skill::Dive, &BossPyroBat::DoSkill_Dive);
}

void BossPyroBat::LoadPrefabs() { StockOwnShots(kShotsInStock); }

void BossPyroBat::LoadConfig() {
    Boss::LoadConfig();
    const auto& row = m_ZombieData->m_EnemyData;
    const auto* dive = row ? row->skills.Find("PyroDive") : nullptr;
    m_DiveDamBox->m_ZombieData = m_ZombieData->Clone();
    // Scales the clone, so the bat's other attacks keep their damage. Without a PyroDive entry a
    // base of 10 becomes 25.
    m_DiveDamBox->m_ZombieData->m_Dmg *= dive ? dive->dmg : kDiveFactor;
}

void BossPyroBat::OnPhase(int phase) { m_DiveNumber = phase == 1 ? 3 : 5; }

void BossPyroBat::StartFight() {
    for (const ReflexPlane* plane : Object::FindAllOfType<ReflexPlane>()) plane->m_Collider->m_IsTrigger = false;
    m_SpawnPos = Position();
    DoSkill(Skill::Fire);
}

// ---- the fans

Routine BossPyroBat::DoSkill_Fire() {
    FightAsItsKind();
    co_await Seconds(kSpits);
    // A finish still pending from the last shot would otherwise arrive in the next skill.
    CancelCalls(&ZombieController::OnAttackFinish);
    m_DiveCount = m_DiveNumber;
    Rest(0);
}

void BossPyroBat::DoSpawnBullet(Vec2 posSpawn) {
    if (IsDead()) return;
    // Five shots, at -36, -18, 0, 18 and 36 degrees from the line of aim.
    for (int i = -kFanEachSide; i <= kFanEachSide; i++) {
        const Vec2 way = (m_PosGunDirect - posSpawn).Rotated(kFanStep * static_cast<float>(i));
        Gunnery::Shoot(m_PrefBullet, *this, *m_BulletData, posSpawn, Position() + way);
    }
}

// ---- one dive

Routine BossPyroBat::DoSkill_Dive() {
    m_LastCollider = nullptr;
    m_DiveDamBox->m_AutoDisable = false;
    ShowForSkill(m_DiveDamBox);
    ShowForSkill(m_Trail);
    AtSkillEnd([this] { StopDive(); });
    EachStep([this] { UpdateDive(); });
    PrepareDive();
    co_await Seconds(kWindsUp);
    MoveByPhysics(m_DiveTarget);
    co_await Seconds(kDives);
    MoveByPhysics(m_SpawnPos);
    // Set only after the launch home, since a dive also starts near the home height and would end
    // at once.
    m_WaitForDiveEnd = true;
    co_await [this] { return !m_WaitForDiveEnd; };
}

void BossPyroBat::PrepareDive() {
    DoFindTargetAttack();
    m_DiveTarget = AimPoint();
    m_DiveDirect = m_DiveTarget - Position();
    SetDirectToward(MoveDirect::Right, /*force*/ false);
    m_SkeletonHolder->SetRotation(m_DiveDirect.Angle());
    Animate("attack_2_start");
    m_SkeletonAnim->AddAnimation(0, "attack_2", true);
    PlayOwnSound("pyrobat/screech");
}

// Each launch is a blow of its own.
void BossPyroBat::MoveByPhysics(Vec2 point) {
    m_DiveDirect = point - Position();
    m_DiveDamBox->RefreshDamBox();
    // Distance doesn't change the pace: a way of (6, -8) at speed 18 gives (10.8, -14.4).
    m_RigidBody->SetVelocity(m_DiveDirect.Normalized() * m_DiveSpeed);
    EnablePhysicsCollider();
}

// In steps of the physics: between two slow frames it could pass its height.
void BossPyroBat::UpdateDive() {
    const Vec2 velocity = m_RigidBody->Velocity();
    // Below a speed of about 1.4 the figure keeps its angle, as a nearly still body has no clear
    // direction.
    if (velocity.LengthSquared() > 2) m_SkeletonHolder->SetRotation(velocity.Angle());
    if (m_WaitForDiveEnd && std::abs(Position().y - m_SpawnPos.y) <= kHome) EndSkillDive();
}

void BossPyroBat::StopDive() {
    m_WaitForDiveEnd = false;
    m_SkeletonHolder->SetRotation(0);
    DisablePhysicsCollider();
    m_RigidBody->SetVelocity({});
}

void BossPyroBat::EndSkillDive() {
    // A count of 3 goes to 2 and 1, each asking for a dive, then to 0, which names no skill.
    Rest(kRests, --m_DiveCount > 0 ? Skill::Dive : Skill::None);
    Animate("attack_2_end");
    m_SkeletonAnim->AddAnimation(0, "idle", true);
    LookToHero();
}

void BossPyroBat::LookToHero() { SetDirectToward(DirectionOf(AimPoint() - Position()), /*force*/ false); }

void BossPyroBat::OnLanding() {
    if (m_CurSkill != Skill::Dive) Boss::OnLanding();
}

// ---- walls: the rebound itself is its body's

void BossPyroBat::OnTriggerEnter(Collider& other) {
    if (other.GetObject()->Tag() == GameTag::ENEMY_WALL) DoReflectWithGround(other);
}

bool BossPyroBat::DoReflectWithGround(const Collider& wall) {
    // The same wall twice running counts once; touching another in between frees it again.
    if (m_CurSkill != Skill::Dive || m_LastCollider.Get() == wall.GetObject()) return false;
    m_LastCollider = wall.GetObject();
    const std::optional<Vec2> normal = NormalOf(wall);
    // Mirrors the way about the wall: (3, -4) on a floor with normal (0, 1) has a dot of -4 and
    // becomes (3, 4).
    if (normal) m_DiveDirect -= *normal * (2 * Vec2::Dot(m_DiveDirect, *normal));
    return normal.has_value();
}

std::optional<Vec2> BossPyroBat::NormalOf(const Collider& wall) const {
    if (const auto* plane = wall.GetComponent<ReflexPlane>()) return plane->m_Normal;
    // Starts one unit back along the way, so that the ray begins in front of a wall the bat has
    // just entered.
    const PhysicsHit hit = Physics::RayCast(Position() - m_DiveDirect.Normalized(), m_DiveDirect, kSeesWall,
                                            Layers::Mask({GameTag::ENEMY_WALL}));
    return hit ? std::optional(hit.normal) : std::nullopt;
}
