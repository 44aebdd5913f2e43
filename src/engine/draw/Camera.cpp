#include "engine/draw/Camera.h"

#include "engine/draw/Screen.h"
#include "engine/draw/Stage.h"

REFLECT_COMPONENT(Camera, Component, FIELDS(m_OrthographicSize, m_Background), METHODS())

void Camera::OnEnable() { Stage::Get().cameras.push_back(this); }
void Camera::OnDisable() { std::erase(Stage::Get().cameras, Ref<Camera>(this)); }

Camera* Camera::Main() {
    const auto& cameras = Stage::Get().cameras;
    return cameras.empty() ? nullptr : cameras.front().Get();
}

Affine Camera::WorldToCanvas() const {
    const Vec2 canvas = Screen::Canvas();
    const float scale = canvas.y / 2 / std::max(m_OrthographicSize, 1e-3f);
    const Affine view = Affine::Of(Position(), GetObject()->Rotation(), {1, 1});
    return Affine::Of(canvas / 2, 0, {scale, scale}) * view.Inverse();
}
Vec2 Camera::ScreenToWorld(Vec2 canvas) const { return WorldToCanvas().Inverse().Point(canvas); }
Vec2 Camera::WorldToScreen(Vec2 world) const { return WorldToCanvas().Point(world); }

Rect Camera::View() const {
    const Vec2 canvas = Screen::Canvas(), half = canvas * (m_OrthographicSize / canvas.y);
    return {Position().x - half.x, Position().y - half.y, half.x * 2, half.y * 2};
}

Rect Camera::DrawnView() const {
    const Rect view = View();
    const Vec2 lag = GetObject()->DrawnLag();
    return {view.x + lag.x, view.y + lag.y, view.w, view.h};
}
Affine Camera::DrawnWorldToCanvas() const { return WorldToCanvas() * Affine::Shift(-GetObject()->DrawnLag()); }
