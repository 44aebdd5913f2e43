/*
 * Draws lightning as a line through random points between two objects, and switches it on and off
 * together with a sound and particles. The controller only flips m_IsManual on the path; the
 * path's own update then redraws the bolt or lets it go out. m_SinceFlicker, set back by each bolt
 * drawn, times both.
 */
#include "weapons/beams/ElectricFireController.h"

#include "engine/draw/Renderers.h"
#include "engine/sound/Sound.h"

REFLECT_COMPONENT(LightningPath, Component, FIELDS(m_StartTransform, m_EndTransform, m_Line, m_Jaggedness, m_IsManual),
                  METHODS(Flicker))
REFLECT_COMPONENT(ElectricFireController, Component, FIELDS(m_LightingPath, m_EmissionSound, m_EmissionParticleSystem),
                  METHODS(DoStartFire, DoEndFire))

constexpr int kBends = 8;
constexpr float kFlickerEvery = 0.05f; // seconds

void LightningPath::OnUpdate() {
    m_SinceFlicker += Time::Delta();
    if (m_SinceFlicker < kFlickerEvery) return;
    if (!m_IsManual) return Flicker();
    if (m_Line) m_Line->m_IsVisible = false; // the last bolt is over
}

void LightningPath::Flicker() {
    // Returning here leaves the timer as it is, so an automatic path tries again at the next
    // update.
    if (!m_StartTransform || !m_EndTransform || !m_Line) return;
    const Vec2 from = m_StartTransform->Position(), way = m_EndTransform->Position() - from;
    const Vec2 across = way.Normalized().Rotated(90) * m_Jaggedness;
    std::vector<Vec2> points{from};
    // Seven inner points stray sideways by at most m_Jaggedness, however long the bolt; i = 4 lies
    // halfway. Both ends stay put.
    for (int i = 1; i < kBends; i++)
        points.push_back(from + way * (static_cast<float>(i) / kBends) + across * Random::Range(-1.0f, 1.0f));
    points.push_back(from + way);
    m_Line->SetPoints(std::move(points));
    m_Line->m_IsVisible = true;
    m_SinceFlicker = 0;
}

void ElectricFireController::DoStartFire() {
    if (m_LightingPath) m_LightingPath->m_IsManual = false;
    if (m_EmissionParticleSystem) m_EmissionParticleSystem->Play();
    if (m_EmissionSound) m_EmissionSound->Play();
}

void ElectricFireController::DoEndFire() {
    if (m_LightingPath) m_LightingPath->m_IsManual = true;
    if (m_EmissionParticleSystem) m_EmissionParticleSystem->Stop();
    if (m_EmissionSound) m_EmissionSound->Stop();
}
