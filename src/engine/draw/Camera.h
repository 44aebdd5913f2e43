#pragma once
#include "engine/core/Component.h"

// What the world is seen through. The first active one counts.
class Camera : public Component {
    COMPONENT(Camera)
public:
    float m_OrthographicSize = 5; // half the visible height in world units
    Color m_Background = Color::Hex(0x101726);

    static Camera* Main();
    Vec2 ScreenToWorld(Vec2 canvas) const; // canvas units, origin at the lower left
    Vec2 WorldToScreen(Vec2 world) const;
    Rect View() const; // what is visible, in the world
    Affine WorldToCanvas() const;
    // The same for drawing, which sees it between two fixed steps.
    Rect DrawnView() const;
    Affine DrawnWorldToCanvas() const;

protected:
    void OnEnable() override;
    void OnDisable() override;
};
