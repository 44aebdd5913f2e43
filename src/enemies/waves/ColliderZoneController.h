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
