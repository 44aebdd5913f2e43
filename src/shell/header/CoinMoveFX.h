#pragma once
#include <functional>

#include "engine/ui/UI.h"

// One icon of a burst: it jumps out, rests, and flies to its counter. In real time, for rewards also come in a pause.
class CoinMoveFX : public Component {
    COMPONENT(CoinMoveFX)
public:
    std::function<void(float)> m_OnMoveFinish;

    void Fly(Vec2 from, Vec2 to, float delay); // places on the canvas

private:
    void JumpOut();
    void Finish();

    float m_Duration = 0.5f; // of the flight to the counter
    Vec2 m_StartPos, m_TargetMove, m_OriginScale;
};
