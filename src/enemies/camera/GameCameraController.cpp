/*
 * Works out how much of the world is visible, puts walls at the edges of that view and sets the
 * camera on a rig that a follower moves. A new width or window shape goes through SetupCamera,
 * which tells the follower and ends in FrameView, where the picture may grow for a hero. In a
 * fixed step the limit comes first, then the rig moves, and the camera is placed last because its
 * height is relative to the rig's. The box around the view ends active bullets that leave it.
 */
#include "enemies/camera/GameCameraController.h"

#include "enemies/camera/MyCamera2DFollow.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/ColliderDetector.h"
#include "weapons/bullets/BulletController.h"

REFLECT_COMPONENT(GameCameraController, Component,
                  FIELDS(m_CameraFollow, m_CamShake, m_Camera, m_WallLeft, m_WallRight, m_WallTop, m_CamBox,
                         m_IsKeepWidth, m_WidthToView, m_HeightToView, m_CanMoveBack, m_LimitMoveHorizontal),
                  METHODS())
REFLECT_COMPONENT(CamBoxController, Component, FIELDS(), METHODS())

namespace {

constexpr float kBeyondView = 4;      // of height
constexpr float kClearOfWalls = 1.4f; // from the view's edge: nearer, they push somebody out of it
constexpr float kZoneSpeed = 5, kZoomSpeed = 20;
constexpr float kUnderThumbs = 0.325f; // of the view's width: so far below its middle ends the picture, at least
constexpr float kFlattestView = 0.53f; // of its width, where a hero jumps
constexpr float kMakesRoomIn = 0.5f;   // seconds

// Takes full extents, so a width of 20 allows 10 to either side, the edge included.
bool IsWithin(Vec2 offset, float width, float height) {
    return std::abs(offset.x) <= width / 2 && std::abs(offset.y) <= height / 2;
}

void PlaceWall(const Ref<Collider>& wall, Vec2 at) {
    if (wall) wall->GetObject()->SetLocalPosition(at);
}
void ShowWallIf(const Ref<Collider>& wall, bool on) {
    if (wall) wall->SetActive(on);
}

}

void GameCameraController::OnCreate() {
    if (!m_CameraFollow) m_CameraFollow = GetComponent<MyCamera2DFollow>();
    if (!m_CamShake) m_CamShake = GetComponentInChildren<CameraControl>();
    if (!m_Camera) m_Camera = GetComponentInChildren<Camera>();
    if (!m_CamBox) m_CamBox = GetComponentInChildren<ColliderDetector>();
    ShowWall(false);
}

void GameCameraController::OnStart() {
    // Starts at its final value, so that the picture doesn't slide when the mission begins.
    m_ThumbRoom = m_HasThumbs ? 1 : 0;
    SetupCamera();
    SetCanMoveBack(m_CanMoveBack);
}

// ---- what is visible

float GameCameraController::HeightFor(float width) const {
    const Vec2 window = Screen::Canvas();
    // A width of 20 in a window of 1600 by 800 gives a height of 10.
    return m_IsKeepWidth ? width * window.y / window.x : m_HeightToView;
}

void GameCameraController::SetupCamera() {
    m_HeightToView = HeightFor(m_WidthToView);
    if (m_CameraFollow) m_CameraFollow->SetView(m_WidthToView, m_HeightToView);
    PlaceWall(m_WallLeft, {-m_WidthToView / 2, 0});
    // For a width of 20 the factor 1 puts it 10 to the right of the middle, and 1.5 puts it at 20.
    PlaceWall(m_WallRight, {m_WidthToView * (m_LimitMoveHorizontal - 0.5f), 0});
    PlaceWall(m_WallTop, {0, m_HeightToView / 2});
    FrameView();
}

// Only what is seen changes: walls, zones and enemies keep to the usual view.
void GameCameraController::FrameView() {
    // With a hero, a view of 20 by 8 is drawn 10.6 high, and its width grows by the same factor to
    // 26.5.
    m_PictureHeight = m_Framing.HasHero() ? std::max(m_HeightToView, kFlattestView * m_WidthToView) : m_HeightToView;
    const float width = m_WidthToView * m_PictureHeight / m_HeightToView;
    if (m_CamBox) m_CamBox->SetupRangeDetect(width / 2, (m_PictureHeight + kBeyondView) / 2);
    if (m_Camera) m_Camera->m_OrthographicSize = m_PictureHeight / 2;
    if (Time::Scale() > 0) return; // then the next step does it
    // While time stands still, smoothing would stay at the old height, so the remembered one is
    // dropped first.
    m_Framing.Leap();
    PlacePicture();
}

void GameCameraController::PlacePicture() {
    if (!m_Camera) return;
    // At a width of 20 and a picture height of 10 this is 6.5 - 5 = 1.5: with full room for thumbs
    // the usual middle lies 1.5 lower.
    const float middle = Position().y, higher = std::max(0.0f, kUnderThumbs * m_WidthToView - m_PictureHeight / 2);
    m_Camera->GetObject()->SetLocalPosition(
        {0, m_Framing.Follow(middle - higher * m_ThumbRoom, m_PictureHeight) - middle});
}

void GameCameraController::ShowHero(HeroController* hero) {
    m_Framing.SetHero(hero);
    FrameView();
}

void GameCameraController::SetCameraWidth(float width, float speed) {
    m_SpeedZoomCamera = speed;
    m_WantedWidth = width;
}
// Counts from the zone's width, not from the present one, so repeated calls don't add up: factor 2
// on a zone of 20 always asks for 10.
void GameCameraController::ZoomCamera(float factor) { SetCameraWidth(m_CamProps->m_CameraWidth / factor, kZoomSpeed); }

void GameCameraController::OnUpdate() {
    const float was = m_WidthToView;
    if (m_WantedWidth > 0) m_WidthToView = MoveTowards(was, m_WantedWidth, m_SpeedZoomCamera * Time::RealDelta());
    if (m_WidthToView == m_WantedWidth) m_WantedWidth = 0;
    // Compared in each frame, so a resized window is noticed without being announced. If the width
    // isn't kept, HeightFor returns the stored height and this stays false.
    const bool hasWindowChanged = m_HeightToView != HeightFor(m_WidthToView);
    if (m_WidthToView != was || hasWindowChanged) SetupCamera();
    const float room = MoveTowards(m_ThumbRoom, m_HasThumbs ? 1 : 0, Time::RealDelta() / kMakesRoomIn);
    // The exchange stores the new room and returns the old one, so the view is framed again only
    // while the room changes.
    if (std::exchange(m_ThumbRoom, room) != room) FrameView();
}

bool GameCameraController::CheckPointInsideScreen(float x, float y, float margin) const {
    // The margin is added on both sides, hence twice.
    return IsWithin(Vec2{x, y} - Position(), m_WidthToView + 2 * margin, m_HeightToView + kBeyondView + 2 * margin);
}
bool GameCameraController::CheckPointInsideCamera(float x, float y) const {
    return IsWithin(Vec2{x, y} - Position(), m_WidthToView, m_HeightToView);
}
bool GameCameraController::Shows(const Component& somebody) const {
    constexpr Vec2 kFeet{0, 0.1f}, kHead{0, 1.7f}; // who stands on the lower edge is still seen
    // A view 20 wide leaves 17.2, that is 8.6 to either side of the middle.
    const float width = m_WidthToView - 2 * kClearOfWalls;
    return IsWithin(somebody.Position() + kFeet - Position(), width, m_HeightToView) &&
           IsWithin(somebody.Position() + kHead - Position(), width, m_HeightToView);
}

// ---- settings

void GameCameraController::SetCameraProperties(const CameraProperty& settings) {
    // SetupCameraProps passes the very object that m_CamProps holds. This assignment may release
    // it, so the lines below read the copy and not the argument.
    m_CamProps = settings.Clone();
    if (m_CameraFollow) m_CameraFollow->SetProperties(*m_CamProps);
    SetCanMoveBack(m_CamProps->m_CanMoveBack);
    SetCameraWidth(m_CamProps->m_CameraWidth, kZoneSpeed);
    // Needs the ratios that SetProperties has just stored. If there is no way back, UpdateLimit
    // then raises this limit to the rig's position.
    if (m_CameraFollow) m_CameraFollow->UpdateMinPos();
    UpdateLimit();
}

void GameCameraController::SetDamping(float seconds) { m_CameraFollow->SetDamping(seconds); }

// ---- whom it follows, and how far

void GameCameraController::StartFollow(Object* target) {
    // A fixed follower ignores a new target, but it is still kept here, where SetCanMoveBack
    // compares it with the left wall.
    m_TargetFollow = target;
    m_CameraFollow->StartFollow(target);
}
void GameCameraController::JumpToTarget() {
    // The rig has to jump first, because PlacePicture measures the camera's height from it.
    m_CameraFollow->ForceUpdateOffset();
    m_Framing.Leap();
    PlacePicture();
}
// Without a follower there is nothing to wait for, so it counts as following.
bool GameCameraController::IsFollowing() const { return !m_CameraFollow || m_CameraFollow->IsFollowing(); }
void GameCameraController::SetFixed(bool on) { m_CameraFollow->SetFixed(on); }
void GameCameraController::HoldHeight() { m_CameraFollow->HoldHeight(); }
void GameCameraController::StopFollow() {
    m_TargetFollow = nullptr;
    m_CameraFollow->StopFollow();
}

void GameCameraController::OnFixedUpdate() {
    UpdateLimit();
    if (m_CameraFollow) m_CameraFollow->UpdateOffset();
    PlacePicture();
}
// Without a way back the limit follows the camera.
void GameCameraController::UpdateLimit() {
    if (!m_CameraFollow) return;
    m_CameraFollow->EnableLimit(!m_CanMoveBack);
    // The limit only rises here: at 3 with the rig at 5 it becomes 5, and with the rig at 2 it
    // stays 3.
    if (!m_CanMoveBack && m_CameraFollow->Limit() < Position().x) SetCamLimitToCurPos();
}
void GameCameraController::SetCamLimitToCurPos() { m_CameraFollow->SetLimit(Position().x); }

void GameCameraController::SetCanMoveBack(bool can) {
    m_CanMoveBack = can;
    // Somebody still to the left of the wall would be shut out of the view by it, so it stays off
    // until he is past it.
    const bool isTargetInside = m_TargetFollow && m_WallLeft && m_TargetFollow->Position().x > m_WallLeft->Position().x;
    ShowWallIf(m_WallLeft, isTargetInside && !can);
    UpdateLimit();
}

void GameCameraController::ShowWall(bool on) {
    ShowWallIf(m_WallLeft, on);
    ShowWallIf(m_WallRight, on);
    ShowWallIf(m_WallTop, false);
}

void GameCameraController::StopLock() {
    m_CameraFollow->StopLockX();
    ShowWallIf(m_WallRight, false);
    ShowWallIf(m_WallTop, false);
    // Decides anew about the left wall, which depends on where the target is now.
    SetCanMoveBack(m_CanMoveBack);
}

// ---- the box around the view

void CamBoxController::OnCreate() { GetObject()->SetTag(GameTag::CAM_BOX); }

void CamBoxController::OnTriggerExit(Collider& other) {
    if (other.GetObject()->Tag() != GameTag::BULLET) return;
    auto* bullet = other.GetComponent<BulletController>();
    if (bullet && bullet->IS_ACTIVE) bullet->ForceDestroy();
}
