#pragma once
#include "engine/core/Object.h"

class HeroController;
enum class MoveDirect : std::int32_t;

// Jenny's great shot: straight on over its whole range, through the ground and through any number of foes.
class MegaBulletController : public Component {
    COMPONENT(MegaBulletController)
public:
    Ref<HeroController> m_HeroController;
    float m_Dam = 100;
    float m_Speed = 20; // on the average

    void StartMove(Vec2 target);
    void StartMove(MoveDirect facing);
    void StartMove(const Object& target) { StartMove(target.Position()); } // where it is now
    void ForceDestroy() { EndMove(); }
    void EndMove();

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    float m_Range = 40;
    int m_DamInstanceID = 0;
};
