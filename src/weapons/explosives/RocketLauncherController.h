#pragma once
#include "data/models/WeaponModel.h"
#include "weapons/explosives/RocketController.h"

class HeroController;
class Skeleton;

// A hero's rocket: straight on over its range, faster and faster, then or at the first contact it explodes.
class RocketLauncherController : public RocketController {
    COMPONENT(RocketLauncherController)
public:
    Ref<HeroController> m_Hero;                                         // without one it hurts no heroes
    Shared<WeaponModel> m_WeaponData = std::make_shared<WeaponModel>(); // the template's
    float m_Dam = 0;
    Ref<Skeleton> m_SkeletonAnim;

    using RocketController::StartMove;
    void StartMove(Vec2 target);
    void ForceDestroy();
    void EndMove();

    virtual void UpdateRenderOrder();
    virtual void ResetData();
    virtual void DoStartMove() { StartMove(); }
    virtual void ReUpdateRenderOrder(); // a new one is drawn further back for a moment
    virtual void DoIdle();
    virtual Text GetAnimName(const Text& name) const { return name; }
    virtual void DoAnimBoom();
    void DoBoom() override;

protected:
    void OnFixedUpdate() override;
    void OnTriggerEnter(Collider& other) override;
    bool IsTriggeredBy(Collider& other) const;
    void PlayOnly(const Ref<Skeleton>& figure, const Text& animation, bool isLoop);

    int m_DamInstanceID = 0;
    float m_DamRadius = 2;
    Vec2 m_MoveDirect;
    Ref<Collider> m_Collider;
    Vec2 m_PosStart, m_TargetPos; // of the flight

private:
    void DoDamage();

    float m_SecondsFlown = -1; // below 0 it doesn't fly by itself
};

// A blast on the spot.
class RetreatController : public RocketLauncherController {
    COMPONENT(RetreatController)
public:
    void StartBoom();
    Text GetAnimName(const Text&) const override { return "ef_fire_ruzuzo"; }
};
