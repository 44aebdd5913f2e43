#pragma once
#include <functional>

class Particles;

// Follows the hero through a level and kills whom it touches. Only the one in play is seen; its copies come behind it,
// one for each revive.
class ChasingHazard : public Component {
    COMPONENT(ChasingHazard)
public:
    bool IS_MAIN = false; // in play
    Ref<Object> m_Render;
    float m_Speed = 3;
    float m_Within = 0;     // falls back no further, but hurries until the hero sees it again; 0: it never hurries
    float m_DelayStart = 0; // seconds from the mission's start

    void SetToMain(std::function<void()> onLeavesPlay, float delay);
    virtual Vec2 Front() const { return Position(); }

protected:
    void OnCreate() override;
    void OnDestroy() override;
    void OnTriggerEnter(Collider& other) override;

    virtual void SetOff() = 0;
    virtual void Stop();
    virtual void Show() { m_Render->SetActive(true); }
    virtual bool IsDeadly() const { return IS_MAIN; }
    virtual void Touch(Collider& other) = 0; // kills it, if it is the hero
    float ChoosePace(Vec2 heading);

    bool m_Hurries = false; // from far behind

private:
    void OnMissionStart();
    void OnHeroRevive();
    void BecomeMain();

    std::function<void()> m_OnDestroyed;
};

// Rolls to the right over the ground.
class SnowBall : public ChasingHazard {
    COMPONENT(SnowBall)
public:
    bool IS_ACTIVE = false; // driven and deadly

    Vec2 Front() const override;

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;
    void SetOff() override;
    void Stop() override;
    void Show() override;
    bool IsDeadly() const override { return IS_ACTIVE; }
    void Touch(Collider& other) override;

private:
    void CheckSpeed();
    Routine IRumble();

    Ref<Body> m_RigidBody;
    Ref<Particles> m_FXSnow;
    bool m_Waits = false; // for who has fallen
    float timeCount = 0;  // seconds since the last look at its speed
};

// Follows its route through everything.
class FireWall : public ChasingHazard {
    COMPONENT(FireWall)
public:
    bool IS_ACTIVE = false; // it has set off
    List<Vec2> m_MovePath;  // in the world, from where it stands

protected:
    void OnCreate() override;
    void OnUpdate() override;
    void SetOff() override;
    void Stop() override;
    void Touch(Collider& other) override;

private:
    void OnMissionComplete() { Stop(); }
    void OnMissionFail() { Stop(); }
    Routine IRoar();
    bool LeavesRoom(Vec2 heading) const;

    std::size_t m_Reached = 0; // points of its route
};

// Makes the copies of the chaser below it, and brings the next one into play when the hero is revived.
class ChaserManager : public Component {
    COMPONENT(ChaserManager)
public:
    float m_DeltaTime;                      // seconds from one copy to the next
    std::vector<Ref<ChasingHazard>> m_List; // the first is in play

    explicit ChaserManager(float apart = 0, float takesOverAfter = 0)
        : m_DeltaTime(apart), m_TakesOverAfter(takesOverAfter) {}

protected:
    void OnStart() override;

private:
    void BringIntoPlay();

    float m_TakesOverAfter; // seconds
};

class SnowBallManager : public ChaserManager {
    COMPONENT(SnowBallManager)
public:
    SnowBallManager() : ChaserManager(4, 1) {}
};

class FireWallManager : public ChaserManager {
    COMPONENT(FireWallManager)
public:
    FireWallManager() : ChaserManager(15, 0.2f) {}
};
