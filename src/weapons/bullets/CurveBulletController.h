#pragma once
#include "weapons/bullets/BulletController.h"

// The first bullet of a shot flies straight and large, the others in arcs, through the ground; all meet at the aim.
class CurveBulletController : public BulletController {
    COMPONENT(CurveBulletController)
public:
    void StartMove(Vec2 target, int bulletIndex, float timeLife, bool isScale) override;
    void EndMove() override;

protected:
    void OnFixedUpdate() override;

private:
    void RandomColor();
    void MoveByCurve(bool isScale);
    void UpdatePosition();
    Vec2 CalcPos() const;

    Vec2 m_StartPos, m_CurvePos;
    float m_Duration = 1, m_SecondsFlown = 0;
    bool CURVE_MOVING = false;
};
