/*
 * Fires darts in a steady rhythm. OnStart begins a cycle that plays the attack animation once a
 * round while the trap is active; the animation's "fire" event, not the cycle, starts the volley.
 * Each dart takes its damage and range from m_BulletData and flies from m_StartPos to m_EndPos.
 */
#include "ingame/traps/DartTrap.h"

#include "data/state/GameDataManager.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/core/Make.h"
#include "engine/json/Json.h"
#include "engine/pool/Pool.h"
#include "heroes/run/GamePrefabManager.h"
#include "ingame/pieces/PieceSound.h"

REFLECT_COMPONENT(DartTrap, TrapController,
                  FIELDS(m_BulletData, m_RoundTime, m_BulletsPerShot, m_DeltaTimeBullet, m_Anim, m_StartPos, m_EndPos),
                  METHODS())

constexpr float kUsualDartDamage = 150;

void DartTrap::OnCreate() {
    TrapController::OnCreate();
    // Takes a copy of its own before CalcDam and ApplyData write to it, so the template's model
    // stays unchanged.
    m_BulletData = (m_BulletData ? *m_BulletData : ZombieBulletModel()).Clone();
    CalcDam();
    UpdateSize();
}

void DartTrap::CalcDam() {
    const auto configured = GameDataManager::GetEnemyData("Dart");
    // The "Dart" row goes before the usual 150; either is scaled. With a scale of 2 and no row, a
    // dart does 300.
    m_BulletData->m_Dam =
        (configured ? configured->m_Dmg : kUsualDartDamage) * GameDataManager::getInstance()->m_EnemyDMGScaleStats;
}

void DartTrap::ApplyData() {
    TrapController::ApplyData();
    try {
        m_BulletData->m_BulletRange = json::Node::Parse(m_TrapData->m_Data)["range"].AsFloat();
        UpdateSize();
    } catch (const JsonError&) { // as its template has it
    }
}

// The aim lies as far up as the range, so a range of 6 puts it 6 above the trap in its own space.
void DartTrap::UpdateSize() { m_EndPos->SetLocalPosition({0, m_BulletData->m_BulletRange}); }

void DartTrap::OnStart() {
    TrapController::OnStart();
    if (!m_PrefBullet) m_PrefBullet = GamePrefabManager::getInstance()->m_PrefDartBullet;
    m_Anim->OnEvent(this, [this](const TrackEntry&, const Text& event) {
        if (event == "fire") OnFire();
    });
    StartShoot();
}

void DartTrap::ActiveTrap() {
    // The second collider to enter would otherwise put idle over an attack already playing.
    if (!IS_ACTIVE) m_Anim->PlayLoop("idle"); // the hero has two colliders
    TrapController::ActiveTrap();
}

void DartTrap::StartShoot() {
    m_IsShooting = true;
    // After EndShoot the old cycle may still be waiting out its round; it then simply goes on, and
    // no second one doubles the rate.
    if (!IsRunning(m_Cycle)) m_Cycle = StartRoutine(IShoot());
}

Routine DartTrap::IShoot() {
    if (m_DelayStart > 0) co_await Seconds(m_DelayStart);
    while (m_IsShooting) {
        // An inactive trap skips the attack but still waits, so it keeps step with its neighbours.
        if (IS_ACTIVE) {
            m_Anim->ClearTracks();
            m_Anim->PlayOnce("attack").mixSeconds = 0;
            m_Anim->AddAnimation(0, "idle", true).mixSeconds = 0;
        }
        co_await Seconds(m_RoundTime);
    }
}

void DartTrap::OnFire() { StartRoutine(IVolley()); }

Routine DartTrap::IVolley() {
    // Three darts at 0.05 seconds leave at 0, 0.05 and 0.1.
    for (int i = 0; i < m_BulletsPerShot; i++) {
        FireDart();
        co_await Seconds(m_DeltaTimeBullet);
    }
}

void DartTrap::FireDart() const {
    auto& dart = Need<ZombieBulletController>(*Pool::Spawn(*m_PrefBullet, m_StartPos->Position()));
    dart.SetData(*m_BulletData);
    dart.StartMove(m_EndPos->Position());
    PlayPieceSound(*this, "dart");
}
