#pragma once
#include "enemies/camera/CameraControl.h"
#include "enemies/camera/Framing.h"
#include "enemies/waves/LevelData.h"

class Camera;
class ColliderDetector;
class MyCamera2DFollow;

// The rig that a mission's camera rides on: what is visible, the walls that keep the hero in view, and the settings of
// the zone that he is in.
class GameCameraController : public Component {
    COMPONENT(GameCameraController)
public:
    Ref<Object> m_TargetFollow;
    Ref<CameraControl> m_CamShake;
    Ref<Camera> m_Camera;
    Ref<Collider> m_WallLeft, m_WallRight;
    float m_WidthToView = 20, m_HeightToView = 10; // what is visible, in world units
    bool m_CanMoveBack = true;                     // to the left
    Shared<CameraProperty> m_CamProps = std::make_shared<CameraProperty>();

    void SetupCamera(); // once the width has changed
    void SetCameraProperties(const CameraProperty& settings);
    void SetupCameraProps() { SetCameraProperties(*m_CamProps); } // again
    void SetCanMoveBack(bool can);
    void SetCameraWidth(float width, float speed); // little by little, also in a pause
    void ZoomCamera(float factor);
    void SetDamping(float seconds);
    void StartFollow(Object* target);
    void StopFollow();
    bool IsFollowing() const;
    void JumpToTarget();    // whom it follows, it shows at once
    void SetFixed(bool on); // it stays where it is, whomever it follows
    void HoldHeight();      // of now, until the next settings
    void ShowWall(bool on);
    void StopLock();
    void SetCamLimitToCurPos();

    // He stays in the picture, and a flat window shows more on all sides.
    void ShowHero(HeroController* hero);
    void MakeRoomForThumbs(bool on) { m_HasThumbs = on; } // with sticks on the screen the ground is seen above them

    void ShakeCam(float intensity, int shakes, float speed) { m_CamShake->Shake(intensity, shakes, speed); }
    bool CheckPointInsideScreen(float x, float y, float margin) const; // a little more than the view
    bool CheckPointInsideCamera(float x, float y) const;
    bool Shows(const Component& somebody) const; // from head to foot, and clear of the walls

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnFixedUpdate() override;
    void OnUpdate() override;

private:
    void UpdateLimit();
    float HeightFor(float width) const;
    void FrameView();
    void PlacePicture();

    Ref<MyCamera2DFollow> m_CameraFollow;
    Ref<Collider> m_WallTop;
    Ref<ColliderDetector> m_CamBox;  // around the view; heroes' bullets end there
    bool m_IsKeepWidth = true;       // the height follows from the window's shape
    float m_SpeedZoomCamera = 5;     // units of width a second
    float m_LimitMoveHorizontal = 1; // where the right wall stands: 1 at the view's edge
    float m_WantedWidth = 0;         // 0: no change going on
    bool m_HasThumbs = false;
    float m_ThumbRoom = 0;      // 0 to 1, while the view changes
    float m_PictureHeight = 10; // of what is seen
    Framing m_Framing;
};

// On the box around the view: a hero's bullet that leaves it is gone.
class CamBoxController : public Component {
    COMPONENT(CamBoxController)
protected:
    void OnCreate() override;
    void OnTriggerExit(Collider& other) override;
};
