#pragma once
#include "framework/objects/Event.h"

// The entrance of a zone: tells when the hero comes and goes.
class ColliderZoneController : public Component {
    COMPONENT(ColliderZoneController)
public:
    Event<> m_OnHeroJoinZone, m_OnHeroLeftZone;

    void SetArea(Vec2 center, float halfWidth, float halfHeight); // from the zone's place

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
};

// Tells the analytics, once, how far the hero has come.
class PosTrigger : public Component {
    COMPONENT(PosTrigger)
public:
    int m_Number = 0; // from the left, from 1

protected:
    void OnTriggerEnter(Collider& other) override;
};

// Numbers the points below it from left to right.
class PosTriggerManager : public Component {
    COMPONENT(PosTriggerManager)
public:
    std::vector<Ref<PosTrigger>> m_ListPos;

    void UpdateListPos();
};

// The hero comes back here after a fall, once he has touched it.
class RespawnPoint : public Component {
    COMPONENT(RespawnPoint)
protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;
};
