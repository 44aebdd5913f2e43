/*
 * Holds the test range's walkers, barrels, coins and bullets. A bullet flies by its own velocity
 * and passes its hit to whatever target it meets, which keeps its own hit points. Walkers, barrels
 * and coins aren't destroyed when used up: a delayed call brings them back. Score, sounds, effects
 * and shaking go through TestRange, so one must exist while these run.
 */
#include "ingame/RangeThings.h"

#include "engine/pool/Pool.h"
#include "engine/resources/Resources.h"
#include "ingame/RangeHero.h"
#include "ingame/TestRange.h"

REFLECT_COMPONENT(RangeTarget, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(RangeWalker, RangeTarget, FIELDS(m_Figure, m_Body, m_Health, m_ImgHealth),
                  METHODS(Appear, StartWalking))
REFLECT_COMPONENT(RangeBarrel, RangeTarget, FIELDS(), METHODS(ComeBack))
REFLECT_COMPONENT(RangeCoin, Component, FIELDS(), METHODS(ComeBack))
REFLECT_COMPONENT(RangeBullet, Component, FIELDS(), METHODS())

namespace {
constexpr int kWalkerHitPoints = 8;
constexpr float kStroll = 0.9f, kStrollDistance = 2.5f;
constexpr float kBlastRadius = 2.6f, kBlast = 9;
constexpr float kBulletSpeed = 24, kBulletSeconds = 0.8f;
constexpr int kBodyTrack = 0, kHitTrack = 1;
constexpr int kBehindGround = -110, kInFront = 90; // orders of drawing
}

// ---- walkers

void RangeWalker::Appear() {
    // Taken anew at each appearance, so a walker strolls around the place where it last fell.
    m_Home = Position().x;
    m_HitPoints = kWalkerHitPoints;
    m_IsWalking = false;
    // Drawn behind the ground while it climbs out; StartWalking brings it to the front when the
    // animation has ended.
    m_Figure->m_SortingOrder = kBehindGround;
    m_Figure->SetToSetupPose();
    m_Figure->SetAnimation(kBodyTrack, "appear", false).mixSeconds = 0;
    TestRange::Get().Burst("dirt", Position());
    CallLater(&RangeWalker::StartWalking, m_Figure->AnimationLength("appear"));
    ShowHealth();
}
void RangeWalker::StartWalking() {
    m_IsWalking = true;
    m_Figure->m_SortingOrder = kInFront;
    m_Figure->PlayLoop("run");
}

void RangeWalker::OnFixedUpdate() {
    // With a home at 3, it turns left beyond 5.5 and right below 0.5. In between it keeps its
    // direction.
    if (std::abs(Position().x - m_Home) > kStrollDistance) m_Direction = Position().x > m_Home ? -1 : 1;
    // While not walking, speed fades by 0.3 a step instead of stopping at once, so a push from a
    // blast still shows.
    m_Body->SetVelocityX(m_IsWalking ? m_Direction * kStroll : MoveTowards(m_Body->Velocity().x, 0, 0.3f));
    if (m_IsWalking) m_Figure->SetFacing(m_Direction);
}

void RangeWalker::TakeHit(Vec2 at, Vec2 direction) {
    // Bullets that meet a fallen walker change nothing, so they can't make it die again.
    if (m_HitPoints <= 0) return;
    m_HitPoints--;
    ShowHealth();
    TestRange::Get().Burst("blood", at, direction.Angle());
    m_Figure->SetAnimation(kHitTrack, "hitted", false);
    if (m_HitPoints == 0) Die();
}

void RangeWalker::Die() {
    // A barrel's blast calls this directly, with hit points perhaps left.
    m_HitPoints = 0;
    m_IsWalking = false;
    ShowHealth();
    m_Figure->SetAnimation(kBodyTrack, "die", false);
    TestRange::Get().AddScore(5);
    TestRange::Get().Play("Audio/Character/enemy/zombie_die_normal");
    CallLater(&RangeWalker::Appear, 3);
}

void RangeWalker::ShowHealth() {
    m_Health->SetActive(m_HitPoints > 0);
    // The cast avoids whole-number division: 6 of 8 hit points fill 0.75 of the bar.
    m_ImgHealth->SetFill(static_cast<float>(m_HitPoints) / kWalkerHitPoints);
}

// ---- barrels and coins

void RangeBarrel::TakeHit(Vec2 at, Vec2 direction) {
    TestRange::Get().Burst("hit", at, direction.Angle());
    // Compares with exactly zero, so hits that push the count below it don't explode the barrel
    // again.
    if (--m_HitPoints == 0) Explode();
}

void RangeBarrel::Explode() {
    const Vec2 middle = Position() + Vec2{0, 0.4f};
    TestRange& range = TestRange::Get();
    range.Burst("explosion", middle);
    range.Shake(0.25f);
    range.Play("Audio/weapon/effect_explode");
    SetActive(false);
    // The barrel is already inactive here, so its return relies on delayed calls still running for
    // inactive objects.
    CallLater(&RangeBarrel::ComeBack, 6);
    for (Collider* near : Physics::OverlapCircle(middle, kBlastRadius)) {
        // A blast kills a walker whatever its health, and then throws its body as well.
        if (auto* walker = near->GetComponent<RangeWalker>()) walker->Die();
        Body* body = near->GetBody();
        // The hero is spared the push, and things without a body can't take one.
        if (!body || near->GetComponentInParent<RangeHero>()) continue;
        // Measured from half a unit above the thing's place, while the blast sits 0.4 above the
        // barrel's. Something on the same level is therefore pushed slightly upwards too.
        const Vec2 away = (near->Position() + Vec2{0, 0.5f} - middle).Normalized();
        body->AddForce(away * kBlast);
        if (body->m_CanRotate) body->SetSpin(-away.x * 400);
    }
}
void RangeBarrel::ComeBack() {
    m_HitPoints = 3;
    SetActive(true);
}

void RangeCoin::OnUpdate() {
    // The place shifts the phase, so coins side by side don't turn in step. The width runs from
    // 0.25 to 1: a cosine of -0.5 gives 0.625.
    const float turn = std::cos(static_cast<float>(Time::Now()) * 3 + Position().x);
    GetObject()->SetLocalScale(Vec2{0.25f + 0.75f * std::abs(turn), 1});
}
void RangeCoin::OnTriggerEnter(Collider& other) {
    if (!other.GetComponentInParent<RangeHero>()) return;
    TestRange::Get().AddScore(1);
    TestRange::Get().Play("Audio/Character/Hero/coin_collect");
    TestRange::Get().Burst("shine", Position());
    SetActive(false);
    CallLater(&RangeCoin::ComeBack, 8);
}
void RangeCoin::ComeBack() { SetActive(true); }

// ---- bullets

void RangeBullet::Fire(Vec2 from, float degrees) {
    Object* bullet = Pool::Spawn(*Resources::LoadTemplate("Prefabs/TestRange/RangeBullet"), from);
    bullet->SetRotation(degrees);
    bullet->GetComponent<RangeBullet>()->m_Velocity = Vec2::FromAngle(degrees) * kBulletSpeed;
    Pool::Return(bullet, kBulletSeconds);
}

void RangeBullet::OnFixedUpdate() { SetPosition(Position() + m_Velocity * static_cast<float>(Time::kFixedDelta)); }

void RangeBullet::OnTriggerEnter(Collider& other) {
    // Bullets pass through the hero and coins, and one that is no longer live does nothing.
    if (!IsLive() || other.GetComponentInParent<RangeHero>() || other.GetComponent<RangeCoin>()) return;
    // Looks from a little back along the flight, so that the point lies on the side the bullet
    // came from.
    const Vec2 direction = m_Velocity.Normalized(), at = other.ClosestPoint(Position() - direction * 0.3f);
    if (auto* target = other.GetComponentInParent<RangeTarget>())
        target->TakeHit(at, direction);
    else
        TestRange::Get().Burst("hit", at, (-direction).Angle());
    if (Body* body = other.GetBody(); body && body->m_CanRotate) body->AddForce(direction * 1.5f);
    Pool::Return(GetObject());
}
