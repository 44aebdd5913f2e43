#pragma once
#include "engine/physics/Collider.h"

// A box that feels what comes into it, on behalf of somebody else.
class ColliderDetector : public Component {
    COMPONENT(ColliderDetector)
public:
    Ref<BoxCollider> m_BoxCollider;
    std::function<void(Collider&)> m_OnTriggerEnter2D, m_OnTriggerExit2D;

    void SetupRangeDetect(float x, float y);
    void SetupRangeDetect(float range) { SetupRangeDetect(range, range); }

protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    float m_RangeDetectX = 6, m_RangeDetectY = 10; // half its size
};
