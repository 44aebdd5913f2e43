#pragma once
#include "engine/core/Object.h"

class HeroController;
class Particles;
class SpriteRenderer;
class TrailRenderer;

// Rises from a kill, flies to Dracula ever faster and heals him. Any other hero in its way ends it.
class FXSoul : public Component {
    COMPONENT(FXSoul)
public:
    void StartFX(HeroController* hero, float heal, Vec2 place);
    void Terminated();

protected:
    void OnFixedUpdate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void UpdateMovement();
    void ShowOrb(bool on);

    Ref<HeroController> _MainHero;
    float m_HPRecover = 10;
    float _MoveTime = 4, _TimeCount = 0; // seconds
    bool _SmoothMove = true;             // else it flies at _Speed all the way
    float _Speed = 8;
    bool _IsActive = false;
    Ref<SpriteRenderer> _Image;
    Ref<Particles> _Smoke;
    Ref<TrailRenderer> _Trail;
};
