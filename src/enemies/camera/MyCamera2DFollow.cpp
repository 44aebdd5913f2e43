/*
 * Brings a rig to its target plus an offset with a damped spring, deciding for x and y separately
 * whether to move. An axis rests while the target stays within its free zone; once outside, it
 * catches up until it is near. A locked axis goes to its stored place and is then held. The
 * controller has to set the view's size and the zone's properties, as the offset and free zones
 * are shares of them.
 */
#include "enemies/camera/MyCamera2DFollow.h"

#include "enemies/waves/LevelData.h"

REFLECT_COMPONENT(MyCamera2DFollow, Component, FIELDS(m_MinPos, m_MaxPos), METHODS())

namespace {

constexpr float kCatchUpTime = 0.3f, kCaughtUp = 0.1f;
constexpr float kWayBack = 15; // from where the target is when a zone begins

// What one direction of the follower knows in a step.
struct Axis {
    // These refer to the follower's own flags, so what a step decides is still known in the next
    // one.
    bool &isCatchingUp, &isDone;
    bool isLocked;
    float goal, offset, freedom, from;

    // A lock sets the goal only while the axis catches up; afterwards StartStep holds the rig,
    // whatever the target does.
    Axis(bool& catchingUp, bool& done, bool locked, float lockedAt, float target, float off, float free, float rig)
        : isCatchingUp(catchingUp),
          isDone(done),
          isLocked(locked),
          goal(locked && catchingUp ? lockedAt : target),
          offset(off),
          freedom(free / 2),
          from(rig) {}

    // In a view 10 high with a share of 0.5 the rig may be up to 2.5 off its wanted place.
    bool IsOutside() const { return std::abs(goal - from + offset) >= freedom; }
    bool StartStep() { // whether it stays where it is
        const bool isHeld = isLocked || (!IsOutside() && !isCatchingUp);
        if (IsOutside()) isCatchingUp = true;
        return isHeld && isDone;
    }
    bool EndStep() { // whether it has caught up just now
        const bool hasCaughtUp = isCatchingUp && !isDone && std::abs(goal - from) <= kCaughtUp;
        if (hasCaughtUp) isDone = true;
        isCatchingUp = !hasCaughtUp && (isCatchingUp || IsOutside());
        return hasCaughtUp;
    }
};

// A critically damped spring.
Vec2 SmoothDamp(Vec2 from, Vec2 to, Vec2& velocity, float smoothTime, float step) {
    const float stiffness = 2 / std::max(smoothTime, 1e-4f), x = stiffness * step;
    // Approximates e to the power of -x without calling exp: for x = 1 it is 1 / 2.715, or 0.368.
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const Vec2 way = from - to, push = (velocity + way * stiffness) * step;
    velocity = (velocity - push * stiffness) * decay;
    const Vec2 next = to + (way + push) * decay;
    // A positive product means that the step went past the goal. It then ends there without speed,
    // else it would swing back.
    if (Vec2::Dot(to - from, next - to) <= 0) return next;
    velocity = {};
    return to;
}

}

void MyCamera2DFollow::OnStart() {
    m_ReFollowX = m_ReFollowY = true;
    GetObject()->SetParent(nullptr);
}

void MyCamera2DFollow::StartFollow(Object* target) {
    if (m_IsFixedCam) return;
    m_EnableFollow = true;
    m_FollowXDone = m_FollowYDone = false;
    m_Target = target;
}

void MyCamera2DFollow::SetView(float width, float height) {
    m_CamW = width;
    m_CamH = height;
}

// What they lock stays where the target is now.
void MyCamera2DFollow::SetProperties(const CameraProperty& settings) {
    m_LockX = settings.m_LockX;
    m_LockY = settings.m_LockY;
    m_MinPos.y = settings.m_MinHeight;
    m_Damping = settings.m_Damping;
    m_DeltaX = settings.m_DeltaX;
    m_DeltaY = settings.m_DeltaY;
    if (m_LockX && m_Target) {
        m_ReFollowX = true;
        m_LockXPos = m_Target->Position().x;
    }
    if (m_LockY && m_Target) {
        m_ReFollowY = true;
        m_LockYPos = m_Target->Position().y;
    }
    // Until an axis is done again it isn't held, so the rig can reach the place that the new
    // settings ask for.
    m_FollowXDone = m_FollowYDone = false;
    m_RatioW = settings.m_RatioX;
    m_RatioH = settings.m_RatioY;
}

void MyCamera2DFollow::HoldHeight() {
    m_LockY = true;
    // UpdateOffset adds the offset again: a rig at 7 with an offset of 2 stores 5 and stays at 7.
    m_LockYPos = Position().y - GetCamOffset().y;
}
void MyCamera2DFollow::UpdateMinPos() {
    if (m_Target) m_MinPos.x = m_Target->Position().x + GetCamOffset().x - kWayBack;
}
// A ratio of 0.3 in a view 20 wide puts the rig 4 to the right of the target, who then stands 6
// from the left edge.
Vec2 MyCamera2DFollow::GetCamOffset() const { return {m_CamW * (0.5f - m_RatioW), m_CamH * (0.5f - m_RatioH)}; }
void MyCamera2DFollow::ForceUpdateOffset() {
    if (!m_IsFixedCam && m_Target) SetPosition(m_Target->Position() + GetCamOffset());
}

void MyCamera2DFollow::UpdateOffset() {
    if (m_IsFixedCam || !m_EnableFollow || !m_Target) return;
    const Vec2 target = m_Target->Position(), offset = GetCamOffset(), from = Position();
    Axis x(m_ReFollowX, m_FollowXDone, m_LockX, m_LockXPos, target.x, offset.x, m_CamW * m_DeltaX, from.x);
    Axis y(m_ReFollowY, m_FollowYDone, m_LockY, m_LockYPos, target.y, offset.y, m_CamH * m_DeltaY, from.y);
    // Has to come before the smoothing time is chosen, since it may start the catching up. One
    // such axis sets the time for both.
    const bool isXFrozen = x.StartStep(), isYFrozen = y.StartStep();

    const float smoothTime = m_ReFollowX || m_ReFollowY ? kCatchUpTime : m_Damping;
    Vec2 next = SmoothDamp(from, Vec2{x.goal, y.goal} + offset, m_CurrentVelocity, smoothTime, Time::Delta());
    if (m_EnableLimit) next.x = std::min(std::max(next.x, m_MinPos.x), m_MaxPos.x);
    next.y = std::min(std::max(next.y, m_MinPos.y), m_MaxPos.y);
    SetPosition({isXFrozen ? from.x : next.x, isYFrozen ? from.y : next.y});

    // Having caught up, x makes this place the new left limit.
    if (x.EndStep()) m_MinPos.x = Position().x;
    y.EndStep();
}
