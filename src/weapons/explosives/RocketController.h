#pragma once
#include "engine/core/Object.h"

class Particles;

// The base of everything that flies with a trail of smoke and explodes. Whoever derives from it moves it, sets IS_ALIVE
// and does the damage.
class RocketController : public Component {
    COMPONENT(RocketController)
public:
    bool IS_ALIVE = false; // flying

    virtual void StartMove();
    virtual void PlaySoundFire();
    virtual void PlaySoundBoom();
    virtual void DoBoom(); // smoke, shake and sound, at every call
    void UpdateRotation(bool isImmediate);

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;

    Ref<Object> m_Root; // turns along the flight
    Vec2 m_LastPos;
    bool COLLIDE_WITH_SHOOTABLE_OBJ = true;

private:
    Ref<Particles> m_Smoke;
    bool SHAKE_WHEN_BOOM = true;
    bool UPDATE_ROTATION = true;
};
