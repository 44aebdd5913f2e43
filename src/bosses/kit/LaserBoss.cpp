/*
 * Casts a ray on each update while the laser is on, moves the beam's end to what it strikes and
 * burns the hero in ticks. In OnUpdate the cast runs before the damage, since it decides through
 * m_Hero whether there is somebody to hurt. The cast overwrites m_EndPos with the point of impact,
 * so the owner has to keep setting where the ray should reach.
 */
#include "bosses/kit/LaserBoss.h"

#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "framework/objects/Show.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/run/InGameManager.h"
#include "weapons/beams/LaserBeamController.h"
#include "weapons/damage/DamModel.h"

REFLECT_COMPONENT(LaserBoss, Component, FIELDS(m_Dam, timeUpdate, m_StartPos, m_EndPos, m_DisplayEffect, m_LaserBeam),
                  METHODS())

namespace {
constexpr float kFindsGround = 40;
}

void LaserBoss::OnCreate() {
    m_LayerHeroHitBox = Layers::Mask({GameTag::HERO_HITBOX});
    m_LayerGround = Layers::Mask({GameTag::GROUND});
}

void LaserBoss::DoOn() {
    m_IsOn = true;
    Show(m_DisplayEffect, true);
    UpdateLaserRay();
    m_LaserBeam->StartBeam(m_StartPos->Position(), m_EndPos->Position());
}

void LaserBoss::DoOff() {
    Show(m_DisplayEffect, false);
    m_LaserBeam->StopBeam();
    m_IsOn = false;
}

void LaserBoss::OnUpdate() {
    if (!m_IsOn) return;
    UpdateLaserRay();
    UpdateDam();
}

void LaserBoss::UpdateLaserRay() {
    const Vec2 start = m_StartPos->Position(), way = m_EndPos->Position() - start;
    const PhysicsHit touched = Physics::RayCast(start, way, way.Length(), m_LayerHeroHitBox);
    m_Hero = touched ? HeroHitboxController::HeroOf(*touched.collider) : nullptr;
    if (m_Hero) m_EndPos->SetPosition(touched.point);
    if (m_Hero || !touched) {
        // Ground in front of the hero shields him. With nothing touched the ray looks up to 40
        // units along the way, so the end may move farther out than the owner put it.
        const PhysicsHit ground = Physics::RayCast(start, way, m_Hero ? touched.distance : kFindsGround, m_LayerGround);
        if (ground && ground.collider->GetObject()->Tag() == GameTag::GROUND) {
            m_EndPos->SetPosition(ground.point);
            m_Hero = nullptr;
        }
    }
    m_LaserBeam->startPos = start;
    m_LaserBeam->endPos = m_EndPos->Position();
}

void LaserBoss::UpdateDam() {
    if (!m_Hero || Time::Now() - timeCount < timeUpdate) return;
    timeCount = Time::Now();
    // With the defaults a hit takes 0.5 * 100 = 50.
    m_Hero->DoHitted({.m_Dam = timeUpdate * m_Dam, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
}
