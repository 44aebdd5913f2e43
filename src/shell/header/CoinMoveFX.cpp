/*
 * Flies one pooled icon from a reward to its counter. Fly hides it and waits out the delay, then
 * JumpOut throws it to a random spot and on to the target. Finish reports the arrival and returns
 * it to the pool.
 */
#include "shell/header/CoinMoveFX.h"

#include <numbers>

#include "engine/core/Random.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/sound/SoundConfig.h"

REFLECT_COMPONENT(CoinMoveFX, Component, FIELDS(m_Duration), METHODS())

namespace {

constexpr float kJitter = 0.015f, kJumpSeconds = 0.3f, kRestSeconds = 0.25f, kBackInPoolAfter = 1;
constexpr float kJumpRadius = 100;

Vec2 RandomInCircle(float radius) {
    const float angle = Random::Range(0.0f, 2 * std::numbers::pi_v<float>);
    // The root spreads the spots evenly over the area instead of crowding the centre: a Value of
    // 0.25 gives 50 of 100.
    return Vec2{std::cos(angle), std::sin(angle)} * (radius * std::sqrt(Random::Value()));
}

}

void CoinMoveFX::Fly(Vec2 from, Vec2 to, float delay) {
    m_StartPos = from;
    m_TargetMove = to;
    m_OriginScale = GetObject()->LocalScale();
    SetActive(true);
    GetObject()->SetLocalScale(0);
    SetPosition(from);
    // The jitter can exceed the gap between two icons, so they don't leave in strict order; max
    // keeps the first wait from going below zero.
    Tween::On(this)
        .Wait(std::max(0.0f, delay + Random::Range(-kJitter, kJitter)))
        .Then([this] { JumpOut(); })
        .RealTime();
}

void CoinMoveFX::JumpOut() {
    GetObject()->SetLocalScale(m_OriginScale);
    Tween::On(this)
        .Move(m_StartPos + RandomInCircle(kJumpRadius), kJumpSeconds, Ease::OutQuad)
        .Then([] { SoundConfig::PlaySoundCoinCollect(); })
        .Wait(kRestSeconds)
        .Move(m_TargetMove, m_Duration, Ease::InOutQuad)
        .Then([this] { Finish(); })
        .RealTime();
}

void CoinMoveFX::Finish() {
    GetObject()->SetLocalScale(0);
    if (m_OnMoveFinish) m_OnMoveFinish(0);
    SoundConfig::PlaySoundCoinCollect();
    Pool::Return(GetObject(), kBackInPoolAfter);
}
