#pragma once
#include "enemies/shots/Z_ThrowerBullet.h"
#include "engine/sound/Sound.h"

// A gob of fire that comes down on its target after a given time. It has no fuse: it bursts on what it touches.
class GarmFireBullet : public Z_ThrowerBullet {
    COMPONENT(GarmFireBullet)
public:
    float m_TimeFly = 1.5f; // seconds

    void ThrowToPos(Vec2 pos, Vec2 moveDirect) override;
    void DoBoom() override;
    void PlaySoundBoom() override;

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;

private:
    void DoThrow();
    void UpdateRotation();

    Ref<Particles> m_FXFire, m_FXBoom;
    Ref<Object> m_Root; // turns along the flight
    Vec2 m_LastPos;
    ClipRef m_SoundBoom;
};
