#pragma once
#include "framework/objects/Event.h"
#include "heroes/body/RespawnPlace.h"
#include "heroes/body/SpeedBuffs.h"

class Body;
class FXHeroTrail;
class HeroController;
class OnPlatformDetect;
class Skeleton;

// How a hero runs, jumps, drops, falls, lands and flies by parachute, where it faces, and what makes it faster or
// slower. HeroJump.cpp holds all that leaves the ground.
class HeroLegs : public Component {
    COMPONENT(HeroLegs)
public:
    // ---- orders
    void DoStartMove(MoveDirect direction);
    void DoEndMove();
    void DoAutoMove(MoveDirect direction); // it runs by itself until somebody has the control
    void DoIdle(bool isForced = false);
    void DoJump();
    void DoJumpDown();
    void DoCrouchStart();
    void DoCrouchEnd();
    void DoFlyParachuteStart();
    void DoFlyParachuteEnd();
    void HideParachute();
    void SetDirectMove(MoveDirect direction) { m_MoveDirect = direction; } // without turning
    void Face(MoveDirect direction);
    void DoUpdateDirectToward(); // to where it is steered
    void StartMoveBack(float duration);
    void SetCanMove(bool can) { m_CanMove = can; }
    void SetRespawnPos(Vec2 position, bool isForced); // unforced, only where the old one is out of sight
    void ComeBack();                                  // to the ground below that place
    void ApplySpeedBuff(const Text& nameCode, float share, float duration);
    void ApplySpeedItem();

    // ---- for skills and scenes that move it in their own way
    void SetVelocity(Vec2 velocity);
    void SetGravity(bool on);
    void SetSimulated(bool on);

    // ---- questions
    bool IsOnGround() const;
    bool IsRunning() const { return m_IsRunning; }
    bool IsFlying() const { return m_IsFlying; } // by parachute
    bool IsRollingJump() const;
    bool CanMove() const;
    MoveDirect Heading() const { return m_MoveDirect; } // as ordered
    MoveDirect TowardDirect() const { return m_TowardDirect; }
    Vec2 Velocity() const;
    Vec2 JumpSpeed() const { return {m_JumpSpeedX, m_JumpSpeedY}; }
    float MoveSpeed() const { return m_MoveSpeed; }
    float SpeedBuff() const { return m_SpeedBuff; } // a share that is added on the ground
    int JumpCount() const { return m_JumpCount; }   // since it stood on the ground
    Vec2 RespawnPos() const { return m_RespawnPlace.Get(); }
    Object* Shadow() const { return m_Shadow.Get(); }

    // ---- news
    Event<> m_OnStartMove, m_OnMoveEnd; // told to stop
    Event<> m_OnJump, m_OnDoubleJump, m_OnJumpDown, m_OnLand;

    // ---- for its hero
    void SetHero(HeroController& hero);
    void LoadHeroData();
    void TakeOrders(); // it can run, and no longer does so by itself
    void StandOrFall(bool isForced);
    void Update();
    void StandStill();
    void StopRunning() { m_IsRunning = false; }
    bool IsMoveBack() const { return m_IsMoveBack; }
    virtual void UpdateDirectToward();
    virtual void OnFall();
    virtual void HideShadow();
    void ShowShadow();
    void Flip(); // the figure, to where it faces
    void StandOnShow();
    void ResetSpeedBuff();
    void DropAll(); // at death

protected:
    virtual void CalcJumpSpeed();
    virtual float GetSpeedScaleByDirect() const { return 1; }

    HeroController* m_Hero = nullptr;
    MoveDirect m_MoveDirect = MoveDirect::None;
    MoveDirect m_TowardDirect = MoveDirect::Right;
    bool m_IsMoveBack = false; // it faces the other way
    float m_JumpSpeedX = 3, m_JumpSpeedY = 10;

private:
    void UpdateMovingAuto();
    void UpdateDetectOnTheAir();
    void UpdateMoving();
    void Run(bool isOnGround);
    void MoveAt(float speed); // sideways
    bool UpdateOnGround();
    bool UpdateMoveBack();
    void UpdateParachuteFlying();
    void EndPushBack();

    bool CheckCanJump() const;
    void ApplyJumpVelocity(float ratio);
    void OnJumpDownFinish();
    void IgnorePlatforms(bool ignore);
    void SpawnTrail(void (FXHeroTrail::*play)());

    void OnTakeOff();
    void OnLanding();
    bool HasLanded() const;
    bool IsAboveGround() const;
    void StandUp();
    bool IsShadowShown() const;
    void CheckShowShadow();
    void CheckSpeedBuff();

    static constexpr float kFastestRise = 1.2f; // times the speed of a jump
    static constexpr float kRests = 0.1f;       // below this speed it lies on something

    Ref<Body> m_RigidBody;
    Ref<Collider> m_PhysicsCollider;
    Ref<OnPlatformDetect> m_OnPlatformDetect;
    Ref<Object> m_Shadow, m_FXSpeedUp;
    Ref<Skeleton> m_AnimParachute;

    bool m_CanMove = false;
    bool m_AutoMove = false;
    bool m_IsRunning = false;
    bool m_IsFlying = false;
    bool m_NeedCheckLand = false;
    int m_JumpCount = 0;
    float m_MoveSpeed = 0;
    float m_SpeedBuff = 0;
    float m_TimeJump = 0.85f; // of a whole jump, in seconds
    float m_GravityScale = 3;
    float m_ScaleHitBoxRoll = 0.5f; // its height
    SpeedBuffs m_ListSpeedBuff;
    RespawnPlace m_RespawnPlace;
    std::vector<Ref<Collider>> m_ListGroundCollider; // that it drops through
    std::optional<double> m_TimeTakeOff;
    double m_TimeLanding = -1;
};
