#pragma once
#include "engine/core/Object.h"

class HeroSnowy;
class Particles;

// One snowball of the ring. It hits whomever it enters, each time anew.
class SnowSpiritBall : public Component {
    COMPONENT(SnowSpiritBall)
public:
    Ref<HeroSnowy> m_Hero;

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<Particles> m_FXHit;
};

// The ring of snowballs around Snowy. It turns while its holder is shown.
class SnowSpirit : public Component {
    COMPONENT(SnowSpirit)
public:
    Ref<Object> m_Holder;

    void LoadData(HeroSnowy& hero);

protected:
    void OnFixedUpdate() override;

private:
    void SpawnSnowBall(int count);
    void ClearSnowBall();
    void UpdateRotation();

    Ref<HeroSnowy> m_Hero;
    Ref<SnowSpiritBall> m_SnowBallPref;
    float m_CurrentAngle = 0; // degrees
    bool m_IsClockwise = false;
};
