/*
 * Spins a pickup by squeezing its width; the hero's touch scores a point and hides it for eight
 * seconds.
 */
#include "ingame/range/RangeThings.h"

#include "engine/physics/Collider.h"
#include "framework/objects/GameTag.h"
#include "ingame/range/TestRange.h"

REFLECT_COMPONENT(RangeCoin, Component, FIELDS(), METHODS(ComeBack))

void RangeCoin::OnUpdate() {
    // The width swings between 0.25 and 1, and x shifts the phase, so neighbours turn out of step.
    const float turn = std::cos(static_cast<float>(Time::Now()) * 3 + Position().x);
    GetObject()->SetLocalScale(Vec2{0.25f + 0.75f * std::abs(turn), 1});
}

void RangeCoin::OnTriggerEnter(Collider& other) {
    if (other.GetObject()->Tag() != GameTag::HERO) return; // not a lullaby, nor a fist
    Object::FindOfType<TestRange>()->AddScore(1);
    SetActive(false);
    CallLater(&RangeCoin::ComeBack, 8);
}
