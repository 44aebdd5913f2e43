#pragma once
#include "engine/core/Object.h"
#include "engine/draw/Batch.h"
#include "engine/ui/layout/UIRect.h"

// What an element shows. It takes the pointer's hits when it blocks.
class Graphic : public Component {
    COMPONENT(Graphic)
public:
    Color m_Color;
    bool m_BlocksPointer = true;

    virtual void Draw(Batch& /*batch*/, const Affine& /*toCanvas*/, float /*groupAlpha*/) const {}
    // The size that its content wants within this width (0: any); zero when it doesn't mind.
    virtual Vec2 PreferredSize(float /*maxWidth*/) const { return {}; }
    void SetColor(Color c) { m_Color = c; }
    void SetAlpha(float a) { m_Color.a = a; }

protected:
    void OnCreate() override; // makes sure that there is a UIRect
};
