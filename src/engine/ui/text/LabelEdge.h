#pragma once
#include "engine/core/Component.h"

// A line around the letters of the label on its object, so that it can be read before any background.
class LabelEdge : public Component {
    COMPONENT(LabelEdge)
public:
    float m_EdgeWidth = 3;
    Color m_EdgeColor = Color::Hex(0x1b1020);
};
