/*
 * Holds small visual components that work independently of one another: they stretch a sprite to a
 * target, trace a circle, slide a trail and replay an animation on a timer. The circle is made in
 * two stages: DoRenderer builds its points around the object, and the late update turns them into
 * places in the world, so the ring follows the object.
 */
#include "weapons/effects/SkillVisuals.h"

#include "engine/core/Make.h"
#include "engine/draw/Renderers.h"
#include "engine/figures/Skeleton.h"
#include "engine/tween/Tween.h"

REFLECT_COMPONENT(RotateToTarget, Component, FIELDS(m_Target), METHODS())
REFLECT_COMPONENT(DrawCircle, Component, FIELDS(m_Color, m_Width, m_Radius, m_NumSegments), METHODS(DoRenderer))
REFLECT_COMPONENT(FXBlink, Component, FIELDS(m_Trail), METHODS())
REFLECT_COMPONENT(FXShine, Component, FIELDS(m_AnimShine, m_TimeSchedule), METHODS(StartEffect))
REFLECT_COMPONENT(KeepRotation, Component, FIELDS(), METHODS())

namespace {
constexpr float kPixelsPerUnit = 100;
constexpr float kBlinkFades = 0.2f; // seconds

// A size set on the sprite wins; otherwise the picture's pixels count, 100 to a unit, so a picture
// 250 wide gives 2.5. Without either the result is 0, which must not be divided by.
float WidthOf(const SpriteRenderer& sprite) {
    if (sprite.m_Size != Vec2{}) return sprite.m_Size.x;
    const PictureRef picture = sprite.GetPicture();
    return picture ? picture->Size().x / kPixelsPerUnit : 0;
}
}

void RotateToTarget::OnStart() { m_SpriteRender = GetComponent<SpriteRenderer>(); }

void RotateToTarget::OnFixedUpdate() {
    if (!m_Target || !m_SpriteRender) return;
    const Vec2 way = m_Target->Position() - Position();
    GetObject()->SetRotation(way.Angle());
    // A sprite 2 wide with its target 6 away is scaled to 3. Without a known width the old scale
    // stays.
    if (const float width = WidthOf(*m_SpriteRender); width > 0) GetObject()->SetLocalScale({way.Length() / width, 1});
}

void DrawCircle::DoRenderer() {
    LineRenderer* line = GetObject()->GetOrAddComponent<LineRenderer>();
    line->m_Color = m_Color;
    line->m_Width = m_Width;
    m_Points.clear();
    for (int k = 0; k < m_NumSegments; k++)
        m_Points.push_back(Vec2::FromAngle(360 * static_cast<float>(k) / static_cast<float>(m_NumSegments)) * m_Radius);
    // Repeating the first point closes the ring, so 128 segments make 129 points.
    if (!m_Points.empty()) m_Points.push_back(m_Points.front());
}

// A line's points are places in the world.
void DrawCircle::OnLateUpdate() {
    if (m_Points.empty()) return;
    std::vector<Vec2> inTheWorld = m_Points;
    for (Vec2& point : inTheWorld) point = GetObject()->ToWorld(point);
    Need<LineRenderer>(*this).SetPoints(std::move(inTheWorld));
}

void FXBlink::StartEffect(Vec2 start, int facing, float speed, float time) {
    Tween::KillOn(GetObject());
    GetObject()->SetLocalScale({facing < 0 ? -1.0f : 1.0f, 1});
    if (m_Trail) m_Trail->Clear();
    SetPosition(start);
    SetActive(true);
    // A speed of 10 for 0.5 seconds with a facing of -1 ends 5 units to the left of the start.
    const float goal = start.x + speed * time * static_cast<float>(facing);
    Tween::On(this).MoveX(goal, time).Wait(kBlinkFades).Then([this] { EndEffect(); });
}

void FXShine::OnStart() {
    m_AnimName = m_AnimShine->m_InitialAnimation;
    StartEffect();
}

void FXShine::StartEffect() {
    m_AnimShine->ClearTracks();
    m_AnimShine->PlayOnce(m_AnimName);
    // Cancelling first leaves one replay pending, even if this is called again before the last one
    // was due.
    CancelCalls(&FXShine::StartEffect);
    CallLater(&FXShine::StartEffect, m_TimeSchedule);
}
