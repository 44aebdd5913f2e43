#pragma once
#include "engine/core/Object.h"

class LineRenderer;

// A line between two markers: aim lines.
class LineController : public Component {
    COMPONENT(LineController)
public:
    Ref<Object> m_PointStart, m_PointEnd;
    Ref<LineRenderer> m_Line;

    void UpdateLine();

protected:
    void OnStart() override;
    void OnLateUpdate() override { UpdateLine(); }

private:
    bool m_CastByLength = false; // half of m_Length times as long as the markers are apart
    float m_Length = 20;
};
