#pragma once
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"

// What somebody wants the hero to do, for one frame.
struct HeroWishes {
    float run = 0; // -1 to 1
    bool jumps = false, drops = false, shoots = false;
    Vec2 aimAt;
};

// Runs, jumps twice, drops through platforms and shoots where it aims.
class RangeHero : public Component {
    COMPONENT(RangeHero)
public:
    Ref<Skeleton> m_Figure;
    Ref<Body> m_Body;
    Ref<CapsuleCollider> m_Collider;

    void Wish(const HeroWishes& wishes); // instead of the player's, for the next frame
    bool WasPlayed() const { return m_WasPlayed; }
    bool IsOnGround() const { return bool(m_Ground); }

protected:
    void OnStart() override;
    void OnUpdate() override;
    void OnFixedUpdate() override;

private:
    HeroWishes ReadPlayer();
    Vec2 FindAim(float run);
    void FindGround();
    void Land();
    void Jump();
    void Drop();
    void StandOnPlatforms(); // again
    void Shoot();
    void FireBullet();
    void ShowMovement();

    HeroWishes m_Wishes;
    std::optional<HeroWishes> m_Orders;
    bool m_WasPlayed = false, m_HoldsJump = false, m_UsesMouse = false;
    Vec2 m_Mouse;
    Ref<Collider> m_Ground, m_Dropped;
    int m_Jumps = 0;
    double m_LeftGroundAt = -1, m_WantedJumpAt = -1, m_ShotAt = -1;
    float m_FallSpeed = 0;
};
