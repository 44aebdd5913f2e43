/*
 * Drives the traps that burn by turns. After a start delay DoOn and DoOff book each other while
 * AUTO_ON_OFF is set, so the rhythm goes on without the hero; IS_ACTIVE decides whether a turn
 * burns and whether its animations play. DoOn reaches EnableDam through a warm-up and turns on the
 * collider that TrapDPS hurts through; DoOff reaches DisableDam. Laser and flames extend these two
 * with beam, particles and sound.
 */
#include "ingame/traps/BeamTrap.h"

#include "enemies/waves/LevelNumber.h"
#include "engine/figures/Skeleton.h"
#include "engine/json/Json.h"
#include "engine/physics/Collider.h"
#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"
#include "heroes/run/InGameManager.h"
#include "weapons/beams/LaserBeamController.h"

REFLECT_COMPONENT(BeamTrap, TrapDPS,
                  FIELDS(m_TimeDelayStart, m_Height, m_TimeOn, m_TimeOff, m_StartPos, m_EndPos, m_DisplayEffect,
                         m_AnimStartPos, m_AnimEndPos, AUTO_ON_OFF),
                  METHODS(DoOn, DoOff, EnableDam))
REFLECT_COMPONENT(LaserTrap, BeamTrap, FIELDS(m_LaserBeam), METHODS())
REFLECT_COMPONENT(ElectricTrap, BeamTrap, FIELDS(), METHODS())
REFLECT_COMPONENT(FireThrowerTrap, BeamTrap, FIELDS(m_FXFire), METHODS())
REFLECT_COMPONENT(SpikeTrap, BeamTrap, FIELDS(), METHODS())

namespace {
constexpr float kBeamWidth = 0.2f;
constexpr double kWarmUp = 1; // real seconds
}

// Clears the tracks before each callback, so nothing queued in an earlier phase follows the new
// animation. Either emitter may be missing.
template <class F>
void BeamTrap::EachEmitter(F&& f) const {
    for (const auto& emitter : {m_AnimStartPos, m_AnimEndPos}) {
        if (!emitter) continue;
        emitter->ClearTracks();
        f(*emitter);
    }
}

void BeamTrap::OnCreate() {
    TrapDPS::OnCreate();
    UpdateSize();
    if (m_Collider) m_Collider->SetEnabled(false);
}

void BeamTrap::OnStart() {
    TrapDPS::OnStart();
    if (m_DisplayEffect) m_DisplayEffect->SetActive(false);
    // In a fixed trap the base call has already run ActiveTrap; its loop is wiped here, and the
    // emitters rest until DoOn.
    EachEmitter([](Skeleton& emitter) { emitter.SetToSetupPose(); });
    StartRoutine(IStart());
}
Routine BeamTrap::IStart() {
    co_await Seconds(m_TimeDelayStart);
    DoOn();
}

void BeamTrap::UpdateSize() {
    // Offset by half its height, the box starts at the trap's foot: with m_Height 4 it is centred
    // on y = 2 and reaches from 0 to 4, where m_EndPos sits.
    if (auto* area = dynamic_cast<BoxCollider*>(m_Collider.Get())) {
        area->m_Size = {kBeamWidth, m_Height};
        area->m_Offset = {0, m_Height / 2};
    }
    if (m_EndPos) m_EndPos->SetLocalPosition({0, m_Height});
}

void BeamTrap::ApplyData() {
    TrapDPS::ApplyData();
    // An exception skips the assignments that are left, and UpdateSize with them.
    try {
        const json::Node entry = json::Node::Parse(m_TrapData->m_Data);
        m_Height = LevelNumber(entry["range"]);
        m_TimeDelayStart = LevelNumber(entry["delay"], m_TimeDelayStart);
        m_TimeOn = LevelNumber(entry["time_on"], m_TimeOn);
        m_TimeOff = LevelNumber(entry["time_off"], m_TimeOff);
        UpdateSize();
    } catch (const JsonError&) { // as its template has it
    }
}

void BeamTrap::ActiveTrap() {
    TrapDPS::ActiveTrap();
    EachEmitter([](Skeleton& emitter) { emitter.SetAnimation(0, "attack", true); });
}

void BeamTrap::DoOn() {
    // Booked before the IS_ACTIVE test, or the rhythm would end once nobody is near. The time
    // includes the warm-up: of 2 seconds, about 1 burns at normal game speed.
    if (AUTO_ON_OFF) CallLater(&BeamTrap::DoOff, m_TimeOn);
    if (!IS_ACTIVE) return;
    EachEmitter([](Skeleton& emitter) {
        emitter.SetAnimation(0, "start", false);
        emitter.AddAnimation(0, "attack", true);
    });
    if (AUTO_ON_OFF || !IsRunning(m_WarmUp)) m_WarmUp = StartRoutine(IWarmUp()); // else DoOff would miss one
}
Routine BeamTrap::IWarmUp() {
    co_await RealSeconds(kWarmUp);
    EnableDam();
}

void BeamTrap::DoOff() {
    if (AUTO_ON_OFF)
        CallLater(&BeamTrap::DoOn, m_TimeOff);
    else
        StopRoutine(m_WarmUp); // nobody would switch it off again
    // Done even if the hero is away, since he may have left while it burned.
    DisableDam();
    if (m_DisplayEffect) m_DisplayEffect->SetActive(false);
    if (!IS_ACTIVE) return;
    EachEmitter([](Skeleton& emitter) {
        emitter.SetAnimation(0, "end", false);
        emitter.AddAnimation(0, "idle", true);
    });
}

void BeamTrap::EnableDam() {
    if (m_DisplayEffect) m_DisplayEffect->SetActive(true);
    CancelCalls(&BeamTrap::EnableDam);
    if (m_Collider) m_Collider->SetEnabled(true);
}
void BeamTrap::DisableDam() {
    if (m_Collider) m_Collider->SetEnabled(false);
}

// ---- laser

void LaserTrap::OnUpdate() {
    BeamTrap::OnUpdate();
    if (!m_LaserBeam) return;
    // Read anew at each update, so the beam follows a trap that moves. Whoever sets m_LaserBeam
    // must set both ends too.
    m_LaserBeam->startPos = m_StartPos->Position();
    m_LaserBeam->endPos = m_EndPos->Position();
    m_LaserBeam->UpdateBeamPos();
}
void LaserTrap::EnableDam() {
    BeamTrap::EnableDam();
    if (m_LaserBeam) m_LaserBeam->StartBeam(m_StartPos->Position(), m_EndPos->Position());
}
void LaserTrap::DisableDam() {
    BeamTrap::DisableDam();
    if (m_LaserBeam) m_LaserBeam->StopBeam();
}

// ---- flames

bool FireThrowerTrap::IsOnScreen() const { return InGameManager::CheckPointInsideScreen(Position().x, Position().y); }

void FireThrowerTrap::EnableDam() {
    BeamTrap::EnableDam();
    if (m_FXFire) m_FXFire->Play();
    if (IsOnScreen()) m_SoundFlameLoop.Start();
}

void FireThrowerTrap::DisableDam() {
    BeamTrap::DisableDam();
    if (m_FXFire) m_FXFire->Stop();
    if (IsOnScreen()) SoundManager::getInstance()->PlaySound(SoundConfig::getInstance()->sfx_flame_end);
    // Stopped on screen or off, as the trap may have left the screen since the loop began.
    m_SoundFlameLoop.Stop();
}

// ---- spikes

void SpikeTrap::ApplyData() {
    BeamTrap::ApplyData();
    // Must follow the base call, which takes the scale from the entry.
    GetObject()->SetLocalScale(1);
}
