/*
 * Tells whether a point lies in or near the camera's view.
 */
#include "enemies/GameCameraController.h"

REFLECT_COMPONENT(GameCameraController, Component, FIELDS(m_WidthToView, m_HeightToView, m_CamShake), METHODS())

constexpr float kBeyondView = 4; // of height

static bool IsWithin(Vec2 offset, float width, float height) {
    return std::abs(offset.x) <= width / 2 && std::abs(offset.y) <= height / 2;
}

// The margin counts on both sides: a 20 by 10 view with margin 1 reaches 11 sideways and 8 up or
// down.
bool GameCameraController::CheckPointInsideScreen(float x, float y, float margin) const {
    return IsWithin(Vec2{x, y} - Position(), m_WidthToView + 2 * margin, m_HeightToView + kBeyondView + 2 * margin);
}
bool GameCameraController::CheckPointInsideCamera(float x, float y) const {
    return IsWithin(Vec2{x, y} - Position(), m_WidthToView, m_HeightToView);
}
