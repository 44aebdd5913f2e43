#pragma once
#include "bosses/shots/EvilMechRocket.h"

class HeroController;
class LineController;

// Rises while its marker follows the hero, then flies straight to where the marker has stopped.
class BulldozerRocket : public EvilMechRocket {
    COMPONENT(BulldozerRocket)
public:
    enum class State : std::int32_t { Prepare, Lock, Fly, Boom };

    State m_State = State::Prepare;
    Ref<Skeleton> m_AnimLockTarget;
    Ref<LineController> m_LineAim;
    float m_MoveSpeed = 30;

    using EvilMechRocket::ThrowToPos;
    void ThrowToPos(HeroController* hero, Vec2 preparePos);
    void DoBoom() override;

protected:
    void OnFixedUpdate() override;
    void OnDisable() override { HideAim(); }

private:
    void ShowMarker();
    void LockTarget();
    void HideAim();
    Vec2 HeroPoint() const; // without a hero, where he was last

    Ref<HeroController> m_Hero;
    Vec2 m_PreparePos;
};
