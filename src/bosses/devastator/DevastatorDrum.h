#pragma once
#include "enemies/shots/Z_ThrowerBullet.h"
#include "framework/sound/FlameSound.h"

class BeamTrap;

// A pool of burning fuel. It hurts from its second second on.
class DevastatorDrumFire : public Component {
    COMPONENT(DevastatorDrumFire)
public:
    float m_TimeBurn = 8; // seconds

    void SetDam(float perSecond);
    void StartBurn();
    void StopBurn();

protected:
    void OnDestroy() override { m_SoundFlameLoop.Stop(); }

private:
    Ref<Skeleton> m_AnimFire;
    Ref<BeamTrap> m_BeamTrap;
    FlameSound m_SoundFlameLoop;
};

// Hurts nobody itself, but leaves a fire where it bursts.
class DevastatorDrum : public Z_ThrowerBullet {
    COMPONENT(DevastatorDrum)
public:
    Ref<DevastatorDrumFire> m_PrefabFireFX;

    void SetData(float damagePerSecond, float groundHeight, Shared<float> timeBurn);
    void DoIdle() override;
    void DoBoomWithHero(Collider&) override {}
    void DoBoom() override;
    void CheckDam() override {}

private:
    Ref<Skeleton> m_AnimDrum;
    float m_Dam = 100, m_GroundPos = 0;
    Shared<float> m_TimeBurn; // its thrower's; none: as the fire's template says
};
