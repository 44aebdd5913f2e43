/*
 * Holds a thrown chunk's two sprites, one for the flight and one for lying on the ground, with the
 * body that moves it.
 */
#pragma once
#include "engine/core/Object.h"
#include "engine/values/Color.h"

class Body;
class SpriteRenderer;
class TrailRenderer;

// A chunk that is thrown up, lands, lies there and fades. It hurts nobody.
class BrainEffectController : public Component {
    COMPONENT(BrainEffectController)
public:
    Ref<Body> m_RigidBody;
    Ref<SpriteRenderer> m_StateFlying, m_StateLanding;
    // Keeps further contacts from landing it twice; ThrowBrain clears it.
    bool IS_LANDED = false;
    Color m_Color;

    static BrainEffectController* Spawn(const BrainEffectController& original, Vec2 position, float strength);
    void ThrowBrain(float strength);
    void SetColor(Color color);
    void Disappear();

protected:
    void OnCreate() override { SetColor(m_Color); }
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<TrailRenderer> m_TrailRender;
    // Position at the last turn, from which the next angle is taken.
    Vec2 oldPos;
};
