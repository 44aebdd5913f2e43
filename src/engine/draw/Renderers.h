#pragma once
#include "engine/core/Component.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Picture.h"

struct EffectLayer;

// Whatever is drawn at its object's place. One global order: lower ones first, equal ones in the order of the tree.
// Below a canvas the canvas draws it, between its elements, and one canvas unit is a unit.
class Renderer : public Component {
    COMPONENT(Renderer)
public:
    // At its object's ToDrawn, not ToWorld: that one moves in steps.
    virtual void Draw(Batch& /*batch*/, const Affine& /*worldToCanvas*/) const {}

    int m_SortingOrder = 0;
    Color m_Color;
    bool m_IsVisible = true;
};

class SpriteRenderer : public Renderer {
    COMPONENT(SpriteRenderer)
public:
    Text m_Picture; // a resource path
    Vec2 m_Size;    // in world units; zero: the picture's own at 100 pixels a unit
    Vec2 m_Pivot{0.5f, 0.5f};
    bool m_FlipX = false, m_FlipY = false;
    float m_Border = 0; // pixels that a nine-slice keeps unstretched; 0: none

    void SetPicture(PictureRef picture); // instead of the path
    const PictureRef& GetPicture() const;
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;

protected:
    Affine Place() const;                      // from its own units to the world, as it is drawn
    Rect Target(const Picture& picture) const; // in its own units

private:
    PictureRef m_Set;
};

// A line between two points, or along several, its texture stretched or repeated and scrolled.
class LineRenderer : public Renderer {
    COMPONENT(LineRenderer)
public:
    Text m_Picture;    // its left end at the start; empty: one colour
    Vec2 m_From, m_To; // in the world
    float m_Width = 0.1f;
    bool m_IsTiled = false;
    float m_TileLength = 0;  // of one repeat in the world; 0: as the picture's shape gives it
    float m_ScrollSpeed = 0; // repeats a second, towards the end

    void SetPoints(std::vector<Vec2> world) { m_Points = std::move(world); } // instead of the two; none: the two again
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;

private:
    void DrawSegment(Batch& batch, const Affine& worldToCanvas, Vec2 from, Vec2 to) const;
    std::vector<Vec2> m_Points;
};

// Follows its object and fades behind it.
class TrailRenderer : public Renderer {
    COMPONENT(TrailRenderer)
public:
    float m_Seconds = 0.3f;
    float m_StartWidth = 0.2f, m_EndWidth = 0;
    Color m_EndColor{1, 1, 1, 0};

    void Clear() { m_Points.clear(); } // a placed or pooled object starts a new trail
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;

protected:
    void OnEnable() override { Clear(); }
    void OnLateUpdate() override;

private:
    struct Point {
        Vec2 position;
        double time;
    };
    std::vector<Point> m_Points; // the oldest first
};

// Small pictures that are born, fly and fade. The kinds stand in assets/effects.txt by name.
class Particles : public Renderer {
    COMPONENT(Particles)
public:
    Text m_Effect;
    bool m_PlayOnEnable = true;

    void Play();
    void Stop();            // no new ones; the living fade out
    void Clear();           // gone at once
    bool IsPlaying() const; // emitting, or some still live
    void SetEmitting(bool on) { on ? Play() : Stop(); }
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;

protected:
    void OnEnable() override;
    void OnUpdate() override;

private:
    struct Particle {
        const EffectLayer* kind;
        Vec2 position, velocity; // at birth
        double born;
        float life, scale, turn;
    };
    void Emit(const EffectLayer& kind, double born);
    void EmitSteadily();
    static void DrawOne(Batch& batch, const Affine& worldToCanvas, const Particle& particle, Color tint);

    std::vector<Particle> m_Particles;
    double m_EmittedUntil = 0;
    bool m_IsEmitting = false;
};
