/*
 * Takes a pooled blade through one throw. StartMove resets its state and lets it rise; then rests
 * and legs of flight take turns, with Rest scheduling StartFollow and OnFixedUpdate flying the
 * leg. Arrive ends each leg: outbound it bursts and picks the next goal, homebound it returns the
 * blade to the pool and fires m_OnMoveBack. ForceDestroy called from elsewhere ends the throw
 * without that event.
 */
#include "heroes/roster/zozuzi/ChakramController.h"

#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/GameTag.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"
#include "weapons/effects/GunEffect.h"

REFLECT_COMPONENT(ChakramController, Component,
                  FIELDS(m_DamPrefab, m_SubDmgRatio, m_AOERange, m_Speed, m_TimeStop, m_MaxDmgCount),
                  METHODS(StartFollow))

namespace {
constexpr int kBurstReserve = 6;
constexpr float kRises = 2;
constexpr float kArrivesWithin = 0.5f;
constexpr float kAimsEvery = 0.15f;   // seconds
constexpr float kFarthestPlace = 16;  // a stick points a thousand units away
constexpr float kSqrWideReach = 1600; // until it has hurt somebody
constexpr float kAdvantage = 2;       // against the blind and the sleeping
}

void ChakramController::OnCreate() {
    m_SoundBoom = GameUtils::LoadAudio("mega_bullet", "Audio/Character/Hero/skill/mega_bullet");
}

void ChakramController::LoadPrefabs() const { Pool::Prepare(*m_DamPrefab->GetObject(), kBurstReserve); }

// ---- the flight

void ChakramController::StartMove(HeroController* hero, Object& root, float damage, const Object& target) {
    m_HeroController = hero;
    m_ChakramRoot = &root;
    m_Dmg = damage;
    m_DmgCount = 0;
    m_HasDam = m_IsFollowing = m_IsMoveBack = false;
    m_DamInstanceID = InGameManager::getInstance()->GenDamInstanceID();
    // A pooled blade may still carry the subscriber of its last throw, who would hear of this one
    // too.
    m_OnMoveBack.Clear();
    m_Target = Target::Of(&target);
    m_Place.reset();
    // With no target to follow, the direction is kept and the distance capped: a point 1000 units
    // to the right becomes a place 16 to the right.
    if (const Vec2 way = target.Position() - Position(); !m_Target)
        m_Place = Position() + way.Normalized() * std::min(way.Length(), kFarthestPlace);
    Aim();
    // Rises at half speed: 2 units at 18 / 2 take about 0.22 seconds.
    Tween::On(this).MoveBy({0, kRises}, kRises / (m_Speed / 2)).Then([this] { Rest(); });
}

Vec2 ChakramController::Goal() const {
    // The root is read at each call, so the way back follows a hero who moves.
    return m_IsMoveBack ? m_ChakramRoot->Position() : m_Place.value_or(m_Target.Middle());
}

void ChakramController::Aim() {
    m_SinceAim = 0;
    m_MoveDirect = (Goal() - Position()).Normalized();
}

void ChakramController::Rest() {
    m_IsFollowing = false;
    CallLater(&ChakramController::StartFollow, m_TimeStop);
}

void ChakramController::StartFollow() {
    m_IsFollowing = true;
    // Counts the interval as over, so the first step of the leg aims at where the goal is after
    // the rest.
    m_SinceAim = kAimsEvery;
}

void ChakramController::OnFixedUpdate() {
    if (!m_HeroController) return ForceDestroy();
    if (!m_IsFollowing) return;
    const Vec2 way = Goal() - Position();
    const float step = m_Speed * Time::kFixedDelta;
    // A target lost on the way counts as reached, and the blade bursts where it is.
    const bool isTargetGone = !m_IsMoveBack && !m_Place && !m_Target;
    if (isTargetGone || way.Length() <= std::max(kArrivesWithin, step)) return Arrive();
    m_SinceAim += Time::kFixedDelta;
    // The dot product is the part of the way that lies along the present course. Once one step
    // covers it, the blade would fly past, so it aims at once and doesn't wait out the 0.15
    // seconds.
    const bool wouldPass = Vec2::Dot(way, m_MoveDirect) <= step;
    if (wouldPass || m_SinceAim >= kAimsEvery) Aim();
    SetPosition(Position() + m_MoveDirect * step);
}

void ChakramController::OnTriggerExit(Collider& other) {
    // Leaving this box ends a leg as an arrival does, whether the blade is going out or coming
    // home.
    if (m_IsFollowing && m_HeroController && other.GetObject()->Tag() == GameTag::CAM_BOX) Arrive();
}

void ChakramController::Arrive() {
    if (m_IsMoveBack) {
        ForceDestroy();
        return m_OnMoveBack(*this);
    }
    Burst();
    if (!IsLive()) return; // the burst has ended the fight, and the skill with it
    // With three stops allowed, the first two look for another foe and the third turns back.
    ++m_DmgCount < m_MaxDmgCount ? NextTarget() : DoMoveBack();
    Rest();
}

void ChakramController::NextTarget() {
    const Target last = std::exchange(m_Target, {});
    m_Place.reset();
    // A fresh id lets a foe hurt on the last leg be hurt again on this one.
    m_DamInstanceID = InGameManager::getInstance()->GenDamInstanceID();
    // Both limits are squared: 36 means 6 units and 1600 means 40. Only bursts set m_HasDam, so a
    // cut on the way doesn't narrow the search.
    float best = m_HasDam ? m_SqrBouncingRange : kSqrWideReach;
    for (const Target& foe : Targets::KnownFoes(*m_HeroController)) {
        const Vec2 at = foe.Middle();
        const float distance = (at - Position()).LengthSquared();
        // Only the foe just left is barred, so the blade can go from one to a second and back to
        // the first.
        if (foe == last || !foe.CanHitted() || distance >= best || !InGameManager::CheckPointInsideScreen(at.x, at.y))
            continue;
        best = distance;
        m_Target = foe;
    }
    if (!m_Target) DoMoveBack();
}

void ChakramController::DoMoveBack() { m_IsMoveBack = true; }

void ChakramController::ForceDestroy() {
    m_IsFollowing = false;
    // A StartFollow still waiting would otherwise set the blade flying after its return to the
    // pool.
    CancelCalls();
    Tween::KillOn(GetObject());
    Pool::Return(GetObject());
}

// ---- hits

void ChakramController::OnTriggerEnter(Collider& other) {
    const Target foe = Targets::FoeOf(m_HeroController.Get(), other);
    if (foe && Strike(foe, m_Dmg)) SpawnDamFX();
}

void ChakramController::Burst() {
    SpawnDamFX();
    SoundManager::getInstance()->PlaySound(m_SoundBoom);
    InGameManager::ShakeCamSmall();
    // Unlike ||, the |= always evaluates its right side, so each foe is struck even after m_HasDam
    // is true. With a damage of 100 the target takes 100 and the others 25.
    for (const Target& foe : Targets::Foes(m_HeroController.Get(), Position(), m_AOERange))
        m_HasDam |= Strike(foe, foe == m_Target ? m_Dmg : m_Dmg * m_SubDmgRatio);
    for (const Target& thing : Targets::Things(Position(), m_AOERange)) m_HasDam |= thing.Hit({.m_Dam = m_Dmg});
}

bool ChakramController::Strike(const Target& foe, float damage) const {
    const CharacterBase* character = foe.Character();
    // Blindness and sleep don't add up: either or both double the damage once, from 100 to 200,
    // and mark it critical.
    const bool isHelpless = character && (character->IS_BLINDING || character->IS_SLEEPING);
    const DamModel dam{.m_Dam = isHelpless ? damage * kAdvantage : damage,
                       .m_InstanceID = m_DamInstanceID,
                       .m_ImpactDirect = m_MoveDirect,
                       .m_IsCrit = isHelpless};
    return foe.HitBy(m_HeroController.Get(), dam, Position());
}

void ChakramController::SpawnDamFX() const {
    Pool::Spawn(m_DamPrefab, Position())->StartEffect(m_MoveDirect, BulletColor::orange, /*isLoop*/ false);
}
