#pragma once
#include "engine/core/Object.h"
#include "engine/values/Color.h"

class Skeleton;
class SpriteRenderer;
class TrailRenderer;

// Small components for templates that only show things.

// Turns and stretches its sprite, so that it reaches from here to the target.
// Nothing uses it yet.
class RotateToTarget : public Component {
    COMPONENT(RotateToTarget)
public:
    Ref<Object> m_Target;

protected:
    void OnStart() override;
    void OnFixedUpdate() override;

private:
    Ref<SpriteRenderer> m_SpriteRender;
};

// Makes the line on its object a circle around it.
// Nothing uses it yet.
class DrawCircle : public Component {
    COMPONENT(DrawCircle)
public:
    Color m_Color;
    float m_Width = 0.5f;
    float m_Radius = 1;
    int m_NumSegments = 128;

    void DoRenderer();
    const std::vector<Vec2>& Points() const { return m_Points; } // around the object; the last is the first

protected:
    void OnLateUpdate() override;

private:
    std::vector<Vec2> m_Points;
};

// A trail that slides sideways, then hides.
// Nothing uses it yet.
class FXBlink : public Component {
    COMPONENT(FXBlink)
public:
    void StartEffect(Vec2 start, int facing, float speed, float time);
    void EndEffect() { SetActive(false); }

private:
    Ref<TrailRenderer> m_Trail;
};

// Plays its figure's first animation again every few seconds.
// Nothing uses it yet.
class FXShine : public Component {
    COMPONENT(FXShine)
public:
    Ref<Skeleton> m_AnimShine;

    void StartEffect();

protected:
    void OnStart() override;

private:
    float m_TimeSchedule = 3; // seconds
    Text m_AnimName;
};

// Stays upright, however its parent turns.
class KeepRotation : public Component {
    COMPONENT(KeepRotation)
protected:
    void OnLateUpdate() override { GetObject()->SetRotation(0); }
};
