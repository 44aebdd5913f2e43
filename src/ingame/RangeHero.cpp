/*
 * Moves, animates and arms the test range's hero. OnUpdate turns keys and mouse, or orders given
 * through Wish, into wishes for the frame, and OnFixedUpdate turns those into velocity on the
 * body. Jumps pass between the two as a time stamp, and shots pass through the attack animation,
 * whose event releases the bullet. Ground contact found in the fixed step steers pushing, jumping,
 * dropping and the choice of animation.
 */
#include "ingame/RangeHero.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/ui/UI.h"
#include "ingame/RangeThings.h"
#include "ingame/TestRange.h"

REFLECT_COMPONENT(RangeHero, Component, FIELDS(m_Figure, m_Body, m_Collider), METHODS(StandOnPlatforms))

namespace {
constexpr float kRunSpeed = 5.5f, kGroundPush = 60, kAirPush = 35; // units a second, and a second more
constexpr float kStepLength = 3.8f; // speed at which the run animation's feet stand still
constexpr float kJumpSpeed = 11.5f, kSecondJumpSpeed = 10.5f;
constexpr double kForgiveness = 0.1; // a jump may come a little early or late
constexpr double kShotGap = 0.13;
// Separate tracks let the arms shoot and the knees bend while the body track goes on running or
// falling.
constexpr int kBodyTrack = 0, kArmsTrack = 1, kRollTrack = 2, kKneesTrack = 3;
}

void RangeHero::OnStart() {
    m_Figure->PlayLoop("idle");
    // The bullet leaves when the attack animation reaches its event, not at the moment Shoot is
    // called.
    m_Figure->OnEvent(this, [this](auto&, const Text& event) {
        if (event == "shoot") FireBullet();
    });
}

// ---- wishes

void RangeHero::Wish(const HeroWishes& wishes) { m_Orders = wishes; }

HeroWishes RangeHero::ReadPlayer() {
    const auto held = [](Key a, Key b) { return Input::IsHeld(a) || Input::IsHeld(b); };
    const auto down = [](Key a, Key b) { return Input::IsDown(a) || Input::IsDown(b); };
    HeroWishes wishes;
    // Holding both directions gives 1 - 1 = 0, so the hero stops.
    wishes.run = static_cast<float>(held(Key::D, Key::Right)) - static_cast<float>(held(Key::A, Key::Left));
    wishes.jumps = down(Key::W, Key::Up) || Input::IsDown(Key::Space);
    wishes.drops = down(Key::S, Key::Down);
    wishes.shoots = Input::IsHeld(Key::J) || (Input::IsMouseHeld(0) && !UI::IsPointerOverUI());
    wishes.aimAt = FindAim(wishes.run);
    m_HoldsJump = held(Key::W, Key::Up) || Input::IsHeld(Key::Space);
    // Stays true once set, so orders from Wish are ignored from the first key or shot on.
    m_WasPlayed |= wishes.run != 0 || wishes.jumps || wishes.drops || wishes.shoots;
    return wishes;
}

// Where the mouse points; straight ahead for those who only use keys.
Vec2 RangeHero::FindAim(float run) {
    const Vec2 mouse = Input::MousePosition();
    // The exchange stores the new position and compares the old one with it. One move or click
    // switches to aiming by mouse for good.
    m_UsesMouse |= std::exchange(m_Mouse, mouse) != mouse || Input::IsMouseHeld(0);
    if (m_UsesMouse) return Camera::Main()->ScreenToWorld(mouse);
    return Position() + Vec2{(run != 0 ? run : m_Figure->Facing()) * 10, 0.9f};
}

void RangeHero::OnUpdate() {
    // Presses during a pause are dropped here, so they can't cause a jump after it.
    if (Time::Scale() == 0) return;
    m_Wishes = ReadPlayer();
    if (m_Orders && !m_WasPlayed) {
        m_Wishes = *m_Orders;
        // An ordered jump has no key to hold; without this OnFixedUpdate would cut it short.
        m_HoldsJump = true;
    }
    // Only the time is noted. The fixed step makes the jump, and may retry for a tenth of a
    // second.
    if (m_Wishes.jumps) m_WantedJumpAt = Time::Now();
    if (m_Wishes.drops) Drop();
    m_Figure->SetFacing(m_Wishes.aimAt.x - Position().x);
    m_Figure->AimAt(m_Wishes.aimAt);
    if (m_Wishes.shoots) Shoot();
    ShowMovement();
}

// ---- legs

void RangeHero::OnFixedUpdate() {
    // Comes first, as the push and the jump below depend on whether there is ground. Full speed
    // from rest takes about 5.5 / 60 = 0.09 seconds on the ground and 5.5 / 35 = 0.16 in the air.
    FindGround();
    const float push = (m_Ground ? kGroundPush : kAirPush) * static_cast<float>(Time::kFixedDelta);
    m_Body->SetVelocityX(MoveTowards(m_Body->Velocity().x, m_Wishes.run * kRunSpeed, push));
    if (Time::Now() - m_WantedJumpAt <= kForgiveness) Jump();
    // Letting go of the key early makes a lower jump: a rise faster than 5.75 is cut to that.
    const bool isCutShort = !m_HoldsJump && m_Body->Velocity().y > kJumpSpeed / 2;
    if (isCutShort) m_Body->SetVelocityY(kJumpSpeed / 2);
}

void RangeHero::FindGround() {
    const bool wasOnGround = IsOnGround();
    const Vec2 feet = Position();
    m_Ground = nullptr;
    // A hero who rises is not standing, even while the feet still touch the ground just left.
    // Colliders whose top is well above the feet, such as walls, don't count, nor does a platform
    // being dropped through.
    if (m_Body->Velocity().y < 0.5f)
        for (Collider* below :
             Physics::OverlapBox(feet, {0.4f, 0.12f}, 0, Layers::Mask({"Ground", "Platform", "PhysicsObject"})))
            if (!below->m_IsTrigger && !below->Ignores(*m_Collider) && below->Bounds().Top() < feet.y + 0.1f)
                m_Ground = below;
    if (m_Ground) {
        if (!wasOnGround) Land();
        m_Jumps = 0;
        m_LeftGroundAt = Time::Now();
    }
    // Kept for the next step: Land runs above this line and needs the speed from before the ground
    // stopped the fall.
    m_FallSpeed = -m_Body->Velocity().y;
}

void RangeHero::Land() {
    m_Figure->SetEmptyAnimation(kRollTrack, 0.08f);
    if (m_FallSpeed < 4) return;
    m_Figure->SetAnimation(kKneesTrack, "land", false);
    TestRange::Get().Burst("dust", Position());
}

void RangeHero::Jump() {
    const bool isFromGround = m_Jumps == 0 && Time::Now() - m_LeftGroundAt <= kForgiveness;
    // The wish is kept on this refusal, so a press just before landing still jumps if ground is
    // found in time.
    if (!isFromGround && m_Jumps >= 2) return;
    // Uses up both the press and the late start from the ground, so one press can't give two
    // jumps.
    m_WantedJumpAt = m_LeftGroundAt = -1;
    // Walking off a ledge and jumping too late counts as the second jump, which leaves no other
    // until landing.
    m_Jumps = isFromGround ? 1 : 2;
    m_Ground = nullptr;
    m_Body->SetVelocityY(isFromGround ? kJumpSpeed : kSecondJumpSpeed);
    if (!isFromGround) m_Figure->SetAnimation(kRollTrack, "rolling", true);
    TestRange::Get().Burst("dust", Position());
    TestRange::Get().Play("Audio/Character/Hero/skill/dash", 0.3f);
}

void RangeHero::Drop() {
    if (!m_Ground || !m_Ground->m_IsOneWay) return;
    // Restores a platform still ignored from an earlier drop, since m_Dropped remembers just one.
    StandOnPlatforms();
    m_Dropped = m_Ground;
    Collider::Ignore(*m_Collider, *m_Dropped);
    CallLater(&RangeHero::StandOnPlatforms, 0.4f);
}
void RangeHero::StandOnPlatforms() {
    if (m_Dropped) Collider::Ignore(*m_Collider, *m_Dropped, false);
    m_Dropped = nullptr;
}

void RangeHero::ShowMovement() {
    // Speed along the facing: running left while aiming right is negative and plays "back".
    const float speed = m_Body->Velocity().x * m_Figure->Facing();
    const bool isOnGround = IsOnGround();
    if (!isOnGround) {
        const Text pose = m_Body->Velocity().y > 0 ? "jump" : "fall";
        // Set only on a change, since setting it each frame would start the pose over.
        if (m_Figure->CurrentAnimation(kBodyTrack) != pose) m_Figure->SetAnimation(kBodyTrack, pose, pose == "fall");
    } else if (std::abs(speed) < 0.4f) {
        m_Figure->PlayLoop("idle");
    } else {
        m_Figure->PlayLoop(speed > 0 ? "run" : "back");
        // At the full 5.5 the animation plays 5.5 / 3.8, about 1.45 times as fast, which keeps the
        // feet from sliding.
        m_Figure->Current(kBodyTrack)->timeScale = std::abs(speed) / kStepLength;
    }
}

// ---- arms

void RangeHero::Shoot() {
    if (Time::Now() - m_ShotAt < kShotGap) return;
    m_ShotAt = Time::Now();
    m_Figure->SetAnimation(kArmsTrack, "attack", false).mixSeconds = 0;
}

void RangeHero::FireBullet() {
    const Vec2 muzzle = m_Figure->BonePosition("fire_point");
    // The barrel's direction is the line between two bones, so bullets follow the drawn gun, with
    // up to 1.5 degrees of spread either way.
    const float angle = (m_Figure->BonePosition("gun_direct") - muzzle).Angle();
    RangeBullet::Fire(muzzle, angle + Random::Range(-1.5f, 1.5f));
    TestRange::Get().Burst("muzzle", muzzle, angle);
    TestRange::Get().Play("Audio/weapon/gun/gun_auto_small1", 0.5f);
    TestRange::Get().Shake(0.03f);
}
