#pragma once

class Particles;

// A block of ground that a boss sinks and raises. Its place is the middle of its upper edge.
class MovableGround : public Component {
    COMPONENT(MovableGround)
public:
    enum class MoveType : std::int32_t { AutoMove, ManualMove };

    float m_OriginPosY = 0; // where it rests
    bool m_CanMove = false, m_IsMoving = false;
    Vec2 m_TargetMove;

    void StartMove(float timeStable, float timeHide, MoveType moveType); // sinks and rises, again and again
    void StartMove(float targetX, float targetY, float speed);           // not where it is that high already
    void StopMove();
    void StartShake();

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    void AutoMove();
    void SetOff();
    void Arrive();

    float m_TimeStable = 10, m_TimeHide = 5; // seconds at rest, and sunk
    Ref<Particles> m_Smoke;
    MoveType m_MoveType = MoveType::AutoMove;
    float m_SpeedMove = 0.8f;
    float m_TimeShakeCam = 3, m_CountTimeShakeCam = 0; // seconds: of shaking left, until the next shake
};
