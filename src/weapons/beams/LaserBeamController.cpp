/*
 * Stretches a tiled, scrolling line between startPos and endPos and turns a glow at each of them
 * towards the other. The owner writes the two points; UpdateBeamPos copies them over when the beam
 * starts and at every late update. Starting and stopping only switch what is shown.
 */
#include "weapons/beams/LaserBeamController.h"

#include "engine/draw/Renderers.h"

REFLECT_COMPONENT(LaserBeamController, Component,
                  FIELDS(beamStart, beamEnd, beam, textureScrollSpeed, textureLengthScale), METHODS())

void LaserBeamController::StartBeam(Vec2 /*start*/, Vec2 /*end*/) {
    for (const auto& glow : {beamStart, beamEnd})
        if (glow) {
            glow->SetActive(true);
            glow->Play();
        }
    if (beam) beam->SetActive(true);
    UpdateBeamPos();
}

void LaserBeamController::StopBeam() {
    if (beam) beam->SetActive(false);
    // The glows are told to stop but stay active, unlike the line.
    for (const auto& glow : {beamStart, beamEnd})
        if (glow) glow->Stop();
}

void LaserBeamController::UpdateBeamPos() {
    if (!beam || !beamStart || !beamEnd) return;
    beam->m_From = startPos;
    beam->m_To = endPos;
    beam->m_IsTiled = true;
    beam->m_TileLength = textureLengthScale;
    beam->m_ScrollSpeed = textureScrollSpeed;
    beamStart->SetPosition(startPos);
    beamEnd->SetPosition(endPos);
    beamStart->GetObject()->SetRotation((endPos - startPos).Angle());
    beamEnd->GetObject()->SetRotation((startPos - endPos).Angle());
}
