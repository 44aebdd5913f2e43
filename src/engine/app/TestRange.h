#pragma once
#include "engine/core/Object.h"

class AudioSource;
class Body;
class Skeleton;

// A place that shows the engine's parts at work: a figure runs, jumps, drops through platforms and shoots at a target.
// It plays by itself until a key is pressed.
class TestRange : public Component {
    COMPONENT(TestRange)
public:
    Ref<Object> m_Popup, m_Hero, m_Camera;

    void ShowPopup();
    void HidePopup();

protected:
    void OnStart() override;
    void OnLateUpdate() override;
};

class RangeHero : public Component {
    COMPONENT(RangeHero)
public:
    Ref<Skeleton> m_Figure;
    Ref<Object> m_Target;
    float m_Speed = 4, m_JumpSpeed = 13;

protected:
    void OnStart() override { StartRoutine(PlayByItself()); }
    void OnFixedUpdate() override;

private:
    struct Wish {
        float run = 0;
        bool jumps = false, drops = false, shoots = false;
    };
    Routine PlayByItself();
    static Wish ReadKeys();
    bool IsStanding() const;
    void Move(const Wish& wish);
    void Animate(const Wish& wish);
    void Shoot();
    void DropThrough(bool on);
    void StandAgain() { DropThrough(false); }

    Wish m_Wish; // while it plays by itself
    bool m_IsPlayed = false;
    double m_NextShot = 0;
};

class RangeBullet : public Component {
    COMPONENT(RangeBullet)
public:
    Vec2 m_Velocity;

protected:
    void OnFixedUpdate() override;
    void OnTriggerEnter(Collider& other) override;
};

class RangeTarget : public Component {
    COMPONENT(RangeTarget)
public:
    Ref<Skeleton> m_Figure;
    int m_Hits = 8; // until it falls

    bool Hit(); // false: it lies already

protected:
    void OnStart() override { Rise(); }

private:
    void Rise();
    int m_Left = 0;
};
