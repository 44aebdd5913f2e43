/*
 * Runs three skills of a hovering boss, each a routine that is paced by events of its animation
 * and ends in Rest. Homing shots and thrown gifts leave from fixed points, while for dropped gifts
 * the boss first flies to its target's x. OnPhase sets how often each skill repeats, and the
 * damages read in LoadConfig are written into each shot as it leaves the pool.
 */
#include "bosses/gremlin/BossGremlin.h"

#include "bosses/kit/HomingBullet.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/shots/Z_ThrowerBullet.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(BossGremlin, HoveringBoss,
                  FIELDS(m_ThrowPoint, m_ChasingBulletPoint, m_ListDropPoint, m_ListBoomDie, m_PrefabGremlinBullet,
                         m_PrefabDropGift, m_PrefabThrowGift, m_Trail),
                  METHODS())

namespace {
constexpr int kGiftsInStock = 12, kBulletsInStock = 10;
constexpr float kGiftsApart = 3, kLooksFrom = 2, kLooksDown = 12, kThrowsUp = 2, kSignScale = 1.3f;
constexpr float kNearEnough = 4, kFlySpeed = 8, kBrakesAt = 0.6f /* of its way */;
// Seconds:
constexpr float kBreath = 0.1f, kAfterLastBullet = 0.5f, kEndsAtMost = 1, kBetweenThrows = 0.5f, kSignAfter = 0.2f;
constexpr float kLooksAgain = 1;
}

void BossGremlin::OnCreate() {
    m_ZombieData->m_BossClass = BossClass::Gremlin;
    HoveringBoss::OnCreate();
    m_LayerGround = Layers::Mask({GameTag::GROUND});
    AddSkill(Skill::ChasingBullet, &BossGremlin::DoSkill_ChasingBullet);
    AddSkill(Skill::ThrowGift, &BossGremlin::DoSkill_ThrowGift);
    AddSkill(Skill::DropGift, &BossGremlin::DoSkill_DropGift);
}

void BossGremlin::LoadPrefabs() {
    Stock(m_PrefabDropGift, kGiftsInStock);
    Stock(m_PrefabGremlinBullet, kBulletsInStock);
    Stock(m_PrefabThrowGift, kGiftsInStock);
}

void BossGremlin::LoadConfig() {
    HoveringBoss::LoadConfig();
    ReadSkillDamages(
        {{"ThrowGift", m_DamThrowGift}, {"DropGift", m_DamDropGift}, {"ChasingBullet", m_DamChasingBullet}});
}

void BossGremlin::StartFight() { Rest(kBreath); }

BossSkill BossGremlin::ChooseSkill() {
    m_Trail->SetActive(false);
    return DrawSkill();
}

void BossGremlin::OnPhase(int phase) {
    numberChasingBullet = phase == 1 ? 2 : 3;
    numberThrowGift = Random::Range(1, 3);
    numberDropGift = phase == 1 ? 3 : Random::Range(1, 3);
}

// These two come after its death, when the kit hears nothing any more.
void BossGremlin::OnAnimEvent(const TrackEntry& entry, const Text& event) {
    Boss::OnAnimEvent(entry, event);
    if (event == "eff_fire_die_1") SpawnBoomDie(0);
    if (event == "eff_fire_die_2") SpawnBoomDie(1);
}

// ---- homing shots

Routine BossGremlin::DoSkill_ChasingBullet() {
    co_await PlayToEnd("skill_chasing_bullet_start");
    Animate("skill_chasing_bullet_loop", /*isLoop*/ true);
    for (int countChasingBullet = 0; countChasingBullet < numberChasingBullet; countChasingBullet++) {
        // Waits for the event in the looping animation, so the shots keep time with the picture
        // and not with a clock.
        co_await NextEvent("skill_chasing_bullet_boom");
        SpawnChasingBullet();
    }
    co_await Seconds(kAfterLastBullet);
    // The end animation gets 0.9 seconds at most and the breath adds 0.1, so the closing never
    // takes longer than about a second, even if the animation does.
    co_await PlayToEnd("skill_chasing_bullet_end").AtMost(kEndsAtMost - kBreath);
    co_await Seconds(kBreath);
    Rest(kBreath);
}

void BossGremlin::SpawnChasingBullet() {
    GremlinBullet* bullet = Pool::Spawn(m_PrefabGremlinBullet, m_ChasingBulletPoint->Position());
    bullet->m_BulletData->m_Dam = m_DamChasingBullet;
    bullet->StartMove(m_Hero ? m_Hero->GetObject() : nullptr);
}

// ---- thrown gifts

Routine BossGremlin::DoSkill_ThrowGift() {
    // Has to stand before the first animation, because the event comes while the routine is still
    // waiting for that animation's end.
    When("skill_throw_gift_boom1", [this] { SpawnThrowGift(); });
    for (int countThrowGift = 0; countThrowGift < numberThrowGift; countThrowGift++) {
        if (countThrowGift > 0) co_await Seconds(kBetweenThrows);
        co_await PlayToEnd("skill_throw_gift");
    }
    Rest(kBreath);
}

// All three fly to the hero's side, also one whose sign lies on the other.
void BossGremlin::SpawnThrowGift() {
    // Without a hero the gifts go to AimPoint instead.
    const Vec2 hero = m_Hero ? m_Hero->Position() : AimPoint(), from = m_ThrowPoint->Position();
    // With the hero at x = 10 the targets lie at 7, 10 and 13.
    for (const float aside : {-kGiftsApart, 0.0f, kGiftsApart}) {
        const Vec2 beside = hero + Vec2{aside, 0};
        // The ray starts 2 above the hero's height and is 12 long, so it finds a step up beside
        // him as well as ground up to 10 below. Over a gap it hits nothing, and the gift aims at
        // the hero's own height.
        const PhysicsHit ground = Physics::RayCast(beside + Vec2{0, kLooksFrom}, {0, -1}, kLooksDown, m_LayerGround);
        const Vec2 target = ground ? ground.point : beside;
        Z_ThrowerBullet* gift = Pool::Spawn(m_PrefabThrowGift, from);
        gift->m_ZombieData->m_Dmg = m_DamThrowGift;
        gift->ThrowToPos(target, {hero.x >= from.x ? 1.0f : -1.0f, kThrowsUp});
        // Uses the same point as the throw, so the sign lies where the gift is meant to land.
        InGameManager::ShowWarning(target.x, target.y, kSignAfter, kSignScale);
    }
}

// ---- dropped gifts

Routine BossGremlin::DoSkill_DropGift() {
    for (int countDropGift = 0; countDropGift < numberDropGift; countDropGift++) {
        if (countDropGift > 0) co_await Seconds(kBreath);
        // Looked up again before each drop, because the target can move or be lost between two of
        // them.
        DoFindTargetAttack();
        // Ends the whole skill, with the drops that are left, and tries another one a second
        // later.
        if (!m_TargetAttack) co_return Rest(kLooksAgain);
        const float x = m_TargetAttack->Position().x;
        // Closer than 4 units it drops from where it is. The flight goes to the x read above and
        // doesn't follow a target that moves on.
        if (std::abs(x - Position().x) >= kNearEnough) co_await EndOf(FlyTo(x));
        Animate("skill_drop_gift");
        co_await NextEvent("skill_drop_gift_boom");
        SpawnDropGift();
        co_await EndOfAnimation().AtMost(kBreath);
    }
    Rest(kBreath);
}

// Starts a flight and returns its movement for the caller to wait for, with a second tween beside
// it that only times the animation. A way of 16 units takes 2 seconds, and the braking animation
// begins after 1.2, when the easing has already begun to slow the body.
Tween BossGremlin::FlyTo(float x) {
    const std::string fly = x > Position().x ? "fly_R" : "fly_L";
    const float seconds = std::abs(x - Position().x) / kFlySpeed;
    Animate(fly + "_start");
    // No blending, so the loop takes over from the start animation at once.
    m_SkeletonAnim->AddAnimation(m_SkillTrack, fly + "_loop", true).mixSeconds = 0;
    // The name is captured by copy, because this method has returned long before the tween calls
    // back.
    TweenForSkill(GetObject()).Wait(kBrakesAt * seconds).Then([this, fly] { Animate(fly + "_end"); });
    return TweenForSkill(GetObject()).MoveX(x, seconds, Ease::InOutQuad);
}

void BossGremlin::SpawnDropGift() {
    // Each point lets one gift fall, so a single drop covers the width of the whole list.
    for (const Ref<Object>& point : m_ListDropPoint) {
        Z_ThrowerBullet* gift = Pool::Spawn(m_PrefabDropGift, point->Position());
        gift->m_ZombieData->m_Dmg = m_DamDropGift;
        gift->Drop();
    }
}
