/*
 * Flies a bullet to its aim along a Bezier path timed by its speed. StartMove takes the present
 * position as the start, so the bullet must be in place before the call; it then picks a look and
 * a path. Fixed steps move it through UpdatePosition until it is near the end point, where EndMove
 * shows an effect. The life time that the caller passes is ignored in favour of a constant.
 */
#include "weapons/bullets/CurveBulletController.h"

#include "engine/draw/Renderers.h"
#include "framework/objects/ObjectUtils.h"

REFLECT_COMPONENT(CurveBulletController, BulletController, FIELDS(), METHODS())

namespace {
constexpr float kLife = 4; // seconds
constexpr float kShortest = 2, kLongest = 20;
constexpr float kWidestBend = 5;
constexpr float kFirstScale = 2;
constexpr float kArrivesWithin = 0.1f;
constexpr float kTrailAlpha = 0xaa / 255.0f;

struct Look {
    BulletColor color;
    std::uint32_t trailStart, trailEnd;
};
constexpr Look kLooks[] = {{BulletColor::blue, 0x0096ff, 0xff00ba},
                           {BulletColor::pink, 0xff00ba, 0x0096ff},
                           {BulletColor::purple, 0xd700ff, 0x0096ff}};

// The square root spreads the points evenly over the area: a value of 0.25 lands at half the
// radius, and the circle inside that is a quarter of the whole.
Vec2 RandomInCircle() { return Vec2::FromAngle(Random::Range(0.0f, 360.0f)) * std::sqrt(Random::Value()); }
}

void CurveBulletController::StartMove(Vec2 target, int bulletIndex, float, bool isScale) {
    ResetData();
    m_StartPos = Position();
    m_TargetPos = target;
    m_BulletIndex = bulletIndex;
    m_TimeLife = kLife;
    m_WeaponData->m_CollideWithGround = false;
    RandomColor();
    MoveByCurve(isScale);
}

void CurveBulletController::RandomColor() {
    const Look& look = kLooks[Random::Range(0, static_cast<int>(std::size(kLooks)))];
    m_WeaponData->m_BulletColor = look.color;
    DoIdle();
    if (!m_Trail) return;
    m_Trail->m_Color = Color::Hex(look.trailStart).WithAlpha(kTrailAlpha);
    m_Trail->m_EndColor = Color::Hex(look.trailEnd).WithAlpha(0);
}

void CurveBulletController::MoveByCurve(bool isScale) {
    CURVE_MOVING = IS_ACTIVE = true;
    const float distance = std::clamp(Vec2::Distance(m_StartPos, m_TargetPos), kShortest, kLongest);
    m_MoveDirect = (m_TargetPos - m_StartPos).Normalized();
    // An aim 30 away is pulled in to 20, and one 0.5 away is pushed out to 2, both on the same
    // line.
    m_TargetPos = m_StartPos + m_MoveDirect * distance;
    const bool isFirst = m_BulletIndex == 0;
    // A control point that lies on the start makes the path straight; any other bends it.
    m_CurvePos = isFirst ? m_StartPos : m_StartPos + RandomInCircle() * kWidestBend;
    // Measured along the straight line, so bent paths take no longer than the straight one: 10
    // units at speed 20 take half a second.
    m_Duration = distance / m_WeaponData->m_BulletSpeed;
    m_SecondsFlown = 0;
    GetObject()->SetLocalScale(isFirst ? kFirstScale : 1);
    GetObject()->SetRotation(m_MoveDirect.Angle());
    if (isScale) Grow();
    if (IsLive()) StartRoutine(IEndMove());
}

void CurveBulletController::OnFixedUpdate() {
    if (IS_ACTIVE && CURVE_MOVING) UpdatePosition();
}

// It ends a step after it has arrived: the last step is its longest, and may be the one that meets the target.
void CurveBulletController::UpdatePosition() {
    if (Vec2::Distance(Position(), m_TargetPos) <= kArrivesWithin) return EndMove();
    m_SecondsFlown += Time::Delta();
    const Vec2 next = CalcPos();
    // The angle needs the old position, so it is set before the move.
    GetObject()->SetRotation((next - Position()).Angle());
    SetPosition(next);
}

Vec2 CurveBulletController::CalcPos() const {
    return MyUtils::Bezier(Clamp01(m_SecondsFlown / m_Duration), m_StartPos, m_CurvePos, m_TargetPos);
}

void CurveBulletController::EndMove() {
    if (IS_ACTIVE) SpawnDamFX(Position(), 1);
    CURVE_MOVING = false;
    BulletController::EndMove();
}
