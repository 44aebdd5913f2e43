#pragma once
#include "ingame/traps/TrapController.h"

class Particles;
class ShootableObjectController;

// Says that this can be shot.
class ShootableSignal : public Component {
    COMPONENT(ShootableSignal)
public:
    void DoIdle() { m_Anim->SetAnimation(1, "idle", true); }
    void DoHitted() { m_Anim->SetAnimation(2, "hitted", false); }
    void DoBoom() { SetActive(false); }

protected:
    void OnCreate() override;
    void OnStart() override { DoIdle(); }

private:
    bool SHOW_BG = true;
    Ref<Object> m_SprBG;
    Ref<Skeleton> m_Anim;
};

// An engine holds it in the air. When that is shot, it falls and stays where it lands.
class DropablePlatform : public TrapController {
    COMPONENT(DropablePlatform)
public:
    static constexpr float kThickness = 0.47f;

    Ref<ShootableObjectController> m_Engine;
    Ref<BoxCollider> m_Foot; // meets the ground, which a platform never does
    float m_HP = 300;        // of the engine
    bool IS_LANDED = false;

    void SetDeck(BoxCollider& deck); // what the hero stands on, a child
    virtual void LoadConfig();

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void OnEngineHitted();
    void OnEngineBreak();
    void OnAnimBreakFinish();

    Ref<Skeleton> m_AnimEngine, m_AnimBreak;
    Ref<Particles> m_ParticleBoomFX;
    Ref<ShootableSignal> m_AnimSignal;
    Ref<Body> m_RbMain;
};
