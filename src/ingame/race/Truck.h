#pragma once
#include "enemies/shots/ZombieBomb.h"

class AutoSpawnBombTrap;

// Drives ahead of the jet and throws barrels at it. When the race is won, it breaks down and is left behind.
class Truck : public Component {
    COMPONENT(Truck)
public:
    Ref<AutoSpawnBombTrap> m_BombSpawner;
    List<Ref<Skeleton>> m_ListBoomFX;

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    void OnMissionComplete() { DoDie(); }
    void OnMissionFail() { StopAttack(); }
    void StopAttack();
    void DoDie();
    Routine IExplode(Ref<Skeleton> explosion, float delay);
    void MoveBack();

    Ref<Object> m_PhysicsCollider;
    Ref<Object> m_BoomFXParent;
    Ref<Skeleton> m_AnimTruck;
};

// The truck's barrel. It blinks from the throw on.
class TruckBomb : public Keg {
    COMPONENT(TruckBomb)
public:
    void LoadConfig() override { LoadRow("TruckBomb"); }
    void DoDrop(Vec2 position) override;
    void Warning();
};
