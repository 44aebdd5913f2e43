#pragma once
#include "engine/core/Object.h"

class AudioSource;
class LineRenderer;
class Particles;

// A flickering, jagged line between two objects.
class LightningPath : public Component {
    COMPONENT(LightningPath)
public:
    Ref<Object> m_EndTransform;
    Ref<LineRenderer> m_Line;
    bool m_IsManual = false; // it flickers only when told to

    void Flicker();

protected:
    void OnUpdate() override;

private:
    Ref<Object> m_StartTransform;
    float m_Jaggedness = 0.3f; // how far it strays
    float m_SinceFlicker = 0;
};

// Sends out lightning from its start until it is told to end.
// Nothing uses it yet.
class ElectricFireController : public Component {
    COMPONENT(ElectricFireController)
public:
    Ref<LightningPath> m_LightingPath;
    Ref<AudioSource> m_EmissionSound;
    Ref<Particles> m_EmissionParticleSystem;

    void DoStartFire();
    void DoEndFire();

protected:
    void OnStart() override { DoStartFire(); }
};
