/*
 * Turns a thrown drum into a patch of fire on the ground when it bursts. The thrower hands over
 * damage, ground height and a shared burn time through SetData; DoBoom passes these to a new fire
 * and starts it. The fire then runs by itself: it switches on its damage trap, stops after its
 * burn time and destroys its object shortly after.
 */
#include "bosses/devastator/DevastatorDrum.h"

#include "engine/core/Make.h"
#include "engine/figures/Skeleton.h"
#include "engine/tween/Tween.h"
#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"
#include "heroes/run/InGameManager.h"
#include "ingame/traps/BeamTrap.h"

REFLECT_COMPONENT(DevastatorDrum, Z_ThrowerBullet, FIELDS(m_PrefabFireFX, m_AnimDrum), METHODS())
REFLECT_COMPONENT(DevastatorDrumFire, Component, FIELDS(m_AnimFire, m_BeamTrap, m_TimeBurn), METHODS())

namespace {
constexpr float kSmoulders = 2; // seconds
}

// ---- the drum

void DevastatorDrum::SetData(float damagePerSecond, float groundHeight, Shared<float> timeBurn) {
    m_Dam = damagePerSecond;
    m_GroundPos = groundHeight;
    m_TimeBurn = std::move(timeBurn);
}

void DevastatorDrum::DoIdle() {
    Z_ThrowerBullet::DoIdle();
    // Drums are pooled, so one may come back still showing the end of "exp". Clearing the tracks
    // and resetting the pose removes that.
    m_AnimDrum->ClearTracks();
    m_AnimDrum->SetToSetupPose();
    m_AnimDrum->PlayLoop("idle");
}

void DevastatorDrum::DoBoom() {
    // A drum that is no longer alive must not leave a second fire.
    if (!IS_ALIVE) return;
    Z_ThrowerBullet::DoBoom();
    m_AnimDrum->ClearTracks();
    m_AnimDrum->PlayOnce("exp");
    // The fire takes the thrower's ground height, not the drum's own, so it lies on the ground
    // even if the drum bursts above it.
    auto* fire = Make<DevastatorDrumFire>(m_PrefabFireFX->GetObject(), Vec2{Position().x, m_GroundPos});
    // Read at the burst, not at the throw. The fire gets a copy, so later changes don't reach
    // fires already burning. It must be set before StartBurn, which schedules the end from it.
    if (m_TimeBurn) fire->m_TimeBurn = *m_TimeBurn;
    fire->SetDam(m_Dam);
    fire->StartBurn();
    InGameManager::ShakeCamSmall();
}

// ---- its fire

void DevastatorDrumFire::SetDam(float perSecond) { m_BeamTrap->m_Dam = perSecond; }

void DevastatorDrumFire::StartBurn() {
    m_BeamTrap->IS_ACTIVE = true;
    m_BeamTrap->AUTO_ON_OFF = false;
    m_BeamTrap->DoOn();
    m_AnimFire->SetActive(true);
    m_AnimFire->PlayOnce("start");
    m_AnimFire->AddAnimation(0, "loop", true);
    CallLater(&DevastatorDrumFire::StopBurn, m_TimeBurn);
    m_SoundFlameLoop.Start();
}

void DevastatorDrumFire::StopBurn() {
    m_BeamTrap->DoOff();
    m_AnimFire->PlayOnce("end");
    // The object outlives its damage by two seconds, so that "end" can be seen. A burn of 8
    // seconds thus makes a life of 10.
    Tween::On(this).Wait(kSmoulders).Then([this] { Object::Destroy(GetObject()); });
    SoundManager::getInstance()->PlaySound(SoundConfig::getInstance()->sfx_flame_end);
    m_SoundFlameLoop.Stop();
}
