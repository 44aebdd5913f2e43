/*
 * Shoots a level beam from the component's position to the first obstacle, hurts a foe there and
 * stretches a line between two end pieces. OnUpdate takes the direction from the hero, and
 * ShootBeamInDir finds the end, deals the damage and passes both points to Draw. Starting,
 * stopping and turning are handed on to subBeam, so a chain of beams must not form a circle.
 */
#include "weapons/beams/BeamController.h"

#include "engine/core/Make.h"
#include "engine/draw/Renderers.h"
#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/run/InGameManager.h"
#include "weapons/damage/Target.h"

REFLECT_COMPONENT(BeamController, Component,
                  FIELDS(beamLineRendererPrefab, beamStartPrefab, beamEndPrefab, textureScrollSpeed, textureLengthScale,
                         subBeam, maxLenght),
                  METHODS())

namespace {
constexpr float kDamage = 5, kEndScale = 0.5f;

// Not its own hero, nor the boxes that only feel: the camera's, a zone's.
PhysicsHit FirstInTheWay(Vec2 start, Vec2 way, float length) {
    // The first match wins, so this relies on the hits coming nearest first.
    for (const PhysicsHit& hit : Physics::RayCastAll(start, way, length)) {
        // Looks in the parents too, since a hero's collider may sit on a child object.
        if (hit.collider->GetComponentInParent<HeroController>()) continue;
        // A trigger stops the beam only with the ZOMBIE tag; solid colliders always do.
        if (!hit.collider->m_IsTrigger || hit.collider->GetObject()->Tag() == GameTag::ZOMBIE) return hit;
    }
    return {};
}
}

void BeamController::OnStart() {
    beamStart = Object::Instantiate(*beamStartPrefab);
    beamEnd = Object::Instantiate(*beamEndPrefab);
    line = Make<LineRenderer>(beamLineRendererPrefab.Get());
    for (Object* part : {beamStart.Get(), beamEnd.Get(), line->GetObject()}) part->DrawWith(GetObject());
    // The new parts are hidden until StartShoot. As this also clears isShooting, StartShoot must
    // come after OnStart to last.
    EndShoot();
    beamStart->SetLocalScale(kEndScale);
    beamEnd->SetLocalScale(kEndScale);
}

void BeamController::OnDestroy() {
    Object::Destroy(beamStart.Get());
    Object::Destroy(beamEnd.Get());
    // The line is the one part reached through its component, which is null if OnStart never ran.
    if (line) Object::Destroy(line->GetObject());
}

void BeamController::OnUpdate() {
    if (Time::Delta() == 0) return; // a pause hurts nobody
    if (const HeroController* hero = mHero.Get()) SetDirect(hero->Legs().TowardDirect());
    if (isShooting) ShootBeamInDir(Position(), direct);
}

void BeamController::StartShoot() {
    Show(true);
    if (subBeam) subBeam->StartShoot();
}
void BeamController::EndShoot() {
    Show(false);
    if (subBeam) subBeam->EndShoot();
}
void BeamController::Show(bool on) {
    isShooting = on;
    // The parts are tested because the beam can be switched before OnStart has made them.
    if (line) line->SetActive(on);
    if (beamStart) beamStart->SetActive(on);
    if (beamEnd) beamEnd->SetActive(on);
}

void BeamController::SetDirect(MoveDirect direction) {
    direct = direction;
    if (subBeam) subBeam->SetDirect(direction);
    ShootBeamInDir(Position(), direct);
}

void BeamController::ShootBeamInDir(Vec2 start, MoveDirect direction) {
    const Vec2 way{static_cast<float>(direction), 0};
    // While not shooting, the empty hit means no damage, and the call only moves the hidden parts.
    const PhysicsHit hit = isShooting ? FirstInTheWay(start, way, maxLenght) : PhysicsHit();
    // Without a hit the beam has its full length: from x = 2 with a way of 1 and a maxLenght of 15
    // it ends at x = 17.
    const Vec2 end = hit ? hit.point : Position() + way * maxLenght;
    if (const Target foe = hit ? Targets::FoeOf(mHero.Get(), *hit.collider) : Target())
        foe.HitBy(mHero.Get(), {.m_Dam = kDamage,
                                .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID(),
                                .m_ImpactDirect = (end - start).Normalized()});
    Draw(start, end);
}

void BeamController::Draw(Vec2 start, Vec2 end) {
    if (!line || !beamStart || !beamEnd) return;
    line->m_From = start;
    line->m_To = end;
    line->m_IsTiled = true;
    line->m_TileLength = textureLengthScale;
    line->m_ScrollSpeed = textureScrollSpeed;
    beamStart->SetPosition(start);
    beamEnd->SetPosition(end);
    // The two end pieces face each other: one looks along the beam, the other back to its start.
    beamStart->SetRotation((end - start).Angle());
    beamEnd->SetRotation((start - end).Angle());
}
